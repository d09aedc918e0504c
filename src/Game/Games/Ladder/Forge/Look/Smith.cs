// The smith: he breathes and blinks, heaves the hammer up, holds it for a breath, and brings it down with all his weight.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Ladder.Forge.ForgeArt;
using static Orvel.Games.Ladder.Forge.SmithPose;

namespace Orvel.Games.Ladder.Forge;

public sealed class Smith : Component
{
    /// <summary>The part of the state "Hit" after which the hammer lands.</summary>
    private const float ImpactAt = 0.82f;

    /// <summary>His belt on the sheet, and his eyes and shoulders as seen from there.</summary>
    private static readonly Vector2 s_belt = new(560, 750), s_eyes = new(0, -410), s_shoulder = new(186, -272);

    private readonly PoseAnimator _animator = new();
    private SceneObject _trunk = null!, _head = null!, _beard = null!, _face = null!, _soot = null!, _leftBrow = null!, _rightBrow = null!;
    private SceneObject _arms = null!, _leftPlate = null!, _rightPlate = null!, _hammer = null!, _fist = null!, _sword = null!;
    private SmithPose _pose = Ready, _from = Ready;
    private float _age, _beardDrop;

    public Action? Impact { get; set; }

    public bool IsHitting => _animator.State == "Hit";

    /// <summary>He has done what he was told: he waits, or keeps the pose in which the round has ended.</summary>
    public bool IsAtRest => _animator.State is "Idle" or "Proud" or "Dejected";

    /// <summary>Gives back what stands behind the anvil. Both parts have the origin of the sheet.</summary>
    /// <param name="arms">What lies before the anvil, with the sword.</param>
    public static SceneObject Build(SceneObject sword, out SceneObject arms)
    {
        var smith = new Smith { _sword = sword };
        smith._head = new SceneObject("Head").With(
            smith._beard = Part("smith-beard", 150, -14),
            Part("smith-head", 155, 145),
            smith._soot = Part("smith-soot", 120, 130),
            smith._face = new SceneObject("Face").With(new Painter((canvas, _, _) => SmithPaint.Face(canvas, smith._pose)) { MaxOverflow = 160 }),
            Part("smith-nose", 130, 10),
            smith._leftBrow = Mirrored(Part("smith-brow", 46, 30)),
            smith._rightBrow = Part("smith-brow", 46, 30));
        arms = new SceneObject("Arms").With(
            smith._arms = new SceneObject("Limbs").With(new Painter((canvas, _, _) => smith.PaintArms(canvas)) { MaxOverflow = 1080 }),
            smith._leftPlate = Part("smith-shoulder"),
            smith._rightPlate = Part("smith-shoulder"),
            smith._head,
            sword,
            smith._fist = Part("smith-fist"),
            smith._hammer = Part("hammer", 104, 98));
        smith.AddStates();
        return new SceneObject("Smith").With(Part("smith-legs", 260, 180).At(s_belt.X, -960), smith._trunk = Part("smith-body", 230, 360)).With(smith).With(smith._animator);
    }

    public void Hit(bool isSuccess)
    {
        _animator.SetBool("IsSuccess", isSuccess);
        Trigger("Hit");
    }

    public void Present() => Trigger("Present");

    public void Rest()
    {
        if (_animator.State != "Idle")
            Trigger("Idle");
    }

