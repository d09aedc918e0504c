// Drawings shared by Zuzur's board, tutorials and poster.
namespace Orvel.Games.Ladder.Zuzur;

internal static class ZuzurArt
{
    /// <summary>Outline colour of numbers on teal surfaces.</summary>
    public static readonly Color DarkTeal = new(0xFF04202C);

    private static readonly Picture s_lampLight = Art.Light("zuzur-lamp-light", [0, 0.3f, 1], 0xA0FFC85A, 0x40FFA030, 0x00FF8A1F);

    public static Picture Named(string name) => Picture.Named("Zuzur/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Named(name), scale, name);

    /// <summary>A glowing lantern that hangs from the origin and swings.</summary>
    public static SceneObject Lantern(float scale, float seconds) => new SceneObject("Lantern").With(
        Make.Drawing(s_lampLight, 4.2f * scale).At(0, -146 * scale),
        Part("lantern", scale).Swinging(pivot: new(0.5f, 1), degrees: 5, seconds));
}
