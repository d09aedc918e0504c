// Figure of the captain, a one-eyed parrot that reacts to each roll.
namespace Orvel.Games.Table.Dice;

/// <summary>
/// Builds the parrot as a jointed puppet of picture cut-outs and animates it. Build nests the limbs
/// under one body object and keeps them in the component, which must happen before the first
/// update. SetMood chooses a mood and restarts its clock. On each update, OnUpdate eases a single
/// Pose towards the target for that mood and writes it to the limbs' transforms. The eye is painted
/// by code from the same mood, pose and age, so it's repainted along with them. PaintPortrait draws
/// the same sheet on a canvas without scene objects.
/// </summary>
public enum Mood { Calm, Watching, Cheering, Sulking }

/// <summary>The object's origin is the point between the feet.</summary>
public sealed class Captain : Component
{
    /// <summary>Seconds for which the captain cheers or sulks after a roll.</summary>
    private const float MoodSeconds = 1.9f;

    /// <summary>Top left corner of each body part in the captain's drawing, from back to front.</summary>
    private static readonly (string Name, Vector2 Corner)[] s_sheet =
        [
            ("tail", new(0, 330)),
            ("body", new(60, 200)),
            ("wing", new(30, 236)),
            ("head", new(50, 76)),
            ("jaw", new(140, 200)),
            ("beak", new(136, 160)),
            ("hat", new(20, 0)),
        ];

    /// <summary>
    /// Points in the same drawing as the sheet's corners, with y pointing down. Scene positions
    /// have y pointing up, so y differences are taken the other way round: the neck lies 156 - 150
    /// = 6 right of the feet and 446 - 236 = 210 above them.
    /// </summary>
    private static readonly Vector2 s_feet = new(150, 446), s_neck = new(156, 236), s_eye = new(132, 166);

    private SceneObject _body = null!;
    private SceneObject _tail = null!;
    private SceneObject _wing = null!;
    private SceneObject _farWing = null!;
    private SceneObject _head = null!;
    private SceneObject _jaw = null!;
    private SceneObject _hat = null!;
    private SceneObject _eye = null!;
    private Pose _pose;
    /// <summary>
    /// The age runs on through changes of mood, so that breathing, swaying and blinking don't jump,
    /// while the seconds in the mood restart with each SetMood.
    /// </summary>
    private float _secondsInMood, _age;

    public Mood Mood { get; private set; }

    public static SceneObject Build()
    {
        var captain = new Captain();
        // Mirrored, so that the same picture and the same rotation raise the far wing to the
        // opposite side.
        var farShoulder = new SceneObject("FarShoulder") { Scale = new Vector2(-1, 1) }.At(-2, 4);
        var eye = new Painter(captain.PaintEye) { MaxOverflow = 60 };
        captain._eye = new SceneObject("Eye") { Components = { eye } }.At(s_eye.X - s_neck.X, s_neck.Y - s_eye.Y);
        // The children keep the back-to-front order of the sheet, with the eye right after the
        // head, so that the beak and the hat can overlap it.
        captain._head = new SceneObject("Head").At(s_neck.X - s_feet.X, s_feet.Y - s_neck.Y).With(
            Limb("head", s_neck, s_neck),
            captain._eye,
            captain._jaw = Limb("jaw", new(152, 208), s_neck),
            Limb("beak", s_neck, s_neck),
            captain._hat = Limb("hat", new(156, 110), s_neck));
        // The tail and the far wing come before the body and the near wing after it. The head
        // hangs on the body, so leaning and jumping carry it along.
        captain._body = new SceneObject("Body").With(
            captain._tail = Limb("tail", new(136, 370), s_feet),
            farShoulder.With(captain._farWing = Limb("wing", new(102, 262), s_feet)),
            Limb("body", s_feet, s_feet),
            captain._wing = Limb("wing", new(102, 262), s_feet),
            captain._head);
        return new SceneObject("Captain") { Scale = new Vector2(0.92f), Components = { captain } }.With(captain._body);
    }

    /// <summary>Paints the captain standing still, 300 wide and 480 high.</summary>
    public static void PaintPortrait(SKCanvas canvas)
    {
        foreach ((string name, Vector2 corner) in s_sheet)
        {
            // DrawStanding expects the middle of the bottom edge, so the top left corner is moved
            // by half the width and the full height.
            Vector2 size = Picture.Named("Dice/parrot-" + name).Size;
            canvas.DrawStanding("parrot-" + name, corner.X + size.X / 2, corner.Y + size.Y);
        }
        canvas.Save();
        canvas.Translate(s_eye.X, s_eye.Y);
        // A new captain is calm, with age 0 and a pose of zeros, which gives an open eye that
        // looks straight ahead.
        new Captain().PaintEye(canvas, 0, 0);
        canvas.Restore();
    }

    /// <summary>
    /// Setting the current mood again restarts its time and its sound. Calm and Watching are
    /// silent.
    /// </summary>
    public void SetMood(Mood mood)
    {
        Mood = mood;
        _secondsInMood = 0;
        if (mood is Mood.Cheering or Mood.Sulking)
            Sounds.Play(mood == Mood.Cheering ? DiceSounds.Cheer : DiceSounds.Grumble);
    }

