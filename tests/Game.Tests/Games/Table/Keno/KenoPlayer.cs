// How Keno is played, and what its deck has dealt.
using Orvel.Games.Table.Keno;

namespace Orvel.Game.Tests.Games.Table.Keno;

public sealed class KenoPlayer : GamePlayer<KenoMainMenu>
{
    public override OrvelApp App => OrvelApp.Keno;

    // He keeps to three picks, and so to one deck.
    public override Move? Begin() => Menu.Machine.IsRunning ? null
        : Menu.Machine.SelectedCellsCount >= Math.Min(3, Menu.Machine.MaxSelectionCount) ? Tap("Play") : Tap($"Number{((int[])[7, 13, 19]).Except(Menu.Machine.SelectedNumbers).First()}");

    protected override void Watch() => Hear<KenoDrawnEvent>(_ =>
    {
        int hits = LastCard($"keno_s0_b{Menu.SelectedBoardIndex}_r{Menu.SelectedRiskIndex}_sc{Menu.Machine.SelectedCellsCount}");
        Drawn((long)(Menu.RoundBet * (decimal)Menu.Machine.GetMultiplier(hits)));
    });
}
