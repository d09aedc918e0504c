// Prints scratch cards that match a predetermined result, and calculates the return to player.
using Orvel.Play.Chance;

namespace Orvel.Games.Quick.Scratch;

/// <param name="Item">The predetermined result, which alone decides the payout.</param>
/// <param name="Values">Multipliers under the foil, row by row.</param>
public sealed record ScratchTicket(ScratchCardModel Kind, ScratchCardItemModel Item, IReadOnlyList<float> Values, string? SkinKey);

public static class ScratchRules
{
    /// <summary>Fills a card so that only the predetermined prize, if any, appears often enough to win.</summary>
    public static ScratchTicket Print(ScratchCardModel kind, ScratchCardItemModel item)
    {
        List<float> values = [.. Enumerable.Repeat(item.Multiplier, item.IsWinning ? kind.WinningItemCount : 0)];
        FillRemainingRandom(values, kind.Prizes, kind.ItemCount, kind.WinningItemCount);
        string? skin = kind.SkinRemoteAssetKeys is { Count: > 0 } skins ? EnumerableUtils.PickRandom(skins) : null;
        return new ScratchTicket(kind, item, values, skin);
    }

    /// <summary>Fills the rest of a card with values that can't win, then shuffles the whole card.</summary>
    public static void FillRemainingRandom(List<float> result, IReadOnlyList<float> candidates, int itemCount, int winningItemCount)
    {
        List<float> pool = [.. candidates.Except(result).SelectMany(value => Enumerable.Repeat(value, winningItemCount - 1))];
        int remaining = itemCount - result.Count;
        if (pool.Count < remaining)
            Log.Warning("Not enough unique items to fill the card without breaking max unique item count constraint. Filling with random values.");
        // Fill the remaining cells with invented amounts, each printed too few times to win. Keep them at least 1 apart:
        // two that round to the same number of gems would make a lost card look like a won one.
        float max = candidates.Max();
        float step = Math.Max(1, max - candidates.Min() / Math.Max(1, candidates.Count - 1));
        for (int i = 1; pool.Count < remaining; i++)
            pool.AddRange(Enumerable.Repeat(max + step * i, winningItemCount - 1));
        EnumerableUtils.Shuffle<float>(list: pool);
        result.AddRange(pool.Take(remaining));
        EnumerableUtils.Shuffle<float>(list: result);
    }

    /// <summary>Gems are whole: a prize that would round down to 0 returns the bet instead.</summary>
    public static long GetWin(long bet, float multiplier) => multiplier <= 0 ? 0 : Gems.WinOrStake(bet, multiplier);

    /// <summary>Expected payouts with the bet that loses most when wins are rounded to whole gems.</summary>
    public static IEnumerable<GameReturn> GetReturns(ScratchModel model) =>
        from segment in model.Segments
        from risk in segment.Risks.Index()
        from card in risk.Item.Cards.Index()
        select new GameReturn(
            $"{card.Item.ItemCount} fields, risk {risk.Index}, from {segment.MinPlayCount} plays",
            model.BetAmounts.Min(bet => GetReturn(card.Item, bet)), card.Index, risk.Index);

    private static double GetReturn(ScratchCardModel kind, long bet)
    {
        int[] odds = DistributorCreation.CountResults(kind.Probabilities, kind.SampleCount);
        return kind.Items.Zip(odds, (item, count) => (double)count * GetWin(bet, item.Multiplier)).Sum() / odds.Sum() / bet;
    }
}
