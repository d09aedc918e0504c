// The maths of Video Poker: payouts, the chances of a draw, and the game's return to player.
using Orvel.Play.Chance;
using static Orvel.Games.Cards.VideoPoker.VideoPokerCombo;

namespace Orvel.Games.Cards.VideoPoker;

/// <summary>The combined result of all hands in a round.</summary>
public readonly record struct VideoPokerOutcome(long Reward, float Multiplier, bool IsWin);

public static class VideoPokerRules
{
    public static VideoPokerOutcome GetOutcome(this VideoPokerRiskModel risk, IEnumerable<IReadOnlyList<int>> hands, long bet)
    {
        VideoPokerCombo[] combos = [.. hands.Select(VideoPokerHandEvaluator.GetCombo)];
        float multiplier = (float)combos.Sum(combo => (decimal)risk.GetMultiplier(combo));
        if (combos.All(static combo => combo == None))
            return new(0, multiplier, IsWin: false);
        return new(Gems.WinOrStake(bet, multiplier), multiplier, IsWin: true);
    }

    /// <summary>Chances of impossible combinations go to the weakest that the held cards allow, to total 100 %.</summary>
    public static (VideoPokerCombo Combo, double Chance)[] GetDrawChances(VideoPokerRiskModel risk, IReadOnlyList<VideoPokerCombo> reachable)
    {
        VideoPokerComboModel[] listed = [.. risk.Combos.Where(entry => reachable.Contains(entry.Type)).OrderBy(static entry => entry.Type)];
        if (listed.Length == 0)
            return [.. reachable.Take(1).Select(static combo => (combo, 1.0))];
        double all = risk.Combos.Sum(static entry => (double)entry.UpgradedProbability);
        double rest = all - listed.Sum(static entry => (double)entry.UpgradedProbability);
        return [.. listed.Select((entry, i) => (entry.Type, (entry.UpgradedProbability + (i == 0 ? rest : 0)) / all))];
    }

    public static double GetExpectedDrawPayout(this VideoPokerRiskModel risk, IReadOnlyList<VideoPokerCombo> reachable) =>
        GetDrawChances(risk, reachable).Sum(result => result.Chance * risk.GetMultiplier(result.Combo));

    /// <summary>Average payout, in bets, if the player always keeps the cards with the best prospects.</summary>
    public static double GetBestExpectedPayout(this VideoPokerRiskModel risk, VideoPokerCombo dealt) =>
        GetReachableSets(dealt).Select(reachable => risk.GetExpectedDrawPayout(reachable)).Append(risk.GetMultiplier(dealt)).Max();

    /// <summary>Return to player as if each hand had its own deck. Hands that share one really return 1 to 3 points less.</summary>
    public static IEnumerable<GameReturn> GetReturns(VideoPokerModel model) =>
        from segment in model.Segments
        from board in segment.Boards.Index()
        from risk in board.Item.Risks.Index()
        let counts = DistributorCreation.CountResults(risk.Item.GetDealWeights(), model.DistributionSampleCount)
        let worth = risk.Item.Combos.Select((entry, i) => counts[i] * risk.Item.GetBestExpectedPayout(entry.Type)).Sum() / counts.Sum()
        select new GameReturn($"{board.Item.HandCount} at once, risk {risk.Index + 1}, best holds", board.Item.HandCount * worth, board.Index, risk.Index);

    // For each sensible choice of cards to hold, the combinations that the draw can lead to.
    // Only holding equal ranks rules out weak results; any other held card can only rule out better ones.
    private static IEnumerable<VideoPokerCombo[]> GetReachableSets(VideoPokerCombo dealt)
    {
        yield return Enum.GetValues<VideoPokerCombo>();
        if (dealt is Pair or TwoPair or ThreeOfAKind or FullHouse or FourOfAKind)
            yield return [Pair, TwoPair, ThreeOfAKind, FullHouse, FourOfAKind];
        if (dealt is TwoPair or FullHouse)
            yield return [TwoPair, FullHouse];
        if (dealt is ThreeOfAKind or FullHouse or FourOfAKind)
            yield return [ThreeOfAKind, FullHouse, FourOfAKind];
    }
}
