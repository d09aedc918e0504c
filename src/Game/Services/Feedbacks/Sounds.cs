// The common sound effects, all in D major so that any two sound good together.
using System.Reflection;
using Orvel.Engine.Sound;
using Orvel.Platform;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Services.Feedbacks;

public static class Sounds
{
    #region Touching

    public static readonly Clip ButtonClickLight = new("ButtonClickLight", 0.16f, static s => s
        .Tone(0, Key(74), 0.15f, 1, Wood, 0.0015f, bend: 0.97f)
        .Tone(0, Key(62), 0.08f, 0.35f)
        .Tone(0, Key(86), 0.06f, 0.3f)
        .Noise(0, 2000, 1.2f, 0.012f, 0.2f), loudness: 0.36f);

    public static readonly Clip ButtonClickSoft = new("ButtonClickSoft", 0.18f, static s => s
        .Tone(0, Key(69), 0.17f, 1, Wood, 0.003f, bend: 0.97f)
        .Tone(0, Key(57), 0.1f, 0.35f, Sine, 0.003f)
        .Noise(0, 1100, 1.2f, 0.015f, 0.12f), loudness: 0.36f);

    public static readonly Clip ButtonClickRigid = new("ButtonClickRigid", 0.2f, static s => s
        .Tone(0, Key(74), 0.06f, 0.6f, Wood, 0.001f, bend: 0.8f)
        .Noise(0, 2400, 1, 0.012f, 0.25f)
        .Tone(0.035f, Key(69), 0.16f, 1, Wood, 0.001f, bend: 0.98f)
        .Tone(0.035f, Key(57), 0.12f, 0.5f), loudness: 0.38f);

    /// <summary>Ticks for each item that passes in a scroll picker.</summary>
    public static readonly Clip Pick = new("Pick", 0.08f, static s => s
        .Tone(0, Key(81), 0.06f, 1, Wood, 0.001f, bend: 0.94f)
        .Tone(0, Key(69), 0.04f, 0.4f)
        .Noise(0, 2600, 1, 0.008f, 0.3f), loudness: 0.6f);

    /// <summary>A popup opens: a rising whoosh and a soft knock.</summary>
    public static readonly Clip Open = new("Open", 0.36f, static s => s
        .Noise(0, 500, 0.6f, 0.22f, 0.5f, 0.08f, bend: 2.6f)
        .Tone(0.09f, Key(69), 0.2f, 0.8f, Wood, 0.006f)
        .Tone(0.13f, Key(74), 0.22f, 0.9f, Wood, 0.006f), loudness: 0.192f);

    public static readonly Clip Close = new("Close", 0.28f, static s => s
        .Noise(0, 1100, 0.6f, 0.18f, 0.4f, 0.03f, bend: 0.45f)
        .Tone(0, Key(74), 0.14f, 0.7f, Wood, 0.004f)
        .Tone(0.05f, Key(69), 0.18f, 0.9f, Wood, 0.004f), loudness: 0.24f);

    /// <summary>One spoken syllable of the tutorial's host character.</summary>
    public static readonly Clip Talk = new("Talk", 0.1f, static s => s
        .Tone(0, Key(69), 0.08f, 1, Wood, 0.006f, bend: 1.12f)
        .Tone(0, Key(57), 0.07f, 0.5f, Sine, 0.006f, bend: 1.12f), loudness: 0.2f);

    /// <summary>Played with messages and tooltips: two equal notes, because rising notes always mean a win.</summary>
    public static readonly Clip Tooltip = new("Tooltip", 0.6f, static s => s
        .Tone(0, Key(69), 0.2f, 1, Warm, 0.012f)
        .Tone(0.16f, Key(69), 0.35f, 1, Warm, 0.012f)
        .LowPass(1200)
        .Reverb(0.1f), loudness: 0.1f);

    #endregion

    #region Rounds

    public static readonly Clip PegCollision = Peg(0);

