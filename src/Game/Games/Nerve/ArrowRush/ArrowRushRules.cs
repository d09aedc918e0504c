// Payouts of Arrow Rush, with and without a booster.
using Orvel.Play.Chance;

namespace Orvel.Games.Nerve.ArrowRush;

/// <summary>Changes the multipliers on the target while a booster runs.</summary>
public interface IMultiplierModifier
{
    float Apply(float multiplier);
}

public sealed class NoModifier : IMultiplierModifier
{
    public static readonly NoModifier Instance = new();

    public float Apply(float multiplier) => multiplier;
}

public sealed class MinMultiplierModifier(float min) : IMultiplierModifier
{
    public float Apply(float multiplier) => Math.Max(min, multiplier);
}

public static class ArrowRushRules
{
    public static readonly MinMultiplierModifier NoLossModifier = new(1);

    /// <summary>Number of gems shown flying to the balance after a hit; it's not the amount won.</summary>
    public static int GetEffectCount(float multiplier) => (int)Math.Clamp(MathF.Ceiling(multiplier / 100), 1, 10);

    public static IEnumerable<GameReturn> GetReturns(ArrowRushModel model) =>
        from segment in model.Segments
        from board in segment.Boards.Index()
        from risk in board.Item.Risks.Index()
        let name = $"{risk.Item.Rings.Count} rings, risk {risk.Index + 1}, from {segment.MinPlayCount} plays"
        select new GameReturn(name, model.Bets.Min(bet => GetReturn(risk.Item, bet, NoModifier.Instance)), board.Index, risk.Index);

    /// <summary>Expected payout as a share of the bet, with each win rounded down to whole gems.</summary>
    public static double GetReturn(RiskModel risk, long bet, IMultiplierModifier modifier)
    {
        int[] counts = DistributorCreation.CountResults(risk.Weights, ArrowMachine.DistributionSampleCount);
        return risk.Pieces.Select((piece, i) => (double)Gems.Win(bet, modifier.Apply(piece.Multiplier)) * counts[i]).Sum() / ((double)bet * counts.Sum());
    }
}
