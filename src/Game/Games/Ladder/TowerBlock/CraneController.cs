// The crane, which swings the next block above the tower and drops it.
namespace Orvel.Games.Ladder.TowerBlock;

/// <summary>
/// Sweeps the crane's arm to and fro, lets the hook swing from it, and raises and lowers it around
/// each drop. ResetController starts the endless sweep, which changes just _currentAngle; OnUpdate
/// combines that angle with _lag and _craneOffset into the arm's position, so a position set
/// elsewhere is overwritten. Until the first reset, the angle stays in the middle of the arc.
/// </summary>
public sealed class CraneController(SceneObject craneArm, SceneObject craneHook, SceneObject blockAttachPoint) : Component
{
    private const float ArcRadius = 200, ArcStartAngle = 220, ArcEndAngle = 320, MiddleAngle = (ArcStartAngle + ArcEndAngle) / 2;
    private const float MaxSwingAngle = 15, SwingDamping = 0.96f, SwingSensitivity = 3, SwingGravity = 50;
    private const float RiseDistance = 100, RiseSeconds = 0.3f;

    private float _currentAngle = MiddleAngle, _previousAngle = MiddleAngle, _swingAngle, _swingVelocity, _craneOffset;
    private bool _isCraneDown;
    private Tween? _movement, _rise;

    // Offset of the arm from its path after a reset. It shrinks to zero, so the arm doesn't jump.
    private Vector2 _lag;

    public enum MovementMode { Arc, Line }

    public event Action? OnBlockDropped, OnCraneUp, OnCraneDown;

    public MovementMode Mode { get; init; }

    public bool EnableSwing { get; init; } = true;

    /// <summary>Speed of the crane's arm along its arc, in degrees per second.</summary>
    public float MovementSpeed { get; set; } = 70;

    public TowerBlock? AttachedBlock { get; private set; }
    public bool IsReadyToUse => AttachedBlock != null && _isCraneDown;

    /// <summary>
    /// At 220, 270 and 320 degrees the arc gives about (-153, -129), (0, -200) and (153, -129), so
    /// it dips in the middle, while the line stays at -129.
    /// </summary>
    private Vector2 PathPoint => Mode == MovementMode.Arc
        ? GetPositionOnArc(_currentAngle)
        : Vector2.Lerp(GetPositionOnArc(ArcStartAngle), GetPositionOnArc(ArcEndAngle), (_currentAngle - ArcStartAngle) / (ArcEndAngle - ArcStartAngle));

    public void AttachBlock(TowerBlock block)
    {
        AttachedBlock = block;
        block.Object.SetParent(blockAttachPoint, keepWorld: false);
        block.Object.Position = new Vector2(0, -TowerBlock.Height / 2);
        block.Object.Rotation = 0;
        block.Object.Scale = Vector2.One;
        blockAttachPoint.PopFrom(0.2f, 0.18f);
    }

    public void DropBlock()
    {
        // Finishes the pop-in first, because BlockManager.DropBlock keeps the block's world
        // placement when it changes the parent, and a half-grown size would stay with it.
        Tween.Kill(blockAttachPoint, complete: true);
        AttachedBlock = null;
        _isCraneDown = false;
        Sounds.Play(TowerBlockSounds.Release);
        OnBlockDropped?.Invoke();
        MoveCrane(RiseDistance).Ease(Ease.OutQuad).Done(() => OnCraneUp?.Invoke());
    }

    /// <summary>
    /// MoveCrane stops a rise still under way at once, so the arm then waits out the delay at the
    /// height it had reached.
    /// </summary>
    public void MoveCraneDown(float downDelay) => MoveCrane(0).Ease(Ease.InOutSine).Delay(downDelay).Done(() =>
    {
        _isCraneDown = true;
        OnCraneDown?.Invoke();
    });

    public void ResetController()
    {
        bool wasMoving = _movement != null;
        _movement?.Kill();
        _rise?.Kill();
        _currentAngle = ArcStartAngle;
        _previousAngle = ArcStartAngle;
        _craneOffset = 0;
        AttachedBlock = null;
        _isCraneDown = true;
        // PathPoint must already use the start angle here, while the arm's position still includes
        // the old offset; their difference keeps the arm where it was.
        _lag = wasMoving ? craneArm.Position - PathPoint : Vector2.Zero;
        // One sweep takes 100 / 70, about 1.43 seconds, at the default speed. MovementSpeed is
        // read here alone, so a change waits for the next reset.
        _movement = Tween.Value(ArcStartAngle, ArcEndAngle, (ArcEndAngle - ArcStartAngle) / MovementSpeed, angle => _currentAngle = angle)
            .Ease(Ease.InOutSine).Loops(-1, LoopMode.Yoyo).For(this);
    }

    protected override void OnUpdate()
    {
        if (EnableSwing)
            UpdateSwing(Time.Delta);
        _lag *= MathF.Exp(-6 * Time.Delta);
        craneArm.Position = PathPoint + _lag + new Vector2(0, _craneOffset);
    }

    private static Vector2 GetPositionOnArc(float degrees)
    {
        float radians = float.DegreesToRadians(degrees);
        return ArcRadius * new Vector2(MathF.Cos(radians), MathF.Sin(radians));
    }

    private Tween MoveCrane(float offset)
    {
        _rise?.Kill();
        return _rise = Tween.Value(_craneOffset, offset, RiseSeconds, value => _craneOffset = value).For(this);
    }

    // The hook swings against the arm's movement, like a pendulum.
    private void UpdateSwing(float seconds)
    {
        _swingVelocity -= (_currentAngle - _previousAngle) * SwingSensitivity + seconds * _swingAngle * SwingGravity;
        // The exponent makes damping independent of the frame rate: 0.96 for a frame of 1/60
        // second, 0.96 squared for one of 1/30.
        _swingVelocity *= MathF.Pow(SwingDamping, 60 * seconds);
        _previousAngle = _currentAngle;
        _swingAngle += seconds * _swingVelocity;
        if (Math.Abs(_swingAngle) > MaxSwingAngle)
        {
            _swingAngle = MathF.CopySign(MaxSwingAngle, _swingAngle);
            // At the limit the hook bounces back with 40% of its speed.
            _swingVelocity *= -0.4f;
        }
        craneHook.Rotation = _swingAngle;
    }
}
