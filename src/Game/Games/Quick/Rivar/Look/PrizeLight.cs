// Highlights the steps on a planet's ring whose gems a collect button would pay out.
namespace Orvel.Games.Quick.Rivar;

public sealed class PrizeLight(float radius) : Graphic
{
    private const float Inset = 7, FrameWidth = 9, FadeSeconds = 0.12f, AfterglowSeconds = 0.6f;

    private static readonly SKPaint s_paint = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round };

    private float _from, _to;

    /// <summary>Highlights the ring between two angles, in degrees clockwise from this object's top. Equal angles hide the highlight.</summary>
    public void Show(float from, float to)
    {
        Tween.Kill(Object);
        // Fade out slowly, while the paid gems fly out of the ring.
        Object.FadeTo(to > from ? 1 : 0, to > from ? FadeSeconds : AfterglowSeconds);
        if (to <= from)
            return;
        _from = from;
        _to = to;
        Invalidate();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        canvas.Translate(width / 2, height / 2);
        canvas.RotateDegrees(_from - 90);
        float halfWidth = Ring.Thickness / 2 - Inset;
        float gap = float.RadiansToDegrees(Inset / radius);
        float sweep = _to - _from - 2 * gap;
        s_paint.StrokeWidth = 2 * halfWidth;
        s_paint.Color = RivarArt.PaleBrass.Fade(0.45f);
        canvas.DrawArc(SKRect.Inflate(default, radius, radius), gap, sweep, useCenter: false, s_paint);
        using var outline = new SKPathBuilder();
        outline.ArcTo(SKRect.Inflate(default, radius + halfWidth, radius + halfWidth), gap, sweep, forceMoveTo: true);
        outline.ArcTo(SKRect.Inflate(default, radius - halfWidth, radius - halfWidth), gap + sweep, -sweep, forceMoveTo: false);
        outline.Close();
        using SKPath frame = outline.Detach();
        foreach ((float thickness, Color color) in (ReadOnlySpan<(float, Color)>)[(FrameWidth + 6, RivarArt.DarkBrown), (FrameWidth, Look.Bright)])
        {
            s_paint.StrokeWidth = thickness;
            s_paint.Color = color;
            canvas.DrawPath(frame, s_paint);
        }
    }
}
