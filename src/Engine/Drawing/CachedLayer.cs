// The image of a subtree that rarely changes.
namespace Orvel.Engine.Drawing;

internal sealed class CachedLayer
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
