// The body of a speech bubble: light, rounded, with a point towards what it speaks of.
namespace Orvel.Ui.Kit;

/// <summary>
/// Draws one outline three times per paint: as a shifted translucent shadow, as a gradient fill and
/// as a border. The outline and gradient are kept between paints and rebuilt only when the size,
/// the point or its direction has changed.
/// </summary>
public sealed class BubbleBody : Graphic
{
    private const float PointHeight = 30, PointHalf = 30, Radius = 34;

    private readonly SKPaint _paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
    private SKPath? _path;
    private SKShader? _shades;
    /// <summary>
    /// The inputs `_path` and `_shades` were built from. Anything new that `Shape` depends on must
    /// be added here, or an outdated outline stays in use.
    /// </summary>
    private (float, float, float, bool) _made;
    private float _point = 100;
    private bool _pointsUp;

    /// <summary>From the left edge.</summary>
    public float Point { get => _point; set => Set(ref _point, value); }

    public bool PointsUp { get => _pointsUp; set => Set(ref _pointsUp, value); }

    /// <summary>
    /// The point reaches 30 past the body, the shadow is shifted by 8 and half the border adds 2.5,
    /// so 40.5 of these 46 are used.
    /// </summary>
    public override float Overflow => PointHeight + 16;

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        if (_path == null || _made != (width, height, _point, _pointsUp))
        {
            _path?.Dispose();
            _shades?.Dispose();
            _path = Shape(width, height);
            _shades = SKShader.CreateLinearGradient(default, new SKPoint(0, height), [SKColors.White, new Color(0xFFE4DCFF)], SKShaderTileMode.Clamp);
            _made = (width, height, _point, _pointsUp);
        }
        canvas.Save();
        canvas.Translate(0, 8);
        _paint.Shader = null;
        // The paint is reused, and the previous call left it set to stroke.
        _paint.Style = SKPaintStyle.Fill;
        _paint.Color = new Color(0x590A0430);
        canvas.DrawPath(_path, _paint);
        canvas.Restore();
        // The paint's alpha also applies to a shader, so the shadow's translucent colour would
        // make the gradient translucent too.
        _paint.Color = SKColors.White;
        _paint.Shader = _shades;
        canvas.DrawPath(_path, _paint);
        _paint.Shader = null;
        _paint.Style = SKPaintStyle.Stroke;
        _paint.StrokeWidth = 5;
        _paint.Color = new Color(0xFF8F72FF);
        canvas.DrawPath(_path, _paint);
    }

    protected override void OnDestroyed()
    {
        _path?.Dispose();
        _shades?.Dispose();
        _paint.Dispose();
    }

    private SKPath Shape(float width, float height)
    {
        // Keeps the base of the point off the rounded corners: at width 300, `at` stays within 64
        // to 236, so a point of 280 moves to 236. The width must be at least 128, because
        // `Math.Clamp` throws when the minimum exceeds the maximum.
        float at = Math.Clamp(_point, Radius + PointHalf, width - Radius - PointHalf), edge = _pointsUp ? 0 : height, tip = _pointsUp ? -PointHeight : height + PointHeight;
        using var body = new SKPathBuilder();
        body.AddRoundRect(new SKRoundRect(new SKRect(0, 0, width, height), Radius));
        using var point = new SKPathBuilder();
        // The base starts 4 inside the body, so that the two shapes overlap and the union has no
        // border line between them.
        float inside = _pointsUp ? 4 : -4;
        point.MoveTo(at - PointHalf, edge + inside);
        point.LineTo(at, tip);
        point.LineTo(at + PointHalf, edge + inside);
        point.Close();
        using SKPath one = body.Detach(), two = point.Detach();
        return one.Op(two, SKPathOp.Union);
    }
}
