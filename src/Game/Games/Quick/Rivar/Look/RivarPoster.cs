// Picture of Rivar for the list of games: the astronomer and the reel.
using Orvel.Ui.Layout;
using static Orvel.Games.Quick.Rivar.RivarArt;

namespace Orvel.Games.Quick.Rivar;

/// <summary>
/// Paints in layers from back to front: the hall, the stand, the instrument, then the tortoise. The
/// moves, scales and turns of the canvas add up, so each position is relative to the transforms
/// before it, and changing one shifts all that is painted after it.
/// </summary>
internal static class RivarPoster
{
    private const float Width = 800, Height = 1000;

    public static Picture Picture { get; } = Art.Poster("rivar-poster", Width, Height, static canvas =>
    {
        // The hall's size is divided by this same factor, giving about 1081 by 1351, so that it
        // still fills 800 by 1000 once scaled.
        canvas.Scale(0.74f);
        Observatory.PaintHall(canvas, Width / 0.74f, Height / 0.74f, 960);
        canvas.Translate(540, 580);
        canvas.DrawStanding("stand", 0, 600);
        PaintInstrument(canvas);
        canvas.Translate(-300, 660);
        canvas.Scale(1.5f);
        canvas.DrawStanding("tortoise-shell", -12, -14);
        canvas.DrawStanding("tortoise-head", 18, -128);
        canvas.DrawStanding("face-glad", 18, -128);
        canvas.DrawStanding("tortoise-body", 4, 4);
        canvas.DrawStanding("tortoise-wave", -55, -60);
        canvas.DrawStanding("tortoise-hat", 4, -242);
        // Turns only the arm, because everything else is already painted.
        canvas.RotateDegrees(-24, 50, -126);
        canvas.DrawStanding("tortoise-arm", 114, -90);
    });

    private static void PaintInstrument(SKCanvas canvas)
    {
        canvas.DrawStanding(Dial.Frame, 0, Dial.Radius);
        canvas.DrawStanding("black-hole", 0, 188, 1.48f);
        canvas.DrawStanding(Dial.Glass, 0, Dial.Glass.Size.Y / 2);
        RingStep[] steps = [.. Enumerable.Repeat(new RingStep(), 5), new RingStep(RingStepType.InstantReward, 0)];
        // Steps reached by the planets, in the order of TwistRules.Planets, so it needs an entry
        // for each of them.
        int[] reached = [4, 2, 1];
        foreach ((int i, ElementType planet) in TwistRules.Planets.Index())
            PaintRing(canvas, planet, Dial.RingRadius(i), steps, reached[i]);
        // A second loop, so that no ring is painted over a planet.
        foreach ((int i, ElementType planet) in TwistRules.Planets.Index())
        {
            // One of six steps spans 60 degrees: the first planet, at step 4, is 240 degrees past
            // the start of its ring.
            float angle = 60 * reached[i] + Dial.StartAngleOf(planet, 6);
            Vector2 position = CircularLayoutUtils.GetAnchoredPosition(angle, Dial.RingRadius(i) - Ring.Thickness / 2);
            canvas.DrawStanding(DrawingOf(planet, Mood.Glad), position.X, 96 - position.Y, 0.76f);
        }
    }

    private static void PaintRing(SKCanvas canvas, ElementType planet, float radius, RingStep[] steps, int reached)
    {
        Dial.PaintTrack(canvas, planet, radius, steps);
        // PaintAround leaves the canvas turned, which would tilt the next ring without this save.
        canvas.Save();
        canvas.RotateDegrees(Dial.StartAngleOf(planet, steps.Length));
        new Trail(planet, radius).PaintAround(canvas, 360f * reached / steps.Length);
        canvas.Restore();
    }
}
