// One race, decided before it is shown: the odds, the winner, and each horse's progress over time.
using Orvel.Play.Chance;

namespace Orvel.Games.Table.HorseRace;

public sealed class HorseRace(HorseRaceModel config)
{
    private const float RunnerUpDistance = 0.99f;

    /// <summary>Payout of each horse for a bet of one gem, stake included.</summary>
    public IReadOnlyList<float> HorseOdds { get; private set; } = [];

    /// <summary>Progress of each horse: the share of the track that it has covered, at equal time steps.</summary>
    public IReadOnlyList<float[]> RunPaths { get; private set; } = [];

    /// <summary>Index of the horse that will win, or -1 until <see cref="Create"/> has picked it at random.</summary>
    public int WinnerHorseId { get; private set; } = -1;

    public HorseRace Create()
    {
        if (WinnerHorseId >= 0)
            return this;
        List<HorseModel> field = config.FillField(static kind => Rng.Range(kind.MinHorseNumber, kind.MaxHorseNumber + 1));
        float[] odds = [.. field.Select(static kind => RoundOdd(Rng.Range(kind.MinOdd, kind.MaxOdd)))];
        EnumerableUtils.Shuffle(odds);
        int[] horses = [.. Enumerable.Range(0, odds.Length)];
        HorseOdds = odds;
        WinnerHorseId = new RandomDistribution(horses, GetWeights(odds), config.SingleSampleSize).GetValue();
        RunPaths = [.. horses.Select(horse => GetRunPath(GetDistance(horse), config.NumberOfRunPathParts))];
        return this;
    }

    public static float RoundOdd(float odd) => MathF.Round(odd * 10) / 10;

    /// <summary>Relative chance of each horse to win, inversely proportional to its odds.</summary>
    public static float[] GetWeights(IEnumerable<float> odds) => [.. odds.Select(static odd => 1 / odd)];

    public static float[] GetRunPath(float totalDistance, int count)
    {
        float covered = 0;
        return [.. DivideFloatRandomly(totalDistance, count).Select(piece => covered += piece)];
    }

    /// <summary>Splits a distance into random parts, so that a horse's speed varies during the race.</summary>
    public static float[] DivideFloatRandomly(float number, int count)
    {
        var pieces = new float[count];
        float share = number / count, carry = 0;
        for (int i = 0; i < count; i++)
        {
            pieces[i] = float.Lerp((share + carry) * 0.5f, share + carry - 0.01f, Rng.Value);
            carry = share - pieces[i];
        }
        float rest = number - pieces.Sum();
        for (int i = 0; i < count - 1; i++)
            pieces[i] += rest / count;
        pieces[count == 1 ? 0 : Rng.Range(0, count - 1)] += number - pieces.Sum();
        return pieces;
    }

    private float GetDistance(int horse) => horse == WinnerHorseId
        ? HorseRaceModel.PitchLength
        : float.Lerp(config.SlowerHorseRunningDistance, RunnerUpDistance, Rng.Value);
}
