// Configuration and odds of games in which the player opens cells and avoids mines.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Play.Chance;

namespace Orvel.Games.Common.Cells;

public abstract class BaseMineLogicModel<TSegment> : PlayCountSegmentedModelContainer<TSegment> where TSegment : PlayCountSegmentedModel
{
    public DecisionType DecisionType { get; set; }

    /// <summary>Probability that the player is offered a second chance after hitting a mine, 0 to 1.</summary>
    public float FinishShowChance { get; set; } = 1;

    /// <summary>Number of rounds shuffled together, in which each result occurs exactly as often as configured.</summary>
    public int DistributionSampleCount { get; set; }

    public override List<TSegment> Segments { get; set; } = [];
    public List<long> Bets { get; set; } = [];

    /// <summary>Seconds without a pick until the cells shake; 0 or less for never.</summary>
    [AnyValue] public float IdleDelaySeconds { get; set; } = 3;

    /// <summary>The odds of all boards, risks and segments, so that <see cref="Check"/> can validate them.</summary>
    [JsonIgnore] protected abstract IEnumerable<MineChanceModel> ChanceModels { get; }

    public override void Check()
    {
        base.Check();
        RequireBets(Bets);
        if (DecisionType != DecisionType.Deterministic)
            return;
        Require(DistributionSampleCount is > 0 and <= 100_000);
        Require(
            ChanceModels.All(odds => odds.WinProbabilities.Sum() > 0 && odds.CountCards(DistributionSampleCount).Sum() > 0),
            "cards in every deck");
    }
}

public class MineChanceModel : JsonModel
{
    /// <summary>Multiplier after each gem found; if it is 0 or less, the previous gem's multiplier still applies.</summary>
    [AnyValue] public List<float> Multipliers { get; set; } = [];

    /// <summary>Weights for finding no gem, one gem, two gems, and so on.</summary>
    public List<float> WinProbabilities { get; set; } = [];

    public float GetMultiplierByRevealCount(int revealCount) =>
        Multipliers.Take(revealCount).LastOrDefault(static multiplier => multiplier > 0);

    public int[] CountCards(int sampleCount) => DistributorCreation.CountCards([.. WinProbabilities], sampleCount);

    /// <summary>Lowest and highest return to player when always cashing out after the same number of gems.</summary>
    public IEnumerable<GameReturn> GetReturns(string name, int sampleCount, IReadOnlyList<long> bets, int board, int risk)
    {
        int[] cards = CountCards(sampleCount);
        double[] shares =
        [
            .. from gems in Enumerable.Range(1, Multipliers.Count)
               from bet in bets
               select (double)cards.Skip(gems).Sum() / cards.Sum() * Gems.WinRounded(bet, GetMultiplierByRevealCount(gems)) / bet,
        ];
        return [new($"{name}, worst stop", shares.Min(), board, risk), new($"{name}, best stop", shares.Max(), board, risk)];
    }

    public override void Check() => Require(Multipliers.Exists(static multiplier => multiplier > 0), "a multiplier above 0");
}
