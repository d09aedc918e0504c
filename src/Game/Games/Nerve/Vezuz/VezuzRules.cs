// What a target is worth, and what a board pays back.
namespace Orvel.Games.Nerve.Vezuz;

public readonly record struct VezuzResult(float GeneratedMultiplier, bool IsWin);

public static class VezuzRules
{
    public static float Round2(float value) => (float)Math.Round((double)value, 2);

    /// <summary>The result counts as it is shown, in hundredths, and wins when it reaches the target.</summary>
    public static VezuzResult Judge(float drawn, float target) => new(Round2(drawn), Round2(drawn) >= target);

    /// <summary>The target is paid, however much higher the ball flew. A win too small for one gem gives the bet back.</summary>
    public static long GetWin(long bet, float target) => Gems.WinRounded(bet, target) is > 0 and var win ? win : bet;

    /// <summary>The worst and the best target of every board. What lies half a hundredth below one is rounded up to it.</summary>
    public static IEnumerable<GameReturn> GetReturns(VezuzModel model) =>
        from segment in model.Segments
        from risk in segment.ModelsByRisk.Index()
        from board in risk.Item.Boards.Index()
        let stops = VezuzTargetSelectionController.CreateTargetValues(board.Item.TargetMultiplier, board.Item.RangeSteps).Select(static target => target - 0.005f)
        from one in FlightReturns.Of(board.Item.VezuzData, model.DistributionSampleCount, stops, model.BetAmounts, static (bet, stop) => GetWin(bet, Round2(stop + 0.005f)))
        select one with { Name = $"risk {risk.Index + 1}, {board.Item.TargetMultiplier}x, {one.Name}", Board = board.Index, Risk = risk.Index };
}
