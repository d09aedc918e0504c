using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Nerve.BalloonCrash;

public static class BalloonCrashSounds
{
    public static readonly Clip Pump = new("BalloonPump", 0.4f, static s => s
        .Noise(0, 620, 0.7f, 0.34f, 3, 0.12f, bend: 1.9f)
        .Tone(0, Key(62), 0.08f, 0.25f, Wood)
        .LowPass(2400), loudness: 0.2f);

    /// <summary>Every wave ends where it began, or the loop would crackle.</summary>
    public static readonly Clip Stretch = new("BalloonStretch", 1, static s => s.Wave(static t =>
    {
        double turn = Math.Tau * 370 * t + 1.2 * Math.Sin(Math.Tau * 6 * t);
        return 0.2 * (Math.Sin(turn) + 0.35 * Math.Sin(2 * turn) + 0.12 * Math.Sin(3 * turn)) * (0.75 + 0.25 * Math.Sin(Math.Tau * 2 * t));
    }), loops: true, loudness: 0.4f);

    /// <summary>Stretched rubber that creaks faster and faster.</summary>
    public static readonly Clip Creak = new("BalloonCreak", 0.4f, static s =>
    {
        for (int i = 0; i < 14; i++)
            s.Tone(0.3f * MathF.Pow(i / 14f, 0.75f), 560 + 26 * i, 0.04f, 0.5f - 0.025f * Math.Abs(i - 7), Wood);
        s.LowPass(2600);
    }, loudness: 0.22f);

    /// <summary>Played when the player cashes out: the balloon's ropes snap tight, air escapes, and bells ring.</summary>
    public static readonly Clip Caught = new("BalloonCaught", 1.1f, static s => Sounds.AddNotes(s, 0.06f, 0.07f, Glass, 74, 78, 81, 86)
        .Tone(0, Key(62), 0.3f, 0.8f, Warm, bend: 1.5f)
        .Noise(0.2f, 1100, 0.6f, 0.7f, 1, 0.15f, bend: 0.5f)
        .LowPass(3200)
        .Reverb(0.15f), loudness: 0.31f);

    public static readonly Clip Pop = new("BalloonPop", 1.1f, static s =>
    {
        // A long, deep sound: a short bang alone would seem quieter than a button click.
        s.Noise(0, 1300, 1.6f, 0.07f, 1.5f, bend: 0.5f)
            .Noise(0.01f, 560, 0.9f, 0.6f, 1.2f, 0.02f, bend: 0.7f)
            .Tone(0.01f, Key(69), 0.6f, 1.4f, Warm, 0.01f, bend: 0.6f);
        for (int i = 0; i < 6; i++)
            s.Noise(0.1f + 0.04f * i, 800 - 60 * i, 0.5f, 0.04f, 1.2f, pan: i % 2 - 0.5f);
        for (int i = 0; i < 7; i++)
            s.Tone(0.34f + 0.075f * i, Key(74 - 0.6f * i), 0.14f, 0.36f, Warm, 0.02f, bend: 0.93f);
        s.LowPass(2800).Reverb(0.2f);
    }, loudness: 1);
}
