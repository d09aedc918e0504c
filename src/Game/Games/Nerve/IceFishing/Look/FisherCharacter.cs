// The fisher, a walrus moved by springs, which makes him look heavy.
using static Orvel.Games.Nerve.IceFishing.FishingSpot;

namespace Orvel.Games.Nerve.IceFishing;

/// <summary>
/// SetState uses these names as animator triggers. Reeling is missing here because SetReelProgress
/// drives that pose by progress, not by time.
/// </summary>
public enum FisherState { Idle = 0, Throw = 1, Win = 2, Lose = 3 }

public sealed class FisherCharacter : Component
{
    private const string ReelStateName = "Reel";
    private const float MinReelReverseProgress = 0.15f, FullReverseSeconds = 0.35f, ThrowSeconds = 0.95f, SeatY = 84;

    private readonly PoseAnimator _animator;
    private readonly SceneObject _trunk, _head, _pompom, _scarf, _nearLeg, _farLeg, _reel, _rodHand, _crankHand;
    private readonly Image _face;
    /// <summary>
    /// Indexed by the number of the mood. This works while Mood counts up from 0 without gaps, and
    /// a new mood needs a picture "face-" plus its name in lower case.
    /// </summary>
    private readonly Picture[] _faces = [.. Enum.GetNames<Mood>().Select(static mood => Drawn("face-" + mood.ToLowerInvariant()))];
    private readonly Rod _rod = new();
    private readonly Sleeve _farArm = new(new(62, 140)), _nearArm = new(new(-44, 128));
    /// <summary>
    /// The poses set the goals of these springs and OnUpdate steps them. Spring is a mutable
    /// struct, so making a field readonly would step a copy and freeze that part.
    /// </summary>
    private Spring _lean = new(170, 15);
    private Spring _hop = new(320, 18);
    private Spring _nod = new(120, 9);
    private Spring _aim = new(260, 22);
    private Spring _bend = new(420, 11);
    private Spring _kick = new(200, 14);
    private Spring _cheer = new(200, 20);
    private Tween? _reelTween;
    /// <summary>
    /// Angle of the reel in degrees, summed up over the calls of SetReelProgress.
    /// </summary>
    private float _crank;

    private FisherCharacter()
    {
        _head = new SceneObject("Head").At(10, 178).With(
            Part("pompom").Out(out Image pompom),
            Part("head").At(10, 65),
            Part("face-calm").At(30, 95).Out(out _face));
        _pompom = pompom.Object;
        _reel = Part("reel");
        _rodHand = Part("mitten");
        _crankHand = Part("mitten");
        _scarf = new SceneObject("Scarf").At(-70, 172).With(Part("scarf").At(-45, -9));
        _farLeg = Leg().At(56, 22);
        _nearLeg = Leg().At(4, 12);
        // Listed from back to front: the far arm and leg come before the body, the rod and near
        // arm after it.
        _trunk = new SceneObject("Trunk").With(
            Limb.On(_farArm), _farLeg, _scarf,
            Part("body").At(5, 100),
            _nearLeg, _head,
            Limb.On(_rod), _reel, _rodHand,
            Limb.On(_nearArm), _crankHand);
        // Throw releases the line at 0.44 of 0.95 seconds, about 0.42 seconds in, shortly after
        // the pose flicks the rod forward at 0.34. The lambdas read the events when they fire, so
        // handlers may subscribe after construction.
        _animator = new PoseAnimator
        {
            States =
            [
                new(nameof(FisherState.Idle), 3.6f, Rest) { Loops = true },
                new(nameof(FisherState.Throw), ThrowSeconds, Throw)
                {
                    Events = [(0.44f, () => LineReleased?.Invoke()), (1, () => ThrowAnimationFinished?.Invoke())],
                },
                new(ReelStateName, 1, Reel),
                new(nameof(FisherState.Win), 0.42f, Cheer) { Loops = true },
                new(nameof(FisherState.Lose), 1.25f, Tumble),
            ],
        };

        static SceneObject Leg() => new SceneObject("Leg").With(Part("leg").At(50, -35));
    }

    public event Action? LineReleased, ThrowAnimationFinished;

    private enum Mood { Calm, Blink, Keen, Strain, Glad, Shock, Sad }

    /// <summary>True once the player has cashed out: the fish stops pulling, so the fisher reels it in without effort.</summary>
    public bool HasCatch { get; set; }

