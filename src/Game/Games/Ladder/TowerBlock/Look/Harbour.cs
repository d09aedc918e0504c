// Background of Tower Block: a harbour town in layers that scroll at different speeds.
using static Orvel.Games.Ladder.TowerBlock.TowerArt;

namespace Orvel.Games.Ladder.TowerBlock;

/// <summary>
/// Builds the scenery behind the board and paints its large pictures. Build nests the far, near,
/// cloud and water layers in a shore object, whose Follower copies the board's position and scale
/// in each late update and widens the shore to fill the window. Layers hands out the same four
/// objects with their scroll factors. The paint methods are static and take any size, because
/// TowerBlockPoster calls them too. They place things from the middle outwards, and Noise makes the
/// scatter repeatable, so a different width only shows more or less of the same scene.
/// </summary>
internal sealed class Harbour
{
    /// <summary>Heights of the hills' and the town's pictures above the waterline.</summary>
    public const float HillsHeight = 440, TownHeight = 300;

    private const float Horizon = -150, Quay = -300, SeaDepth = 1500, Houses = 7, AirwayWidth = 5000;

    /// <summary>
    /// Static fields are set in the order written, so the haze is ready before any painter that
    /// reads it can run.
    /// </summary>
    private static readonly Color s_haze = new(0xFFBFE6FF);
    private static readonly Picture s_sky = Picture.From(Units.CanvasWidth, Units.CanvasHeight, PaintSky, "tower-sky");
    /// <summary>
    /// The waterline lies HillsHeight below the picture's top, and the remaining 1500 units are
    /// open sea.
    /// </summary>
    private static readonly Picture s_hills = Picture.From(Units.CanvasWidth, HillsHeight + SeaDepth, PaintHills, "tower-hills");
    private static readonly Picture s_town = Picture.From(Units.CanvasWidth, TownHeight + 190, PaintTown, "tower-town");

    private readonly SceneObject _far = Wide("Far"), _near = Wide("Near"), _water = Wide("Water");

    public SceneObject Clouds { get; } = Wide("Clouds");

    /// <summary>
    /// Each read makes a new array, but the entries refer to the same scene objects that Build
    /// fills.
    /// </summary>
    public ParallaxLayer[] Layers => [new(_far, 0.3f), new(_near, 0.6f), new(Clouds, 0.8f), new(_water, 0.9f)];

    /// <param name="site">The board, whose position and scale the background follows.</param>
    public SceneObject Build(SceneObject site) => new SceneObject("Harbour").With(
        Make.Backdrop(s_sky),
        new SceneObject("Shore").With(new Follower(site)).With(
            _far.With(
                Airway(7, static i => Part($"cloud-{1 + i % 3}", 0.6f + 0.3f * Noise(i, 1)).At(300, 190 + 260 * Noise(i, 2)).Drifting(7)),
                Band(s_hills, Horizon + HillsHeight),
                Part("balloon-2", 0.6f).At(-900, 330),
                Part("balloon-1", 0.8f).At(1000, 400),
                Part("balloon-1", 0.6f).At(-260, 800)),
            _near.With(
                Band(s_town, Quay + TownHeight),
                Airway(7, static i => Gull(-330, 110 + 220 * Noise(i, 3), 40 + 16 * Noise(i, 4))),
                Part("balloon-2").At(270, 900),
                Part("airship", 0.8f).At(330, 1560),
                Part("balloon-1", 1.2f).At(-1000, 1100)),
            Clouds,
            _water.With(
                Boat("sailboat", 1, 760, -500, 2.4f),
                Boat("tug", 1.1f, -940, -700, 2.9f),
                Boat("buoy", 1, 720, -860, 1.6f),
                Boat("sailboat", 1.5f, 1300, -900, 3.1f),
                Part("ferry").At(-1620, -420),
                Boat("buoy", 1.1f, -1400, -940, 1.8f),
                Boat("tug", 0.8f, 1750, -500, 2.6f)))).Stretch();

    public static void PaintSky(SKCanvas canvas, float width, float height)
    {
        Landscape.Sky(
            canvas, width, height, [0, 0.22f, 0.46f, 0.62f, 1],
            new(0xFF1670DC), new(0xFF3FA6F5), new(0xFFAEE4FF), new(0xFFE4F6FF), new(0xFFFFF0D0));
        // The sun stands at least 230 left of the middle. The poster's 800 by 1400 sky gives 400 -
        // 240 = 160 for x and 378 for y.
        float x = width / 2 - Math.Max(230, 0.3f * width);
        float y = 0.27f * height;
        // The wide glow goes first, then the small one, then the disc, so that each brighter shape
        // lies on top.
        Landscape.Glow(canvas, x, y, 560, new(0xB0E4FAFF));
        Landscape.Glow(canvas, x, y, 170, new(0xFFFFFBD8));
        canvas.Disc(x, y, 58, new(0xFFFFFCE0));
    }

