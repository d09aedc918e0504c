// Pictures and particles of the lucky chest, and its page in the developers' gallery.
using Orvel.Ui;

namespace Orvel.Meta.LuckyChest;

internal static class ChestArt
{
    private const float Scale = 1.16f;

    private static readonly Picture s_glow = Art.Light("ChestGlow", [0, 0.45f, 1], new Color(0xB0FFD84D), new Color(0x48FF9A3C), new Color(0x00FF9A3C));
    private static readonly Picture s_puff = Art.Light("ChestDust", [0, 0.7f, 1], SKColors.White, SKColors.White, SKColors.White.WithAlpha(0));

    public static SceneObject Closed() => Standing("closed").With(Make.Sparkles(440, 340, 3).At(0, -50));

    public static SceneObject Open() => Standing("open").With(Make.Sparkles(520, 380, 8).At(0, 90));

    public static SceneObject Plinth() => Make.Drawing(Picture.Named("LuckyChest/plinth"), Scale, "Plinth");

    public static SceneObject Light() => new SceneObject("Ray").With(Make.Rays(620, Look.Bright.WithAlpha(0x3C), 14, 10), Make.Drawing(s_glow, 9, "Glow"));

    public static Burst Dust() => new()
    {
        Picture = s_puff,
        Count = 18,
        Area = new Vector2(440, 10),
        Speed = (60, 260),
        Spread = 90,
        Gravity = 0,
        Drag = 3,
        Size = (30, 64),
        Colors = [new(0x90C9BCFF), new(0x70FFFFFF)],
    };

    public static Burst Gems() => new()
    {
        Picture = Picture.Named("gem"),
        Count = 22,
        Area = new Vector2(260, 20),
        Speed = (600, 1150),
        Spread = 40,
        Gravity = -2000,
        Life = (0.7f, 1.1f),
        Size = (40, 78),
        Spin = 240,
        Colors = [SKColors.White],
    };

    private static SceneObject Standing(string look)
    {
        SceneObject chest = Make.Drawing(Picture.Named($"LuckyChest/{look}"), Scale, look);
        chest.Pivot = new Vector2(0.5f, 0.04f);
        return chest;
    }

    [GalleryPage("lucky-chest")]
    public static void Page() => MenuManager.Navigate(MenuType.LuckyChest);
}
