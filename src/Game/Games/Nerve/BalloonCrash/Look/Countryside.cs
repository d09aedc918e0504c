// Background of Balloon Crash: a hill that sinks away during a flight.
using Orvel.Ui.Animations;
using static Orvel.Games.Nerve.BalloonCrash.BalloonArt;

namespace Orvel.Games.Nerve.BalloonCrash;

/// <summary>
/// One number, the flight height, places all layers. Outside code or Descend changes it, and
/// OnLateUpdate turns it into positions: the ground and meadow sink by the full distance, the
/// fields, the sky and the far objects by a limited one. SetGround must be called before the first
/// late update.
/// </summary>
public sealed class Countryside : Component
{
    /// <summary>Vertical offsets that line up the meadow and fields with the playing area in front.</summary>
    private const float MeadowTop = 90, FieldsTop = 170;

    /// <summary>Distance from the top of the meadow's picture to the grass.</summary>
    private const float Crest = 400;

    /// <summary>Largest distances that the fields and the sky sink during a flight.</summary>
    private const float FieldsTravel = 250, SkyTravel = 330;

    /// <summary>Height of the sky's picture, as a share of the window.</summary>
    private const float SkyShare = 0.6f;

    private readonly SceneObject _sky = Sheet("Sky", PaintSky);
    private readonly SceneObject _fields = Sheet("Fields", Patchwork.Paint);
    private readonly SceneObject _meadow = Sheet("Meadow", PaintMeadow);
    private readonly SceneObject _far = new SceneObject("Far").Stretch();
    /// <summary>
    /// Clouds that rush past during a flight, in three columns. They're invisible until StartDrift.
    /// </summary>
    private readonly SceneObject _passing = new("Passing");
    /// <summary>
    /// Filled by Clouds, with one animation for each column, so that all can be started and stopped
    /// together.
    /// </summary>
    private readonly List<LoopedGroupMoveAnimation> _drifts = [];
    private SceneObject _ground = null!, _sails = null!;
    private float _flightHeight;

    public static SceneObject Build()
    {
        var world = new Countryside();
        world._sky.AnchorMin = new Vector2(0, 1 - SkyShare);
        // The extra height matches the distance that the sky sinks. At rest this part sticks out
        // above the window, so no gap opens at the top when the sky comes down.
        world._sky.Size = new Vector2(0, SkyTravel);
        world._sails = Part("sails", 0.55f);
        // The mill is a child of the fields, so it sinks with them.
        world._fields.With(Part("mill", 0.55f).With(world._sails.At(0, 28)).Pin(0.5f, 1, 296, -Patchwork.Horizon - 60));
        world._far.With(
            Part("cloud", 0.6f).At(-500, 400).Drifting(9),
            Part("cloud", 0.5f).At(300, 470).Drifting(6),
            Part("cloud").At(-1300, 600).Drifting(11),
            Part("cloud", 0.9f).At(1050, 470).Drifting(8),
            Part("far-1", 0.6f).At(-270, 470).Drifting(-4),
            Part("far-2").At(1350, 560).Drifting(-6),
            Part("far-2", 0.6f).At(-950, 440).Drifting(3));
        world._passing.With(world.Clouds(0, 5), world.Clouds(-1400, 3), world.Clouds(1400, 3)).Alpha = 0;
        return new SceneObject("Countryside")
            .With(world)
            .With(world._sky, world._fields, world._far, world._passing, world._meadow)
            .Stretch();
    }

    /// <summary>Sets the balloon's starting ground, which sinks with the landscape as the balloon rises.</summary>
    public void SetGround(SceneObject ground) => _ground = ground;

    /// <param name="height">Height that the balloon has gained since take-off; the ground sinks by this distance.</param>
    public void SetFlightHeight(float height) => _flightHeight = height;

    /// <summary>
    /// Stops a landing that is still running, which would otherwise go on lowering the height and
    /// fading the clouds.
    /// </summary>
    public void StartDrift()
    {
        Tween.Kill(this);
        Tween.Kill(_passing);
        _passing.Alpha = 1;
        _drifts.ForEach(static drift => drift.Play());
    }

    /// <summary>
    /// Only halts the movement; the clouds stay visible until Descend fades them.
    /// </summary>
    public void StopDrift() => _drifts.ForEach(static drift => drift.Stop());