    /// <summary>
    /// Paints from back to front: hills, buildings, haze, then sea. Y grows downwards here, and y =
    /// HillsHeight is the waterline.
    /// </summary>
    public static void PaintHills(SKCanvas canvas, float width, float height)
    {
        float middle = width / 2;
        Landscape.Hills(canvas, width, 230, HillsHeight, 70, 1300, new(0xFF5FB0EC), 0.45f, SKColors.White);
        Landscape.Hills(canvas, width, 310, HillsHeight, 46, 900, new(0xFF58C48C), 0.6f, new(0xFFF4FFC8));
        // Positions count from the middle, so a narrow canvas simply loses the outer buildings. At
        // the poster's width of 800 the church at middle + 1420 falls outside.
        canvas.DrawStanding("church", middle - 190, 340, 0.8f);
        canvas.DrawStanding("church", middle + 1420, 330, -0.9f);
        canvas.DrawStanding("windmill", middle - 1050, 335, 0.95f);
        canvas.DrawStanding("windmill", middle + 830, 335, 0.8f);
        PaintVillage(canvas, middle);
        canvas.DrawStanding("lighthouse", middle + 170, HillsHeight + 6, 0.95f);
        // SrcATop tints only what is already painted and leaves empty pixels empty. It has to come
        // before the sea, which would otherwise be hazed as well.
        canvas.DrawColor(s_haze.Fade(0.22f), SKBlendMode.SrcATop);
        // The origin stays at the waterline when the method returns, so a caller that goes on
        // drawing needs its own Save and Restore, as in TowerBlockPoster.
        canvas.Translate(0, HillsHeight);
        Landscape.Sky(canvas, width, height - HillsHeight, [0, 0.25f, 1], new(0xFF7FDCF0), new(0xFF27A8DC), new(0xFF0C4E9E));
        PaintRipples(canvas, middle, height - HillsHeight);
    }

