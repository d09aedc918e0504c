// The smith, who strikes the sword with a hammer and reacts to the result.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Ladder.Forge.ForgeArt;
using static Orvel.Games.Ladder.Forge.SmithPose;

namespace Orvel.Games.Ladder.Forge;

/// <summary>
/// Animates the smith by means of one shared value, `_pose`. `Hit`, `Present` and `Rest` trigger
/// states of the animator, whose callbacks write the pose; `OnLateUpdate` then places the parts and
/// has the arms and the face repainted from it. A hit calls `Impact` when the hammer lands and goes
/// on to "Success" or "Fail" by itself. Poses use board coordinates with y pointing down, so
/// positions pass through `ToScene` on their way to scene objects. `PaintPortrait` stands apart and
/// paints a fixed pose straight onto a canvas.
/// </summary>
public sealed class Smith : Component
{
    /// <summary>Progress of the "Hit" animation at which the hammer lands, 0 to 1.</summary>
    private const float ImpactAt = 0.82f;

    /// <summary>Position of the belt on the board; the eyes and the shoulder are offsets from it.</summary>
    private static readonly Vector2 s_belt = new(560, 750);
    private static readonly Vector2 s_eyes = new(0, -410);
    private static readonly Vector2 s_shoulder = new(186, -272);

    private readonly PoseAnimator _animator = new();
    private SceneObject _trunk = null!, _head = null!, _beard = null!, _face = null!, _soot = null!, _leftBrow = null!, _rightBrow = null!;
    private SceneObject _arms = null!, _leftPlate = null!, _rightPlate = null!, _hammer = null!, _fist = null!, _sword = null!;
    /// <summary>
    /// `_startPose` is a copy of the pose at the last trigger, from which "Hit" and "Present" set
    /// out.
    /// </summary>
    private SmithPose _pose = Ready, _startPose = Ready;
    /// <summary>
    /// `_seconds` is the clock for breathing, glances and blinks. `_beardDrop` trails the head's
    /// height.
    /// </summary>
    private float _seconds, _beardDrop;

    /// <summary>
    /// Called about 0.75 seconds into a hit (0.82 of 0.92), before the animation ends.
    /// </summary>
    public Action? Impact { get; set; }

    public bool IsHitting => _animator.State == "Hit";

    /// <summary>True while the smith waits: ready to strike or, after a round, proud or dejected.</summary>
    public bool IsAtRest => _animator.State is "Idle" or "Proud" or "Dejected";

    /// <summary>Builds the smith's body, and his arms as a separate object.</summary>
    /// <param name="arms">Add them in front of the anvil.</param>
    public static SceneObject Build(SceneObject sword, out SceneObject arms)
    {
        var smith = new Smith { _sword = sword };
        // The parts of the head are hinged so that its origin lies between the eyes; the face and
        // the brows are placed relative to that point.
        smith._head = new SceneObject("Head").With(
            smith._beard = Part("smith-beard", 150, -14),
            Part("smith-head", 155, 145),
            smith._soot = Part("smith-soot", 120, 130),
            smith._face = new SceneObject("Face").With(new Painter((canvas, _, _) => SmithPaint.Face(canvas, smith._pose)) { MaxOverflow = 160 }),
            Part("smith-nose", 130, 10),
            smith._leftBrow = Mirrored(Part("smith-brow", 46, 30)),
            smith._rightBrow = Part("smith-brow", 46, 30));
        // The order is the depth: the head covers the shoulders, the sword passes in front of the
        // beard, and the fist closes over the grip.
        arms = new SceneObject("Arms").With(
            smith._arms = new SceneObject("Limbs").With(new Painter((canvas, _, _) => smith.PaintArms(canvas)) { MaxOverflow = 1080 }),
            smith._leftPlate = Part("smith-shoulder"),
            smith._rightPlate = Part("smith-shoulder"),
            smith._head,
            sword,
            smith._fist = Part("smith-fist"),
            smith._hammer = Part("hammer", 104, 98));
        smith.AddStates();
        smith._trunk = Part("smith-body", 230, 360);
        return new SceneObject("Smith")
            .With(Part("smith-legs", 260, 180).At(s_belt.X, -960), smith._trunk)
            .With(smith)
            .With(smith._animator);
    }

