// The country at noon: hills behind the viaduct, the lanes that come through it, and a meadow in front.
using Orvel.Ui;
using Orvel.Ui.Scrolling;
using Orvel.Ui.Widgets;
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>The road goes on to both sides and under the controls, so it lies in the world, and keeps to the board wherever that stands.</summary>
internal sealed class RoadWorld(SceneObject board, SceneObject far, SceneObject stage, SceneObject near) : Component
{
    private const float FarFoot = 270, FarHeight = 1100, NearHeight = 1400, NearRise = 150, MillX = -720, Sink = 16;

    // The road is shown larger than it is drawn, and a little more in a round, when the start has slid out of the way.
    private const float Zoom = 1.13f, RoundZoom = 1.04f, RoundShift = -150;

    private static readonly Picture s_far = Picture.From(Units.CanvasWidth, FarHeight, PaintFar, "road-far");
    private static readonly Picture s_near = Picture.From(Units.CanvasWidth, NearHeight, PaintNear, "road-near");
    private static readonly Picture s_cloud = Landscape.Cloud(new(0xF0FFFFFF));

    /// <summary>The board is little more than the room that the road needs: it holds the progress bar and the machine.</summary>
    public static SceneObject Build(out SceneObject board, out ZiridurUzovMachine machine, out RectStater stater)
    {
        SceneObject lanes = new SceneObject("Lanes").Pin(0, 0.5f), finish = Roadside.BuildFinish().Pin(0, 0.5f), runner = new SceneObject("Runner").Pin(0, 0.5f, ZiridurUzovMachine.StartX, FeetY);
        SceneObject road = new SceneObject("Road") { Size = new Vector2(Units.CanvasWidth, BoardHeight), Pivot = new Vector2(0, 0.5f) }.Pin(0, 0.5f);
        var scroll = new NoWheelScrollView { Content = road, Horizontal = true, Vertical = false };
        var controller = new ScrollController(scroll) { ResetDuration = 0.35f };
        SceneObject view = Layout(1, 0).Named("View").With(scroll).With(controller), wide = Layout(1, 0), close = Layout(RoundZoom, RoundShift), shaker = new("Shaker");
        view.CatchesInput = true;
        stater = view.Add(new RectStater { States = [wide, close] });

        var dust = new Burst { Count = 12, Colors = [SKColors.White, new(0xFFF0E8D8)], Direction = 90, Spread = 100, Speed = (120, 380), Gravity = 0, Drag = 4, Life = (0.3f, 0.55f), Size = (22, 48), Area = new Vector2(150, 0) };
        road.With(lanes, Roadside.BuildStart().Pin(0, 0.5f), finish, new SceneObject("Dust") { Components = { dust } }.Pin(0, 0.5f), runner.With(Make.Confetti(60).At(0, 120).Out(out Burst confetti)));
        SceneObject progress = RoadProgress.Build().At(0, Zoom * BoardHeight / 2 - 52);
        machine = new ZiridurUzovMachine
        {
            LaneContainer = lanes, FinishLine = finish, RunnerParent = runner, Scroll = scroll, ScrollController = controller,
            Progress = progress.Require<RoadProgress>(), Dust = dust, Confetti = confetti, Shaker = shaker,
        };
        // What a tutorial's host keeps clear of.
        SceneObject row = new SceneObject("Machine") { Size = new Vector2(Units.CanvasWidth, Zoom * 400), Components = { machine } }.At(0, Zoom * -240);
        board = new SceneObject("Board") { Size = new Vector2(Units.CanvasWidth, Zoom * BoardHeight), Components = { new FreeCorners { Size = new Vector2(340) } } }.With(row, progress);

        SceneObject far = Band("Far", s_far, pivotY: 0).With(
            Cloud(-330, 250, 0.7f, 9), Cloud(620, 330, 0.9f, 12), Cloud(-1300, 300, 1, 7), Cloud(1600, 260, 0.75f, 10), Cloud(0, 620, 1.1f, 8),
            Part("sails", 0.8f).Pin(0.5f, 0, MillX, 222).With(new Turning()));
        SceneObject near = Band("Near", s_near, pivotY: 1).With(Butterfly(-820, 0), Butterfly(900, 2), Butterfly(-1500, 4));
        SceneObject stage = new SceneObject("RoadStage").With(shaker.With(wide, close, view.With(road)));
        return new SceneObject("Country") { Components = { new Flat { Color = Grass }, new RoadWorld(board, far, stage, near) } }.With(far, stage, near);
    }

