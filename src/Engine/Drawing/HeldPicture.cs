// What an object looked like when it was held, in the pixels of the window as it was then.
namespace Orvel.Engine.Drawing;

/// <param name="surface">Kept from one time to the next: so much memory is slow to come by.</param>
internal sealed class HeldPicture(SKImageInfo info, SKSurface surface) : IDisposable
{
    private const double LeaveSeconds = 0.15;

    private double _letGoAt;

    public SKImageInfo Info => info;
    public SKSurface Surface => surface;

    /// <summary>Null while the object itself is seen.</summary>
    public SKImage? Image { get; private set; }

    /// <summary>The object's place then, and the part of the window that it covered.</summary>
    public SKMatrix Transform { get; private set; }

    public SKRect Seen { get; private set; }

    public bool IsLeaving => _letGoAt <= Time.Real;
    public float Strength => (float)Math.Clamp(1 - (Time.Real - _letGoAt) / LeaveSeconds, 0, 1);

    public void Begin(SKMatrix pivot, SKRect seen) => (Image, Transform, Seen, _letGoAt) = (surface.Snapshot(), pivot, seen, double.PositiveInfinity);

    public void LetGo() => _letGoAt = Time.Real;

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
