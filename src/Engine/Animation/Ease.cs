// The standard easing functions for animations.
namespace Orvel.Engine.Animation;

public enum Ease
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
}

public static class Eases
{
    /// <summary>Default for the Back eases: they go 10 % past the end before settling.</summary>
    public const float Overshoot = 1.70158f;

    /// <summary>Returns the eased progress at a time from 0 to 1.</summary>
    /// <param name="overshoot">How far a Back ease goes past the end; for Elastic, the height of its swings.</param>
    /// <param name="period">Duration of one swing of an Elastic ease, as a fraction of the whole time; 0 for the default.</param>
    public static float At(this Ease ease, float time, float overshoot = Overshoot, float period = 0)
    {
        if (time <= 0)
            return 0;
        if (time >= 1)
            return 1;
        if (ease == Ease.Linear)
            return time;
        // After Linear, the enum lists In, Out and InOut of each kind.
        int kind = ((int)ease - 1) / 3;
        int form = ((int)ease - 1) % 3;
        return form switch
        {
            0 => In(kind, time, overshoot, period),
            1 => 1 - In(kind, 1 - time, overshoot, period),
            _ when time < 0.5f => In(kind, time * 2, overshoot, period) / 2,
            _ => 1 - In(kind, 2 - time * 2, overshoot, period) / 2,
        };
    }

    private static float In(int kind, float t, float overshoot, float period) => kind switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => MathF.Pow(2, 10 * (t - 1)) - (1 - t) / 1024,
        6 => 1 - MathF.Sqrt(1 - t * t),
        7 => t * t * ((overshoot + 1) * t - overshoot),
        8 => InElastic(t, overshoot, period),
        _ => 1 - OutBounce(1 - t),
    };

    private static float InElastic(float t, float amplitude, float period)
    {
        if (t >= 1)
            return 1;
        if (period <= 0)
            period = 0.3f;
        amplitude = Math.Max(amplitude, 1);
        float shift = period / MathF.Tau * MathF.Asin(1 / amplitude);
        return -amplitude * MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - shift) * MathF.Tau / period);
    }

    private static float OutBounce(float t)
    {
        const float Height = 7.5625f, Span = 2.75f;
        return t switch
        {
            < 1 / Span => Height * t * t,
            < 2 / Span => Height * (t -= 1.5f / Span) * t + 0.75f,
            < 2.5f / Span => Height * (t -= 2.25f / Span) * t + 0.9375f,
            _ => Height * (t -= 2.625f / Span) * t + 0.984375f,
        };
    }
}
