// The cached image of an object and all its children, used if SceneObject.Cached is set.
namespace Orvel.Engine.Drawing;

internal sealed class CachedLayer
{
    public bool IsStale { get; set; } = true;
    public SKImage? Image { get; set; }
    public float Scale { get; set; }
    public long RedrawnFrame { get; set; } = -2;

    /// <summary>Area of the image in canvas units, relative to the object's top left corner.</summary>
    public SKRect Area { get; set; }

    // Frame, scale and position of the last drawing, to detect whether the object is moving.
    public long ShownFrame { get; set; }
    public float ShownScale { get; set; }
    public (float X, float Y) ShownPosition { get; set; }
}
