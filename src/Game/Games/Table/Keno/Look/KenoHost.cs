// Figure of the show's host, a robot.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Table.Keno.KenoArt;

namespace Orvel.Games.Table.Keno;

/// <summary>Robot on a single wheel, whose lowest point is the object's origin.</summary>
public sealed class KenoHost : Component
{
    /// <summary>
    /// These names link SetMood to the entries in States, so a new mood needs both a constant and a
    /// state.
    /// </summary>
    public const string Idle = "idle";
    public const string Nodding = "nodding";
    public const string Presenting = "presenting";
    public const string Thrilled = "thrilled";
    public const string Cheering = "cheering";
    public const string Sorry = "sorry";

    private readonly SceneObject _figure = new("Figure");
    private readonly SceneObject _head = Part("host-head");
    private readonly SceneObject _face = Part("face-calm");
    private readonly SceneObject _aerials = Part("host-aerials");
    private readonly SceneObject _arm = Part("host-arm");
    private readonly SceneObject _mike = Part("host-mike");
    private readonly Picture _calm = Drawing("face-calm");
    private readonly Picture _blink = Drawing("face-blink");
    private readonly Picture _talk = Drawing("face-talk");
    private readonly Picture _glad = Drawing("face-glad");
    private readonly Picture _stars = Drawing("face-stars");
    private readonly Picture _sad = Drawing("face-sad");
    private readonly PoseAnimator _animator;

    /// <summary>
    /// Pose writes the target, and OnUpdate lets the current pose follow it, so that a change of
    /// mood doesn't make the figure jump.
    /// </summary>
    private Stance _pose, _targetPose;

    /// <summary>
    /// The state functions return nothing; they call Pose for the given time. Nodding moves on to
    /// Idle and Thrilled to Presenting, while the other four loop until another mood is set.
    /// </summary>
    private KenoHost() => _animator = new PoseAnimator
    {
        States =
        [
            new(Idle, 4, t => Pose(
                t is > 0.7f and < 0.74f ? _blink : _calm,
                lean: 2 * Wave(t), nod: 4 * Wave(t + 0.2f), arm: -20 + 8 * Wave(2 * t))) { Loops = true },
            new(Nodding, 0.45f, t => Pose(_glad, lean: -4, nod: -12 * Wave(t / 2), arm: -45)) { Next = static () => Idle },
            new(Presenting, 1, t => Pose(Wave(3 * t) > 0 ? _talk : _calm, lean: -5, nod: -4 + 3 * Wave(2 * t), arm: 18 + 7 * Wave(2 * t))) { Loops = true },
            new(Thrilled, 0.55f, t => Pose(_stars, lean: 4, nod: 9, arm: 62, hop: t < 0.12f ? -14 : 34 * Wave(t / 2))) { Next = static () => Presenting },
            new(Cheering, 0.9f, t => Pose(
                _glad,
                lean: 7 * Wave(t), nod: 9 * Wave(t), arm: 55 + 18 * Wave(2 * t), hop: 42 * MathF.Abs(Wave(t)) - 12)) { Loops = true },
            new(Sorry, 2, t => Pose(_sad, lean: 5, nod: 12 + 4 * Wave(2 * t), arm: -78, hop: -14)) { Loops = true },
        ],
    };

    public static SceneObject Build()
    {
        var host = new KenoHost();
        // The pivots are the joints around which OnUpdate turns the parts.
        host._head.Pivot = new(0.5f, 0.05f);
        host._aerials.Pivot = new(0.5f, 0.1f);
        host._arm.Pivot = new(0.1f, 0.3f);
        host._mike.Pivot = new(0.3f, 0.65f);
        // The shadow stays outside the figure, so it remains on the floor during a hop. Aerials
        // and face are children of the head and follow its nod.
        return new SceneObject("Host").With(host).With(host._animator).With(Part("shadow").At(0, 2), host._figure.With(
            host._arm.At(48, 150),
            Part("host-body").At(0, 95),
            host._head.At(0, 182).With(host._aerials.At(0, 62), host._face.At(0, -3)),
            host._mike.At(-62, 150)));
    }

    /// <summary>Paints the host at the canvas's origin with a raised arm, for the picture in the list of games.</summary>
    public static void PaintPortrait(SKCanvas canvas)
    {
        // Painted from back to front, so the body covers the end of the arm. Negative Y is up on
        // the canvas, unlike in Build.
        canvas.DrawStanding("shadow", 0, 14);
        canvas.DrawStanding("host-arm", 104, -123);
        canvas.DrawStanding("host-body", 0, 0);
        canvas.DrawStanding("host-head", 0, -175);
        canvas.DrawStanding("host-aerials", 0, -303);
        canvas.DrawStanding("face-glad", 0, -196);
        canvas.DrawStanding("host-mike", -42, -78);
    }

    public void SetMood(string mood) => _animator.Play(mood);

    protected override void OnUpdate()
    {
        _pose = _pose.Towards(_targetPose, SmoothingFactor(18));
        // A negative Hop is a crouch: -14 gives -0.07, a figure 7% wider and lower. The cap at 10
        // limits the stretch in the air to 5%.
        float squash = Math.Min(_pose.Hop, 10) / 200;
        _figure.Rotation = _pose.Lean;
        // A crouch must not push the wheel below the floor, so negative heights are cut off here
        // and show in the scale alone.
        _figure.Position = new Vector2(0, Math.Max(0, _pose.Hop));
        _figure.Scale = new Vector2(1 - squash, 1 + squash);
        _head.Rotation = _pose.Nod;
        // The second term makes the aerials lag behind. When the head starts from 0 towards 10
        // they swing to -15, and they come to rest at 8 once it arrives. This adds to the head's
        // own rotation.
        _aerials.Rotation = 0.8f * _pose.Nod + 1.5f * (_pose.Nod - _targetPose.Nod);
        _arm.Rotation = _pose.Arm;
        _mike.Rotation = 0.15f * _pose.Arm;
    }

    private void Pose(Picture face, float lean, float nod, float arm, float hop = 0)
    {
        // The face changes at once, while the stance is merely a target that OnUpdate approaches.
        _face.Require<Image>().Picture = face;
        _targetPose = new(lean, nod, arm, hop);
    }

    /// <summary>Lean, Nod and Arm are angles in degrees; Hop is a height.</summary>
    private readonly record struct Stance(float Lean, float Nod, float Arm, float Hop) : IPose;
}
