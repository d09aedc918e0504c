// Scratch's picture in the list of games: the raccoon above a half-scratched card.
namespace Orvel.Games.Quick.Scratch;

/// <summary>
/// Paints the poster from back to front in one pass, reusing the raccoon's portrait and the first
/// ticket design's foil. The canvas transformations accumulate, so each position is relative to the
/// translations, rotations and scaling before it.
/// </summary>
internal static class ScratchPoster
{
    private const float Width = 800, Height = 1000;

    public static Picture Picture { get; } = Art.Poster("scratch-poster", Width, Height, static canvas =>
    {
        canvas.DrawStanding("kiosk", 400, 470);
        canvas.DrawStanding("awning", 400, 170);
        canvas.Translate(400, 426);
        Raccoon.PaintPortrait(canvas);
        canvas.DrawStanding("front", 0, 1190);
        canvas.Translate(0, 250);
        canvas.RotateDegrees(7);
        canvas.DrawStanding("space.surface", 20, 270, 0.72f);
        canvas.RotateDegrees(-12);
        canvas.Scale(0.72f);
        canvas.DrawStanding("ticket.surface", 0, 366);
        for (int i = -1; i <= 1; i++)
        {
            // Dividing by the picture's own width makes each star 130 units wide, whatever the
            // size of its source.
            canvas.DrawStanding(Picture.Named("star"), 150 * i, -186, 130 / Picture.Named("star").Size.X);
            canvas.DrawStanding(Picture.Named("gem"), 240 * i, 160 - 44 * i, 190 / Picture.Named("gem").Size.X);
        }
        PaintFoil(canvas);
    });

    private static void PaintFoil(SKCanvas canvas)
    {
        using var brush = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.DstOut, StrokeWidth = 130, StrokeCap = SKStrokeCap.Round };
        // The foil gets its own layer because DstOut erases what is beneath the brush. Without the
        // layer, the strokes would also cut through the card and the prizes painted before.
        canvas.SaveLayer();
        canvas.DrawStanding(TicketDesign.For(null).Cover(2, 3), 0, 280);
        for (int i = 0; i < 7; i++)
            canvas.DrawLine(-330 + 88 * i, 200 - 15 * i, -250 + 88 * i, 40 - 15 * i, brush);
        canvas.Restore();
        canvas.DrawStanding(Picture.Named("coin"), 350, 190, 150 / Picture.Named("coin").Size.X);
    }
}
