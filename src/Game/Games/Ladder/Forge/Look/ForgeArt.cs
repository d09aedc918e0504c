// The drawings of Forge as parts of a scene. The board is one sheet, and places on it count from its upper left corner, y down.
namespace Orvel.Games.Ladder.Forge;

internal static class ForgeArt
{
    public static readonly Color Soot = new(0xFF1A0C0A);

    public static Picture Firelight { get; } = Art.Light("forge-firelight", [0, 0.35f, 1], 0x99FFB04A, 0x40FF7A14, 0x00FF5A14);

    public static Picture Drawing(string name) => Picture.Named("Forge/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Drawing(name), scale, name);

    /// <summary>A drawing that turns about, and is placed by, this point of itself.</summary>
    public static SceneObject Part(string name, float x, float y) => Part(name).Hinged(new Vector2(x, y));

    public static SceneObject Hinged(this SceneObject one, Vector2 point)
    {
        one.Pivot = new Vector2(point.X / one.Size.X, 1 - point.Y / one.Size.Y);
        return one;
    }

    /// <summary>A place of the sheet as a position in the scene.</summary>
    public static Vector2 Up(this Vector2 place) => new(place.X, -place.Y);
}
