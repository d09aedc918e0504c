// Background of Zezove Revoved: a coral reef in sunbeams, with fish, jellyfish, kelp and a distant wreck.
using static Orvel.Games.Quick.ZezoveRevoved.ReefArt;

namespace Orvel.Games.Quick.ZezoveRevoved;

/// <summary>
/// Builds the scene behind the game from a painted backdrop and moving parts laid over it. Paint
/// draws the still picture from the water down to the nearest sand, so each layer covers the ones
/// before it. Build adds the sunbeams, fish, jellyfish, kelp and air bubbles. Places are measured
/// from the window's middle and the sand's far edge, which keeps the painted and the moving parts
/// aligned. The sunbeams and air bubbles are computed afresh from the clock in each frame and store
/// no state of their own.
/// </summary>
internal static class Reef
{
    /// <summary>Height of the sand's far edge above the bottom of the game window.</summary>
    private const float Floor = 700;

    private static readonly Color s_haze = new(0xFF0C6CB4);
    /// <summary>
    /// Static fields are set from top to bottom, so this delegate must not run before s_slopes and
    /// s_sand below have their values.
    /// </summary>
    private static readonly Picture s_scene = Picture.From(
        Units.CanvasWidth, Units.CanvasHeight, static (canvas, width, height) => Paint(canvas, width, height, height - Floor), "reef");

    // Corals and rocks on the slopes, from back to front.
    private static readonly Pair[] s_slopes =
    [
        new("fan", "branch", 470, -120, 0.95f), new("rock", "rock", 520, 70, 1.15f), new("tubes", "fan", 345, 6, 0.62f),
        new("brain", "tubes", 470, -10, 0.7f), new("branch", "fan", 880, -230, 1.2f), new("tubes", "brain", 1090, -130, 1),
        new("rock", "rock", 930, 80, 1.7f), new("fan", "branch", 1480, -10, 1.3f), new("rock", "rock", 1480, 190, 1.2f),
        new("tubes", "fan", 1990, -190, 1.3f), new("rock", "rock", 2050, 130, 1.8f),
    ];

    // Corals and animals on the sand, from back to front.
    private static readonly Pair[] s_sand =
    [
        new("anemone", "brain", 740, 170, 0.95f), new("brain", "anemone", 1290, 250, 1.1f), new("clam", "anchor", 850, 430, 1.1f),
        new("starfish", "crab", 1110, 530, 1), new("anemone", "clam", 1840, 380, 1.1f), new("crab", "starfish", 1400, 500, 0.9f),
        new("tubes", "branch", 740, 760, 0.9f), new("branch", "anemone", 1680, 760, 1.1f), new("starfish", "clam", 462, 684, 0.55f),
        new("brain", "tubes", 2120, 700, 1.4f),
    ];

    public static SceneObject Build() => new SceneObject("Reef").With(
        Make.Backdrop(s_scene),
        new SceneObject("Sunbeams").Stretch().With(new Sunbeams()),
        AboveFloor(Part("shoal", 0.9f), -300, 720).Drifting(34),
        AboveFloor(Part("shoal", 0.6f), 900, 470).Drifting(22),
        AboveFloor(Part("shoal", 1.1f), -1500, 900).Drifting(40),
        AboveFloor(Part("fish", 0.75f), -420, 520).Drifting(58),
        AboveFloor(Part("fish"), 1200, 760).Drifting(76),
        Jelly(-900, 860, 1), Jelly(1150, 760, 0.75f), Jelly(-1700, 680, 0.7f), Jelly(1850, 800, 1.1f),
        Kelp(-545, -120, 1.25f, 3.1f), Kelp(555, -130, 1.1f, 2.7f), Kelp(-1150, -110, 1.5f, 3.4f), Kelp(1640, -120, 1.4f, 2.9f),
        new SceneObject("Fizz").Stretch().With(new Sprites(Named("fizz")) { SharpSize = 24 }).With(new Fizz())).Stretch();

