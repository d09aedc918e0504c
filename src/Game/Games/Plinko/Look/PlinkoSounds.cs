// How Plinko sounds. The tones of the pegs climb as the chips fall, so that every chip plays a little tune.
using Orvel.Engine.Sound;
using static Orvel.Engine.Sound.Synth;

namespace Orvel.Games.Plinko;

public static class PlinkoSounds
{
    /// <summary>A chip enters the board.</summary>
    public static readonly Clip Drop = new("Drop", 0.24f, static s => s
        .Tone(0, Key(57), 0.06f, 0.7f, Warm, 0.003f, bend: 2)
        .Tone(0.018f, Key(69), 0.2f, 1, Wood, 0.006f)
        .Tone(0.018f, Key(62), 0.16f, 0.5f, Warm, 0.006f), loudness: 0.32f);

    private static readonly Clip[] s_pegs = [.. Enumerable.Range(-5, 12).Select(Sounds.Peg)];

    /// <summary>The tones of a row that lies so far down the board, from 0 to 1.</summary>
    public static IReadOnlyList<Clip> Pegs(float depth)
    {
        int lowest = (int)MathF.Round(depth * (s_pegs.Length - 2));
        return s_pegs[lowest..(lowest + 2)];
    }
}
