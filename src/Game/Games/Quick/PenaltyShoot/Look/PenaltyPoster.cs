// Picture of Penalty Shoot for the list of games: the goalkeeper diving before the crowd.
namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>
/// Paints a still picture of the game from the same parts as the board. The layers go from back to
/// front: stands, crowd, pitch, goal with its net, goalkeeper and ball. The translations add up, so
/// each step depends on the ones before it.
/// </summary>
internal static class PenaltyPoster
{
    private const float Width = 800, Height = 1000, GoalLine = 700;

    public static Picture Picture { get; } = Art.Poster("penalty-poster", Width, Height, static canvas =>
    {
        canvas.Translate(-170, 0);
        Stadium.PaintStands(canvas, 1140, GoalLine - Stadium.BoardsFoot);
        canvas.Translate(570, GoalLine - Stadium.BoardsTop);
        Crowd.PaintCheering(canvas, Width);
        canvas.Translate(-Width / 2, 0);
        Stadium.PaintPitch(canvas, Width, 900);
        // From here zero is the middle of the goal line: X is -170 + 570 - 400 + 400 = 400, and Y
        // is 700.
        canvas.Translate(Width / 2, Stadium.BoardsTop);
        Put(canvas, "goal-shade", 0, -178, 0.8f);
        Put(canvas, "goal-back", 0, -178, 0.8f);
        using var cord = new SKPaint { IsAntialias = true, Color = new(0xB3EAF4FF), StrokeWidth = 2.5f };
        for (int i = 0; i <= 24; i++)
            canvas.DrawLine(27 * i - 324, -334, 27 * i - 324, -30, cord);
        for (int i = 0; i <= 11; i++)
            canvas.DrawLine(-324, 27 * i - 334, 324, 27 * i - 334, cord);
        Put(canvas, "goal-frame", 0, -178, 0.8f);
        PaintKeeper(canvas);
        Put(canvas, "ball", 230, 30, 1.7f);
        Put(canvas, "ball-shade", 230, 30, 1.7f);
    });

    private static void PaintKeeper(SKCanvas canvas)
    {
        // Undoes the shift, turn and scale at the end, so that the ball is painted in the goal's
        // coordinates.
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(-120, -80);
        canvas.RotateDegrees(24);
        canvas.Scale(1.25f);
        Color shirt = new(0xFFFFD026), fur = new(0xFF5C5F88);
        foreach (float side in (float[])[-1, 1])
        {
            // Limb.Paint counts Y upwards and Put counts it downwards, so the foot at -76 belongs
            // to the boot at 92.
            new Limb(92, 44, fur, shirt).Paint(canvas, new Vector2(34 * side, 0), new Vector2(70 * side, -76), side);
            new Limb(168, 54, shirt, fur).Paint(canvas, new Vector2(82 * side, 122), new Vector2(190 * side, 220), -side);
            Put(canvas, "boot", 90 * side, 92, side);
            Put(canvas, "glove", 194 * side, -236, 1.15f * side);
        }
        Put(canvas, "jersey-0", 0, -67, 1);
        // Moves zero to the middle of the head, as Goalkeeper.PaintEyes requires.
        canvas.Translate(0, -176);
        Put(canvas, "head-gorilla", 0, -10, 1);
        Put(canvas, "mouth-focused", 0, 50, 1);
        Goalkeeper.PaintEyes(canvas, KeeperMood.Focused, blinks: false, gaze: 4);
    }

    private static void Put(SKCanvas canvas, string name, float x, float y, float scale)
    {
        Picture picture = PenaltyArt.Named(name);
        // DrawStanding expects the picture's foot, so half the height is added to make y the
        // centre. A negative scale mirrors the picture, hence Abs.
        canvas.DrawStanding(picture, x, y + picture.Size.Y * Math.Abs(scale) / 2, scale);
    }
}