    /// <param name="floor">Distance from the top at which the sand begins.</param>
    public static void Paint(SKCanvas canvas, float width, float height, float floor)
    {
        float middle = width / 2;
        // Ties the colour stops to the sand's edge: if it lies at 0.6 of the height, they are 0,
        // 0.12, 0.36, 0.6 and 1.
        float floorShare = floor / height;
        Landscape.Sky(
            canvas, width, height, [0, 0.2f * floorShare, 0.6f * floorShare, floorShare, 1],
            new(0xFF4FE3EA), new(0xFF14AEDA), new(0xFF0B74C0), new(0xFF0A55A6), new(0xFF0A4A9A));
        Landscape.Glow(canvas, middle - 240, -40, 720, new(0xB3E8FFF0));
        PaintSurface(canvas, width);
        Landscape.Hills(canvas, width, floor - 300, height, 110, 1300, new(0xFF0B5CAE), 0.3f, new(0xFF20C0E8));
        // The haze is 94% opaque (0xF0 of 255), so the wreck and the far plants are left as faint
        // shapes.
        PaintHazy(canvas, new SKRect(0, floor - 800, width, floor), new(0xF00A56A8), () => PaintFar(canvas, middle, floor));
        Landscape.Hills(canvas, width, floor - 110, height, 44, 760, new(0xFF08428E), 0.1f, new(0xFF20A0E0));
        Landscape.Hills(canvas, width, floor - 10, height, 18, 900, new(0xFF3F9DB8), 0.6f, new(0xFFFFF0B8));
        Landscape.Hills(canvas, width, floor + 210, height, 26, 1400, new(0xFF8CCBBE), 0.2f, new(0xFFFFF0B8));
        Landscape.Hills(canvas, width, floor + 450, height, 30, 1100, new(0xFFEBDDA8), 0.8f, new(0xFFFFF6C8));
        PaintRipples(canvas, middle, floor, height);
        // Tint everything behind the bubbles blue, so that the bubbles are the brightest.
        PaintHazy(canvas, new SKRect(0, floor - 700, width, floor + 260), new(0x4A1450C8), () => PaintGarden(canvas, s_slopes, middle, floor));
        // Painted last and without haze, so the nearest things keep their full colours.
        PaintGarden(canvas, s_sand, middle, floor);
    }

    private static void PaintGarden(SKCanvas canvas, Pair[] garden, float middle, float floor)
    {
        // Leaves out pairs too far outside the window to be seen, allowing 340 for their width.
        // With a middle of 540, a pair at 740 is painted and one at 880 is not.
        foreach (Pair pair in garden.Where(pair => pair.X - 340 < middle))
        {
            // The left picture gets a negative scale, which mirrors it.
            foreach ((string name, int side) in (ReadOnlySpan<(string, int)>)[(pair.Right, 1), (pair.Left, -1)])
            {
                float x = middle + side * pair.X;
                float y = floor + pair.Y;
                // Only things in front of the sand's far edge get a shadow, painted first so that
                // it lies under them.
                if (pair.Y > 0)
                    canvas.Oval(x + 10, y - 16 * pair.Scale, 0.52f * Named(name).Size.X * pair.Scale, 22 * pair.Scale, new(0x380A3A7A));
                canvas.DrawStanding(name, x, y, side * pair.Scale);
            }
        }
    }

    private static void PaintHazy(SKCanvas canvas, SKRect area, Color haze, Action paint)
    {
        using SKColorFilter blue = SKColorFilter.CreateBlendMode(haze, SKBlendMode.SrcATop);
        using var layer = new SKPaint { ColorFilter = blue };
        // Collects the painting in a layer, which Restore tints as a whole. SrcATop keeps the
        // layer's transparency, so empty places stay clear instead of showing a blue rectangle.
        canvas.SaveLayer(area, layer);
        paint();
        canvas.Restore();
    }

    // X counts from the window's middle, and Y from the sand's far edge.
    private static SceneObject AboveFloor(SceneObject obj, float x, float y) => obj.Pin(0.5f, 0, x, Floor + y);

    /// <summary>
    /// Swings about the middle of its lower edge, like a rooted plant. The lift grows with the
    /// scale, to 287.5 at 1.25, so that larger kelp is not sunk into the sand.
    /// </summary>
    private static SceneObject Kelp(float x, float y, float scale, float seconds) =>
        AboveFloor(Part("kelp", scale), x, y + 230 * scale).Swinging(new(0.5f, 0), 4, seconds);

    /// <summary>
    /// Swings about the middle of its top edge, and larger ones more slowly: 2.7 seconds at a scale
    /// of 0.7, 3.1 at 1.1.
    /// </summary>
    private static SceneObject Jelly(float x, float y, float scale) =>
        AboveFloor(Part("jelly", scale), x, y).Swinging(new(0.5f, 1), 7, 2 + scale);

    // Waves on the water's surface, seen from below.
    private static void PaintSurface(SKCanvas canvas, float width)
    {
        // The fixed seed gives the same waves at every painting. Changing the number or order of
        // the random calls below changes them all.
        var random = new Random(3);
        for (int i = 0; i < width / 14; i++)
        {
            // The power crowds the waves towards the surface: a random 0.5 becomes a depth of
            // 0.35. Deeper waves are also smaller and fainter.
            float depth = MathF.Pow(random.NextSingle(), 1.5f);
            Color foam = SKColors.White.Fade(0.3f * (1 - depth) + 0.04f);
            canvas.Oval(random.NextSingle() * width, 270 * depth, (110 - 70 * depth) * (0.5f + random.NextSingle()), 9 - 6 * depth, foam);
        }
    }

