// Colours, surfaces and pictures shared by Video Poker's drawings.
namespace Orvel.Games.Cards.VideoPoker;

internal static class DinerArt
{
    public static readonly Color Cream = new(0xFFFFF6DF), Mint = new(0xFFB9FFF3);

    /// <summary>Glow around cards that are held or have won.</summary>
    public static readonly Color WinGlow = new(0xFFFFC21E);

    /// <summary>Glow around cards that make a combination, as a hint to hold them.</summary>
    public static readonly Color HintGlow = new(0xFF7DF5E6);

    /// <summary>Colours of the pay table's rows, from the strongest hand to the weakest.</summary>
    public static readonly Color[] RowColors =
        [
            new(0xFFFFA81E), new(0xFFFF6A2E), new(0xFFF5305A), new(0xFFE63CA8), new(0xFFB848E8),
            new(0xFF7C5CF6), new(0xFF4480F2), new(0xFF22A6E0), new(0xFF14B8A6),
        ];

    /// <summary>Background of an empty place for a card.</summary>
    public static readonly SurfaceLook Slot = new() { Top = new(0x8003202C), Bottom = new(0x4D03202C), Radius = 16, Rim = new(0x807DF5E6), RimWidth = 4 };

    /// <summary>Gold background for a win, in the pay table and below the winning hand.</summary>
    public static readonly SurfaceLook Lit = Look.Gold.Surface with { Radius = 16, Depth = 0, Shadow = 0, Glow = new(0xE6FFD84D), GlowSize = 15 };

    public static readonly SurfaceLook Unlit = new() { Top = new(0xE60B4C5C), Bottom = new(0xE6083A4A), Radius = 20, Rim = new(0x805FE8D8) };

    /// <summary>The pay table's frame: a dark board with a pink neon edge.</summary>
    public static readonly SurfaceLook NeonFrame = new()
    {
        Top = new(0xFF2A1040), Bottom = new(0xFF180828), Radius = 26, Rim = new(0xFFFF8DB8), RimWidth = 5, Glow = new(0x99FF3D7E), GlowSize = 9,
    };

    public static readonly SurfaceLook LampOff = new()
    {
        Top = new(0xFFF2FBFF), Middle = new(0xFF9DB4C8), Bottom = new(0xFFD5E6F0), Radius = 18,
        Rim = new(0xFF4A6078), RimWidth = 4, Depth = 6, Base = new(0xFF33465C),
    };

    public static readonly SurfaceLook LampOn = Lit with { Radius = 18, Depth = 6, Base = new(0xFFB96500), Rim = SKColors.White, RimWidth = 4 };

    /// <summary>Glow around a card, painted white so that it can be tinted.</summary>
    public static Picture CardGlow { get; } = Picture.From(236, 326, static (canvas, width, height) =>
    {
        canvas.Scale(width / 236, height / 326);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Solid, 9);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White, MaskFilter = blur };
        canvas.DrawRoundRect(21, 21, 194, 284, 22, 22, paint);
    }, "poker-card-glow");

    /// <summary>Surface of a row in the pay table.</summary>
    /// <param name="dark">0 (fully lit) to 1 (almost black).</param>
    public static SurfaceLook RowLook(Color color, float dark) => new()
    {
        Top = color.Mix(SKColors.White, 0.16f * (1 - dark)).Mix(new(0xFF1C0830), dark),
        Bottom = color.Mix(new(0xFF1C0830), 0.15f + dark),
        Radius = 14,
        Rim = color.Mix(SKColors.White, 0.3f).Fade(1 - 0.4f * dark),
    };

    public static Picture Named(string name) => Picture.Named("VideoPoker/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Named(name), scale, name);
}
