// Builds ease curves from configured values, and finds the time at which a curve reaches a value.
namespace Orvel.Ui.Animations;

public static class TweenUtils
{
    /// <summary>Ease curve from 0 through these values, evenly spaced in time and divided by <paramref name="maxValue"/>.</summary>
    public static Curve GetCustomCurve(IReadOnlyList<float> points, float maxValue) =>
        Curve.Through([Vector2.Zero, .. points.Select((point, i) => new Vector2((i + 1f) / points.Count, point / maxValue))]);

    /// <summary>Seconds that a rising curve needs to reach the target.</summary>
    public static float FindInverseEase(Curve easeCurve, float normalizedTarget, float duration, float eps = 0.00001f, int maxIter = 24)
    {
        float low = 0, high = 1;
        for (int i = 0; i < maxIter; i++)
        {
            float middle = (low + high) / 2;
            float value = easeCurve.At(middle);
            if (Math.Abs(value - normalizedTarget) <= eps)
                return middle * duration;
            if (value < normalizedTarget)
                low = middle;
            else
                high = middle;
        }
        return (low + high) / 2 * duration;
    }
}
