// The measures of the road and its drawings as parts of a scene. Heights count from about the middle of the board.
namespace Orvel.Games.Ladder.ZiridurUzov;

internal static class RoadArt
{
    public const float BoardHeight = 930, LaneSize = 230, LaneLength = 800;

    /// <summary>The lanes come out of the viaduct here, and vanish behind the near meadow there.</summary>
    public const float ViaductFoot = 160, NearMeadow = -470;

    public const float BarrierY = -52, DiscY = -310, FeetY = -322;

    public static readonly Color Grass = new(0xFF74CC48), Ink = new(0xFF1A1238);

    public static Picture Named(string name) => Picture.Named("ZiridurUzov/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Named(name), scale, name);

    /// <summary>A large drawing that goes with the road: smoothing them all would cost more than a frame.</summary>
    public static SceneObject Heavy(string name, float scale = 1) =>
        new(name) { Size = Named(name).Size * scale, Components = { new Image(Named(name)) { IsHeavy = true } } };

    /// <summary>Puts the middle of its lower edge on a point.</summary>
    public static SceneObject Standing(this SceneObject one, float x, float y) => one.At(x, y + one.Size.Y / 2);

    public static void Stand(this SKCanvas canvas, string name, float x, float y, float scale = 1) => canvas.Stand(Named(name), x, y, scale);
}

/// <summary>Fills its rect with its colour, at next to no cost also while it moves.</summary>
internal sealed class Flat : Graphic
{
    private static readonly SKPaint s_paint = new();

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        s_paint.Color = Color;
        canvas.DrawRect(0, 0, width, height, s_paint);
    }
}
