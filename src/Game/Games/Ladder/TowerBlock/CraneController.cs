// The crane: its arm sweeps to and fro with the next block, whose hook swings behind; after a release it fetches another.
namespace Orvel.Games.Ladder.TowerBlock;

public sealed class CraneController(SceneObject craneArm, SceneObject craneHook, SceneObject blockAttachPoint) : Component
{
    private const float ArcRadius = 200, ArcStartAngle = 220, ArcEndAngle = 320, MiddleAngle = (ArcStartAngle + ArcEndAngle) / 2;
    private const float MaxSwingAngle = 15, SwingDamping = 0.96f, SwingSensitivity = 3, SwingGravity = 50;
    private const float RiseDistance = 100, RiseSeconds = 0.3f;

    private float _currentAngle = MiddleAngle, _previousAngle = MiddleAngle, _swingAngle, _swingVelocity, _craneOffset;
    private bool _isCraneDown;
    private Tween? _movement, _rise;

    // A reset begins the sweep anew. The arm is so far from where it then belongs, and glides there.
    private Vector2 _lag;

    public enum MovementMode { Arc, Line }

    public event Action? OnBlockDropped, OnCraneUp, OnCraneDown;

    public MovementMode Mode { get; init; }

    /// <summary>Without it the hook hangs still.</summary>
    public bool EnableSwing { get; init; } = true;

    /// <summary>Degrees of the sweep a second.</summary>
    public float MovementSpeed { get; set; } = 70;

    public TowerBlock? AttachedBlock { get; private set; }
    public bool IsReadyToUse => AttachedBlock != null && _isCraneDown;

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
        Tween.Kill(blockAttachPoint, complete: true);
        (AttachedBlock, _isCraneDown) = (null, false);
        Sounds.Play(TowerBlockSounds.Release);
        OnBlockDropped?.Invoke();
        MoveCrane(RiseDistance).Ease(Ease.OutQuad).Done(() => OnCraneUp?.Invoke());
    }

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
        (AttachedBlock, _isCraneDown) = (null, true);
        _lag = wasMoving ? craneArm.Position - PathPoint : Vector2.Zero;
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

    private static Vector2 GetPositionOnArc(float degrees) => ArcRadius * new Vector2(MathF.Cos(float.DegreesToRadians(degrees)), MathF.Sin(float.DegreesToRadians(degrees)));

    private Tween MoveCrane(float offset)
    {
        _rise?.Kill();
        return _rise = Tween.Value(_craneOffset, offset, RiseSeconds, value => _craneOffset = value).For(this);
    }

    // The hook leans against the way of the arm, is pulled back to rest, and bounces off its limits.
    private void UpdateSwing(float seconds)
    {
        _swingVelocity -= (_currentAngle - _previousAngle) * SwingSensitivity + seconds * _swingAngle * SwingGravity;
        _swingVelocity *= MathF.Pow(SwingDamping, 60 * seconds);
        _previousAngle = _currentAngle;
        _swingAngle += seconds * _swingVelocity;
        if (Math.Abs(_swingAngle) > MaxSwingAngle)
            (_swingAngle, _swingVelocity) = (MathF.CopySign(MaxSwingAngle, _swingAngle), -0.4f * _swingVelocity);
        craneHook.Rotation = _swingAngle;
    }
}