    /// <summary>
    /// The result is stored before the trigger but first read when the strike has ended, to choose
    /// the next state.
    /// </summary>
    public void Hit(bool isSuccess)
    {
        _animator.SetBool("IsSuccess", isSuccess);
        Trigger("Hit");
    }

    public void Present() => Trigger("Present");

    public void Rest()
    {
        // Triggering "Idle" again would restart it for nothing.
        if (_animator.State != "Idle")
            Trigger("Idle");
    }

    /// <summary>Paints the smith about to strike, with the anvil in front of his body but behind his arms.</summary>
    internal static void PaintPortrait(SKCanvas canvas, Action paintAnvil, Picture sword)
    {
        SmithPose pose = Raised with
        {
            Lean = 0,
            Crouch = 0,
            Hammer = 122,
            Hand = new(300, 330),
            Elbow = new(268, 440),
            Mouth = 0.7f,
            Frown = 0.5f,
        };
        Vector2 eyes = s_belt + s_eyes;
        // `with` binds tighter than `+`, so the offset is mirrored before the belt is added: the
        // left shoulder is at (374, 478), the right one at (746, 478).
        Vector2 left = s_belt + s_shoulder with { X = -s_shoulder.X };
        Vector2 right = s_belt + s_shoulder;
        PaintPart(Drawing("smith-legs"), new(s_belt.X, 960), new(260, 180));
        PaintPart(Drawing("smith-body"), s_belt, new(230, 360));
        paintAnvil();
        SmithPaint.Arm(canvas, left, pose.Elbow, pose.Hand);
        SmithPaint.Arm(canvas, right, pose.GripElbow, pose.Grip);
        PaintPart(Drawing("smith-shoulder"), left, new(85, 70), 34);
        PaintPart(Drawing("smith-shoulder"), right, new(85, 70), -22);
        PaintPart(Drawing("smith-beard"), eyes, new(150, -14));
        PaintPart(Drawing("smith-head"), eyes, new(155, 145));
        // `SmithPaint.Face` paints around the origin, so the canvas is moved to the eyes and back.
        canvas.Translate(eyes.X, eyes.Y);
        SmithPaint.Face(canvas, pose);
        canvas.Translate(-eyes.X, -eyes.Y);
        PaintPart(Drawing("smith-nose"), eyes, new(130, 10));
        PaintPart(Drawing("smith-brow"), eyes + new Vector2(50, -40), new(46, 30), 8);
        PaintPart(Drawing("smith-brow"), eyes + new Vector2(-50, -40), new(46, 30), -8, -1);
        PaintPart(sword, pose.Grip, Sword.Grip);
        PaintPart(Drawing("smith-fist"), pose.Grip, new(60, 58));
        PaintPart(Drawing("hammer"), pose.Hand, new(104, 98), pose.Hammer);

        // Puts the pivot of a drawing on `position`. The canvas calls act on the drawing in
        // reverse: shift by the pivot, mirror, turn, move. The angle is negated because poses
        // count anticlockwise and the canvas clockwise.
        void PaintPart(Picture picture, Vector2 position, Vector2 pivot, float degrees = 0, float mirror = 1)
        {
            using var _ = new SKAutoCanvasRestore(canvas);
            canvas.Translate(position.X, position.Y);
            canvas.RotateDegrees(-degrees);
            canvas.Scale(mirror, 1);
            canvas.Translate(-pivot.X, -pivot.Y);
            picture.Paint(canvas, picture.Size.X, picture.Size.Y);
        }
    }

