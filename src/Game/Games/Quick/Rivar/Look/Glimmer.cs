// A spark that runs along a ring from its planet to the golden end, now and then: it shows the way.
namespace Orvel.Games.Quick.Rivar;

/// <summary>Its object is turned to where the first step begins.</summary>
public sealed class Glimmer(Color light, float distance, float delay) : Graphic
{
    private const float Every = 6.5f, Seconds = 2.1f, Length = 40;
    private const int Parts = 20;

    private static readonly SKPaint s_paint = new() { IsAntialias = true, Style = SKPaintStyle.Stroke };

    private float _way = 1;

    /// <summary>Where the planet stands, in degrees from the first step.</summary>
    public float From { get; set; }

    public override float Overflow => 0;

    protected override void OnUpdate() => _way = (float)((Time.Game + Every - delay) % Every) / Seconds;

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        if (_way >= 1)
            return;
        float head = float.Lerp(From, 360, _way * _way * (3 - 2 * _way));
        float part = Math.Min(Length, head - From) / Parts;
        float strength = Math.Min(1, 5 * (1 - _way));
        canvas.Translate(width / 2, height / 2);
        canvas.RotateDegrees(head - 90);
        SKRect circle = SKRect.Inflate(default, distance, distance);
        for (int i = Parts; i > 0; i--)
        {
            float near = 1 - (i - 1f) / Parts;
            (s_paint.StrokeWidth, s_paint.Color) = (3 + 13 * near * near, light.Mix(SKColors.White, near).Fade(strength * near * near));
            canvas.DrawArc(circle, -part * i, part, false, s_paint);
        }
        (s_paint.Style, s_paint.Color) = (SKPaintStyle.Fill, SKColors.White.Fade(strength));
        canvas.DrawCircle(distance, 0, 9, s_paint);
        s_paint.Style = SKPaintStyle.Stroke;
    }
}
