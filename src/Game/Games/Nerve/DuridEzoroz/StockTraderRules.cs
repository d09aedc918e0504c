// Payouts of Durid Ezoroz: the stake's value at each point of the chart.
namespace Orvel.Games.Nerve.DuridEzoroz;

public static class StockTraderRules
{
    private const int SampleCharts = 3000, EarlyPoint = 2;

    /// <summary>The multiplier for a price change: 1 at 0 %, and 0 from -100 % down.</summary>
    public static float GetMultiplier(float percent) => Math.Max(0, (percent + 100) / 100);

    public static long GetReward(long bet, float percent) => Gems.Win(bet, GetMultiplier(percent));

    /// <summary>Expected payouts of a player who sells right after the start, estimated from random charts.</summary>
    public static IEnumerable<GameReturn> GetReturns(StockTraderModel model) =>
        from segment in model.Segments
        from board in segment.Boards.Index()
        from risk in board.Item.Risks.Index()
        select new GameReturn($"{risk.Item.MaxMultiplier} %, risk {risk.Index + 1}, sold early", GetEarlyReturn(model, risk.Item), board.Index, risk.Index);

    // Expected payout of an early sale, for the lowest bet: rounding costs it the most.
    private static double GetEarlyReturn(StockTraderModel model, StockTraderRiskModel risk)
    {
        return Enumerable.Range(0, SampleCharts).Average(_ => GetReward(model.Bets[0], DrawEarlyPercent())) / model.Bets[0];

        float DrawEarlyPercent() => RawChartData.Draw(model, risk).Points.Take(EarlyPoint + 1).Last().Y / model.Scale;
    }
}
