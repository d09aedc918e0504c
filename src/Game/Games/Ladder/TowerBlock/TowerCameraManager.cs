// There is no camera: the layers of the scene sink as the tower grows, the far ones less, and they shake with it.
namespace Orvel.Games.Ladder.TowerBlock;

/// <param name="Root">At the origin of its parent while the view is on the ground.</param>
/// <param name="ParallaxFactor">1 moves with the tower, 0 stands still.</param>
public readonly record struct ParallaxLayer(SceneObject Root, float ParallaxFactor = 1);

/// <param name="yOffset">So much the tower grows before the view follows.</param>
public sealed class TowerCameraManager(ParallaxLayer[] layers, float yOffset) : Component
{
    private const float FollowDelay = 0.2f, SmoothTime = 0.2f, ShakeMinAmount = 5, ShakeMaxAmount = 15, ShakeDuration = 0.3f;

    private float _baseTopY, _offset;
    private Tween? _follow;

    public event Action? OnCameraAnimationComplete;

    public bool HasAnimation => _follow != null;

    /// <summary>The layers rise as the tower grows, instead of sinking.</summary>
    public bool InvertDirection { get; init; }

    public void ResetCamera(float baseTopY, Action onComplete, bool immediate)
    {
        _baseTopY = baseTopY;
        AnimateToOffset(0, onComplete, immediate);
    }

    public void FollowTower(float topY) => AnimateToOffset(topY - _baseTopY - yOffset, onComplete: null, immediate: false);

    /// <summary>It shakes its own object, which shows nothing; the layers add that to their places, so a shake and a follow never fight.</summary>
    public void Shake(float normalizedAmount) => Object.ShakePosition(float.Lerp(ShakeMinAmount, ShakeMaxAmount, Math.Clamp(normalizedAmount, 0, 1)), ShakeDuration);

    protected override void OnUpdate()
    {
        var sunk = new Vector2(0, InvertDirection ? -_offset : _offset);
        foreach ((SceneObject root, float factor) in layers)
            root.Position = factor * (Object.Position - sunk);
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
        _follow = Tween.Value(_offset, targetOffset, SmoothTime, offset => _offset = offset).Ease(Ease.OutSine).Delay(FollowDelay).For(this).Done(() =>
        {
            _follow = null;
            onComplete?.Invoke();
            OnCameraAnimationComplete?.Invoke();
        });
    }
}
