// A figure on the pitch: a trunk and a head, hands and boots put where a pose wants them, and limbs that bend to get there.
using static Orvel.Games.Quick.PenaltyShoot.PenaltyArt;

namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>Hip and feet count from the figure's origin, the hands from the hip and along the trunk. Angles are degrees, counter-clockwise.</summary>
public readonly record struct Stance(Vector2 Hip, float Lean, Vector2 LeftHand, Vector2 RightHand, Vector2 LeftFoot, Vector2 RightFoot, float Nod = 0, float Stretch = 0, float Ground = 0) : IPose
{
    /// <summary>Eases from one to the other while the time goes from start to end.</summary>
    public Stance Towards(in Stance to, float time, float start, float end)
    {
        float part = Math.Clamp((time - start) / (end - start), 0, 1);
        return this.Towards(to, part * part * (3 - 2 * part));
    }

    public Stance Moved(float x, float y) => this with { Hip = Hip + new Vector2(x, y), LeftFoot = LeftFoot + new Vector2(x, y), RightFoot = RightFoot + new Vector2(x, y) };
}

/// <summary>An arm or a leg: two pieces, each with its colour.</summary>
public readonly record struct Limb(float Length, float Thickness, Color Upper, Color Lower)
{
    /// <summary>Places have y up. It stretches to what lies beyond its length.</summary>
    /// <param name="bend">1 puts the joint to the left of the way from start to end, -1 to the right.</param>
    public void Paint(SKCanvas canvas, Vector2 start, Vector2 end, float bend)
    {
        Vector2 joint = Joint(start, end, bend);
        Stroke(canvas, start, joint, Upper.Mix(Navy, 0.75f), Thickness + 12);
        Stroke(canvas, joint, end, Lower.Mix(Navy, 0.75f), 0.86f * Thickness + 12);
        Piece(canvas, joint, end, Lower, 0.86f * Thickness);
        Piece(canvas, start, joint, Upper, Thickness);
    }

    /// <summary>The way in which its end points, in degrees from straight up.</summary>
    public float EndAngle(Vector2 start, Vector2 end, float bend)
    {
        Vector2 way = end - Joint(start, end, bend);
        return float.RadiansToDegrees(MathF.Atan2(-way.X, way.Y));
    }

    private Vector2 Joint(Vector2 start, Vector2 end, float bend)
    {
        Vector2 way = end - start;
        float length = Math.Max(1, way.Length());
        float aside = MathF.Sqrt(Math.Max(0, Length * Length - length * length)) / 2;
        return start + way / 2 + new Vector2(-way.Y, way.X) * (bend * aside / length);
    }

    private static void Piece(SKCanvas canvas, Vector2 from, Vector2 to, Color color, float thickness)
    {
        var light = new Vector2(-0.1f, 0.12f) * thickness;
        Stroke(canvas, from, to, color.Mix(Navy, 0.2f), thickness);
        Stroke(canvas, from + light, to + light, color, 0.66f * thickness);
    }

    private static void Stroke(SKCanvas canvas, Vector2 from, Vector2 to, Color color, float thickness) => canvas.Line(from.X, -from.Y, to.X, -to.Y, color, thickness);
}

public abstract class Footballer : Component
{
    private readonly PoseAnimator _animator = new();
    private SceneObject _shadow = null!, _leftBoot = null!, _rightBoot = null!, _leftHand = null!, _rightHand = null!;
    private Stance _stance, _before;

    public string State => _animator.State;

    /// <summary>The place between its hands, in the scene.</summary>
    public Vector2 Grip => (_leftHand.WorldPosition + _rightHand.WorldPosition) / 2;

    protected SceneObject Trunk { get; private set; } = null!;
    protected SceneObject Jersey { get; private set; } = null!;
    protected SceneObject Head { get; private set; } = null!;
    protected Limb Arm { get; set; }
    protected Limb Leg { get; set; }

    /// <summary>The right one, from the hip.</summary>
    protected abstract Vector2 Shoulder { get; }

    /// <summary>1 where the left knee and boot point to the right like the others, -1 where they mirror them.</summary>
    protected abstract float LeftFacing { get; }

    /// <summary>1 lets the elbows hang, -1 sticks them out behind.</summary>
    protected abstract float ArmBend { get; }

    /// <summary>Goes over into a state from wherever it is.</summary>
    public virtual void Play(string state)
    {
        _before = _stance;
        _animator.Play(state);
    }

    /// <param name="stance">Of the seconds since the state began.</param>
    protected void AddState(string name, float seconds, float blendSeconds, Func<float, Stance> stance, params (float At, Action Call)[] events) =>
        _animator.States.Add(new PoseState(name, seconds, progress =>
        {
            Stance wanted = stance(progress * seconds);
            Take(_before == default ? wanted : _before.Towards(wanted, progress * seconds, 0, blendSeconds));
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
        (_leftBoot.Scale, _leftHand.Scale) = (new Vector2(LeftFacing, 1), new Vector2(-1, 1));
        Trunk = new SceneObject("Trunk").With(new SceneObject("Arms") { Components = { new Painter(PaintArms) { MaxOverflow = 400 } } }, Jersey, Head, _leftHand, _rightHand);
        return new SceneObject(name) { Components = { this, _animator } }.With(
            _shadow, new SceneObject("Legs") { Components = { new Painter(PaintLegs) { MaxOverflow = 700 } } }, _leftBoot, _rightBoot, Trunk);
    }

    private void Take(in Stance stance)
    {
        _stance = stance;
        Trunk.Position = stance.Hip;
        Trunk.Rotation = stance.Lean;
        Trunk.Scale = new Vector2(1 - 0.5f * stance.Stretch, 1 + stance.Stretch);
        Head.Rotation = stance.Nod;
        (_leftHand.Position, _leftHand.Rotation) = (stance.LeftHand, 0.6f * Arm.EndAngle(Shoulder with { X = -Shoulder.X }, stance.LeftHand, ArmBend));
        (_rightHand.Position, _rightHand.Rotation) = (stance.RightHand, 0.6f * Arm.EndAngle(Shoulder, stance.RightHand, -ArmBend));
        (_leftBoot.Position, _rightBoot.Position) = (stance.LeftFoot, stance.RightFoot);
        (_leftBoot.Rotation, _rightBoot.Rotation) = (BootAngle(stance.LeftFoot), BootAngle(stance.RightFoot));
        _shadow.Position = new Vector2(stance.Hip.X - 70 * MathF.Sin(float.DegreesToRadians(stance.Lean)), stance.Ground);
    }

    // Flat on the ground, and in line with its leg in the air.
    private float BootAngle(Vector2 foot) =>
        float.RadiansToDegrees(MathF.Atan2(foot.X - _stance.Hip.X, _stance.Hip.Y - foot.Y)) * Math.Clamp((foot.Y - _stance.Ground - 38) / 30, 0, 0.8f);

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
