// Sounds of Radivavi's cups and of its whirl of sand.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Quick.Radivavi;

/// <summary>
/// RadivaviGame passes this type to Sounds.In. Cup hands Found, Laugh and Down to its character,
/// while StallEffects plays Whirl and Vanish itself.
/// </summary>
public static class RadivaviSounds
{
    /// <summary>Starts with 0.2 s of silence, while the cup is still moving down to the table.</summary>
    public static readonly Clip Down = new("RadivaviDown", 0.4f, static s => s
        .Tone(0.2f, Key(62), 0.14f, 1, Wood, 0.001f, bend: 0.85f)
        .Tone(0.2f, Key(81), 0.08f, 0.3f, Glass, 0.001f)
        .LowPass(3000), loudness: 0.3f);

    /// <summary>
    /// Two overlapping noises, the second starting at 0.35 s, have opposite pans and bends, so the
    /// wind seems to pass from one side to the other.
    /// </summary>
    public static readonly Clip Whirl = new("RadivaviWhirl", 1, static s => s
        .Noise(0, 400, 0.7f, 0.6f, 1.2f, 0.3f, bend: 3.5f, pan: -0.4f)
        .Noise(0.35f, 1400, 0.7f, 0.6f, 1, 0.15f, bend: 0.35f, pan: 0.4f)
        .LowPass(2600), loudness: 0.3f);

    public static readonly Clip Found = new("RadivaviFound", 1.2f, static s =>
    {
        // The notes start 0.07 s apart, the fifth at 0.28 s. Each sounds twice, as a short knock
        // of wood and a longer ring of glass.
        foreach ((int index, int key) in ((int[])[69, 74, 78, 81, 86]).Index())
            s.Tone(0.07f * index, Key(key), 0.3f, 0.7f, Wood, 0.001f).Tone(0.07f * index, Key(key), 0.55f, 0.6f, Glass);
        s.LowPass(3200).Reverb(0.2f);
    }, loudness: 0.3f);

    public static readonly Clip Laugh = new("RadivaviLaugh", 1.1f, static s =>
    {
        // Six syllables start 0.14 s apart, the last at 0.7 s. A breath of noise leads each tone
        // by 0.02 s.
        foreach ((int index, int key) in ((int[])[78, 81, 78, 76, 74, 71]).Index())
            s.Noise(0.14f * index, 1500, 0.8f, 0.04f, 0.25f, 0.01f).Tone(0.02f + 0.14f * index, Key(key), 0.13f, 1, Warm, 0.015f, bend: 0.82f);
        s.LowPass(2800);
    }, loudness: 0.3f);

    /// <summary>
    /// The bent tone starts at once, and the noise follows at 0.42 s like a puff.
    /// </summary>
    public static readonly Clip Vanish = new("RadivaviVanish", 0.7f, static s => s
        .Tone(0, Key(66), 0.42f, 0.8f, Warm, 0.08f, bend: 2.4f)
        .Noise(0.42f, 900, 1, 0.16f, 1.2f, bend: 0.5f)
        .LowPass(2800), loudness: 0.28f);
}