    /// <summary>A chip lands in its slot.</summary>
    public static readonly Clip Land = new("Land", 0.34f, static s => s
        .Tone(0, Key(57), 0.16f, 0.6f, Warm, 0.002f, bend: 0.9f)
        .Tone(0, Key(62), 0.24f, 0.9f, Wood)
        .Tone(0.015f, Key(69), 0.3f, 0.6f, Wood)
        .Noise(0, 700, 1.2f, 0.03f, 0.4f), loudness: 0.3f);

    public static readonly Clip Shuffle = new("Shuffle", 0.6f, static s =>
    {
        for (int i = 0; i < 9; i++)
            s.Noise(
                0.05f * i + 0.006f * (i * 5 % 3), 1300 + 110 * (i * 4 % 7), 0.9f, 0.06f, 0.6f + 0.05f * i, 0.004f,
                bend: 0.7f, pan: i % 2 == 0 ? -0.3f : 0.3f);
        s.Tone(0.47f, Key(69), 0.12f, 0.12f, Wood).LowPass(3000);
    }, loudness: 0.3f);

    /// <summary>Played when a push sets a fortune wheel spinning.</summary>
    public static readonly Clip WheelPush = new("WheelPush", 0.9f, static s => AddNotes(s, 0, 0.05f, Wood, 62, 69, 74, 78)
        .Noise(0, 380, 0.6f, 0.85f, 2.2f, 0.15f, bend: 3)
        .LowPass(2800), loudness: 0.3f);

    /// <summary>A peg of a spinning fortune wheel clicks past the pointer.</summary>
    public static readonly Clip WheelTick = new("WheelTick", 0.12f, static s => s
        .Tone(0, Key(78), 0.07f, 1, Wood, 0.001f, bend: 0.92f)
        .Tone(0, Key(62), 0.1f, 0.6f, Wood, 0.001f)
        .Noise(0, 1800, 1, 0.012f, 0.6f)
        .LowPass(3800), loudness: 0.3f);

    public static readonly Clip CardTurn = new("CardTurn", 0.2f, static s => s
        .Noise(0, 900, 0.8f, 0.07f, 0.6f, 0.03f, bend: 1.9f)
        .Noise(0.07f, 1500, 1.1f, 0.025f, 1.3f)
        .Tone(0.07f, Key(69), 0.06f, 0.7f, Wood, 0.001f, bend: 0.9f)
        .LowPass(3200), loudness: 0.26f);

    public static readonly Clip BallCatch = new("BallCatch", 0.26f, static s => s
        .Tone(0, Key(57), 0.2f, 1, Warm, 0.003f, bend: 0.92f)
        .Tone(0, Key(62), 0.12f, 0.6f, Wood, 0.003f)
        .Noise(0, 800, 1.1f, 0.09f, 2, 0.002f, bend: 0.7f)
        .LowPass(2500), loudness: 0.5f);

    public static readonly Clip BombExplosion = new("BombExplosion", 1.1f, static s => s
        .Tone(0, Key(62), 0.7f, 1, Warm, 0.002f, bend: 0.5f)
        .Noise(0, 640, 1.1f, 1, 3.5f, 0.003f, bend: 0.45f, pan: -0.3f)
        .Noise(0.02f, 520, 1.1f, 1, 3.5f, 0.01f, bend: 0.55f, pan: 0.3f)
        .Noise(0, 1800, 1.5f, 0.08f, 1.5f)
        .LowPass(2200)
        .Reverb(0.2f, 0.8f), loudness: 0.39f);

    #endregion

    #region Winning and losing

    /// <summary>Plays repeatedly while an amount counts up, each time at a higher pitch.</summary>
    public static readonly Clip GemTick = new("GemTick", 0.12f, static s => s
        .Tone(0, Key(74), 0.11f, 1, Glass, 0.002f), loudness: 0.17f);

