// Sound effects of Forge: the fire, the smith, and steel that rings or breaks.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Ladder.Forge;

public static class ForgeSounds
{
    // Overtones of a struck steel bar, which aren't whole multiples of the base frequency.
    private static readonly Partial[] s_steel = [new(1, 1, 1), new(2.76f, 0.4f, 0.6f), new(1.5f, 0.25f, 0.8f), new(4.07f, 0.1f, 0.25f)];

    public static readonly Clip FireLoop = new("ForgeFire", 3, static s =>
    {
        for (int i = 0; i < 10; i++)
            s.Noise(0.3f * i, 360 + 50 * (i % 3), 1.2f, 1.6f, 1.5f, 0.3f);
        for (int i = 0; i < 19; i++)
            s.Noise(0.1f + 2.8f * (i * 0.618f % 1), 1000 + 190 * (i % 6), 0.7f, 0.02f, 0.5f + 0.3f * (i % 3), pan: i % 2 == 0 ? -0.4f : 0.4f);
        s.LowPass(2800);
    }, loops: true, loudness: 1);

    /// <summary>The hammer's swing, up and down. The blow itself is <see cref="Clang"/> or <see cref="Shatter"/>.</summary>
    public static readonly Clip Hit = new("ForgeHit", 0.95f, static s => s
        .Tone(0.02f, Key(57), 0.3f, 0.5f, Warm, 0.05f, bend: 1.35f)
        .Noise(0, 420, 0.6f, 0.45f, 0.7f, 0.25f, bend: 2)
        .Noise(0.58f, 1500, 0.5f, 0.25f, 2, 0.1f, bend: 0.4f)
        .LowPass(2800), loudness: 0.6f);

    public static readonly Clip Clang = new("ForgeClang", 1.1f, static s => s
        .Tone(0, Key(74), 0.9f, 1, s_steel, 0.001f)
        .Tone(0, Key(57), 0.14f, 0.9f, Wood, 0.001f, bend: 0.9f)
        .Noise(0, 1500, 1, 0.04f, 1.2f)
        .LowPass(3400).Reverb(0.15f), loudness: 0.45f);

    public static readonly Clip Shatter = new("ForgeShatter", 1.2f, static s =>
    {
        s.Tone(0, Key(57), 0.25f, 1, s_steel, 0.001f, bend: 0.85f).Noise(0, 1200, 1.3f, 0.2f, 2.2f, bend: 0.5f);
        int[] keys = [86, 79, 83, 76, 81, 73, 78];
        for (int i = 0; i < keys.Length; i++)
            s.Tone(i < 3 ? 0.03f * i : 0.3f + 0.08f * i, Key(keys[i]), 0.16f, 0.45f - 0.03f * i, s_steel, 0.001f, pan: i % 2 == 0 ? -0.5f : 0.5f);
        s.LowPass(3000).Reverb(0.12f);
    }, loudness: 0.6f);

    public static readonly Clip Success = new("ForgeSuccess", 0.8f, static s => Sounds.AddNotes(s, 0, 0.06f, Glass, 78, 81, 86)
        .LowPass(3600).Reverb(0.15f), loudness: 0.6f);

    /// <summary>The smith groans.</summary>
    public static readonly Clip Fail = new("ForgeFail", 0.9f, static s => s
        .Tone(0.05f, Key(64), 0.25f, 0.8f, Warm, 0.03f, bend: 0.94f)
        .Tone(0.3f, Key(61), 0.55f, 1, Warm, 0.04f, bend: 0.8f)
        .LowPass(2200), loudness: 0.6f);

    /// <summary>Played when the player sells the sword: the blade rings as the smith lifts it off the anvil.</summary>
    public static readonly Clip Sell = new("ForgeSell", 1.3f, static s => s
        .Noise(0, 900, 0.25f, 0.4f, 1, 0.2f, bend: 2.6f)
        .Tone(0.28f, Key(81), 0.9f, 0.6f, Glass, pan: 0.4f)
        .Tone(0.34f, Key(86), 0.9f, 0.5f, Glass, pan: 0.5f)
        .LowPass(3400).Reverb(0.2f), loudness: 0.4f);
}
