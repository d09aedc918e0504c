// Colours and drawings shared by the parts of Vezuz.
namespace Orvel.Games.Nerve.Vezuz;

internal static class VezuzArt
{
    public static readonly Color Ink = new(0xFF5A1F5E);

    public static readonly Color[] Sweets = [new(0xFFFF5D8F), new(0xFFFFC93C), new(0xFF2FC9A8), new(0xFF4AA8FF), new(0xFFA277FF)];

    public static Picture Of(string name) => Picture.Named("Vezuz/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Of(name), scale, name);
}
