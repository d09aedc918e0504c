// Background of Ice Fishing: a frozen lake at night.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Nerve.IceFishing.FishingSpot;

namespace Orvel.Games.Nerve.IceFishing;

/// <summary>
/// Composes a night lake scene and animates it from the clock and the climbing multiplier. Build
/// assembles the layers once and subscribes to the phase controller, whose colour updates only
/// store a target in _heat. OnLateUpdate does the rest in each frame: it moves _edge, which carries
/// all layers but the sky, to the hole's height, eases _glow towards _heat to blend the lights, and
/// has Scatter place snow and bubbles again.
/// </summary>
internal sealed class FrozenLake(SceneObject hole) : Component
{
    private const float LightsHeight = 580, Depth = 1500;

    private static readonly Picture s_sky = Picture.From(Units.CanvasWidth, 1920, LakeArt.PaintSky, "ice-sky");
    private static readonly Picture s_land = Picture.From(Units.CanvasWidth, LakeArt.LandHeight + Depth, LakeArt.PaintLand, "ice-land");
    private static readonly Picture s_greenLights = Picture.From(Units.CanvasWidth, LightsHeight, LakeArt.PaintGreenLights, "ice-green-lights");
    private static readonly Picture s_pinkLights = Picture.From(Units.CanvasWidth, LightsHeight, LakeArt.PaintPinkLights, "ice-pink-lights");

    /// <summary>
    /// Spans the full width with no height, so the positions of its children count from the ice's
    /// front edge: positive is above the ice, negative is under water.
    /// </summary>
    private readonly SceneObject _edge = new("Edge") { AnchorMin = new Vector2(0, 0.5f), AnchorMax = new Vector2(1, 0.5f), Size = Vector2.Zero };
    private readonly SceneObject _green = Band("GreenLights", s_greenLights, 830, LightsHeight);
    private readonly SceneObject _pink = Band("PinkLights", s_pinkLights, 1100, LightsHeight);
    private readonly Sprites _snow = new(Art.Light("ice-flake", [0, 0.5f, 1], SKColors.White, SKColors.White, new(0x00FFFFFF)))
    {
        SharpSize = 12,
        MaxOverflow = 1400,
    };

    private readonly Sprites _bubbles = new(Drawn("bubble")) { SharpSize = 24, MaxOverflow = 1400 };
    /// <summary>
    /// _heat is the target from the last colour update, from 0 to 1; _glow trails it, so a sudden
    /// reset of the multiplier fades instead of jumping.
    /// </summary>
    private float _heat, _glow;

    public static SceneObject Build(SceneObject hole, PlanePhaseController phases)
    {
        var lake = new FrozenLake(hole);
        // Full heat comes at a quarter of the climb to the final colour: progress 0.1 gives 0.4,
        // and 0.25 or more gives 1.
        phases.OnColorUpdate += (_, progress) => lake._heat = Math.Min(1, 4 * progress);
        return new SceneObject("Lake").With(lake).Stretch().With(
            Make.Backdrop(s_sky),
            lake._edge.With(
                lake._pink,
                lake._green,
                Band("Land", s_land, LakeArt.LandHeight, LakeArt.LandHeight + Depth),
                Part("minnows", 0.8f).At(-380, -170).Drifting(26),
                Part("minnows").At(900, -400).Drifting(38),
                Part("minnows", 1.2f).At(-1300, -520).Drifting(32),
                Weed(-470, -540, 1.05f, 2.2f),
                Weed(490, -560, 1.15f, 2.7f),
                Weed(-760, -960, 1.4f, 3.1f),
                Weed(1300, -990, 1.5f, 2.5f),
                new SceneObject("Bubbles").With(lake._bubbles).Stretch(),
                new SceneObject("Snow").With(lake._snow).Stretch()));
    }

    protected override void OnLateUpdate()
    {
        // Keep the ice at the height of the hole, which moves with the playing area.
        _edge.Position = new Vector2(0, MathF.Round(hole.WorldPosition.Y - Object.WorldRect.Center.Y));
        // The northern lights shift between green and pink, and get brighter and pinker as the multiplier climbs.
        float wave = 0.5f + 0.5f * (float)Math.Sin(0.7 * Time.Real);
        _glow = float.Lerp(_glow, _heat, SmoothingFactor(3));
        // Green ranges from 1 down to 0.4, reached when wave and glow are both 1. Pink swings
        // between 0.4 and 0.75 without glow, and stays at 1 with full glow.
        _green.Alpha = 1 - 0.3f * wave - 0.3f * _glow;
        _pink.Alpha = float.Lerp(0.4f + 0.35f * wave, 1, _glow);
        Scatter(_snow, 70, from: 1050, to: 20, seconds: 13, size: 12);
        Scatter(_bubbles, 22, from: -1000, to: -100, seconds: 10, size: 24);
    }

    /// <param name="top">Distance from the ice's front edge up to the top of the picture.</param>
    private static SceneObject Band(string name, Picture picture, float top, float height) => new SceneObject(name)
    {
        AnchorMin = new Vector2(0, 0.5f),
        AnchorMax = new Vector2(1, 0.5f),
        Size = new Vector2(0, height),
        Position = new Vector2(0, top - height / 2),
    }.With(new Image(picture) { KeepAspect = false });

    private static SceneObject Weed(float x, float y, float scale, float seconds) => Part("weed", scale).Swinging(new(0.5f, 0), 5, seconds).At(x, y);

    // Spreads rising or falling particles evenly over the widest possible window.
    private void Scatter(Sprites sprites, int count, float from, float to, float seconds, float size)
    {
        // No particle keeps any state: each position follows from its index and the time, so the
        // list is rebuilt from nothing.
        sprites.Clear();
        for (int i = 0; i < count; i++)
        {
            // The factor gives five speeds: with 13 seconds, index 0 needs 13 and index 4 about
            // 8.6. The last term staggers the starts.
            float progress = (float)((Time.Real / seconds * (1 + 0.13 * (i % 5)) + 0.41421 * i) % 1);
            // Multiples of the golden ratio spread any count evenly: index 0 lands at -2250, index
            // 1 at about 531. The sine adds a sway of 22.
            float x = 4500 * (0.618034f * i % 1 - 0.5f) + 22 * MathF.Sin(9 * progress + i);
            // Positions ignore the real width, so resizing the window hides or reveals particles
            // but doesn't shift them.
            if (Math.Abs(x) >= Object.Width / 2)
                continue;
            // Fades in and out over roughly the first and last 9% of the path, so the jump back to
            // the start is invisible.
            float opacity = Math.Min(0.85f, 10 * progress * (1 - progress));
            sprites.Add(new Vector2(x, float.Lerp(from, to, progress)), size * (0.6f + 0.2f * (i % 3)), opacity);
        }
    }
}
