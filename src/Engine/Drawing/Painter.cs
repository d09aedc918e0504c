// Custom drawing each frame: a function paints the rect, origin top left, y down.
namespace Orvel.Engine.Drawing;

public sealed class Painter(Action<SKCanvas, float, float> paint) : Graphic
{
    /// <summary>How far the function paints beyond the rect.</summary>
    public float MaxOverflow { get; set; } = 24;

    public override float Overflow => MaxOverflow;

    protected internal override void Paint(SKCanvas canvas, float width, float height) => paint(canvas, width, height);
}
