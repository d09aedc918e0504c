// Sounds of Zezove Revoved, muffled as if heard under water.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Quick.ZezoveRevoved;

public static class BubbleSounds
{
    public static readonly Clip[] Pops = [Pop(69), Pop(71), Pop(74)];
    public static readonly Clip[] Wobbles = [Wobble(62), Wobble(64), Wobble(66)];

    /// <summary>Played when a bubble grows, starting low because each stage plays it higher.</summary>
    public static readonly Clip Grow = new("BubbleGrow", 0.6f, static s => s
        .Tone(0, Key(62), 0.3f, 1, Warm, 0.05f, bend: 2)
        .Tone(0.16f, Key(74), 0.35f, 0.6f, Glass)
        .LowPass(3000)
        .Reverb(0.15f), loudness: 0.3f);

    public static readonly Clip Pin = new("BubblePin", 0.3f, static s => s.Tone(0.04f, Key(86), 0.22f, 1, Glass, 0.001f).LowPass(3400), loudness: 0.15f);

    // A plop with rising pitch, then two smaller ones.
    private static Clip Pop(int key) => new($"BubblePop{key}", 0.45f, s => s
        .Tone(0, Key(key), 0.11f, 1, Sine, 0.001f, bend: 2.6f)
        .Noise(0, 1300, 1, 0.02f, 0.5f)
        .Tone(0.08f, Key(key + 7), 0.06f, 0.25f, Sine, bend: 1.8f, pan: -0.4f)
        .Tone(0.14f, Key(key + 12), 0.05f, 0.16f, Sine, bend: 1.6f, pan: 0.4f)
        .LowPass(3200)
        .Reverb(0.12f, 0.3f), loudness: 0.6f);

    // A rubbery tone that wavers in pitch and fades out.
    private static Clip Wobble(int key) => new($"BubbleWobble{key}", 0.5f, s => s
        .Wave(t => Math.Sin(Math.Tau * Key(key) * t + 5 * Math.Sin(Math.Tau * 11 * t)) * Math.Min(1, t / 0.01) * Math.Exp(-7 * t) * (1 - t / 0.5))
        .LowPass(2000), loudness: 0.44f);
}
