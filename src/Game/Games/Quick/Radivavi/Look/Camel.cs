// The camel who runs Radivavi's stall and reacts to each pick.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Quick.Radivavi.RadivaviArt;

namespace Orvel.Games.Quick.Radivavi;

/// <summary>The origin is on the back edge of the stall's table.</summary>
internal sealed class Camel : Component
{
    /// <summary>
    /// SetMood takes one of these names, and each needs a state of the same name in the animator
    /// below.
    /// </summary>
    public const string Idle = "idle", Conjuring = "conjuring", Offering = "offering", Amazed = "amazed", Grinning = "grinning";

    private readonly SceneObject _head = Part("camel-head");
    private readonly SceneObject _eyes = Part("eyes-sly");
    private readonly SceneObject _jaw = Part("camel-jaw");
    private readonly SceneObject _fez = Part("fez");
    private readonly SceneObject _left = Part("camel-arm");
    private readonly SceneObject _right = Part("camel-arm");
    /// <summary>
    /// Pose swaps these on the single eyes object, so the eyes change at once while the other parts
    /// glide.
    /// </summary>
    private readonly Picture _sly = Named("eyes-sly"), _shut = Named("eyes-shut"), _wide = Named("eyes-wide");
    private readonly PoseAnimator _animator;

    // Current and target poses: head as X, Y and rotation, jaw as X and Y.
    private Vector3 _headPose, _targetHead;
    private Vector2 _jawPose, _targetJaw;
    /// <summary>
    /// X belongs to the left arm and Y to the right one.
    /// </summary>
    private Vector2 _arms, _targetArms;

    /// <summary>
    /// Each state only computes targets from its time t and hands them to Pose; OnUpdate does the
    /// moving. Equal arm values give a symmetric gesture, as in Idle. Conjuring uses opposite
    /// swings, so both arms sweep the same way.
    /// </summary>
    private Camel() => _animator = new PoseAnimator
    {
        States =
        [
            new(Idle, 4.5f, t => Pose(IdleEyes(t), new(0, 3 * Wave(2 * t), 0), new(7 * Wave(5 * t), -5 + 5 * Wave(5 * t + 0.25f)), new(12, 12)))
            {
                Loops = true,
            },
            new(Conjuring, 0.5f, t => Pose(_sly, new(18 * Wave(t), -16, -5 * Wave(t)), default, new(-14 + 30 * Wave(t), -14 - 30 * Wave(t)))) { Loops = true },
            new(Offering, 3, t => Pose(IdleEyes(t), new(10 * Wave(t), -26, 6 * Wave(t)), new(0, -6), new(34, 34))) { Loops = true },
            new(Amazed, 1, t => Pose(_wide, new(0, 22, 2 * Wave(3 * t)), new(0, -40), new(-22 + 6 * Wave(3 * t), -22 + 6 * Wave(3 * t)))) { Loops = true },
            new(Grinning, 0.56f, t => Pose(
                _shut, new(0, 6 + 9 * Wave(2 * t), -7), new(0, -22 - 12 * Wave(2 * t)), new(20 + 10 * Wave(2 * t), 20 + 10 * Wave(2 * t))))
            {
                Loops = true,
            },
        ],
    };

    public static SceneObject Build()
    {
        var camel = new Camel();
        camel._head.Pivot = new(0.5f, 0.3f);
        camel._left.Pivot = new(0.5f, 0.1f);
        camel._right.Pivot = new(0.5f, 0.1f);
        // Both arms use the same picture, so the right one is mirrored.
        camel._right.Scale = new(-1, 1);
        // The jaw, muzzle, eyes and fez are children of the head and follow its movement and
        // rotation. Keep the jaw before the muzzle, the order that the poster paints them in too.
        return new SceneObject("Camel").With(camel).With(camel._animator).With(
            Part("camel-body").At(0, 140),
            camel._left.At(-236, 20),
            camel._right.At(236, 20),
            camel._head.With(camel._jaw, Part("camel-muzzle"), camel._eyes, camel._fez));
    }

    public void SetMood(string mood) => _animator.Play(mood);

    protected override void OnUpdate()
    {
        // Every frame covers a part of the remaining way to the targets, so a change of mood
        // blends from the current pose instead of jumping.
        float smoothing = SmoothingFactor(18);
        _headPose = Vector3.Lerp(_headPose, _targetHead, smoothing);
        _jawPose = Vector2.Lerp(_jawPose, _targetJaw, smoothing);
        _arms = Vector2.Lerp(_arms, _targetArms, smoothing);
        _head.Position = new Vector2(_headPose.X, 316 + _headPose.Y);
        // Tiny angles count as 0, so the head comes to rest upright instead of creeping towards
        // it.
        _head.Rotation = Math.Abs(_headPose.Z) < 0.05f ? 0 : _headPose.Z;
        _jaw.Position = _jawPose;
        // The fez hops off when the head rises by more than 4. In Amazed the head rises by 22,
        // which puts the fez at 160 + 1.2 * 18 = 181.6; at 4 or less it stays at 160.
        _fez.Position = new Vector2(14, 160 + 1.2f * Math.Max(0, _headPose.Y - 4));
        _left.Rotation = _arms.X;
        // Negated because the arm is mirrored, so that equal values raise both arms alike.
        _right.Rotation = -_arms.Y;
    }

    /// <summary>
    /// Shuts the eyes for a moment as t passes from 0.4 to 0.44, which makes a blink.
    /// </summary>
    private Picture IdleEyes(float t) => t is > 0.4f and < 0.44f ? _shut : _sly;

    private void Pose(Picture eyes, Vector3 head, Vector2 jaw, Vector2 arms)
    {
        _eyes.Require<Image>().Picture = eyes;
        _targetHead = head;
        _targetJaw = jaw;
        _targetArms = arms;
    }
}
