// Configuration of Keno: the boards and their pay tables for each risk.
using Orvel.App.Models;

namespace Orvel.Games.Table.Keno;

public sealed class KenoModel : PlayCountSegmentedModelContainer<KenoSegmentModel>
{
    private const int DefaultSampleCount = 1000;

    /// <summary>Size of the shuffle bag that decides each round's number of hits; 0 means the default.</summary>
    public int DistributionSampleCount { get => field == 0 ? DefaultSampleCount : field; set; }

    public List<long> Bets { get; set; } = [];

    /// <summary>Seconds that each ball's flight takes, and so the time from one winning number to the next.</summary>
    public float AnimationDuration { get; set; }

    public override List<KenoSegmentModel> Segments { get; set; } = [];

    public override void Check()
    {
        base.Check();
        RequireBets(Bets);
        Require(AnimationDuration is >= 0 and <= 5);
        Require(DistributionSampleCount is > 0 and <= 100_000);
        IEnumerable<KenoRiskModel> risks = Segments.SelectMany(static segment => segment.Boards).SelectMany(static board => board.Risks);
        IEnumerable<KenoHitModel> tables = risks.SelectMany(static risk => risk.SelectionCounts);
        Require(tables.All(table => table.CountResults(DistributionSampleCount).Sum() > 0), "a result in every shuffle bag");
    }
}

public sealed class KenoSegmentModel : PlayCountSegmentedModel
{
    public List<KenoBoardModel> Boards { get; set; } = [];

    public override void Check() => Require(Boards.Count > 0);
}

public sealed class KenoBoardModel : JsonModel
{
    public const int LargestSize = 50;

    /// <summary>The highest number on the board, which starts at 1.</summary>
    public int BoardSize { get; set; }

    public int DrawCount { get; set; }
    public List<KenoRiskModel> Risks { get; set; } = [];

    public override void Check()
    {
        Require(BoardSize <= LargestSize && DrawCount > 0 && DrawCount <= BoardSize);
        Require(Risks.Count > 0);
        Require(Risks.TrueForAll(risk => risk.SelectionCounts.Count <= BoardSize && risk.SelectionCounts.Count < LargestSize), "no more picks than numbers");
    }
}

public sealed class KenoRiskModel : JsonModel
{
    /// <summary>Pay tables for one pick, two picks and so on, up to the most picks allowed.</summary>
    public List<KenoHitModel> SelectionCounts { get; set; } = [];

    public override void Check()
    {
        Require(SelectionCounts.Count > 0);
        Require(SelectionCounts.Index().All(static table => table.Item.HitChances.Count >= table.Index + 2), "an entry for every count of hits");
    }
}

public sealed class KenoHitModel : JsonModel
{
    /// <summary>Chances and multipliers, indexed by the number of hits.</summary>
    public List<BaseChanceItem> HitChances { get; set; } = [];

    public override void Check()
    {
        bool areValid = HitChances.TrueForAll(static hit => hit.Probability >= 0);
        Require(areValid && HitChances.Exists(static hit => hit.Probability > 0), "chances");
    }
}
