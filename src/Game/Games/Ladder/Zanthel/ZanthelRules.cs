// What a lane brings and how likely it is passed. In decimals, so that 0.96 over 1.2 is 80 percent and not 79.
namespace Orvel.Games.Ladder.Zanthel;

public static class ZanthelRules
{
    public const int LaneCount = 3;

    /// <param name="current">0 before the first step is passed.</param>
    public static float Target(float current, ZanthelLaneOptionModel lane) => current == 0 ? lane.Multiplier : (float)((decimal)current + (decimal)lane.AddMultiplier);

    public static int PassPercent(ZanthelModel model, float current, float target) =>
        (int)Math.Min(100, 100 * Math.Min((decimal)(current == 0 ? model.Rtp : current) / (decimal)target, (decimal)model.MaxProbability));

    /// <summary>Chances are cut to whole percents, so the way matters a little: each ladder tells its worst and its best.</summary>
    public static IEnumerable<GameReturn> Returns(ZanthelModel model)
    {
        foreach ((int board, ZanthelBoardModel risks) in model.Segments.SelectMany(static segment => segment.Boards.Index()))
        {
            foreach ((int risk, ZanthelRiskModel ladder) in risks.ModelsByRisk.Index())
            {
                double[] shares = [.. OfEachStop(model, ladder)];
                string name = $"{ladder.ChanceItems.Count} steps, risk {risk + 1}";
                yield return new GameReturn($"{name}, worst way", shares.Min(), board, risk);
                yield return new GameReturn($"{name}, best way", shares.Max(), board, risk);
            }
        }
    }

    private static IEnumerable<double> OfEachStop(ZanthelModel model, ZanthelRiskModel ladder)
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
