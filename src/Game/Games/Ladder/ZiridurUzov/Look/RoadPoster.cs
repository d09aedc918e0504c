// The picture of the game among the others: both animals on the road, and a car that has just stopped for them.
namespace Orvel.Games.Ladder.ZiridurUzov;

internal static class RoadPoster
{
    private const float Width = 800, Height = 1000, Zoom = 1.3f, Foot = 330;

    public static Picture Picture { get; } = Art.Poster("road-poster", Width, Height, static canvas =>
    {
        canvas.DrawColor(RoadArt.Grass);
        canvas.Save();
        canvas.Translate(-200, -410);
        RoadWorld.PaintFar(canvas, 1000, 600);
        canvas.Restore();
        canvas.Scale(Zoom);
        canvas.Translate(0, -90);
        PaintLane(canvas, 78, "ground-track", new(0xFFE4B26C), "tractor-green", 520);
        PaintLane(canvas, 308, "ground-road", new(0xFF6670A8), "car-red", 500);
        PaintLane(canvas, 538, "ground-canal", new(0xFF38B4F0), "boat-yellow", 490);
        canvas.Stand("fence", 78, 560);
        canvas.Stand("barrier", 308, 550);
        canvas.Stand("disc-gold", 460, 770, 1.1f);
        canvas.Translate(20, 430);
        Animals.Paint(canvas, Animals.Rabbit, "eyes-wide");
        canvas.Translate(306, -58);
        canvas.Scale(1.1f);
        Animals.Paint(canvas, Animals.Penguin, "eyes-happy");
    });

    private static void PaintLane(SKCanvas canvas, float x, string ground, Color color, string vehicle, float y)
    {
        using var paint = new SKPaint { Color = color };
        canvas.DrawRect(x - 95, Foot - 140, 190, Height, paint);
        canvas.Stand(ground, x, Foot + RoadArt.LaneLength);
        canvas.Stand(vehicle, x, y);
        canvas.Stand("arch", x, Foot);
        canvas.Stand(Picture.Named("gem"), x - 1, Foot - 128, 42 / Picture.Named("gem").Size.Y);
    }
}
