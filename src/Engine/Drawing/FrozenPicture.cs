// The snapshot that SceneObject.Freeze shows in place of an object, to hide later changes until Unfreeze.
namespace Orvel.Engine.Drawing;

/// <param name="surface">Kept for later snapshots, because allocating a surface is slow.</param>
internal sealed class FrozenPicture(SKImageInfo info, SKSurface surface) : IDisposable
{
    private const double FadeSeconds = 0.15;

    private double _fadeStart;

    public SKImageInfo Info => info;
    public SKSurface Surface => surface;

    /// <summary>The snapshot, or null while the live object is shown.</summary>
    public SKImage? Image { get; private set; }

    /// <summary>The object's size when the snapshot was taken. While it has another size, the live object is shown.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The object's transform when the snapshot was taken, so that the snapshot can follow the object.</summary>
    public SKMatrix Transform { get; private set; }

    /// <summary>The area that the object covered when the snapshot was taken, in pixels of the game window.</summary>
    public SKRect VisibleArea { get; private set; }

    public bool IsFadingOut => _fadeStart <= Time.Real;
    public float Opacity => (float)Math.Clamp(1 - (Time.Real - _fadeStart) / FadeSeconds, 0, 1);

    public void Begin(Vector2 size, SKMatrix transform, SKRect visibleArea)
    {
        Image = surface.Snapshot();
        Size = size;
        Transform = transform;
        VisibleArea = visibleArea;
        _fadeStart = double.PositiveInfinity;
    }

    public void FadeOut() => _fadeStart = Time.Real;

    public void End()
    {
        Image?.Dispose();
        Image = null;
    }

    public void Dispose()
    {
        End();
        surface.Dispose();
    }
}
