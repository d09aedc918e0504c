// Video Poker's sounds: snapping cards, the diner's counter bell and a jukebox.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Cards.VideoPoker;

public static class VideoPokerSounds
{
    public static readonly Clip Flip = new("PokerFlip", 0.25f, static s => s
        .Noise(0, 900, 0.8f, 0.08f, 0.7f, 0.03f, bend: 1.8f)
        .Tone(0.1f, Key(62), 0.12f, 1, Wood, 0.001f)
        .LowPass(3200), loudness: 0.3f);

    public static readonly Clip Select = new("PokerSelect", 0.3f, static s => s
        .Tone(0, Key(69), 0.07f, 0.8f, Wood, 0.001f)
        .Tone(0.04f, Key(74), 0.22f, 1, Warm, 0.004f)
        .LowPass(3400), loudness: 0.24f);

    /// <summary>The waitress's bubble gum bursts.</summary>
    public static readonly Clip Pop = new("PokerPop", 0.2f, static s => s
        .Noise(0, 1600, 0.9f, 0.035f, 1, 0.002f, bend: 0.5f)
        .Tone(0, Key(57), 0.12f, 0.9f, Wood, 0.001f, bend: 1.7f)
        .LowPass(3000), loudness: 0.34f);

    /// <summary>The diner's counter bell, played for a win below a straight.</summary>
    public static readonly Clip HandWon = new("PokerHandWon", 0.9f, static s => s
        .Tone(0, Key(81), 0.4f, 0.8f, Glass, 0.001f)
        .Tone(0.13f, Key(86), 0.7f, 1, Glass, 0.001f)
        .Tone(0.13f, Key(62), 0.4f, 0.6f, Warm, 0.005f)
        .LowPass(3600).Reverb(0.15f), loudness: 0.36f);

    /// <summary>A bar of boogie from the jukebox, played for a straight or better.</summary>
    public static readonly Clip Jukebox = new("PokerJukebox", 1.7f, static s =>
    {
        int[] keys = [62, 66, 69, 71, 74, 71, 74, 78];
        for (int i = 0; i < keys.Length; i++)
        {
            float start = 0.24f * (i / 2) + 0.16f * (i % 2);
            float length = i == keys.Length - 1 ? 0.7f : 0.2f;
            s.Tone(start, Key(keys[i]), length, 1, Warm, 0.004f).Tone(start, Key(keys[i] + 12), length, 0.4f, Glass, 0.002f);
        }
        s.LowPass(3400).Reverb(0.18f);
    }, loudness: 0.33f);

    public static readonly Clip HandLost = new("PokerHandLost", 0.6f, static s => s
        .Tone(0, Key(66), 0.18f, 0.8f, Warm, 0.01f)
        .Tone(0.16f, Key(62), 0.38f, 1, Warm, 0.01f, bend: 0.94f)
        .LowPass(2000), loudness: 0.32f);
}
