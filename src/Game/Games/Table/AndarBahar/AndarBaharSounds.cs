// Sound effects of Andar Bahar: two hand drums, plucked strings and a temple bell.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;
using static Orvel.Games.Table.TableSounds;

namespace Orvel.Games.Table.AndarBahar;

public static class AndarBaharSounds
{
    /// <summary>
    /// Overtones of the plucked string, shared by RightCard, Win and Lose. The upper two are
    /// slightly off whole multiples (4.01 and 5.02).
    /// </summary>
    private static readonly Partial[] s_string = [new(1, 1, 1), new(2, 0.6f, 0.9f), new(3, 0.5f, 0.8f), new(4.01f, 0.3f, 0.6f), new(5.02f, 0.2f, 0.5f)];

    /// <summary>
    /// Panned to the left and lower than RightCard (key 57 against 62), so the ear can tell the two
    /// apart.
    /// </summary>
    public static readonly Clip LeftCard = new("AndarBaharLeft", 0.32f, static s => s
        .Tone(0, Key(57), 0.28f, 1, Warm, 0.003f, bend: 1.3f, pan: -0.4f)
        .Noise(0, 900, 1, 0.02f, 0.4f, pan: -0.4f)
        .LowPass(2400), loudness: 0.26f);

    public static readonly Clip RightCard = new("AndarBaharRight", 0.26f, static s => s
        .Tone(0, Key(62), 0.22f, 1, s_string, 0.001f, pan: 0.4f)
        .Noise(0, 1500, 1, 0.015f, 0.5f, pan: 0.4f)
        .LowPass(2800), loudness: 0.22f);

    public static readonly Clip Shuffle = new("AndarBaharShuffle", 0.5f, static s =>
    {
        // Twelve overlapping bursts, each 60 higher and slightly louder than the one before,
        // alternate between left and right. The last starts at 0.032 * 11 = 0.352, which leaves it
        // room within the clip's 0.5.
        for (int i = 0; i < 12; i++)
            s.Noise(0.032f * i, 900 + 60 * i, 0.8f, 0.04f, 0.6f + 0.03f * i, pan: i % 2 == 0 ? -0.3f : 0.3f);
        s.LowPass(3000);
    }, loudness: 0.24f);

    public static readonly Clip Match = new("AndarBaharMatch", 1.3f, static s => s
        .Tone(0, Key(74), 1.2f, 1, Glass)
        .Tone(0.01f, Key(81), 0.9f, 0.5f, Glass)
        .LowPass(3400)
        .Reverb(0.2f), loudness: 0.26f);

    public static readonly Clip Win = new("AndarBaharWin", 1.5f, static s =>
    {
        // The notes start 0.09 apart and wander from pan -0.3 to 0.3. The last one (index 5)
        // starts at 0.49 and rings for 0.9, so it ends at 1.39, before the clip's 1.5.
        foreach ((int index, int key) in ((int[])[62, 66, 69, 71, 69, 74]).Index())
            s.Tone(0.04f + 0.09f * index, EndingKey(key), index == 5 ? 0.9f : 0.35f, 0.9f, s_string, pan: 0.12f * index - 0.3f);
        s.Tone(0, EndingKey(57), 1.2f, 0.6f, s_string).LowPass(3200).Reverb(0.2f);
    }, loudness: 0.9f);

    public static readonly Clip Lose = new("AndarBaharLose", 0.9f, static s => s
        .Tone(0, EndingKey(57), 0.3f, 0.8f, s_string)
        .Tone(0.24f, EndingKey(54), 0.6f, 1, s_string, bend: 0.9f)
        .LowPass(2000), loudness: 0.75f);
}
