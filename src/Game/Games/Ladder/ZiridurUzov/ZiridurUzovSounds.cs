// Sounds of Ziridur Uzov: the animals, engines, horns, brakes and the barrier.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>
/// Synthesises the sound effects of a road game in code and keeps each as one shared static clip. A
/// clip takes a name, a length in seconds, a recipe and a loudness. The recipe layers tones and
/// noises, each with its own start time, and then passes the sum through a low-pass filter. Each
/// layer ends before its clip does, so a longer or later layer may need a longer clip. A bend above
/// 1 lets the pitch rise, and one below 1 lets it fall.
/// </summary>
public static class ZiridurUzovSounds
{
    /// <summary>
    /// A rising swoop, then a short wooden tap for the landing. The tap starts at 0.24 and lasts
    /// 0.08, so it ends at 0.32 of the clip's 0.36 seconds.
    /// </summary>
    public static readonly Clip Jump = new("RoadJump", 0.36f, static s => s
        .Tone(0, Key(66), 0.2f, 1, Warm, 0.008f, bend: 2.1f)
        .Tone(0.24f, Key(62), 0.08f, 0.6f, Wood, 0.001f)
        .LowPass(2800), loudness: 0.25f);

    /// <summary>An engine that growls, because its two tones have nearly the same pitch.</summary>
    public static readonly Clip Rev = new("RoadRev", 0.6f, static s => s
        .Tone(0.08f, Key(57), 0.48f, 1, Warm, 0.2f, bend: 1.7f)
        .Tone(0.08f, Key(57) + 27, 0.48f, 0.8f, Warm, 0.2f, bend: 1.7f)
        .LowPass(1600), loudness: 0.16f);

    /// <summary>
    /// Two blasts of the same two-note chord, a short one and a longer one. The second starts at
    /// 0.13, just before the first ends at 0.14, so no silence falls between them.
    /// </summary>
    public static readonly Clip Honk = new("RoadHonk", 0.4f, static s => s
        .Tone(0, Key(66), 0.14f, 1, Warm, 0.01f).Tone(0, Key(69), 0.14f, 0.9f, Warm, 0.01f)
        .Tone(0.13f, Key(66), 0.24f, 1, Warm, 0.01f).Tone(0.13f, Key(69), 0.24f, 0.9f, Warm, 0.01f)
        .LowPass(2800), loudness: 0.25f);

    /// <summary>Squealing tyres, made of two tones of nearly the same pitch.</summary>
    public static readonly Clip Brake = new("RoadBrake", 0.45f, static s => s
        .Noise(0, 1700, 0.06f, 0.38f, 1, 0.02f, bend: 0.75f)
        .Tone(0, Key(90), 0.36f, 0.28f, Sine, 0.02f, bend: 0.8f)
        .Tone(0, Key(90) + 38, 0.36f, 0.22f, Sine, 0.02f, bend: 0.78f)
        .LowPass(3000), loudness: 0.17f);

    /// <summary>
    /// A knock with a falling low tone and a brief click of noise, followed by a quieter, higher
    /// knock at 0.14, like a rebound.
    /// </summary>
    public static readonly Clip Barrier = new("RoadBarrier", 0.35f, static s => s
        .Tone(0, Key(57), 0.18f, 1, Wood, 0.001f).Tone(0, Key(45), 0.22f, 0.9f, Warm, 0.001f, bend: 0.7f).Noise(0, 800, 1, 0.05f, 1.3f)
        .Tone(0.14f, Key(62), 0.1f, 0.4f, Wood, 0.001f)
        .LowPass(2800), loudness: 0.42f);

    /// <summary>Played for each lane passed, at a higher pitch each time.</summary>
    public static readonly Clip Gain = new("RoadGain", 0.5f, static s => s
        .Tone(0.04f, Key(69), 0.2f, 0.7f, Glass).Tone(0.11f, Key(74), 0.36f, 1, Glass)
        .LowPass(3400).Reverb(0.12f), loudness: 0.28f);

    /// <summary>
    /// The hit itself is a falling tone with a burst of noise. The longer noise from 0.05 onwards
    /// sinks in pitch and forms the tail.
    /// </summary>
    public static readonly Clip Crash = new("RoadCrash", 0.6f, static s => s
        .Tone(0, Key(62), 0.3f, 1, Warm, 0.001f, bend: 0.7f).Noise(0, 600, 1.4f, 0.16f, 1.6f)
        .Noise(0.05f, 900, 0.7f, 0.45f, 0.5f, 0.03f, bend: 0.4f)
        .LowPass(2400), loudness: 0.44f);

    /// <summary>The squeak of a rubber toy, played when an animal is run over.</summary>
    public static readonly Clip Squeak = new("RoadSqueak", 0.6f, static s => s
        .Tone(0.03f, Key(83), 0.12f, 1, Warm, 0.01f, bend: 1.3f).Tone(0.16f, Key(81), 0.4f, 0.8f, Warm, 0.02f, bend: 0.5f)
        .LowPass(2800), loudness: 0.22f);

    /// <summary>
    /// Three rising calls, each starting higher than the one before, with the last held longest.
    /// </summary>
    public static readonly Clip Cheer = new("RoadCheer", 0.7f, static s => s
        .Tone(0, Key(74), 0.14f, 0.8f, Warm, 0.01f, bend: 1.2f).Tone(0.13f, Key(78), 0.14f, 0.9f, Warm, 0.01f, bend: 1.2f)
        .Tone(0.28f, Key(81), 0.36f, 1, Warm, 0.02f, bend: 1.33f)
        .LowPass(2800), loudness: 0.22f);

    public static readonly Clip Chirp = new("RoadChirp", 0.25f, static s => s
        .Tone(0, Key(78), 0.2f, 1, Warm, 0.01f, bend: 1.5f)
        .LowPass(2800), loudness: 0.2f);

    /// <summary>
    /// Two equal falling notes and a lower one that turns upwards.
    /// </summary>
    public static readonly Clip Chatter = new("RoadChatter", 0.35f, static s => s
        .Tone(0, Key(81), 0.09f, 1, Warm, 0.01f, bend: 0.85f)
        .Tone(0.1f, Key(81), 0.09f, 1, Warm, 0.01f, bend: 0.85f)
        .Tone(0.2f, Key(78), 0.12f, 1, Warm, 0.01f, bend: 1.2f)
        .LowPass(2800), loudness: 0.2f);
}
