// Inflates a picture like a balloon, while its bottom edge stays in place.
namespace Orvel.Ui.Widgets;

public sealed class BalloonInflateImage(Image targetImage) : OrvelBehaviour
{
    private float _inflateAmount = 1;
    private Vector2? _collapsedPosition;
    private (Vector2 Scale, Vector2 Position) _applied;

    public Vector2 MinScale { get; init; } = new(0.82f, 0.9f);
    public Vector2 MaxScale { get; init; } = new(1.05f, 1.16f);

    private SceneObject Target => targetImage.Object;

    /// <summary>0 is empty, 1 is fully inflated.</summary>
    public void SetInflation(float value)
    {
        _inflateAmount = Math.Clamp(value, 0, 1);
        ApplyTransform();
    }

    public void ResetVisuals() => SetInflation(0);

    public void SetColor(Color color) => targetImage.Color = color;

    // Updates the balloon's resting position, in case it was moved while inactive.
    protected override void OnActivated()
    {
        if (_collapsedPosition == null || _applied != (Target.Scale, Target.Position))
            _collapsedPosition = Target.Position - new Vector2(0, OffsetForScale(Target.Scale.Y));
        ApplyTransform();
    }

    private static float SmoothStep(float t) => t * t * (3 - 2 * t);

    private void ApplyTransform()
    {
        if (_collapsedPosition is not { } collapsed)
            return;
        float width = SmoothStep(_inflateAmount * _inflateAmount);
        float height = SmoothStep(_inflateAmount);
        Target.Scale = new Vector2(float.Lerp(MinScale.X, MaxScale.X, width), float.Lerp(MinScale.Y, MaxScale.Y, height));
        Target.Position = collapsed + new Vector2(0, OffsetForScale(Target.Scale.Y));
        _applied = (Target.Scale, Target.Position);
    }

    // Upward offset that keeps the balloon's bottom edge in place.
    private float OffsetForScale(float scale) => Target.Height * Target.Pivot.Y * (scale - MinScale.Y);
}
