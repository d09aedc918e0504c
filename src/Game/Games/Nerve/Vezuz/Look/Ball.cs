// The rubber ball, with a happy or sad face after its flight.
namespace Orvel.Games.Nerve.Vezuz;

/// <summary>
/// Shows the ball and plays its five named states, each a function of the state's progress from 0
/// to 1. SetTrigger hands a name to the animator, whose states call Pose, directly or through Rest,
/// and Pose alone changes face, scale, position and rotation.
/// </summary>
internal sealed class Ball : Component
{
    public const float Radius = 88, SqueezeDuration = 0.1f;

    private readonly SceneObject _body = VezuzArt.Part("ball");
    private readonly Image _face = new(VezuzArt.Of("face-calm"));
    private readonly Picture _calm = VezuzArt.Of("face-calm");
    private readonly Picture _shut = VezuzArt.Of("face-shut");
    private readonly Picture _amazed = VezuzArt.Of("face-amazed");
    private readonly Picture _glad = VezuzArt.Of("face-glad");
    private readonly Picture _sad = VezuzArt.Of("face-sad");
    private readonly PoseAnimator _animator;

    /// <summary>
    /// Win ends unstretched after one full turn, so the ball is upright again; Lose stays slightly
    /// flattened and tilted.
    /// </summary>
    private Ball() => _animator = new PoseAnimator
    {
        States =
        [
            new("Idle", 3.2f, Rest) { Loops = true },
            new("Squeeze", SqueezeDuration, t => Pose(_shut, -0.2f * Ease.OutSine.At(t), 0)),
            new("Fly", 1.1f, t => Pose(_amazed, 0.22f * (1 - t) * (1 - t), 0)),
            new("Win", 0.6f, t => Pose(_glad, 0.14f * (1 - t) * MathF.Sin(2 * MathF.Tau * t), 360 * Ease.OutCubic.At(t))),
            new("Lose", 0.5f, t => Pose(_sad, -0.1f * Ease.OutBack.At(t), -12 * Ease.OutSine.At(t))),
        ],
    };

    public static SceneObject Build()
    {
        var ball = new Ball();
        // The face is a child of the body, so it stretches and turns along.
        ball._body.Add(new SceneObject("Face") { Components = { ball._face } }.Stretch());
        return new SceneObject("Ball").With(ball).With(ball._animator).With(ball._body);
    }

    public void SetTrigger(string state) => _animator.SetTrigger(state);

    private void Rest(float t)
    {
        // One blink per loop, for 0.04 * 3.2 = 0.13 seconds.
        bool isBlinking = t is > 0.9f and < 0.94f;
        Pose(isBlinking ? _shut : _calm, 0.025f * MathF.Sin(2 * MathF.Tau * t), 3 * MathF.Sin(MathF.Tau * t));
    }

    // Sets the ball's face and rotation, and stretches it upwards from its lowest point.
    private void Pose(Picture face, float stretch, float degrees)
    {
        _face.Picture = face;
        // A stretch of -0.2 gives a scale of 1.14 by 0.8. Moving the body down by 17.6 then keeps
        // its lowest point at -88.
        _body.Scale = new Vector2(1 - 0.7f * stretch, 1 + stretch);
        _body.Position = new Vector2(0, stretch * Radius);
        _body.Rotation = degrees;
    }
}
