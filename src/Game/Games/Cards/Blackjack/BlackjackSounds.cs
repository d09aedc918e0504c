// Blackjack's sound effects: chips, cards, and a short lounge-piano phrase for each result.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>
/// Each clip has a name, a length in seconds and a function that adds notes and then filters them.
/// Notes start at their first argument, also in seconds, so a clip must be long enough for its
/// latest note.
/// </summary>
public static class BlackjackSounds
{
    /// <summary>
    /// Three wooden clicks, each starting before or shortly after the last one fades; the last ends
    /// at 0.085 + 0.05 = 0.135 seconds.
    /// </summary>
    public static readonly Clip Chips = new("BlackjackChips", 0.25f, static s => s
        .Tone(0, Key(86), 0.04f, 1, Wood, 0.001f)
        .Tone(0.05f, Key(90), 0.04f, 0.7f, Wood, 0.001f)
        .Tone(0.085f, Key(88), 0.05f, 0.5f, Wood, 0.001f)
        .LowPass(3400), loudness: 0.24f);

    /// <summary>Played when a bot asks for a card.</summary>
    public static readonly Clip Knock = new("BlackjackKnock", 0.3f, static s => s
        .Tone(0, Key(59), 0.09f, 1, Wood, 0.001f)
        .Tone(0.12f, Key(57), 0.11f, 0.9f, Wood, 0.001f)
        .LowPass(2400), loudness: 0.3f);

    public static readonly Clip YourTurn = new("BlackjackYourTurn", 0.45f, static s => s.Tone(0, Key(81), 0.35f, 1, Glass).LowPass(3200), loudness: 0.14f);

    /// <summary>Played while the dealer lifts the hole card.</summary>
    public static readonly Clip Suspense = new("BlackjackSuspense", 0.8f, static s =>
    {
        // Ten notes alternate between keys 57 and 64 and swell from 0.3 to 0.3 + 0.07 * 9 = 0.93.
        // The last one starts at 0.54 and ends at 0.64 seconds, inside the clip's 0.8.
        for (int i = 0; i < 10; i++)
            s.Tone(0.06f * i, Key(i % 2 == 0 ? 57 : 64), 0.1f, 0.3f + 0.07f * i, Warm);
        s.LowPass(2400);
    }, loudness: 0.2f);

    /// <summary>Played when the hole card has been turned face up.</summary>
    public static readonly Clip Turned = new("BlackjackTurned", 0.9f, static s => s
        .Tone(0, Key(69), 0.5f, 0.8f, Glass)
        .Tone(0.03f, Key(76), 0.6f, 0.8f, Glass)
        .Tone(0.06f, Key(81), 0.7f, 1, Glass)
        .LowPass(3600).Reverb(0.2f), loudness: 0.2f);

    public static readonly Clip Slap = new("BlackjackSlap", 0.25f, static s => s
        .Tone(0, Key(57), 0.16f, 1, Warm, 0.001f, bend: 0.92f)
        .Noise(0, 1000, 1, 0.04f, 1.3f)
        .LowPass(2800), loudness: 0.36f);

    public static readonly Clip Sweep = new("BlackjackSweep", 0.4f, static s => s
        .Noise(0, 600, 0.7f, 0.3f, 1, 0.1f, bend: 2)
        .LowPass(2400), loudness: 0.16f);

    /// <summary>
    /// The bend below 1 lets the note sag, while a short burst of noise marks the start.
    /// </summary>
    public static readonly Clip Bust = new("BlackjackBust", 0.55f, static s => s
        .Tone(0, Key(66), 0.4f, 1, Warm, 0.005f, bend: 0.62f)
        .Noise(0, 700, 1, 0.06f, 1)
        .LowPass(2400), loudness: 0.32f);

    public static readonly Clip SideBetWin = Phrase("BlackjackSideBetWin", 0.05f, 0.2f, 78, 81, 83, 86, 90);
    public static readonly Clip Lose = Phrase("BlackjackLose", 0.16f, 0.26f, 66, 62, 59);
    /// <summary>
    /// The same key twice, neither rising like Win nor falling like Lose. Swing puts the second
    /// note at 0.18 * 1.3 = 0.234 seconds.
    /// </summary>
    public static readonly Clip Push = Phrase("BlackjackPush", 0.18f, 0.2f, 69, 69);
    public static readonly Clip Win = Phrase("BlackjackWin", 0.09f, 0.3f, 69, 71, 74, 78, 81);
    public static readonly Clip Blackjack = Phrase("BlackjackNatural", 0.075f, 0.36f, 62, 66, 69, 71, 74, 78, 81, 83, 86);

    /// <summary>Wordless voice of the tutorial's host character, who explains the bet slider and then the DEAL button.</summary>
    public static readonly Clip BetVoiceOver = Chatter("BlackjackBetVoice", 69, 74, 71, 74, 76);
    public static readonly Clip DealVoiceOver = Chatter("BlackjackDealVoice", 74, 71, 69, 78);

    /// <summary>
    /// Lose is also the fallback, so a result without its own case sounds like a loss.
    /// </summary>
    public static Clip For(BlackjackHandResult result) => result switch
    {
        BlackjackHandResult.Win => Win,
        BlackjackHandResult.Push => Push,
        BlackjackHandResult.Blackjack => Blackjack,
        _ => Lose,
    };

    // Plays the notes in swing rhythm: every second one is late, and the last one rings longer.
    private static Clip Phrase(string name, float beat, float loudness, params int[] keys) => new(name, beat * keys.Length + 1, s =>
    {
        // The remainder is taken first, so notes with an odd index come 0.3 beats late: with a
        // beat of 0.09, the second note starts at 0.117 seconds, not 0.09. The extra second in the
        // clip's length leaves room for the last note's 0.7 seconds and some reverb.
        for (int i = 0; i < keys.Length; i++)
            s.Tone(beat * (i + i % 2 * 0.3f), Key(keys[i]), i == keys.Length - 1 ? 0.7f : 0.3f, 1, Warm, 0.003f);
        s.LowPass(3400).Reverb(0.15f);
    }, loudness: loudness);

    /// <summary>
    /// Syllables start every 0.11 seconds but last 0.12, so they run into each other like speech.
    /// The bend alternates between 1.12 and 0.9, which makes the pitch rise and fall in turn. Five
    /// keys give a clip of 0.75 seconds.
    /// </summary>
    private static Clip Chatter(string name, params int[] keys) => new(name, 0.11f * keys.Length + 0.2f, s =>
    {
        for (int i = 0; i < keys.Length; i++)
            s.Tone(0.11f * i, Key(keys[i]), 0.12f, 1, Warm, 0.02f, bend: i % 2 == 0 ? 1.12f : 0.9f);
        s.LowPass(2600);
    }, loudness: 0.2f);
}
