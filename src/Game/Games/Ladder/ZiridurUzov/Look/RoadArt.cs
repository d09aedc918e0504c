// Measurements of the road, and its drawings as scene objects.
namespace Orvel.Games.Ladder.ZiridurUzov;

internal static class RoadArt
{
    public const float BoardHeight = 1050;

    /// <summary>Distance from a lane's lower edge to its upper edge.</summary>
    public const float LaneDepth = 330;

    /// <summary>Depth of the grass verge in front of each lane's road, included in LaneDepth.</summary>
    public const float Verge = 88;

    /// <summary>Scale of a lane relative to its nearer neighbour.</summary>
    public const float Shrink = 0.7f;

    /// <summary>Distance from a lane's lower edge to the point where the wheels touch the road.</summary>
    public const float RoadY = 104;

    /// <summary>Distance from a lane's lower edge to the character's feet.</summary>
    public const float FeetY = 150;

    /// <summary>Point at which the pedestrian crossing meets the nearest lane's lower edge, relative to the board's centre.</summary>
    public static readonly Vector2 Near = new(-290, -510);

    /// <summary>Vanishing point of the pedestrian crossing, relative to the board's centre: the lanes get smaller towards it.</summary>
    public static readonly Vector2 Vanishing = new(330, Near.Y + LaneDepth / (1 - Shrink));

    public static readonly Color Grass = new(0xFF86CC58);

    /// <summary>X of the pedestrian crossing at `distance` above the lane's lower edge: perspective makes it slant.</summary>
    public static float CrossingX(float distance) => distance * (Vanishing.X - Near.X) / (Vanishing.Y - Near.Y);

    public static Picture Named(string name) => Picture.Named("ZiridurUzov/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Named(name), scale, name);

    /// <summary>A large drawing on the road, rendered on a worker thread so the game doesn't stutter.</summary>
    public static SceneObject Heavy(string name, float scale = 1) =>
        new(name) { Size = Named(name).Size * scale, Components = { new Image(Named(name)) { RendersInBackground = true } } };

    /// <summary>Places an object with the middle of its bottom edge on a point.</summary>
    public static SceneObject Standing(this SceneObject item, float x, float y) => item.At(x, y + item.Size.Y / 2);

    public static void DrawStanding(this SKCanvas canvas, string name, float x, float y, float scale = 1) => canvas.DrawStanding(Named(name), x, y, scale);
}
