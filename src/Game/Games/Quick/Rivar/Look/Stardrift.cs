// Drifting stars, which race while the hyper drive booster is active.
using static Orvel.Engine.Animation.Posing;

namespace Orvel.Games.Quick.Rivar;

/// <summary>
/// A star has no state of its own: Paint works out its place from its number and the distance
/// travelled. IsFast changes only the target speed, which OnUpdate approaches gradually.
/// </summary>
public sealed class Stardrift : Graphic
{
    private const int Count = 90;
    private const float Slow = 0.03f, Fast = 0.9f;

    private float _travelled, _speed = Slow;

    public bool IsFast { get; set; }

    public static SceneObject Build() => new("Stardrift") { Size = new Vector2(2 * Dial.Radius), Components = { new Stardrift() } };

    protected override void OnUpdate()
    {
        _speed += ((IsFast ? Fast : Slow) - _speed) * SmoothingFactor(3);
        // Adding up the distance keeps the stars from jumping when the speed changes.
        _travelled += _speed * Time.Delta;
        Invalidate();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        canvas.Translate(width / 2, height / 2);
        for (int star = 0; star < Count; star++)
        {
            float depth = star * 0.618f % 1;
            // Wraps from the rim back to the lens; stars with more depth move faster.
            float way = (star * 0.7549f + _travelled * (0.6f + 0.8f * depth)) % 1;
            float from = Dial.LensRadius + 30 + (Dial.Radius - Dial.LensRadius - 62) * way * way;
            // At speed 0.03 the middle term is 0, leaving a dot 0.1 long; at 0.9 the streak grows
            // to 120 near the rim.
            float to = Math.Min(Dial.Radius - 30, from + 150 * way * Math.Max(0, _speed - 0.1f) + 0.1f);
            // Fades in over the first fifth of the way and out over the last sixth, which hides
            // the wrap.
            float light = Math.Min(1, 5 * way) * Math.Min(1, 6 * (1 - way));
            (float sin, float cos) = MathF.SinCos(2.4f * star);
            Color color = (IsFast ? RivarArt.Drive.Mix(SKColors.White, depth) : SKColors.White).Fade(light * (0.45f + 0.5f * depth));
            canvas.Line(cos * from, sin * from, cos * to, sin * to, color, (2.4f + 4.2f * depth) * (0.5f + 0.5f * way));
        }
    }
}
