// The picture of Rivar among the other games: the astronomer before his instrument, made of the game's own parts.
using Orvel.Ui.Layout;
using static Orvel.Games.Quick.Rivar.RivarArt;

namespace Orvel.Games.Quick.Rivar;

internal static class RivarPoster
{
    private const float Width = 800, Height = 1000;

    public static Picture Picture { get; } = Art.Poster("rivar-poster", Width, Height, static canvas =>
    {
        canvas.Scale(0.74f);
        Observatory.PaintHall(canvas, Width / 0.74f, Height / 0.74f, 960);
        canvas.Translate(540, 580);
        canvas.Stand("stand", 0, 600);
        PaintInstrument(canvas);
        canvas.Translate(-300, 660);
        canvas.Scale(1.5f);
        canvas.Stand("tortoise-shell", -12, -14);
        canvas.Stand("tortoise-head", 18, -128);
        canvas.Stand("face-glad", 18, -128);
        canvas.Stand("tortoise-body", 4, 4);
        canvas.Stand("tortoise-wave", -55, -60);
        canvas.Stand("tortoise-hat", 4, -242);
        canvas.RotateDegrees(-24, 50, -126);
        canvas.Stand("tortoise-arm", 114, -90);
    });

    private static void PaintInstrument(SKCanvas canvas)
    {
        canvas.Stand(Dial.Frame, 0, Dial.Radius);
        canvas.Stand("black-hole", 0, 130, 1.02f);
        canvas.Stand(Dial.Glass, 0, Dial.Glass.Size.Y / 2);
        float[] angles = [300, 120, 60];
        for (int i = 0; i < angles.Length; i++)
        {
            PaintRing(canvas, TwistRules.Planets[i], Dial.RingRadius(i), angles[i]);
            for (int step = 0; step < 6; step++)
            {
                canvas.Stand("divider", 0, Ring.Thickness - Dial.RingRadius(i));
                canvas.RotateDegrees(60);
            }
        }
        foreach ((int i, float angle) in angles.Index())
        {
            Vector2 at = CircularLayoutUtils.GetAnchoredPosition(angle, Dial.RingRadius(i) - Ring.Thickness / 2);
            canvas.Stand(Picture.Named(PictureOf(TwistRules.Planets[i])), at.X, 110 - at.Y, 0.86f);
        }
    }

    private static void PaintRing(SKCanvas canvas, ElementType planet, float radius, float angle)
    {
        canvas.Stand(Dial.Track(planet, radius), 0, radius);
        using SKPath reached = Art.Polygon([(0, 0), .. Enumerable.Range(0, 5).Select(i => CircularLayoutUtils.GetAnchoredPosition(angle * i / 4, 2 * radius)).Select(static at => (at.X, -at.Y))]);
        canvas.Save();
        canvas.ClipPath(reached);
        canvas.Stand(Dial.Fill(planet, radius), 0, radius);
        canvas.Restore();
    }
}
