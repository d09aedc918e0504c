// Sounds of Zuzur: stones, ringing crystals, keys, and the mole's cough.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Ladder.Zuzur;

/// <summary>
/// ZuzurGame passes this whole class to Sounds.In. Each clip is computed from layered tones and
/// noise, whose start plus length should fit within the clip's own length in seconds.
/// </summary>
public static class ZuzurSounds
{
    public static readonly Clip Close = new("ZuzurClose", 0.14f, static s => s
        .Tone(0, Synth.Key(62), 0.12f, 1, Wood, 0.001f, bend: 0.85f)
        .Noise(0, 1100, 1, 0.03f, 0.8f)
        .LowPass(3000), loudness: 0.36f);

    /// <summary>A picked stone sinks in, just before it breaks.</summary>
    public static readonly Clip Press = new("ZuzurPress", 0.45f, static s => s
        .Tone(0, Synth.Key(57), 0.14f, 1, Wood, 0.001f, bend: 0.85f)
        .Noise(0.05f, 380, 0.8f, 0.34f, 1.2f, 0.18f, bend: 2.2f)
        .LowPass(2400), loudness: 0.3f);

    /// <summary>
    /// Three knocks at 0, 0.09 and 0.16 s, each weaker than the last and the later two panned to
    /// opposite sides, sound like pieces scattering.
    /// </summary>
    public static readonly Clip Crack = new("ZuzurCrack", 0.35f, static s => s
        .Noise(0, 1400, 1.2f, 0.05f, 1.4f)
        .Tone(0, Synth.Key(69), 0.08f, 0.7f, Wood, 0.001f, bend: 0.7f)
        .Tone(0.09f, Synth.Key(78), 0.05f, 0.3f, Wood, 0.001f, pan: -0.4f)
        .Tone(0.16f, Synth.Key(74), 0.05f, 0.25f, Wood, 0.001f, pan: 0.4f)
        .LowPass(3200), loudness: 0.24f);

    /// <summary>Played when a gem is found, at a higher pitch each time.</summary>
    public static readonly Clip Ring = new("ZuzurRing", 1.2f, static s => s
        .Tone(0, Synth.Key(74), 0.7f, 1, Glass)
        .Echo(0.2f, 0.3f)
        .Reverb(0.25f), loudness: 0.26f);

    /// <summary>
    /// Plays whenever a key arrives, both at the counter and at the chest. The higher second note
    /// starts at 0.06 s, before the first has ended.
    /// </summary>
    public static readonly Clip Key = new("ZuzurKey", 0.5f, static s => s
        .Tone(0, Synth.Key(81), 0.12f, 0.8f, Glass, 0.001f)
        .Tone(0.06f, Synth.Key(86), 0.35f, 1, Glass, 0.001f)
        .LowPass(3600), loudness: 0.2f);

    /// <summary>
    /// Two notes, the second lower, and both bend downwards.
    /// </summary>
    public static readonly Clip Cough = new("ZuzurCough", 0.6f, static s => s
        .Tone(0, Synth.Key(78), 0.14f, 1, Warm, 0.01f, bend: 0.7f)
        .Tone(0.2f, Synth.Key(74), 0.3f, 0.9f, Warm, 0.01f, bend: 0.6f)
        .LowPass(2600), loudness: 0.18f);
}