    protected override void OnLateUpdate()
    {
        _seconds += Time.Delta;
        // The heavy beard follows the head a little late.
        _beardDrop = float.Lerp(_beardDrop, _pose.Crouch + _pose.Nod, SmoothingFactor(16));
        _trunk.Position = PointOnTrunk(Vector2.Zero).ToScene();
        _trunk.Rotation = _pose.Lean;
        _leftPlate.Position = Shoulder(-1).ToScene();
        // The left plate turns with the hammer arm: it is level with the elbow at 510 and at -21
        // degrees with the elbow at 440.
        _leftPlate.Rotation = 0.3f * (_pose.Elbow.Y - 510);
        _rightPlate.Position = Shoulder(1).ToScene();
        _rightPlate.Rotation = -22;
        _hammer.Position = _pose.Hand.ToScene();
        _hammer.Rotation = _pose.Hammer;
        // Round the position and the angle, because redrawing the sword for every tiny movement is slow.
        _sword.Position = _fist.Position = Vector2.Round(_pose.Grip.ToScene());
        _sword.Rotation = _fist.Rotation = MathF.Round(_pose.Sword);
        // Shrink a raised sword, so its tip doesn't cover the multipliers.
        _sword.Scale = new Vector2(1 + 0.0019f * _sword.Rotation);
        // The limbs are painted, not placed, so they need a repaint to follow the pose.
        _arms.Invalidate();
        PlaceHead();
    }

    private static SceneObject Mirrored(SceneObject part)
    {
        part.Scale = new Vector2(-1, 1);
        return part;
    }

    // Eases the part of an animation between `from` and `to`.
    private static float Phase(float progress, float from, float to, Ease ease) => ease.At(Math.Clamp((progress - from) / (to - from), 0, 1));

    /// <summary>
    /// Looping states ease towards a target from wherever the pose is, while the others compute it
    /// from their progress. "Success" and "Fail" can start from `Struck` because a hit ends exactly
    /// there. In "Fail" the shock is complete at 0.22 and holds until 0.55, when the smith begins
    /// to sink into dejection.
    /// </summary>
    private void AddStates() => _animator.States.AddRange(
        new PoseState("Idle", 1, _ => Settle(Waiting())) { Loops = true },
        new PoseState("Hit", 0.92f, progress => _pose = Hitting(progress))
        {
            Events = [(ImpactAt, () => Impact?.Invoke())],
            Next = () => _animator.GetBool("IsSuccess") ? "Success" : "Fail",
        },
        new PoseState("Success", 0.42f, progress => _pose = Struck.Towards(Pleased, Phase(progress, 0, 0.8f, Ease.OutBack)))
        {
            Next = static () => "Idle",
        },
        new PoseState("Fail", 1.1f, progress => _pose = Struck
            .Towards(Shocked, Phase(progress, 0, 0.22f, Ease.OutBack))
            .Towards(Dejected, Phase(progress, 0.55f, 0.9f, Ease.InOutSine)))
        {
            Next = static () => "Dejected",
        },
        new PoseState("Present", 0.9f, progress => _pose = _startPose
            .Towards(Dipped, Phase(progress, 0, 0.15f, Ease.OutSine))
            .Towards(Proud, Phase(progress, 0.12f, 0.62f, Ease.OutBack)))
        {
            Next = static () => "Proud",
        },
        new PoseState("Proud", 1, _ => Settle(Breathing(Proud))) { Loops = true },
        new PoseState("Dejected", 1, _ => Settle(Breathing(Dejected))) { Loops = true });

    /// <summary>
    /// The start pose has to be saved here, as the new state overwrites `_pose`. Without it a
    /// strike would begin with a jump.
    /// </summary>
    private void Trigger(string state)
    {
        _startPose = _pose;
        _animator.SetTrigger(state);
    }

    private void Settle(in SmithPose target) => _pose = _pose.Towards(target, SmoothingFactor(9));

