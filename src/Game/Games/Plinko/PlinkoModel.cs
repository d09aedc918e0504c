// Configuration of Plinko: the boards, the multipliers and chances of their slots, and the bets.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.Games.Plinko;

public enum BoardShape
{
    Triangle = 0,

    /// <summary>All rows are about equally wide, because the upper corners are filled with pegs, too.</summary>
    Square = 1,
}

public sealed class PlinkoModel(List<PlinkoBoardModel> boardModels, int defaultRiskFactorIndex) : JsonModel
{
    public PlinkoModel() : this([], 0) { }

    /// <summary>Lengthens the shuffled list that decides where chips land, for slots rarer than 1 in 1000.</summary>
    public int SampleFactor { get; set; } = 1;

    /// <summary>Number of chips between saves of the position in the list that decides where they land.</summary>
    public int SampleSaveThreshold { get; set; } = 1;

    [JsonProperty("boards")] public List<PlinkoBoardModel> BoardModels { get; set; } = boardModels;
    public int DefaultRiskFactorIndex { get; set; } = defaultRiskFactorIndex;
    public List<BetsByRiskSegment>? BetsByRiskSegments { get; set; }
    public long MinBalanceForPlay { get; set; }

    /// <summary>Whether chips get a longer trail while they fall above high-paying slots.</summary>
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
    float chipRadius, float pegRadius, int spawnCount,
    List<ChanceItem> chanceItems, List<SlotProbability>? winPercentages, List<List<float>>? slotColorThresholds) : JsonModel
{
    public PlinkoBoardModel() : this(0, 0, 0, [], winPercentages: null, slotColorThresholds: null) { }

    /// <summary>Diameter of a chip, despite the name.</summary>
    public float ChipRadius { get; set; } = chipRadius;

    /// <summary>Diameter of a peg, despite the name.</summary>
    public float PegRadius { get; set; } = pegRadius;

    /// <summary>Number of chips that one play drops; the free-balls booster drops its own number instead.</summary>
    public int SpawnCount { get; set; } = spawnCount;

    /// <summary>The bets on offer, unless <see cref="PlinkoModel.BetsByRiskSegments"/> is configured.</summary>
    public List<long> Bets { get; set; } = [];

    /// <summary>The slots from left to right.</summary>
    [JsonProperty("chance_items_v2")] public List<ChanceItem> ChanceItems { get; set; } = chanceItems;

    public List<SlotProbability>? WinPercentages { get; set; } = winPercentages;

    /// <summary>For each risk level, the multipliers at which the slot colour changes.</summary>
    public List<List<float>>? SlotColorThresholds { get; set; } = slotColorThresholds;

    /// <summary>Rows of pegs: one fewer than slots.</summary>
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

/// <summary>How likely chips land in each slot, for players who have played at least `MinPlayCount` times.</summary>
public sealed class SlotProbability(int minPlayCount, List<float[]> probabilities) : JsonModel
{
    public SlotProbability() : this(0, []) { }

    public int MinPlayCount { get; set; } = minPlayCount;

    /// <summary>For each risk level, an array with one weight for each slot, from left to right.</summary>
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