    /// <summary>How far the line has been reeled in, 0 to 1.</summary>
    public float ReelProgress { get; private set; }

    public float ReelReverseDuration { get; private set; }

    /// <summary>How hard the fish is pulling right now, 0 to 1.</summary>
    public float Tug { get; set; }

    /// <summary>
    /// Follows the tip through the trunk's scale, rotation and position, then through the fisher's
    /// own scale and position, into the space shared with line and fish. It holds while the
    /// fisher's object itself isn't rotated.
    /// </summary>
    public Vector2 RodTip => Object.Position + Object.Scale * (_trunk.Position + (_trunk.Scale * _rod.Tip).Turned(_trunk.Rotation));

    public static SceneObject Build()
    {
        var fisher = new FisherCharacter();
        return new SceneObject("Fisher") { Scale = new Vector2(0.8f) }.At(-270, 26)
            .With(fisher._animator).With(fisher)
            .With(Part("crate").At(0, 40), fisher._trunk);
    }

    public void SetState(FisherState state)
    {
        // A reverse still running would keep calling SetReelProgress, which scrubs the animator
        // back to the reel pose and overrides the new state.
        _reelTween?.Kill();
        HasCatch = false;
        Tug = 0;
        _animator.SetTrigger(state.ToString());
    }

    public void SetReelProgress(float progress)
    {
        // Compares with the previous progress, so it must run before ReelProgress is overwritten.
        // Winding in turns the reel by 800 to 1700 degrees per second, and faster the other way
        // when progress falls. Unchanged progress counts as winding in.
        _crank -= (progress >= ReelProgress ? 800 + 900 * progress : -2400) * Time.Delta;
        ReelProgress = progress;
        _animator.Scrub(ReelStateName, progress);
    }

    public void ReelBack()
    {
        // Takes time in proportion to the line that is out: 0.175 seconds from progress 0.5. Below
        // 0.15 it stays at about 0.05 seconds, so the reverse remains visible.
        ReelReverseDuration = FullReverseSeconds * Math.Clamp(ReelProgress, MinReelReverseProgress, 1);
        _reelTween = Tween.Value(ReelProgress, 0, ReelReverseDuration, SetReelProgress).Ease(Ease.OutSine).For(this);
    }

    protected override void OnUpdate()
    {
        float lean = _lean.Step();
        float hop = _hop.Step();
        float kick = _kick.Step();
        // A negative hop squashes the trunk rather than moving it below the seat. For -16 the
        // squash is -0.1, which gives a scale of 1.06 by 0.9.
        float squash = Math.Min(hop, 0) / 160;
        _trunk.Position = new Vector2(-0.5f * lean, SeatY + Math.Max(hop, 0));
        _trunk.Rotation = lean;
        _trunk.Scale = new Vector2(1 - 0.6f * squash, 1 + squash);
        _head.Rotation = _nod.Step() - 0.4f * lean;
        // Uses the springs' speeds, not their values, so the pompom moves during a motion and
        // comes back at rest. The clamps keep it on the head.
        _pompom.Position = new Vector2(-26 + Math.Clamp(0.12f * _lean.Speed, -22, 22), 200 - Math.Clamp(0.04f * _hop.Speed, -10, 10));
        _scarf.Rotation = 24 + 9 * MathF.Sin(2.6f * (float)Time.Game) - Math.Clamp(0.15f * _lean.Speed, -30, 30);
        // The legs are children of the trunk, so its lean is taken off again to keep them from
        // tipping with the body.
        _nearLeg.Rotation = kick - lean;
        _farLeg.Rotation = 1.4f * kick - lean;
        HoldRod(_aim.Step(), _cheer.Step());
    }

    // Holds the rod at this angle, with the hand higher and further forward the more the rod points up.
    private void HoldRod(float degrees, float cheer)
    {
        var grip = new Vector2(150 + 0.25f * degrees, 96 + 0.6f * degrees);
        _rod.Hold(grip, degrees, _bend.Step());
        _rodHand.Position = grip;
        _rodHand.Rotation = degrees;
        _reel.Position = grip + new Vector2(-50, -20).Turned(degrees);
        _reel.Rotation = _crank;
        Vector2 handle = _reel.Position + new Vector2(-14, 0) + new Vector2(20, 0).Turned(_crank);
        // At `cheer` 0 the hand stays on the turning crank; at 1 it is thrown up. The near arm
        // reaches for it afterwards, so it needs the final position.
        _crankHand.Position = Vector2.Lerp(handle, new Vector2(-168, 272), cheer);
        _farArm.Reach(grip);
        _nearArm.Reach(_crankHand.Position);
    }

