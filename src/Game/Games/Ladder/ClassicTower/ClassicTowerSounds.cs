// Sound effects of Classic Tower: the doors, the knight's hoist, the dragon and the horns.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Ladder.ClassicTower;

/// <summary>
/// Each clip is a static field holding a recipe of tones and noise, shared by all boards. Keep
/// plays most of them as the round moves on, while Door hands the roar to its cell as the sound of
/// a bad result. The static lambdas capture nothing, so a clip can't depend on the state of a
/// round.
/// </summary>
public static class ClassicTowerSounds
{
    /// <summary>Two knocks and a creak, just before the door opens.</summary>
    public static readonly Clip Knock = new("TowerKnock", 0.5f, static s => s
        .Tone(0, Key(57), 0.1f, 1, Wood, 0.001f, bend: 0.85f)
        .Tone(0.13f, Key(59), 0.1f, 0.9f, Wood, 0.001f, bend: 0.85f)
        .Tone(0.26f, Key(66), 0.2f, 0.25f, Warm, 0.06f, bend: 1.35f)
        .LowPass(2600), loudness: 0.34f);

    /// <summary>Played when a gem is found, at a higher pitch on each floor.</summary>
    public static readonly Clip Chime = new("TowerChime", 0.9f, static s => s
        .Tone(0, Key(69), 0.2f, 0.7f, Glass)
        .Tone(0.08f, Key(74), 0.6f, 1, Glass)
        .Reverb(0.25f), loudness: 0.25f);

    /// <summary>
    /// Four rising wooden clicks, panned to the left because the hoist hangs on that side of the
    /// tower. Keep plays it only when the knight changes floors.
    /// </summary>
    public static readonly Clip Winch = new("TowerWinch", 0.45f, static s => s
        .Tone(0, Key(69), 0.04f, 0.8f, Wood, 0.001f, pan: -0.5f)
        .Tone(0.07f, Key(71), 0.04f, 0.8f, Wood, 0.001f, pan: -0.5f)
        .Tone(0.14f, Key(74), 0.04f, 0.9f, Wood, 0.001f, pan: -0.5f)
        .Tone(0.22f, Key(76), 0.06f, 1, Wood, 0.001f, pan: -0.5f)
        .Noise(0, 700, 0.8f, 0.3f, 0.4f, 0.1f, bend: 1.8f)
        .LowPass(3000), loudness: 0.22f);

    /// <summary>
    /// Two tones one key apart rub against each other, which makes the voice rough; the noise
    /// starts slightly later.
    /// </summary>
    public static readonly Clip Roar = new("TowerRoar", 0.9f, static s => s
        .Tone(0, Key(62), 0.55f, 1, Warm, 0.03f, bend: 0.75f)
        .Tone(0, Key(63), 0.5f, 0.7f, Warm, 0.03f, bend: 0.72f)
        .Noise(0.04f, 900, 0.7f, 0.7f, 1.6f, 0.08f, bend: 0.4f)
        .LowPass(2400), loudness: 0.32f);

    /// <summary>
    /// Played at the start of a round: a short note, then a longer and higher one.
    /// </summary>
    public static readonly Clip Call = new("TowerCall", 0.6f, static s => s
        .Tone(0, Key(62), 0.12f, 0.8f, Warm, 0.015f)
        .Tone(0.11f, Key(69), 0.35f, 1, Warm, 0.015f)
        .Reverb(0.2f), loudness: 0.2f);

    /// <summary>
    /// Three short notes climb to a held pair, 81 over 74. The pair ends at 0.38 + 0.8 = 1.18
    /// seconds, which leaves the reverb some time before the clip's end at 1.4.
    /// </summary>
    public static readonly Clip Fanfare = new("TowerFanfare", 1.4f, static s => s
        .Tone(0, Key(69), 0.12f, 0.8f, Warm, 0.015f)
        .Tone(0.12f, Key(74), 0.12f, 0.8f, Warm, 0.015f)
        .Tone(0.24f, Key(78), 0.12f, 0.8f, Warm, 0.015f)
        .Tone(0.38f, Key(81), 0.8f, 1, Warm, 0.02f)
        .Tone(0.38f, Key(74), 0.8f, 0.6f, Warm, 0.02f)
        .Reverb(0.3f), loudness: 0.32f);
}
