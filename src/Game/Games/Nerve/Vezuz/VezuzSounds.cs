using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Nerve.Vezuz;

public static class VezuzSounds
{
    public static readonly Clip Creak = new("VezuzCreak", 0.3f, static s =>
    {
        for (int notch = 0; notch < 5; notch++)
            s.Tone(0.02f * notch, Key(64 - notch), 0.06f, 0.8f, Wood, 0.001f);
        s.LowPass(2800);
    }, loudness: 0.2f);

    /// <summary>Played when the spring launches the ball.</summary>
    public static readonly Clip Boing = new("VezuzBoing", 0.7f, static s => s
        .Wave(static t =>
        {
            double volume = Math.Min(1, 300 * t) * Math.Exp(-7 * t);
            double wobble = 5 * Math.Exp(-3 * t) * Math.Sin(2 * Math.PI * 17 * t);
            return volume * Math.Sin(2 * Math.PI * (280 * t + 190 * t * t) + wobble);
        })
        .Tone(0, Key(57), 0.12f, 0.6f, Warm, bend: 1.6f)
        .LowPass(2600), loudness: 0.26f);

    /// <summary>A low xylophone note, whose pitch the game raises while the ball climbs.</summary>
    public static readonly Clip Tick = new("VezuzTick", 0.22f, static s => s.Tone(0, Key(69), 0.2f, 1, Wood, 0.001f).LowPass(3500), loudness: 0.17f);

    /// <summary>Played when the ball tears the garland that marks the player's target.</summary>
    public static readonly Clip Pop = new("VezuzPop", 0.7f, static s => s
        .Noise(0, 1100, 1.2f, 0.07f, 1.2f)
        .Tone(0, Key(62), 0.1f, 0.8f, Sine, bend: 2.4f)
        .Tone(0.05f, Key(81), 0.5f, 0.6f, Glass)
        .LowPass(3400).Reverb(0.14f), loudness: 0.32f);

    /// <summary>A music box plays for a win.</summary>
    public static readonly Clip Cheer = new("VezuzCheer", 1, static s => Sounds.AddNotes(s, 0, 0.07f, Glass, 74, 78, 81, 86)
        .LowPass(3600).Reverb(0.18f), loudness: 0.34f);

    /// <summary>A squeaky toy loses its air, for a loss.</summary>
    public static readonly Clip Sigh = new("VezuzSigh", 0.7f, static s => s
        .Tone(0, Key(74), 0.16f, 0.8f, Warm, 0.02f, bend: 0.9f)
        .Tone(0.16f, Key(69), 0.45f, 1, Warm, 0.03f, bend: 0.62f)
        .LowPass(2400), loudness: 0.28f);
}
