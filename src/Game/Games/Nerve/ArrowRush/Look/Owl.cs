// The owl beside the target, who reacts to each hit.
namespace Orvel.Games.Nerve.ArrowRush;

/// <summary>The object's origin is at the claws.</summary>
public sealed class Owl : Component
{
    private const float FlutterSeconds = 1.1f;
    private const float AwakeSeconds = 3;
    private const float MinFlutterMultiplier = 3;

    /// <summary>
    /// Set by Build, which must create the component; OnUpdate needs all three.
    /// </summary>
    private SceneObject _body = null!, _leftWing = null!, _rightWing = null!;
    private Vector2 _gaze, _targetGaze;
    private float _age;
    /// <summary>
    /// Starts beyond AwakeSeconds, so the owl dozes until the first hit.
    /// </summary>
    private float _sinceHit = 9;
    private float _sinceFlutter = 9;
    private float _lid;

    public static SceneObject Build()
    {
        var owl = new Owl();
        owl._body = new SceneObject("Body").With(
            ShootingRange.Part("owl-body").At(0, 96),
            new SceneObject("Eyes") { Components = { new Painter(owl.PaintEyes) { MaxOverflow = 60 } } }.At(0, 118),
            owl._leftWing = Wing(),
            new SceneObject("Mirror") { Scale = new Vector2(-1, 1) }.With(owl._rightWing = Wing()));
        return new SceneObject("Owl") { Scale = new Vector2(0.9f), Components = { owl } }.With(owl._body);

        static SceneObject Wing()
        {
            SceneObject wing = ShootingRange.Part("owl-wing");
            wing.Pivot = new Vector2(0.66f, 0.9f);
            return wing.At(-58, 92);
        }
    }

    /// <summary>
    /// Every hit wakes the owl and turns its gaze; a multiplier of 3 or more also starts a flutter
    /// and a hoot, unless a flutter is still running.
    /// </summary>
    public void React(Vector2 hit, float multiplier)
    {
        _sinceHit = 0;
        _targetGaze = Vector2.Normalize(hit - Object.WorldPosition);
        if (multiplier < MinFlutterMultiplier || _sinceFlutter < FlutterSeconds)
            return;
        _sinceFlutter = 0;
        Sounds.Play(ArrowRushSounds.Hoot);
    }

    protected override void OnUpdate()
    {
        float seconds = Time.Delta;
        float smoothing = Posing.SmoothingFactor(18);
        _age += seconds;
        _sinceHit += seconds;
        _sinceFlutter += seconds;
        bool isAwake = _sinceHit < AwakeSeconds;
        // Half a sine wave: 0 at take-off, 1 after 0.55 s, and back to 0 at 1.1 s, where Math.Min
        // holds it.
        float up = MathF.Sin(MathF.PI * Math.Min(1, _sinceFlutter / FlutterSeconds));
        // A fast dying wobble that peaks near 0.6 about 0.06 s after the hit.
        float startle = MathF.Exp(-8 * _sinceHit) * MathF.Sin(22 * _sinceHit);
        Vector2 dozingGaze = new(_age % 6 < 4 ? -0.8f : 0, -0.2f);
        _gaze = Vector2.Lerp(_gaze, isAwake ? _targetGaze : dozingGaze, smoothing);
        bool isBlinking = _age % 4.3f < 0.18f;
        float openLid = isAwake ? 0 : 0.36f;
        // A blink aims past 1, fully closed, because easing covers only part of the way in its
        // 0.18 s.
        _lid = float.Lerp(_lid, isBlinking ? 1.1f : openLid, smoothing);
        _body.Position = new Vector2(0, 70 * up);
        _body.Scale = new Vector2(1 - 0.06f * startle, 1 + 0.1f * startle + 0.012f * MathF.Sin(1.7f * _age));
        _body.Rotation = -5 * _gaze.X;
        // Opens fully once up passes 1/3 and folds before landing; in between the angle beats
        // between 40 and 120 degrees.
        _leftWing.Rotation = -Math.Min(1, 3 * up) * (80 + 40 * MathF.Sin(30 * _sinceFlutter));
        _rightWing.Rotation = _leftWing.Rotation;
    }

    private void PaintEyes(SKCanvas canvas, float width, float height)
    {
        Pair(0, 0, 24, 0xFF261C48);
        Pair(0, 0, 20, 0xFFFFC22E);
        // Gaze has y up and the canvas y down, hence the minus.
        Pair(7 * _gaze.X, -7 * _gaze.Y, 12, 0xFF1A1030);
        Pair(7 * _gaze.X - 4, -7 * _gaze.Y - 4, 4, 0xFFFFFFFF);
        // The clip stays on to the end, so the lids come last: 0 shows none, 0.36 covers down to
        // about -7, and 1 reaches 22, past their radius of 21.
        canvas.ClipRect(new SKRect(-60, -24, 60, -24 + 46 * _lid));
        Pair(0, 0, 21, 0xFF8A7CB4);

        void Pair(float x, float y, float radius, uint color)
        {
            canvas.Disc(x - 28, y, radius, new(color));
            canvas.Disc(x + 28, y, radius, new(color));
        }
    }
}
