// Builds the board of Penalty Shoot, with the goal, the ball, the goalkeeper and the kicker.
using Orvel.Ui;
using Orvel.Ui.Effects;
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;
using static Orvel.Games.Quick.PenaltyShoot.PenaltyArt;

namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>
/// Creates the scene of the game and connects it to the logic. Build first makes the goal, the
/// goalkeeper, the ball and the kicker, then puts them on the board in layers, and at last passes
/// them to the animator, the ball's flight and the state machine. The same net, ball and floor
/// objects are shared by these helpers, so they must be created once and handed on. The goal and
/// the goal mouth are separate layers that take the same heights from s_goalPositions.
/// </summary>
internal static class PenaltyBoard
{
    private const float GoalLine = -222, ScoreboardY = 422;

    // The goal's Y if the configuration hides the kicker, and if it shows one.
    private static readonly float[] s_goalPositions = [45, 72];

    // Positions of the targets by id, relative to the middle of the goal.
    private static readonly Vector2[] s_targets =
        [new(-355, 135), new(355, 135), new(-205, 85), new(205, 85), new(-355, -3), new(0, 152), new(355, -3), new(-355, -141), new(0, -164), new(355, -141)];

    private static readonly Picture s_markings = Picture.From(1500, 330, PaintMarkings, "penalty-markings");

    public static SceneObject Build(ButtonFace playButton)
    {
        var net = new GoalNetSimulation();
        SceneObject floor = new SceneObject("Floor").At(0, -164);
        SceneObject targets = new SceneObject("Targets")
            .With([.. s_targets.Select(static (position, id) => ShootPoint.Build(id).At(position.X, position.Y))]);
        // The net goes between the back and the frame, in the order in which PenaltyPoster paints
        // them.
        SceneObject goal = new SceneObject("Goal").With(
            new SceneObject("GoalLine").At(0, GoalLine), floor,
            Make.Drawing(s_markings).At(0, GoalLine - 160),
            Part("goal-shade"), Part("goal-back"),
            new SceneObject("Net") { Size = new Vector2(810, 380), Components = { net } }.At(0, 5),
            Part("goal-frame"));
        // The pivot is on the lower edge, so the box keeps its foot near the goal line whatever
        // its height, and Clip cuts the picture to it.
        SceneObject ice = new SceneObject("Ice") { Size = new Vector2(340, 470), Pivot = new Vector2(0.5f, 0), Clip = true, Active = false }
            .At(0, GoalLine - 36)
            .With(Part("ice").Bottom(0));
        // Kept apart from the goal so that the place for the win's lights can lie between them.
        // The goalkeeper, the ice and the targets move together as its children.
        SceneObject mouth = new SceneObject("GoalMouth").With(Goalkeeper.Build(0, 0).At(0, GoalLine - 14).Out(out Goalkeeper keeper), ice, targets);
        SceneObject ballLayer = Football.Build(mouth, floor).Out(out Football ball);
        SceneObject kicker = Kicker.Build().At(Football.Spot.X, Football.Spot.Y);
        // Both banners start inactive and cover the place of the progress bar when they are shown.
        SceneObject frozen = Banner("PENALTY_SHOOT.FREEZE", Ice, static () => Part("snowflake", 0.7f));
        SceneObject golden = Banner("PENALTY_SHOOT.GOLDEN_GOAL", Gold, static () => GoldenBall(0.66f));
        Burst turf = Turf();
        Burst success = Sparks([SKColors.White, Look.Bright]);
        Burst fail = Sparks([SKColors.White, Look.Bad]);

        // The order of the children sets the layers: the ball and the kicker come after the goal
        // mouth, and the feedback after everything else.
        SceneObject board = new SceneObject("Board") { Size = new Vector2(1080, 990), Components = { new FreeCorners { Size = new Vector2(270, 290) } } }.With(
            StreakProgressBar.Build().At(0, ScoreboardY), frozen, golden,
            goal, new SceneObject(WinShow.LightPlace), mouth,
            new SceneObject("Turf").With(turf).At(Football.Spot.X, Football.Spot.Y - 50),
            ballLayer, kicker,
            new SceneObject("GoalSparks").With(success), new SceneObject("SaveSparks").With(fail),
            PenaltyGoalWinFeedback.Build(goal, keeper).Out(out PenaltyGoalWinFeedback feedback));

        var animator = new PenaltyGoalkeeperAnimator(keeper, ice);
        var flight = new PenaltyBallFlight(ball, net, turf, success, fail);
        var postImpact = new PenaltyBallPostImpact(ball, net, floor);
        // The goal and the goal mouth each get their own layouts, but at equal heights, so their
        // states must be switched together or the goalkeeper leaves the goal line.
        var machine = new PenaltyShootMachine
        {
            ShootPoints = [.. targets.FindAll<ShootPoint>()],
            ShootPointsGroup = targets,
            FreezeController = new FreezeController(animator, frozen),
            GoldenGoalController = new GoldenGoalController(playButton, golden),
            GoalkeeperAnimator = animator,
            ShootExecutors =
            [
                new PenaltyShootExecutor(ball, net, flight, postImpact),
                new KickerBallShootExecutor(kicker.Require<Kicker>(), ball, net, flight, postImpact),
            ],
            ExecutorStates = new StateBy<ShootExecutor> { { ShootExecutor.None }, { ShootExecutor.Kicker, kicker } },
            GoalRectState = BuildLayouts(board, goal),
            GoalKeeperState = BuildLayouts(board, mouth),
            WinFeedback = feedback,
        };
        // The machine joins the board last, after the animator and the controllers that it refers
        // to.
        return board.With(animator).With(machine.FreezeController).With(machine.GoldenGoalController).With(machine);
    }

