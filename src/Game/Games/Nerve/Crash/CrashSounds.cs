// Sounds of Crash: the engine, the escape with a win and the explosion.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Nerve.Crash;

public static class CrashSounds
{
    /// <summary>Two short beeps and a long one, while the engine starts.</summary>
    public static readonly Clip Ignition = new("CrashIgnition", 1.6f, static s => s
        .Tone(0, Key(74), 0.16f, 0.5f, Warm)
        .Tone(0.25f, Key(74), 0.16f, 0.5f, Warm)
        .Tone(0.5f, Key(81), 0.5f, 0.55f, Warm)
        .Noise(0, 260, 0.9f, 1.5f, 5, 0.5f, bend: 2.4f)
        .Noise(0.48f, 420, 1.1f, 1.1f, 2, 0.04f, bend: 1.8f)
        .LowPass(2400), loudness: 0.28f);

    /// <summary>Every wave ends where it began, or the loop would crackle.</summary>
    public static readonly Clip Engine = new("CrashEngine", 2, static s =>
    {
        s.Wave(static t =>
        {
            double chord = Math.Sin(Math.Tau * 294 * t) + 0.6 * Math.Sin(Math.Tau * 440 * t) + 0.3 * Math.Sin(Math.Tau * 590 * t);
            return 0.1 * chord * (0.8 + 0.2 * Math.Sin(Math.Tau * 9 * t));
        });
        for (int i = 0; i < 16; i++)
            s.Noise(i / 8f, 420, 0.9f, 0.9f, 1.1f, 0.12f, pan: i % 2 - 0.5f);
        s.LowPass(1800);
    }, loops: true, loudness: 0.8f);

    public static readonly Clip Away = new("CrashAway", 1.1f, static s => Sounds.AddNotes(s, 0, 0.05f, Glass, 74, 81, 86, 90)
        .Noise(0.05f, 400, 0.5f, 0.8f, 2.2f, 0.15f, bend: 4.5f)
        .LowPass(3200)
        .Reverb(0.15f), loudness: 0.38f);

    /// <summary>An explosion, falling scrap metal, and a slide whistle for the parachute.</summary>
    public static readonly Clip Bang = new("CrashBang", 1.7f, static s =>
    {
        s.Noise(0, 900, 1.4f, 0.25f, 1.5f, bend: 0.4f)
            .Noise(0, 460, 0.8f, 1.3f, 3, 0.01f, bend: 0.6f)
            .Tone(0, Key(66), 0.7f, 1.4f, Warm, bend: 0.6f);
        int[] keys = [81, 76, 83, 74, 78];
        for (int i = 0; i < keys.Length; i++)
            s.Tone(0.3f + 0.09f * i, Key(keys[i]), 0.14f, 0.2f, Wood, pan: i % 2 - 0.5f);
        s.Tone(0.75f, Key(83), 0.9f, 0.3f, Sine, 0.12f, bend: 0.45f).LowPass(2600).Reverb(0.2f);
    }, loudness: 0.5f);
}
