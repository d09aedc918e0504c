// Chip sounds shared by all betting tables.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Table;

public static class TableSounds
{
    /// <summary>Pitch factor at which all tables play their win and loss sounds.</summary>
    public const float EndingPitch = 0.9f;

    /// <summary>Played softly when a chip leaves the chip row.</summary>
    public static readonly Clip Bet = new("TableBet", 0.16f, static s => s
        .Tone(0, Key(83), 0.04f, 0.7f, Wood, 0.001f)
        .Noise(0.01f, 900, 0.7f, 0.13f, 1.2f, 0.03f, bend: 2)
        .LowPass(3400), loudness: 0.5f);

    /// <summary>Raised frequency of a piano key, for win and loss sounds: tables play them at lower pitch.</summary>
    public static float EndingKey(int key) => Key(key) / EndingPitch;

    /// <summary>A chip lands on a stack.</summary>
    public static readonly Clip Clack = new("TableClack", 0.2f, static s => s
        .Tone(0, Key(81), 0.05f, 1, Wood, 0.001f)
        .Noise(0, 1800, 1, 0.015f, 0.8f)
        .Tone(0.045f, Key(86), 0.04f, 0.6f, Wood, 0.001f)
        .Tone(0.075f, Key(83), 0.04f, 0.35f, Wood, 0.001f)
        .LowPass(3600), loudness: 0.26f);

    public static readonly Clip Undo = new("TableUndo", 0.2f, static s => s
        .Tone(0, Key(81), 0.04f, 0.7f, Wood, 0.001f)
        .Noise(0.01f, 1600, 0.7f, 0.16f, 1.2f, 0.03f, bend: 0.45f)
        .LowPass(3000), loudness: 0.18f);
}
