// The configuration of Plinko: its boards, what their slots pay and how often, and the bets.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Games.Plinko;

public enum BoardShape
{
    Triangle = 0,

    /// <summary>The triangle's sides are filled up with more pegs.</summary>
    Square = 1,
}

public sealed class PlinkoModel(List<PlinkoBoardModel> boardModels, int defaultRiskFactorIndex) : JsonModel
{
    public PlinkoModel() : this([], 0) { }

    /// <summary>Makes every deck of slots this many times larger, so that rare slots have their cards too.</summary>
    public int SampleFactor { get; set; } = 1;

    /// <summary>Draws between two saves of a deck's position.</summary>
    public int SampleSaveThreshold { get; set; } = 1;

    [JsonProperty("boards")] public List<PlinkoBoardModel> BoardModels { get; set; } = boardModels;
    public int DefaultRiskFactorIndex { get; set; } = defaultRiskFactorIndex;
    public List<BetsByRiskSegment>? BetsByRiskSegments { get; set; }
    public long MinBalanceForPlay { get; set; }

    /// <summary>Chips carry a trail that shows what kind of slot lies below them.</summary>
    public bool ChipEffectsEnabled { get; set; }

    public BoardShape Shape { get; set; }

    public override void Check()
    {
        Require(SampleFactor is >= 1 and <= 100 && SampleSaveThreshold >= 1);
        int risks = BoardModels.FirstOrDefault()?.ChanceItems[0].SlotModels?.Count ?? 0;
        Require(risks > 0);
        if (BetsByRiskSegments == null)
        {
            BoardModels.ForEach(static board => RequireBets(board.Bets));
            return;
        }
        Require(BetsByRiskSegments.FindSegmentForBalance(0) != null, "bets for a balance of 0");
        Require(BetsByRiskSegments.TrueForAll(segment => segment.BetsByRisk.Count >= risks), "bets for every risk");
    }
}

public sealed class PlinkoBoardModel(
    float chipRadius, float pegRadius, int spawnCount, List<ChanceItem> chanceItems, List<SlotProbability>? winPercentages, List<List<float>>? slotColorThresholds) : JsonModel
{
    public PlinkoBoardModel() : this(0, 0, 0, [], winPercentages: null, slotColorThresholds: null) { }

    /// <summary>The width of a chip; the name is older than the meaning.</summary>
    public float ChipRadius { get; set; } = chipRadius;

    /// <summary>The width of a peg.</summary>
    public float PegRadius { get; set; } = pegRadius;

    /// <summary>Chips dropped by one paid play.</summary>
    public int SpawnCount { get; set; } = spawnCount;

    /// <summary>Counts only where the model has no bets by balance and risk.</summary>
    public List<long> Bets { get; set; } = [];

    /// <summary>The slots from left to right.</summary>
    [JsonProperty("chance_items_v2")] public List<ChanceItem> ChanceItems { get; set; } = chanceItems;

    public List<SlotProbability>? WinPercentages { get; set; } = winPercentages;

    /// <summary>For each risk, the multipliers at which the next colour begins.</summary>
    public List<List<float>>? SlotColorThresholds { get; set; } = slotColorThresholds;

    /// <summary>Rows of pegs: one less than there are slots.</summary>
    [JsonIgnore] public int RowCount => ChanceItems.Count - 1;

    public List<SlotModel> GetSlotsByRisk(int riskIndex) => ChanceItems.ConvertAll(item => item.GetSlotByRisk(riskIndex));

    public override void Check()
    {
        Require(RowCount is >= 2 and <= 18);
        Require(SpawnCount <= 100);
        Require(ChipRadius is > 0 and <= 200 && PegRadius is > 0 and <= 200);
        foreach (SlotProbability tier in WinPercentages ?? [])
        {
            Require(tier.Probabilities.Count > 0);
            tier.Probabilities.ForEach(probabilities => RequireWeights(probabilities, ChanceItems.Count));
        }
    }
}

/// <summary>How often each slot is hit, from a number of plays on.</summary>
public sealed class SlotProbability(int minPlayCount, List<float[]> probabilities) : JsonModel
{
    public SlotProbability() : this(0, []) { }

    public int MinPlayCount { get; set; } = minPlayCount;

    /// <summary>For each risk one weight a slot.</summary>
    public List<float[]> Probabilities { get; set; } = probabilities;
}

public sealed class BetsByRiskSegment(long minBalance) : SegmentByBalance(minBalance)
{
    public BetsByRiskSegment() : this(0) { }

    public List<BetsWithDefaultIndex> BetsByRisk { get; set; } = [];
}

public sealed class BetsWithDefaultIndex : JsonModel
{
    public List<long> Bets { get; set; } = [];
    public int DefaultIndex { get; set; }

    public override void Check() => RequireBets(Bets);
}
