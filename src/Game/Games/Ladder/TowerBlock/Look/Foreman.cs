// The foreman, a beaver in a hard hat who watches each drop, then cheers or panics.
namespace Orvel.Games.Ladder.TowerBlock;

/// <summary>
/// Animates a beaver figure that shows one of four moods. SetMood plays the animator state named
/// after the mood, and that state's function picks the eyes and a target pose through Show.
/// OnLateUpdate then eases the current pose towards the target and copies it to the limbs. State
/// functions therefore never touch the limbs' positions or rotations, and every mood except Calm
/// leads back to Calm.
/// </summary>
internal enum Mood { Calm, Watching, Cheering, Shocked }

/// <summary>The object's origin is at the foreman's feet.</summary>
internal sealed class Foreman : Component
{
    private readonly SceneObject _body = Limb("body", 0.5f, 0.02f);
    private readonly SceneObject _head = Limb("head", 0.5f, 0.3f).At(2, 14);
    private readonly SceneObject _hat = Limb("hat", 0.5f, 0.1f);
    private readonly SceneObject _left = Limb("arm", 0.5f, 0.85f).At(-58, -22);
    private readonly SceneObject _right = Limb("arm", 0.5f, 0.85f).At(58, -22);
    private readonly SceneObject _tail = Limb("tail", 0.5f, 0.05f);
    private readonly Picture _open = Drawing("eyes");
    private readonly Picture _shut = Drawing("eyes-shut");
    private readonly Picture _glad = Drawing("eyes-glad");
    private readonly Picture _wide = Drawing("eyes-wide");
    private readonly Image _eyes = Limb("eyes", 0.5f, 0.5f).At(4, 30).Require<Image>();
    private readonly PoseAnimator _animator;
    /// <summary>
    /// Stretch has to start at 1: a default Pose would have 0 and flatten the body.
    /// </summary>
    private Pose _targetPose, _pose = new(Lean: 0, Nod: 0, Stretch: 1, Arms: 18);

    /// <summary>
    /// Built in the constructor because the states call instance methods, which a field initializer
    /// can't refer to.
    /// </summary>
    private Foreman() => _animator = new PoseAnimator
    {
        States =
        [
            new(nameof(Mood.Calm), 3.6f, Rest) { Loops = true },
            new(nameof(Mood.Watching), 1, _ => Show(_open, new(Lean: -9, Nod: -8, Stretch: 0.94f, Arms: 50))) { Next = Calm },
            new(nameof(Mood.Cheering), 1, Cheer) { Next = Calm },
            new(nameof(Mood.Shocked), 1.8f, Despair) { Next = Calm },
        ],
    };

    public static SceneObject Build()
    {
        var foreman = new Foreman();
        return new SceneObject("Foreman") { Scale = new Vector2(0.88f) }.With(foreman._animator).With(foreman).With(
            foreman._tail, foreman._body.With(foreman._left, foreman._right, foreman._head.With(foreman._eyes.Object, foreman._hat)));
    }

    /// <summary>
    /// The animator finds states by name, so a new Mood value also needs a state of the same name.
    /// </summary>
    public void SetMood(Mood mood) => _animator.Play(mood.ToString());

    // The body follows its target pose with a delay, which makes it look heavy.
    protected override void OnLateUpdate()
    {
        // At 60 frames a second the share is 18 / 60 = 0.3 of the remaining way. The cap of 1
        // keeps a frame longer than 1/18 second from overshooting the target.
        _pose = _pose.Towards(_targetPose, Math.Min(1, 18 * Time.Delta));
        _body.Rotation = _pose.Lean;
        _body.Position = new Vector2(0, _pose.Jump);
        // Width and height add up to 2, so a body squashed to 0.92 becomes 1.08 wide.
        _body.Scale = new Vector2(2 - _pose.Stretch, _pose.Stretch);
        _head.Rotation = _pose.Nod;
        _left.Rotation = -_pose.Arms;
        _right.Rotation = _pose.Arms;
        // The tail isn't a child of the body, so the jump must be added here. Arms and head get it
        // from the body.
        _tail.Position = new Vector2(-12, 26 + _pose.Jump);
        _tail.Rotation = 56 + _pose.Nod - _pose.Arms / 20;
        _hat.Position = new Vector2(0, 48 + _pose.Hat);
        _hat.Rotation = 4 + _pose.Hat / 3;
    }

    private static string Calm() => nameof(Mood.Calm);

    private static Picture Drawing(string part) => TowerArt.Named($"beaver-{part}");

    private static SceneObject Limb(string part, float pivotX, float pivotY)
    {
        SceneObject limb = Make.Drawing(Drawing(part), 1, part);
        limb.Pivot = new Vector2(pivotX, pivotY);
        return limb;
    }

    private void Show(Picture eyes, Pose pose)
    {
        _eyes.Picture = eyes;
        _targetPose = pose;
    }

    private void Rest(float time)
    {
        float breath = MathF.Sin(MathF.Tau * time);
        // The eyes shut for 4% of each cycle. Breath is 0 at both time 0 and time 1, so the loop
        // closes without a jerk.
        Show(time is > 0.7f and < 0.74f ? _shut : _open, new(Lean: 0, Nod: 3 + 3 * breath, Stretch: 1 + 0.015f * breath, Arms: 18 + 3 * breath));
    }

    private void Cheer(float time)
    {
        // Abs turns one sine wave into two hops, with peaks at 0.25 and 0.75. At a peak the arms
        // reach 140 and the hat lifts 12 above the head.
        float hop = MathF.Abs(MathF.Sin(MathF.Tau * time));
        Show(_glad, new(Lean: 0, Nod: 6, Stretch: 0.92f + 0.14f * hop, Arms: 105 + 35 * hop, Jump: 30 * hop, Hat: 12 * hop));
    }

    private void Despair(float time)
    {
        // First the hat flies up and returns: the half sine is 0 at time 0, 70 at 0.225 and 0
        // again at 0.45. Afterwards the hat sits 10 too low while the head swings between -14 and
        // 2.
        if (time < 0.45f)
            Show(_wide, new(Lean: 8, Nod: 5, Stretch: 1.08f, Arms: 140, Hat: 70 * MathF.Sin(MathF.PI * time / 0.45f)));
        else
            Show(_shut, new(Lean: -3, Nod: -6 + 8 * MathF.Sin(24 * time), Stretch: 0.92f, Arms: 6, Hat: -10));
    }

    /// <summary>
    /// Jump and Hat default to 0, so a mood that leaves them out brings body and hat back down.
    /// </summary>
    private readonly record struct Pose(float Lean, float Nod, float Stretch, float Arms, float Jump = 0, float Hat = 0) : IPose;
}
