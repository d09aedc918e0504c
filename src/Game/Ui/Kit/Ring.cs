// A ring that fills clockwise from the top, or spins while something loads.
namespace Orvel.Ui.Kit;

public sealed class Ring : RotatingGraphic
{
    private readonly SKPaint _paint = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
    private float _value;

    /// <summary>0 to 1.</summary>
    public float Value { get => _value; set => Set(ref _value, Math.Clamp(value, 0, 1)); }

    /// <summary>The stroke's width; 0 means a seventh of the object's width.</summary>
    public float Thickness { get; init; }

    public Color Track { get; init; } = new(0x8C1A0F52);

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        float thickness = Thickness > 0 ? Thickness : width / 7;
        var area = new SKRect(thickness / 2, thickness / 2, width - thickness / 2, height - thickness / 2);
        _paint.StrokeWidth = thickness;
        _paint.Color = Track;
        canvas.DrawOval(area, _paint);
        if (_value <= 0)
            return;
        _paint.StrokeWidth = 0.72f * thickness;
        _paint.Color = Color;
        if (_value >= 1)
            canvas.DrawOval(area, _paint);
        else
            canvas.DrawArc(area, Angle - 90, 360 * _value, useCenter: false, _paint);
    }

    protected override void OnDestroyed() => _paint.Dispose();
}
