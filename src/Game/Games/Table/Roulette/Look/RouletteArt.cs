/*
 * Gives the Roulette views one palette, one way to load drawings and one framed plate, so that
 * they look alike. ColorOf relies on RouletteWheelUtils to classify a number, and Part builds on
 * Drawing to make a scene object.
 */
namespace Orvel.Games.Table.Roulette;

internal static class RouletteArt
{
    public static readonly Color Red = new(0xFFE0243C);
    public static readonly Color Black = new(0xFF26202E);
    public static readonly Color Green = new(0xFF16A85A);
    public static readonly Color Gold = new(0xFFF8CC5A);
    public static readonly Color Cream = new(0xFFFFF2D0);

    public static Color ColorOf(int number)
    {
        // Zero is tested before red, or it would fall through to black.
        if (RouletteWheelUtils.IsZero(number))
            return Green;
        return RouletteWheelUtils.IsRed(number) ? Red : Black;
    }

    /// <summary>
    /// Adds the folder, so callers pass the bare name of a drawing.
    /// </summary>
    public static Picture Drawing(string name) => Picture.Named("Roulette/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Drawing(name), scale, name);

    /// <summary>A surface in a golden frame, for the placard and the winning numbers.</summary>
    public static SurfaceLook Plate(Color color, float radius) => new()
    {
        Top = color.Mix(SKColors.White, 0.16f),
        Bottom = color.Mix(SKColors.Black, 0.2f),
        Radius = radius,
        Rim = Gold,
        RimWidth = 7,
        RimInset = 0,
        Depth = 8,
        Base = new(0xFF8A5410),
        Shadow = 0.35f,
    };
}
