// Draws the casino chips, with a colour for each position in the list of bets.
namespace Orvel.Ui.Selection;

/// <summary>
/// Makes one picture for each colour when the class is initialized and shares them from then on.
/// The carousel looks up both its row and the chips of a split amount by bet index, so a bet has
/// the same colour in both.
/// </summary>
public static class CasinoChips
{
    private static readonly Color[] s_colors =
    [
        new(0xFF12B5C4), new(0xFFE2402C), new(0xFF2F8BEF), new(0xFF1FAE3F),
        new(0xFF2B2450), new(0xFF8E3BE0), new(0xFFF79A0C), new(0xFFE13D91),
    ];

    /// <summary>
    /// Must stay below s_colors: static fields are initialized in textual order, and the colours
    /// would still be null.
    /// </summary>
    private static readonly Picture[] s_pictures =
    [
        .. s_colors.Select(static (color, index) => Picture.From(200, 200, (canvas, width, _) => Paint(canvas, width, color), "chip " + index)),
    ];

    /// <summary>
    /// Colours repeat after the eighth, so index 9 gets picture 1. A negative index throws.
    /// </summary>
    public static Picture Get(int betIndex) => s_pictures[betIndex % s_pictures.Length];

    private static void Paint(SKCanvas canvas, float width, Color color)
    {
        const float Middle = 100, Radius = 86;
        canvas.Scale(width / (2 * Middle));
        using var paint = new SKPaint { IsAntialias = true, Color = color.Mix(SKColors.Black, 0.72f) };
        // A dark outline separates the chip from the table and from the chip below.
        canvas.DrawRoundRect(Middle - Radius - 7, 0, 2 * Radius + 14, 2 * Middle, Radius + 7, Radius + 7, paint);
        paint.Color = color.Mix(SKColors.Black, 0.32f);
        canvas.DrawCircle(Middle, Middle + 7, Radius, paint);
        // Raises the face to a centre of 93, while the edge drawn above stays at 107, so a darker
        // rim shows below.
        canvas.Translate(0, -5);
        using (paint.Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, 150), [color.Mix(SKColors.White, 0.25f), color], SKShaderTileMode.Clamp))
            canvas.DrawCircle(Middle, Middle - 2, Radius, paint);
        // A shader would override the plain colours set from here on.
        paint.Shader = null;
        paint.Style = SKPaintStyle.Stroke;
        paint.Color = new(0xFFFFF7E6);
        paint.StrokeWidth = 24;
        // The circle of radius 73 is about 459 long, which fits six periods of 76.4, so the marks
        // are evenly spaced.
        using (paint.PathEffect = SKPathEffect.CreateDash([30, 46.4f], 15))
            canvas.DrawCircle(Middle, Middle - 2, Radius - 13, paint);
        paint.PathEffect = null;
        paint.StrokeWidth = 5;
        paint.Color = color.Mix(SKColors.White, 0.6f);
        canvas.DrawCircle(Middle, Middle - 2, Radius - 28, paint);
        paint.Style = SKPaintStyle.Fill;
        canvas.Save();
        canvas.RotateDegrees(-32, 62, 52);
        canvas.Oval(62, 52, 26, 10, SKColors.White.WithAlpha(70));
        canvas.Restore();
    }
}