    public static void PaintTown(SKCanvas canvas, float width, float height)
    {
        const float wall = 36;
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White.Fade(0.3f) };
        Landscape.Hills(canvas, width, 84, TownHeight - wall, 22, 520, new(0xFF74CC9C), 0.2f, new(0xFFF4FFC8));
        canvas.Save();
        // From here y = 0 is the top of the quay wall, where the houses stand, and y = 36 is the
        // waterline.
        canvas.Translate(width / 2, TownHeight - wall);
        // The town's reflection in the water: upside down and faint.
        canvas.SaveLayer(paint);
        // Mirrors at the waterline: y becomes 36 - 0.7 * y, so a roof at -100 is reflected at 106.
        canvas.Translate(0, wall);
        canvas.Scale(1, -0.7f);
        PaintHouses(canvas, width / 2);
        canvas.Restore();
        // Clear erases whatever lies under the stripes. A caller with a picture already on the
        // canvas must paint the town in a layer of its own, or the stripes cut holes in that
        // picture.
        paint.BlendMode = SKBlendMode.Clear;
        // Stripes start 14 below the waterline and thicken with distance. At y = 50 a stripe takes
        // 5.6 of every 26 units, at y = 180 it takes 20, so the reflection breaks up downwards.
        for (float y = wall + 14; y < height; y += 26)
            canvas.DrawRect(-width / 2, y, width, y / 9, paint);
        // The upright houses come after the erasing and before the wall, which then covers their
        // feet at y = 2.
        PaintHouses(canvas, width / 2);
        canvas.Box(-width / 2, 0, width, wall, new(0xFF7C84A8), 3);
        // Starts at a multiple of 60 at or beyond the left edge, so the stones keep their places
        // around the middle at any width. A width of 800 starts at -420.
        for (float x = -60 * MathF.Ceiling(width / 120); x < width / 2; x += 60)
            canvas.Box(x, 13, 53, 17, new(0xFFA4A8C4), 3);
        canvas.Box(-width / 2, 0, width, 9, new(0xFFF2E4CC), 3);
        canvas.Box(-width / 2, wall - 2, width, 5, new(0xFFE8FBFF), 3);
        canvas.Restore();
    }

    // Paints the town's houses with a haze over them, so the tower stands out in front.
    private static void PaintHouses(SKCanvas canvas, float halfWidth)
    {
        const float scale = 0.8f, step = 130 * scale;
        // The separate layer limits the haze below to the houses and trees painted in it.
        canvas.SaveLayer();
        // Runs at least one step past both edges, so no half house is missing there. A half width
        // of 400 with steps of 104 gives i from -4 to 4.
        for (int i = -(int)(halfWidth / step) - 1; i * step < halfWidth + step; i++)
        {
            // Every tenth place holds a tree, for example i = -8, 2 and 12. The added 95 and 700
            // keep the remainders from going negative for the indexes a canvas needs. Steps of 3
            // modulo 7 go through all seven house pictures before one repeats.
            if ((i + 95) % 10 == 7)
                Landscape.Tree(canvas, i * step, 0, 0.55f, new(0xFF7A5238), new(0xFF3FA868), new(0xFF7CD478));
            else
                canvas.DrawStanding($"house-{1 + (i * 3 + 700) % Houses}", i * step, 2, scale);
        }
        canvas.DrawColor(s_haze.Fade(0.36f), SKBlendMode.SrcATop);
        canvas.Restore();
    }

    private static void PaintVillage(SKCanvas canvas, float middle)
    {
        for (int i = -(int)(middle / 46) - 1; i * 46 < middle + 46; i++)
        {
            // The foot lies between 366 and 432, above the waterline at 440. Different seeds keep
            // the height independent of the choice between tree and house.
            float x = middle + i * 46, y = 366 + 66 * Noise(i, 5);
            if (Noise(i, 6) < 0.4f)
            {
                Landscape.Tree(canvas, x, y, 0.2f, new(0xFF7A6A58), new(0xFF4FAE80), new(0xFF7CCF90));
                continue;
            }
            canvas.Box(x - 18, y - 26, 36, 26, new(i % 3 == 0 ? 0xFFFFE2A8 : 0xFFFFF8EC));
            // The roof's lower edge overlaps the wall by 1 unit, so no gap shows between them.
            canvas.Polygon(new(0xFFE07860), (x - 23, y - 25), (x - 12, y - 42), (x + 12, y - 42), (x + 23, y - 25));
            Color glass = new(0xFF6A98C8);
            canvas.Box(x - 11, y - 19, 7, 10, glass);
            canvas.Box(x + 4, y - 19, 7, 10, glass);
        }
    }

    private static void PaintRipples(SKCanvas canvas, float middle, float depth)
    {
        for (int i = -(int)(middle / 9); i * 9 < middle; i++)
        {
            // One noise value sets both distance and thickness. Squaring it crowds the ripples
            // near the horizon: 0.5 gives a quarter of the depth and a thickness of 6.5.
            float near = Noise(i, 5), thick = 3 + 7 * near;
            Color gleam = i % 3 == 0 ? new(0x330A4890) : new(0x4DFFFFFF);
            canvas.Box(middle + i * 9, 6 + near * near * depth, 24 + 150 * near * Noise(i, 6), thick, gleam, thick / 2);
        }
    }

    // Noise from 0 to 1, always the same for the same index and seed.
    private static float Noise(int index, int seed) => (float)(Math.Abs(Math.Sin(12.9898 * index + 78.233 * seed)) * 43758.5453 % 1);

    private static SceneObject Wide(string name) => new(name) { AnchorMin = new(0, 0.5f), AnchorMax = new(1, 0.5f), Size = Vector2.Zero };

    private static SceneObject Band(Picture picture, float top)
    {
        SceneObject band = Wide(picture.Name).With(new Image(picture) { KeepAspect = false, RendersInBackground = true });
        // With the pivot on the top edge, Position is where the picture's top goes. The hills' top
        // at -150 + 440 = 290 puts their waterline at -150, however deep the sea below it is.
        band.Pivot = new(0.5f, 1);
        band.Size = new(0, picture.Size.Y);
        band.Position = new(0, top);
        return band;
    }

    // Builds a row of clouds or gulls, with the same gaps in every window size.
    private static SceneObject Airway(int count, Func<int, SceneObject> build)
    {
        // The fixed width keeps the gaps independent of the window. Seven items stand 5000 / 7,
        // about 714, apart, from -2143 to 2143, and each keeps the position from its builder as an
        // offset.
        var airway = new SceneObject("Airway") { Size = new Vector2(AirwayWidth, 0) };
        for (int i = 0; i < count; i++)
            airway.Add(build(i)).Position += new Vector2((i - count / 2) * AirwayWidth / count, 0);
        return airway;
    }

    private static SceneObject Boat(string name, float scale, float x, float y, float seconds) =>
        Part(name, scale).Swinging(new(0.5f, 0.08f), 2.5f, seconds).At(x, y);

    private static SceneObject Gull(float x, float y, float speed)
    {
        // The wing's period shrinks as the gull gets faster: 0.45 seconds at speed 40, about 0.32
        // at 56.
        SceneObject wing = Part("gull-wing", 0.9f).Swinging(new(0.7f, 0.05f), 28, 18 / speed).At(2, -2);
        return Part("gull", 0.8f).At(x, y).Drifting(speed).With(wing);
    }

    /// <summary>Keeps a background layer aligned with the board.</summary>
    private sealed class Follower(SceneObject site) : Component
    {
        protected override void OnLateUpdate()
        {
            // The scale is taken from two levels above the board, so both parents must exist. The
            // lower limit of 0.1 keeps the division below from blowing up.
            float scale = Math.Max(0.1f, site.Parent!.Parent!.Scale.X);
            Object.WorldPosition = site.WorldPosition;
            Object.Scale = new Vector2(scale);
            // Converts the window's width to local units, with 40 to spare so the edges stay
            // hidden. A window of 1000 at scale 0.5 gives 2040.
            Object.Size = new Vector2(MathF.Ceiling(Scene.Root.Width / scale) + 40, 0);
        }
    }
}
