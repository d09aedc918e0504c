// Colours, surfaces and pictures shared by the drawings of Keno.
using System.Globalization;

namespace Orvel.Games.Table.Keno;

internal static class KenoArt
{
    public static readonly Color Navy = new(0xFF07134F), Quiet = new(0xFF8FA8F0);

    public static readonly SurfaceLook Blue = Tile(0xFF4C8BFF, 0xFF2050DC, 0xFF122F96);
    public static readonly SurfaceLook Gold = Tile(0xFFFFE680, 0xFFF79A0C, 0xFFB96500) with { Glow = new(0x80FFC83C), GlowSize = 10 };
    public static readonly SurfaceLook Green = Tile(0xFF8CF878, 0xFF22B944, 0xFF148A2C) with { Glow = new(0xB07DF06A), GlowSize = 14 };
    public static readonly SurfaceLook Dull = Tile(0xFF6A6470, 0xFF4A4558, 0xFF2C2940) with { Gloss = Gloss.None };
    public static readonly SurfaceLook Silver = Tile(0xFFF2F7FF, 0xFFAFC2EE, 0xFF6478B8);
    public static readonly SurfaceLook Step = Tile(0xFFF455B4, 0xFFBE1C86, 0xFF780F5C);
    public static readonly SurfaceLook Hollow = new() { Top = new(0xFF040B36), Bottom = new(0xFF0B1C66), Radius = 22, Rim = new(0x664C8BFF) };

    public static Picture[] Balls { get; } = [.. Enumerable.Range(0, 5).Select(static colour => Drawing($"ball-{colour}"))];

    /// <summary>Balls for the drum, turned so that their number isn't visible.</summary>
    public static Picture[] DrumBalls { get; } = [.. Enumerable.Range(0, 5).Select(static colour => Drawing($"drum-ball-{colour}"))];

    public static Picture Drawing(string name) => Picture.Named("Keno/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Drawing(name), scale, name);

    /// <summary>Paints a drawing with the middle of its bottom edge at this point, mirrored if the scale is negative.</summary>
    public static void DrawStanding(this SKCanvas canvas, string name, float x, float y, float scale = 1) => canvas.DrawStanding(Drawing(name), x, y, scale);

    /// <summary>All decimals, as the pay table is configured: "x1.125".</summary>
    public static string FormatMultiplier(float multiplier) => string.Create(CultureInfo.InvariantCulture, $"x{multiplier}");

    private static SurfaceLook Tile(uint top, uint bottom, uint body) => new()
    {
        Top = new(top), Bottom = new(bottom), Base = new(body), Depth = 7, Radius = 22,
        Rim = new(0x55FFFFFF), Gloss = Look.Gold.Surface.Gloss, GlossAlpha = 0.16f,
    };
}