    /// <summary>Paints him on the sheet as he is about to strike; the anvil is painted between his trunk and his arms.</summary>
    internal static void PaintPortrait(SKCanvas canvas, Action paintAnvil, Picture sword)
    {
        SmithPose pose = Raised with { Lean = 0, Crouch = 0, Hammer = 122, Hand = new(300, 330), Elbow = new(268, 440), Mouth = 0.7f, Frown = 0.5f };
        Vector2 eyes = s_belt + s_eyes;
        Vector2 left = s_belt + s_shoulder with { X = -s_shoulder.X };
        Vector2 right = s_belt + s_shoulder;
        Lay(Drawing("smith-legs"), new(s_belt.X, 960), new(260, 180));
        Lay(Drawing("smith-body"), s_belt, new(230, 360));
        paintAnvil();
        SmithPaint.Arm(canvas, left, pose.Elbow, pose.Hand);
        SmithPaint.Arm(canvas, right, pose.GripElbow, pose.Grip);
        Lay(Drawing("smith-shoulder"), left, new(85, 70), 34);
        Lay(Drawing("smith-shoulder"), right, new(85, 70), -22);
        Lay(Drawing("smith-beard"), eyes, new(150, -14));
        Lay(Drawing("smith-head"), eyes, new(155, 145));
        canvas.Translate(eyes.X, eyes.Y);
        SmithPaint.Face(canvas, pose);
        canvas.Translate(-eyes.X, -eyes.Y);
        Lay(Drawing("smith-nose"), eyes, new(130, 10));
        Lay(Drawing("smith-brow"), eyes + new Vector2(50, -40), new(46, 30), 8);
        Lay(Drawing("smith-brow"), eyes + new Vector2(-50, -40), new(46, 30), -8, -1);
        Lay(sword, pose.Grip, Sword.Grip);
        Lay(Drawing("smith-fist"), pose.Grip, new(60, 58));
        Lay(Drawing("hammer"), pose.Hand, new(104, 98), pose.Hammer);

        void Lay(Picture picture, Vector2 at, Vector2 hinge, float turn = 0, float mirror = 1)
        {
            using var _ = new SKAutoCanvasRestore(canvas);
            canvas.Translate(at.X, at.Y);
            canvas.RotateDegrees(-turn);
            canvas.Scale(mirror, 1);
            canvas.Translate(-hinge.X, -hinge.Y);
            picture.Paint(canvas, picture.Size.X, picture.Size.Y);
        }
    }

    protected override void OnLateUpdate()
    {
        _age += Time.Delta;
        // The beard is heavy, and comes after the head.
        _beardDrop = float.Lerp(_beardDrop, _pose.Crouch + _pose.Nod, SmoothingFactor(16));
        (_trunk.Position, _trunk.Rotation) = (OnTrunk(Vector2.Zero).Up(), _pose.Lean);
        (_leftPlate.Position, _rightPlate.Position) = (Shoulder(-1).Up(), Shoulder(1).Up());
        (_leftPlate.Rotation, _rightPlate.Rotation) = (0.3f * (_pose.Elbow.Y - 510), -22);
        (_hammer.Position, _hammer.Rotation) = (_pose.Hand.Up(), _pose.Hammer);
        // A pose only nears its aim; rounded, the large sword comes to rest and is cheap to draw.
        _sword.Position = _fist.Position = Vector2.Round(_pose.Grip.Up());
        _sword.Rotation = _fist.Rotation = MathF.Round(_pose.Sword);
        // Held up, it leans away from the player, and its point stays clear of the prices.
        _sword.Scale = new Vector2(1 + 0.0019f * _sword.Rotation);
        _arms.Invalidate();
        PlaceHead();
    }

    private static SceneObject Mirrored(SceneObject part)
    {
        part.Scale = new Vector2(-1, 1);
        return part;
    }

    // The share of a stretch of a state that has passed.
    private static float Span(float progress, float from, float to, Ease ease) => ease.At(Math.Clamp((progress - from) / (to - from), 0, 1));

    private void AddStates() => _animator.States.AddRange(
        new PoseState("Idle", 1, _ => Settle(Waiting())) { Loops = true },
        new PoseState("Hit", 0.92f, progress => _pose = Hitting(progress))
        {
            Events = [(ImpactAt, () => Impact?.Invoke())],
            Next = () => _animator.GetBool("IsSuccess") ? "Success" : "Fail",
        },
        new PoseState("Success", 0.42f, progress => _pose = Struck.Towards(Pleased, Span(progress, 0, 0.8f, Ease.OutBack))) { Next = static () => "Idle" },
        new PoseState("Fail", 1.1f, progress => _pose = Struck.Towards(Shocked, Span(progress, 0, 0.22f, Ease.OutBack)).Towards(Dejected, Span(progress, 0.55f, 0.9f, Ease.InOutSine)))
        {
            Next = static () => "Dejected",
        },
        new PoseState("Present", 0.9f, progress => _pose = _from.Towards(Dipped, Span(progress, 0, 0.15f, Ease.OutSine)).Towards(Proud, Span(progress, 0.12f, 0.62f, Ease.OutBack)))
        {
            Next = static () => "Proud",
        },
        new PoseState("Proud", 1, _ => Settle(Breathing(Proud))) { Loops = true },
        new PoseState("Dejected", 1, _ => Settle(Breathing(Dejected))) { Loops = true });

