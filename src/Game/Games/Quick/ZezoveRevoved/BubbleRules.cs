// Sizes, colours and expected payouts of the bubbles.
using System.Globalization;

namespace Orvel.Games.Quick.ZezoveRevoved;

/// <summary>Multiplier, size and colour of a bubble, which change when it grows.</summary>
public sealed record BubbleKind(BubblePopModel Model, BubblePhaseModel Phase, int PhaseIndex, float Scale, Color Color)
{
    public string Name { get; } = BubbleRules.Format(Model.Multiplier);
}

public static class BubbleRules
{
    public static string Format(float multiplier) => string.Create(CultureInfo.InvariantCulture, $"X{multiplier}");

    /// <summary>Returns the board's kinds of bubbles, with sizes and colours that depend on their multipliers.</summary>
    public static List<BubbleKind> GetKinds(this BubbleModel model, BubbleBoardModel board) => board.Bubbles.ConvertAll(kind =>
    {
        int index = model.GetPhaseIndex(kind);
        BubblePhaseModel phase = model.Phases[index];
        float[] group = [.. board.Bubbles.Where(other => model.GetPhaseIndex(other) == index).Select(static other => other.Multiplier)];
        float lowest = group.Min();
        float span = group.Max() - lowest;
        float share = 0.5f;
        if (group.Length >= 2)
            share = span == 0 ? 0 : (kind.Multiplier - lowest) / span;
        return new BubbleKind(kind, phase, index, float.Lerp(phase.MinScale, phase.MaxScale, share), phase.Color);
    });

    /// <summary>Stages of the booster's growing bubble; it starts as large as the largest other bubble.</summary>
    public static List<BubbleKind> GetStages(this BubbleModel model, BubbleBoardModel board)
    {
        float scale = model.GetKinds(board).Select(static kind => kind.Scale).DefaultIfEmpty(1).Max();
        List<BubbleKind> stages = [];
        foreach (GrowingBubbleModel stage in board.GrowingBubbles)
        {
            int index = model.GetPhaseIndex(stage);
            stages.Add(new BubbleKind(stage, model.Phases[index], index, scale, model.GrowingBubbleColorValue));
            scale += stage.ScalePerGrowth;
        }
        return stages;
    }

    /// <summary>Expected payouts if the player taps only the worst or the best bubbles.</summary>
    public static IEnumerable<GameReturn> GetReturns(BubbleModel model) =>
        from segment in model.Segments
        from risk in segment.ModelsByRisk.Index()
        from board in risk.Item.Boards.Index()
        let shares = board.Item.Bubbles.SelectMany(kind => model.Bets.Select(bet => kind.PopShare * Gems.WinOrStake(bet, kind.Multiplier) / bet)).ToArray()
        from end in new[] { (Name: "worst", Share: shares.Min()), (Name: "best", Share: shares.Max()) }
        select new GameReturn($"risk {risk.Index + 1}, {Format(board.Item.MaxMultiplier)}, {end.Name} bubble", end.Share, board.Index, risk.Index);

    // A phase is a range of multipliers, whose bubbles have the same colour and similar sizes.
    private static int GetPhaseIndex(this BubbleModel model, BubblePopModel kind)
    {
        int index = model.Phases.FindIndex(phase => phase.Threshold >= kind.Multiplier);
        return index >= 0 ? index : model.Phases.Count - 1;
    }
}
