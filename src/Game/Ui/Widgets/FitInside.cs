// Shows something made for one size as large as this object's room allows.
namespace Orvel.Ui.Widgets;

public sealed class FitInside(SceneObject target) : Component
{
    /// <summary>The target is never shown larger than this times its own size.</summary>
    public float LargestScale { get; init; } = 1.25f;

    protected override void OnRectChanged() =>
        target.Scale = new Vector2(Math.Min(LargestScale, Math.Min(Object.Width / target.Width, Object.Height / target.Height)));
}
