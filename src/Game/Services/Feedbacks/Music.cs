// The calm loop behind the game: slow wide chords, a soft bass, and a small tune that never hurries.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Services.Feedbacks;

internal static class Music
{
    private const float Beat = 60f / 76;

    /// <summary>The loop's length: sixteen bars of four beats.</summary>
    public const float Seconds = 64 * Beat;

    // Two bars each: the bass and the chord above it.
    private static readonly int[][] s_chords =
    [
        [38, 57, 61, 64, 66], // D
        [35, 57, 62, 66, 69], // B minor
        [43, 59, 62, 66, 69], // G
        [45, 57, 59, 62, 64], // A, held back
        [42, 57, 61, 64, 66], // F sharp minor
        [35, 57, 62, 66, 69], // B minor
        [40, 55, 59, 62, 66], // E minor
        [45, 57, 59, 62, 64], // A, which leads home
    ];

    // The tune: a question and its answer over each two chords, then the same a little higher, and a breath before it begins again.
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

    public static void Play(Synth synth)
    {
        foreach ((float beat, int key) in s_tune)
            synth.Tone(beat * Beat, Key(key), 1.5f, beat % 4 == 0 ? 0.15f : 0.11f, Wood, 0.005f, pan: (key - 79) * 0.05f);
        synth.Echo(Beat * 1.5f, 0.32f);

        for (int i = 0; i < s_chords.Length; i++)
        {
            float at = i * 8 * Beat;
            int[] chord = s_chords[i];
            for (int note = 1; note < chord.Length; note++)
                synth.Pad(at, Key(chord[note]), 9.5f * Beat, 0.07f);
            for (int half = 0; half < 4; half++)
                synth.Tone(at + half * 2 * Beat, Key(chord[0]), 2.2f * Beat, half % 2 == 0 ? 0.28f : 0.17f, Warm, 0.03f);
            // Broken chords, barely heard, keep it moving.
            for (int beat = 0; beat < 8; beat++)
                synth.Tone(at + beat * Beat, Key(chord[1 + beat * 3 % 4]), 0.9f, 0.045f, Wood, 0.006f, pan: beat % 2 == 0 ? -0.5f : 0.5f);
        }
        synth.Room(0.12f, 1.6f);
    }
}
