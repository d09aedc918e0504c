// A red canyon at sunset. The land keeps to the board wherever the frame puts that, so that the road meets the goat's hooves.
namespace Orvel.Games.Ladder.Zanthel;

internal static class Canyon
{
    /// <summary>Heights on the board, and the width of a lane where the goat runs.</summary>
    public const float Horizon = 205, Feet = -375, LaneWidth = 310;

    // Sizes against those beside the goat: where things come into sight, and where they have gone.
    private const float Far = 0.1f, Near = 2.6f;

    private static readonly Picture s_sky = Picture.From(Units.CanvasWidth, 1920, static (canvas, width, height) => PaintSky(canvas, width, height), "zanthel-sky");

    public static Picture Poster { get; } = Picture.From(800, 1000, static (canvas, width, height) =>
    {
        canvas.ClipRect(new SKRect(0, 0, width, height));
        PaintSky(canvas, width, 1.2f * height);
        canvas.Scale(width / 800, height / 1000);
        canvas.Translate(400, 420);
        canvas.Stand(Drawing("sunset"), 0, 2);
        Road.Paint(canvas, 0);
        canvas.Stand(Drawing("cliff"), -560, 20, 0.8f);
        canvas.Stand(Drawing("cliff"), 560, 20, -0.8f);
        canvas.Stand(Drawing("cactus"), -330, 150, 0.6f);
        canvas.Stand(Drawing("boulder"), 250, 270, 1);
        canvas.Stand(Drawing("boulder"), -190, 190, 0.65f);
        canvas.Stand(Drawing("leg"), -70, 560, 1.5f);
        canvas.Stand(Drawing("leg"), 70, 530, -1.5f);
        canvas.Stand(Drawing("body"), 0, 460, 1.5f);
        canvas.Stand(Drawing("tail"), 0, 380, 1.5f);
        canvas.Stand(Drawing("face-glad"), 0, 260, 1.6f);
    }, "zanthel-poster");

    public static Picture Drawing(string name) => Picture.Named("Zanthel/" + name);

    /// <summary>A drawing that stands on, and turns about, the middle of its lower edge.</summary>
    public static SceneObject Part(string name, float x, float y, float scale = 1)
    {
        SceneObject part = Make.Drawing(Drawing(name), scale, name);
        part.Pivot = new Vector2(0.5f, 0);
        return part.At(x, y);
    }

    public static SceneObject Build(SceneObject board, out PropSpawner props, out Road road)
    {
        Picture[] low = [Drawing("cactus"), Drawing("pear"), Drawing("stones"), Drawing("cactus")], high = [Drawing("pillar"), Drawing("cactus"), Drawing("pillar"), Drawing("pear")];
        props = new PropSpawner(
            new(low, Path(-640, 3)), new(low, Path(640, 3)), new(high, Path(-1250, 3)), new(high, Path(1250, 3)), new(high, Path(-2600, 3), 1, 1.5f), new(high, Path(2600, 3), 1, 1.5f));
        road = new Road();
        SceneObject land = new SceneObject("Land").With(new Follower(board)).With(
            Part("sunset", 0, Horizon - 2), Part("buttes", -1500, Horizon - 2), Part("buttes", 1560, Horizon - 2),
            new SceneObject("Road").At(0, Horizon).With(road),
            Part("cliff", -640, Horizon - 34), Part("cliff-shade", 640, Horizon - 34), Part("cliff", -2250, Horizon - 40, 1.2f), Part("cliff-shade", 2300, Horizon - 40, 1.2f),
            new SceneObject("Props").With(props));
        return new SceneObject("Canyon").With(Make.Backdrop(s_sky), Cloud(0.2f, 0.88f, 9), Cloud(0.75f, 0.82f, 14), land).Stretch();
    }

    public static SceneObject Boulders() => new SceneObject("Boulders").With(new ObstacleSpawner(
        Boulder.Build, [Path(-LaneWidth, 1.7f), Path(0, 1.7f), Path(LaneWidth, 1.7f)], hitAt: 0.755f, ZanthelSounds.Rumble));

    // From the horizon past the player, so far beside the middle of the road.
    private static PropPath Path(float aside, float seconds)
    {
        Vector2 start = At(Far), end = At(Near);
        return new PropPath(start, end, Far, Near, Vector2.Distance(start, end) / seconds, static time => 0.2f * time + 0.8f * MathF.Pow(time, 5.5f));

        Vector2 At(float scale) => new(aside * scale, float.Lerp(Horizon, Feet, scale));
    }

