/*
 * Synthesises the game's music and sound effects from notes and noise, without audio files. Each
 * clip has a name, a length in seconds and a function that adds its sounds and then filters the
 * mix. The two music clips loop and share one chord sequence and one beat length, so a change to
 * either affects both.
 */
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Nerve.DuridEzoroz;

public static class StockTraderSounds
{
    /// <summary>
    /// About 0.39 seconds, which makes the loops below about 25 and 13 seconds long.
    /// </summary>
    private const float Beat = 30f / 76;

    // Four chords, each with its bass note first: B minor, G, E minor and A.
    private static readonly int[][] s_chords = [[47, 57, 62, 66], [43, 59, 62, 66], [52, 55, 59, 62], [45, 57, 62, 64]];

    /// <summary>
    /// Keep s_chords above the clips: static fields are initialised in textual order, so a clip
    /// that needed it earlier would find null.
    /// </summary>
    public static readonly Clip ReadyStateMusic = new("TraderRain", 64 * Beat, static s =>
    {
        int[] drops = [81, 74, 86, 78, 83, 76, 81, 88, 78, 83, 74];
        for (int i = 0; i < 64; i++)
            s.Noise(i * Beat, 700 + 90 * (i * 5 % 7), 1.2f, 4 * Beat, 0.08f, Beat, pan: i % 2 - 0.5f);
        // Each group of three tones shifts by 0, 0.5 and 1 beat while it moves across the stereo
        // field. The last tone starts at beat 61, within the 64 of the loop.
        for (int i = 0; i < 21; i++)
            s.Tone((3 * i + i % 3 * 0.5f) * Beat, Key(drops[i % drops.Length]), 1.4f, 0.13f, Glass, pan: i % 3 * 0.5f - 0.5f);
        // Four chords at 16 beats each fill the loop.
        foreach ((int bar, int[] chord) in s_chords.Index())
        {
            foreach (int key in chord)
                s.Pad(16 * bar * Beat, Key(key), 20 * Beat, 4 * Beat, 0.04f);
        }
        s.LowPass(2200).Reverb(0.2f);
    }, loops: true, rate: 24000, loudness: 0.38f);

    public static readonly Clip InGameMusic = new("TraderPulse", 32 * Beat, static s =>
    {
        // Positions in the current chord. Position 0, the bass note, is left out because the
        // second loop below plays it between the beats.
        int[] figure = [2, 2, 3, 2, 2, 1, 2, 3, 2, 2, 3, 2, 1, 3, 2, 1];
        // Two notes per beat: i / 16 changes the chord every 8 beats, as i / 8 does in the loop
        // below, so both must change together.
        for (int i = 0; i < 64; i++)
            s.Tone(i * Beat / 2, Key(s_chords[i / 16][figure[i % 16]]), 0.2f, i % 2 == 0 ? 0.7f : 0.45f, Warm, 0.004f)
                .Noise(i * Beat / 2, 1700, 0.8f, 0.03f, 0.25f);
        for (int i = 0; i < 32; i++)
            s.Tone(i * Beat, Key(57), 0.16f, 0.9f, Sine, bend: 0.6f).Tone((i + 0.5f) * Beat, Key(s_chords[i / 8][0]), 0.3f, 0.5f, Warm, 0.01f);
        s.LowPass(2800);
    }, loops: true, rate: 24000, loudness: 0.73f);

    public static readonly Clip Bell = new("TraderBell", 0.9f, static s =>
    {
        // Four strikes of one note, each weaker: 1, 0.88, 0.76 and 0.64.
        for (int i = 0; i < 4; i++)
            s.Tone(0.075f * i, Key(81), 0.55f, 1 - 0.12f * i, Glass, 0.001f);
        s.LowPass(3400).Reverb(0.15f);
    }, loudness: 0.12f);

    /// <summary>Plays each time the profit passes another ten percent, with a higher pitch than before.</summary>
    public static readonly Clip Tick = new("TraderTick", 0.1f, static s => s.Tone(0, Key(69), 0.08f, 1, Wood, 0.001f).LowPass(3000), loudness: 0.14f);

    /// <summary>
    /// Rises by seven keys, where Down falls by seven.
    /// </summary>
    public static readonly Clip Up = new("TraderUp", 0.4f, static s => s
        .Tone(0, Key(74), 0.16f, 0.8f, Glass).Tone(0.07f, Key(81), 0.3f, 1, Glass)
        .LowPass(3200), loudness: 0.24f);

    public static readonly Clip Down = new("TraderDown", 0.4f, static s => s
        .Tone(0, Key(66), 0.16f, 1, Warm).Tone(0.08f, Key(59), 0.28f, 1, Warm)
        .LowPass(2400), loudness: 0.2f);

    public static readonly Clip Till = new("TraderTill", 1, static s => s
        .Noise(0, 1100, 1, 0.06f, 1).Noise(0.07f, 800, 1, 0.05f, 0.8f)
        .Tone(0.12f, Key(81), 0.7f, 0.8f, Glass).Tone(0.12f, Key(86), 0.75f, 0.7f, Glass)
        .LowPass(3400).Reverb(0.15f), loudness: 0.48f);

    /// <summary>A falling rumble, and the bear's growl: two tones that are slightly out of tune.</summary>
    public static readonly Clip Crash = new("TraderCrash", 1.3f, static s => s
        .Noise(0, 900, 1.2f, 0.6f, 1.4f, bend: 0.3f)
        .Tone(0, Key(74), 0.9f, 0.7f, Warm, bend: 0.3f)
        .Tone(0.1f, Key(57), 1, 0.8f, Warm, 0.06f, bend: 0.75f).Tone(0.1f, Key(57) + 27, 1, 0.7f, Warm, 0.06f, bend: 0.75f)
        .LowPass(2400), loudness: 0.24f);
}
