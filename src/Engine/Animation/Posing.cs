// Maths for animated characters: waves, smooth following, and blending of poses.
using System.Runtime.InteropServices;

namespace Orvel.Engine.Animation;

/// <summary>A character's pose: a struct of only floats and vectors, so that poses can be blended.</summary>
public interface IPose;

public static class Posing
{
    /// <summary>A sine wave with this many periods while the progress goes from 0 to 1.</summary>
    public static float Wave(float progress, float times = 1) => MathF.Sin(times * MathF.Tau * progress);

    /// <summary>Fraction of the remaining distance to move in this frame; adapts to the frame rate.</summary>
    public static float SmoothingFactor(float rate) => 1 - MathF.Exp(-rate * Time.Delta);

    /// <summary>Blends two poses: an amount of 0 gives the first, 1 the second.</summary>
    public static TPose Towards<TPose>(this TPose from, in TPose to, float amount) where TPose : unmanaged, IPose
    {
        Span<float> numbers = MemoryMarshal.Cast<TPose, float>(new Span<TPose>(ref from));
        ReadOnlySpan<float> goals = MemoryMarshal.Cast<TPose, float>(new ReadOnlySpan<TPose>(in to));
        for (int i = 0; i < numbers.Length; i++)
            numbers[i] = float.Lerp(numbers[i], goals[i], amount);
        return from;
    }
}
