// How each feedback sounds: short, soft and all in D major, so that any two fit together.
using Orvel.Engine.Sound;
using Orvel.Platform;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Services.Feedbacks;

public static class Sounds
{
    public static readonly Clip ButtonClickLight = new("ButtonClickLight", 0.09f, static s => s
        .Tone(0, Key(74), 0.07f, 1, Wood, 0.0015f, bend: 0.8f)
        .Noise(0, 2200, 1.2f, 0.012f, 0.25f));

    public static readonly Clip ButtonClickSoft = new("ButtonClickSoft", 0.11f, static s => s
        .Tone(0, Key(62), 0.09f, 1, Wood, 0.003f, bend: 0.8f)
        .Noise(0, 1100, 1.2f, 0.015f, 0.15f));

    public static readonly Clip ButtonClickRigid = new("ButtonClickRigid", 0.14f, static s => s
        .Tone(0, Key(69), 0.05f, 0.7f, Wood, 0.001f, bend: 0.7f)
        .Noise(0, 2600, 1, 0.012f, 0.35f)
        .Tone(0.03f, Key(57), 0.1f, 1, Wood, 0.001f, bend: 0.8f)
        .Noise(0.03f, 1500, 1, 0.02f, 0.3f));

    public static readonly Clip PegCollision = new("PegCollision", 0.2f, static s => s
        .Tone(0, Key(81), 0.16f, 1, Wood)
        .Tone(0, Key(69), 0.08f, 0.3f));

    public static readonly Clip BonusReveal = new("BonusReveal", 0.8f, static s => s
        .Tone(0, Key(74), 0.4f, 0.8f, Glass)
        .Tone(0.09f, Key(81), 0.6f, 1, Glass)
        .Room(0.2f));

    public static readonly Clip BonusCollect = new("BonusCollect", 1, static s => Rise(s, 0.06f, Wood, 74, 78, 81, 86)
        .Tone(0.18f, Key(86), 0.6f, 0.5f, Glass)
        .Room(0.22f));

    public static readonly Clip GemReveal = new("GemReveal", 0.9f, static s => Rise(s, 0.07f, Glass, 78, 81, 85)
        .Room(0.25f));

    public static readonly Clip Tooltip = new("Tooltip", 0.8f, static s => s
        .Tone(0, Key(69), 0.45f, 0.8f, Glass, 0.006f)
        .Tone(0.12f, Key(74), 0.6f, 1, Glass, 0.006f)
        .Room(0.2f));

    public static readonly Clip Success = new("Success", 1.5f, static s => Rise(s, 0.085f, Wood, 62, 66, 69, 74)
        .Tone(0.26f, Key(62), 1.1f, 0.5f, Warm, 0.02f, pan: -0.4f)
        .Tone(0.26f, Key(69), 1.1f, 0.5f, Warm, 0.02f, pan: 0.4f)
        .Tone(0.26f, Key(78), 1.1f, 0.5f, Glass, 0.01f)
        .Room(0.25f, 0.9f));

    public static readonly Clip Fail = new("Fail", 0.8f, static s => s
        .Tone(0, Key(62), 0.3f, 0.9f, Warm, 0.008f)
        .Tone(0.15f, Key(61), 0.55f, 1, Warm, 0.008f, bend: 0.97f)
        .Room(0.15f));

    public static readonly Clip BombExplosion = new("BombExplosion", 1.1f, static s => s
        .Tone(0, 130, 0.7f, 1, Sine, 0.002f, bend: 0.3f)
        .Noise(0, 420, 1.3f, 0.8f, 1.6f, 0.003f, bend: 0.25f)
        .Noise(0, 1800, 1.5f, 0.07f, 0.4f)
        .Room(0.2f, 0.8f));

    public static readonly Clip Shuffle = new("Shuffle", 0.6f, static s =>
    {
        for (int i = 0; i < 9; i++)
            s.Noise(0.05f * i + 0.006f * (i * 5 % 3), 1500 + 130 * (i * 4 % 7), 0.9f, 0.06f, 0.6f + 0.05f * i, 0.004f, bend: 0.7f, pan: i % 2 == 0 ? -0.3f : 0.3f);
        s.Tone(0.47f, Key(57), 0.09f, 0.2f, Wood);
    });

    public static readonly Clip BallKick = new("BallKick", 0.25f, static s => s
        .Tone(0, 170, 0.2f, 1, Sine, 0.001f, bend: 0.4f)
        .Noise(0, 1200, 1, 0.03f, 0.5f));

    public static readonly Clip BallCatch = new("BallCatch", 0.22f, static s => s
        .Tone(0, 120, 0.16f, 1, Sine, 0.003f, bend: 0.6f)
        .Noise(0, 500, 1.2f, 0.07f, 0.9f, 0.002f));

    public static readonly Clip FishingRodReeling = new("FishingRodReeling", 0.96f, static s =>
    {
        for (int i = 0; i < 16; i++)
            s.Tone(0.06f * i, Key(i % 4 == 0 ? 76 : 74), 0.03f, 0.8f, Wood, 0.001f, bend: 0.8f)
                .Noise(0.06f * i, 2000, 0.8f, 0.015f, 0.4f, pan: i % 2 == 0 ? -0.2f : 0.2f);
    }, loops: true);

