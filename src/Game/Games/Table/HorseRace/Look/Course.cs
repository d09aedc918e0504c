// The racecourse as the camera sees it: hills, stands, rails and turf pass at their own speeds, far beyond both sides of the board.
namespace Orvel.Games.Table.HorseRace;

public sealed class Course : Component
{
    /// <summary>Where the turf begins, from the board's upper edge, and how high a lane is.</summary>
    public const float TurfTop = 386, LaneHeight = 120, TurfBottom = TurfTop + HorseRaceModel.Lanes * LaneHeight;

    /// <summary>For the race the lanes widen, down into the place of the controls.</summary>
    public const float WideLane = 184, WideBottom = TurfTop + HorseRaceModel.Lanes * WideLane;

    private const float Width = 8000;

    private readonly List<(Sprites Copies, float Speed, int Jump, float First, float Period)> _strips = [];
    private readonly Turf _turf = new();
    private readonly List<(SceneObject One, float Y, float Lanes)> _followers = [];
    private float _jumps;

    /// <summary>How high a lane is now, from <see cref="LaneHeight"/> to <see cref="WideLane"/>.</summary>
    public float Lane
    {
        get;
        set
        {
            field = value;
            foreach ((SceneObject one, float y, float lanes) in _followers)
                one.Position = one.Position with { Y = y - lanes * (value - LaneHeight) };
        }
    } = LaneHeight;

    /// <summary>How far the camera has gone along the ground.</summary>
    public double Travel { get; set; }

    /// <summary>From 0, a crowd that sways, to 1, one that leaps.</summary>
    public float Excitement { get; set; }

    /// <summary>Half of the window's width, in the board's units.</summary>
    public float Reach => Object.ToLocal(new Vector2(Scene.Root.Width / 2, 0)).X;

    public static SceneObject Build()
    {
        var course = new Course();
        return new SceneObject("Course").Pin(0.5f, 1).With(course).With(
            course.Strip(CourseArt.Hills, 90, 0.06f),
            course.Strip(CourseArt.Stands, 56, 0.35f),
            course.Strip(CourseArt.Crowd[0], 172, 0.35f, jump: 1),
            course.Strip(CourseArt.Crowd[1], 172, 0.35f, jump: -1),
            course.Strip(CourseArt.Hedge, 290, 0.7f),
            new SceneObject("Turf") { Size = new Vector2(Width, 2400), Pivot = new Vector2(0.5f, 1) }.With(course._turf).At(0, -TurfTop),
            course.Strip(CourseArt.Rail, TurfTop - 70, 1),
            course.Follow(HorseRaceModel.Lanes, new SceneObject("Lawn").With(
                course.Strip(CourseArt.Rail, TurfBottom - 8, 1),
                course.Strip(CourseArt.Flowers, TurfBottom + 90, 1.15f),
                course.Strip(CourseArt.Flowers, TurfBottom + 330, 1.3f, first: 500),
                course.Strip(CourseArt.Flowers, TurfBottom + 570, 1.45f, first: 900),
                course.Strip(CourseArt.Picnic, TurfBottom + 130, 1.3f, first: -1050, period: 3900),
                course.Strip(CourseArt.Pond, TurfBottom + 300, 1.3f, first: 1120, period: 3100))));
    }

    /// <summary>It is placed for narrow lanes, with so many of them above it, and moves down as they widen.</summary>
    public SceneObject Follow(float lanes, SceneObject one)
    {
        _followers.Add((one, one.Position.Y, lanes));
        return one;
    }

    protected override void OnLateUpdate()
    {
        float reach = Reach;
        _jumps = (_jumps + Time.Delta * (3 + 13 * Excitement)) % MathF.Tau;
        foreach ((Sprites copies, float speed, int jump, float first, float period) in _strips)
        {
            copies.Clear();
            float rise = jump * MathF.Sin(_jumps) * (2 + 4 * Excitement);
            for (float x = FirstLeftOf(-reach, Travel * speed - first, period); x - period / 2 < reach; x += period)
                copies.Add(new Vector2(x, rise), copies.SharpSize);
        }
        _turf.Show(Travel, reach, Lane);
    }

    // Of things that stand at equal distances, the place of the last one before an edge.
    private static float FirstLeftOf(float edge, double travel, float distance) => (float)(Math.Floor((edge + travel) / distance) * distance - travel);

    private SceneObject Strip(Picture picture, float top, float speed, int jump = 0, float first = 160, float? period = null)
    {
        var copies = new Sprites(picture) { SharpSize = picture.Size.X, Snaps = true };
        _strips.Add((copies, speed, jump, first, period ?? CourseArt.PeriodOf(picture.Size.X)));
        return new SceneObject("Strip") { Size = new Vector2(Width, picture.Size.Y) }.With(copies).At(0, -top - picture.Size.Y / 2);
    }

    /// <summary>Mown stripes, chalk between the lanes, and the lawn before them: plain rectangles, which cost least.</summary>
    private sealed class Turf : Graphic
    {
        private const float Stripe = 270;

        private static readonly SKPaint s_paint = new();

        private double _travel;
        private float _reach, _lane;

        public void Show(double travel, float reach, float lane)
        {
            Set(ref _lane, lane);
            Set(ref _travel, travel);
            Set(ref _reach, reach + 2);
        }

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            float bottom = HorseRaceModel.Lanes * _lane + 30;
            canvas.Translate(width / 2, 0);
            Band(canvas, bottom, height, 0xFF3FA545);
            for (float x = FirstLeftOf(-_reach, _travel, 2 * Stripe); x < _reach; x += 2 * Stripe)
            {
                Box(canvas, x, 0, Stripe + 1, bottom, 0xFF7ED04E);
                Box(canvas, x + Stripe, 0, Stripe + 1, bottom, 0xFF72C646);
            }
            Band(canvas, 0, 16, 0xFF55AC3E);
            Band(canvas, bottom, 8, 0xFF2F8E3A);
            for (int lane = 0; lane < HorseRaceModel.Lanes; lane++)
            {
                float top = lane * _lane;
                if (lane > 0)
                    Band(canvas, top + 8, 6, 0xFFD4F2B4);
                for (float x = FirstLeftOf(-_reach - 60, _travel + 137 * lane, 410); x < _reach; x += 410)
                {
                    Box(canvas, x, top + 44, 46, 6, 0xFF5CB43E);
                    Box(canvas, x + 26, top + 56, 30, 6, 0xFF5CB43E);
                    Box(canvas, x + 210, top + _lane - 24, 38, 6, 0xFF9CE068);
                }
            }
        }

        private static void Box(SKCanvas canvas, float x, float y, float width, float height, uint color)
        {
            s_paint.Color = new(color);
            canvas.DrawRect(x, y, width, height, s_paint);
        }

        private void Band(SKCanvas canvas, float y, float height, uint color) => Box(canvas, -_reach, y, 2 * _reach, height, color);
    }
}
