// Expected payout of the crash games for a player who always cashes out at the same multiplier.
namespace Orvel.Games.Nerve;

public static class FlightReturns
{
    // Expected payouts are calculated for cash-outs from 1.05x up, in steps of 0.01x.
    private const int FirstStop = 105;

    /// <summary>For each board and risk, the expected payout with the worst and the best cash-out multiplier.</summary>
    public static IEnumerable<GameReturn> Of(FlightModel model) =>
        from risk in model.ModelsByRisk.Index()
        from board in risk.Item.Boards.Index()
        let stopCount = Math.Max(1, (int)(100 * board.Item.MaxMultiplier) - FirstStop)
        let stops = Enumerable.Range(FirstStop, stopCount).Select(static hundredths => hundredths / 100f)
        from result in Of(board.Item.FlightData, model.DistributionSampleCount, stops, model.BetAmounts, Gems.Win)
        select result with { Name = $"risk {risk.Index + 1}, {board.Item.MaxMultiplier}x, {result.Name}", Board = board.Index, Risk = risk.Index };

    /// <summary>Worst and best expected payout over all bets and cash-outs, relative to the bet.</summary>
    /// <param name="stops">Cash-out multipliers to compare.</param>
    public static IEnumerable<GameReturn> Of(
        IReadOnlyList<FlightData> ranges, int sampleCount, IEnumerable<float> stops, IReadOnlyList<long> bets, Func<long, float, long> win)
    {
        int[] counts = ranges.CountResults(sampleCount);
        double[] shares =
        [
            .. from stop in stops
               let chance = ranges.Select((range, i) => counts[i] * ShareThatReaches(range, stop)).Sum() / counts.Sum()
               from bet in bets
               select chance * win(bet, stop) / bet,
        ];
        return [new GameReturn("worst stop", shares.Min()), new GameReturn("best stop", shares.Max())];
    }

    private static double ShareThatReaches(FlightData range, float stop)
    {
        if (stop <= range.MinMultiplier)
            return 1;
        if (stop >= range.MaxMultiplier)
            return 0;
        return (range.MaxMultiplier - stop) / (double)(range.MaxMultiplier - range.MinMultiplier);
    }
}