    private void Trigger(string state)
    {
        _from = _pose;
        _animator.SetTrigger(state);
    }

    private void Settle(in SmithPose wanted) => _pose = _pose.Towards(wanted, SmoothingFactor(9));

    // A blow that holds and one that breaks look alike until the hammer has landed.
    private SmithPose Hitting(float progress)
    {
        SmithPose high = Raised with { Hammer = Raised.Hammer + 8 * Span(progress, 0.48f, 0.72f, Ease.Linear) + 1.5f * MathF.Sin(70 * progress) };
        float fall = Span(progress, 0.71f, ImpactAt, Ease.InQuad);
        SmithPose pose = _from.Towards(Dipped, Span(progress, 0, 0.14f, Ease.OutSine)).Towards(high, Span(progress, 0.12f, 0.52f, Ease.InOutCubic)).Towards(Struck, fall);
        // The hand comes down in an arc, away from the shoulder.
        return pose with { Hand = pose.Hand - new Vector2(300 * fall * (1 - fall), 0) };
    }

    // He looks at the blade, now and then at the player, and weighs the hammer in his hand.
    private SmithPose Waiting()
    {
        SmithPose pose = Breathing(Ready);
        return _age % 6 < 3.8f ? pose : pose with { Gaze = default, Lid = 0.05f, Frown = -0.25f, Nod = -6, Mouth = 0.55f, Hammer = pose.Hammer + 5 * MathF.Sin(7 * _age) };
    }

    private SmithPose Breathing(in SmithPose pose)
    {
        float breath = MathF.Sin(2.1f * _age);
        var lift = new Vector2(0, 6 * MathF.Sin(2.1f * _age - 0.7f));
        return pose with { Crouch = pose.Crouch + 5 * breath, Elbow = pose.Elbow + lift, Hand = pose.Hand + lift };
    }

    private Vector2 OnTrunk(Vector2 point) => s_belt + new Vector2(0, _pose.Crouch) + Vector2.Transform(point, Matrix3x2.CreateRotation(-float.DegreesToRadians(_pose.Lean)));

    private Vector2 Shoulder(int side) => OnTrunk(s_shoulder with { X = side * s_shoulder.X });

    private void PlaceHead()
    {
        if (_animator.State == "Idle" && _age % 3.1f < 0.06f)
            _pose = _pose with { Lid = 1.2f };
        (_head.Position, _head.Rotation) = (OnTrunk(s_eyes + new Vector2(0, _pose.Nod)).Up(), _pose.Tilt);
        _beard.Position = new Vector2(0, Math.Clamp(0.5f * (_pose.Crouch + _pose.Nod - _beardDrop), -8, 18));
        _soot.Alpha = Math.Clamp(1.1f * _pose.Soot - 0.1f, 0, 1);
        float height = 42 - 9 * _pose.Frown;
        (_leftBrow.Position, _rightBrow.Position) = (new Vector2(-50, height), new Vector2(50, height));
        (_leftBrow.Rotation, _rightBrow.Rotation) = (6 - 24 * _pose.Frown, 24 * _pose.Frown - 6);
        _face.Invalidate();
    }

    private void PaintArms(SKCanvas canvas)
    {
        SmithPaint.Arm(canvas, Shoulder(-1), _pose.Elbow, _pose.Hand);
        SmithPaint.Arm(canvas, Shoulder(1), _pose.GripElbow, _pose.Grip);
    }
}
