// The plush giraffe. Its neck carries the chart that shows how high the ball flies.
namespace Orvel.Games.Nerve.Vezuz;

/// <summary>
/// Shows the giraffe's mood and lets its eyes follow the ball. OnUpdate works out the gaze, and the
/// running state of the animator applies it through Pose, so a state that doesn't call Pose would
/// freeze the head.
/// </summary>
internal sealed class Giraffe : Component
{
    public const float NeckX = -250;

    private readonly SceneObject _head = VezuzArt.Part("head");
    private readonly SceneObject _pupils = VezuzArt.Part("pupils");
    private readonly SceneObject _lids = VezuzArt.Part("lids");
    private readonly SceneObject _smile = VezuzArt.Part("smile");
    /// <summary>
    /// The machine's ball, of which the giraffe reads nothing but the position.
    /// </summary>
    private readonly SceneObject _ball;
    private readonly PoseAnimator _animator;

    // Vertical direction of the eyes, from -1 (down) to 0.4 (up).
    private float _gaze = -1;

    private Giraffe(SceneObject ball)
    {
        _ball = ball;
        // Both nods are 0 at t = 0 and at t = 1, so the head doesn't jump when Win or Lose hands
        // over to Idle.
        _animator = new PoseAnimator
        {
            States =
            [
                new("Idle", 4.3f, t => Pose(0, t is > 0.5f and < 0.535f, isLaughing: false)) { Loops = true },
                new("Win", 1.4f, t => Pose(9 * (1 - t) * MathF.Sin(3 * MathF.Tau * t), areEyesShut: true, isLaughing: true))
                {
                    Next = static () => "Idle",
                },
                new("Lose", 1.2f, t => Pose(-12 * MathF.Sin(MathF.PI * t), t is > 0.15f and < 0.8f, isLaughing: false))
                {
                    Next = static () => "Idle",
                },
            ],
        };
    }

    public static SceneObject Build(SceneObject ball)
    {
        var giraffe = new Giraffe(ball);
        giraffe._head.Pivot = new Vector2(0.42f, 0.2f);
        // Later children are drawn in front, so the head covers the top of the neck. Pupils, lids
        // and smile are children of the head and turn with it.
        return new SceneObject("Giraffe").With(giraffe).With(giraffe._animator).With(
            VezuzArt.Part("tail").Swinging(pivot: new(0.8f, 0.92f), degrees: 10, seconds: 1.1f).At(NeckX - 222, -318),
            VezuzArt.Part("giraffe").At(NeckX - 78, -70),
            giraffe._head.At(NeckX, 366).With(giraffe._pupils, giraffe._lids.At(0, 0), giraffe._smile.At(0, 0)));
    }

    public void SetTrigger(string state) => _animator.SetTrigger(state);

    protected override void OnUpdate()
    {
        // A ball at Y -220 or lower gives -1, at 200 it gives 0, and at 368 or higher 0.4.
        float target = Math.Clamp((_ball.Position.Y - 200) / 420, -1, 0.4f);
        // The share is capped at 1, so that a long frame can't carry the gaze past its target.
        _gaze = float.Lerp(_gaze, target, Math.Min(1, 9 * Time.Delta));
    }

    private void Pose(float nod, bool areEyesShut, bool isLaughing)
    {
        // The gaze tilts the head from -9 to 3.6 degrees, on top of the nod.
        _head.Rotation = nod + 9 * _gaze;
        _pupils.Position = new Vector2(4, 8 * _gaze);
        _lids.Active = areEyesShut;
        _smile.Active = isLaughing;
    }
}
