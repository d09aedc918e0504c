// Hi-Lo's sounds: flying cards, a saloon banjo and the riverboat's whistle.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Cards.HiLo;

/// <summary>
/// Each clip is a recipe that adds tones and noise and then filters the sum. Static fields are set
/// in the order they are written, so s_banjo stays above the clips that use it.
/// </summary>
public static class HiloSounds
{
    private static readonly Partial[] s_banjo = [new(1, 1, 1), new(2, 0.6f, 0.6f), new(3, 0.35f, 0.4f), new(4, 0.15f, 0.25f)];

    /// <summary>The bell on the table, rung when the player's turn begins.</summary>
    public static readonly Clip Bell = new("HiloBell", 0.8f, static s => s
        .Tone(0, Key(81), 0.3f, 0.7f, Glass)
        .Tone(0.1f, Key(86), 0.6f, 1, Glass)
        .LowPass(3400).Reverb(0.15f), loudness: 0.16f);

    public static readonly Clip Lift = new("HiloLift", 0.55f, static s =>
    {
        // Seven quick plucks alternate between two keys and grow louder, from 0.4 to 0.88; the
        // last starts at 0.3 seconds.
        for (int i = 0; i < 7; i++)
            s.Tone(0.05f * i, Key(i % 2 == 0 ? 57 : 64), 0.1f, 0.4f + 0.08f * i, s_banjo);
        s.Noise(0, 700, 0.5f, 0.35f, 0.8f, 0.2f, bend: 2).LowPass(2800);
    }, loudness: 0.25f);

    public static readonly Clip Slap = new("HiloSlap", 0.3f, static s => s
        .Noise(0, 1300, 1.2f, 0.06f, 2)
        .Tone(0, Key(57), 0.14f, 1, Wood, 0.001f, bend: 0.75f)
        .LowPass(3000).Reverb(0.1f), loudness: 0.45f);

    public static readonly Clip Right = new("HiloRight", 0.7f, static s => Sounds
        .AddNotes(s, 0.04f, 0.05f, s_banjo, 62, 66, 69, 74)
        .LowPass(3200).Reverb(0.12f), loudness: 0.3f);

    /// <summary>
    /// The keys fall from 62 to 59. The last note is held longest and ends at 0.38 + 0.5 = 0.88
    /// seconds, just inside the clip's 0.9.
    /// </summary>
    public static readonly Clip Wrong = new("HiloWrong", 0.9f, static s => s
        .Tone(0.06f, Key(62), 0.2f, 0.9f, s_banjo)
        .Tone(0.22f, Key(61), 0.2f, 0.9f, s_banjo)
        .Tone(0.38f, Key(59), 0.5f, 1, s_banjo, bend: 0.88f)
        .LowPass(2400), loudness: 0.3f);

    public static readonly Clip Whistle = new("HiloWhistle", 1.2f, static s =>
    {
        // The chord sounds twice, and the long blast starts at 0.22 seconds, exactly when the
        // short one ends.
        foreach (int key in (int[])[62, 66, 69])
            s.Tone(0, Key(key), 0.22f, 0.6f, Warm, 0.03f).Tone(0.22f, Key(key), 0.85f, 0.7f, Warm, 0.05f);
        s.Noise(0, 1100, 0.6f, 0.9f, 0.4f, 0.1f).LowPass(2600).Reverb(0.2f);
    }, loudness: 0.2f);
}
