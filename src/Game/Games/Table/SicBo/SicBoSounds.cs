// Sound effects of Sic Bo: bone dice under glass, plucked strings and a gong.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;
using static Orvel.Games.Table.TableSounds;

namespace Orvel.Games.Table.SicBo;

public static class SicBoSounds
{
    /// <summary>
    /// Timbre of the long note under the win melody. Keep it above the clips: static fields are
    /// initialised in textual order, so a clip that called its delegate at once would otherwise
    /// read null.
    /// </summary>
    private static readonly Partial[] s_gong =
        [new(1, 1, 1), new(1.5f, 0.5f, 0.9f), new(2.02f, 0.5f, 0.8f), new(2.98f, 0.3f, 0.6f), new(4.2f, 0.15f, 0.4f)];

    /// <summary>The red panda drums on the counter, and the dice rattle.</summary>
    public static readonly Clip Roll = new("SicBoRoll", 0.96f, static s =>
    {
        int[] keys = [78, 74, 81, 76, 83, 74, 78, 81, 71, 76, 81, 74];
        // The 12 steps of 0.08 s fill the loop of 0.96 s. The second term delays the notes by 0,
        // 11 or 22 ms in turn, which makes the rattle uneven.
        for (int i = 0; i < keys.Length; i++)
            s.Tone(0.08f * i + 0.011f * (i * 7 % 3), Key(keys[i]), 0.05f, 0.5f + 0.2f * (i % 3), i % 5 == 2 ? Glass : Wood, 0.001f, pan: 0.3f * (i % 3 - 1));
        // Six beats, 0.16 s apart, also fill exactly 0.96 s, so the beat stays regular where the
        // clip loops.
        for (int i = 0; i < 6; i++)
            s.Tone(0.16f * i, Key(i % 2 == 0 ? 57 : 62), 0.13f, 0.7f, Warm, bend: 0.85f, pan: 0.3f);
        s.LowPass(3200);
    }, loops: true, loudness: 0.22f);

    /// <summary>A die comes to rest, with a higher pitch for each further die.</summary>
    public static readonly Clip Settle = new("SicBoSettle", 0.5f, static s => s
        .Tone(0, Key(62), 0.12f, 1, Wood, 0.001f)
        .Noise(0, 1300, 1, 0.02f, 0.9f)
        .Tone(0.02f, Key(74), 0.4f, 0.55f, Glass)
        .LowPass(3400)
        .Reverb(0.12f, 0.4f), loudness: 0.36f);

    public static readonly Clip Win = new("SicBoWin", 1.8f, static s =>
    {
        // EndingKey cancels the tables' lower playback pitch, so these keys are the ones heard.
        // The notes start from 0.1 s to 0.54 s, while pan moves from -0.5 to 0.46.
        int[] keys = [62, 64, 66, 69, 71, 74, 76, 81, 86];
        for (int i = 0; i < keys.Length; i++)
            s.Tone(0.1f + 0.055f * i, EndingKey(keys[i]), 0.5f, 0.55f, Warm, pan: 0.12f * i - 0.5f);
        s.Tone(0, EndingKey(57), 1.6f, 0.9f, s_gong, 0.01f).LowPass(3400).Reverb(0.2f);
    }, loudness: 0.75f);

    public static readonly Clip Lose = new("SicBoLose", 0.9f, static s => s
        .Tone(0.1f, EndingKey(66), 0.2f, 0.8f, Warm)
        .Tone(0.26f, EndingKey(64), 0.2f, 0.8f, Warm)
        .Tone(0.42f, EndingKey(59), 0.45f, 1, Warm, bend: 0.93f)
        .LowPass(2200), loudness: 0.67f);
}
