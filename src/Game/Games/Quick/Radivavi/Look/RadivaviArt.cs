// The drawings of Radivavi as parts of a scene.
namespace Orvel.Games.Quick.Radivavi;

internal static class RadivaviArt
{
    /// <summary>Around letters on the stall's own indigo.</summary>
    public static readonly Color Deep = new(0xFF141650);

    public static Picture Named(string name) => Picture.Named("Radivavi/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Named(name), scale, name);
}
