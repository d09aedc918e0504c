// Paints the parts of the smith that change their shape: arms, eyes and mouth.
namespace Orvel.Games.Ladder.Forge;

/// <summary>
/// Paints limbs and face straight from numbers, since fixed drawings can't bend or open. `Smith`
/// calls `Arm` with shoulder, elbow and hand, and `Face` with a pose, both when animating and for
/// the portrait. Shapes are stacked from the outline to the highlight, so the order of the calls
/// matters. Coordinates have y pointing down.
/// </summary>
internal static class SmithPaint
{
    private const uint Outline = 0xFF5A2414, Shade = 0xFFE08A58, Skin = 0xFFF9B884, Light = 0xFFFFDAB4;

    /// <summary>
    /// Shared by all lines, so `Line` sets colour, width and cap on each call.
    /// </summary>
    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    public static void Arm(SKCanvas canvas, Vector2 shoulder, Vector2 elbow, Vector2 hand)
    {
        Vector2 muscle = Vector2.Lerp(shoulder, elbow, 0.5f), lit = new(-6, -8);
        // The outline is 12 wider than the shade on top of it, which leaves a rim of 6 on either
        // side.
        Line(canvas, shoulder, elbow, 116, Outline);
        Oval(canvas, muscle, 71, 71, Outline);
        Line(canvas, shoulder, elbow, 104, Shade);
        Oval(canvas, muscle, 65, 65, Shade);
        Line(canvas, shoulder + lit, elbow + lit, 84, Skin);
        Oval(canvas, muscle + lit, 54, 54, Skin);
        Oval(canvas, muscle + 3 * lit, 22, 16, Light);

        // Start the forearm's outline past the elbow, so that it doesn't cut the arm in two.
        Line(canvas, Along(0.2f), hand, 106, Outline, SKStrokeCap.Butt);
        Line(canvas, elbow, Along(0.5f), 94, Shade);
        Line(canvas, elbow + lit, Along(0.5f) + lit, 74, Skin);
        // Three overlapping bands cover the forearm. The dark one shows at both ends, the yellow
        // one from 0.37 to 0.45 and the brown one from there to 0.86. Flat caps keep the edges
        // straight; round ones would reach half a width further.
        Line(canvas, Along(0.32f), Along(0.9f), 116, 0xFF24110A, SKStrokeCap.Butt);
        Line(canvas, Along(0.37f), Along(0.86f), 104, 0xFFFFC62E, SKStrokeCap.Butt);
        Line(canvas, Along(0.45f), Along(0.86f), 104, 0xFF6E3C20, SKStrokeCap.Butt);

        Vector2 Along(float part) => Vector2.Lerp(elbow, hand, part);
    }

    /// <summary>Paints eyes and mouth, with the origin between the eyes.</summary>
    public static void Face(SKCanvas canvas, in SmithPose pose)
    {
        Eye(canvas, new Vector2(-46, -6), pose);
        Eye(canvas, new Vector2(46, -6), pose);
        // A negative `Mouth` counts as closed.
        float open = Math.Max(0, pose.Mouth);
        float width = 30 + 22 * pose.Smile - 8 * pose.Soot;
        Oval(canvas, new Vector2(0, 86 + 12 * open), width + 9, 17 + 27 * open, 0xFFD9705A);
        Oval(canvas, new Vector2(0, 84 + 12 * open), width + 2, 10 + 27 * open, 0xFF3A0C0C);
        // Leave out the tongue when the face is sooty, because the open mouth then shows shock, not laughter.
        if (pose.Soot < 0.3f)
            Oval(canvas, new Vector2(0, 90 + 30 * open), 0.55f * width * open, 12 * open, 0xFFF0566A);
    }

    private static void Eye(SKCanvas canvas, Vector2 centre, in SmithPose pose)
    {
        // A broad smile or a lowered lid replaces the eye with two strokes. The smile wins if both
        // apply: its middle lies above the ends, that of a shut lid below.
        if (pose.Smile > 0.6f || pose.Lid > 0.8f)
        {
            var bend = new Vector2(0, pose.Smile > 0.6f ? -14 : 6);
            Line(canvas, centre + new Vector2(-19, 6), centre + bend + new Vector2(0, 6), 9, Outline);
            Line(canvas, centre + new Vector2(19, 6), centre + bend + new Vector2(0, 6), 9, Outline);
            return;
        }
        // A negative lid means wide eyes: at -0.2 the eye grows from 23 to 27.6 and the pupil
        // shrinks from 13 to 10.4. Positive values leave both sizes alone.
        float size = 23 * (1 - Math.Min(0, pose.Lid));
        float pupil = 13 * (1 + Math.Min(0, pose.Lid));
        // Lower edge of the lid: at 0 it touches the top of the eye, at 0.5 it crosses the centre.
        float lidEdge = centre.Y - size + 2 * size * pose.Lid;
        Vector2 iris = centre + 8 * pose.Gaze;
        Oval(canvas, centre - new Vector2(0, 1.5f), size + 2, size + 3.5f, Outline);
        Oval(canvas, centre, size, size, 0xFFFFFFFF);
        Oval(canvas, iris, pupil + 1, pupil + 1, 0xFF1F7A9C);
        Oval(canvas, iris, 0.68f * pupil, 0.68f * pupil, 0xFF10142A);
        Oval(canvas, iris - new Vector2(4, 5), 4, 4, 0xFFFFFFFF);
        canvas.Save();
        // Clipping a skin-coloured oval at that edge gives the lid the eye's round outline above
        // and a straight edge below.
        canvas.ClipRect(new SKRect(centre.X - 40, centre.Y - 40, centre.X + 40, lidEdge));
        Oval(canvas, centre - new Vector2(0, 1.5f), size + 3, size + 4.5f, Shade);
        canvas.Restore();
    }

    private static void Line(SKCanvas canvas, Vector2 from, Vector2 to, float width, uint color, SKStrokeCap cap = SKStrokeCap.Round)
    {
        s_paint.Color = color;
        s_paint.StrokeWidth = width;
        s_paint.StrokeCap = cap;
        canvas.DrawLine(from.X, from.Y, to.X, to.Y, s_paint);
    }

    private static void Oval(SKCanvas canvas, Vector2 centre, float radiusX, float radiusY, uint color) =>
        canvas.Oval(centre.X, centre.Y, radiusX, radiusY, color);
}