    /// <summary>Sky and hills of a picture whose lower edge lies behind the viaduct.</summary>
    public static void PaintFar(SKCanvas canvas, float width, float height)
    {
        float middle = width / 2;
        Landscape.Sky(canvas, width, height, [0, 1 - 480 / height, 1 - 130 / height], new(0xFF1470DC), new(0xFF38AAF5), new(0xFFD0F4FF));
        Landscape.Glow(canvas, middle + 900, height - 300, 420, new(0xC0FFF6C0));
        using var paint = new SKPaint { IsAntialias = true, Color = new(0xFFFFFBDC) };
        canvas.DrawCircle(middle + 900, height - 300, 64, paint);
        Landscape.Hills(canvas, width, height - 200, height, 46, 900, new(0xFF86CCD0), 2);
        Landscape.Hills(canvas, width, height - 150, height, 30, 640, new(0xFF8CD488), 0.6f);
        canvas.Stand("mill", middle + MillX, height - 106, 0.85f);
        var random = new Random(5);
        for (float x = middle - 2400; x < middle + 2400; x += 50 + 190 * random.NextSingle())
            if (MathF.Abs(x - middle - MillX) > 70)
                Landscape.Tree(canvas, x, height - 92 - 14 * random.NextSingle(), 0.2f + 0.14f * random.NextSingle(), new(0xFF5A8A58), new(0xFF4CAE6A), new(0xFF7CCC80));
        Landscape.Hills(canvas, width, height - 100, height, 14, 1100, new(0xFFD8DC68), 4);
        Landscape.Hills(canvas, width, height - 56, height + 2, 12, 760, Grass, 1);
    }

    /// <summary>The meadow in front, behind a hedge that hides the ends of the lanes.</summary>
    public static void PaintNear(SKCanvas canvas, float width, float height)
    {
        float middle = width / 2, top = NearRise + 70;
        canvas.Save();
        canvas.Translate(0, top);
        canvas.ClipRect(new SKRect(0, 0, width, height));
        Landscape.Sky(canvas, width, height, [0, 0.08f, 0.6f], new(0xFF3C9C38), new(0xFF62C040), new(0xFF2E9440));
        canvas.Restore();
        var random = new Random(8);
        for (float x = middle - 250 * MathF.Ceiling(middle / 250); x < width + 200; x += 250)
            canvas.Stand("hedge", x, top + 66 + 18 * random.NextSingle(), random.Next(2) == 0 ? 1 : -0.95f);
        for (int i = 0; i < width / 48; i++)
            canvas.Stand("flowers", width * (i * 0.7548777f % 1), top + 130 + 1000 * (i * 0.5698403f % 1), (i % 2 == 0 ? 0.7f : -0.9f) + 0.2f * random.NextSingle());
        if (width < Units.CanvasWidth + 200)
            return;
        foreach ((string name, float x, float y, float scale) in (ReadOnlySpan<(string, float, float, float)>)[
            ("sheep", -1180, 290, 1), ("hay", 1520, 270, 1), ("sheep", 1960, 330, -1.1f), ("fence", -1900, 300, 1.2f), ("fence", -1660, 300, 1.2f), ("sheep", -860, 470, -1.35f),
            ("pond", 1060, 450, 1.35f), ("hay", 1640, 340, 1.1f), ("sunflowers", -1460, 720, 1.5f), ("sunflowers", 1560, 780, -1.4f), ("sheep", -2010, 600, 1.4f), ("sunflowers", 2080, 740, 1.3f)])
            canvas.Stand(name, middle + x, top + y, scale);
    }

    protected override void OnLateUpdate()
    {
        float y = Object.ToLocal(board.ToWorld(new Vector2(0, -Sink))).Y, scale = Zoom * board.WorldScale.Y / Object.WorldScale.Y;
        // What no longer fits leaves at the right, so that the character stays in sight.
        (stage.Position, stage.Scale) = (new Vector2(Math.Max(0, scale - 1) * Units.CanvasWidth / 2, y), new Vector2(scale));
        far.Position = new Vector2(0, y + FarFoot * scale);
        near.Position = new Vector2(0, y + NearMeadow * scale + NearRise);
    }

    // The view grows about the character's feet.
    private static SceneObject Layout(float zoom, float shift) =>
        new("Layout") { Size = new Vector2(Units.CanvasWidth, BoardHeight), Scale = new Vector2(zoom), Position = (zoom - 1) * new Vector2(180, 400) + new Vector2(shift, 0) };

    private static SceneObject Band(string name, Picture picture, float pivotY) =>
        new(name) { AnchorMin = new(0, 0.5f), AnchorMax = new(1, 0.5f), Pivot = new(0.5f, pivotY), Size = new Vector2(0, picture.Size.Y), Components = { new Image(picture) { KeepAspect = false } } };

    private static SceneObject Cloud(float x, float y, float scale, float speed) => Make.Drawing(s_cloud, scale).Pin(0.5f, 0, x, y).Drifting(speed);

    private static SceneObject Butterfly(float x, float phase) => Part("butterfly").Pin(0.5f, 1).With(new Fluttering(new Vector2(x, -420), phase));

    private sealed class Turning : Component
    {
        protected override void OnUpdate() => Object.Rotation = (Object.Rotation - 24 * Time.Delta) % 360;
    }
}
