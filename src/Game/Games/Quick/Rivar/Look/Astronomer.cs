// The astronomer, an old tortoise that watches the reel through a spyglass.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Quick.Rivar.RivarArt;

namespace Orvel.Games.Quick.Rivar;

/// <summary>The object's origin is on the ground, between the feet.</summary>
public sealed class Astronomer : Component
{
    /// <summary>
    /// These names are both the arguments of `SetMood` and the names of the animator's states, so a
    /// new mood needs a constant and a state.
    /// </summary>
    public const string Idle = "idle";
    public const string Watching = "watching";
    public const string Pleased = "pleased";
    public const string Puzzled = "puzzled";
    public const string Hiding = "hiding";
    public const string Cheering = "cheering";

    /// <summary>
    /// Head and hat are both placed from this point, so moving it moves them together.
    /// </summary>
    private static readonly Vector2 s_neck = new(10, 158);
    private static readonly Vector2 s_blownHatOffset = new(120, 190);

    /// <summary>
    /// Holds all parts except the shadow, so a hop lifts the body while the shadow stays on the
    /// ground.
    /// </summary>
    private readonly SceneObject _figure = new("Figure");
    private readonly SceneObject _head = Part("tortoise-head");
    private readonly SceneObject _hat = Part("tortoise-hat");
    private readonly SceneObject _face = Part("face-calm");
    private readonly SceneObject _arm = Part("tortoise-arm");
    private readonly SceneObject _farArm = Part("tortoise-wave");
    private readonly Picture _calm = Face("calm"), _blink = Face("blink"), _glad = Face("glad"), _scared = Face("scared");
    private readonly PoseAnimator _animator;
    /// <summary>
    /// The animator's states write only `_targetPose`; `OnUpdate` moves `_pose` towards it and
    /// applies the result to the parts.
    /// </summary>
    private Stance _pose, _targetPose;

    private Astronomer() => _animator = new PoseAnimator
    {
        States =
        [
            new(Idle, 8, PoseIdle) { Loops = true },
            Once(Watching, 1.6f, t => Pose(_calm, new(Lean: 4, Nod: 10 + 2 * Wave(4 * t), Duck: -0.12f, Glass: 62 + 3 * Wave(4 * t)))),
            Once(Pleased, 0.9f, t => Pose(_glad, new(Nod: 8, Hop: 16 * MathF.Abs(Wave(t)), Stretch: 0.05f * MathF.Abs(Wave(t)), Glass: 20, Wave: 70))),
            Once(Puzzled, 1, t => Pose(t is > 0.5f and < 0.62f ? _blink : _calm, new(Lean: -3, Nod: 22 - 34 * t, Glass: -12, Wave: 30))),
            Once(Hiding, 1.9f, PoseHiding),
            Once(Cheering, 1.4f, PoseCheering),
        ],
    };

    public static SceneObject Build()
    {
        var self = new Astronomer();
        // Pivots lie at the joints, because `OnUpdate` rotates these parts and they must turn
        // about neck or shoulder instead of their middle.
        self._head.Pivot = new(0.45f, 0.2f);
        self._hat.Pivot = new(0.55f, 0.15f);
        self._arm.Pivot = new(0.1f, 0.5f);
        self._farArm.Pivot = new(0.72f, 0.85f);
        // The face is a child of the head and follows it. The hat is a child of the figure
        // instead, so that it can leave the head when it is blown away.
        return new SceneObject("Astronomer") { Scale = new Vector2(1.12f) }.With(self).With(self._animator).With(
            Part("shadow").At(0, 6),
            self._figure.With(
                Part("tortoise-shell", 1.08f).At(-18, 108),
                self._head.With(self._face),
                Part("tortoise-body").At(4, 86),
                self._farArm.At(-42, 128),
                self._hat,
                self._arm.At(50, 126)));
    }

    /// <summary>
    /// Moods other than `Idle` return to it by themselves, so callers needn't reset them.
    /// </summary>
    public void SetMood(string mood) => _animator.Play(mood);

