// Composes the game's calm background music: slow wide chords, a soft bass and a simple melody.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Services.Feedbacks;

internal static class Music
{
    private const float Beat = 60f / 76;

    /// <summary>Length of the loop: sixteen bars of four beats.</summary>
    public const float Seconds = 64 * Beat;

    // Overtones that let the ear infer bass notes too low for small speakers.
    private static readonly Partial[] s_bass = [new(1, 1, 1), new(2, 0.55f, 0.8f), new(3, 0.25f, 0.6f), new(4, 0.08f, 0.4f)];

    // Overtones of the melody, kept soft so that sound effects stand out over the music.
    private static readonly Partial[] s_keys = [new(1, 1, 1), new(2, 0.22f, 0.6f), new(3, 0.07f, 0.35f), new(5, 0.02f, 0.15f)];

    // The chords, two bars each: a bass note, then the notes above it, as MIDI numbers.
    private static readonly int[][] s_chords =
    [
        [50, 57, 61, 64, 66], // D
        [47, 57, 62, 66, 69], // B minor
        [43, 59, 62, 66, 69], // G
        [45, 57, 59, 62, 64], // A suspended
        [42, 57, 61, 64, 66], // F sharp minor
        [47, 57, 62, 66, 69], // B minor
        [40, 55, 59, 62, 66], // E minor
        [45, 57, 59, 62, 64], // A suspended, leading back to D
    ];

    // The melody, one line of notes for each chord.
    private static readonly (float Beat, int Key)[] s_tune =
    [
        (0, 78), (1.5f, 81), (3, 83), (4, 81),
        (8, 78), (9.5f, 76), (11, 74), (12, 76),
        (16, 74), (17.5f, 76), (19, 78), (20, 83),
        (24, 81), (26, 76),
        (32, 81), (33.5f, 83), (35, 81), (36, 78),
        (40, 78), (41.5f, 81), (43, 83), (44, 86),
        (48, 83), (49.5f, 81), (51, 78), (52, 76), (54, 74),
        (56, 76), (62, 74), (63, 76),
    ];

    public static void Compose(Synth synth)
    {
        foreach ((float beat, int key) in s_tune)
            synth.Tone(beat * Beat, Key(key), 3, beat % 4 == 0 ? 0.15f : 0.115f, s_keys, 0.012f, pan: (key - 79) * 0.05f);
        synth.Echo(Beat * 1.5f, 0.28f);
        for (int i = 0; i < s_chords.Length; i++)
            Accompany(synth, i * 8 * Beat, s_chords[i][0], s_chords[i][1..]);
        synth.Reverb(0.12f, 1.6f);
    }

    private static void Accompany(Synth synth, float start, int bass, int[] chord)
    {
        // Start a beat early, because chords fade in; adding a whole loop avoids a negative time.
        foreach (int key in chord)
            synth.Pad(start + Seconds - Beat, Key(key), 10 * Beat, 2 * Beat, 0.026f);

        synth.Tone(start, Key(bass), 6 * Beat, 0.15f, s_bass, 0.03f)
            .Tone(start + 3 * Beat, Key(bass), 2 * Beat, 0.07f, s_bass, 0.03f)
            .Tone(start + 4 * Beat, Key(bass + 7), 5 * Beat, 0.1f, s_bass, 0.03f);

        for (int beat = 0; beat < 8; beat++)
        {
            bool isEven = beat % 2 == 0;
            synth.Tone(start + (beat + 0.5f) * Beat, Key(chord[beat * 3 % 4]), 2, isEven ? 0.075f : 0.055f, s_keys, 0.01f, pan: isEven ? -0.4f : 0.4f);
        }
    }
}
