// Video Poker's configuration: payouts and probabilities by number of hands and risk.
using Orvel.App.Models;
using Orvel.Games.Common.Cells;
using Orvel.Play.Chance;

namespace Orvel.Games.Cards.VideoPoker;

/// <summary>Poker combinations from weakest to strongest.</summary>
public enum VideoPokerCombo { None, Pair, TwoPair, ThreeOfAKind, Straight, Flush, FullHouse, FourOfAKind, StraightFlush, RoyalFlush }

public sealed class VideoPokerModel : PlayCountSegmentedModelContainer<VideoPokerSegmentModel>
{
    public int DistributionSampleCount { get; set; }
    [AnyValue] public DecisionType DecisionType { get; set; }
    public int DeckCount { get; set; }
    public List<long> Bets { get; set; } = [];
    public override List<VideoPokerSegmentModel> Segments { get; set; } = [];

    public override void Check()
    {
        base.Check();
        RequireBets(Bets);
        Require(DeckCount <= 16);
        if (DecisionType != DecisionType.Deterministic)
            return;
        Require(DistributionSampleCount is > 0 and <= 100_000);
        foreach (VideoPokerRiskModel risk in Segments.SelectMany(static segment => segment.Boards).SelectMany(static board => board.Risks))
        {
            RequireWeights(risk.GetDealWeights(), risk.Combos.Count);
            Require(DistributorCreation.CountResults(risk.GetDealWeights(), DistributionSampleCount).Sum() > 0, "a result in every shuffle bag");
            Require(risk.Combos.Exists(static combo => combo.UpgradedProbability > 0), "a combination to draw to");
        }
    }
}

public sealed class VideoPokerSegmentModel : PlayCountSegmentedModel
{
    public List<VideoPokerBoardModel> Boards { get; set; } = [];

    public override void Check() => Require(Boards.Count > 0);
}

public sealed class VideoPokerBoardModel : JsonModel
{
    public const int MaxHands = 3;

    /// <summary>Number of hands played together, all covered by one bet.</summary>
    public int HandCount { get; set; }

    public List<VideoPokerRiskModel> Risks { get; set; } = [];

    public override void Check()
    {
        Require(HandCount is >= 1 and <= MaxHands);
        Require(Risks.Count > 0);
    }
}

public sealed class VideoPokerRiskModel : JsonModel
{
    public List<VideoPokerComboModel> Combos { get; set; } = [];

    /// <summary>The payout as a multiple of the bet; 0 for a combination that isn't listed.</summary>
    public float GetMultiplier(VideoPokerCombo combo) => Combos.Find(entry => entry.Type == combo)?.Multiplier ?? 0;

    public float[] GetDealWeights() => [.. Combos.Select(static combo => combo.Probability)];

    public override void Check() =>
        Require(Combos.Count > 0 && Combos.DistinctBy(static combo => combo.Type).Count() == Combos.Count, "each combination at most once");
}

/// <summary>A combination's payout, and its chance (`Probability`) in the first deal, before the player exchanges cards.</summary>
public sealed class VideoPokerComboModel : BaseChanceItem
{
    public VideoPokerCombo Type { get; set; }

    /// <summary>Weight of the combination for the final hand, after the player has exchanged cards.</summary>
    public float UpgradedProbability { get; set; }

    public override void Check() => Require(Probability >= 0);
}
