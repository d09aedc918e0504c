// Sounds of Rezi Zu: the babbling fountain, the spinning coins, and the lion's reaction to a toss.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Quick.ReziZu;

public static class ReziZuSounds
{
    /// <summary>
    /// Shared by `Spin`, `Turn`, `Hit` and the first tone of `Miss`, so a change here alters all
    /// four.
    /// </summary>
    private static readonly Partial[] s_gold = [new(1, 1, 1), new(1.72f, 0.35f, 0.7f), new(2.31f, 0.2f, 0.4f)];

    public static readonly Clip Idle = new("ReziZuIdle", 3, static s =>
    {
        // Twelve starts 0.25 apart fill the clip's length of 3, the last at 2.75, so the loop has
        // no silent end.
        for (int i = 0; i < 12; i++)
            s.Noise(0.25f * i, 900 + 130 * (i % 3), 1, 0.9f, 0.5f, 0.25f);
        // Multiples of 0.618 modulo 1 scatter the starts without a regular beat: 0, 1.76, 0.67 and
        // so on. They stay below 2.85, so the last short tone ends before the loop point. The keys
        // range from 74 to 85.
        for (int i = 0; i < 16; i++)
            s.Tone(2.85f * (i * 0.618f % 1), Key(74 + i * 5 % 12), 0.07f, 0.16f, Warm, bend: 1.5f, pan: i % 2 == 0 ? -0.4f : 0.4f);
        s.LowPass(2600);
    }, loops: true, loudness: 0.34f);

    public static readonly Clip Spin = new("ReziZuSpin", 1.4f, static s => s
        .Noise(0, 500, 0.8f, 0.7f, 1, 0.2f, bend: 2.6f)
        .Tone(0.02f, Key(86), 1.2f, 0.6f, s_gold, 0.001f)
        .LowPass(3400).Reverb(0.15f), loudness: 0.38f);

    /// <summary>Played at each half turn of a coin.</summary>
    public static readonly Clip Turn = new("ReziZuTurn", 0.16f, static s => s
        .Tone(0, Key(74), 0.12f, 0.7f, s_gold, 0.004f)
        .Noise(0, 800, 1, 0.07f, 0.7f, 0.02f)
        .LowPass(3000), loudness: 0.3f);

    public static readonly Clip Hit = new("ReziZuHit", 1.2f, static s => Sounds.AddNotes(s, 0.06f, 0.07f, s_gold, 74, 78, 81, 86)
        .Tone(0, Key(50), 0.2f, 1, Wood, 0.001f)
        .Noise(0.1f, 700, 0.8f, 0.07f, 0.6f).Noise(0.2f, 760, 0.8f, 0.07f, 0.5f).Noise(0.3f, 820, 0.8f, 0.07f, 0.4f)
        .LowPass(3400).Reverb(0.18f), loudness: 0.6f);

    /// <summary>
    /// Each tone starts just before the previous one ends (0.16 against 0.18, 0.4 against 0.44),
    /// which joins them into one phrase.
    /// </summary>
    public static readonly Clip Miss = new("ReziZuMiss", 1, static s => s
        .Tone(0, Key(57), 0.18f, 0.5f, s_gold, 0.001f, bend: 0.9f)
        .Tone(0.16f, Key(62), 0.28f, 0.8f, Warm, 0.04f, bend: 0.95f)
        .Tone(0.4f, Key(57), 0.55f, 1, Warm, 0.05f, bend: 0.9f)
        .LowPass(2200), loudness: 0.46f);
}
