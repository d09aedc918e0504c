// Frames the steps of a ring that a gold button would pay.
namespace Orvel.Games.Quick.Rivar;

/// <summary>Its object is turned to where the first step begins.</summary>
public sealed class PrizeLight(float distance) : Graphic
{
    private const float Inset = 7, FrameWidth = 9, FadeSeconds = 0.12f, AfterglowSeconds = 0.6f;

    private static readonly SKPaint s_paint = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round };

    private float _from, _to;

    /// <summary>From one angle to another, in degrees from the first step; equal ones put it out.</summary>
    public void Show(float from, float to)
    {
        Tween.Kill(Object);
        // What a button has just paid still glows while its gems fly.
        Object.FadeTo(to > from ? 1 : 0, to > from ? FadeSeconds : AfterglowSeconds);
        if (to <= from)
            return;
        (_from, _to) = (from, to);
        Changed();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        canvas.Translate(width / 2, height / 2);
        canvas.RotateDegrees(_from - 90);
        float half = Ring.Thickness / 2 - Inset;
        float gap = float.RadiansToDegrees(Inset / distance);
        float sweep = _to - _from - 2 * gap;
        (s_paint.StrokeWidth, s_paint.Color) = (2 * half, RivarArt.PaleBrass.Fade(0.45f));
        canvas.DrawArc(SKRect.Inflate(default, distance, distance), gap, sweep, false, s_paint);
        using var way = new SKPathBuilder();
        way.ArcTo(SKRect.Inflate(default, distance + half, distance + half), gap, sweep, true);
        way.ArcTo(SKRect.Inflate(default, distance - half, distance - half), gap + sweep, -sweep, false);
        way.Close();
        using SKPath frame = way.Detach();
        foreach ((float thickness, Color color) in (ReadOnlySpan<(float, Color)>)[(FrameWidth + 6, RivarArt.Edge), (FrameWidth, Look.Bright)])
        {
            (s_paint.StrokeWidth, s_paint.Color) = (thickness, color);
            canvas.DrawPath(frame, s_paint);
        }
    }
}
