// The two sums that most figures move by.
namespace Orvel.Engine.Animation;

public static class Posing
{
    /// <summary>Swings between -1 and 1, so many times while the progress goes from 0 to 1.</summary>
    public static float Wave(float progress, float times = 1) => MathF.Sin(times * MathF.Tau * progress);

    /// <summary>The share of its way that something which follows a goal covers in this frame: the same motion at any frame rate.</summary>
    public static float CatchUp(float rate) => 1 - MathF.Exp(-rate * Time.Delta);
}