    private static SceneObject Cloud(float x, float y, float speed) => Make.Drawing(Drawing("cloud")).Pin(x, y).Drifting(speed);

    private static void PaintSky(SKCanvas canvas, float width, float height)
    {
        Landscape.Sky(canvas, width, height, [0, 0.11f, 0.2f, 0.28f, 0.36f], new(0xFF4A1F6B), new(0xFFB03A72), new(0xFFF56A4E), new(0xFFFFAE4F), new(0xFFFFD878));
        Landscape.Stars(canvas, width, 0.1f * height, (int)(width / 50));
    }

    private sealed class Follower(SceneObject board) : Component
    {
        protected override void OnLateUpdate()
        {
            Object.WorldPosition = board.ToWorld(board.Rect.Center);
            Object.Scale = board.WorldScale / Object.Parent!.WorldScale;
        }
    }
}

/// <summary>The ground from the horizon down, in flat shapes that run towards the player.</summary>
public sealed class Road : Graphic
{
    private const float Depth = Canyon.Horizon - Canyon.Feet, Half = 1.56f * Canyon.LaneWidth, Last = 6, Wide = 6000, SecondsOfHope = 0.85f;
    private const int Bands = 22;

    private static readonly Color s_chosen = new(0xC8FFE680), s_danger = new(0xB8E0243C);
    private static readonly SKPaint s_flat = new(), s_smooth = new() { IsAntialias = true };
    private static readonly SKPath s_wedge = Art.Polygon((0, 0), (1, 1), (-1, 1));
    private static readonly SKPath s_tuft = Art.Polygon((-20, 0), (-44, -30), (-16, -16), (-22, -56), (-4, -22), (4, -68), (10, -22), (30, -50), (19, -14), (46, -24), (22, 0));
    private static readonly float[] s_tufts = Scatter(72, 1900);
    private readonly Color[] _lights = new Color[ZanthelRules.LaneCount];
    private float _travelled;

    public bool IsScrolling { get; set; }

    public override float Overflow => Wide;

    /// <summary>With the vanishing point at the origin.</summary>
    public static void Paint(SKCanvas canvas, float travelled, ReadOnlySpan<Color> lights = default)
    {
        for (int i = Bands; i >= 0; i--)
        {
            float top = i == Bands ? 0 : Scale(i + 1 - travelled % 2), bottom = Scale(i - travelled % 2), haze = Math.Clamp(1 - (i - travelled % 2) / Bands, 0, 1);
            s_flat.Color = new Color(0xFFF59A52).Mix(new(i % 2 == 0 ? 0xFFB0402A : 0xFFA63A28), haze);
            canvas.DrawRect(-Wide, top * Depth, 2 * Wide, (bottom - top) * Depth + 1, s_flat);
        }
        PaintTufts(canvas, travelled);
        Strip(canvas, 0, Half + 34, 0, Last, new(0xFF7E2A24));
        Strip(canvas, 0, Half, 0, Last, new(0xFFEDA563));
        for (int lane = -1; lane <= 1; lane++)
            Strip(canvas, lane * Canyon.LaneWidth, 92, 0, Last, new(0xFFE29456));
        for (int lane = 0; lane < lights.Length; lane++)
            if (lights[lane].Alpha > 0)
                Strip(canvas, (lane - 1) * Canyon.LaneWidth, Canyon.LaneWidth / 2 - 16, 0, Last, lights[lane]);
        for (int i = 0; i < Bands; i += 2)
        {
            float far = Scale(i + 1 - travelled % 2), near = Scale(i - travelled % 2);
            Strip(canvas, -Canyon.LaneWidth / 2, 9, far, near, new(0xFFFFEBC0));
            Strip(canvas, Canyon.LaneWidth / 2, 9, far, near, new(0xFFFFEBC0));
        }
        // Pebbles, scattered by irrational steps.
        for (int i = 0; i < 70; i++)
        {
            float scale = Scale(Bands - (i * 0.7548777f * Bands + travelled) % Bands), x = (i * 0.5698403f % 1 - 0.5f) * (i % 2 == 0 ? 2 * Half : 9 * Half), size = (9 + 4 * (i % 4)) * scale;
            s_smooth.Color = new Color(Math.Abs(x) < Half ? 0xFFC4733F : 0xFF842C24);
            canvas.DrawOval(x * scale, scale * Depth, size, 0.4f * size, s_smooth);
        }
    }