    // The strike looks the same for success and failure, so it can't give the result away.
    private SmithPose Hitting(float progress)
    {
        float shake = 1.5f * MathF.Sin(70 * progress);
        // While the hammer is up it creeps back another 8 degrees and trembles, which builds
        // tension before the drop.
        SmithPose high = Raised with { Hammer = Raised.Hammer + 8 * Phase(progress, 0.48f, 0.72f, Ease.Linear) + shake };
        // The drop takes from 0.71 to 0.82, about a tenth of a second, and gets faster. Its end
        // has to match `ImpactAt`, or the hammer would land out of time with `Impact`. Halfway
        // down, the bend below moves the hand 75 to the left.
        float fall = Phase(progress, 0.71f, ImpactAt, Ease.InQuad);
        SmithPose pose = _startPose
            .Towards(Dipped, Phase(progress, 0, 0.14f, Ease.OutSine))
            .Towards(high, Phase(progress, 0.12f, 0.52f, Ease.InOutCubic))
            .Towards(Struck, fall);
        // Bend the hand's path outwards, so that the hammer swings in an arc instead of a straight line.
        return pose with { Hand = pose.Hand - new Vector2(300 * fall * (1 - fall), 0) };
    }

    // The smith looks at the sword, and now and then at the player.
    private SmithPose Waiting()
    {
        // In each six seconds the first 3.8 go to the sword and the rest to the player. The switch
        // is abrupt here, but `Settle` smooths it.
        SmithPose pose = Breathing(Ready);
        if (_seconds % 6 < 3.8f)
            return pose;
        return pose with
        {
            Gaze = default,
            Lid = 0.05f,
            Frown = -0.25f,
            Nod = -6,
            Mouth = 0.55f,
            Hammer = pose.Hammer + 5 * MathF.Sin(7 * _seconds),
        };
    }

    private SmithPose Breathing(in SmithPose pose)
    {
        float breath = MathF.Sin(2.1f * _seconds);
        // The hammer arm follows the chest by 0.7 radians, a third of a second. The grip isn't
        // lifted, so the sword keeps still.
        var lift = new Vector2(0, 6 * MathF.Sin(2.1f * _seconds - 0.7f));
        return pose with { Crouch = pose.Crouch + 5 * breath, Elbow = pose.Elbow + lift, Hand = pose.Hand + lift };
    }

    /// <summary>
    /// Turns a point, given as an offset from the belt, with the leaning trunk and lowers it by the
    /// crouch. Trunk, shoulders and head all go through here and so stay joined.
    /// </summary>
    private Vector2 PointOnTrunk(Vector2 point)
    {
        var lean = Matrix3x2.CreateRotation(-float.DegreesToRadians(_pose.Lean));
        return s_belt + new Vector2(0, _pose.Crouch) + Vector2.Transform(point, lean);
    }

    private Vector2 Shoulder(int side) => PointOnTrunk(s_shoulder with { X = side * s_shoulder.X });

    private void PlaceHead()
    {
        // Blinks for 0.06 seconds every 3.1 seconds. A lid above 0.8 makes `SmithPaint` draw a
        // closed eye; as this changes the pose itself, "Idle" then eases the lid open again.
        if (_animator.State == "Idle" && _seconds % 3.1f < 0.06f)
            _pose = _pose with { Lid = 1.2f };
        _head.Position = PointOnTrunk(s_eyes + new Vector2(0, _pose.Nod)).ToScene();
        _head.Rotation = _pose.Tilt;
        // If the head suddenly drops by 20, the beard first stays 10 higher and then catches up.
        // The limits keep it attached to the face.
        _beard.Position = new Vector2(0, Math.Clamp(0.5f * (_pose.Crouch + _pose.Nod - _beardDrop), -8, 18));
        _soot.Alpha = Math.Clamp(1.1f * _pose.Soot - 0.1f, 0, 1);
        // A full frown lowers the brows from 42 to 33 and turns them by 18 degrees in opposite
        // directions; a negative one raises them.
        float browHeight = 42 - 9 * _pose.Frown;
        _leftBrow.Position = new Vector2(-50, browHeight);
        _leftBrow.Rotation = 6 - 24 * _pose.Frown;
        _rightBrow.Position = new Vector2(50, browHeight);
        _rightBrow.Rotation = 24 * _pose.Frown - 6;
        _face.Invalidate();
    }

    private void PaintArms(SKCanvas canvas)
    {
        SmithPaint.Arm(canvas, Shoulder(-1), _pose.Elbow, _pose.Hand);
        SmithPaint.Arm(canvas, Shoulder(1), _pose.GripElbow, _pose.Grip);
    }
}
