// A spark that shows in which direction a planet moves.
namespace Orvel.Games.Quick.Rivar;

/// <summary>
/// Paints a spark that repeatedly runs clockwise along a circle, from the angle From to the top,
/// with a tail that thins out behind it. OnUpdate derives the progress from the game clock alone,
/// so no state builds up between rounds, and Paint draws only while it is below 1. With a delay of
/// 1 the spark starts at second 1, is gone at 3.1 and starts again at 7.5.
/// </summary>
public sealed class Glimmer(Color light, float radius, float delay) : Graphic
{
    private const float Every = 6.5f, Seconds = 2.1f, Length = 40;
    private const int Segments = 20;

    private static readonly SKPaint s_paint = new() { IsAntialias = true, Style = SKPaintStyle.Stroke };

    private float _progress = 1;

    /// <summary>Angle of the planet, where the spark starts, in degrees clockwise from the top of this object.</summary>
    public float From { get; set; }

    public override float Overflow => 0;

    protected override void OnUpdate() => _progress = (float)((Time.Game + Every - delay) % Every) / Seconds;

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        if (_progress >= 1)
            return;
        float head = float.Lerp(From, 360, _progress * _progress * (3 - 2 * _progress));
        // The tail is never longer than the way covered, so it grows out of the planet at the
        // start.
        float segment = Math.Min(Length, head - From) / Segments;
        float strength = Math.Min(1, 5 * (1 - _progress));
        canvas.Translate(width / 2, height / 2);
        // Skia measures angles from the right, hence the 90 degrees; afterwards the head lies at
        // angle 0 and the tail at negative angles.
        canvas.RotateDegrees(head - 90);
        SKRect circle = SKRect.Inflate(default, radius, radius);
        for (int i = Segments; i > 0; i--)
        {
            float near = 1 - (i - 1f) / Segments;
            s_paint.StrokeWidth = 3 + 13 * near * near;
            s_paint.Color = light.Mix(SKColors.White, near).Fade(strength * near * near);
            canvas.DrawArc(circle, -segment * i, segment, useCenter: false, s_paint);
        }
        s_paint.Style = SKPaintStyle.Fill;
        s_paint.Color = SKColors.White.Fade(strength);
        canvas.DrawCircle(radius, 0, 9, s_paint);
        // The paint is shared by all instances and must be left on Stroke, or the next arcs would
        // be filled.
        s_paint.Style = SKPaintStyle.Stroke;
    }
}
