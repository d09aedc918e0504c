// Sounds of Scratch, such as the coin on the foil and the till for a win.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Quick.Scratch;

public static class ScratchSounds
{
    /// <summary>One stroke back and forth, repeated while the player scratches.</summary>
    public static readonly Clip Scratch = new("ScratchRub", 0.36f, static s =>
    {
        s.Noise(0, 1300, 0.7f, 0.2f, 1, 0.04f, bend: 1.4f, pan: -0.2f).Noise(0.15f, 1700, 0.7f, 0.2f, 0.9f, 0.04f, bend: 0.7f, pan: 0.2f);
        for (int i = 0; i < 12; i++)
            s.Noise(0.01f + 0.025f * i, 1000 + 210 * (i * 5 % 7), 1.2f, 0.014f, 0.7f);
        s.LowPass(3200);
    }, loudness: 0.4f);

    /// <summary>Played for each uncovered amount, at a higher pitch if it matches an earlier one.</summary>
    public static readonly Clip Find = new("ScratchFind", 0.4f, static s => s
        .Tone(0, Key(74), 0.3f, 1, Wood, 0.001f)
        .Tone(0.02f, Key(86), 0.25f, 0.25f, Glass)
        .LowPass(3600), loudness: 0.22f);

    /// <summary>For a win: the till's drawer springs open and its bell rings.</summary>
    public static readonly Clip Till = new("ScratchTill", 1.2f, static s => s
        .Noise(0, 800, 1, 0.05f, 1.2f)
        .Noise(0.07f, 1300, 1, 0.06f, 1)
        .Tone(0.13f, Key(86), 0.9f, 0.8f, Glass)
        .Tone(0.14f, Key(81), 0.9f, 0.7f, Glass)
        .LowPass(4000)
        .Reverb(0.15f), loudness: 0.42f);

    public static readonly Clip Sigh = new("ScratchSigh", 0.7f, static s => s
        .Tone(0, Key(69), 0.2f, 0.8f, Warm, 0.03f, bend: 0.95f)
        .Tone(0.17f, Key(66), 0.45f, 1, Warm, 0.04f, bend: 0.8f)
        .LowPass(2200), loudness: 0.27f);
}
