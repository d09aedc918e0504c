// Calculates the return to player of a road, where each passed lane raises the multiplier.
namespace Orvel.Games.Common.Roads;

public static class RoadReturns
{
    /// <summary>The lowest and highest return for each risk, depending on where the player cashes out.</summary>
    /// <param name="win">How the game rounds wins: <see cref="Gems.Win"/> or <see cref="Gems.WinRounded"/>.</param>
    public static IEnumerable<GameReturn> Of(IReadOnlyList<RoadModel> roads, IReadOnlyList<long> bets, Func<long, float, long> win)
    {
        foreach ((int board, RoadModel road) in roads.Index())
        {
            for (int risk = 0; risk < road.RiskCount; risk++)
            {
                double[] shares = [.. OfEachStop(road.GetLanes(risk), bets, win)];
                string name = $"{road.ChanceItems.Count} steps, risk {risk + 1}";
                yield return new GameReturn($"{name}, worst stop", shares.Min(), board, risk);
                yield return new GameReturn($"{name}, best stop", shares.Max(), board, risk);
            }
        }
    }

    private static IEnumerable<double> OfEachStop(List<LaneModel> lanes, IReadOnlyList<long> bets, Func<long, float, long> win)
    {
        double chance = 1;
        foreach (LaneModel lane in lanes)
        {
            chance *= lane.DealtChance;
            foreach (long bet in bets)
                yield return chance * win(bet, lane.Multiplier) / bet;
        }
    }
}
