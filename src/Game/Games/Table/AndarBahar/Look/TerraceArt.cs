// Colours, surfaces and pictures shared by Andar Bahar's drawings.
namespace Orvel.Games.Table.AndarBahar;

/// <summary>
/// Holds the palette and the small factories from which the board, the spots, the backdrop and the
/// poster are drawn. Drawing finds a picture by its short name, Part turns it into a scene object,
/// and Lamp combines such parts with Halo, giving each flame a random swing value so that lamps
/// don't all move alike.
/// </summary>
internal static class TerraceArt
{
    public static readonly Color Saffron = new(0xFFFF8A14);
    public static readonly Color Teal = new(0xFF10A8B8);
    public static readonly Color Violet = new(0xFF6A38C8);
    public static readonly Color Plum = new(0xFF3A0630);
    public static readonly Color Brass = new(0xFFFFCB52);
    public static readonly Color Ivory = new(0xFFFFF0D8);

    /// <summary>
    /// The last colour has zero alpha, so the light fades out without a visible edge.
    /// </summary>
    public static readonly Picture Halo = Art.Light("andar-bahar-halo", [0, 0.45f, 1], new(0xF0FFF2B0), new(0x90FFC040), new(0x00FF9020));

    /// <summary>
    /// Any side other than 0 counts as the second one and gets Teal.
    /// </summary>
    public static Color ColorOf(int side) => side == 0 ? Saffron : Teal;

    public static Picture Drawing(string name) => Picture.Named("AndarBahar/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Drawing(name), scale, name);

    public static SurfaceLook Inlay(Color rim, float radius) => new()
    {
        Top = new(0xFF34052C), Bottom = new(0xFF560C44), Radius = radius,
        Rim = rim, RimWidth = 5, RimInset = 0,
    };

    /// <summary>A glowing frame for a winning spot or card, hidden until activated.</summary>
    public static SceneObject Glow(float width, float height, float radius)
    {
        SceneObject glow = Make.Box(SurfaceLook.Plain(new(0xFFFFF6C0), radius) with { Glow = new(0xFFFFC830), GlowSize = 22 }, width, height, "Glow");
        // Input is off because the frame is larger than its spot and would otherwise catch taps
        // once shown.
        glow.Active = glow.BlocksInput = false;
        return glow;
    }

    /// <summary>An oil lamp with its foot at the object's origin.</summary>
    public static SceneObject Lamp(float scale = 1) => new SceneObject("Lamp").With(
        Make.Drawing(Halo, 1.7f * scale, "Halo").At(0, 86 * scale),
        Part("lamp", scale).At(0, 32 * scale),
        Part("flame", scale).Swinging(new Vector2(0.5f, 0.05f), 7, Rng.Range(0.35f, 0.6f)).At(0, 52 * scale));
}
