// The light that a planet draws along its ring like a comet: a thread from the first step on, which flares up behind the planet.
namespace Orvel.Games.Quick.Rivar;

/// <summary>Its object is turned to where the first step begins.</summary>
public sealed class Trail : Image
{
    private const float Thread = 8, Edge = 2.4f, FlareLength = 96, DegreesPerPoint = 6;

    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    private readonly float _distance;
    private readonly Color _color, _light;
    private readonly SKShader _flare;
    private SKPath? _shape;
    private float _shapeLength;

    public Trail(ElementType planet, float radius)
    {
        _distance = radius - Ring.Thickness / 2;
        (_color, _light) = (RivarArt.ColorOf(planet), RivarArt.LightOf(planet));
        // The planet rides at the right, where the colours of a sweep begin and end.
        _flare = SKShader.CreateSweepGradient(default, [_color.Fade(0), _color.Fade(0), _color.Fade(0.8f), _light, SKColors.White], [0, 1 - FlareLength / 360, 0.87f, 0.96f, 1]);
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        canvas.Translate(width / 2, height / 2);
        PaintAround(canvas, 360 * FillAmount);
    }

    /// <summary>Around the origin, from the top as far as the planet has come.</summary>
    public void PaintAround(SKCanvas canvas, float sweep)
    {
        if (sweep <= 0)
            return;
        canvas.RotateDegrees(sweep - 90);
        SKRect way = SKRect.Inflate(default, _distance, _distance);
        s_paint.Style = SKPaintStyle.Stroke;
        // A sweep of colours over the whole length would take ten times as long.
        foreach ((float thickness, Color color) in (ReadOnlySpan<(float, Color)>)[(Edge * Thread, _color.Fade(0.75f)), (Thread, _light)])
        {
            (s_paint.StrokeWidth, s_paint.Color) = (thickness, color);
            canvas.DrawArc(way, -sweep, sweep, false, s_paint);
        }
        s_paint.Style = SKPaintStyle.Fill;
        s_paint.Shader = _flare;
        s_paint.Color = SKColors.White;
        canvas.DrawPath(GetFlare(Math.Min(sweep, FlareLength)), s_paint);
        s_paint.Shader = null;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _flare.Dispose();
        _shape?.Dispose();
    }

    // Away from the planet along the inner edge and back along the outer one.
    private SKPath GetFlare(float length)
    {
        if (_shape != null && length == _shapeLength)
            return _shape;
        _shapeLength = length;
        _shape?.Dispose();
        using var path = new SKPathBuilder();
        int points = Math.Max(2, (int)(length / DegreesPerPoint));
        for (int i = -points; i <= points; i++)
        {
            float behind = length * (1 - Math.Abs(i) / (float)points);
            float half = Thread / 2 + (Ring.Thickness / 2 - 5) * MathF.Exp(-behind / 26);
            (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(-behind));
            float distance = _distance + (i < 0 ? -half : half);
            if (i == -points)
                path.MoveTo(cos * distance, sin * distance);
            else
                path.LineTo(cos * distance, sin * distance);
        }
        path.Close();
        return _shape = path.Detach();
    }
}
