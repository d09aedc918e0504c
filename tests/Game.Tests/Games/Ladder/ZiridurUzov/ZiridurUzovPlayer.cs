// Plays the road game, and expects the payout of the lane reached.
using Orvel.Games.Ladder.ZiridurUzov;

namespace Orvel.Game.Tests.Games.Ladder.ZiridurUzov;

public sealed class ZiridurUzovPlayer : GamePlayer<ZiridurUzovMainMenu>
{
    private long _worth;

    public override OrvelApp App => OrvelApp.ZiridurUzov;
    public override int? BagSize => null;

    public override Move? Begin() => Menu.IsGameRunning ? null : Press(Menu.ControlGroup.Go);

    // Takes the win after one, two or three lanes, depending on the round.
    public override Move? Continue()
    {
        if (Menu.Machine.State != ZiridurUzovMachine.GameState.Idle)
            return null;
        if (Visitor.IsInTutorial)
            return Move.Tap(Menu.Machine.Lanes.FirstOrDefault(static lane => lane.GoldenHay == GoldenHayState.Tutorial)?.GoldenHayRect);
        // The index starts at 0 on the first lane. When Rounds % 3 is 2, the player goes on at 0
        // and 1 and takes the win at 2, after three lanes.
        return Menu.Machine.CurrentLaneIndex < Book.Rounds % 3 ? Press(Menu.ControlGroup.Go) : Tap("Take");
    }

    protected override void Watch() => Hear<RunnerStepDecidedEvent>(step =>
    {
        var model = (ZiridurUzovModel)GameConfigs.Instance.MachineModel!;
        // An index below 0 is the start of the road, where the round is worth just its bet.
        float multiplier = step.LaneIndex < 0
            ? 1
            : model.Roads[Menu.SelectedBoardIndex].ChanceItems[step.LaneIndex].LaneModels[Menu.SelectedRiskIndex].Multiplier;
        // The cast drops the fraction: 25 x 1.5 = 37.5 counts as 37.
        long worth = step.IsLost ? 0 : (long)(Menu.RoundBet * (decimal)multiplier);
        // The first step is decided while the machine is still ReadyToPlay, which marks a new
        // round. Later steps book only the change.
        if (Menu.Machine.State == ZiridurUzovMachine.GameState.ReadyToPlay)
            RecordRound(worth);
        else
            Book.Expected += worth - _worth;
        _worth = worth;
        // The video's extra is what comes on top of the win: 40 gems at a factor of 1.5 would add
        // 20.
        Book.ExtraForVideo = (long)(worth * (decimal)model.RewardedMultiplier) - worth;
    });

    /// <summary>
    /// A locked button gives no move, so the player waits and doesn't tap in vain.
    /// </summary>
    private static Move? Press(Button button) => button.Interactable ? Move.Tap(button.Object) : null;
}
