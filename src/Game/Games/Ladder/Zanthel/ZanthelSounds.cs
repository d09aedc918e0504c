// Zanthel's sounds: the goat's hooves and bleats, and the boulders.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Ladder.Zanthel;

public static class ZanthelSounds
{
    public static readonly Clip Run = new("ZanthelRun", 0.8f, static s =>
    {
        // Four beats 0.2 seconds apart fill the 0.8 second loop. Each is a knock, alternating
        // between two keys, and a softer, lower one 0.06 seconds later. The last ends at 0.72,
        // before the loop restarts.
        for (int i = 0; i < 4; i++)
            s.Tone(0.01f + 0.2f * i, Key(i % 2 == 0 ? 69 : 66), 0.06f, 1, Wood, 0.002f).Tone(0.07f + 0.2f * i, Key(62), 0.05f, 0.6f, Wood, 0.002f);
        s.LowPass(2400);
    }, loops: true, loudness: 0.57f);

    public static readonly Clip Jump = new("ZanthelJump", 0.35f, static s => s
        .Tone(0, Key(66), 0.22f, 1, Warm, 0.01f, bend: 1.7f)
        .LowPass(2800), loudness: 0.6f);

    // The rumble of boulders, which swells until they roll past the goat.
    public static readonly Clip Rumble = new("ZanthelRumble", 2.4f, static s =>
    {
        // Calculated from the canyon's own roll constants, so the peak of the sound keeps up with
        // the boulders if their speed changes.
        const float Past = Canyon.RollSeconds * Canyon.PassAt;
        s.Noise(0, 340, 1.6f, Past + 0.5f, 1, Past, bend: 2);
        for (int i = 0; i < 9; i++)
        {
            // Runs from 0 at i = 0 through about 0.65 at i = 4 to 0.98 at i = 8, so the knocks
            // crowd together and get louder as the boulders come near.
            float nearer = 1 - MathF.Pow(1 - i / 9f, 1.8f);
            s.Tone(Past * nearer, Key(64), 0.18f, 0.15f + 0.5f * nearer, Wood, 0.003f, bend: 0.7f, pan: i % 2 == 0 ? -0.6f : 0.6f);
        }
        // One side starts 0.088 seconds before Past and the other 0.032, so the rush crosses from
        // side to side.
        foreach (float side in (float[])[-0.7f, 0.7f])
            s.Noise(Past - 0.06f + 0.04f * side, 620, 1.2f, 0.75f, 0.9f, 0.08f, bend: 0.35f, pan: side);
        s.Tone(Past, Key(57), 0.7f, 1.3f, Warm, 0.004f, bend: 0.6f).LowPass(1900).Reverb(0.2f);
    }, loudness: 1);

    public static readonly Clip Passed = new("ZanthelPassed", 0.7f, static s => Sounds
        .AddNotes(s, 0, 0.06f, Glass, 69, 74, 78)
        .LowPass(3400)
        .Reverb(0.15f), loudness: 0.3f);

    public static readonly Clip Happy = new("ZanthelHappy", 0.8f, static s => Bleat(s, 0, 74, 0.4f), loudness: 0.3f);

    public static readonly Clip Crash = new("ZanthelCrash", 1.1f, static s =>
        Bleat(s.Tone(0, Key(57), 0.2f, 0.5f, Wood, 0.002f, bend: 0.7f).Noise(0, 900, 1.3f, 0.25f, 0.7f, bend: 0.4f), 0.25f, 69, -0.7f), loudness: 0.5f);

    public static readonly Clip Tick = new("ZanthelTick", 0.15f, static s => s.Tone(0, Key(81), 0.07f, 1, Wood, 0.002f).LowPass(3000), loudness: 0.4f);

    /// <summary>
    /// Six tones, each overlapping the next and quieter than the last, make the wavering voice. The
    /// slide is in semitones per tone: over five intervals, 0.4 rises by 2 semitones for Happy, and
    /// -0.7 falls by 3.5 for Crash.
    /// </summary>
    private static Synth Bleat(Synth s, float at, int key, float slide)
    {
        for (int i = 0; i < 6; i++)
            s.Tone(at + 0.075f * i, Key(key) * MathF.Pow(2, slide * i / 12), 0.12f, 1 - 0.1f * i, Warm, 0.012f, bend: 0.96f);
        return s.LowPass(2800).Reverb(0.2f);
    }
}
