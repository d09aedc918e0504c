// What a point of the chart is worth, and what a board pays back.
namespace Orvel.Games.Nerve.DuridEzoroz;

public static class StockTraderRules
{
    private const int SampleCharts = 3000, EarlyPoint = 2;

    /// <summary>Nothing is left from -100 % down.</summary>
    public static float GetMultiplier(float percent) => Math.Max(0, (percent + 100) / 100);

    public static long GetReward(long bet, float percent) => Gems.Win(bet, GetMultiplier(percent));

    /// <summary>
    /// A chart has no deck to count, so these are sampled. Every chart opens a little lower and sinks on average. That no way of selling
    /// does better is kept by the tests' simulation.
    /// </summary>
    public static IEnumerable<GameReturn> GetReturns(StockTraderModel model) =>
        from segment in model.Segments
        from board in segment.Boards.Index()
        from risk in board.Item.Risks.Index()
        select new GameReturn($"{risk.Item.MaxMultiplier} %, risk {risk.Index + 1}, sold early", GetEarlyReturn(model, risk.Item), board.Index, risk.Index);

    // On the lowest bet, which loses the most by being cut to whole gems.
    private static double GetEarlyReturn(StockTraderModel model, StockTraderRiskModel risk) =>
        Enumerable.Range(0, SampleCharts).Average(_ => GetReward(model.Bets[0], RawChartData.Draw(model, risk).Points.Take(EarlyPoint + 1).Last().Y / model.Scale)) / model.Bets[0];
}
