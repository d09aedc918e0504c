// The racecourse as the camera sees it from the stands: the track lies in depth, and what is near rushes by faster than what is far.
namespace Orvel.Games.Table.HorseRace;

public sealed class Course : Component
{
    /// <summary>Where the turf begins and where the near rail stands, from the board's upper edge.</summary>
    public const float TrackTop = 486, TrackBottom = 1396;

    private const float Width = 8000;

    // All lines across the track meet at this height. Things on the ground have their own size where the second number of units lies between.
    private const float Vanishing = -240, UnitDepth = 850;

    private static readonly float[] s_lanes = [610, 720, 838, 968, 1116, 1290];

    private readonly List<(Sprites Copies, float Speed, int Jump, float First, float Period)> _strips = [];
    private readonly Turf _turf = new();
    private float _jumps;

    /// <summary>How far the camera has gone along the ground.</summary>
    public double Travel { get; set; }

    /// <summary>Where the finish line lies, seen from the camera.</summary>
    public float FinishLine { get; set; }

    /// <summary>The lane that is lit on the photo.</summary>
    public int? WinnersLane { get; set; }

    /// <summary>From 0, a crowd that sways, to 1, one that leaps.</summary>
    public float Excitement { get; set; }

    /// <summary>Half of the window's width, in the board's units.</summary>
    public float Reach => Object.ToLocal(new Vector2(Scene.Root.Width / 2, 0)).X;

    /// <summary>How large a thing is that stands on the ground so far below the board's upper edge.</summary>
    public static float ScaleAt(float down) => (down - Vanishing) / UnitDepth;

    /// <summary>How far below the board's upper edge the hooves of a lane touch the ground.</summary>
    public static float GroundOf(int lane) => s_lanes[lane];

    public static float ScaleOf(int lane) => ScaleAt(s_lanes[lane]);

    /// <summary>Stands it on the ground of a lane, as large as it looks there.</summary>
    public static SceneObject OnGround(SceneObject one, int lane)
    {
        one.Scale = new Vector2(ScaleOf(lane));
        return one.Pin(0.5f, 1, 0, -s_lanes[lane]);
    }

    /// <summary>Puts what stands in a lane at a distance from the camera, along the track.</summary>
    public static void Place(SceneObject one, double ahead) => one.Position = one.Position with { X = (float)ahead * one.Scale.X };

    public static SceneObject Build()
    {
        var course = new Course();
        return new SceneObject("Course").Pin(0.5f, 1).With(course).With(
            course.Strip(CourseArt.Hills, 330, 0.05f, 1.2f),
            course.Strip(CourseArt.Stands, 462, 0.32f, 1.36f),
            course.Strip(CourseArt.Crowd[0], 458, 0.32f, 1.36f, jump: 1),
            course.Strip(CourseArt.Crowd[1], 458, 0.32f, 1.36f, jump: -1),
            course.Strip(CourseArt.Hedge, 486, 0.5f),
            new SceneObject("Turf") { Size = new Vector2(Width, 1700), Pivot = new Vector2(0.5f, 1) }.With(course._turf).At(0, -TrackTop),
            course.Strip(CourseArt.Rail, TrackTop + 22, ScaleAt(TrackTop), 0.8f),
            course.Ground(CourseArt.Tufts, 566, 0), course.Ground(CourseArt.Tufts, 668, 390), course.Ground(CourseArt.Tufts, 790, 820),
            course.Ground(CourseArt.Tufts, 930, 170), course.Ground(CourseArt.Tufts, 1080, 640), course.Ground(CourseArt.Tufts, 1220, 300));
    }

    /// <summary>What stands between the track and the camera.</summary>
    public SceneObject BuildForeground() => new SceneObject("Foreground").Pin(0.5f, 1).With(
        Strip(CourseArt.Flowers, TrackBottom + 230, 2.1f, 1.3f),
        Strip(CourseArt.Flowers, TrackBottom + 470, 2.5f, 1.7f, first: 500),
        // No flower grows out of the pond or the cake.
        Strip(CourseArt.Picnic, TrackBottom + 330, 2.2f, 1.2f, first: -1150, period: 4700),
        Strip(CourseArt.Pond, TrackBottom + 310, 2.2f, 1.2f, first: 1190, period: 4700),
        Strip(CourseArt.Rail, TrackBottom, ScaleAt(TrackBottom), 1.5f));

