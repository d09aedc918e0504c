// Sound effects of Tower Block: the crane, the floors, the water and a ship's horn.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Ladder.TowerBlock;

public static class TowerBlockSounds
{
    /// <summary>Played when the crane drops a floor: the hook snaps open, and the floor whistles down.</summary>
    public static readonly Clip Release = new("TowerRelease", 0.6f, static s => s
        .Tone(0, Key(74), 0.07f, 1, Wood, 0.001f)
        .Tone(0.04f, Key(69), 0.08f, 0.8f, Wood, 0.001f)
        .Noise(0.05f, 1100, 0.6f, 0.45f, 0.9f, 0.2f, bend: 0.45f)
        .LowPass(2800), loudness: 0.24f);

    public static readonly Clip Land = new("TowerLand", 0.5f, static s => s
        .Tone(0, Key(57), 0.32f, 1, Warm, 0.001f, bend: 0.92f)
        .Tone(0, Key(62), 0.12f, 0.6f, Wood, 0.001f)
        .Noise(0, 520, 1.2f, 0.22f, 1.6f)
        .LowPass(2200)
        .Reverb(0.12f, 0.4f), loudness: 0.45f);

    /// <summary>Played for each floor that stays on the tower, at a higher pitch each time.</summary>
    public static readonly Clip Floor = new("TowerFloor", 0.6f, static s => s
        .Tone(0.06f, Key(62), 0.3f, 0.8f, Glass)
        .Tone(0.14f, Key(69), 0.42f, 1, Glass)
        .LowPass(3400), loudness: 0.26f);

    public static readonly Clip Praise = new("TowerPraise", 0.9f, static s => Sounds.AddNotes(s, 0.12f, 0.06f, Wood, 69, 74, 78, 81)
        .LowPass(3500).Reverb(0.15f), loudness: 0.3f);

    /// <summary>Played when a floor falls: a crack, and a slide whistle all the way down.</summary>
    public static readonly Clip Slip = new("TowerSlip", 0.7f, static s => s
        .Noise(0, 950, 1.2f, 0.14f, 2)
        .Tone(0, Key(59), 0.16f, 1, Wood, 0.001f)
        .Tone(0.08f, Key(81), 0.55f, 0.6f, Warm, 0.03f, bend: 0.35f)
        .LowPass(2600), loudness: 0.5f);

    public static readonly Clip Splash = new("TowerSplash", 0.9f, static s => s
        .Tone(0, Key(57), 0.14f, 0.7f, Sine, bend: 2)
        .Noise(0.02f, 800, 1.3f, 0.7f, 1.8f, 0.03f, bend: 1.6f)
        .Tone(0.3f, Key(74), 0.07f, 0.2f, Sine, bend: 1.6f)
        .Tone(0.42f, Key(78), 0.07f, 0.15f, Sine, bend: 1.6f)
        .LowPass(2400), loudness: 0.42f);

    public static readonly Clip Horn = new("TowerHorn", 1.2f, static s =>
    {
        foreach (int key in (int[])[57, 62, 66])
            s.Tone(0, Key(key), 0.22f, 0.8f, Warm, 0.02f).Tone(0.2f, Key(key), 0.85f, 1, Warm, 0.04f);
        s.LowPass(2400).Reverb(0.2f);
    }, loudness: 0.48f);
}
