// The racecourse in perspective, which scrolls with the camera.
namespace Orvel.Games.Table.HorseRace;

public sealed class Course : Component
{
    /// <summary>Y of the turf's far edge and of the near rail, from the board's top edge.</summary>
    public const float TrackTop = 486, TrackBottom = 1396;

    private const float Width = 8000;

    // Y of the vanishing point, and the distance below it at which objects have a scale of 1.
    private const float VanishingY = -240, UnitDepth = 850;

    // Y of the ground in each lane, far to near.
    private static readonly float[] s_lanes = [610, 720, 838, 968, 1116, 1290];

    private readonly List<(Sprites Copies, float Speed, int Jump, float First, float Period)> _strips = [];
    private readonly Turf _turf = new();
    private float _jumps;

    /// <summary>Position of the camera along the track.</summary>
    public double Travel { get; set; }

    /// <summary>Distance from the camera to the finish line, along the track.</summary>
    public float FinishLine { get; set; }

    /// <summary>The lane to highlight in the photo finish.</summary>
    public int? WinnersLane { get; set; }

    /// <summary>How wildly the crowd jumps, from 0 (swaying) to 1.</summary>
    public float Excitement { get; set; }

    /// <summary>In board units.</summary>
    public float HalfWindowWidth => Object.ToLocal(new Vector2(Scene.Root.Width / 2, 0)).X;

    /// <summary>Scale of an object on the ground, by its distance below the board's top edge.</summary>
    public static float ScaleAt(float down) => (down - VanishingY) / UnitDepth;

    /// <summary>Y of the ground in a lane, measured down from the board's top edge.</summary>
    public static float GroundOf(int lane) => s_lanes[lane];

    public static float ScaleOf(int lane) => ScaleAt(s_lanes[lane]);

    /// <summary>Puts an object on the ground of a lane, at the lane's scale.</summary>
    public static SceneObject OnGround(SceneObject item, int lane)
    {
        item.Scale = new Vector2(ScaleOf(lane));
        return item.Pin(0.5f, 1, 0, -s_lanes[lane]);
    }

    /// <summary>Moves an object along its lane to this distance ahead of the camera.</summary>
    public static void Place(SceneObject item, double ahead) => item.Position = item.Position with { X = (float)ahead * item.Scale.X };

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

    /// <summary>The scenery between the track and the camera.</summary>
    public SceneObject BuildForeground() => new SceneObject("Foreground").Pin(0.5f, 1).With(
        Strip(CourseArt.Flowers, TrackBottom + 230, 2.1f, 1.3f),
        Strip(CourseArt.Flowers, TrackBottom + 470, 2.5f, 1.7f, first: 500),
        // Draw these after the flowers, which would otherwise cover parts of the pond and the picnic.
        Strip(CourseArt.Picnic, TrackBottom + 330, 2.2f, 1.2f, first: -1150, period: 4700),
        Strip(CourseArt.Pond, TrackBottom + 310, 2.2f, 1.2f, first: 1190, period: 4700),
        Strip(CourseArt.Rail, TrackBottom, ScaleAt(TrackBottom), 1.5f));

    protected override void OnLateUpdate()
    {
        float reach = HalfWindowWidth;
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

    // X of the first visible copy of a repeated picture, at or just left of the screen's edge.
    private static float FirstLeftOf(float edge, double travel, float distance) => (float)(Math.Floor((edge + travel) / distance) * distance - travel);

    private SceneObject Ground(Picture picture, float bottom, float first) => Strip(picture, bottom, ScaleAt(bottom), ScaleAt(bottom), first: first);

    private SceneObject Strip(Picture picture, float bottom, float speed, float scale = 1, int jump = 0, float first = 160, float? period = null)
    {
        Vector2 size = scale * picture.Size;
        var copies = new Sprites(picture) { SharpSize = size.X, SnapsToPixels = true };
        _strips.Add((copies, speed, jump, first, period ?? scale * CourseArt.PeriodOf(picture.Size.X)));
        return new SceneObject("Strip") { Size = new Vector2(Width, size.Y) }.With(copies).At(0, size.Y / 2 - bottom);
    }

    /// <summary>The mown grass and the finish line, painted flat on the ground in perspective.</summary>
    private sealed class Turf : Graphic
    {
        private const float Square = 300, Chequer = 26;
        private const int Rows = 16, Shades = 96;

        // Projects drawings of the ground, made as if seen from above, into the course's perspective.
        private static readonly SKMatrix s_ground = new(1, 0, 0, 0, VanishingY - TrackTop, UnitDepth, 0, 1, 0);
        private static readonly float s_far = 1 / ScaleAt(TrackTop), s_near = 1 / ScaleAt(TrackBottom);
        private static readonly SKPaint s_plain = new();

        // Colours of the grass, in plain rows that draw much faster than a gradient.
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
            Color grass = down < 0.45f
                ? new Color(0xFFA6DE5E).Mix(new(0xFF6CC644), down / 0.45f)
                : new Color(0xFF6CC644).Mix(new(0xFF3FA83E), (down - 0.45f) / 0.55f);
            // Lighten three stripes along the track, so that the grass looks mown.
            float depth = (1 / ScaleAt(float.Lerp(TrackTop, TrackBottom, down)) - s_near) / (s_far - s_near);
            return 3 * depth % 1 < 0.5f ? grass.Mix(new(0xFFFFFFC0), 0.08f) : grass;
        }

        private static float GetDepth(float share) => s_near + (s_far - s_near) * share;

        private static void Box(SKCanvas canvas, float x, float width, float near, float far, uint color) => canvas.Box(x, near, width, far - near, new(color));

        private static void PaintFinish(SKCanvas canvas, float x)
        {
            Box(canvas, x, 2 * Chequer, s_near, s_far, 0xFFFFFDF4);
            for (int row = 0; row < Rows; row++)
                Box(canvas, x + row % 2 * Chequer, Chequer, GetDepth((float)row / Rows), GetDepth((row + 1f) / Rows), 0xFF2C2C40);
        }
    }
}
