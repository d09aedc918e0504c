// What turns by itself for as long as it is shown.
namespace Orvel.Ui.Kit;

public abstract class Turning : Graphic
{
    /// <summary>0 stands still.</summary>
    public float DegreesPerSecond { get; init; }

    /// <summary>In degrees, clockwise.</summary>
    protected float Turn { get; private set; }

    protected override void OnUpdate()
    {
        if (DegreesPerSecond == 0)
            return;
        Turn = (Turn + DegreesPerSecond * Time.RealDelta) % 360;
        Changed();
    }
}
