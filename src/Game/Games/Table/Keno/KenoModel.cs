// The configuration of Keno: its boards, and for each risk and number of picks how often each count of hits comes and what it pays.
using Orvel.App.Models;

namespace Orvel.Games.Table.Keno;

public sealed class KenoModel : PlayCountSegmentedModelContainer<KenoSegmentModel>
{
    private const int UsualSampleCount = 1000;

    /// <summary>The cards of a deck of hit counts; 0 stands for the usual number.</summary>
    public int DistributionSampleCount { get => field == 0 ? UsualSampleCount : field; set; }

    public List<long> Bets { get; set; } = [];

    /// <summary>Seconds from one drawn number to the next.</summary>
    public float AnimationDuration { get; set; }

    public override List<KenoSegmentModel> Segments { get; set; } = [];

    public override void Check()
    {
        base.Check();
        RequireBets(Bets);
        Require(AnimationDuration is >= 0 and <= 5);
        Require(DistributionSampleCount is > 0 and <= 100_000);
        Require(Segments.SelectMany(static segment => segment.Boards).SelectMany(static board => board.Risks).SelectMany(static risk => risk.SelectionCounts)
            .All(table => table.CountCards(DistributionSampleCount).Sum() > 0), "a card in every deck");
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

    /// <summary>The board holds the numbers from 1 to this one.</summary>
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
    /// <summary>The tables for one pick, for two, and so on up to the most that are allowed.</summary>
    public List<KenoHitModel> SelectionCounts { get; set; } = [];

    public override void Check()
    {
        Require(SelectionCounts.Count > 0);
        Require(SelectionCounts.Index().All(static table => table.Item.HitChances.Count >= table.Index + 2), "an entry for every count of hits");
    }
}

public sealed class KenoHitModel : JsonModel
{
    /// <summary>For no hit, for one, and so on.</summary>
    public List<BaseChanceItem> HitChances { get; set; } = [];

    public override void Check() => Require(HitChances.TrueForAll(static hit => hit.Probability >= 0) && HitChances.Exists(static hit => hit.Probability > 0), "chances");
}
