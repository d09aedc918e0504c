// Effects that mark a growing bubble, such as a pulsing glow.
namespace Orvel.Games.Quick.ZezoveRevoved;

/// <summary>
/// Adds a pulsing glow behind a bubble, and a sweeping shine and sparkles above it. The owner
/// places Behind and Above around the bubble's body, then calls Play to start and FadeOut or Stop
/// to end. Every pose is computed from one clock, _time, which OnUpdate advances only while Above
/// is active. Both layers share one opacity, driven by a single tween.
/// </summary>
public sealed class GrowingBubbleFx : Component
{
    private const float GlowPulseDuration = 0.9f, GlowPulseScale = 1.06f, GlowMinAlpha = 0.45f, GlowMaxAlpha = 0.75f;
    private const float ShineSweepDuration = 0.6f, ShineInterval = 2.2f, SparkleDuration = 0.6f, SparkleInterval = 1.6f;
    private const float FadeInDuration = 0.3f, FadeOutDuration = 0.15f, UrgentTimeScale = 2.5f;

    private readonly SceneObject _glow = ReefArt.Halo(1.9f * Bubble.Diameter);
    private readonly SceneObject _shine = new("Shine")
    {
        Size = new Vector2(46, 260),
        Rotation = -25,
        Components = { new Image(ReefArt.Band) { KeepAspect = false } },
    };

    private readonly SceneObject[] _sparkles = [Sparkle(62, 60, 1), Sparkle(-74, -30, 0.75f), Sparkle(44, -70, 0.6f), Sparkle(-40, 78, 0.7f)];
    private readonly SceneObject _mask;
    private float _time, _speed;

    public GrowingBubbleFx()
    {
        // The clip radius is half the mask's size, which makes the mask a circle 6 units inside
        // the bubble's edge.
        _mask = new SceneObject("Mask") { Size = new Vector2(Bubble.Diameter - 12), Clip = true, ClipRadius = Bubble.Diameter / 2 - 6 }.With(_shine);
        Behind = new SceneObject("Glow") { Active = false, Alpha = 0 }.With(_glow);
        Above = new SceneObject("Glitter") { Active = false, Alpha = 0 }.With(_mask).With(_sparkles);
    }

    public SceneObject Behind { get; }
    public SceneObject Above { get; }

    public void Play(Color color)
    {
        // Ends a fade that is still running and sets the opacity to zero, from which the new fade
        // starts.
        Stop();
        _time = 0;
        _speed = 1;
        _glow.Require<Image>().Color = color;
        Behind.Active = Above.Active = true;
        // Poses at once, so that no frame shows the pose of the previous run.
        Pose();
        Fade(1, FadeInDuration);
    }

    public void FadeOut()
    {
        if (Above.Active)
            Fade(0, FadeOutDuration).Done(Stop);
    }

    public void Stop()
    {
        Tween.Kill(this);
        Behind.Alpha = Above.Alpha = 0;
        Behind.Active = Above.Active = false;
    }

    /// <summary>Speeds up all effects, because the bubble is about to escape.</summary>
    public void SetUrgent() => _speed = UrgentTimeScale;

    protected override void OnUpdate()
    {
        if (!Above.Active)
            return;
        // Scaling the step rather than the total keeps the effects from jumping when the speed
        // changes.
        _time += _speed * Time.Delta;
        Pose();
    }

    private static SceneObject Sparkle(float x, float y, float scale) => ReefArt.Part("sparkle", scale).At(x, y);

    /// <summary>
    /// Runs from 0 to 1 and back as the share goes from 0 to 2, so a full glow pulse takes 1.8
    /// seconds.
    /// </summary>
    private static float Swing(float share) => 0.5f - 0.5f * MathF.Cos(MathF.PI * share);

    private Tween Fade(float to, float seconds)
    {
        Tween.Kill(this);
        // Starts at the current opacity, so fading out during a fade-in is smooth.
        return Tween.Value(Above.Alpha, to, seconds, alpha => Behind.Alpha = Above.Alpha = alpha).For(this);
    }

    private void Pose()
    {
        float pulse = Swing(_time / GlowPulseDuration);
        _glow.Scale = new Vector2(float.Lerp(1, GlowPulseScale, pulse));
        _glow.Alpha = float.Lerp(GlowMinAlpha, GlowMaxAlpha, pulse);

        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(_shine.Rotation));
        // Half the tilted band's width plus half the mask's: at this distance the band is just
        // outside the mask.
        float travel = (Math.Abs(cos) * _shine.Width + Math.Abs(sin) * _shine.Height + _mask.Width) / 2;
        // Between 0 and 1 only from 1.1 to 1.7 seconds of each 2.8-second cycle; the mask is
        // hidden otherwise.
        float sweep = (_time % (ShineInterval + ShineSweepDuration) - ShineInterval / 2) / ShineSweepDuration;
        _mask.Active = sweep is > 0 and < 1;
        _shine.Position = new Vector2(travel * (2 * Swing(sweep) - 1), 0);

        for (int i = 0; i < _sparkles.Length; i++)
        {
            float cycle = SparkleInterval + SparkleDuration;
            float pause = cycle * i / _sparkles.Length;
            // Sparkles wait 0, 0.55, 1.1 and 1.65 seconds and repeat after 2.2 seconds plus their
            // wait, so they drift out of step. A share of 0 or 1 gives a scale of zero.
            float share = Math.Clamp((_time % (pause + cycle) - pause) / SparkleDuration, 0, 1);
            _sparkles[i].Rotation = 45 * share;
            _sparkles[i].Scale = new Vector2(share < 0.4f ? Ease.OutBack.At(share / 0.4f) : 1 - Ease.InSine.At((share - 0.4f) / 0.6f));
        }
    }
}
