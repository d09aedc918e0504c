// What the configurations of all cell games have, and the odds of one board.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Play.Chance;

namespace Orvel.Games.Common.Cells;

public abstract class BaseMineLogicModel<TSegment> : PlayCountSegmentedModelContainer<TSegment> where TSegment : PlayCountSegmentedModel
{
    public DecisionType DecisionType { get; set; }

    /// <summary>How often a mine offers a second chance, from 0 to 1.</summary>
    public float FinishShowChance { get; set; } = 1;

    /// <summary>The cards of a deck.</summary>
    public int DistributionSampleCount { get; set; }

    public override List<TSegment> Segments { get; set; } = [];
    public List<long> Bets { get; set; } = [];

    /// <summary>After so long without a pick the cells shake; 0 or less is never.</summary>
    [AnyValue] public float IdleDelaySeconds { get; set; } = 3;

    /// <summary>Those of every board and risk of every segment.</summary>
    [JsonIgnore] protected abstract IEnumerable<MineChanceModel> ChanceModels { get; }

    public override void Check()
    {
        base.Check();
        RequireBets(Bets);
        if (DecisionType != DecisionType.Deterministic)
            return;
        Require(DistributionSampleCount is > 0 and <= 100_000);
        Require(ChanceModels.All(odds => odds.WinProbabilities.Sum() > 0 && odds.CountCards(DistributionSampleCount).Sum() > 0), "cards in every deck");
    }
}

public class MineChanceModel : JsonModel
{
    /// <summary>What the first gem pays, the second, and so on. One of 0 or less carries the one before it on.</summary>
    [AnyValue] public List<float> Multipliers { get; set; } = [];

    /// <summary>The weights of a round that allows no gem, exactly one, exactly two, and so on.</summary>
    public List<float> WinProbabilities { get; set; } = [];

    public float GetMultiplierByRevealCount(int revealCount) => Multipliers.Take(revealCount).LastOrDefault(static multiplier => multiplier > 0);

    public int[] CountCards(int sampleCount) => DistributorCreation.CountCards([.. WinProbabilities], sampleCount);

    /// <summary>What a whole deck pays back to one who always stops after the same gem: at the worst stop and bet, and at the best.</summary>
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
