// Builds scene objects from the drawings of Forge.
namespace Orvel.Games.Ladder.Forge;

internal static class ForgeArt
{
    public static readonly Color Soot = new(0xFF1A0C0A);

    public static Picture Firelight { get; } = Art.Light("forge-firelight", [0, 0.35f, 1], 0x99FFB04A, 0x40FF7A14, 0x00FF5A14);

    public static Picture Drawing(string name) => Picture.Named("Forge/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Drawing(name), scale, name);

    /// <summary>Builds a drawing that rotates about the given point, measured from the drawing's top left corner.</summary>
    public static SceneObject Part(string name, float x, float y) => Part(name).Hinged(new Vector2(x, y));

    public static SceneObject Hinged(this SceneObject drawing, Vector2 point)
    {
        drawing.Pivot = new Vector2(point.X / drawing.Size.X, 1 - point.Y / drawing.Size.Y);
        return drawing;
    }

    /// <summary>Converts board coordinates to a scene position, where y points up.</summary>
    public static Vector2 ToScene(this Vector2 point) => new(point.X, -point.Y);
}
