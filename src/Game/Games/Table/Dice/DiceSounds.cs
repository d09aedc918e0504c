// Sound effects of Dice: bone on wood, and the whistles and croaks of the ship's captain, a parrot.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Table.Dice;

public static class DiceSounds
{
    public static readonly Clip Throw = new("DiceThrow", 0.45f, static s => s
        .Tone(0, Key(57), 0.12f, 0.5f, Wood, bend: 1.5f)
        .Noise(0.02f, 420, 0.6f, 0.4f, 1.6f, 0.1f, bend: 2.6f)
        .LowPass(2800), loudness: 0.26f);

    /// <summary>Played for each number that flickers by.</summary>
    public static readonly Clip Roll = new("DiceRoll", 0.1f, static s => s
        .Tone(0, Key(69), 0.09f, 1, Wood, 0.001f)
        .Noise(0, 1500, 1, 0.012f, 0.6f)
        .LowPass(3500), loudness: 0.2f);

    /// <summary>The die hits the wooden tub on which it is thrown.</summary>
    public static readonly Clip Knock = new("DiceKnock", 0.35f, static s => s
        .Tone(0, Key(57), 0.26f, 1, Warm, 0.001f, bend: 0.94f)
        .Tone(0, Key(62), 0.14f, 0.8f, Wood, 0.001f)
        .Noise(0, 900, 1.1f, 0.04f, 1.4f)
        .LowPass(2800)
        .Reverb(0.12f, 0.4f), loudness: 0.42f);

    /// <summary>Played after a won roll: the parrot beside the die whistles twice, each time rising.</summary>
    public static readonly Clip Cheer = new("DiceCheer", 0.7f, static s => s
        .Tone(0.12f, Key(74), 0.3f, 0.8f, Warm, 0.03f, bend: 2.2f, pan: -0.5f)
        .Tone(0.3f, Key(78), 0.36f, 1, Warm, 0.03f, bend: 2, pan: -0.5f)
        .LowPass(3000), loudness: 0.32f);

    /// <summary>After a lost roll, the parrot beside the die croaks.</summary>
    public static readonly Clip Grumble = new("DiceGrumble", 0.9f, static s => s
        .Tone(0.15f, Key(69), 0.55f, 1, Warm, 0.04f, bend: 0.6f, pan: -0.5f)
        .Tone(0.15f, Key(69) + 32, 0.55f, 0.7f, Warm, 0.04f, bend: 0.6f, pan: -0.5f)
        .LowPass(2400), loudness: 0.42f);
}
