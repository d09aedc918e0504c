// The game's shared colours, and the surface styles made of them.
namespace Orvel.Ui.Kit;

/// <summary>A control's colours: its surface, its text, and the text's outline (none for dark text).</summary>
public sealed record ButtonLook(SurfaceLook Surface, Color Text, Color Outline = default);

public static class Look
{
    public static readonly Color Night = new(0xFF120A3D), Scrim = new(0xC80A0526);

    /// <summary>Text colours: Quiet for captions and secondary sentences, Unchosen for options that aren't selected.</summary>
    public static readonly Color Quiet = new(0xFFC9BCFF), Unchosen = new(0xFFB7A8F5);

    /// <summary>Text colour for wins and important values on dark backgrounds.</summary>
    public static readonly Color Bright = new(0xFFFFD84D);

    /// <summary>Text colour on gold.</summary>
    public static readonly Color Brown = new(0xFF5B2C00);

    /// <summary>Outline of large text on the game's violet background.</summary>
    public static readonly Color Ink = new(0xFF2A1370);

    public static readonly Color Good = new(0xFF6FEB6A), Bad = new(0xFFFF7582);

    #region Surfaces

    public static readonly SurfaceLook Panel = new()
    {
        Top = new(0xFF4A34A8),
        Bottom = new(0xFF33227F),
        Radius = 48,
        Rim = new(0x73B9A4FF),
        RimWidth = 4,
        RimInset = 0.5f,
        Shadow = 0.35f,
        ShadowDrop = 12,
    };

    public static readonly SurfaceLook PopupPanel = Panel with { Radius = 60, Rim = new(0x8CB9A4FF), RimWidth = 5, Shadow = 0.4f, ShadowDrop = 14 };

    /// <summary>A lighter box on a panel, such as a row of a list.</summary>
    public static readonly SurfaceLook Card = new()
    {
        Top = new(0xFF6249CB),
        Bottom = new(0xFF4E38AE),
        Radius = 34,
        Rim = new(0x4DD6C9FF),
        RimWidth = 3,
        Depth = 6,
        Base = new(0xFF2A1A70),
        Shadow = 0.18f,
        ShadowDrop = 6,
        ShadowBlur = 8,
    };

    /// <summary>The look of a dark inset, on which values and options are shown.</summary>
    public static readonly SurfaceLook Well = new() { Top = new(0xFF1A0F52), Bottom = new(0xFF241666), Radius = 34 };

    /// <summary>A dark inset with round ends, placed directly on the scene instead of on a panel.</summary>
    public static readonly SurfaceLook Pill = new()
    {
        Top = new(0xFF160C47),
        Bottom = new(0xFF21145E),
        Radius = 100,
        Rim = new(0x8C7A5CFF),
        RimInset = -1.5f,
    };

    /// <summary>The background of a message over the screen.</summary>
    public static readonly SurfaceLook Toast = new()
    {
        Top = new(0xF23B2791),
        Bottom = new(0xF2281868),
        Radius = 44,
        Rim = new(0xB3B9A4FF),
        RimWidth = 4,
        Shadow = 0.45f,
        ShadowDrop = 12,
        ShadowBlur = 16,
    };

    #endregion

    #region Controls

    /// <summary>The handle of a slider or switch.</summary>
    public static readonly SurfaceLook Knob = new()
    {
        Top = SKColors.White,
        Bottom = new(0xFFDCD3FF),
        Base = new(0xFF8B7BC9),
        Depth = 5,
        Radius = 100,
        Shadow = 0.3f,
        ShadowDrop = 4,
        ShadowBlur = 6,
    };

    private static readonly SurfaceLook s_control = new()
    {
        Radius = 40,
        Gloss = Gloss.Curve,
        Rim = new(0x59FFFFFF),
        Depth = 10,
        Shadow = 0.28f,
    };

