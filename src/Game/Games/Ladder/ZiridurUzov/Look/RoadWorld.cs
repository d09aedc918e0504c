// The world of Ziridur Uzov: distant hills, the lanes of the road, and a meadow in front.
using Orvel.Play.Popups;
using Orvel.Ui;
using Orvel.Ui.Scrolling;
using Orvel.Ui.Widgets;
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>Aligns the road, the hills and the meadow with `board`, which the layout places.</summary>
internal sealed class RoadWorld(SceneObject board, SceneObject far, SceneObject stage, SceneObject near) : Component
{
    // Y positions are relative to the board's centre.
    private const float HillsBottom = 310, HillsHeight = 1100, MeadowTop = -526, MeadowHeight = 1400, HedgeHeight = 110;

    /// <summary>
    /// `PaintFar` draws the mill this far right of the middle and `Build` pins the turning sails to
    /// the same X, so the two stay together if it changes.
    /// </summary>
    private const float MillX = 440;

    private const float RoundZoom = 1.04f;

    /// <summary>
    /// `Band` takes its height from the picture, so the height given here is also the height of the
    /// band in the scene.
    /// </summary>
    private static readonly Picture s_far = Picture.From(Units.CanvasWidth, HillsHeight, PaintFar, "road-far");
    private static readonly Picture s_near = Picture.From(Units.CanvasWidth, MeadowHeight, PaintNear, "road-near");
    private static readonly Picture s_cloud = Landscape.Cloud(new(0xF0FFFFFF));

    /// <summary>Builds the game's world: the board, and around it the road and the landscape, which fill the window.</summary>
    public static SceneObject Build(out SceneObject board, out ZiridurUzovMachine machine, out RectStater stater)
    {
        SceneObject lanes = new("Lanes");
        SceneObject finish = Roadside.BuildFinish();
        SceneObject start = Roadside.BuildStart();
        SceneObject runner = new("Runner");
        SceneObject rail = new SceneObject("Rail")
        {
            Size = new Vector2(Units.CanvasWidth, BoardHeight),
            Pivot = new Vector2(0.5f, 0),
        }.Pin(0.5f, 0);
        var scroll = new NoWheelScrollView { Content = rail };
        var controller = new ScrollController(scroll) { ResetDuration = 0.35f };
        var road = new RoadView(rail, runner);
        SceneObject view = Layout(1).Named("View").With(scroll).With(controller).With(road);
        SceneObject wide = Layout(1);
        SceneObject close = Layout(RoundZoom);
        SceneObject shaker = new("Shaker");
        view.CatchesInput = true;
        stater = view.Add(new RectStater { States = [wide, close] });

        var dust = new Burst
        {
            Colors = [SKColors.White, new(0xFFF0E8D8)],
            Count = 22,
            Area = new Vector2(230, 10),
            Direction = 90,
            Spread = 100,
            Speed = (160, 520),
            Gravity = 0,
            Drag = 4,
            Life = (0.3f, 0.6f),
            Size = (26, 60),
        };
        // The character is parented here, at the crossing point of an unscaled lane. `RoadView`
        // scales the whole runner with its lane, so this offset shrinks along with it.
        SceneObject figure = new SceneObject("Figure").At(CrossingX(FeetY), FeetY);
        SceneObject dustSource = new SceneObject("Dust") { Components = { dust } }.At(Near.X + 440, Near.Y + RoadY);
        SceneObject confettiSource = Make.Confetti(60).At(CrossingX(FeetY), FeetY + 120).Out(out Burst confetti);
        // The pool, the figure and the confetti share one parent, so a hop moves and scales them
        // as a unit. The dust hangs on the view instead and doesn't follow the runner.
        runner.With(Part("pool").At(CrossingX(FeetY), FeetY + 30), figure, confettiSource);
        // Later children are drawn over earlier ones, so the runner has to come last to stay in
        // front of the lanes.
        view.With(rail, finish, lanes, start, dustSource, runner);
        // The start area sits on lane -1, where `RoadView` also has the runner at first. The
        // runner itself isn't added, because `RoadView` moves it through `RunnerLane`.
        road.Add(start, -1);
        SceneObject progress = RoadProgress.Build().At(0, BoardHeight / 2 - 52);
        machine = new ZiridurUzovMachine
        {
            View = road,
            LaneContainer = lanes,
            FinishLine = finish,
            RunnerParent = figure,
            Scroll = scroll,
            ScrollController = controller,
            Progress = progress.Require<RoadProgress>(),
            Dust = dust,
            Confetti = confetti,
            Shaker = shaker,
        };
        // Tutorials keep their host character off this object, so make it as large as the lanes.
        SceneObject row = new SceneObject("Machine") { Size = new Vector2(Units.CanvasWidth, 560), Components = { machine } }.At(0, -240);
        // The board holds just the machine and the progress bar. The road hangs under the stage,
        // which `OnLateUpdate` aligns with the board, so it can extend beyond the board's edges.
        board = new SceneObject("Board")
        {
            Size = new Vector2(Units.CanvasWidth, BoardHeight),
            Components = { new FreeCorners { Size = new Vector2(300, 460) }, new StaysAsPlayed() },
        }.With(row, progress);

        // Positions count from the bottom centre of the band. The sails sit at 196 and `PaintFar`
        // stands the mill at 106 above the same edge, so their hub is 90 above its foot.
        SceneObject far = Band("Far", s_far, pivotY: 0).With(
            Cloud(-330, 250, 0.7f, 9), Cloud(620, 330, 0.9f, 12), Cloud(-1300, 300, 1, 7), Cloud(1600, 260, 0.75f, 10), Cloud(0, 620, 1.1f, 8),
            Part("sails", 0.62f).Pin(0.5f, 0, MillX, 196).With(new Turning()));
        SceneObject near = Band("Near", s_near, pivotY: 1).With(Butterfly(-820, 0), Butterfly(900, 2), Butterfly(-1500, 4));
        // The shaker contains the two layout templates as well as the view, so a shake moves all
        // three and leaves their relation unchanged.
        SceneObject stage = new SceneObject("RoadStage") { Components = { new StaysAsPlayed() } }.Stretch().With(shaker.With(wide, close, view));
        return new SceneObject("Country")
        {
            Components = { new Surface(SurfaceLook.Plain(Grass, 0)), new RoadWorld(board, far, stage, near) },
        }.With(far, stage, near);
    }

