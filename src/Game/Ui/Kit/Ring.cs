// A ring that fills clockwise from the top, or turns while one waits.
namespace Orvel.Ui.Kit;

public sealed class Ring : Turning
{
    private readonly SKPaint _paint = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
    private float _value;

    /// <summary>From 0 to 1.</summary>
    public float Value { get => _value; set => Set(ref _value, Math.Clamp(value, 0, 1)); }

    /// <summary>The ring's own width; a seventh of the object with 0.</summary>
    public float Thickness { get; init; }

    public Color Track { get; init; } = new(0x8C1A0F52);

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        float thick = Thickness > 0 ? Thickness : width / 7;
        var area = new SKRect(thick / 2, thick / 2, width - thick / 2, height - thick / 2);
        _paint.StrokeWidth = thick;
        _paint.Color = Track;
        canvas.DrawOval(area, _paint);
        if (_value <= 0)
            return;
        _paint.StrokeWidth = 0.72f * thick;
        _paint.Color = Color;
        if (_value >= 1)
            canvas.DrawOval(area, _paint);
        else
            canvas.DrawArc(area, Turn - 90, 360 * _value, false, _paint);
    }

    protected override void OnDestroyed() => _paint.Dispose();
}