    /// <summary>A flying gem arrives at the balance.</summary>
    public static readonly Clip GemLand = new("GemLand", 0.45f, static s => s
        .Tone(0, Key(69), 0.2f, 0.6f, Glass, 0.002f)
        .Tone(0.03f, Key(74), 0.36f, 1, Glass, 0.002f)
        .Reverb(0.12f, 0.4f), loudness: 0.17f);

    public static readonly Clip GemReveal = new("GemReveal", 0.9f, static s => AddNotes(s, 0, 0.07f, Glass, 74, 78, 81)
        .Reverb(0.25f), loudness: 0.205f);

    public static readonly Clip BonusReveal = new("BonusReveal", 0.8f, static s => s
        .Tone(0, Key(74), 0.4f, 0.8f, Glass)
        .Tone(0.09f, Key(81), 0.6f, 1, Glass)
        .Reverb(0.2f), loudness: 0.29f);

    public static readonly Clip BonusCollect = new("BonusCollect", 1, static s => AddNotes(s, 0, 0.06f, Wood, 74, 78, 81, 86)
        .Tone(0.18f, Key(86), 0.6f, 0.4f, Glass)
        .Reverb(0.22f), loudness: 0.237f);

    public static readonly Clip Success = new("Success", 1.5f, static s => AddNotes(s, 0, 0.085f, Wood, 62, 66, 69, 74)
        .Tone(0.26f, Key(62), 1.1f, 0.5f, Warm, 0.02f, pan: -0.4f)
        .Tone(0.26f, Key(69), 1.1f, 0.5f, Warm, 0.02f, pan: 0.4f)
        .Tone(0.26f, Key(78), 1.1f, 0.5f, Glass, 0.01f)
        .Reverb(0.25f, 0.9f), loudness: 0.446f);

    /// <summary>For the biggest wins: two octaves up into a full, ringing chord.</summary>
    public static readonly Clip BigWin = new("BigWin", 3, static s =>
    {
        AddNotes(s, 0, 0.075f, Wood, 62, 66, 69, 74, 78, 81, 86);
        s.Tone(0.52f, Key(38), 0.7f, 0.9f, Warm, 0.004f);
        int[] chord = [62, 69, 74, 78, 81];
        for (int i = 0; i < chord.Length; i++)
            s.Tone(0.52f + 0.012f * i, Key(chord[i]), 2.3f, 0.42f, i < 3 ? Warm : Glass, 0.02f, pan: 0.3f * (i - 2));
        for (int i = 0; i < 10; i++)
            s.Tone(0.75f + 0.11f * i, Key(i % 2 == 0 ? 86 : 90), 0.5f, 0.16f * (1 - 0.08f * i), Glass, 0.002f, pan: i % 2 == 0 ? -0.6f : 0.6f);
        s.Reverb(0.28f, 1.2f);
    }, loudness: 0.34f);

    public static readonly Clip LevelUp = new("LevelUp", 2.2f, static s =>
    {
        (float At, int[] Keys)[] chords = [(0, [62, 66, 69]), (0.16f, [62, 66, 69]), (0.32f, [67, 71, 74]), (0.56f, [69, 74, 78])];
        foreach ((float at, int[] keys) in chords)
            foreach (int key in keys)
                s.Tone(at, Key(key), at < 0.5f ? 0.35f : 1.4f, 0.5f, Warm, 0.012f, pan: (key - 69) * 0.05f);
        AddNotes(s, 0.56f, 0.07f, Glass, 81, 86, 90);
        s.Reverb(0.25f, 1);
    }, loudness: 0.28f);

    public static readonly Clip Fail = new("Fail", 0.8f, static s => s
        .Tone(0, Key(66), 0.3f, 0.9f, Warm, 0.008f)
        .Tone(0.15f, Key(62), 0.55f, 1, Warm, 0.008f, bend: 0.97f)
        .Reverb(0.15f), loudness: 0.248f);

    #endregion

    #region Fishing