    /// <summary>
    /// Brings the landscape back from the current height to the ground. Until it ends or StartDrift
    /// stops it, its tween writes the height, so a value set from elsewhere would be overwritten.
    /// </summary>
    public void Descend(float seconds)
    {
        StopDrift();
        Tween.Kill(this);
        Tween.Kill(_passing);
        _passing.FadeTo(0, seconds);
        Tween.Value(_flightHeight, 0, seconds, SetFlightHeight).Ease(Ease.InOutSine).For(this);
    }

    protected override void OnLateUpdate()
    {
        // Runs from 0 towards 1 without reaching it, so far layers slow down as the balloon
        // climbs. At a height of 1100 it is 0.63, and the fields have sunk by 158 of their 250
        // units.
        float far = 1 - MathF.Exp(-_flightHeight / 1100);
        _ground.Position = new Vector2(0, -_flightHeight);
        // The top of the picture is at 84 on the board at rest, and sinks one for one with the
        // ground.
        _meadow.Position = new Vector2(0, FromBoardY(BalloonBoard.GroundY + MeadowTop + Crest + 80 - _flightHeight));
        _fields.Position = new Vector2(0, FromBoardY(FieldsTop - FieldsTravel * far));
        _sky.Position = new Vector2(0, SkyTravel * (1 - far));
        _far.Position = new Vector2(0, -1.5f * FieldsTravel * far);
        // The sails turn in real time, once in about 13 seconds.
        _sails.Rotation -= 28 * Time.RealDelta;
    }

    // Builds a layer of the landscape, as large as the window.
    private static SceneObject Sheet(string name, Action<SKCanvas, float, float> paint)
    {
        var image = new Image(Picture.From(Units.CanvasWidth, 1920, paint, "balloon-" + name)) { KeepAspect = false, RendersInBackground = true };
        SceneObject sheet = new SceneObject(name).With(image).Stretch();
        // With the pivot at the top, a layer's Y counts from the window's top, which is what
        // FromBoardY returns.
        sheet.Pivot = new Vector2(0.5f, 1);
        return sheet;
    }

    private static void PaintSky(SKCanvas canvas, float width, float height)
    {
        // Without the extra strip, the picture is 0.6 of the window, so this puts the horizon 42%
        // down the window at rest. A picture 1482 high has it at 330 + 0.7 * 1152 = 1136.
        float horizon = SkyTravel + 0.42f / SkyShare * (height - SkyTravel);
        float share = horizon / height;
        Landscape.Sky(
            canvas, width, height, [0, 0.5f * share, 0.8f * share, share],
            new(0xFF0A5C94), new(0xFF14A0AC), new(0xFF8CEECC), new(0xFFFFF8B0));
        // The sun is 36% of the width left of the centre, but no more than 1000 units, so it stays
        // near the middle in wide windows.
        float x = width / 2 - Math.Min(1000, 0.36f * width);
        float y = horizon - 330;
        Landscape.Glow(canvas, x, y, 460, new(0xDDFFFBC0));
        // From large and faint to small and solid, because each disc is painted over the one
        // before.
        foreach ((float radius, uint color) in new[] { (128f, 0x44FFFFE0u), (100, 0x77FFFFE0u), (76, 0xFFFFF59Au) })
            canvas.Disc(x, y, radius, new(color));
    }

