// What a guess at the next card is worth, how often it passes, and what that pays back.
using Orvel.Games.Common.Cards;
using static Orvel.Games.Cards.HiLo.HiloMachine;

namespace Orvel.Games.Cards.HiLo;

/// <summary>The guesses at one card.</summary>
/// <param name="FittingCardsCount">Of a full deck: the strictly lower ones, the strictly higher ones, or the three of its rank.</param>
/// <param name="Multipliers">What the stake has reached in all if the guess is right.</param>
public sealed record HiloBetModel(IReadOnlyDictionary<BetType, int> FittingCardsCount, IReadOnlyDictionary<BetType, float> Multipliers)
{
    private bool IsAce => FittingCardsCount[BetType.LowerOrSame] <= 0;
    private bool IsKing => FittingCardsCount[BetType.HigherOrSame] <= 0;

    public int Rank => FittingCardsCount[BetType.Lower] / CardUtils.SuitCount + 1;

    /// <summary>The guess of the left button. Neither button offers one that can't be right, or can't be wrong.</summary>
    public BetType Low => IsAce ? BetType.LowerSame : IsKing ? BetType.Lower : BetType.LowerOrSame;

    public BetType High => IsKing ? BetType.HigherSame : IsAce ? BetType.Higher : BetType.HigherOrSame;
}

public static class HiloRules
{
    private const int OthersOfARank = CardUtils.SuitCount - 1;

    /// <summary>5 to 9: neither guess at one of them is a long shot.</summary>
    public static IReadOnlyList<int> MiddleCardIds { get; } = [.. CardUtils.Ids.Where(static id => CardUtils.CalculateRank(id) is >= 5 and <= 9)];

    /// <param name="previousMultiplier">0 before the first right guess.</param>
    public static HiloBetModel CalculateBet(int cardId, float factor, float previousMultiplier)
    {
        int lower = CardUtils.SuitCount * (CardUtils.CalculateRank(cardId) - 1);
        int higher = CardUtils.TotalCardCount - CardUtils.SuitCount - lower;
        (BetType Guess, int Fitting, int Winning)[] guesses =
        [
            (BetType.LowerOrSame, lower, lower + OthersOfARank), (BetType.LowerSame, OthersOfARank, OthersOfARank), (BetType.Lower, lower, lower),
            (BetType.HigherOrSame, higher, higher + OthersOfARank), (BetType.HigherSame, OthersOfARank, OthersOfARank), (BetType.Higher, higher, higher),
        ];
        float reached = previousMultiplier > 0 ? previousMultiplier : 1;
        return new HiloBetModel(
            guesses.ToDictionary(static one => one.Guess, static one => one.Fitting),
            guesses.ToDictionary(static one => one.Guess, one => (float)CardUtils.TotalCardCount / one.Winning * factor * reached));
    }

    public static bool Fits(BetType betType, int next, int shown) => betType switch
    {
        BetType.LowerOrSame => !CardUtils.IsHigherRank(next, shown),
        BetType.HigherOrSame => !CardUtils.IsLowerRank(next, shown),
        BetType.LowerSame or BetType.HigherSame => CardUtils.IsSameRank(next, shown),
        BetType.Lower => CardUtils.IsLowerRank(next, shown),
        BetType.Higher => CardUtils.IsHigherRank(next, shown),
        _ => throw new ArgumentOutOfRangeException(nameof(betType), betType, null),
    };

    /// <summary>In how many of a hundred draws a guess passes that leads from one multiplier to another.</summary>
    public static int PassPercent(HiloModel model, float lastMultiplier, float targetMultiplier)
    {
        float chance = (lastMultiplier > 0 ? lastMultiplier : model.Rtp) / targetMultiplier;
        return (int)MathF.Floor(100 * (chance < model.MaxProbability ? chance : model.MaxProbability));
    }

    /// <summary>For one guess at any card on either side, and for a player who goes on with the likelier side.</summary>
    public static IEnumerable<GameReturn> GetReturns(HiloModel model)
    {
        foreach ((int index, HiloBoardModel board) in model.Segments.SelectMany(static segment => segment.Boards.Index()))
        {
            foreach ((int risk, HiloRiskModel one) in board.Risks.Index())
            {
                double[] shares = [.. OfEachStop(model, one.MultiplierFactor, board.CardCount)];
                double[] single = [.. OfEachFirstGuess(model, one.MultiplierFactor)];
                string name = $"{board.CardCount} guesses, risk {risk + 1}";
                yield return new GameReturn($"{name}, worst stop", shares.Min(), index, risk);
                yield return new GameReturn($"{name}, best stop", shares.Max(), index, risk);
                yield return new GameReturn($"{name}, worst single guess", single.Min(), index, risk);
                yield return new GameReturn($"{name}, best single guess", single.Max(), index, risk);
            }
        }
    }

    // The first card is seen before the stake is spent, so each counts by itself.
    private static IEnumerable<double> OfEachFirstGuess(HiloModel model, float factor) =>
        from shown in CardUtils.Ids.Take(CardUtils.SuitCardCount)
        let bet = CalculateBet(shown, factor, 0)
        from multiplier in new[] { bet.Multipliers[bet.Low], bet.Multipliers[bet.High] }
        from stake in model.Bets
        select PassPercent(model, 0, multiplier) / 100.0 * Gems.Win(stake, multiplier) / stake;

    // For each rank on show: how likely a round gets there, and that times its multiplier. The ids of the first suit stand for the ranks.
    private static IEnumerable<double> OfEachStop(HiloModel model, float factor, int guesses)
    {
        int[] ranks = [.. CardUtils.Ids.Take(CardUtils.SuitCardCount)];
        (double Chance, double Worth)[] now = [.. ranks.Select(_ => (1.0 / ranks.Length, 1.0 / ranks.Length))];
        for (int step = 0; step < guesses; step++)
        {
            var next = new (double Chance, double Worth)[ranks.Length];
            foreach (int shown in ranks)
            {
                HiloBetModel bet = CalculateBet(shown, factor, 0);
                BetType guess = bet.Rank <= 7 ? bet.High : bet.Low;
                int[] fitting = Array.FindAll(ranks, rank => Fits(guess, rank, shown));
                double toEach = PassPercent(model, step == 0 ? 0 : 1, bet.Multipliers[guess]) / 100.0 / fitting.Length;
                foreach (int rank in fitting)
                    next[rank] = (next[rank].Chance + now[shown].Chance * toEach, next[rank].Worth + now[shown].Worth * toEach * bet.Multipliers[guess]);
            }
            now = next;
            // Being cut to whole gems costs a win half a gem on average.
            foreach (long stake in model.Bets)
                yield return now.Sum(one => one.Worth - one.Chance * 0.5 / stake);
        }
    }
}
