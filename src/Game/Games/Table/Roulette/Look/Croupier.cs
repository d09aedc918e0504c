// Figure of the croupier, a flamingo who throws the ball and reacts to the result.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Table.Roulette.RouletteArt;

namespace Orvel.Games.Table.Roulette;

/// <summary>The object's origin is at the croupier's waist, where the table's edge crosses her.</summary>
public sealed class Croupier : Component
{
    /// <summary>
    /// Act hands one of these names to the animator and States registers a pose function under the
    /// same constant, so the two must stay in step.
    /// </summary>
    public const string Idle = "Idle", Throw = "Throw", Watch = "Watch", Cheer = "Cheer", Regret = "Regret";

    /// <summary>Top left corner of each body part in the drawing of the whole croupier, from back to front.</summary>
    private static readonly (string Name, Vector2 Corner)[] s_sheet =
        [
            ("wing", new(0, 200)),
            ("neck", new(110, 70)),
            ("body", new(90, 230)),
            ("jaw", new(40, 90)),
            ("head", new(20, 0)),
            ("eye", new(122, 50)),
            ("pupil", new(128, 62)),
        ];

    // Joints that the croupier's body parts rotate about, as positions in the drawing of the whole croupier.
    private static readonly Vector2 s_waist = new(180, 410), s_collar = new(180, 262), s_nape = new(172, 112), s_shoulder = new(128, 292);

    /// <summary>
    /// Build fills in the parts after it has created the component, hence null!, so a croupier has
    /// to come from Build before OnUpdate runs.
    /// </summary>
    private SceneObject _body = null!;
    private SceneObject _neck = null!;
    private SceneObject _head = null!;
    private SceneObject _jaw = null!;
    private SceneObject _wing = null!;
    private SceneObject _farWing = null!;
    private SceneObject _eye = null!;
    private SceneObject _pupil = null!;
    private PoseAnimator _animator = null!;
    private Picture _shutEye = null!;
    /// <summary>
    /// Pose writes the target, and OnUpdate moves _pose towards it and shows only _pose.
    /// </summary>
    private Stance _targetPose, _pose;
    /// <summary>
    /// This flag isn't eased: Pose overwrites it with every call, so the eyes open at once when a
    /// beaming state ends.
    /// </summary>
    private bool _isBeaming;

    /// <summary>
    /// Nests the head in the neck and the neck in the body, so that a lean carries everything above
    /// the waist and each joint adds its own rotation.
    /// </summary>
    public static SceneObject Build()
    {
        var croupier = new Croupier { _shutEye = Drawing("flamingo-eye-shut") };
        // The eye, pupil and jaw are children of the head, whose origin is the nape, so the nape
        // is their parent joint.
        croupier._eye = Limb("eye", new(150, 78), s_nape);
        croupier._pupil = Limb("pupil", new(144, 80), s_nape);
        croupier._jaw = Limb("jaw", new(112, 108), s_nape);
        // Y is subtracted the other way round from X because it grows downwards in the drawing and
        // upwards in the scene. The nape ends up at (172 - 180, 262 - 112) = (-8, 150) from the
        // collar.
        croupier._head = new SceneObject("Head")
            .At(s_nape.X - s_collar.X, s_collar.Y - s_nape.Y)
            .With(croupier._jaw, Limb("head", s_nape, s_nape), croupier._eye, croupier._pupil);
        croupier._neck = new SceneObject("Neck").At(0, s_waist.Y - s_collar.Y).With(Limb("neck", s_collar, s_collar), croupier._head);
        // Both wings use the same drawing and joints. The far one becomes the other side of the
        // body only through its parent below, which has a scale of -1 in X.
        croupier._farWing = Limb("wing", s_shoulder, s_waist);
        croupier._wing = Limb("wing", s_shoulder, s_waist);
        // The children keep the back-to-front order of s_sheet: wings, neck, then body, which
        // covers the base of the neck.
        croupier._body = new SceneObject("Body").With(
            new SceneObject("FarShoulder") { Scale = new Vector2(-1, 1) }.With(croupier._farWing),
            croupier._wing,
            croupier._neck,
            Limb("body", s_waist, s_waist));
        // The pose functions write to this croupier's fields, so each figure needs its own list of
        // states.
        croupier._animator = new PoseAnimator { States = croupier.States() };
        return new SceneObject("Croupier") { Components = { croupier._animator, croupier } }.With(croupier._body);
    }

    /// <summary>Paints the croupier standing still, 360 wide and 440 high.</summary>
    public static void PaintPortrait(SKCanvas canvas)
    {
        foreach ((string name, Vector2 corner) in s_sheet)
        {
            Picture part = Drawing("flamingo-" + name);
            // DrawStanding gets the middle of the part's bottom edge, so half the width and the
            // full height are added to the top left corner.
            canvas.DrawStanding(part, corner.X + part.Size.X / 2, corner.Y + part.Size.Y);
            // The sheet holds one wing, so the other is mirrored about the waist at x = 180. A
            // wing with its corner at 0 and width w is centred on 360 - w / 2, which makes the
            // portrait 360 wide.
            if (name == "wing")
                canvas.DrawStanding(part, 2 * s_waist.X - corner.X - part.Size.X / 2, corner.Y + part.Size.Y, -1);
        }
    }