    public static readonly Clip FishingRodReeling = new("FishingRodReeling", 0.96f, static s =>
    {
        for (int i = 0; i < 16; i++)
            s.Tone(0.06f * i, Key(i % 4 == 0 ? 76 : 74), 0.045f, 0.8f, Wood, 0.001f, bend: 0.97f)
                .Noise(0.06f * i, 2000, 0.8f, 0.015f, 0.4f, pan: i % 2 == 0 ? -0.2f : 0.2f);
        s.LowPass(4000);
    }, loops: true, loudness: 0.55f);

    public static readonly Clip FishingWaterSplash = new("FishingWaterSplash", 0.9f, static s => s
        .Noise(0, 800, 0.9f, 0.5f, 1, 0.01f, bend: 1.6f)
        .Noise(0.07f, 1500, 0.7f, 0.5f, 0.45f, 0.03f, bend: 0.6f)
        .Tone(0.16f, 420, 0.07f, 0.35f, Sine, 0.01f, bend: 1.9f, pan: -0.4f)
        .Tone(0.27f, 560, 0.06f, 0.3f, Sine, 0.01f, bend: 1.8f, pan: 0.4f)
        .Tone(0.35f, 480, 0.06f, 0.2f, Sine, 0.01f, bend: 1.9f)
        .LowPass(3000)
        .Reverb(0.15f), loudness: 0.28f);

    public static readonly Clip FishingThrowRod = new("FishingThrowRod", 0.45f, static s => s
        .Noise(0, 450, 0.45f, 0.42f, 1, 0.14f, bend: 3, pan: -0.2f)
        .Noise(0.03f, 800, 0.5f, 0.35f, 0.5f, 0.12f, bend: 2.4f, pan: 0.3f)
        .LowPass(3500), loudness: 0.55f);

    #endregion

    /// <summary>A Shepard tone, which seems to rise forever.</summary>
    public static readonly Clip ShepardAccelerate = new("ShepardAccelerate", 4, static s =>
    {
        // A whole number of cycles lets the loop restart without a click.
        const double Length = 4, Octaves = 6, Cycles = 424;
        s.Wave(static time =>
        {
            double share = time / Length;
            double climbed = Math.Pow(2, share) - 1;
            double sum = 0;
            for (int octave = 0; octave < Octaves; octave++)
            {
                double loudness = Math.Sin(Math.PI * (octave + share) / Octaves);
                sum += loudness * loudness * Math.Sin(Math.Tau * Cycles * Math.Pow(2, octave) * climbed) / (1 + octave + share);
            }
            return sum;
        });
    }, loops: true, loudness: 0.077f);

    public static readonly Clip BackgroundMusic = new("BackgroundMusic", Music.Seconds, Music.Compose, loops: true, rate: 24000, loudness: 0.15f);

    /// <summary>All clips that the running game can play: its own first, then those shared by all games.</summary>
    public static IReadOnlyList<Clip> All => [.. GameConfigs.Instance.Game?.Sounds ?? [], .. In(typeof(Sounds))];