    // Follows the target pose smoothly, so that a change of mood causes no jump.
    protected override void OnUpdate()
    {
        _pose = _pose.Towards(_targetPose, SmoothingFactor(20));
        _figure.Position = new Vector2(0, _pose.Hop);
        _figure.Rotation = -_pose.Lean;
        // Narrows the body as it grows taller, which keeps its bulk believable: a stretch of 0.1
        // gives a height of 1.1 and a width of 0.94.
        _figure.Scale = new Vector2(1 - 0.6f * _pose.Stretch, 1 + _pose.Stretch);
        _head.Position = s_neck - new Vector2(0, 66 * _pose.Duck);
        _head.Rotation = _pose.Nod;
        // The lower limit of 0 lets only a pulled-in head shrink, down to 0.75 at a duck of 1. A
        // stretched neck, with its negative duck, doesn't enlarge the head.
        _head.Scale = new Vector2(1 - 0.25f * Math.Max(0, _pose.Duck));
        // At a full duck the hat sinks by 96 but the head by only 66, so the hat comes down over
        // the head. The share of the hop lifts it slightly off the head in a jump.
        _hat.Position = s_neck + new Vector2(-1.6f * _pose.Nod, 102 - 96 * _pose.Duck + 0.3f * _pose.Hop);
        _hat.Rotation = _pose.Nod + 8 * (1 - _pose.Duck);
        // A black hole pulls the hat into the air, where it flutters.
        _hat.Position += _pose.Blown * (s_blownHatOffset + new Vector2(16 * Wave((float)(Time.Game * 2.3 % 1)), 14 * Wave((float)(Time.Game * 3.1 % 1))));
        // Scaled by `Blown` like the offset above, so the hat tilts gradually as it leaves and
        // straightens as it returns.
        _hat.Rotation -= 75 * _pose.Blown;
        _arm.Rotation = _pose.Glass - 24;
        _farArm.Rotation = -_pose.Wave;
    }

    private static PoseState Once(string name, float seconds, Action<float> pose) => new(name, seconds, pose) { Next = static () => Idle };

    private static Picture Face(string mood) => Picture.Named("Rivar/face-" + mood);

    private void PoseIdle(float t)
    {
        // Two blinks per loop, each lasting 0.02 of it, or 0.16 of the 8 seconds. Both lie outside
        // the stargazing span below, so the eyes stay open at the spyglass.
        bool isBlinking = t is > 0.3f and < 0.32f or > 0.92f and < 0.94f;
        bool isLookingForStars = t is > 0.5f and < 0.85f;
        Pose(isBlinking ? _blink : _calm, isLookingForStars
            ? new(Lean: -4, Nod: 16 + 3 * Wave(t, 6), Glass: 58 + 8 * Wave(t, 3))
            : new(Nod: 4 * Wave(2 * t), Stretch: 0.015f * Wave(4 * t), Glass: 4 * Wave(2 * t)));
    }

    /// <summary>
    /// Runs in phases: a startled stretch until 0.12, a full duck until 0.6, then a half-raised
    /// head. The hat is off from 0.1 to 0.6, so it starts to fly just before the head goes down.
    /// The scared face gives way to closed eyes at 0.8.
    /// </summary>
    private void PoseHiding(float t) => Pose(t < 0.8f ? _scared : _blink, new(
        Lean: t < 0.55f ? 9 + 4 * Wave(9 * t) : 0,
        Duck: t switch { < 0.12f => -0.25f, < 0.6f => 1, _ => 0.4f },
        Stretch: t < 0.12f ? 0.1f : -0.07f,
        Glass: -24,
        Blown: t is > 0.1f and < 0.6f ? 1 : 0));

    private void PoseCheering(float t)
    {
        float bounce = MathF.Abs(Wave(1.5f * t));
        // As `bounce` goes from 0 to 1, the stretch goes from -0.07 to 0.07: squashed on the
        // ground and longest at the top of the hop.
        Pose(_glad, new(Nod: 10, Hop: 24 * bounce, Stretch: 0.14f * bounce - 0.07f, Glass: 50, Wave: 110 + 20 * Wave(4 * t)));
    }

    /// <summary>
    /// The face changes at once, but the stance is only a target that `OnUpdate` approaches over
    /// the next frames.
    /// </summary>
    private void Pose(Picture face, Stance stance)
    {
        _face.Require<Image>().Picture = face;
        _targetPose = stance;
    }

    /// <summary>A pose, with angles in degrees.</summary>
    /// <param name="Duck">How far the head is pulled in; negative values stretch the neck.</param>
    /// <param name="Glass">Angle of the arm with the spyglass.</param>
    /// <param name="Wave">Angle of the other arm.</param>
    /// <param name="Blown">1 while the hat flies through the air, else 0.</param>
    private readonly record struct Stance(
        float Lean = 0, float Nod = 0, float Hop = 0, float Stretch = 0, float Duck = 0, float Glass = 0, float Wave = 0, float Blown = 0)
    {
        /// <summary>
        /// Covers the given share of the remaining distance. `Blown` moves at half that rate, so
        /// the hat drifts behind the body: an amount of 0.4 closes 40% of the other gaps but 20% of
        /// this one.
        /// </summary>
        public Stance Towards(Stance to, float amount) => new(
            Lean + (to.Lean - Lean) * amount,
            Nod + (to.Nod - Nod) * amount,
            Hop + (to.Hop - Hop) * amount,
            Stretch + (to.Stretch - Stretch) * amount,
            Duck + (to.Duck - Duck) * amount,
            Glass + (to.Glass - Glass) * amount,
            Wave + (to.Wave - Wave) * amount,
            Blown + (to.Blown - Blown) * 0.5f * amount);
    }
}