    /// <summary>Paints the sky and the hills, down to where the farthest lane begins.</summary>
    public static void PaintFar(SKCanvas canvas, float width, float height)
    {
        float middle = width / 2;
        // The stops are distances from the bottom edge turned into shares, so the horizon stays
        // 480 and 130 above it at any height: 0.56 and 0.88 for a height of 1100, 0.2 and 0.78 for
        // 600.
        Landscape.Sky(
            canvas, width, height, [0, 1 - 480 / height, 1 - 130 / height],
            new(0xFF1470DC), new(0xFF38AAF5), new(0xFFD0F4FF));
        Landscape.Glow(canvas, middle + 900, height - 300, 420, new(0xC0FFF6C0));
        canvas.Disc(middle + 900, height - 300, 64, new(0xFFFFFBDC));
        Landscape.Hills(canvas, width, height - 200, height, 46, 900, new(0xFF86CCD0), 2);
        Landscape.Hills(canvas, width, height - 150, height, 30, 640, new(0xFF8CD488), 0.6f);
        canvas.DrawStanding("mill", middle + MillX, height - 106, 0.66f);
        // The fixed seed gives the same scenery at every painting. Both tree loops draw from this
        // sequence, so one more or one fewer call shifts all the trees after it.
        var random = new Random(5);
        // The range is tied to the middle and not to `width`, so a narrow and a wide painting show
        // the same trees around the centre.
        for (float x = middle - 2400; x < middle + 2400; x += 50 + 190 * random.NextSingle())
        {
            // Leaves a gap of 70 on either side of the mill, so that no tree covers it.
            if (MathF.Abs(x - middle - MillX) <= 70)
                continue;
            Landscape.Tree(
                canvas, x, height - 92 - 14 * random.NextSingle(), 0.2f + 0.14f * random.NextSingle(),
                new(0xFF5A8A58), new(0xFF4CAE6A), new(0xFF7CCC80));
        }
        // Painted after the trees behind it, so this hill covers their feet; the village and the
        // last row of trees then stand on it.
        Landscape.Hills(canvas, width, height - 100, height, 14, 1100, new(0xFFB4DC70), 4, haze: SKColors.White);
        ReadOnlySpan<(string, float, float)> village =
        [
            ("barn", -130, 0.2f), ("cottage", 250, 0.19f), ("cottage", 860, 0.2f), ("barn", 1120, 0.2f),
            ("cottage", -980, 0.2f), ("hay", -50, 0.2f), ("hay", 1010, 0.2f),
        ];
        foreach ((string name, float x, float scale) in village)
            canvas.DrawStanding(name, middle + x, height - 66, scale);
        for (float x = middle - 2400; x < middle + 2400; x += 90 + 260 * random.NextSingle())
        {
            Landscape.Tree(
                canvas, x, height - 56 - 8 * random.NextSingle(), 0.16f + 0.1f * random.NextSingle(),
                new(0xFF6A7A40), new(0xFF4EA24C), new(0xFF86CC5C));
        }
        // Uses the same `Grass` as the surface behind the whole country, so the hills run into the
        // ground without a visible edge.
        Landscape.Hills(canvas, width, height - 56, height + 2, 12, 760, Grass, 1);
    }

    /// <summary>Paints the sky and hills with the middle of their bottom edge at (middle, foot).</summary>
    public static void PaintFarAt(SKCanvas canvas, float middle, float foot)
    {
        canvas.Save();
        // `PaintFar` puts its middle at half the width and its bottom at the full height, so
        // shifting by 700 and 600 brings that point to (middle, foot).
        canvas.Translate(middle - 700, foot - 600);
        PaintFar(canvas, 1400, 600);
        canvas.Restore();
    }

