// Paints a horse's betting card in its jockey's colours.
using static Orvel.Games.Table.HorseRace.Brush;

namespace Orvel.Games.Table.HorseRace;

/// <summary>
/// Builds the two layers of a horse's betting card: Frame, whose window of light rays is tinted
/// with the silk colour, and Plate, the panel below it with a plus sign. The property initialisers
/// hand the horse's data to the private paint methods, which share the layout constants. Both
/// pictures use Area, so they line up when drawn at the same place.
/// </summary>
internal sealed class CardArt(HorseData data)
{
    public static readonly SKRect Area = new(-170, -202, 170, 202);

    /// <summary>
    /// The window ends at -188 + 234 = 46, so the plate, which starts at 42, overlaps it by 4. The
    /// plate ends at 42 + 142 = 184, level with the silk box of the frame (-198 + 382).
    /// </summary>
    private const float Left = -156, Top = -188, Width = 312, WindowHeight = 234, PlateTop = 42, PlateHeight = 142;

    public Picture Frame { get; } = Picture("card-frame", Area, brush => PaintFrame(brush, data));
    public Picture Plate { get; } = Picture("card-plate", Area, brush => PaintPlate(brush, data));

    private static void PaintFrame(Brush brush, HorseData data)
    {
        Color silk = data.Silk;
        brush.Box(-166, -186, 332, 386, new(0x40061A10), 44);
        brush.Box(-166, -190, 332, 386, silk.Mix(SKColors.Black, 0.45f), 42, 3);
        brush.Box(-166, -198, 332, 382, silk, 42);
        brush.Box(-166, -198, 332, 60, Lit(silk, 0.45f), 42);
        brush.Box(-163, -190, 326, 372, Lit(silk, 0.12f), 38);
        using var window = new SKRoundRect(SKRect.Create(Left, Top, Width, WindowHeight), 30);
        SKCanvas canvas = brush.Canvas;
        canvas.Save();
        // The rays are 300 long and run past the window, so they need this clip. The Restore below
        // lifts it before the round badge is painted.
        canvas.ClipRoundRect(window, antialias: true);
        brush.Box(Left, Top, Width, WindowHeight, data.ColorName == HorseColor.Black ? new(0xFFB8C2E0) : Lit(silk, 0.5f));
        for (int ray = 0; ray < 12; ray++)
            brush.At(20, -60, () => brush.Fill("M0 0L-36-300L36-300Z", new(0x59FFFFFF)), 30 * ray);
        Landscape.Glow(canvas, 20, -70, 190, new(0xCCFFFFF0));
        brush.Box(Left, Top, Width, 10, silk.Mix(SKColors.Black, 0.4f).Fade(0.35f));
        canvas.Restore();
        brush.At(-122, -154, () =>
        {
            brush.Oval(0, 0, 27, 27, silk, 4);
            brush.Oval(0, 0, 27, 27, SKColors.White);
            brush.Oval(0, 0, 22, 22, silk);
        });
    }

    private static void PaintPlate(Brush brush, HorseData data)
    {
        Color dark = data.PlateColor;
        brush.Box(Left, PlateTop, Width, PlateHeight, data.Silk.Mix(SKColors.Black, 0.5f), 28);
        brush.Box(Left, PlateTop + 4, Width, PlateHeight - 4, dark, 28);
        brush.Box(Left + 12, PlateTop + 7, Width - 24, 3, new(0x59FFFFFF), 2);
        brush.At(102, 116, () =>
        {
            brush.Oval(0, 0, 47, 47, new(0x66FFFFFF));
            brush.Oval(0, 0, 42, 42, dark.Mix(SKColors.Black, 0.2f));
            brush.Line("M-15 0L15 0M0-15L0 15", new(0xB3FFFFFF), 9);
        });
    }
}