    /// <summary>The sound and vibration of each <see cref="Feedback"/>.</summary>
    public static IReadOnlyList<CompositeFeedback> Feedbacks { get; } =
    [
        With(Feedback.ButtonClickLight, ButtonClickLight, HapticPreset.LightImpact),
        With(Feedback.ButtonClickSoft, ButtonClickSoft, HapticPreset.SoftImpact),
        With(Feedback.ButtonClickRigid, ButtonClickRigid, HapticPreset.RigidImpact),
        With(Feedback.PegCollision, PegCollision),
        With(Feedback.BonusReveal, BonusReveal, HapticPreset.MediumImpact),
        // Quiet, because some games reuse this sound for closing cells, all at the same time.
        With(Feedback.BonusCollect, BonusCollect, HapticPreset.Success) with { Volume = 0.3f },
        With(Feedback.ShepardAccelerate, ShepardAccelerate),
        With(Feedback.BackgroundMusic, BackgroundMusic),
        With(Feedback.Tooltip, Tooltip, HapticPreset.Selection),
        With(Feedback.BombExplosion, BombExplosion, HapticPreset.HeavyImpact),
        With(Feedback.GemReveal, GemReveal, HapticPreset.LightImpact),
        With(Feedback.Shuffle, Shuffle),
        // Only Blackjack uses this feedback, for its cards.
        With(Feedback.BallKick, CardTurn, HapticPreset.MediumImpact),
        With(Feedback.BallCatch, BallCatch, HapticPreset.SoftImpact),
        With(Feedback.Success, Success, HapticPreset.Success),
        With(Feedback.Fail, Fail, HapticPreset.Failure),
        With(Feedback.FishingRodReeling, FishingRodReeling),
        With(Feedback.FishingWaterSplash, FishingWaterSplash, HapticPreset.SoftImpact),
        With(Feedback.FishingThrowRod, FishingThrowRod),
    ];

    /// <summary>All clips in the static fields of a class, including those in lists.</summary>
    public static IReadOnlyList<Clip> In(Type sounds) => [.. sounds.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        .Select(static field => field.GetValue(null))
        .SelectMany(static value => value is Clip clip ? [clip] : value as IEnumerable<Clip> ?? [])];

    /// <summary>Repeats a clip until <see cref="Stop"/>, muted while a popup or menu covers the game. Call it again to change the pitch or volume.</summary>
    public static void Loop(Clip clip, float pitch = 1, float volume = 1)
    {
        if (ServiceManager.TryGet(out IFeedbackProvider? feedbacks))
            feedbacks.Feed(clip, pitch, volume, loop: true);
    }

    public static void Stop(Clip loop)
    {
        if (ServiceManager.TryGet(out IFeedbackProvider? feedbacks))
            feedbacks.Stop(loop);
    }

    /// <summary>Plays a clip once, or nothing if there's no feedback provider, as in some tests.</summary>
    public static void Play(Clip clip, float pitch = 1, float volume = 1)
    {
        if (ServiceManager.TryGet(out IFeedbackProvider? feedbacks))
            feedbacks.Feed(clip, pitch, volume);
    }

    /// <summary>Returns the pitch that shifts a clip by a number of notes of the game's scale.</summary>
    public static float Step(int notes)
    {
        // The pentatonic scale, whose notes always sound good together, in semitones.
        ReadOnlySpan<int> steps = [0, 2, 4, 7, 9];
        int octave = (int)MathF.Floor(notes / 5f);
        return MathF.Pow(2, octave + steps[notes - 5 * octave] / 12f);
    }

    /// <summary>The sound of a chip hitting a peg, shifted by a number of notes.</summary>
    public static Clip Peg(int notes) => new($"Peg{notes}", 0.26f, s => s
        .Tone(0, Key(74) * Step(notes), 0.24f, 1, Wood)
        .Tone(0, Key(86) * Step(notes), 0.09f, 0.2f)
        .Noise(0, 1500, 1, 0.012f, 0.5f)
        .LowPass(4500), loudness: 0.15f);

    private static CompositeFeedback With(Feedback feedback, Clip clip, HapticPreset preset = HapticPreset.None) =>
        new(feedback, preset == HapticPreset.None ? FeedbackType.Audio : FeedbackType.AudioAndHapticPreset, clip, preset);

    /// <summary>Adds notes to a synthesized sound, one after another and each a little louder.</summary>
    public static Synth AddNotes(Synth synth, float at, float step, Partial[] colour, params ReadOnlySpan<int> keys)
    {
        for (int i = 0; i < keys.Length; i++)
            synth.Tone(at + i * step, Key(keys[i]), 0.45f, 0.75f + 0.25f * i / keys.Length, colour, pan: 0.25f * (i % 2 * 2 - 1));
        return synth;
    }
}
