// Sound effects of Penalty Shoot: the whistle, the ball, the net and the crowd.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Quick.PenaltyShoot;

public static class PenaltySounds
{
    /// <summary>Two tones of nearly the same pitch, which makes the whistle trill.</summary>
    public static readonly Clip Whistle = new("PenaltyWhistle", 0.5f, static s => s
        .Tone(0, Key(93), 0.4f, 1, Sine, 0.02f)
        .Tone(0, Key(93) + 34, 0.4f, 0.6f, Sine, 0.02f)
        .Reverb(0.15f), loudness: 0.15f);

    public static readonly Clip Kick = new("PenaltyKick", 0.6f, static s => s
        .Tone(0, Key(62), 0.14f, 1, Warm, 0.001f, bend: 0.7f)
        .Noise(0, 800, 1, 0.04f, 1.3f)
        .Noise(0.03f, 900, 0.6f, 0.5f, 0.6f, 0.1f, bend: 0.5f)
        .LowPass(2800), loudness: 0.42f);

    public static readonly Clip Net = new("PenaltyNet", 0.5f, static s => s
        .Noise(0, 1500, 0.7f, 0.35f, 1, 0.01f, bend: 0.45f)
        .Noise(0.12f, 1100, 0.5f, 0.25f, 0.4f, 0.03f)
        .LowPass(2600), loudness: 0.3f);

    /// <summary>The roar of the crowd, with a horn.</summary>
    public static readonly Clip Cheer = new("PenaltyCheer", 2.4f, static s => s
        .Noise(0, 620, 0.5f, 2.2f, 2.4f, 0.18f, bend: 1.25f, pan: -0.5f)
        .Noise(0.05f, 1050, 0.4f, 2.1f, 1.8f, 0.25f, bend: 1.15f, pan: 0.5f)
        .Tone(0.3f, Key(69), 0.25f, 0.25f, Warm, 0.02f)
        .Tone(0.48f, Key(69), 0.25f, 0.25f, Warm, 0.02f)
        .Tone(0.66f, Key(74), 0.9f, 0.3f, Warm, 0.02f)
        .LowPass(2400)
        .Reverb(0.25f), loudness: 0.3f);

    public static readonly Clip Sigh = new("PenaltySigh", 1.5f, static s => s
        .Noise(0, 560, 0.25f, 1.3f, 1, 0.2f, bend: 0.55f, pan: -0.4f)
        .Noise(0, 880, 0.25f, 1.2f, 0.5f, 0.2f, bend: 0.6f, pan: 0.4f)
        .LowPass(1800)
        .Reverb(0.25f), loudness: 0.32f);

    /// <summary>Played when the goalkeeper lands, and at each hop of the kicker.</summary>
    public static readonly Clip Thud = new("PenaltyThud", 0.2f, static s => s
        .Tone(0, Key(57), 0.14f, 1, Warm, 0.002f, bend: 0.92f)
        .Noise(0, 600, 0.9f, 0.08f, 0.8f)
        .LowPass(2000), loudness: 0.2f);

    /// <summary>Played when the streak bar reaches a step, at a higher pitch each time.</summary>
    public static readonly Clip Streak = new("PenaltyStreak", 0.35f, static s => s.Tone(0, Key(74), 0.3f, 1, Glass).LowPass(3500), loudness: 0.24f);

    public static readonly Clip Freeze = new("PenaltyFreeze", 1, static s => Run(s, 90, 86, 83, 81, 78, 74), loudness: 0.3f);

    public static readonly Clip Golden = new("PenaltyGolden", 1, static s => Run(s, 69, 74, 78, 81, 86), loudness: 0.34f);

    private static void Run(Synth synth, params int[] keys)
    {
        foreach ((int index, int key) in keys.Index())
            synth.Tone(0.07f * index, Key(key), 0.45f, 1, Glass);
        synth.LowPass(3400).Reverb(0.2f);
    }
}
