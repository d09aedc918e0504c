// What hands are worth, how a draw is weighted, and what a table pays back.
using Orvel.Play.Chance;
using static Orvel.Games.Cards.VideoPoker.VideoPokerCombo;

namespace Orvel.Games.Cards.VideoPoker;

/// <summary>What all hands of a round come to.</summary>
public readonly record struct VideoPokerOutcome(long Reward, float Multiplier, bool IsWin);

public static class VideoPokerRules
{
    /// <summary>Any combination is a win; one that is worth no gem gives the bet back.</summary>
    public static VideoPokerOutcome GetOutcome(this VideoPokerRiskModel risk, IEnumerable<IReadOnlyList<int>> hands, long bet)
    {
        VideoPokerCombo[] combos = [.. hands.Select(VideoPokerHandEvaluator.GetCombo)];
        float multiplier = (float)combos.Sum(combo => (decimal)risk.GetMultiplier(combo));
        if (combos.All(static combo => combo == None))
            return new(0, multiplier, IsWin: false);
        return new(Gems.WinOrStake(bet, multiplier), multiplier, IsWin: true);
    }

    /// <summary>Where a draw ends. The weakest combination within reach takes over the weight of all that are out of it.</summary>
    public static (VideoPokerCombo Combo, double Chance)[] GetDrawChances(VideoPokerRiskModel risk, IReadOnlyList<VideoPokerCombo> reachable)
    {
        VideoPokerComboModel[] listed = [.. risk.Combos.Where(entry => reachable.Contains(entry.Type)).OrderBy(static entry => entry.Type)];
        if (listed.Length == 0)
            return [.. reachable.Take(1).Select(static combo => (combo, 1.0))];
        double all = risk.Combos.Sum(static entry => (double)entry.UpgradedProbability);
        double rest = all - listed.Sum(static entry => (double)entry.UpgradedProbability);
        return [.. listed.Select((entry, i) => (entry.Type, (entry.UpgradedProbability + (i == 0 ? rest : 0)) / all))];
    }

    public static double GetDrawWorth(this VideoPokerRiskModel risk, IReadOnlyList<VideoPokerCombo> reachable) =>
        GetDrawChances(risk, reachable).Sum(one => one.Chance * risk.GetMultiplier(one.Combo));

    /// <summary>The most that any way of holding makes of a hand dealt from one deck, in bets.</summary>
    public static double GetBestWorth(this VideoPokerRiskModel risk, VideoPokerCombo dealt) =>
        GetWidestReaches(dealt).Select(reachable => risk.GetDrawWorth(reachable)).Append(risk.GetMultiplier(dealt)).Max();

    /// <summary>For steered cards and a player who holds best. Several hands take cards from each other: two return about 1 point less than this, three about 3.</summary>
    public static IEnumerable<GameReturn> GetReturns(VideoPokerModel model) =>
        from segment in model.Segments
        from board in segment.Boards.Index()
        from risk in board.Item.Risks.Index()
        let cards = DistributorCreation.CountCards(risk.Item.GetDealWeights(), model.DistributionSampleCount)
        let worth = risk.Item.Combos.Select((entry, i) => cards[i] * risk.Item.GetBestWorth(entry.Type)).Sum() / cards.Sum()
        select new GameReturn($"{board.Item.HandCount} at once, risk {risk.Index + 1}, best holds", board.Item.HandCount * worth, board.Index, risk.Index);

    // Only equal ranks lift the weakest end of a draw; a card that is held besides them can only close ways.
    private static IEnumerable<VideoPokerCombo[]> GetWidestReaches(VideoPokerCombo dealt)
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
