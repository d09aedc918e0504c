// Draws by calling a function, for graphics too simple for a class of their own.
namespace Orvel.Engine.Drawing;

public sealed class Painter(Action<SKCanvas, float, float> paint) : Graphic
{
    /// <summary>How far the drawing may reach outside the object's rect, in canvas units.</summary>
    public float MaxOverflow { get; set; } = 24;

    public override float Overflow => MaxOverflow;

    protected internal override void Paint(SKCanvas canvas, float width, float height) => paint(canvas, width, height);
}