    protected override void OnUpdate()
    {
        _age += Time.Delta;
        _secondsInMood += Time.Delta;
        // Watching has no time limit and lasts until the next SetMood. Cheering and sulking fall
        // back to calm by themselves.
        if (Mood != Mood.Watching && _secondsInMood > MoodSeconds)
            Mood = Mood.Calm;
        // Cheering follows its target with 26 instead of 11, since it has four hops in 1.9
        // seconds, and a lazier approach would flatten them.
        _pose = _pose.Towards(TargetPose(), Posing.SmoothingFactor(Mood == Mood.Cheering ? 26 : 11));

        _body.Rotation = -_pose.Lean;
        _body.Position = new Vector2(0, _pose.Jump);
        // Stretching makes the body narrower, squashing makes it wider: a stretch of 0.05 gives
        // 1.05 of the height and 0.97 of the width.
        _body.Scale = new Vector2(1 - 0.6f * _pose.Stretch, 1 + _pose.Stretch);
        _head.Rotation = -_pose.Nod;
        _wing.Rotation = _farWing.Rotation = -_pose.Wings;
        // The tail inherits the body's turn of -Lean, so it ends up 0.4 * Lean the other way: at a
        // lean of 7, 9.8 - 7 = 2.8 degrees, plus a sway of up to 3.
        _tail.Rotation = 1.4f * _pose.Lean + 3 * MathF.Sin(1.7f * _age);
        _jaw.Rotation = -26 * _pose.Jaw;
        _hat.Position = new Vector2(0, 128 + _pose.Hat);
        _hat.Rotation = 5 + 0.3f * _pose.Hat;
        _eye.Invalidate();
    }

    // Creates a body part that rotates about <c>joint</c>, placed relative to the parent part's joint.
    private static SceneObject Limb(string name, Vector2 joint, Vector2 parentJoint)
    {
        // Find returns a default tuple for an unknown name, which would put the corner at (0, 0),
        // so names must match the sheet.
        Vector2 corner = Array.Find(s_sheet, part => part.Name == name).Corner;
        SceneObject limb = DiceArt.Part("parrot-" + name);
        // The pivot is a share of the picture's size, counted from the bottom, hence the 1 minus
        // for y.
        limb.Pivot = new Vector2((joint.X - corner.X) / limb.Size.X, 1 - (joint.Y - corner.Y) / limb.Size.Y);
        return limb.At(joint.X - parentJoint.X, parentJoint.Y - joint.Y);
    }

    private Pose TargetPose()
    {
        float breath = MathF.Sin(2.2f * _age);
        float hop = MathF.Abs(MathF.Sin(4 * MathF.PI * _secondsInMood / MoodSeconds));
        // When calm, the captain looks at the die, and now and then at the player.
        bool glances = _age % 7 > 4.5f;
        // Values left out are 0. Watching jerks the head for half a second before it trembles, and
        // the sulking head shake fades out within one second.
        return Mood switch
        {
            Mood.Watching => new(
                Lean: 7, Nod: _secondsInMood < 0.5f ? -14 : 7 + 2 * MathF.Sin(20 * _secondsInMood), Stretch: 0.03f,
                Wings: 22, Jaw: 0.5f, Hat: 6, Gaze: 1, Lid: -0.2f),
            Mood.Cheering => new(
                Lean: 2, Nod: -5, Jump: 46 * hop, Stretch: 0.14f * hop - 0.08f,
                Wings: 92 + 28 * MathF.Sin(24 * _secondsInMood), Jaw: 1, Hat: 34 * hop),
            Mood.Sulking => new(
                Lean: -3, Nod: 13 + 7 * MathF.Sin(9 * _secondsInMood) * Math.Max(0, 1 - _secondsInMood), Stretch: -0.08f,
                Wings: -8, Hat: -16, Gaze: -0.4f, Lid: 0.55f),
            _ => new(
                Lean: 1.2f * MathF.Sin(0.9f * _age), Nod: glances ? -8 : 2, Stretch: 0.012f * breath,
                Wings: 3 + 2 * breath, Gaze: glances ? -0.1f : 0.9f, Lid: 0.12f),
        };
    }

    private void PaintEye(SKCanvas canvas, float width, float height)
    {
        Color ink = new(0xFF2A0E1E);
        if (Mood == Mood.Cheering)
        {
            canvas.Line(-19, 8, 0, -10, ink, 9);
            canvas.Line(19, 8, 0, -10, ink, 9);
            return;
        }
        // Blinks for the last 0.12 of every 3.3 seconds, but not while watching a roll.
        float lid = _age % 3.3f > 3.18f && Mood != Mood.Watching ? 1 : _pose.Lid;
        // Lower edge of the eyelid: -28 at lid 0, above the eye, 2.8 at 0.55 and 28 at 1, below
        // the eye.
        float edge = -28 + 56 * lid;
        canvas.Oval(0, 0, 27, 30, ink);
        canvas.Oval(0, 0, 23, 26, SKColors.White);
        canvas.Disc(8 * _pose.Gaze, 2 + 8 * _pose.Lid, 14, new(0xFF1A1030));
        canvas.Disc(8 * _pose.Gaze - 4, 8 * _pose.Lid - 3, 4.5f, SKColors.White);
        // The clip stays on the canvas, so the eyelid has to be painted last, and PaintPortrait
        // wraps the call in Save and Restore.
        canvas.ClipRect(new SKRect(-30, -32, 30, edge));
        canvas.Oval(0, 0, 23.5f, 26.5f, new(0xFFC8283A));
    }

    /// <summary>Lean, Nod and Wings are degrees, Jump and Hat canvas units, others shares of a full movement.</summary>
    private readonly record struct Pose(
        float Lean = 0, float Nod = 0, float Jump = 0, float Stretch = 0,
        float Wings = 0, float Jaw = 0, float Hat = 0, float Gaze = 0, float Lid = 0) : IPose;
}
