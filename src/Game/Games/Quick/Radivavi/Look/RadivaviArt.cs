// Loads Radivavi's pictures by name, and turns them into scene objects.
namespace Orvel.Games.Quick.Radivavi;

internal static class RadivaviArt
{
    /// <summary>Outline colour of text on the stall's indigo surfaces.</summary>
    public static readonly Color Indigo = new(0xFF141650);

    public static Picture Named(string name) => Picture.Named("Radivavi/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Named(name), scale, name);
}
