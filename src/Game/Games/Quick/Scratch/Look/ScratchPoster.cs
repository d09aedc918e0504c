// Scratch's picture in the list of games: the raccoon above a half-scratched card.
namespace Orvel.Games.Quick.Scratch;

internal static class ScratchPoster
{
    private const float Width = 800, Height = 1000;

    public static Picture Picture { get; } = Art.Poster("scratch-poster", Width, Height, static canvas =>
    {
        canvas.Stand("kiosk", 400, 470);
        canvas.Stand("awning", 400, 170);
        canvas.Translate(400, 426);
        Raccoon.PaintPortrait(canvas);
        canvas.Stand("front", 0, 1190);
        canvas.Translate(0, 250);
        canvas.RotateDegrees(7);
        canvas.Stand("space.surface", 20, 270, 0.72f);
        canvas.RotateDegrees(-12);
        canvas.Scale(0.72f);
        canvas.Stand("ticket.surface", 0, 366);
        for (int i = -1; i <= 1; i++)
        {
            canvas.Stand(Picture.Named("star"), 150 * i, -186, 130 / Picture.Named("star").Size.X);
            canvas.Stand(Picture.Named("gem"), 240 * i, 160 - 44 * i, 190 / Picture.Named("gem").Size.X);
        }
        PaintFoil(canvas);
    });

    private static void PaintFoil(SKCanvas canvas)
    {
        using var brush = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.DstOut, StrokeWidth = 130, StrokeCap = SKStrokeCap.Round };
        canvas.SaveLayer();
        canvas.Stand(TicketDesign.For(null).Cover(2, 3), 0, 280);
        for (int i = 0; i < 7; i++)
            canvas.DrawLine(-330 + 88 * i, 200 - 15 * i, -250 + 88 * i, 40 - 15 * i, brush);
        canvas.Restore();
        canvas.Stand(Picture.Named("coin"), 350, 190, 150 / Picture.Named("coin").Size.X);
    }
}
