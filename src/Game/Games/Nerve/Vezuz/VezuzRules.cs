// Payouts of Vezuz: the player wins the target multiplier if the ball flies that high.
namespace Orvel.Games.Nerve.Vezuz;

public readonly record struct VezuzResult(float GeneratedMultiplier, bool IsWin);

public static class VezuzRules
{
    private const float RoundingTolerance = 0.005f;

    public static float Round2(float value) => (float)Math.Round((double)value, 2);

    /// <summary>Decides whether a result reaches the target, after rounding it to hundredths, as the player sees it.</summary>
    public static VezuzResult Judge(float drawn, float target) => new(Round2(drawn), Round2(drawn) >= target);

    /// <summary>Pays back the bet if the win rounds to 0 gems.</summary>
    public static long GetWin(long bet, float target) => Gems.WinRounded(bet, target) is > 0 and var win ? win : bet;

    /// <summary>Expected payouts of each board and risk, for the worst and the best target that players can choose.</summary>
    public static IEnumerable<GameReturn> GetReturns(VezuzModel model) =>
        from segment in model.Segments
        from risk in segment.ModelsByRisk.Index()
        from board in risk.Item.Boards.Index()
        let targets = VezuzTargetSelectionController.CreateTargetValues(board.Item.TargetMultiplier, board.Item.RangeSteps)
        // Results are rounded to hundredths, so half a hundredth below the target still wins.
        let stops = targets.Select(static target => target - RoundingTolerance)
        from result in FlightReturns.Of(
            board.Item.VezuzData, model.DistributionSampleCount, stops, model.BetAmounts,
            static (bet, stop) => GetWin(bet, Round2(stop + RoundingTolerance)))
        select result with
        {
            Name = $"risk {risk.Index + 1}, {board.Item.TargetMultiplier}x, {result.Name}",
            Board = board.Index,
            Risk = risk.Index,
        };
}
