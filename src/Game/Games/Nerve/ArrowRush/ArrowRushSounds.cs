// Sounds of Arrow Rush: the bow, arrows hitting wood, the owl and the boosters.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Nerve.ArrowRush;

public static class ArrowRushSounds
{
    /// <summary>The bowstring twangs, and the arrow hisses away.</summary>
    public static readonly Clip Loose = new("ArrowLoose", 0.32f, static s => s
        .Tone(0, Key(57), 0.2f, 1, Warm, 0.001f, bend: 1.06f)
        .Tone(0, Key(69), 0.08f, 0.5f, Wood, 0.001f, pan: -0.4f)
        .Noise(0.01f, 700, 0.6f, 0.26f, 1.3f, 0.07f, bend: 2.2f)
        .LowPass(3000), loudness: 0.2f);

    public static readonly Clip HitLow = Hit("ArrowHitLow", 57), HitMiddle = Hit("ArrowHitMiddle", 59), HitHigh = Hit("ArrowHitHigh", 62);

    /// <summary>Played when an arrow hits a piece of the target with the multiplier 0, which pays nothing.</summary>
    public static readonly Clip NoWin = new("ArrowNoWin", 0.65f, static s => s
        .Tone(0.06f, Key(66), 0.2f, 0.8f, Warm, 0.01f)
        .Tone(0.2f, Key(62), 0.42f, 1, Warm, 0.01f, bend: 0.94f)
        .LowPass(2000), loudness: 0.3f);

    public static readonly Clip Hoot = new("ArrowHoot", 0.9f, static s => s
        .Tone(0.15f, Key(69), 0.2f, 0.8f, Warm, 0.04f, bend: 1.04f, pan: 0.5f)
        .Tone(0.36f, Key(74), 0.42f, 1, Warm, 0.05f, bend: 0.94f, pan: 0.5f)
        .LowPass(1200)
        .Reverb(0.2f), loudness: 0.2f);

    /// <summary>A hunting horn.</summary>
    public static readonly Clip BoosterStarts = new("ArrowBoosterStarts", 1.5f, static s => s
        .Tone(0, Key(62), 0.22f, 0.8f, Warm, 0.03f)
        .Tone(0.15f, Key(69), 0.22f, 0.8f, Warm, 0.03f)
        .Tone(0.3f, Key(74), 0.9f, 1, Warm, 0.03f)
        .Tone(0.3f, Key(66), 0.9f, 0.6f, Warm, 0.04f)
        .Reverb(0.25f), loudness: 0.36f);

    public static readonly Clip BoosterEnds = new("ArrowBoosterEnds", 0.9f, static s => Sounds.AddNotes(s, 0, 0.13f, Warm, 74, 69, 62)
        .Reverb(0.2f), loudness: 0.2f);

    public static IReadOnlyList<Clip> Hits { get; } = [HitLow, HitMiddle, HitHigh];

    // A thud, then the shaft's vibration.
    private static Clip Hit(string name, int key) => new(name, 0.42f, s =>
    {
        s.Tone(0, Key(key), 0.16f, 1, Wood, 0.001f, bend: 0.94f).Noise(0, 1000, 1.1f, 0.035f, 1.6f);
        for (int i = 1; i <= 6; i++)
            s.Tone(0.036f * i, Key(key + 12), 0.04f, 0.3f - 0.04f * i, Warm, 0.004f);
        s.LowPass(2800).Reverb(0.1f, 0.3f);
    }, loudness: 0.45f);
}