    /// <summary>Green style, for the main action of a screen.</summary>
    public static readonly ButtonLook Green = new(
        s_control with
        {
            Top = new(0xFF7DF06A),
            Middle = new(0xFF35C94A),
            MiddleAt = 0.55f,
            Bottom = new(0xFF1FAE3F),
            Base = new(0xFF148A2C),
            GlossAlpha = 0.26f,
        },
        SKColors.White, new(0xFF0F7A28));

    /// <summary>Gold style, for cashing out, offers, and the selected option.</summary>
    public static readonly ButtonLook Gold = new(
        s_control with { Top = new(0xFFFFE680), Middle = new(0xFFFFC52E), Bottom = new(0xFFF79A0C), Base = new(0xFFB96500) },
        Brown);

    /// <summary>For neutral actions.</summary>
    public static readonly ButtonLook Violet = new(
        s_control with { Top = new(0xFF8F72FF), Bottom = new(0xFF6A45EA), Base = new(0xFF4325AD) },
        SKColors.White, new(0xFF3F22A6));

    /// <summary>Red style, for actions that can't be undone and for the ribbons of popups.</summary>
    public static readonly ButtonLook Danger = new(
        s_control with { Top = new(0xFFFF5D6C), Bottom = new(0xFFD81F4A), Base = new(0xFF8F1640) },
        SKColors.White, new(0xFF8F1640));

    /// <summary>Style of all disabled controls, whatever their normal colour: the same shape, but grey and without gloss.</summary>
    public static readonly ButtonLook Disabled = new(
        s_control with
        {
            Top = new(0xFF6E659F),
            Bottom = new(0xFF574E86),
            Base = new(0xFF3A3266),
            Gloss = Gloss.None,
            Rim = new(0x26FFFFFF),
            Shadow = 0.16f,
        },
        new(0xFFB4ABD6));

    #endregion

    #region Tiles

    private static readonly SurfaceLook s_tile = new() { Radius = 16, Gloss = Gloss.Strip, GlossAlpha = 0.28f, Depth = 12, Base = new(0xFF6B3A00) };

    /// <summary>Colours of small tiles with a value, from the lowest (pale gold) to the highest (red).</summary>
    public static readonly ButtonLook[] Tiles =
    [
        new(s_tile with { Top = new(0xFFFFE063), Bottom = new(0xFFF0B31A) }, Brown),
        new(s_tile with { Top = new(0xFFFFC83A), Bottom = new(0xFFEF9412) }, Brown),
        new(s_tile with { Top = new(0xFFFFA63E), Bottom = new(0xFFEE6D1C) }, SKColors.White),
        new(s_tile with { Top = new(0xFFFF7F4F), Bottom = new(0xFFE2402C), Base = new(0xFF3A0B2E) }, SKColors.White),
        new(s_tile with { Top = new(0xFFFF5D6C), Bottom = new(0xFFD81F4A), Base = new(0xFF3A0B2E) }, SKColors.White),
    ];

    #endregion

    private static readonly HashSet<string?> s_whiteSymbols =
    [
        "arrow-down", "arrow-left", "arrow-right", "arrow-up", "cart", "check", "close", "copy", "document", "gear", "globe", "grid", "history", "home", "info",
        "mail", "menu", "minus", "pause", "play", "player", "plus", "question", "retry", "sound", "sound-off", "stop", "trophy", "vibration", "vibration-off",
    ];

    /// <summary>Whether an icon is a white symbol, which takes the colour of the text beside it.</summary>
    public static bool IsWhiteSymbol(string? picture) => s_whiteSymbols.Contains(picture);

    /// <summary>Builds a button style from any colour, for a game's own accent.</summary>
    public static ButtonLook Accent(Color color) => new(
        s_control with { Top = color.Mix(SKColors.White, 0.28f), Bottom = color.Mix(SKColors.Black, 0.08f), Base = color.Mix(SKColors.Black, 0.42f) },
        SKColors.White, color.Mix(SKColors.Black, 0.5f));
}
