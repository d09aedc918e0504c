// The colours of Video Poker, and its drawings as parts of a scene.
namespace Orvel.Games.Cards.VideoPoker;

internal static class DinerArt
{
    public static readonly Color Cream = new(0xFFFFF6DF), Mint = new(0xFF8FF5E4);

    /// <summary>Where a card will lie.</summary>
    public static readonly SurfaceLook Slot = new() { Top = new(0x6603202C), Bottom = new(0x4003202C), Radius = 16, Rim = new(0x595FE8D8), RimWidth = 4 };

    /// <summary>What wins, on the pay table and under a hand.</summary>
    public static readonly SurfaceLook Lit = Look.Gold.Surface with { Radius = 20, Depth = 0, Shadow = 0, Glow = new(0xB3FFC52E), GlowSize = 12 };

    public static readonly SurfaceLook Unlit = new() { Top = new(0xFF0B4C5C), Bottom = new(0xFF083A4A), Radius = 20, Rim = new(0x405FE8D8) };

    public static Picture CardGlow { get; } = Picture.From(236, 326, static (canvas, width, height) =>
    {
        canvas.Scale(width / 236, height / 326);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Solid, 9);
        using var paint = new SKPaint { IsAntialias = true, Color = new(0xFFFFCE2E), MaskFilter = blur };
        canvas.DrawRoundRect(21, 21, 194, 284, 22, 22, paint);
    }, "poker-card-glow");

    public static Picture Named(string name) => Picture.Named("VideoPoker/" + name);

    /// <summary>A drawing of this folder at so many times its own size.</summary>
    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Named(name), scale, name);
}