    /// <summary>Paints the meadow in front, with a hedge that hides the nearest lane's edge.</summary>
    public static void PaintNear(SKCanvas canvas, float width, float height)
    {
        float middle = width / 2;
        // The ground begins 180 below the picture's top edge, which leaves transparent room for
        // the hedges to rise above it.
        float top = HedgeHeight + 70;
        canvas.Save();
        canvas.Translate(0, top);
        canvas.ClipRect(new SKRect(0, 0, width, height));
        Landscape.Sky(canvas, width, height, [0, 0.08f, 0.6f], new(0xFF3C9C38), new(0xFF62C040), new(0xFF2E9440));
        canvas.Restore();
        var random = new Random(8);
        // Starts at or left of the edge, in steps that hit the middle exactly. For a width of 1400
        // the hedges stand at -50, 200, 450, 700 and so on.
        for (float x = middle - 250 * MathF.Ceiling(middle / 250); x < width + 200; x += 250)
            canvas.DrawStanding("hedge", x, top + 66 + 18 * random.NextSingle(), random.Next(2) == 0 ? 1 : -0.95f);
        // Multiples of these two fractions, modulo 1, spread points evenly without clumps or rows:
        // X runs through 0, 0.755, 0.510, 0.265 of the width. There is one clump of flowers per 48
        // units of width.
        for (int i = 0; i < width / 48; i++)
        {
            float x = width * (i * 0.7548777f % 1);
            float y = top + 130 + 1000 * (i * 0.5698403f % 1);
            // Even clumps get scales from 0.7 to 0.9 and odd ones from -0.9 to -0.7, so both have
            // the same range of sizes.
            canvas.DrawStanding("flowers", x, y, (i % 2 == 0 ? 0.7f : -0.9f) + 0.2f * random.NextSingle());
        }
        // The props stand 860 to 2080 from the middle, so they are painted just for pictures
        // clearly wider than the canvas.
        if (width < Units.CanvasWidth + 200)
            return;
        ReadOnlySpan<(string, float, float, float)> props =
        [
            ("sheep", -1180, 290, 1), ("hay", 1520, 270, 1), ("sheep", 1960, 330, -1.1f),
            ("paling", -1900, 300, 1.2f), ("paling", -1660, 300, 1.2f), ("sheep", -860, 470, -1.35f),
            ("pond", 1060, 450, 1.35f), ("hay", 1640, 340, 1.1f), ("sunflowers", -1460, 720, 1.5f),
            ("sunflowers", 1560, 780, -1.4f), ("sheep", -2010, 600, 1.4f), ("sunflowers", 2080, 740, 1.3f),
        ];
        foreach ((string name, float x, float y, float scale) in props)
            canvas.DrawStanding(name, middle + x, top + y, scale);
    }

    protected override void OnLateUpdate()
    {
        // Recomputed every frame, since the layout may move or scale the board at any time. X
        // stays 0, so the landscape remains centred in the window.
        float y = Object.ToLocal(board.WorldPosition).Y;
        float scale = board.WorldScale.Y / Object.WorldScale.Y;
        stage.Position = new Vector2(0, y);
        stage.Scale = new Vector2(scale);
        // Scales the offset but not the bands, which keep their painted size. With y = 0 and scale
        // 0.5 the hills end at 155, and the near band's top edge is at -263 + 110 = -153.
        far.Position = new Vector2(0, y + HillsBottom * scale);
        near.Position = new Vector2(0, y + MeadowTop * scale + HedgeHeight);
    }

    // Builds an empty object as a zoom template: `RectStater` enlarges the road to it during rounds.
    private static SceneObject Layout(float zoom) => new("Layout")
    {
        Size = new Vector2(Units.CanvasWidth, BoardHeight),
        Scale = new Vector2(zoom),
        Position = (1 - zoom) * new Vector2(-120, Near.Y),
    };

    /// <summary>
    /// The anchors span the parent's full width, and a size of 0 in X adds nothing to it. Y counts
    /// from the parent's middle, to the band's bottom for pivot 0 and to its top for pivot 1.
    /// </summary>
    private static SceneObject Band(string name, Picture picture, float pivotY) => new(name)
    {
        AnchorMin = new(0, 0.5f),
        AnchorMax = new(1, 0.5f),
        Pivot = new(0.5f, pivotY),
        Size = new Vector2(0, picture.Size.Y),
        Components = { new Image(picture) { KeepAspect = false } },
    };

    private static SceneObject Cloud(float x, float y, float scale, float speed) => Make.Drawing(s_cloud, scale).Pin(0.5f, 0, x, y).Drifting(speed);

    /// <summary>
    /// `Fluttering` overwrites the position every frame, so the pin just sets the anchor: the home
    /// point is 420 below the band's top edge.
    /// </summary>
    private static SceneObject Butterfly(float x, float phase) =>
        Part("butterfly").Pin(0.5f, 1).With(new Fluttering(new Vector2(x, -420), phase));

    private sealed class Turning : Component
    {
        /// <summary>
        /// One turn takes 360 / 24 = 15 seconds. The remainder keeps the angle small, so it doesn't
        /// lose precision over a long session.
        /// </summary>
        protected override void OnUpdate() => Object.Rotation = (Object.Rotation - 24 * Time.Delta) % 360;
    }
}
