// The light that a planet draws along its ring like a comet: a thread from the first step on, which widens towards the planet.
namespace Orvel.Games.Quick.Rivar;

/// <summary>Its object is turned to where the first step begins.</summary>
public sealed class Trail : Image
{
    private const float Thread = 9, DegreesPerPoint = 5;

    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    private readonly float _distance;
    private readonly SKShader _body, _core;
    private SKPath? _shape;
    private float _sweep;

    public Trail(ElementType planet, float radius)
    {
        _distance = radius - Ring.Thickness / 2;
        Color color = RivarArt.ColorOf(planet), light = RivarArt.LightOf(planet);
        // The planet rides at the right, where the colours of a sweep begin and end.
        _body = SKShader.CreateSweepGradient(default, [color.Fade(0.7f), color.Fade(0.75f), color.Fade(0.95f), light], [0, 0.7f, 0.92f, 1]);
        _core = SKShader.CreateSweepGradient(default, [light.Fade(0.8f), light.Fade(0.8f), light, SKColors.White], [0, 0.7f, 0.92f, 1]);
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
        if (_shape == null || sweep != _sweep)
            BuildShape(sweep);
        s_paint.Shader = _body;
        canvas.DrawPath(_shape, s_paint);
        (s_paint.Shader, s_paint.Style, s_paint.StrokeWidth) = (_core, SKPaintStyle.Stroke, Thread);
        canvas.DrawArc(SKRect.Inflate(default, _distance, _distance), -sweep, sweep, false, s_paint);
        (s_paint.Shader, s_paint.Style) = (null, SKPaintStyle.Fill);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _body.Dispose();
        _core.Dispose();
        _shape?.Dispose();
    }

    // Out along the outer edge and back along the inner one.
    private void BuildShape(float sweep)
    {
        _sweep = sweep;
        _shape?.Dispose();
        using var path = new SKPathBuilder();
        int points = Math.Max(2, (int)(sweep / DegreesPerPoint));
        for (int i = -points; i <= points; i++)
        {
            float behind = sweep * Math.Abs(i) / points, half = Thread + (Ring.Thickness / 2 - 5 - Thread) * MathF.Exp(-behind / 26);
            (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(-behind));
            float distance = _distance + (i < 0 ? half : -half);
            if (i == -points)
                path.MoveTo(cos * distance, sin * distance);
            else
                path.LineTo(cos * distance, sin * distance);
        }
        path.Close();
        _shape = path.Detach();
    }
}