    private static void PaintMeadow(SKCanvas canvas, float width, float height)
    {
        float halfWidth = width / 2;
        // The same hills as the next row but 6 units higher, which leaves a dark rim along the
        // crest.
        Landscape.Hills(canvas, width, Crest - 6, height, 18, 1700, new(0xFF1E9E6E), 0.2f, new(0xFF1E9E6E));
        Landscape.Hills(canvas, width, Crest, height, 18, 1700, new(0xFF7CE08C), 0.2f, new(0xFFFFFFA0));
        Landscape.Hills(canvas, width, Crest + 250, height, 26, 1300, new(0xFF4CC882), 0.7f, new(0xFFC8FFA0));
        Landscape.Hills(canvas, width, Crest + 560, height, 34, 1500, new(0xFF28A878), 0.1f, new(0xFF90F0A0));
        // Must come before the translation, because the flowers count X from the left edge and not
        // from the centre.
        PaintFlowers(canvas, width, height);
        canvas.Translate(halfWidth, Crest);
        // Sets fences on both sides, 208 units apart. The first pair stands at 350 and -350, which
        // leaves the middle open for the picnic.
        for (float x = 130; x < halfWidth + 130; x += 208)
        {
            canvas.DrawStanding(Art("fence"), x + 220, 44, 0.8f);
            canvas.DrawStanding(Art("fence"), -x - 220, 44, 0.8f);
        }
        foreach ((string name, float x, float y, float scale) in (ReadOnlySpan<(string, float, float, float)>)
        [
            ("bush", 520, 76, 0.8f), ("barn", 1130, 110, 1.6f), ("lemon-tree", -1010, 90, 0.85f), ("lemon-tree", -1480, 150, -1.1f),
            ("lemon-tree", 1620, 130, 1), ("lemon-tree", -1950, 110, 0.9f), ("bush", -740, 110, 0.9f), ("hay", 820, 170, 1), ("bush", 1950, 150, 1.2f),
            ("lamb", -1200, 290, -1.1f), ("lamb", -850, 420, -1.3f), ("chick", 930, 330, -1), ("chick", 1030, 350, -0.8f), ("lamb", 1380, 400, 1.3f),
            ("hay", -1650, 480, 1.5f), ("sunflowers", 760, 640, 1.2f), ("sunflowers", -1300, 760, 1.4f), ("bush", 1250, 800, 1.6f),
            ("sunflowers", 1750, 700, -1.4f), ("bush", -800, 840, 1.4f),
        ])
        {
            // Skips what lies outside a narrow window, with 260 units to spare for objects that
            // reach in from beyond the edge.
            if (MathF.Abs(x) < halfWidth + 260)
                canvas.DrawStanding(Art(name), x, y, scale);
        }
    }

    private static void PaintFlowers(SKCanvas canvas, float width, float height)
    {
        // The fixed seed gives the same meadow each time the picture is painted.
        var random = new Random(3);
        for (int i = 0; i < width / 5; i++)
        {
            float x = random.NextSingle() * width;
            // The power moves plants towards the crest, where they're drawn smaller: 0.25 becomes
            // 0.125.
            float depth = MathF.Pow(random.NextSingle(), 1.5f);
            float y = Crest + 50 + depth * (height - Crest);
            float size = 4 + 7 * depth;
            for (int blade = -1; blade <= 1; blade++)
                canvas.Line(x + blade * size, y, x + 2 * blade * size, y - 3 * size, new(0x77148A5C), 4);
            // Every second plant is only a tuft of grass.
            if (i % 2 == 0)
                continue;
            // Among the plants with flowers, one in three is yellow: 1, 7, 13 and so on.
            Color petals = i % 6 == 1 ? new(0xFFFFEC70) : SKColors.White;
            // 1.257 is about a fifth of a full turn in radians, so the five petals are spaced
            // evenly.
            for (int petal = 0; petal < 5; petal++)
                canvas.Disc(x + size * MathF.Sin(petal * 1.257f), y - 4 * size + size * MathF.Cos(petal * 1.257f), 0.75f * size, petals);
            canvas.Disc(x, y - 4 * size, 0.6f * size, new(0xFFFFB020));
        }
    }

    // Converts a Y in the playing area to a Y relative to the window's top.
    private float FromBoardY(float y) => Object.ToLocal(_ground.Parent!.ToWorld(new Vector2(0, y))).Y - Object.Rect.Top;

    /// <summary>
    /// Builds one column whose clouds move from 1500 above to 1500 below, which makes the balloon
    /// seem to rise. It doesn't play by itself; StartDrift reaches it through _drifts.
    /// </summary>
    private SceneObject Clouds(float x, int count)
    {
        SceneObject start = new SceneObject("Start").At(0, 1500);
        SceneObject end = new SceneObject("End").At(0, -1500);
        // Mixes the sizes without chance: five clouds get 0.7, 1.15, 1, 0.85 and 0.7.
        SceneObject[] clouds = [.. Enumerable.Range(0, count).Select(static i => Part("cloud", 0.7f + 0.15f * (i * 3 % 4)))];
        var drift = new LoopedGroupMoveAnimation
        {
            Items = clouds, StartReference = start, EndReference = end, MoveAxis = LoopedGroupMoveAnimation.Axis.Vertical,
            HorizontalRange = (-620, 620), MoveDurationRange = (5, 9), DelayRange = (0, 0.8f), StaggerPerIndex = 1.1f, PlayOnEnable = false,
        };
        _drifts.Add(drift);
        return new SceneObject("Clouds").With(drift).With([start, end, .. clouds]).At(x, 0);
    }
}
