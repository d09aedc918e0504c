// Sound effects of Keno, in the style of a television show.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Table.Keno;

public static class KenoSounds
{
    // Select, Reveal and Hit need a high loudness, because KenoNumberCell plays them at only 30 % volume.
    public static readonly Clip Select = new("KenoSelect", 0.25f, static s => s
        .Tone(0, Key(74), 0.08f, 0.8f, Warm)
        .Tone(0.05f, Key(81), 0.16f, 1, Glass)
        .LowPass(3400), loudness: 0.5f);

    public static readonly Clip Reveal = new("KenoReveal", 0.25f, static s => s
        .Tone(0, Key(62), 0.14f, 1, Wood, 0.001f, bend: 0.8f)
        .Tone(0.1f, Key(66), 0.07f, 0.4f, Wood, 0.001f)
        .LowPass(3000), loudness: 0.6f);

    public static readonly Clip Hit = new("KenoHit", 0.3f, static s => s
        .Tone(0, Key(62), 0.16f, 1, Warm, 0.001f, bend: 2.4f)
        .Noise(0, 1400, 1, 0.04f, 0.8f)
        .LowPass(3400), loudness: 0.6f);

    /// <summary>Played for each hit with a rising pitch, so the clip itself is low.</summary>
    public static readonly Clip Climb = new("KenoClimb", 0.7f, static s => s
        .Tone(0.02f, Key(69), 0.25f, 0.8f, Glass)
        .Tone(0.1f, Key(74), 0.5f, 1, Glass)
        .LowPass(3600).Reverb(0.15f), loudness: 0.3f);

    /// <summary>Start of a round: three notes, and the drum's blower begins.</summary>
    public static readonly Clip Jingle = new("KenoJingle", 0.9f, static s => s
        .Tone(0, Key(62), 0.18f, 0.8f, Warm).Tone(0.11f, Key(66), 0.18f, 0.8f, Warm).Tone(0.22f, Key(69), 0.45f, 1, Warm)
        .Noise(0.05f, 300, 0.8f, 0.7f, 0.7f, 0.2f, bend: 2)
        .LowPass(2800).Reverb(0.15f), loudness: 0.21f);

    /// <summary>The balls rattle, and one leaves the drum.</summary>
    public static readonly Clip Throw = new("KenoThrow", 0.5f, static s =>
    {
        s.Tone(0, Key(57), 0.12f, 1, Warm, 0.004f, bend: 2);
        for (int i = 0; i < 9; i++)
            s.Tone(0.045f * i + 0.01f * (i * 7 % 3), Key(71 + i * 5 % 9), 0.04f, 0.3f, Wood, 0.001f, pan: i % 2 - 0.5f);
        s.LowPass(3000);
    }, loudness: 0.14f);

    public static readonly Clip Applause = new("KenoApplause", 1.4f, static s =>
    {
        for (int i = 0; i < 60; i++)
            s.Noise(0.019f * i + 0.012f * (i * 7 % 5), 900 + 130 * (i * 3 % 7), 0.7f, 0.03f, MathF.Sin(MathF.PI * (i + 6) / 67), pan: i * 5 % 9 / 5f - 0.8f);
        s.LowPass(3000).Reverb(0.2f);
    }, loudness: 0.5f);

    /// <summary>The robot host after a loss: two beeps that fall in pitch.</summary>
    public static readonly Clip Sigh = new("KenoSigh", 0.8f, static s => s
        .Tone(0, Key(69), 0.18f, 0.8f, Warm, 0.01f, pan: -0.4f)
        .Tone(0.2f, Key(66), 0.5f, 1, Warm, 0.01f, bend: 0.6f, pan: -0.4f)
        .LowPass(2400), loudness: 0.36f);
}
