// Picture of Tower Block for the list of games: a crooked tower in the harbour.
namespace Orvel.Games.Ladder.TowerBlock;

/// <summary>
/// Paints one fixed 800 by 1000 picture from back to front: sky, clouds, hills, town, tower,
/// foreman, and last the hanging floor with its cables. The background reuses Harbour's painters,
/// each in its own layer through PaintLayer, and the rest is placed by hand.
/// </summary>
internal static class TowerBlockPoster
{
    private const float Width = 800, Height = 1000;

    public static Picture Picture { get; } = Art.Poster("tower-poster", Width, Height, static canvas =>
    {
        // The sky is painted 1400 high, so its lowest colours fall below the poster's edge.
        Harbour.PaintSky(canvas, Width, 1.4f * Height);
        canvas.DrawStanding("cloud-1", 110, 330, 0.9f);
        canvas.DrawStanding("cloud-3", 720, 440, 0.8f);
        PaintLayer(canvas, 300, Harbour.PaintHills);
        // PaintTown erases stripes from its reflection. In its own layer that leaves the hills
        // behind it whole.
        PaintLayer(canvas, 550, Harbour.PaintTown);
        canvas.DrawStanding("pier", 400, 1150);
        canvas.DrawStanding("foundation", 470, 912, 0.9f);
        canvas.DrawStanding("floor-3", 450, 800, 1.05f);
        canvas.DrawStanding("floor-2", 500, 636, 1.05f);
        PaintForeman(canvas);
        // Tilts everything drawn after it and is not undone, so upright parts must be painted
        // before this line.
        canvas.RotateDegrees(8, 440, 0);
        using var cable = new SKPaint { IsAntialias = true, Color = TowerArt.Steel, StrokeWidth = 7 };
        canvas.DrawLine(426, -20, 426, 70, cable);
        canvas.DrawLine(454, -20, 454, 70, cable);
        canvas.DrawStanding("slings", 440, 222, 1.15f);
        canvas.DrawStanding("floor-1", 440, 396, 1.15f);
        canvas.DrawStanding("hook", 440, 174, 1.15f);
    });

    private static void PaintForeman(SKCanvas canvas)
    {
        canvas.Save();
        // Turns around the same point at which the tail is placed, so its foot stays put. Save and
        // Restore keep the other limbs upright.
        canvas.RotateDegrees(-52, 164, 890);
        canvas.DrawStanding("beaver-tail", 164, 890);
        canvas.Restore();
        canvas.DrawStanding("beaver-body", 180, 916);
        canvas.DrawStanding("beaver-arm", 114, 870);
        canvas.DrawStanding("beaver-arm", 246, 870, -1);
        canvas.DrawStanding("beaver-head", 182, 800);
        canvas.DrawStanding("beaver-eyes", 186, 706);
        canvas.DrawStanding("beaver-hat", 182, 676);
    }

    // Paints the hills or the town on a separate layer, so that their haze doesn't tint the sky.
    private static void PaintLayer(SKCanvas canvas, float top, Action<SKCanvas, float, float> paint)
    {
        canvas.SaveLayer();
        canvas.Translate(0, top);
        paint(canvas, Width, Height - top);
        canvas.Restore();
    }
}
