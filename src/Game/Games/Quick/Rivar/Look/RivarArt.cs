// The colours of Rivar, and its drawings as parts of a scene.
namespace Orvel.Games.Quick.Rivar;

internal static class RivarArt
{
    public static readonly Color Deep = new(0xFF090C16), Brass = new(0xFFDDA238), PaleBrass = new(0xFFFFE9A6), DarkBrass = new(0xFF7E4E12), Edge = new(0xFF2A1706), Drive = new(0xFF1FD2F0);

    private static readonly string[] s_pictures = ["Rivar/rocket", "Rivar/black-hole", "Rivar/earth", "Rivar/saturn", "Rivar/mars"];
    private static readonly Color[] s_colors = [new(0xFFB9C4D6), new(0xFFB45CFF), new(0xFF2A9DFF), new(0xFF35CC5A), new(0xFFFF4D3D)];

    public static string PictureOf(ElementType element) => s_pictures[(int)element];

    public static Color ColorOf(ElementType element) => s_colors[(int)element];

    /// <summary>A drawing of this folder at so many times its own size.</summary>
    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Picture.Named("Rivar/" + name), scale, name);

    /// <summary>Paints a drawing that stands with the middle of its lower edge on a point; a negative scale mirrors it.</summary>
    public static void Stand(this SKCanvas canvas, string name, float x, float y, float scale = 1) => canvas.Stand(Picture.Named("Rivar/" + name), x, y, scale);
}
