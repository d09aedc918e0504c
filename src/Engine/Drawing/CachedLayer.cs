// The image of a subtree that rarely changes.
namespace Orvel.Engine.Drawing;

internal class CachedLayer
{
    public bool IsStale { get; set; } = true;
    public SKImage? Image { get; set; }
    public float Scale { get; set; }
    public long DrawnIn { get; set; } = -2;

    /// <summary>Where the image lies, from the object's top left corner.</summary>
    public SKRect Area { get; set; }

    // The frame, scale and pixel at which it was shown last: they tell whether it rests.
    public long ShownIn { get; set; }
    public float ShownScale { get; set; }
    public (float X, float Y) ShownAt { get; set; }
}

/// <summary>What an object looked like when it was held. It stays as it is, and fades once it is let go.</summary>
internal sealed class HeldPicture : CachedLayer
{
    private const double LeaveSeconds = 0.25;

    /// <summary>The window and the object's own rect as they were then.</summary>
    public Rect Window { get; init; }

    public Rect Rect { get; init; }

    /// <summary>That window, seen from the object's top left corner: beyond it the picture has nothing.</summary>
    public SKRect Covered { get; init; }

    public double LetGoAt { get; set; } = double.PositiveInfinity;
    public bool IsLeaving => LetGoAt <= Time.Real;
    public float Strength => (float)Math.Clamp(1 - (Time.Real - LetGoAt) / LeaveSeconds, 0, 1);
}
