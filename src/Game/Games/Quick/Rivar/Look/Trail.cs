// The line of light behind a planet, which shows how far it has come on its ring.
namespace Orvel.Games.Quick.Rivar;

/// <summary>Draws an arc from the top of this object, where the planet's ring begins, clockwise to the planet.</summary>
public sealed class Trail : Image
{
    private const float Thread = 8, OutlineFactor = 2.4f, FlareLength = 96, DegreesPerPoint = 6;

    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    private readonly float _middleRadius;
    private readonly Color _color, _light;
    private readonly SKShader _flare;
    private SKPath? _shape;
    private float _shapeLength;

    public Trail(ElementType planet, float radius)
    {
        _middleRadius = radius - Ring.Thickness / 2;
        _color = RivarArt.ColorOf(planet);
        _light = RivarArt.LightOf(planet);
        // A sweep gradient ends at the right, and PaintAround turns the canvas so that the planet is there.
        _flare = SKShader.CreateSweepGradient(
            default,
            [_color.Fade(0), _color.Fade(0), _color.Fade(0.8f), _light, SKColors.White],
            [0, 1 - FlareLength / 360, 0.87f, 0.96f, 1]);
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        canvas.Translate(width / 2, height / 2);
        PaintAround(canvas, 360 * FillAmount);
    }

    /// <summary>Paints the trail clockwise from the top to the planet.</summary>
    /// <param name="sweep">The planet's angle, in degrees.</param>
    public void PaintAround(SKCanvas canvas, float sweep)
    {
        if (sweep <= 0)
            return;
        canvas.RotateDegrees(sweep - 90);
        SKRect circle = SKRect.Inflate(default, _middleRadius, _middleRadius);
        s_paint.Style = SKPaintStyle.Stroke;
        // Most of the trail is plain, because a gradient takes ten times as long.
        foreach ((float thickness, Color color) in (ReadOnlySpan<(float, Color)>)[(OutlineFactor * Thread, _color.Fade(0.75f)), (Thread, _light)])
        {
            s_paint.StrokeWidth = thickness;
            s_paint.Color = color;
            canvas.DrawArc(circle, -sweep, sweep, useCenter: false, s_paint);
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

    // Outline of the trail's end next to the planet, where it widens.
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
            float halfWidth = Thread / 2 + (Ring.Thickness / 2 - 5) * MathF.Exp(-behind / 26);
            (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(-behind));
            float distance = _middleRadius + (i < 0 ? -halfWidth : halfWidth);
            if (i == -points)
                path.MoveTo(cos * distance, sin * distance);
            else
                path.LineTo(cos * distance, sin * distance);
        }
        path.Close();
        return _shape = path.Detach();
    }
}
