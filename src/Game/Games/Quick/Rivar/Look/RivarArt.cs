namespace Orvel.Games.Quick.Rivar;

internal static class RivarArt
{
    public static readonly Color NearBlack = new(0xFF090C16);
    public static readonly Color Brass = new(0xFFDDA238);
    public static readonly Color PaleBrass = new(0xFFFFE9A6);
    public static readonly Color DarkBrass = new(0xFF7E4E12);
    public static readonly Color DarkBrown = new(0xFF2A1706);
    public static readonly Color Drive = new(0xFF1FD2F0);

    private static readonly string[] s_pictures = ["Rivar/rocket", "Rivar/black-hole", "Rivar/earth", "Rivar/saturn", "Rivar/mars"];
    private static readonly string[][] s_moods =
        [.. s_pictures[2..].Select(static name => new[] { name, name + "-blink", name + "-glad", name + "-scared" })];

    private static readonly Color[] s_colors = [new(0xFFB9C4D6), new(0xFFB45CFF), new(0xFF2A9DFF), new(0xFF35CC5A), new(0xFFFF4D3D)];

    private static readonly Color[] s_lights = [SKColors.White, new(0xFFF0A8FF), new(0xFF6FE6FF), new(0xFFC8FF6A), new(0xFFFFC04A)];
    private static readonly Picture[] s_halos =
        [.. s_lights.Select(static (light, element) => Glow(230, light.Fade(0.55f), $"rivar-halo-{element}"))];

    /// <summary>Shadow of a planet on its ring.</summary>
    public static Picture Shade { get; } = Glow(170, new(0xFF000000), "rivar-shade");

    public static string PictureOf(ElementType element) => s_pictures[(int)element];

    /// <summary>Only planets show their mood, not the rocket or the black hole.</summary>
    public static Picture DrawingOf(ElementType element, Mood mood) =>
        Picture.Named(element is ElementType.Gray or ElementType.Black ? PictureOf(element) : s_moods[(int)element - 2][(int)mood]);

    public static Color ColorOf(ElementType element) => s_colors[(int)element];

    /// <summary>A brighter colour for the glow of an element.</summary>
    public static Color LightOf(ElementType element) => s_lights[(int)element];

    public static Picture HaloOf(ElementType element) => s_halos[(int)element];

    /// <summary>One of Rivar's pictures as a scene object, scaled from its original size.</summary>
    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Picture.Named("Rivar/" + name), scale, name);

    /// <summary>Paints a picture with the middle of its bottom edge at this point, mirrored if the scale is negative.</summary>
    public static void DrawStanding(this SKCanvas canvas, string name, float x, float y, float scale = 1) =>
        canvas.DrawStanding(Picture.Named("Rivar/" + name), x, y, scale);

    private static Picture Glow(float size, Color color, string name) =>
        Picture.From(size, size, (canvas, width, height) => Landscape.Glow(canvas, width / 2, height / 2, width / 2, color), name);
}
