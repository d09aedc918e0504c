// What is printed on a card whose outcome is drawn, and what a kind of card pays back.
using Orvel.Play.Chance;

namespace Orvel.Games.Quick.Scratch;

/// <summary>One card as it is printed.</summary>
/// <param name="Item">It alone decides what is paid.</param>
/// <param name="Values">The multipliers under the foil, row by row from the top left.</param>
public sealed record ScratchTicket(ScratchCardModel Kind, ScratchCardItemModel Item, IReadOnlyList<float> Values, string? SkinKey);

public static class ScratchRules
{
    /// <summary>A won card shows its prize just often enough to win; no other value comes that often.</summary>
    public static ScratchTicket Print(ScratchCardModel kind, ScratchCardItemModel item)
    {
        List<float> values = [.. Enumerable.Repeat(item.Multiplier, item.IsWinning ? kind.WinningItemCount : 0)];
        FillRemainingRandom(values, kind.Prizes, kind.ItemCount, kind.WinningItemCount);
        return new ScratchTicket(kind, item, values, kind.SkinRemoteAssetKeys is { Count: > 0 } skins ? EnumerableUtils.PickRandom(skins) : null);
    }

    /// <summary>Fills a card up with values that don't win, and shuffles it.</summary>
    public static void FillRemainingRandom(List<float> result, IReadOnlyList<float> candidates, int itemCount, int winningItemCount)
    {
        List<float> pool = [.. candidates.Except(result).SelectMany(value => Enumerable.Repeat(value, winningItemCount - 1))];
        int remaining = itemCount - result.Count;
        if (pool.Count < remaining)
            Log.Warning("Not enough unique items to fill the card without breaking max unique item count constraint. Filling with random values.");
        // Beyond the dearest prize, and so far apart that no two are printed as the same amount: a lost card would look like a won one.
        float max = candidates.Max(), step = Math.Max(1, max - candidates.Min() / Math.Max(1, candidates.Count - 1));
        for (int beyond = 1; pool.Count < remaining; beyond++)
            pool.AddRange(Enumerable.Repeat(max + step * beyond, winningItemCount - 1));
        EnumerableUtils.Shuffle<float>(list: pool);
        result.AddRange(pool.Take(remaining));
        EnumerableUtils.Shuffle<float>(list: result);
    }

    /// <summary>A prize too small for one gem gives the bet back.</summary>
    public static long GetWin(long bet, float multiplier) => multiplier <= 0 ? 0 : Gems.WinOrStake(bet, multiplier);

    /// <summary>Wins are cut to whole gems, so each kind tells the return of its worst bet.</summary>
    public static IEnumerable<GameReturn> GetReturns(ScratchModel model) =>
        from segment in model.Segments
        from risk in segment.Risks.Index()
        from card in risk.Item.Cards.Index()
        select new GameReturn($"{card.Item.ItemCount} fields, risk {risk.Index}, from {segment.MinPlayCount} plays", model.BetAmounts.Min(bet => GetReturn(card.Item, bet)), card.Index, risk.Index);

    private static double GetReturn(ScratchCardModel kind, long bet)
    {
        int[] cards = DistributorCreation.CountCards(kind.Probabilities, kind.SampleCount);
        return kind.Items.Zip(cards, (item, count) => (double)count * GetWin(bet, item.Multiplier)).Sum() / cards.Sum() / bet;
    }
}
