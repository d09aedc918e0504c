// What most figures move by.
using System.Runtime.InteropServices;

namespace Orvel.Engine.Animation;

/// <summary>How a figure stands at one moment: a struct of nothing but floats and vectors.</summary>
public interface IPose;

public static class Posing
{
    /// <summary>Swings between -1 and 1, so many times while the progress goes from 0 to 1.</summary>
    public static float Wave(float progress, float times = 1) => MathF.Sin(times * MathF.Tau * progress);

    /// <summary>The share of its way that something which follows a goal covers in this frame: the same motion at any frame rate.</summary>
    public static float SmoothingFactor(float rate) => 1 - MathF.Exp(-rate * Time.Delta);

    /// <summary>The pose at this part of the way from one to another.</summary>
    public static TPose Towards<TPose>(this TPose from, in TPose to, float part) where TPose : unmanaged, IPose
    {
        Span<float> numbers = MemoryMarshal.Cast<TPose, float>(new Span<TPose>(ref from));
        ReadOnlySpan<float> goals = MemoryMarshal.Cast<TPose, float>(new ReadOnlySpan<TPose>(in to));
        for (int i = 0; i < numbers.Length; i++)
            numbers[i] = float.Lerp(numbers[i], goals[i], part);
        return from;
    }
}
