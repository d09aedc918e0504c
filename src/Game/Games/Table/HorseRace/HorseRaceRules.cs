// Creates the bets on a race, and calculates the return to player.
using Orvel.Play.Chance;

namespace Orvel.Games.Table.HorseRace;

public static class HorseRaceRules
{
    public static BetsWithOption[] CreateBets(IEnumerable<float> odds) =>
        [.. odds.Select(static (odd, horse) => new BetsWithOption(odd, new EqualOptionDetail(horse, name: null)))];

    /// <summary>Return to player for each horse and bet amount: rounding payouts to whole gems favours small bets.</summary>
    public static IEnumerable<double> GetShares(HorseRaceModel model, IReadOnlyList<float> odds)
    {
        int[] counts = RandomDistribution.ComputeCounts(new int[odds.Count], HorseRace.GetWeights(odds), model.SingleSampleSize);
        return CreateBets(odds).SelectMany((option, horse) =>
            model.BetAmounts.Select(bet => (double)option.GetReward(horse, bet) * counts[horse] / counts.Sum() / bet));
    }

    /// <summary>The lowest and the highest return to player that a race can have.</summary>
    public static IEnumerable<GameReturn> GetReturns(HorseRaceModel model)
    {
        List<HorseModel> field = model.FillField(static kind => kind.MaxHorseNumber);
        yield return new GameReturn("shortest odds", GetShares(model, [.. field.Select(static kind => HorseRace.RoundOdd(kind.MinOdd))]).Min());
        yield return new GameReturn("longest odds", GetShares(model, [.. field.Select(static kind => HorseRace.RoundOdd(kind.MaxOdd))]).Max());
    }
}
