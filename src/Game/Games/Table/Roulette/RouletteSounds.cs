// Sound effects of Roulette: the ball on wood and brass, and the salon's bell.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;
using static Orvel.Games.Table.TableSounds;

namespace Orvel.Games.Table.Roulette;

public static class RouletteSounds
{
    /// <summary>The ball rolling round the wheel, panned from side to side.</summary>
    public static readonly Clip Spin = new("RouletteSpin", 1.2f, static s =>
    {
        for (int i = 0; i < 24; i++)
        {
            (float side, float near) = MathF.SinCos(MathF.Tau * i / 24);
            s.Noise(0.05f * i, 520 + 120 * near, 0.5f, 0.22f, 1 + 0.3f * near, 0.04f, pan: 0.6f * side)
                .Tone(0.05f * i, Key(57 + i % 2 * 5), 0.04f, 0.1f, Wood, pan: 0.6f * side);
        }
        s.LowPass(2200);
    }, loops: true, loudness: 0.42f);

    /// <summary>The ball bouncing off the frets between the pockets.</summary>
    public static readonly Clip Bounce = new("RouletteBounce", 0.3f, static s => s
        .Tone(0, Key(78), 0.06f, 1, Wood, 0.001f)
        .Noise(0, 1700, 1, 0.015f, 0.8f)
        .Tone(0.09f, Key(81), 0.05f, 0.6f, Wood, 0.001f)
        .Tone(0.16f, Key(76), 0.05f, 0.4f, Wood, 0.001f)
        .LowPass(3400), loudness: 0.32f);

    public static readonly Clip Land = new("RouletteLand", 0.9f, static s => s
        .Tone(0, Key(62), 0.12f, 1, Wood, 0.001f)
        .Tone(0.04f, Key(81), 0.7f, 0.6f, Glass)
        .LowPass(3400)
        .Reverb(0.15f), loudness: 0.32f);

    /// <summary>The croupier's rake sweeps the table after every spin.</summary>
    public static readonly Clip Result = new("RouletteResult", 0.4f, static s => s
        .Noise(0, 700, 0.7f, 0.36f, 1, 0.1f, bend: 1.8f)
        .LowPass(2600), loudness: 0.4f);

    public static readonly Clip Win = new("RouletteWin", 1.3f, static s =>
    {
        int[] keys = [66, 69, 74, 78, 81];
        for (int i = 0; i < keys.Length; i++)
            s.Tone(0.07f * i, EndingKey(keys[i]), 0.7f, 0.8f, Glass, pan: 0.2f * i - 0.4f);
        s.Tone(0, EndingKey(62), 0.6f, 0.7f, Warm).LowPass(3600).Reverb(0.2f);
    }, loudness: 0.9f);

    public static readonly Clip Lose = new("RouletteLose", 0.7f, static s => s
        .Tone(0, EndingKey(62), 0.25f, 1, Warm, 0.02f)
        .Tone(0.18f, EndingKey(57), 0.45f, 0.9f, Warm, 0.02f, bend: 0.96f)
        .LowPass(2200), loudness: 0.67f);
}
