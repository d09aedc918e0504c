// Sounds of Plinko, where lower pegs have higher tones.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Plinko;

public static class PlinkoSounds
{
    public static readonly Clip Drop = new("Drop", 0.24f, static s => s
        .Tone(0, Key(57), 0.06f, 0.7f, Warm, 0.003f, bend: 2)
        .Tone(0.018f, Key(69), 0.2f, 1, Wood, 0.006f)
        .Tone(0.018f, Key(62), 0.16f, 0.5f, Warm, 0.006f), loudness: 0.32f);

    /// <summary>Start of the shield booster: a swelling whoosh, then bells as the shields appear.</summary>
    public static readonly Clip ShieldsCome = new("ShieldsCome", 1.8f, static s => Sounds.AddNotes(s, 0.55f, 0.09f, Glass, 69, 74, 78, 81, 86)
        .Noise(0, 400, 0.6f, 0.6f, 0.7f, 0.35f, bend: 3)
        .Tone(0, Key(62), 1.2f, 0.6f, Warm, 0.25f)
        .LowPass(4000)
        .Reverb(0.25f), loudness: 0.34f);

    public static readonly Clip ShieldSnap = new("ShieldSnap", 0.8f, static s => s
        .Tone(0, Key(57), 0.18f, 1, Warm, 0.001f, bend: 0.8f)
        .Noise(0, 1800, 1, 0.03f, 0.9f)
        .Tone(0.01f, Key(74), 0.6f, 0.7f, Glass)
        .Tone(0.01f, Key(81), 0.5f, 0.5f, Glass)
        .LowPass(4000)
        .Reverb(0.18f), loudness: 0.42f);

    public static readonly Clip GateOpens = new("GateOpens", 1.1f, static s => Sounds.AddNotes(s, 0.3f, 0.05f, Glass, 74, 81, 86)
        .Tone(0, Key(57), 0.4f, 0.9f, Warm, 0.05f, bend: 2)
        .Reverb(0.22f), loudness: 0.34f);

    /// <summary>Starts at a low pitch, because MultiplyGate raises the pitch with each chip.</summary>
    public static readonly Clip GatePing = new("GatePing", 0.4f, static s => s
        .Tone(0, Key(74), 0.2f, 0.8f, Glass)
        .Tone(0.045f, Key(81), 0.3f, 1, Glass), loudness: 0.18f);

    /// <summary>Rising notes while the jackpot booster's crown jumps to its slot, then a chord.</summary>
    public static readonly Clip Jackpot = new("Jackpot", 2.4f, static s => Sounds.AddNotes(s, 0, 0.1f, Wood, 62, 66, 69, 74, 78, 81, 86)
        .Tone(0.85f, Key(62), 1.3f, 0.8f, Warm, 0.004f)
        .Tone(0.85f, Key(69), 1.3f, 0.6f, Warm, 0.01f, pan: -0.4f)
        .Tone(0.85f, Key(78), 1.3f, 0.6f, Glass, 0.01f, pan: 0.4f)
        .Tone(0.85f, Key(86), 1.1f, 0.4f, Glass, 0.01f)
        .Reverb(0.25f, 0.9f), loudness: 0.45f);

    public static readonly Clip FreeBalls = new("FreeBalls", 1.3f, static s => Sounds.AddNotes(s, 0, 0.06f, Wood, 62, 69, 66, 74, 69, 78, 74, 81, 78, 86)
        .Reverb(0.2f), loudness: 0.36f);

    public static readonly Clip BoosterEnds = new("BoosterEnds", 0.7f, static s => Sounds.AddNotes(s, 0, 0.08f, Wood, 78, 74, 69)
        .Reverb(0.15f), loudness: 0.2f);

    private static readonly Clip[] s_pegs = [.. Enumerable.Range(-5, 12).Select(Sounds.Peg)];

    /// <summary>Tones for a row of pegs, with depth from 0 (top) to 1 (bottom).</summary>
    public static IReadOnlyList<Clip> Pegs(float depth)
    {
        int lowest = (int)MathF.Round(depth * (s_pegs.Length - 2));
        return s_pegs[lowest..(lowest + 2)];
    }
}
