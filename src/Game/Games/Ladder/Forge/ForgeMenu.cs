// Runs a round of Forge: after each successful strike, the player strikes again or sells the sword.
using Orvel.App.Models;
using Orvel.Games.Common.Roads;
using Orvel.Play;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Ladder.Forge;

/// <summary>Reports a strike's result to the simulated players in the tests.</summary>
public readonly record struct ForgeStrikeEvent(int StepIndex, bool IsSuccess) : IEvent;

/// <summary>
/// PlayRoundAsync makes the first strike itself; each later strike or sale comes from a button
/// through Continue. The machine's Playing state means that it waits for that choice. A round that
/// isn't broken off ends in OnGameCompleted: when the sword breaks, after the last lane, or on a
/// sale.
/// </summary>
public sealed class ForgeMenu(ForgeMachine machine, RectStater machineRectStater) : BaseMainMenu<ForgeModel, LadderControlGroup, ForgeMachine>
{
    private const int IdleLayout = 0, PlayingLayout = 1;

    public IReadOnlyList<RoadModel> Roads => MachineModel!.Roads;

    public override ForgeMachine Machine => machine;
    public override int BoardOptionCount => Roads.Count;
    public override int RiskOptionCount => CurrentRoad.RiskCount;
    public override IReadOnlyList<string> BoardOptionDescriptions => [.. Roads.Select(static road => $"{road.ChanceItems.Count}")];
    public override long CurrentReward => Gems.WinRounded(RoundBet, machine.CurrentMultiplier);

    protected override MenuType ClaimMenuType => MenuType.Result;
    protected override float RewardedClaimMultiplier => MachineModel!.RewardedMultiplier;
    protected override float ReclaimMultiplier => MachineModel!.ReclaimMultiplier;

    protected override Func<SceneObject>? FinishTemplate =>
        machine.Sword.IsBroken ? null : Sword.BuildForResult(machine.Sword.Picture!);

    private RoadModel CurrentRoad => OfBoard(Roads);

    public void OnForgeButtonClick() => Continue(StrikeAsync);

    public void OnSellButtonClick() => Continue(SellAsync);

    protected override void OnCreated()
    {
        base.OnCreated();
        machine.OnStateChanged = OnMachineStateChanged;
        machine.OnImpact = () => ControlGroup.Take.Amount = CurrentReward;
    }

    protected override List<long> LoadBets() => MachineModel!.Bets;

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        machine.Setup(MachineModel!, SelectedRiskIndex, SelectedBoardIndex);
    }

    protected override async Task PlayRoundAsync()
    {
        // Begin clears away a used sword and leaves Ready before the layout changes; the first
        // strike waits until that change is done.
        machine.Begin();
        await machineRectStater.SetState(PlayingLayout)!.Wait(RoundToken);
        await StrikeAsync();
    }

    protected override Func<bool> GetConditionFor(TutorialType type) =>
        type == TutorialType.Collect ? () => machine.State == ForgeGameState.Playing : base.GetConditionFor(type);

    protected override void OnResultMenuClosed()
    {
        // Don't reset the board if the next round has already started.
        if (machine.State != ForgeGameState.Ready)
            return;
        // Finish left the sword or its pieces in view behind the result, so the board is cleared
        // only now.
        machineRectStater.SetState(IdleLayout);
        machine.Reset();
    }

    protected override void OnBrokenOff() => machineRectStater.SetState(IdleLayout, isImmediate: true);

    /// <summary>
    /// Ignores taps unless the machine waits for a choice. ForgeAsync and CollectAsync both start
    /// by leaving Playing, so a second tap can't begin another step while one is under way.
    /// </summary>
    private void Continue(Func<Task> step)
    {
        if (machine.State == ForgeGameState.Playing)
            ContinueRound(step);
    }

    private async Task StrikeAsync()
    {
        // Save the payout before the hammer rises, so quitting the game can't change it.
        LaneModel lane = machine.NextLane;
        // The lane already holds the outcome, and the animation only shows it. Read NextLane
        // before the strike: a success moves it on, and after the last lane it would throw.
        bool isSuccess = !lane.IsDead;
        // A successful strike brings CurrentReward to this same amount, so SellAsync needs no new
        // promise.
        Promise(isSuccess ? Gems.WinRounded(RoundBet, lane.Multiplier) : 0);
        new ForgeStrikeEvent(machine.StepIndex, isSuccess).Raise();

        await machine.ForgeAsync(isSuccess, RoundToken);
        // Playing means a success with lanes left. After a break or the last lane the state is
        // still Forging, and the round ends.
        if (machine.State == ForgeGameState.Playing)
            TryShowTutorial(TutorialType.Collect);
        else
            OnGameCompleted(isSuccess);
    }

    private async Task SellAsync()
    {
        await machine.CollectAsync(RoundToken);
        OnGameCompleted(isWin: true);
    }

    private void OnGameCompleted(bool isWin)
    {
        // Pay before Finish, which makes the machine ready: the next round may then start at once
        // and set CurrentMultiplier back to 0.
        FinishAndGiveReward(CurrentReward, machine.CurrentMultiplier, isWin);
        machine.Finish();
    }

    private void OnMachineStateChanged(ForgeGameState state)
    {
        // Between rounds, the control panel enables its own buttons.
        if (state == ForgeGameState.Ready)
            return;
        bool canChoose = state == ForgeGameState.Playing;
        ControlGroup.SetButtons(canGo: canChoose, canTake: canChoose);
    }
}
