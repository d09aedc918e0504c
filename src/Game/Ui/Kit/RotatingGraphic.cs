// Base class for graphics that rotate steadily while shown.
namespace Orvel.Ui.Kit;

public abstract class RotatingGraphic : Graphic
{
    public float DegreesPerSecond { get; init; }

    /// <summary>The current rotation, in degrees clockwise.</summary>
    protected float Angle { get; private set; }

    protected override void OnUpdate()
    {
        if (DegreesPerSecond == 0)
            return;
        Angle = (Angle + DegreesPerSecond * Time.RealDelta) % 360;
        Invalidate();
    }
}