    /// <summary>The goat's lane turns gold.</summary>
    public void LightChosen(int lane) => Light(lane, s_chosen.WithAlpha(0), s_chosen);

    /// <summary>The lanes that boulders come down turn red, once the player has had time to hope.</summary>
    public void Warn(IReadOnlyList<int> lanes, int chosen)
    {
        foreach (int lane in lanes)
            Light(lane, lane == chosen ? s_chosen : s_danger.WithAlpha(0), s_danger).Delay(SecondsOfHope);
    }

    public void PutOutLights()
    {
        Tween.Kill(this);
        foreach ((int lane, Color light) in _lights.Index())
            Light(lane, light, light.WithAlpha(0));
    }

    protected override void OnUpdate()
    {
        if (!IsScrolling)
            return;
        _travelled = (_travelled + 7 * Time.Delta) % Bands;
        Changed();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        canvas.Save();
        canvas.Translate(width / 2, height / 2);
        Paint(canvas, _travelled, _lights);
        canvas.Restore();
    }

    private Tween Light(int lane, Color from, Color to) => Tween.Value(0f, 1f, 0.2f, share =>
    {
        _lights[lane] = from.Mix(to, share);
        Changed();
    }).For(this);

    private static float Scale(float band) => band <= 0 ? Last : Math.Min(Last, 3.2f / band - 0.13f);

    // Most of them close to the road: what stands far aside has left the window before it is near.
    private static float[] Scatter(int count, float width)
    {
        var random = new Random(4);
        return [.. Enumerable.Range(0, count).Select(_ => width * MathF.Pow(random.NextSingle(), 1.7f))];
    }

    // Dry grass comes up only near the player, where a wide window shows much ground and few things pass.
    private static void PaintTufts(SKCanvas canvas, float travelled)
    {
        const float Reach = Bands / 4f;
        for (int i = 0; i < s_tufts.Length; i++)
        {
            float band = Reach - (Reach * i / s_tufts.Length + travelled) % Reach, scale = Scale(band), x = (i % 2 == 0 ? 1 : -1) * (Half + 100 + s_tufts[i]);
            canvas.Save();
            canvas.Translate(x * scale, scale * Depth);
            canvas.Scale(scale * Math.Min(1, Reach - band) * (0.55f + 0.12f * (i % 4)));
            if (i % 3 == 0)
            {
                s_smooth.Color = new Color(0xFFBE5234);
                canvas.DrawOval(-30, 2, 230, 22, s_smooth);
            }
            s_smooth.Color = new Color(0xFF8A2E24);
            canvas.DrawOval(0, 0, 52, 11, s_smooth);
            s_smooth.Color = new Color(i % 3 == 0 ? 0xFFC8863C : 0xFFE8AC50);
            canvas.DrawPath(s_tuft, s_smooth);
            canvas.Restore();
        }
    }

    // A unit triangle, stretched and cut: no path is made in a frame.
    private static void Strip(SKCanvas canvas, float x, float half, float far, float near, Color color)
    {
        s_smooth.Color = color;
        canvas.Save();
        canvas.ClipRect(new SKRect(-Wide, far * Depth, Wide, near * Depth));
        canvas.Skew(x / Depth, 0);
        canvas.Scale(half * Last, Depth * Last);
        canvas.DrawPath(s_wedge, s_smooth);
        canvas.Restore();
    }
}

/// <summary>A rock that bounds and tumbles over its shadow, with dust behind it.</summary>
internal sealed class Boulder(RollingObstacleProp roll, SceneObject rock, SceneObject dust) : Component
{
    public static SceneObject Build()
    {
        var roll = new RollingObstacleProp();
        SceneObject rock = Make.Drawing(Canyon.Drawing("boulder"), 1.15f), dust = Canyon.Part("dust", 0, -10);
        return new SceneObject("Boulder").With(Canyon.Part("shadow", 0, -30, 1.2f), dust, rock).With(roll).With(new Boulder(roll, rock, dust));
    }

    protected override void OnLateUpdate()
    {
        float time = roll.Progress;
        rock.Position = new Vector2(0, 148 + 260 * (1 - time) * (1 - time) * Math.Abs(MathF.Sin(16 * time)));
        rock.Rotation = (Object.Position.X > 0 ? -520 : 520) * time;
        dust.Scale = new Vector2(1 + 0.12f * MathF.Sin(40 * time));
    }
}
