// Draws with a function instead of a Graphic class of its own. The function's origin is the rect's top left corner, y points down.
namespace Orvel.Engine.Drawing;

public sealed class Painter(Action<SKCanvas, float, float> paint) : Graphic
{
    /// <summary>Margin around the rect in which the function may draw too, in canvas units. Anything further out may be cut off.</summary>
    public float MaxOverflow { get; set; } = 24;

    public override float Overflow => MaxOverflow;

    protected internal override void Paint(SKCanvas canvas, float width, float height) => paint(canvas, width, height);
}
