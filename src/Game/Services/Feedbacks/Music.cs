// The calm loop behind the game: wide slow chords, a soft bass and a few plucked notes that never hurry.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Services.Feedbacks;

internal static class Music
{
    private const float Beat = 60f / 76;
    private const int Bars = 16;

    /// <summary>The loop's length: sixteen bars of four beats.</summary>
    public const float Seconds = Bars * 4 * Beat;

    // Two bars each: the bass and the chord above it.
    private static readonly int[][] s_chords =
    [
        [38, 57, 61, 64, 66], // D
        [35, 57, 62, 66, 69], // B minor
        [43, 59, 62, 66, 69], // G
        [45, 55, 59, 62, 64], // A, held back
        [42, 57, 61, 64, 66], // F sharp minor
        [35, 57, 62, 66, 69], // B minor
        [40, 55, 59, 62, 66], // E minor
        [45, 57, 59, 62, 64], // A, which leads home
    ];

    // The plucked notes come from these, which fit every chord.
    private static readonly int[] s_scale = [69, 71, 74, 76, 78, 81, 83, 86];

    public static void Play(Synth synth)
    {
        // The melody first: only it echoes.
        var random = new Random(21);
        int step = 3;
        for (int bar = 0; bar < Bars; bar++)
        {
            // Every second bar answers more sparingly, the last of four rests.
            int notes = bar % 4 == 3 ? 1 : bar % 2 == 0 ? 4 : 2;
            for (int note = 0; note < notes; note++)
            {
                step = Math.Clamp(step + random.Next(-2, 3), 0, s_scale.Length - 1);
                float beat = bar * 4 + note * 4f / notes + (random.Next(3) == 0 ? 0.5f : 0);
                synth.Tone(beat * Beat, Key(s_scale[step]), 1.4f, 0.1f + 0.05f * random.NextSingle(), Wood, 0.004f, pan: random.NextSingle() * 0.8f - 0.4f);
            }
        }
        synth.Echo(Beat * 1.5f, 0.32f);

        for (int i = 0; i < s_chords.Length; i++)
        {
            float at = i * 8 * Beat;
            int[] chord = s_chords[i];
            for (int note = 1; note < chord.Length; note++)
                synth.Pad(at, Key(chord[note]), 9.5f * Beat, 0.075f);
            for (int half = 0; half < 4; half++)
                synth.Tone(at + half * 2 * Beat, Key(chord[0]), 2.2f * Beat, half % 2 == 0 ? 0.3f : 0.18f, Warm, 0.03f);
        }
        synth.Room(0.12f, 1.6f);
    }
}
