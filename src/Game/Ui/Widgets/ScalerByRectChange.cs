// Scales another object to fit into this one whenever this one changes its size.
namespace Orvel.Ui.Widgets;

public sealed class ScalerByRectChange(SceneObject targetScaleRect) : Component
{
    private Vector2 _initialTargetSize, _lastSize;

    /// <summary>Fits the target into this object from the start, not only after this object has been resized.</summary>
    public bool FitsAtOnce { get; init; }

    public float LargestScale { get; init; } = float.PositiveInfinity;

    protected override void OnRectChanged()
    {
        Vector2 size = Object.Rect.Size;
        bool isFirst = _initialTargetSize.X <= 0 || _initialTargetSize.Y <= 0;
        if (isFirst)
        {
            _initialTargetSize = targetScaleRect.Rect.Size;
            if (_initialTargetSize.X <= 0 || _initialTargetSize.Y <= 0)
                return;
        }
        if (isFirst ? FitsAtOnce : Vector2.DistanceSquared(size, _lastSize) >= 1e-10f)
            targetScaleRect.Scale = new Vector2(Math.Min(LargestScale, Math.Min(size.X / _initialTargetSize.X, size.Y / _initialTargetSize.Y)));
        _lastSize = size;
    }
}
