// The measures of the road and its drawings as parts of a scene.
namespace Orvel.Games.Ladder.ZiridurUzov;

internal static class RoadArt
{
    public const float BoardHeight = 1050;

    /// <summary>From a lane's near edge to its far one, and how much of that is the grass in front of the road.</summary>
    public const float LaneDepth = 330, Verge = 88;

    /// <summary>Each lane is seen so much smaller than the one before it.</summary>
    public const float Shrink = 0.7f;

    /// <summary>On a lane: the height at which wheels roll, and the one at which the character stands.</summary>
    public const float RoadY = 104, FeetY = 150;

    /// <summary>From the board's middle: where the crossing enters the nearest lane, and the point towards which it leads.</summary>
    public static readonly Vector2 Near = new(-290, -510), Vanishing = new(330, Near.Y + LaneDepth / (1 - Shrink));

    public static readonly Color Grass = new(0xFF86CC58);

    /// <summary>On a lane: the middle of the crossing at a height.</summary>
    public static float CrossingX(float height) => height * (Vanishing.X - Near.X) / (Vanishing.Y - Near.Y);

    public static Picture Named(string name) => Picture.Named("ZiridurUzov/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Named(name), scale, name);

    /// <summary>A large drawing that goes with the road: smoothing them all would cost more than a frame.</summary>
    public static SceneObject Heavy(string name, float scale = 1) =>
        new(name) { Size = Named(name).Size * scale, Components = { new Image(Named(name)) { RendersInBackground = true } } };

    /// <summary>Puts the middle of its lower edge on a point.</summary>
    public static SceneObject Standing(this SceneObject one, float x, float y) => one.At(x, y + one.Size.Y / 2);

    public static void Stand(this SKCanvas canvas, string name, float x, float y, float scale = 1) => canvas.Stand(Named(name), x, y, scale);
}
