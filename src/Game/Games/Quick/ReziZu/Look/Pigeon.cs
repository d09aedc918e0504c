// A pigeon that pecks at the ground and reacts to each toss.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Quick.ReziZu.Square;

namespace Orvel.Games.Quick.ReziZu;

/// <summary>
/// Animates one pigeon by moving the objects that Build has put together. Head and wing are pinned
/// to the body and so follow its hops and tilt, while the shadow is the body's sibling and stays on
/// the ground. OnUpdate turns Mood into targets for nod and height, and eases towards them.
/// </summary>
public sealed class Pigeon(SceneObject body, SceneObject head, SceneObject wing, float time) : Component
{
    private static readonly Picture s_shadow = Art.Light("rezi-zu-shadow", [0, 0.6f, 1], 0x504A3B1E, 0x404A3B1E, 0x004A3B1E);

    private float _time = time, _height, _nod;

    public Mood Mood { get; set; }

    /// <param name="scale">Negative to face left.</param>
    /// <param name="time">Start of the pecking cycle in seconds, different for each pigeon.</param>
    public static SceneObject Build(float scale, float time)
    {
        SceneObject body = Part("pigeon");
        SceneObject head = Part("pigeon-head");
        SceneObject wing = Part("pigeon-wing");
        body.Pivot = new Vector2(0.6f, 0);
        head.Pivot = new Vector2(0.38f, 0.15f);
        wing.Pivot = new Vector2(0.85f, 0.55f);
        SceneObject shadow = new SceneObject("Shadow") { Size = new Vector2(150, 26) }.At(-4, 2).With(new Image(s_shadow) { KeepAspect = false });
        body.With(head.Pin(0.6f, 0, 28, 88), wing.Pin(0.6f, 0, 14, 58));
        // Only the horizontal scale keeps its sign: -1.15 gives (-1.15, 1.15), a mirrored but
        // upright bird.
        return new SceneObject("Pigeon") { Scale = new Vector2(scale, Math.Abs(scale)) }.With(shadow, body).With(new Pigeon(body, head, wing, time));
    }

    protected override void OnUpdate()
    {
        _time = (_time + Time.Delta) % 3600;
        float smoothing = SmoothingFactor(14);
        float cycle = _time % 4.6f;
        // The sine passes through two half-waves in 0.9 seconds, which makes two pecks, then the
        // bird rests until 4.6.
        float peck = cycle < 0.9f ? Math.Abs(MathF.Sin(cycle / 0.45f * MathF.PI)) : 0;
        _nod += smoothing * (Mood switch { Mood.Calm => -48 * peck, Mood.Sad => -40, _ => 14 } - _nod);
        _height += 0.4f * smoothing * ((Mood == Mood.Glad ? 90 + 16 * MathF.Sin(6 * _time) : 0) - _height);
        body.Position = new Vector2(0, _height);
        body.Rotation = MathF.Round(0.55f * _nod, 1);
        head.Rotation = MathF.Round(0.6f * _nod, 1);
        // The height also decides on the way down, so the wing keeps beating after Glad ends,
        // until the bird is almost on the ground.
        wing.Rotation = _height > 6 ? -45 + 45 * MathF.Sin(34 * _time) : 0;
    }
}
