// The board of Horse Race: the sign, the course and a bet button for each horse.

namespace Orvel.Games.Table.HorseRace;

/// <summary>
/// Assembles the scene of the game. Build creates the course, a rider and a stall for each lane,
/// and the sign, photo finish, buttons and winner panel, then attaches a HorseRaceManager that
/// receives the parts it works with. BuildSky makes a separate backdrop with drifting clouds.
/// Children added later cover earlier ones, so the order of the With calls matters.
/// </summary>
internal static class RaceBoard
{
    /// <summary>Racing green with a gold rim, for the sign above the course and the result panel.</summary>
    public static readonly SurfaceLook Plaque = Look.Panel with
    {
        Top = new(0xFF17805A),
        Bottom = new(0xFF0C5638),
        Radius = 44,
        Rim = new(0xFFFFD24D),
        RimWidth = 7,
    };

    private static readonly Picture s_cloud = Landscape.Cloud(new(0xF2FFFFFF));

    private static readonly Picture s_sky = Picture.From(Units.CanvasWidth, 1200, static (canvas, width, height) =>
    {
        Landscape.Sky(canvas, width, height, [0, 0.4f, 1], new(0xFF2E9BF0), new(0xFFB4E8FF), new(0xFFD8F6FF));
        Landscape.Glow(canvas, width / 2 - 420, 170, 420, new(0xB3FFF6C8));
    }, "race-sky");

    /// <summary>The sky above the racecourse, without any ground.</summary>
    public static SceneObject BuildSky() => new SceneObject("Sky").With(
        new SceneObject("Blue") { AnchorMin = new(0, 0.4f), AnchorMax = Vector2.One }.With(new Image(s_sky) { KeepAspect = false }),
        Cloud(-330, 190, 0.7f, -9), Cloud(420, 150, 0.55f, -6), Cloud(-1300, 110, 0.9f, -8), Cloud(1200, 130, 0.8f, -11), Cloud(1900, 170, 0.6f, -7));

    public static SceneObject Build()
    {
        SceneObject ground = Course.Build().Out(out Course course);
        SceneObject[] riders = [.. Enumerable.Range(0, HorseRaceModel.Lanes).Select(static lane => Course.OnGround(RiggedRider.Build(lane), lane))];
        // Riders and stalls are matched by index below, so HorseData.All needs at least
        // HorseRaceModel.Lanes entries, in lane order.
        SceneObject[] stalls = [.. HorseData.All.Select(static (horse, lane) => Course.OnGround(StartingGate.BuildStall(horse), lane))];
        SceneObject post = Make.Drawing(CourseArt.WinningPost, 1.5f, "WinningPost").Pin(0.5f, 1, 0, 124 - Course.TrackTop);
        post.Scale = new Vector2(Course.ScaleAt(Course.TrackTop));
        // PhotoFinish scales and moves this object and afterwards resets its position to zero, so
        // it must be pinned without an offset. Whatever should grow in the close-up belongs inside
        // it.
        SceneObject track = new SceneObject("Track") { Size = Vector2.Zero }.Pin(0.5f, 1).With(
            ground,
            post,
            // Horses are added from far to near, so that near ones cover far ones.
            new SceneObject("Horses").With([.. riders.SelectMany((rider, lane) => (SceneObject[])[stalls[lane], rider])]),
            course.BuildForeground());
        // The photo follows track and sign so that it covers them, while the bet buttons and the
        // winner panel stay in front of it.
        SceneObject board = new SceneObject("Board") { Size = new Vector2(1080, 1044) }.With(
            track,
            RaceSign.Build().Top(2).Out(out RaceSign sign),
            PhotoFinish.Build(track).Out(out PhotoFinish photo),
            new SceneObject("BetButtons").Stretch().With([.. HorseData.All.Select(RaceBet.Build)]),
            WinnerPanel.Build().At(0, -290));
        return board.With(new HorseRaceManager
        {
            Course = course,
            Riders = [.. riders.Select(static rider => rider.Require<Rider>())],
            Gate = new StartingGate(stalls),
            WinningPost = post,
            Sign = sign,
            Photo = photo,
        });
    }

    /// <summary>
    /// Takes the distance below the top edge as a positive number and negates it, because y grows
    /// upwards in the scene: 190 becomes -190.
    /// </summary>
    private static SceneObject Cloud(float x, float down, float scale, float speed) => Make.Drawing(s_cloud, scale).Pin(0.5f, 1, x, -down).Drifting(speed);
}
