// The tones of the pegs: they climb as the chips fall, so that every chip plays a little tune.
using Orvel.Engine.Sound;

namespace Orvel.Games.Plinko;

public static class PlinkoSounds
{
    private static readonly Clip[] s_pegs = [.. Enumerable.Range(-5, 12).Select(Sounds.Peg)];

    /// <summary>The tones of a row that lies so far down the board, from 0 to 1.</summary>
    public static IReadOnlyList<Clip> Pegs(float depth)
    {
        int lowest = (int)MathF.Round(depth * (s_pegs.Length - 2));
        return s_pegs[lowest..(lowest + 2)];
    }
}
