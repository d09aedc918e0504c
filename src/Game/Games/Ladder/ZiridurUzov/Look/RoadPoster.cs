// Picture of Ziridur Uzov for the list of games: the penguin on its crossing.
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>
/// Composes a still of the crossing directly on a canvas, with no scene objects. Painting order
/// alone decides what covers what: hills first, then the lanes, the barrier and the penguin. After
/// the first `Translate` the origin is at (400, 370), and `PaintLane` repeats the perspective
/// formula of `RoadView.Put`, so the two have to change together.
/// </summary>
internal static class RoadPoster
{
    public static Picture Picture { get; } = Art.Poster("road-poster", 800, 1000, static canvas =>
    {
        canvas.DrawColor(Grass);
        canvas.Translate(400, 370);
        RoadWorld.PaintFarAt(canvas, 0, -200);
        PaintLane(canvas, 2, GroundLook.Canal, "boat-yellow", 150);
        PaintLane(canvas, 1, GroundLook.Road, "car-bus", 330);
        PaintLane(canvas, -1, GroundLook.Road, "car-violet", 900);
        // Painted after the nearer lane -1, so this lane's ground and car cover that one where
        // they overlap.
        PaintLane(canvas, 0, GroundLook.Road, "car-red", 350);
        canvas.DrawStanding("barrier", Near.X + 320, 22 - RoadY - Near.Y, 1.1f);
        // Moves the origin to the crossing before scaling, then back by the animal's feet, so the
        // feet stay on that point at any scale. Canvas Y grows downwards, hence the negated Y
        // values.
        canvas.Translate(Near.X + CrossingX(FeetY), -FeetY - Near.Y);
        canvas.Scale(1.7f);
        canvas.Translate(-Animals.Feet.X, -Animals.Feet.Y);
        Animals.Paint(canvas, Animals.Penguin, "eyes-happy");
    });

    // Paints a lane in the perspective of RoadView, with the front of a vehicle at `nose`.
    private static void PaintLane(SKCanvas canvas, int depth, GroundLook look, string vehicle, float nose)
    {
        // Depth 0 gives scale 1 and exactly `Near`; depth -1 gives 1 / `Shrink`.
        float scale = MathF.Pow(Shrink, depth);
        Vector2 position = Vanishing + (Near - Vanishing) * scale;
        canvas.Save();
        canvas.Translate(position.X, -position.Y);
        canvas.Scale(scale);
        LaneGround.Paint(canvas, -3000, 3000, 0, 0, look, LaneGround.HazeAt(scale));
        if (look == GroundLook.Road)
            canvas.DrawStanding("crossing", CrossingX(Verge) + 60, 10 - Verge);
        canvas.DrawStanding(vehicle, nose + 1.15f * Named(vehicle).Size.X / 2, 15 - RoadY, 1.15f);
        canvas.Restore();
    }
}
