// The maths of Hi-Lo: multiplier and chance of each guess, and the game's return to player.
using Orvel.Games.Common.Cards;
using static Orvel.Games.Cards.HiLo.HiloMachine;

namespace Orvel.Games.Cards.HiLo;

/// <summary>The possible guesses on one card, with their chances and payouts.</summary>
/// <param name="FittingCardsCount">Used only to find the card's rank: despite their name, "OrSame" guesses don't count equal cards.</param>
/// <param name="Multipliers">The round's total multiplier if the guess is right.</param>
public sealed record HiloBetModel(IReadOnlyDictionary<BetType, int> FittingCardsCount, IReadOnlyDictionary<BetType, float> Multipliers)
{
    public int Rank => FittingCardsCount[BetType.Lower] / CardUtils.SuitCount + 1;

    /// <summary>The guess on the left button, which must never be certain to win.</summary>
    public BetType Low => Rank switch
    {
        CardUtils.MinRank => BetType.LowerSame,
        CardUtils.MaxRank => BetType.Lower,
        _ => BetType.LowerOrSame,
    };

    public BetType High => Rank switch
    {
        CardUtils.MinRank => BetType.Higher,
        CardUtils.MaxRank => BetType.HigherSame,
        _ => BetType.HigherOrSame,
    };
}

public static class HiloRules
{
    private const int OthersOfARank = CardUtils.SuitCount - 1;

    /// <summary>Cards from 5 to 9, on which both "lower" and "higher" have a fair chance.</summary>
    public static IReadOnlyList<int> MiddleCardIds { get; } = [.. CardUtils.Ids.Where(static id => CardUtils.CalculateRank(id) is >= 5 and <= 9)];

    /// <param name="factor">Multiplies every guess's payout; taken from the risk level's <see cref="HiloRiskModel.MultiplierFactor"/>.</param>
    /// <param name="previousMultiplier">The round's multiplier so far; 0 before the first right guess.</param>
    public static HiloBetModel CalculateBet(int cardId, float factor, float previousMultiplier)
    {
        int lower = CardUtils.SuitCount * (CardUtils.CalculateRank(cardId) - 1);
        int higher = CardUtils.TotalCardCount - CardUtils.SuitCount - lower;
        (BetType Guess, int Fitting, int Winning)[] guesses =
        [
            (BetType.LowerOrSame, lower, lower + OthersOfARank),
            (BetType.LowerSame, OthersOfARank, OthersOfARank),
            (BetType.Lower, lower, lower),
            (BetType.HigherOrSame, higher, higher + OthersOfARank),
            (BetType.HigherSame, OthersOfARank, OthersOfARank),
            (BetType.Higher, higher, higher),
        ];
        float reached = previousMultiplier > 0 ? previousMultiplier : 1;
        return new HiloBetModel(
            guesses.ToDictionary(static entry => entry.Guess, static entry => entry.Fitting),
            guesses.ToDictionary(static entry => entry.Guess, entry => (float)CardUtils.TotalCardCount / entry.Winning * factor * reached));
    }

    public static bool Fits(BetType betType, int next, int shown) => betType switch
    {
        BetType.LowerOrSame => !CardUtils.IsHigherRank(next, shown),
        BetType.HigherOrSame => !CardUtils.IsLowerRank(next, shown),
        BetType.LowerSame or BetType.HigherSame => CardUtils.IsSameRank(next, shown),
        BetType.Lower => CardUtils.IsLowerRank(next, shown),
        BetType.Higher => CardUtils.IsHigherRank(next, shown),
        _ => throw new ArgumentOutOfRangeException(nameof(betType), betType, message: null),
    };

    /// <summary>Chance in percent that a guess wins; the next card is chosen to fit the result.</summary>
    /// <param name="lastMultiplier">The round's multiplier before this guess; 0 before the round's first one.</param>
    /// <param name="targetMultiplier">The round's multiplier if this guess is right.</param>
    public static int PassPercent(HiloModel model, float lastMultiplier, float targetMultiplier)
    {
        // The house earns only on a round's first guess, whose chance is reduced by `Rtp`. Later guesses are fair.
        float chance = (lastMultiplier > 0 ? lastMultiplier : model.Rtp) / targetMultiplier;
        return (int)MathF.Floor(100 * (chance < model.MaxProbability ? chance : model.MaxProbability));
    }

    /// <summary>Return to player of the worst and the best way to play.</summary>
    public static IEnumerable<GameReturn> GetReturns(HiloModel model)
    {
        foreach ((int boardIndex, HiloBoardModel board) in model.Segments.SelectMany(static segment => segment.Boards.Index()))
        {
            foreach ((int riskIndex, HiloRiskModel risk) in board.Risks.Index())
            {
                double[] stops = [.. GetReturnsByStop(model, risk.MultiplierFactor, board.CardCount)];
                double[] single = [.. GetReturnsOfFirstGuesses(model, risk.MultiplierFactor)];
                string name = $"{board.CardCount} guesses, risk {riskIndex + 1}";
                yield return new GameReturn($"{name}, worst stop", stops.Min(), boardIndex, riskIndex);
                yield return new GameReturn($"{name}, best stop", stops.Max(), boardIndex, riskIndex);
                yield return new GameReturn($"{name}, worst single guess", single.Min(), boardIndex, riskIndex);
                yield return new GameReturn($"{name}, best single guess", single.Max(), boardIndex, riskIndex);
            }
        }
    }

    // Return of each first guess with each bet: players see the card before they bet, so every single guess must be fair.
    private static IEnumerable<double> GetReturnsOfFirstGuesses(HiloModel model, float factor) =>
        from shown in CardUtils.Ids.Take(CardUtils.SuitCardCount)
        let bet = CalculateBet(shown, factor, 0)
        from multiplier in new[] { bet.Multipliers[bet.Low], bet.Multipliers[bet.High] }
        from stake in model.Bets
        select PassPercent(model, 0, multiplier) / 100.0 * Gems.Win(stake, multiplier) / stake;

    // Expected payout per gem bet, if the player always makes the likelier guess and collects after one, after two, and so on.
    private static IEnumerable<double> GetReturnsByStop(HiloModel model, float factor, int guesses)
    {
        int[] ranks = [.. CardUtils.Ids.Take(CardUtils.SuitCardCount)];
        // Chance to reach each card rank, and that chance times the multiplier earned by then.
        (double Chance, double Worth)[] now = [.. ranks.Select(_ => (1.0 / ranks.Length, 1.0 / ranks.Length))];
        for (int step = 0; step < guesses; step++)
        {
            var next = new (double Chance, double Worth)[ranks.Length];
            foreach (int shown in ranks)
            {
                HiloBetModel bet = CalculateBet(shown, factor, 0);
                BetType guess = bet.Rank <= 7 ? bet.High : bet.Low;
                int[] fitting = Array.FindAll(ranks, rank => Fits(guess, rank, shown));
                double chanceOfEach = PassPercent(model, step == 0 ? 0 : 1, bet.Multipliers[guess]) / 100.0 / fitting.Length;
                foreach (int rank in fitting)
                {
                    next[rank].Chance += now[shown].Chance * chanceOfEach;
                    next[rank].Worth += now[shown].Worth * chanceOfEach * bet.Multipliers[guess];
                }
            }
            now = next;
            // Wins are rounded down to whole gems, which costs the player half a gem on average.
            foreach (long stake in model.Bets)
                yield return now.Sum(state => state.Worth - state.Chance * 0.5 / stake);
        }
    }
}
