// Follows the growing tower by moving the scene's layers down, distant ones less.
namespace Orvel.Games.Ladder.TowerBlock;

/// <param name="Root">Moved in every frame, so it must start at its parent's origin.</param>
/// <param name="ParallaxFactor">1 moves the layer as fast as the tower, 0 keeps it still.</param>
public readonly record struct ParallaxLayer(SceneObject Root, float ParallaxFactor = 1);

/// <param name="yOffset">Height that the tower reaches before the view starts to follow it.</param>
public sealed class TowerCameraManager(ParallaxLayer[] layers, float yOffset) : Component
{
    private const float FollowDelay = 0.2f, SmoothTime = 0.2f, ShakeMinAmount = 5, ShakeMaxAmount = 15, ShakeDuration = 0.3f;

    private float _baseTopY, _offset;
    private Tween? _follow;

    public event Action? OnCameraAnimationComplete;

    public bool HasAnimation => _follow != null;

    /// <summary>Moves the tower and background up as the tower grows, not down; unused so far.</summary>
    public bool InvertDirection { get; init; }

    public void ResetCamera(float baseTopY, Action onComplete, bool immediate)
    {
        _baseTopY = baseTopY;
        AnimateToOffset(0, onComplete, immediate);
    }

    public void FollowTower(float topY) => AnimateToOffset(topY - _baseTopY - yOffset, onComplete: null, immediate: false);

    /// <summary>There's no real camera: shakes this object, whose movement `OnUpdate` passes on to every layer.</summary>
    public void Shake(float normalizedAmount)
    {
        float amount = float.Lerp(ShakeMinAmount, ShakeMaxAmount, Math.Clamp(normalizedAmount, 0, 1));
        Object.ShakePosition(amount, ShakeDuration);
    }

    protected override void OnUpdate()
    {
        var scroll = new Vector2(0, InvertDirection ? -_offset : _offset);
        foreach ((SceneObject root, float factor) in layers)
            root.Position = factor * (Object.Position - scroll);
    }

    private void AnimateToOffset(float targetOffset, Action? onComplete, bool immediate)
    {
        _follow?.Kill();
        _follow = null;
        if (immediate)
        {
            _offset = targetOffset;
            onComplete?.Invoke();
            return;
        }
        _follow = Tween.Value(_offset, targetOffset, SmoothTime, offset => _offset = offset)
            .Ease(Ease.OutSine)
            .Delay(FollowDelay)
            .For(this)
            .Done(() =>
            {
                _follow = null;
                onComplete?.Invoke();
                OnCameraAnimationComplete?.Invoke();
            });
    }
}
