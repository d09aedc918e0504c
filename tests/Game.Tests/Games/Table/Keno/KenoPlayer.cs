// Plays Keno with three numbers, and calculates each win itself.
using Orvel.Games.Table.Keno;

namespace Orvel.Game.Tests.Games.Table.Keno;

public sealed class KenoPlayer : GamePlayer<KenoMainMenu>
{
    public override OrvelApp App => OrvelApp.Keno;

    // Always picks three numbers: other counts have other odds and another shuffle bag.
    public override Move? Begin()
    {
        if (Menu.Machine.IsRunning)
            return null;
        if (Menu.Machine.SelectedCellsCount >= Math.Min(3, Menu.Machine.MaxSelectionCount))
            return Tap("Play");
        int next = ((int[])[7, 13, 19]).Except(Menu.Machine.SelectedNumbers).First();
        return Tap($"Number{next}");
    }

    protected override void Watch() => Hear<KenoDrawnEvent>(_ =>
    {
        int hits = LastResult($"keno_s0_b{Menu.SelectedBoardIndex}_r{Menu.SelectedRiskIndex}_sc{Menu.Machine.SelectedCellsCount}");
        RecordRound((long)(Menu.RoundBet * (decimal)Menu.Machine.GetMultiplier(hits)));
    });
}