    public void Act(string state) => _animator.Play(state);

    // Eases towards the target pose, so that she doesn't jump when her state changes.
    protected override void OnUpdate()
    {
        _pose = _pose.Towards(_targetPose, SmoothingFactor(16));
        _body.Rotation = _pose.Lean;
        _neck.Rotation = _pose.Neck;
        _head.Rotation = _pose.Nod;
        _jaw.Rotation = _pose.Jaw;
        // Both wings take the same sign, because the mirrored parent already reverses the far wing
        // on screen. Equal values, as in Cheer, therefore give a symmetrical gesture.
        _wing.Rotation = -_pose.Wing;
        _farWing.Rotation = -_pose.FarWing;
        _body.Position = new Vector2(0, _pose.Rise);
        // The pupil rests at (144 - 172, 112 - 80) = (-28, 32) from the nape, so these numbers
        // must follow any change to its joint in Build. A nod of 12 lowers it by 2.4, and from 20
        // on it stays 4 lower, while a negative nod raises it.
        _pupil.Position = new Vector2(-28 + 5 * _pose.Gaze, 32 - Math.Min(0.2f * _pose.Nod, 4));
        // She blinks for the last 0.13 seconds of every 3.7, and keeps her eyes shut for as long
        // as she beams. The next line swaps the eye's picture by the same test, so a pupil never
        // lies on a shut eye.
        _pupil.Active = !_isBeaming && Time.Game % 3.7 < 3.57;
        _eye.Require<Image>().Override = _pupil.Active ? null : _shutEye;
    }

    /// <summary>
    /// The name must occur in s_sheet, because Array.Find returns a default entry with the corner
    /// (0, 0) when nothing matches.
    /// </summary>
    private static SceneObject Limb(string name, Vector2 joint, Vector2 parentJoint) =>
        Make.Limb(Drawing("flamingo-" + name), Array.Find(s_sheet, part => part.Name == name).Corner, joint, parentJoint);

    /// <summary>
    /// The functions may switch abruptly between values, as Throw does when the wing goes from -40
    /// to 44, because OnUpdate smooths the change. Throw leads on to Watch by itself; the other
    /// states loop until Act picks another.
    /// </summary>
    private List<PoseState> States() =>
    [
        new(Idle, 7, t => Pose(
            lean: Wave(t, 2), neck: 3 * Wave(t), nod: t > 0.6f ? -7 : 4,
            wing: t is > 0.2f and < 0.5f ? 24 + 7 * Wave(t, 7) : 2, farWing: -74,
            rise: 2 * Wave(t, 3), gaze: t > 0.6f ? 1.4f : -0.4f)) { Loops = true },
        new(Throw, 0.8f, t => Pose(
            lean: t < 0.2f ? -7 : 9, neck: t < 0.2f ? -10 : 8, nod: -8, jaw: 16,
            wing: t < 0.2f ? -40 : 44, farWing: -70,
            rise: t < 0.2f ? -12 : 6)) { Next = static () => Watch },
        new(Watch, 1.6f, t => Pose(lean: 2, neck: 7 + 7 * Wave(t), nod: 12 + 7 * Wave(t + 0.25f), wing: -4, farWing: -74, gaze: -Wave(t))) { Loops = true },
        new(Cheer, 0.5f, t => Pose(
            neck: -5 + 5 * Wave(t), nod: -18, jaw: 24,
            wing: 36 + 16 * Wave(t, 2), farWing: 36 + 16 * Wave(t, 2),
            rise: 8 + 16 * Wave(t), isBeaming: true)) { Loops = true },
        new(Regret, 1.2f, t => Pose(lean: -2, neck: 12, nod: 20 + 4 * Wave(t, 2), wing: -14, farWing: -14, rise: -16, gaze: 1)) { Loops = true },
    ];

    // Sets the pose that the croupier eases into; angles are in degrees.
    private void Pose(
        float lean = 0, float neck = 0, float nod = 0, float jaw = 0,
        float wing = 0, float farWing = 0,
        float rise = 0, float gaze = 0, bool isBeaming = false)
    {
        // A state that omits an argument sends that joint back to 0, so the jaw closes after Cheer
        // without further code. The arguments are positional and all floats, so their order must
        // match Stance.
        _targetPose = new Stance(lean, neck, nod, jaw, wing, farWing, rise, gaze);
        _isBeaming = isBeaming;
    }

    private readonly record struct Stance(float Lean, float Neck, float Nod, float Jaw, float Wing, float FarWing, float Rise, float Gaze) : IPose;
}
