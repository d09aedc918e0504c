// Base class of the goalkeeper and the kicker, whose arms and legs bend to fit each pose.
using static Orvel.Games.Quick.PenaltyShoot.PenaltyArt;

namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>A footballer's pose, with hands relative to the hip and angles in degrees, counterclockwise.</summary>
public readonly record struct Stance(
    Vector2 Hip, float Lean,
    Vector2 LeftHand, Vector2 RightHand,
    Vector2 LeftFoot, Vector2 RightFoot,
    float Nod = 0, float Stretch = 0, float Ground = 0) : IPose
{
    /// <summary>The pose at a given time, while this pose blends into another.</summary>
    public Stance Towards(in Stance to, float time, float start, float end)
    {
        float progress = Math.Clamp((time - start) / (end - start), 0, 1);
        return this.Towards(to, progress * progress * (3 - 2 * progress));
    }

    public Stance Moved(float x, float y)
    {
        var offset = new Vector2(x, y);
        return this with { Hip = Hip + offset, LeftFoot = LeftFoot + offset, RightFoot = RightFoot + offset };
    }
}

/// <summary>An arm or a leg of two pieces, each with its own colour.</summary>
public readonly record struct Limb(float Length, float Thickness, Color Upper, Color Lower)
{
    /// <summary>Paints the limb from one point to another.</summary>
    /// <param name="bend">Side of the elbow or knee, looking from start to end: 1 for left, -1 for right.</param>
    public void Paint(SKCanvas canvas, Vector2 start, Vector2 end, float bend)
    {
        Vector2 joint = Joint(start, end, bend);
        Stroke(canvas, start, joint, Upper.Mix(Navy, 0.75f), Thickness + 12);
        Stroke(canvas, joint, end, Lower.Mix(Navy, 0.75f), 0.86f * Thickness + 12);
        Piece(canvas, joint, end, Lower, 0.86f * Thickness);
        Piece(canvas, start, joint, Upper, Thickness);
    }

    /// <summary>Rotation of the forearm or shin, in degrees counterclockwise from straight up.</summary>
    public float LowerAngle(Vector2 start, Vector2 end, float bend)
    {
        Vector2 lowerPiece = end - Joint(start, end, bend);
        return float.RadiansToDegrees(MathF.Atan2(-lowerPiece.X, lowerPiece.Y));
    }

    private Vector2 Joint(Vector2 start, Vector2 end, float bend)
    {
        Vector2 path = end - start;
        float distance = Math.Max(1, path.Length());
        float offset = MathF.Sqrt(Math.Max(0, Length * Length - distance * distance)) / 2;
        return start + path / 2 + new Vector2(-path.Y, path.X) * (bend * offset / distance);
    }

    private static void Piece(SKCanvas canvas, Vector2 from, Vector2 to, Color color, float thickness)
    {
        var light = new Vector2(-0.1f, 0.12f) * thickness;
        Stroke(canvas, from, to, color.Mix(Navy, 0.2f), thickness);
        Stroke(canvas, from + light, to + light, color, 0.66f * thickness);
    }

    private static void Stroke(SKCanvas canvas, Vector2 from, Vector2 to, Color color, float thickness) =>
        canvas.Line(from.X, -from.Y, to.X, -to.Y, color, thickness);
}

public abstract class Footballer : Component
{
    private readonly PoseAnimator _animator = new();
    private SceneObject _shadow = null!;
    private SceneObject _leftBoot = null!, _rightBoot = null!, _leftHand = null!, _rightHand = null!;
    private Stance _stance, _startStance;

    public string State => _animator.State;

    /// <summary>The point midway between the hands, in world coordinates.</summary>
    public Vector2 Grip => (_leftHand.WorldPosition + _rightHand.WorldPosition) / 2;

    protected SceneObject Trunk { get; private set; } = null!;
    protected SceneObject Jersey { get; private set; } = null!;
    protected SceneObject Head { get; private set; } = null!;
    protected Limb Arm { get; set; }
    protected Limb Leg { get; set; }

    /// <summary>Position of the shoulder on the right of the picture, relative to the hip; the other one mirrors it.</summary>
    protected abstract Vector2 Shoulder { get; }

