// Figure of the stallholder, a red panda that drums for the roll and reacts to it.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Table.SicBo.SicBoArt;

namespace Orvel.Games.Table.SicBo;

/// <summary>The origin is where the counter's edge crosses the panda's body.</summary>
public sealed class RedPanda : Component
{
    public const string Idle = "Idle", Drum = "Drum", Cheer = "Cheer", Regret = "Regret";

    private static readonly Vector2 s_head = new(0, 196), s_ear = new(78, 62), s_shoulder = new(74, 92), s_tail = new(62, 6);

    private readonly Picture _calm = Drawing("panda-calm");
    private readonly Picture _blink = Drawing("panda-blink");
    private readonly Picture _eager = Drawing("panda-eager");
    private readonly Picture _happy = Drawing("panda-happy");
    private readonly Picture _sad = Drawing("panda-sad");
    private readonly SceneObject _body = Part("panda-body");
    private readonly SceneObject _tail = Part("panda-tail");
    private readonly SceneObject _face = Part("panda-calm");
    private readonly SceneObject _head = new("Head");
    private readonly SceneObject _paws = new("Paws");
    private readonly SceneObject[] _ears = [Part("panda-ear"), Part("panda-ear")], _arms = [Part("panda-arm"), Part("panda-arm")];
    private readonly PoseAnimator _animator = new();
    private Stance _targetPose, _pose;

    /// <summary>Movement of the drumming paws, from -1 to 1: when one is up, the other is down.</summary>
    public float Beat => Wave(_animator.Progress);

    /// <param name="paws">Arms to add at the panda's position, in front of the counter.</param>
    public static SceneObject Build(out SceneObject paws)
    {
        var panda = new RedPanda();
        panda._animator.States.AddRange(panda.States());
        paws = panda._paws.With(Pair(panda._arms, s_shoulder));
        panda._head.With([.. Pair(panda._ears, s_ear), Part("panda-head"), panda._face]);
        return new SceneObject("RedPanda") { Components = { panda._animator, panda } }
            .With(panda._tail.At(s_tail.X, s_tail.Y), panda._body, panda._head);
    }

    /// <summary>Paints the cheering panda at the canvas's origin, for the picture in the list of games.</summary>
    public static void PaintPortrait(SKCanvas canvas)
    {
        Paint("tail", s_tail);
        Paint("body", Vector2.Zero);
        foreach (int side in (int[])[-1, 1])
        {
            Paint("arm", s_shoulder, side, -138);
            Paint("ear", s_head + s_ear, side);
        }
        Paint("head", s_head);
        Paint("happy", s_head);

        void Paint(string name, Vector2 joint, int side = 1, float degrees = 0)
        {
            Picture part = Drawing("panda-" + name);
            canvas.Save();
            canvas.Scale(side, 1);
            canvas.Translate(joint.X, -joint.Y);
            canvas.RotateDegrees(degrees);
            canvas.DrawStanding(part, 0, part.Size.Y / 2);
            canvas.Restore();
        }
    }

    public void Act(string state) => _animator.Play(state);

    // Eases into the target pose, so that the panda doesn't jump when its state changes.
    protected override void OnUpdate()
    {
        _pose = _pose.Towards(_targetPose, SmoothingFactor(22));
        _head.Rotation = _pose.Tilt;
        _ears[0].Rotation = -_pose.Ears;
        _ears[1].Rotation = -_pose.Ears;
        _arms[0].Rotation = _pose.Left;
        _arms[1].Rotation = _pose.Right;
        _head.Position = s_head + new Vector2(-_pose.Tilt, 1.4f * _pose.Rise);
        _body.Position = new(0, _pose.Rise);
        _arms[0].Parent!.Position = new(0, _pose.Rise);
        _arms[1].Parent!.Position = new(0, _pose.Rise);
        _tail.Rotation = 8 + 5 * MathF.Sin(2.1f * (float)Time.Game) + 0.4f * _pose.Rise;
    }

    // Places the left and the right copy of a body part, with the left one mirrored.
    private static SceneObject[] Pair(SceneObject[] copies, Vector2 joint) =>
        [.. copies.Select((copy, i) => new SceneObject("Side") { Scale = new Vector2(2 * i - 1, 1) }.With(copy.At(joint.X, joint.Y)))];

    private PoseState[] States() =>
    [
        new(Idle, 7, t => Pose(
            t % 0.5f > 0.48f ? _blink : _calm,
            tilt: 4 * Wave(t), ears: t is > 0.3f and < 0.33f ? 18 : 0,
            left: -18, right: t is > 0.6f and < 0.8f ? 146 + 10 * Wave(t, 15) : -18, rise: 2 * Wave(t, 3))) { Loops = true },
        new(Drum, 0.32f, t => Pose(
            _eager,
            tilt: 8 + 3 * Wave(t), ears: -8,
            left: 8 + 40 * Wave(t), right: 8 - 40 * Wave(t), rise: -4 + 5 * Wave(t, 2))) { Loops = true },
        new(Cheer, 0.5f, t => Pose(
            _happy,
            tilt: 6 * Wave(t), ears: 8 * Wave(t, 2),
            left: 134 + 8 * Wave(t, 2), right: 134 + 8 * Wave(t, 2), rise: 12 + 14 * Wave(t, 2))) { Loops = true },
        new(Regret, 1.4f, t => Pose(_sad, tilt: -5 + 3 * Wave(t), ears: 38, left: -42, right: -42, rise: -14)) { Loops = true },
    ];

    // Sets the panda's face and target pose; left and right are the arms' angles in degrees.
    private void Pose(Picture face, float tilt, float ears, float left, float right, float rise)
    {
        _face.Require<Image>().Picture = face;
        _targetPose = new(tilt, ears, left, right, rise);
    }

    private readonly record struct Stance(float Tilt, float Ears, float Left, float Right, float Rise) : IPose;
}
