// Zanthel's world: a red canyon at sunset.
namespace Orvel.Games.Ladder.Zanthel;

internal static class Canyon
{
    /// <summary>Y of the horizon, in board coordinates.</summary>
    public const float Horizon = 205;

    /// <summary>Y of the goat's hooves, in board coordinates.</summary>
    public const float Feet = -385;

    public const float Depth = Horizon - Feet;

    /// <summary>Width of each of the three lanes at the goat's hooves. Towards the horizon, they get narrower.</summary>
    public const float LaneWidth = 310;

    /// <summary>Seconds that a boulder rolls before it disappears.</summary>
    public const float RollSeconds = 1.9f;

    /// <summary>Share of the rolling time after which a boulder reaches the goat, 0 to 1.</summary>
    public const float PassAt = 0.705f;

    // Boulders and scenery appear at the scale Far and disappear at the scale Near.
    private const float Far = 0.1f, Near = 3.4f;

    private static readonly Picture s_sky = Picture.From(
        Units.CanvasWidth, 1920, static (canvas, width, height) => PaintSky(canvas, width, height), "zanthel-sky");

    public static Picture Poster { get; } = Art.Poster("zanthel-poster", 800, 1000, static canvas =>
    {
        PaintSky(canvas, 800, 1300);
        canvas.Translate(400, 470);
        canvas.DrawStanding(Drawing("sunset"), 0, 60);
        canvas.Save();
        canvas.Translate(-Ground.Picture.Size.X / 2, 0);
        Ground.Picture.Paint(canvas, Ground.Picture.Size.X, Ground.Picture.Size.Y);
        canvas.Restore();
        Road.Paint(canvas, Walls.StartDistance);
        Walls.Paint(canvas, Walls.StartDistance);
        foreach ((float x, float scale, float angle) in new[] { (-255f, 0.62f, 1f), (235, 0.86f, 2.2f) })
        {
            canvas.Save();
            canvas.Translate(x, Depth * scale);
            canvas.Scale(scale);
            Boulder.Paint(canvas, angle, time: 0.4f, lane: 0, lift: 30);
            canvas.Restore();
        }
        ZanthelCharacter.PaintGlad(canvas, 0, 490);
    });

    public static Picture Drawing(string name) => Picture.Named("Zanthel/" + name);

    /// <summary>Shows one of Zanthel's pictures, with the middle of its bottom edge at (x, y).</summary>
    public static SceneObject Part(string name, float x, float y, float scale = 1)
    {
        SceneObject part = Make.Drawing(Drawing(name), scale, name);
        part.Pivot = new Vector2(0.5f, 0);
        return part.At(x, y);
    }

    /// <param name="track">Shakes while boulders roll by. Walls and stones shake with it, but not the large pictures, which are slow to move.</param>
    public static SceneObject Build(SceneObject board, SceneObject track, out PropSpawner props, out Road road)
    {
        Picture[] scenery = [Drawing("cactus"), Drawing("pear"), Drawing("stones"), Drawing("skull"), Drawing("wheel")];
        props = new PropSpawner(new(scenery, RoadsidePath(-585), 0.45f, 0.9f), new(scenery, RoadsidePath(585), 0.45f, 0.9f));
        road = new Road();
        SceneObject ground = Make.Drawing(Ground.Picture, name: "Ground");
        ground.Pivot = new Vector2(0.5f, 1);
        SceneObject floor = new SceneObject("Floor").With(new Follower(board))
            .With(Part("sunset", 0, Horizon - 60), ground.At(0, Horizon), road.BuildLights());
        SceneObject land = new SceneObject("Land").With(new Follower(track)).With(
            new SceneObject("Road").At(0, Horizon).With(road),
            new SceneObject("Walls").At(0, Horizon).With(new Walls(road)),
            new SceneObject("Props").With(props));
        return new SceneObject("Canyon")
            .With(Make.Backdrop(s_sky), Cloud(0.2f, 0.9f, 9), Cloud(0.75f, 0.84f, 14), floor, land)
            .Stretch();
    }

    public static SceneObject Boulders() => new SceneObject("Boulders").With(new ObstacleSpawner(
        Boulder.Build, [LanePath(0), LanePath(1), LanePath(2)], PassAt));

    private static PropPath LanePath(int lane) =>
        Path((lane - 1) * LaneWidth, Far, RollSeconds, static time => 0.2f * time + 0.8f * MathF.Pow(time, 5.5f));

    // Path of the scenery beside the road, which moves as fast as the ground.
    private static PropPath RoadsidePath(float offset)
    {
        // Distances from the player at which scenery appears and disappears.
        const float First = 20, Last = 0.9f;
        float far = Road.Scale(First);
        return Path(offset, far, (First - Last) / Road.Speed, time => (Road.Scale(float.Lerp(First, Last, time)) - far) / (Near - far));
    }

    private static PropPath Path(float offset, float far, float seconds, Func<float, float> ease)
    {
        Vector2 start = PositionAt(far);
        Vector2 end = PositionAt(Near);
        return new PropPath(start, end, far, Near, Vector2.Distance(start, end) / seconds, ease);

        Vector2 PositionAt(float scale) => new(offset * scale, float.Lerp(Horizon, Feet, scale));
    }

    private static SceneObject Cloud(float x, float y, float speed) => Make.Drawing(Drawing("cloud")).Pin(x, y).Drifting(speed);

    private static void PaintSky(SKCanvas canvas, float width, float height)
    {
        Landscape.Sky(
            canvas, width, height, [0, 0.11f, 0.2f, 0.28f, 0.36f],
            new(0xFF3C1A66), new(0xFF9C3078), new(0xFFF0604E), new(0xFFFFA44C), new(0xFFFFD878));
        Landscape.Stars(canvas, width, 0.1f * height, (int)(width / 50));
    }

    private sealed class Follower(SceneObject leader) : Component
    {
        protected override void OnLateUpdate()
        {
            Object.WorldPosition = leader.ToWorld(leader.Rect.Center);
            Object.Scale = leader.WorldScale / Object.Parent!.WorldScale;
        }
    }
}
