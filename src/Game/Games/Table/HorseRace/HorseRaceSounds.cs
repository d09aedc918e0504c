// Sound effects of Horse Race, from the starting bell to the winner's bugle.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Table.HorseRace;

public static class HorseRaceSounds
{
    /// <summary>
    /// Seconds from one stride to the next. The three beats of a stride fall at 0, 0.085 and 0.17,
    /// which leaves a pause of 0.27 before the next.
    /// </summary>
    private const float Stride = 0.44f;

    public static readonly Clip LightOn = new("RaceLightOn", 0.35f, static s => s.Tone(0, Key(69), 0.32f, 1, Warm, 0.006f), loudness: 0.55f);

    public static readonly Clip Bell = new("RaceBell", 1, static s =>
    {
        // Eleven strokes, 0.05 seconds apart, fade from full to half volume. Each rings for 0.35
        // seconds and so overlaps the next ones; the last ends at 0.85, within the clip's one
        // second.
        for (int i = 0; i < 11; i++)
            s.Tone(0.05f * i, Key(81), 0.35f, 1 - 0.05f * i, Glass, 0.001f);
        s.Noise(0, 600, 1, 0.15f, 2).LowPass(3200);
    }, loudness: 0.17f);

    /// <summary>Four strides of three horses out of step, repeated as a loop.</summary>
    public static readonly Clip Gallop = new("RaceGallop", 4 * Stride, static s =>
    {
        // The delays are no multiples of the 0.085 between beats, so the hooves of the three
        // horses don't coincide. The first horse is loudest and in the middle, the others are
        // quieter and to the sides.
        foreach ((float delay, float volume, float pan) in new[] { (0f, 1f, 0f), (0.13f, 0.45f, -0.6f), (0.29f, 0.35f, 0.6f) })
        {
            for (int beat = 0; beat < 12; beat++)
            {
                // The integer division gives the stride, the remainder the beat in it. The modulo
                // wraps late beats to the start of the loop, so that it has no gap: for a delay of
                // 0.29, beat 11 falls at 0.29 + 1.32 + 0.17 = 1.78, and so at 0.02.
                float start = (delay + beat / 3 * Stride + beat % 3 * 0.085f) % (4 * Stride);
                // Beats grow stronger within a stride: 0.6, 0.8, then 1 times the horse's volume.
                float force = volume * (0.6f + 0.2f * (beat % 3));
                s.Tone(start, Key(beat % 3 == 1 ? 62 : 57), 0.09f, force, Wood, 0.001f, 0.9f, pan)
                    .Noise(start, 520, 1.2f, 0.06f, 1.2f * force, pan: pan);
            }
        }
        s.LowPass(2200);
    }, loops: true, loudness: 1);

    /// <summary>The camera's shutter, then a rising cheer.</summary>
    public static readonly Clip PhotoFinish = new("RacePhotoFinish", 1.5f, static s => s
        .Tone(0, Key(86), 0.04f, 1, Wood, 0.001f)
        .Noise(0, 1700, 1, 0.04f, 1.5f)
        .Tone(0.09f, Key(81), 0.05f, 0.8f, Wood, 0.001f)
        .Noise(0.09f, 1300, 1, 0.06f, 1.3f)
        .Noise(0.1f, 650, 0.5f, 1.35f, 2.4f, 0.35f, bend: 1.4f)
        .LowPass(2800), loudness: 0.6f);

    public static readonly Clip Fanfare = new("RaceFanfare", 1.5f, static s =>
    {
        (float Start, int Key, float Length)[] notes =
        [
            (0, 69, 0.25f), (0.11f, 74, 0.25f), (0.22f, 78, 0.25f),
            (0.33f, 81, 0.35f), (0.55f, 78, 0.22f), (0.66f, 81, 0.8f),
        ];
        // A second tone, twelve keys lower and at half volume, doubles each note.
        foreach ((float start, int key, float length) in notes)
            s.Tone(start, Key(key), length, 1, Warm, 0.015f).Tone(start, Key(key - 12), length, 0.5f, Warm, 0.015f);
        s.Reverb(0.15f);
    }, loudness: 0.6f);

    // Sound for a win. It plays together with <c>Fanfare</c>, so its melody starts half a second later.
    public static readonly Clip Win = new("RaceWin", 1.6f, static s => Sounds.AddNotes(s, 0.5f, 0.07f, Warm, 62, 66, 69, 74, 78)
        .Noise(0, 620, 0.5f, 1.5f, 1.6f, 0.25f, bend: 1.3f, pan: -0.5f)
        .Noise(0.05f, 1000, 0.4f, 1.4f, 1.2f, 0.3f, bend: 1.2f, pan: 0.5f)
        .LowPass(2800).Reverb(0.2f), loudness: 0.3f);

    /// <summary>
    /// The falling melody starts after 0.6 seconds, and its last note ends at 1.6, within the
    /// clip's length.
    /// </summary>
    public static readonly Clip Lose = new("RaceLose", 1.8f, static s => s
        .Noise(0.5f, 560, 0.25f, 1.2f, 0.7f, 0.2f, bend: 0.55f)
        .Tone(0.6f, Key(69), 0.25f, 0.8f, Warm, 0.02f)
        .Tone(0.8f, Key(66), 0.25f, 0.8f, Warm, 0.02f)
        .Tone(1, Key(62), 0.6f, 1, Warm, 0.02f, bend: 0.94f)
        .LowPass(2200).Reverb(0.15f), loudness: 0.24f);
}