    private static void PaintFar(SKCanvas canvas, float middle, float floor)
    {
        canvas.DrawStanding("wreck", middle - 190, floor - 150, 0.95f);
        string[] plants = ["branch", "kelp", "fan", "tubes", "kelp"];
        // Adds plants outwards until they pass the window's edge: three on each side for a middle
        // of 540.
        for (int i = 0; 200 + 170 * i < middle + 150; i++)
        {
            canvas.DrawStanding(plants[i % 5], middle + 230 + 170 * i, floor - 150, 0.9f + 0.15f * (i % 3));
            // Starting two plants later in the list keeps the left side from mirroring the right.
            canvas.DrawStanding(plants[(i + 2) % 5], middle - 620 - 170 * i, floor - 150, 0.8f + 0.2f * (i % 3));
        }
    }

    private static void PaintRipples(SKCanvas canvas, float middle, float floor, float height)
    {
        var random = new Random(8);
        // The count follows the window's width, so wide windows are not sparser.
        for (int i = 0; i < middle / 6; i++)
        {
            float near = random.NextSingle();
            float x = 2 * middle * random.NextSingle();
            float y = float.Lerp(floor + 40, height, near);
            // Ripples grow from 0.4 to 1.4 times their size towards the viewer. Every third one is
            // a small blue speck, the others are wide pale streaks.
            float size = 0.4f + near;
            canvas.Oval(x, y, (i % 3 == 0 ? 9 : 60) * size, 5 * size, i % 3 == 0 ? s_haze.Fade(0.2f) : new(0x38FFFFE0));
        }
    }

    /// <summary>Two pictures at the same distance from the window's middle.</summary>
    private readonly record struct Pair(string Right, string Left, float X, float Y, float Scale);

    /// <summary>Wedges of light that sway and change in brightness.</summary>
    private sealed class Sunbeams : Graphic
    {
        private const float Length = 1250, Apart = 300;

        /// <summary>
        /// A beam is 100 wide at its top, 140 halfway down, and ends in a point.
        /// </summary>
        private static readonly SKPath s_beam = Art.Polygon((-50, 0), (50, 0), (70, 0.5f * Length), (0, Length), (-70, 0.5f * Length));

        protected override void OnUpdate() => Invalidate();

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            // Taking the remainder before the conversion keeps the float small enough for smooth
            // movement after a long run.
            float time = (float)(Time.Real % 3600);
            for (int i = -2; i <= 2; i++)
            {
                canvas.Save();
                // Spaces the beams a fifth of the window's width apart, and starts them above its
                // top so that their upper ends stay hidden.
                canvas.Translate(width / 2 - 200 + Apart * i * width / 1500, -60);
                // Fans the beams out from 6 degrees for the first to -30 for the last, each
                // swaying by 2 degrees in its own phase.
                canvas.RotateDegrees(-12 - 9 * i + 2 * MathF.Sin(0.3f * time + i));
                // Odd beams are narrower. Before rotation, the point lies at height - 550, which
                // is 150 below the sand's far edge.
                canvas.Scale(i % 2 == 0 ? 1 : 0.55f, (height - 0.7f * Floor) / Length);
                canvas.Fill(s_beam, new Color(0xFFE4FFF8).Fade(0.075f + 0.035f * MathF.Sin(0.7f * time + 2.1f * i)));
                canvas.Restore();
            }
        }
    }

    /// <summary>Columns of rising air bubbles, too small to be mistaken for the game's bubbles.</summary>
    private sealed class Fizz : Component
    {
        protected override void OnUpdate()
        {
            var sprites = Object.Require<Sprites>();
            Rect water = Object.Rect;
            // All bubbles are added again in each frame, so the old ones must go first.
            sprites.Clear();
            for (int i = 0; i < water.Width / 45; i++)
            {
                // The fraction wraps from 1 to 0, which sends a bubble back to the bottom. A rise
                // takes from 20 seconds down to about 11.6, depending on the index.
                float risen = (float)((Time.Real * (0.05 + 0.012 * (i % 4)) + 0.37 * i) % 1);
                // Integer division puts three bubbles in a column, and steps of 0.618 scatter the
                // columns: 0.05, 0.668, then 0.286.
                float column = (i / 3 * 0.618f + 0.05f) % 1;
                var place = new Vector2(water.X + column * water.Width + 14 * MathF.Sin(22 * risen + i), float.Lerp(water.Y + Floor, water.Top, risen));
                // Fades in over the first eighth of the rise, so that bubbles do not pop up
                // suddenly at the sand.
                sprites.Add(place, 10 + 4 * (i % 4), 0.6f * Math.Min(1, 8 * risen));
            }
        }
    }
}
