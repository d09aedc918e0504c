// Picture of Ice Fishing for the list of games: the walrus with a salmon on the line.
namespace Orvel.Games.Nerve.IceFishing;

internal static class FishingPoster
{
    private const float Width = 800, Height = 1000, ShoreY = 490;

    /// <summary>
    /// Canvas Y grows downwards, unlike in the scene, so heights taken from the rod are negated
    /// below.
    /// </summary>
    public static Picture Picture { get; } = Art.Poster("ice-poster", Width, Height, static canvas =>
    {
        LakeArt.PaintSky(canvas, Width, Height);
        LakeArt.PaintPinkLights(canvas, Width, 190);
        LakeArt.PaintGreenLights(canvas, Width, 330);
        Shifted(canvas, 0, ShoreY - LakeArt.LandHeight, () => LakeArt.PaintLand(canvas, Width, LakeArt.LandHeight + 1000));
        canvas.DrawStanding("hole", 600, ShoreY + 10);
        canvas.DrawStanding("shaft", 600, ShoreY + 100);
        Shifted(canvas, 190, ShoreY - 96, () => PaintFisher(canvas));
        Shifted(canvas, 450, ShoreY + 200, () => PaintFish(canvas));
    });

    private static void Shifted(SKCanvas canvas, float x, float y, Action paint)
    {
        // Restores the canvas afterwards, so the shift, and a scale or rotation made by `paint`,
        // don't reach the next drawing.
        using var _ = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, y);
        paint();
    }

    private static void PaintFisher(SKCanvas canvas)
    {
        var rod = new Rod();
        var arm = new Sleeve(shoulder: new(-44, 128));
        // Rod and arm are posed directly, without the fisher's springs.
        rod.Hold(new Vector2(140, 116), 62, 112);
        arm.Reach(new Vector2(126, 96));
        canvas.Scale(0.9f);
        using var line = new SKPaint { IsAntialias = true, StrokeWidth = 5, Color = SKColors.White };
        // The end of the line, scaled by 0.9 and shifted, lies at about (600, 630) on the poster.
        // PaintFish's turn and scale bring the salmon's mouth to about (603, 629), so moving
        // either figure means adjusting the other.
        canvas.DrawLine(rod.Tip.X, -rod.Tip.Y, 456, 262, line);
        canvas.DrawStanding("bobber", 455, 130);
        // Painted from back to front; the mitten comes last to cover the hand's end of rod and
        // arm.
        canvas.DrawStanding("crate", 0, 104);
        canvas.DrawStanding("leg", 106, 88);
        canvas.DrawStanding("body", 5, 20);
        canvas.DrawStanding("leg", 54, 98);
        canvas.DrawStanding("pompom", -16, -344);
        canvas.DrawStanding("head", 20, -108);
        canvas.DrawStanding("face-keen", 40, -238);
        rod.Draw(canvas);
        arm.Draw(canvas);
        canvas.DrawStanding("mitten", 130, -68);
    }

    private static void PaintFish(SKCanvas canvas)
    {
        canvas.RotateDegrees(-28);
        canvas.Scale(1.12f);
        canvas.DrawStanding("salmon-tail", -148, 74);
        canvas.DrawStanding("salmon", 20, 100);
        canvas.DrawStanding("eye-wild", 100, 12);
    }
}
