/*
 * Synthesizes the effects of a fishing round from tones and noise, each as a recipe that places
 * its notes in time and then filters or reverberates the mix. FishingMachine plays Bite when the
 * throw ends, Creak at later visual phases while nothing is caught, and Caught at the cash-out. At
 * the crash point it plays either Landed or Snap. IceFishingGame gathers the clips through this
 * type for its sound list.
 */
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Nerve.IceFishing;

public static class FishingSounds
{
    public static readonly Clip Plop = new("FishingPlop", 0.3f, static s => s
        .Tone(0, Key(62), 0.12f, 1, Sine, 0.006f, bend: 2.3f)
        .Tone(0.09f, Key(74), 0.07f, 0.3f, Sine, 0.006f, bend: 1.7f)
        .Reverb(0.2f), loudness: 0.3f);

    /// <summary>Two gulps, then the line tightens.</summary>
    public static readonly Clip Bite = new("FishingBite", 0.5f, static s => s
        .Tone(0, Key(69), 0.08f, 1, Wood, bend: 0.6f)
        .Tone(0.07f, Key(62), 0.1f, 1, Wood, bend: 0.7f)
        .Tone(0.1f, Key(69), 0.35f, 0.4f, Warm, 0.02f, bend: 1.5f)
        .LowPass(2800), loudness: 0.34f);

    public static readonly Clip Creak = new("FishingCreak", 0.45f, static s =>
    {
        // The square term shortens the gaps from about 0.041 to 0.019 while pitch and strength
        // rise, so the creak speeds up as it tightens. The last of the 11 knocks starts at 0.3,
        // within the clip's 0.45. Beyond 18 knocks the start times would run backwards.
        for (int i = 0; i < 11; i++)
            s.Tone(0.042f * i - 0.0012f * i * i, Key(62 + 0.7f * i), 0.05f, 0.5f + 0.04f * i, Wood, 0.001f);
        s.LowPass(2400);
    }, loudness: 0.26f);

    /// <summary>Icicles that ring.</summary>
    public static readonly Clip Caught = new("FishingCaught", 1, static s => Sounds.AddNotes(s, 0, 0.045f, Glass, 78, 81, 86)
        .LowPass(3600).Reverb(0.25f), loudness: 0.32f);

    /// <summary>The fish whistles through the air and slaps onto the ice, and the walrus laughs.</summary>
    public static readonly Clip Landed = new("FishingLanded", 1.5f, static s =>
    {
        s.Tone(0.05f, Key(69), 0.48f, 0.5f, Sine, 0.1f, bend: 2)
            .Noise(0.6f, 700, 1, 0.09f, 1.4f, pan: 0.4f)
            .Tone(0.6f, Key(57), 0.14f, 0.8f, Wood, bend: 0.8f, pan: 0.4f);
        // Three falling notes at 0.75, 0.91 and 1.07, after the slap at 0.6 and panned to the
        // opposite side from it.
        for (int i = 0; i < 3; i++)
            s.Tone(0.75f + 0.16f * i, Key(66 - 2 * i), 0.2f, 0.7f, Warm, 0.02f, bend: 0.9f, pan: -0.4f);
        s.LowPass(2600).Reverb(0.15f);
    }, loudness: 0.34f);

    /// <summary>The line snaps with a twang, and the walrus falls on his back and sighs.</summary>
    public static readonly Clip Snap = new("FishingSnap", 1.3f, static s => s
        .Noise(0, 1800, 1, 0.04f, 1.6f)
        .Tone(0, Key(81), 0.4f, 0.8f, Warm, 0.001f, bend: 0.4f)
        .Tone(0.32f, Key(57), 0.2f, 1, Wood, bend: 0.7f, pan: -0.4f)
        .Tone(0.6f, Key(66), 0.6f, 0.45f, Warm, 0.08f, bend: 0.75f, pan: -0.4f)
        .LowPass(3000)
        .Reverb(0.2f), loudness: 0.34f);
}