    /// <summary>
    /// Adds an empty object to the board for each goal position and lets the part choose among them
    /// by index: 0 is Y 45, without a kicker, and 1 is Y 72.
    /// </summary>
    private static RectStater BuildLayouts(SceneObject board, SceneObject part) =>
        part.Add(new RectStater { States = [.. s_goalPositions.Select(y => board.Add(new SceneObject("Layout").At(0, y)))] });

    /// <summary>
    /// The sign is passed as a function because the banner needs two separate objects, one at each
    /// end.
    /// </summary>
    private static SceneObject Banner(string titleKey, Color color, Func<SceneObject> sign)
    {
        SurfaceLook look = Scoreboard with { Rim = color, RimWidth = 6, Glow = color.Fade(0.7f) };
        SceneObject banner = Make.Box(look, 760, 132, "BoosterBanner").At(0, ScoreboardY).With(
            Make.Text(Text(titleKey), 60, color.Mix(SKColors.White, 0.5f), weight: 800).At(0, 20),
            Make.Progress(1, 480, 28, Look.Accent(color)).At(0, -34),
            sign().At(-306, 0), sign().At(306, 0));
        banner.Active = false;
        return banner;
    }

    private static Burst Turf() => new()
    {
        Colors = [new(0xFF9CE86A), new(0xFF2E8F34), new(0xFFE6FFD0)],
        Count = 14, Spread = 65, Speed = (250, 560), Gravity = -1800, Life = (0.3f, 0.55f),
    };

    private static Burst Sparks(Color[] colors) => new()
    {
        Picture = Picture.Named("sparkle"), Colors = colors,
        Count = 12, Speed = (400, 800), Drag = 4, Gravity = -300, Size = (26, 54), Life = (0.3f, 0.55f),
    };

    // Paints the white lines of the goal area, and the worn grass where the goalkeeper stands.
    private static void PaintMarkings(SKCanvas canvas, float width, float height)
    {
        // Lets the rest use the 1500 by 330 grid at any picture size.
        canvas.Scale(width / 1500, height / 330);
        // Puts zero at the top middle, 5 below the edge. The picture's centre is 160 below the
        // goal line and its top 165 higher, so zero falls exactly on the goal line.
        canvas.Translate(750, 5);
        using var paint = new SKPaint { IsAntialias = true, Color = new(0x40D8C878) };
        canvas.DrawOval(0, 26, 170, 20, paint);
        canvas.DrawOval(20, 30, 100, 13, paint);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 10;
        paint.StrokeJoin = SKStrokeJoin.Round;
        paint.Color = new(0xD9F2FFF0);
        using SKPath area = SKPath.ParseSvgPathData("M-620 2L-720 128H720L620 2");
        // The path is not closed, so no line is drawn along the goal line between its ends.
        canvas.DrawPath(area, paint);
    }
}
