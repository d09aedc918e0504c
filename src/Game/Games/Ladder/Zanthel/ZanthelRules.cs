// Calculates each lane's multiplier and pass chance in decimals, because floats cause rounding errors.
namespace Orvel.Games.Ladder.Zanthel;

public static class ZanthelRules
{
    public const int LaneCount = 3;

    /// <summary>The round's multiplier if the goat gets past the next boulders in this lane.</summary>
    /// <param name="current">The round's multiplier so far; 0 before the first boulders.</param>
    public static float Target(float current, ZanthelLaneOptionModel lane) =>
        current == 0 ? lane.Multiplier : (float)((decimal)current + (decimal)lane.AddMultiplier);

    public static int PassPercent(ZanthelModel model, float current, float target) =>
        (int)Math.Min(100, 100 * Math.Min((decimal)(current == 0 ? model.Rtp : current) / (decimal)target, (decimal)model.MaxProbability));

    /// <summary>The average payout of the worst and the best strategy, for each board and risk.</summary>
    public static IEnumerable<GameReturn> Returns(ZanthelModel model)
    {
        foreach ((int board, ZanthelBoardModel risks) in model.Segments.SelectMany(static segment => segment.Boards.Index()))
        {
            foreach ((int risk, ZanthelRiskModel ladder) in risks.ModelsByRisk.Index())
            {
                double[] returns = [.. GetReturnOfEachStop(model, ladder)];
                string name = $"{ladder.ChanceItems.Count} steps, risk {risk + 1}";
                yield return new GameReturn($"{name}, worst way", returns.Min(), board, risk);
                yield return new GameReturn($"{name}, best way", returns.Max(), board, risk);
            }
        }
    }

    private static IEnumerable<double> GetReturnOfEachStop(ZanthelModel model, ZanthelRiskModel ladder)
    {
        List<(float Multiplier, double Chance)> ways = [(0, 1)];
        foreach (ZanthelChanceItemModel step in ladder.ChanceItems)
        {
            ways = [.. from way in ways
                       from lane in step.LaneOptions.Take(LaneCount)
                       let target = Target(way.Multiplier, lane)
                       select (target, way.Chance * PassPercent(model, way.Multiplier, target) / 100)];
            foreach ((float multiplier, double chance) in ways)
                foreach (long bet in model.Bets)
                    yield return chance * Gems.WinRounded(bet, multiplier) / bet;
        }
    }
}
