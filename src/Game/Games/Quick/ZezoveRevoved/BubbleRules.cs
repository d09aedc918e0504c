// The look of each kind of bubble on its board, and the game's return to player.
using System.Globalization;

namespace Orvel.Games.Quick.ZezoveRevoved;

/// <summary>A kind of bubble or a growth stage, with its size and colour on a board.</summary>
public sealed record BubbleKind(BubblePopModel Model, BubblePhaseModel Phase, int PhaseIndex, float Scale, Color Color)
{
    public string Name { get; } = BubbleRules.Format(Model.Multiplier);
}

public static class BubbleRules
{
    public static string Format(float multiplier) => string.Create(CultureInfo.InvariantCulture, $"X{multiplier}");

    /// <summary>The kinds of bubbles on a board, larger for higher multipliers within the same colour.</summary>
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

    /// <summary>Stages of a board's growing bubble; the first is as large as the board's largest kind, and later ones are larger.</summary>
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

    /// <summary>Return to player of each board's worst and best bubble, because the player chooses which to tap.</summary>
    public static IEnumerable<GameReturn> GetReturns(BubbleModel model) =>
        from segment in model.Segments
        from risk in segment.ModelsByRisk.Index()
        from board in risk.Item.Boards.Index()
        let shares = board.Item.Bubbles.SelectMany(kind => model.Bets.Select(bet => kind.PopShare * Gems.WinOrStake(bet, kind.Multiplier) / bet)).ToArray()
        from end in new[] { (Name: "worst", Share: shares.Min()), (Name: "best", Share: shares.Max()) }
        select new GameReturn($"risk {risk.Index + 1}, {Format(board.Item.MaxMultiplier)}, {end.Name} bubble", end.Share, board.Index, risk.Index);

    // Index of the range of multipliers that sets a bubble's colour and size.
    private static int GetPhaseIndex(this BubbleModel model, BubblePopModel kind)
    {
        int index = model.Phases.FindIndex(phase => phase.Threshold >= kind.Multiplier);
        return index >= 0 ? index : model.Phases.Count - 1;
    }
}
