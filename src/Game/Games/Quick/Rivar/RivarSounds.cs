/*
 * Holds the sound clips of the game as static fields, each built from a name, a length, a recipe
 * that adds tones or noise to a synth and then filters them, and a loudness. Clips that are plain
 * runs of notes come from Chime, so they share one timbre, spacing and loudness; the others spell
 * out their own recipe. The element clips sit in an array whose order must follow the numeric
 * values of ElementType, because callers index it by element.
 */
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Quick.Rivar;

public static class RivarSounds
{
    public static readonly Clip Spin = new("RivarSpin", 0.8f, static s => s
        .Tone(0, Key(62), 0.12f, 0.8f, Wood)
        .Noise(0.02f, 900, 0.8f, 0.7f, 1.2f, 0.12f, bend: 0.45f)
        .LowPass(2600), loudness: 0.22f);

    /// <summary>Played for each element that passes on the spinning reel.</summary>
    public static readonly Clip Tick = new("RivarTick", 0.08f, static s => s
        .Tone(0, Key(78), 0.06f, 1, Wood, 0.001f)
        .LowPass(3200), loudness: 0.14f);

    /// <summary>Played when the reel stops, indexed by ElementType.</summary>
    public static readonly Clip[] Elements =
    [
        new("RivarRocket", 0.8f, static s => s
            .Noise(0, 400, 0.7f, 0.7f, 1.4f, 0.25f, bend: 3.2f, pan: 0.3f)
            .Tone(0.1f, Key(62), 0.5f, 0.3f, Warm, 0.1f, bend: 2)
            .LowPass(2600), loudness: 0.26f),
        new("RivarBlackHole", 1.2f, static s => s
            .Tone(0, Key(74), 0.95f, 1, Warm, 0.05f, bend: 0.38f)
            .Tone(0, Key(74) + 19, 0.95f, 0.8f, Warm, 0.05f, bend: 0.38f)
            .Noise(0, 1300, 0.7f, 0.8f, 1.2f, 0.3f, bend: 0.25f)
            .Tone(0.7f, Key(62), 0.25f, 0.7f, Warm, bend: 0.72f)
            .LowPass(2200).Reverb(0.2f), loudness: 0.28f),
        Chime("RivarEarth", 69, 74), Chime("RivarSaturn", 71, 74, 78), Chime("RivarMars", 69, 74, 78, 81),
    ];

    /// <summary>Played while a planet flies from the reel to its ring.</summary>
    public static readonly Clip Fly = new("RivarFly", 0.5f, static s => s
        .Noise(0, 600, 0.7f, 0.8f, 0.36f, 0.2f, bend: 3)
        .Tone(0, Key(74), 0.34f, 0.6f, Warm, 0.05f, bend: 1.8f)
        .LowPass(2800), loudness: 0.2f);

    /// <summary>Sound of a planet's move, higher with each step on its ring.</summary>
    public static readonly Clip Notch = new("RivarNotch", 0.45f, static s => s
        .Tone(0, Key(62), 0.08f, 0.7f, Wood, 0.001f)
        .Tone(0.01f, Key(74), 0.4f, 1, Glass)
        .LowPass(3200), loudness: 0.3f);

    /// <summary>
    /// Six notes, so the last one is added at offset 0.07 * 5 = 0.35; keys 81 and 86 come twice,
    /// which makes the end repeat.
    /// </summary>
    public static readonly Clip Reward = Chime("RivarReward", 74, 78, 81, 86, 81, 86);

    public static readonly Clip Rewind = new("RivarRewind", 1, static s => s
        .Tone(0, Key(57), 0.9f, 1, Warm, 0.5f, bend: 3)
        .Noise(0, 350, 0.7f, 0.9f, 0.9f, 0.5f, bend: 4)
        .LowPass(2600), loudness: 0.17f);

    /// <summary>
    /// The length stays 1.1 however many keys are passed, while every further key shifts the last
    /// note by 0.07, so a long list needs a longer clip.
    /// </summary>
    private static Clip Chime(string name, params int[] keys) => new(name, 1.1f, s =>
    {
        for (int i = 0; i < keys.Length; i++)
            s.Tone(0.07f * i, Key(keys[i]), 0.5f, 1, Glass);
        // Filter and reverb come after the loop, once for the whole run; inside it they would be
        // applied again for every note.
        s.LowPass(3200).Reverb(0.2f);
    }, loudness: 0.28f);
}