    public static readonly Clip FishingWaterSplash = new("FishingWaterSplash", 0.9f, static s => s
        .Noise(0, 900, 0.9f, 0.5f, 1, 0.01f, bend: 1.8f)
        .Noise(0.07f, 1700, 0.7f, 0.5f, 0.5f, 0.03f, bend: 0.6f)
        .Tone(0.16f, 420, 0.07f, 0.35f, Sine, 0.01f, bend: 1.9f, pan: -0.4f)
        .Tone(0.27f, 560, 0.06f, 0.3f, Sine, 0.01f, bend: 1.8f, pan: 0.4f)
        .Tone(0.35f, 480, 0.06f, 0.2f, Sine, 0.01f, bend: 1.9f)
        .Room(0.15f));

    public static readonly Clip FishingThrowRod = new("FishingThrowRod", 0.45f, static s => s
        .Noise(0, 500, 0.45f, 0.42f, 1, 0.14f, bend: 3.2f, pan: -0.2f)
        .Noise(0.03f, 900, 0.5f, 0.35f, 0.5f, 0.12f, bend: 2.5f, pan: 0.3f));

    /// <summary>Rises for ever: each octave fades in at the bottom while another fades out at the top.</summary>
    public static readonly Clip ShepardAccelerate = new("ShepardAccelerate", 4, static s =>
    {
        // With this lowest tone every octave ends the loop where the next one starts it.
        const double Length = 4, Octaves = 6, Lowest = 424 * 0.6931471805599453 / Length;
        s.Wave(static time =>
        {
            double share = time / Length, climbed = Math.Pow(2, share) - 1, sum = 0;
            for (int octave = 0; octave < Octaves; octave++)
            {
                double loudness = Math.Sin(Math.PI * (octave + share) / Octaves);
                sum += loudness * loudness * Math.Sin(Math.Tau * Lowest * Math.Pow(2, octave) * Length / 0.6931471805599453 * climbed) / (1 + octave + share);
            }
            return sum;
        });
    }, loops: true);

    public static readonly Clip BackgroundMusic = new("BackgroundMusic", Music.Seconds, Music.Play, loops: true, rate: 24000);

    /// <summary>What each feedback sounds and feels like. What plays once is heard at the square of its volume.</summary>
    public static IReadOnlyList<CompositeFeedback> Feedbacks { get; } =
    [
        With(Feedback.ButtonClickLight, ButtonClickLight, HapticPreset.LightImpact, 0.45f),
        With(Feedback.ButtonClickSoft, ButtonClickSoft, HapticPreset.SoftImpact, 0.5f),
        With(Feedback.ButtonClickRigid, ButtonClickRigid, HapticPreset.RigidImpact, 0.5f),
        With(Feedback.PegCollision, PegCollision, HapticPreset.None, 0.35f),
        With(Feedback.BonusReveal, BonusReveal, HapticPreset.MediumImpact, 0.55f),
        With(Feedback.BonusCollect, BonusCollect, HapticPreset.Success, 0.6f),
        With(Feedback.ShepardAccelerate, ShepardAccelerate, HapticPreset.None, 0.12f),
        With(Feedback.BackgroundMusic, BackgroundMusic, HapticPreset.None, 0.16f),
        With(Feedback.Tooltip, Tooltip, HapticPreset.Selection, 0.45f),
        With(Feedback.BombExplosion, BombExplosion, HapticPreset.HeavyImpact, 0.75f),
        With(Feedback.GemReveal, GemReveal, HapticPreset.LightImpact, 0.5f),
        With(Feedback.Shuffle, Shuffle, HapticPreset.None, 0.5f),
        With(Feedback.BallKick, BallKick, HapticPreset.MediumImpact, 0.65f),
        With(Feedback.BallCatch, BallCatch, HapticPreset.SoftImpact, 0.65f),
        With(Feedback.Success, Success, HapticPreset.Success, 0.65f),
        With(Feedback.Fail, Fail, HapticPreset.Failure, 0.5f),
        With(Feedback.FishingRodReeling, FishingRodReeling, HapticPreset.None, 0.2f),
        With(Feedback.FishingWaterSplash, FishingWaterSplash, HapticPreset.SoftImpact, 0.6f),
        With(Feedback.FishingThrowRod, FishingThrowRod, HapticPreset.None, 0.55f),
    ];

    private static CompositeFeedback With(Feedback feedback, Clip clip, HapticPreset preset, float volume) =>
        new(feedback, preset == HapticPreset.None ? FeedbackType.Audio : FeedbackType.AudioAndHapticPreset, clip, preset, Volume: volume);

    private static Synth Rise(Synth synth, float step, Partial[] colour, params ReadOnlySpan<int> keys)
    {
        for (int i = 0; i < keys.Length; i++)
            synth.Tone(i * step, Key(keys[i]), 0.45f, 0.75f + 0.25f * i / keys.Length, colour, pan: 0.25f * (i % 2 * 2 - 1));
        return synth;
    }
}