    /// <summary>Direction of the left knee and boot: -1 for left, 1 for right.</summary>
    protected abstract float LeftFacing { get; }

    /// <summary>1 for elbows that point down, -1 for elbows that point outwards.</summary>
    protected abstract float ArmBend { get; }

    /// <summary>Starts an animation state, and blends into it from the current pose.</summary>
    public virtual void Play(string state)
    {
        _startStance = _stance;
        _animator.Play(state);
    }

    /// <param name="stance">Computes the pose from the seconds since the state began.</param>
    protected void AddState(string name, float seconds, float blendSeconds, Func<float, Stance> stance, params (float At, Action Call)[] events) =>
        _animator.States.Add(new PoseState(name, seconds, progress =>
        {
            float time = progress * seconds;
            Stance target = stance(time);
            ApplyStance(_startStance == default ? target : _startStance.Towards(target, time, 0, blendSeconds));
        })
        { Events = events });

    protected SceneObject Assemble(string name, SceneObject jersey, SceneObject head, string hand, string boot, float shadowWidth)
    {
        Jersey = jersey;
        Head = head;
        _shadow = GroundShadow(shadowWidth);
        _leftHand = Part(hand);
        _rightHand = Part(hand);
        _leftBoot = Part(boot);
        _rightBoot = Part(boot);
        _leftBoot.Pivot = _rightBoot.Pivot = new Vector2(0.3f, 0.75f);
        _leftBoot.Scale = new Vector2(LeftFacing, 1);
        _leftHand.Scale = new Vector2(-1, 1);
        Trunk = new SceneObject("Trunk").With(
            new SceneObject("Arms") { Components = { new Painter(PaintArms) { MaxOverflow = 400 } } },
            Jersey,
            Head,
            _leftHand,
            _rightHand);
        return new SceneObject(name) { Components = { this, _animator } }.With(
            _shadow,
            new SceneObject("Legs") { Components = { new Painter(PaintLegs) { MaxOverflow = 700 } } },
            _leftBoot,
            _rightBoot,
            Trunk);
    }

    private void ApplyStance(in Stance stance)
    {
        _stance = stance;
        Trunk.Position = stance.Hip;
        Trunk.Rotation = stance.Lean;
        Trunk.Scale = new Vector2(1 - 0.5f * stance.Stretch, 1 + stance.Stretch);
        Head.Rotation = stance.Nod;
        _leftHand.Position = stance.LeftHand;
        _leftHand.Rotation = 0.6f * Arm.LowerAngle(Shoulder with { X = -Shoulder.X }, stance.LeftHand, ArmBend);
        _rightHand.Position = stance.RightHand;
        _rightHand.Rotation = 0.6f * Arm.LowerAngle(Shoulder, stance.RightHand, -ArmBend);
        _leftBoot.Position = stance.LeftFoot;
        _leftBoot.Rotation = BootAngle(stance.LeftFoot);
        _rightBoot.Position = stance.RightFoot;
        _rightBoot.Rotation = BootAngle(stance.RightFoot);
        _shadow.Position = new Vector2(stance.Hip.X - 70 * MathF.Sin(float.DegreesToRadians(stance.Lean)), stance.Ground);
    }

    // Rotation of a boot: flat on the ground, and turned with the leg in the air.
    private float BootAngle(Vector2 foot) =>
        float.RadiansToDegrees(MathF.Atan2(foot.X - _stance.Hip.X, _stance.Hip.Y - foot.Y))
        * Math.Clamp((foot.Y - _stance.Ground - 38) / 30, 0, 0.8f);

    private void PaintArms(SKCanvas canvas, float width, float height)
    {
        Arm.Paint(canvas, Shoulder with { X = -Shoulder.X }, _stance.LeftHand, ArmBend);
        Arm.Paint(canvas, Shoulder, _stance.RightHand, -ArmBend);
    }

    private void PaintLegs(SKCanvas canvas, float width, float height)
    {
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(_stance.Lean));
        Vector2 side = new Vector2(cos, sin) * (0.42f * Shoulder.X);
        Leg.Paint(canvas, _stance.Hip - side, _stance.LeftFoot, LeftFacing);
        Leg.Paint(canvas, _stance.Hip + side, _stance.RightFoot, 1);
    }
}