    private void Pose(Mood mood, float lean, float aim, float bend = 6, float hop = 0, float nod = 0, float kick = 0, float cheer = 0)
    {
        // The face changes at once, whereas the other values are goals that the springs approach.
        // An argument left out sends its part back to the default, so poses don't inherit
        // leftovers from each other.
        _face.Picture = _faces[(int)mood];
        _lean.Goal = lean;
        _aim.Goal = aim;
        _bend.Goal = bend;
        _hop.Goal = hop;
        _nod.Goal = nod;
        _kick.Goal = kick;
        _cheer.Goal = cheer;
    }

    private void Rest(float t)
    {
        float breath = MathF.Sin(MathF.Tau * t);
        Mood mood = t is > 0.7f and < 0.74f ? Mood.Blink : Mood.Calm;
        // The hop's goal stays between -5 and 0, so breathing squashes the body but doesn't lift
        // it off the crate.
        Pose(mood, 1.5f * breath, 30, 14, hop: 2.5f * breath - 2.5f, nod: -3 + 2 * breath, kick: 4 + 4 * MathF.Sin(2 * MathF.Tau * t));
    }

    private void Throw(float t)
    {
        // Leans back with the rod raised, then whips forward; the sign of the lean flips from 17
        // to -15. From 0.6 he settles.
        if (t < 0.34f)
            Pose(Mood.Keen, 17, 72, -30, hop: 6, kick: 20);
        else
            Pose(Mood.Keen, t < 0.6f ? -15 : -7, t < 0.6f ? 22 : 28, hop: t < 0.6f ? -12 : 0, nod: -10);
    }

    private void Reel(float progress)
    {
        float effort = MathF.Sqrt(progress);
        // Trembling runs on game time, because the pose's own argument is the progress and may
        // stand still.
        float tremble = MathF.Sin(38 * (float)Time.Game) * effort;
        if (HasCatch)
        {
            Pose(Mood.Glad, 7 + 3 * MathF.Sin(9 * (float)Time.Game), 34, 56, nod: 6, kick: 10);
            return;
        }
        // Effort is the square root of progress, so the strained face appears once progress
        // exceeds 0.25. Tug pulls him forward and down while bending the rod further.
        Pose(effort > 0.5f ? Mood.Strain : Mood.Keen,
            lean: 6 + 17 * effort - 10 * Tug + 3 * tremble,
            aim: 40 - 10 * effort,
            bend: 58 + 44 * effort + 26 * Tug,
            hop: -7 * Tug,
            nod: -8,
            kick: 26 * effort);
    }

    private void Cheer(float t)
    {
        // Switches between two poses every 0.21 seconds; the springs turn the switch into a
        // bounce.
        bool isUp = t < 0.5f;
        Pose(Mood.Glad, 8, 12 + 7 * MathF.Sin(MathF.Tau * t), hop: isUp ? 36 : -16, nod: 12, kick: isUp ? 34 : 4, cheer: isUp ? 1 : 0.85f);
    }

    private void Tumble(float t)
    {
        // The shock throws him back with kicking legs for 0.45 seconds, then he slumps and the
        // face turns sad at 0.52.
        if (t < 0.36f)
            Pose(Mood.Shock, 38, 36, -24, hop: t < 0.12f ? 34 : -6, nod: 14, kick: 66 + 16 * MathF.Sin(50 * t), cheer: 0.9f);
        else
            Pose(t < 0.52f ? Mood.Shock : Mood.Sad, -1, 27, 30, hop: -18, nod: -12);
    }

    // A value of the pose, such as an angle, that swings towards `Goal`.
    private struct Spring(float stiffness, float damping)
    {
        private const int Steps = 4;

        public float Goal, Speed;
        private float _value;

        // Returns the spring's new value. Small steps keep it from swinging wildly after a slow frame.
        public float Step()
        {
            for (int i = 0; i < Steps; i++)
            {
                // Speed is updated before the value that uses it, which keeps the swing stable.
                // With stiffness 170, a goal 10 away and a frame of 1/60 second, the first small
                // step adds 1700/240, about 7.1, to the speed and 0.03 to the value.
                Speed += (stiffness * (Goal - _value) - damping * Speed) * Time.Delta / Steps;
                _value += Speed * Time.Delta / Steps;
            }
            return _value;
        }
    }
}
