// Inflates a picture that stands on its lower edge: first it grows taller, then wider.
namespace Orvel.Ui.Widgets;

public sealed class BalloonInflateImage(Image targetImage) : OrvelBehaviour
{
    private float _inflateAmount = 1;
    private Vector2? _collapsedPosition;
    private (Vector2 Scale, Vector2 Position) _applied;

    public Vector2 MinScale { get; init; } = new(0.82f, 0.9f);
    public Vector2 MaxScale { get; init; } = new(1.05f, 1.16f);

    private SceneObject Target => targetImage.Object;

    /// <summary>0 is the limp balloon, 1 the full one.</summary>
    public void SetInflation(float value)
    {
        _inflateAmount = Math.Clamp(value, 0, 1);
        ApplyTransform();
    }

    public void ResetVisuals() => SetInflation(0);

    public void SetColor(Color color) => targetImage.Color = color;

    // Where something else has moved the balloon meanwhile, it stands there from now on.
    protected override void OnActivated()
    {
        if (_collapsedPosition == null || _applied != (Target.Scale, Target.Position))
            _collapsedPosition = Target.Position - new Vector2(0, Rise(Target.Scale.Y));
        ApplyTransform();
    }

    private static float SmoothStep(float t) => t * t * (3 - 2 * t);

    private void ApplyTransform()
    {
        if (_collapsedPosition is not { } collapsed)
            return;
        float wide = SmoothStep(_inflateAmount * _inflateAmount), tall = SmoothStep(_inflateAmount);
        Target.Scale = new Vector2(float.Lerp(MinScale.X, MaxScale.X, wide), float.Lerp(MinScale.Y, MaxScale.Y, tall));
        Target.Position = collapsed + new Vector2(0, Rise(Target.Scale.Y));
        _applied = (Target.Scale, Target.Position);
    }

    // Keeps the lower edge where the limp balloon has it.
    private float Rise(float scale) => Target.Height * Target.Pivot.Y * (scale - MinScale.Y);
}