    protected override void OnLateUpdate()
    {
        float reach = Reach;
        _jumps = (_jumps + Time.Delta * (3 + 13 * Excitement)) % MathF.Tau;
        foreach ((Sprites copies, float speed, int jump, float first, float period) in _strips)
        {
            copies.Clear();
            float rise = jump * MathF.Sin(_jumps) * (3 + 7 * Excitement);
            for (float x = FirstLeftOf(-reach, Travel * speed - first, period); x - period / 2 < reach; x += period)
                copies.Add(new Vector2(x, rise), copies.SharpSize);
        }
        _turf.Show(Travel, reach, FinishLine, WinnersLane);
    }

    // Of things that stand at equal distances, the place of the last one before an edge.
    private static float FirstLeftOf(float edge, double travel, float distance) => (float)(Math.Floor((edge + travel) / distance) * distance - travel);

    private SceneObject Ground(Picture picture, float bottom, float first) => Strip(picture, bottom, ScaleAt(bottom), ScaleAt(bottom), first: first);

    private SceneObject Strip(Picture picture, float bottom, float speed, float scale = 1, int jump = 0, float first = 160, float? period = null)
    {
        Vector2 size = scale * picture.Size;
        var copies = new Sprites(picture) { SharpSize = size.X, Snaps = true };
        _strips.Add((copies, speed, jump, first, period ?? scale * CourseArt.PeriodOf(picture.Size.X)));
        return new SceneObject("Strip") { Size = new Vector2(Width, size.Y) }.With(copies).At(0, size.Y / 2 - bottom);
    }

    /// <summary>Mown squares and the finish line, painted flat on the ground and seen in depth.</summary>
    private sealed class Turf : Graphic
    {
        private const float Square = 300, Chequer = 26;
        private const int Rows = 16, Shades = 96;

        // On the ground, depth is the camera's distance: 1 where things have their own size.
        private static readonly SKMatrix s_ground = new(1, 0, 0, 0, Vanishing - TrackTop, UnitDepth, 0, 1, 0);
        private static readonly float s_far = 1 / ScaleAt(TrackTop), s_near = 1 / ScaleAt(TrackBottom);
        private static readonly SKPaint s_plain = new();

        // From the far edge to the near one, in steps too fine to be seen: plain rectangles cost least by far.
        private static readonly Color[] s_grass = [.. Enumerable.Range(0, Shades).Select(static row => GrassAt((row + 0.5f) / Shades))];

        private double _travel;
        private float _reach;
        private float _finish;
        private int? _lane;

        public void Show(double travel, float reach, float finish, int? lane)
        {
            Set(ref _lane, lane);
            Set(ref _travel, travel);
            Set(ref _reach, reach + 2);
            Set(ref _finish, finish);
        }

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            canvas.Save();
            canvas.Translate(width / 2, 0);
            const float shade = (TrackBottom - TrackTop) / Shades;
            for (int row = 0; row < Shades; row++)
            {
                s_plain.Color = s_grass[row];
                canvas.DrawRect(-_reach, row * shade, 2 * _reach, row == Shades - 1 ? height : shade + 1, s_plain);
            }
            canvas.Concat(s_ground);
            float edge = _reach * s_far;
            for (float x = FirstLeftOf(-edge, _travel, 2 * Square); x < edge; x += 2 * Square)
                Box(canvas, x, Square, s_near, s_far, 0x2B0A5A1E);
            if (_lane is { } lane)
                Box(canvas, -edge, 2 * edge, 1 / ScaleAt(s_lanes[lane] + 34), 1 / ScaleAt(s_lanes[lane] - 34), 0xCCFFF08A);
            if (Math.Abs(_finish) < edge + 100)
                PaintFinish(canvas, _finish);
            canvas.Restore();
        }

        private static Color GrassAt(float down)
        {
            Color grass = down < 0.45f ? new Color(0xFFA6DE5E).Mix(new(0xFF6CC644), down / 0.45f) : new Color(0xFF6CC644).Mix(new(0xFF3FA83E), (down - 0.45f) / 0.55f);
            // It is mown in three lanes along the track.
            float depth = (1 / ScaleAt(float.Lerp(TrackTop, TrackBottom, down)) - s_near) / (s_far - s_near);
            return 3 * depth % 1 < 0.5f ? grass.Mix(new(0xFFFFFFC0), 0.08f) : grass;
        }

        private static float Depth(float part) => s_near + (s_far - s_near) * part;

        private static void Box(SKCanvas canvas, float x, float width, float near, float far, uint color) => canvas.Box(x, near, width, far - near, new(color));

        private static void PaintFinish(SKCanvas canvas, float x)
        {
            Box(canvas, x, 2 * Chequer, s_near, s_far, 0xFFFFFDF4);
            for (int row = 0; row < Rows; row++)
                Box(canvas, x + row % 2 * Chequer, Chequer, Depth((float)row / Rows), Depth((row + 1f) / Rows), 0xFF2C2C40);
        }
    }
}
