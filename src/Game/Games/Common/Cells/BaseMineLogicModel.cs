// Configuration and odds of games in which the player opens cells and avoids mines.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Play.Chance;

namespace Orvel.Games.Common.Cells;

public abstract class BaseMineLogicModel<TSegment> : PlayCountSegmentedModelContainer<TSegment> where TSegment : PlayCountSegmentedModel
{
    [AnyValue] public DecisionType DecisionType { get; set; }

    /// <summary>Probability, 0 to 1, that `FinishMenu` opens after a mine and offers a second chance.</summary>
    public float FinishShowChance { get; set; } = 1;

    /// <summary>Size of the shuffle bag that decides the rounds' outcomes.</summary>
    public int DistributionSampleCount { get; set; }

    public override List<TSegment> Segments { get; set; } = [];
    public List<long> Bets { get; set; } = [];

    /// <summary>Seconds without a pick until the cells shake; 0 or less for never.</summary>
    [AnyValue] public float IdleDelaySeconds { get; set; } = 3;

    /// <summary>All odds in the configuration, so that <see cref="Check"/> can validate them.</summary>
    [JsonIgnore] protected abstract IEnumerable<MineChanceModel> ChanceModels { get; }

    public override void Check()
    {
        base.Check();
        RequireBets(Bets);
        if (DecisionType != DecisionType.Deterministic)
            return;
        Require(DistributionSampleCount is > 0 and <= 100_000);
        Require(
            ChanceModels.All(odds => odds.WinProbabilities.Sum() > 0 && odds.CountResults(DistributionSampleCount).Sum() > 0),
            "a result in every shuffle bag");
    }
}

public class MineChanceModel : JsonModel
{
    /// <summary>The multiplier after each gem found on the board. An entry of 0 or less keeps the previous one.</summary>
    [AnyValue] public List<float> Multipliers { get; set; } = [];

    /// <summary>Relative probabilities of finding 0 gems before a mine, 1 gem, 2, and so on.</summary>
    public List<float> WinProbabilities { get; set; } = [];

    public float GetMultiplierByRevealCount(int revealCount) =>
        Multipliers.Take(revealCount).LastOrDefault(static multiplier => multiplier > 0);

    public int[] CountResults(int sampleCount) => DistributorCreation.CountResults([.. WinProbabilities], sampleCount);

    /// <summary>Lowest and highest return to player, depending on when to cash out.</summary>
    /// <param name="sampleCount">Size of the shuffle bag that decides the rounds' outcomes.</param>
    public IEnumerable<GameReturn> GetReturns(string name, int sampleCount, IReadOnlyList<long> bets, int board, int risk)
    {
        int[] counts = CountResults(sampleCount);
        double[] shares =
        [
            .. from gems in Enumerable.Range(1, Multipliers.Count)
               from bet in bets
               select (double)counts.Skip(gems).Sum() / counts.Sum() * Gems.WinRounded(bet, GetMultiplierByRevealCount(gems)) / bet,
        ];
        return [new($"{name}, worst stop", shares.Min(), board, risk), new($"{name}, best stop", shares.Max(), board, risk)];
    }

    public override void Check() => Require(Multipliers.Exists(static multiplier => multiplier > 0), "a multiplier above 0");
}
