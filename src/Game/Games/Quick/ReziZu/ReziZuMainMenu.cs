// Runs a round of Rezi Zu: one coin toss, or a series of tosses with a rising win.
using Orvel.App.Models;
using Orvel.Games.Common.Roads;
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Ui;
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;
using static Orvel.Games.Quick.ReziZu.ReziZuGameControlGroup;

namespace Orvel.Games.Quick.ReziZu;

/// <summary>Reports the result of a coin toss to the tests, before the coins move.</summary>
/// <param name="IsDead">True if the toss is lost.</param>
public readonly record struct TossDrawnEvent(int Step, bool IsDead) : IEvent;

/// <summary>Raised when a rewarded video takes back a lost toss, so the series continues.</summary>
public readonly record struct TossRevivedEvent(int Step) : IEvent;

/// <summary>
/// Controls the round between the control group, which reports the player's choice, and the
/// machine, which animates it. PlayRoundAsync opens the first choice, and each call of a side leads
/// to TossAsync. That method settles the result, lets the machine show it, and then opens the next
/// choice, offers the finish menu or ends the round. ControlGroup.CurrentState guards against
/// clicks at the wrong time, and machine.CurrentStep tells which lane comes next.
/// </summary>
public sealed class ReziZuMainMenu(ReziZuMachine machine, RectStater rectStater) : BaseMainMenu<ReziZuModel, ReziZuGameControlGroup, ReziZuMachine>
{
    private const int ReadyLayout = 0, PlayingLayout = 1;
    private const float SecondsAfterToss = 1.5f;

    private static readonly string[] s_coinCounts = ["REZI_ZU.ONE_COIN", "REZI_ZU.TWO_COINS", "REZI_ZU.THREE_COINS"];

    /// <summary>
    /// The multiplier of the last won toss, or 1 before any. A lost toss leaves it alone, so a
    /// revived player goes on with the same win.
    /// </summary>
    private float _currentMultiplier = 1;

    public IReadOnlyList<RoadModel> Roads => MachineModel!.Roads;
    public IReadOnlyList<LaneChanceItem> CurrentChanceItems => CurrentRoad.ChanceItems;
    public bool IsSeriesToss => CurrentChanceItems.Count > 1;
    public override long CurrentReward => Gems.Win(RoundBet, _currentMultiplier);

    public override ReziZuMachine Machine => machine;
    public override float LastMultiplier => _currentMultiplier;
    public override int RiskOptionCount => CurrentRoad.RiskCount;
    public override int BoardOptionCount => Roads.Count;
    public override IReadOnlyList<string> RiskOptionDescriptions => [.. s_coinCounts.Select(static key => Text(key))];

    public override IReadOnlyList<string> BoardOptionDescriptions =>
        [.. Roads.Select(static road => Text(road.ChanceItems.Count > 1 ? "REZI_ZU.SERIES_TOSS" : "REZI_ZU.SINGLE_TOSS"))];

    protected override MenuType ClaimMenuType => MenuType.Result;
    protected override float RewardedClaimMultiplier => MachineModel!.RewardedMultiplier;
    protected override float ReclaimMultiplier => MachineModel!.ReclaimMultiplier;
    protected override float FinishMenuShowChance => IsSeriesToss ? MachineModel!.FinishShowChance : 0;

    /// <summary>
    /// The selected index may not fit the current options, so it is limited to them. RiskIndex
    /// depends on this one, as the number of risks is that of the current road.
    /// </summary>
    private int BoardIndex => Math.Clamp(SelectedBoardIndex, 0, Roads.Count - 1);
    private int RiskIndex => Math.Clamp(SelectedRiskIndex, 0, RiskOptionCount - 1);
    private RoadModel CurrentRoad => Roads[BoardIndex];
    /// <summary>
    /// Changes as soon as the machine advances, and is out of range once all steps are passed.
    /// </summary>
    private LaneModel NextLane => CurrentChanceItems[machine.CurrentStep].GetLaneByRisk(RiskIndex);
    private bool IsPicking => ControlGroup.CurrentState == GameState.PickingGuess;

    public void OnSelectedGuess(bool isHead)
    {
        // ShowCall leaves the picking state at the start of a toss, so a second click is ignored.
        if (IsPicking)
            ContinueRound(() => TossAsync(isHead));
    }

    public void OnCollectSelected()
    {
        // At step 0 nothing has been won yet, though CurrentReward would already give the stake at
        // multiplier 1.
        if (!IsPicking || machine.CurrentStep == 0)
            return;
        ContinueRound(() =>
        {
            // Leaving the picking state first makes further clicks on either side or on TAKE do
            // nothing.
            ControlGroup.SetState(GameState.InGame);
            machine.ShowTaken(CurrentReward);
            Finish(isWin: true);
            return Task.CompletedTask;
        });
    }

    protected override List<long> LoadBets() => MachineModel!.Bets;

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        machine.Setup(MachineModel!, RiskIndex, BoardIndex);
        var riskSelector = (RiskSelector)ControlGroup.SelectionController.RiskSelector!;
        // Labels each number of coins with the highest multiplier on its road. In a series that is
        // the best a player can reach, not the prize of the first toss.
        foreach (LabeledRiskFactorSelectionItem item in riskSelector.Items.Cast<LabeledRiskFactorSelectionItem>())
            item.SetMultiplierText(NumberUtils.ToMultiplier(CurrentRoad.GetLanes(item.Index).Max(static lane => lane.Multiplier)));
    }

    protected override async Task PlayRoundAsync()
    {
        // Without this, the last round's multiplier would still count in CurrentReward, which
        // ContinueAfterRevive may promise before any toss is won.
        _currentMultiplier = 1;
        machine.StartIdle();
        OpenPicking();
        // Wait one frame: the play button's tutorial must end before the next one can start.
        await Frame.Next(RoundToken);
        TryShowTutorial(TutorialType.HeadOrTail);
    }

    protected override void UpdateGameState(bool isRunning)
    {
        // Remembered before the base call changes it, so that the layout is set only when the game
        // really starts or stops.
        bool wasRunning = IsGameRunning;
        base.UpdateGameState(isRunning);
        if (wasRunning != IsGameRunning)
            rectStater.SetState(IsGameRunning ? PlayingLayout : ReadyLayout);
    }

    protected override Func<bool> GetConditionFor(TutorialType type) => type switch
    {
        TutorialType.HeadOrTail => () => IsPicking,
        TutorialType.Collect => () => IsPicking && machine.CurrentStep > 0,
        _ => base.GetConditionFor(type),
    };

    protected override void ShowFinishMenu() =>
        MenuManager.Navigate(
            MenuType.Finish,
            new FinishMenu.Args(iconTemplate: null, () => Finish(isWin: false), ContinueAfterRevive, "REZI_ZU.FINISH.DESC_CONTINUE"));

    protected override void OnResultMenuClosed()
    {
        // The next round may have started already.
        if (machine.IsReadyToUse)
            machine.StartIdle();
    }

    /// <summary>
    /// The first amount is the total win after the next toss, not an addition to the current one. A
    /// current win of 0 hides the TAKE button, so the stake can't be taken at step 0.
    /// </summary>
    private void OpenPicking() =>
        ControlGroup.OpenPicking(Gems.Win(RoundBet, NextLane.Multiplier), machine.CurrentStep > 0 ? CurrentReward : 0);

    private async Task TossAsync(bool isHead)
    {
        // Decide the toss before a coin moves, so that players can't quit to escape a loss.
        LaneModel lane = NextLane;
        // Kept in a local, because a won toss advances the machine and NextLane would then mean
        // another lane.
        bool isDead = lane.IsDead;
        if (!isDead)
            _currentMultiplier = lane.Multiplier;
        // Must follow the change of _currentMultiplier, so that a won toss promises the new win
        // and not the previous one.
        Promise(isDead ? 0 : CurrentReward);
        new TossDrawnEvent(machine.CurrentStep, isDead).Raise();

        ControlGroup.ShowCall(isHead);
        await machine.SpinAsync(SpinGame.Of(MachineModel!, RiskIndex + 1, isDead, isHead), RoundToken);
        // After a loss, show which side the player called. The sign on the fountain shows which side came up.
        string message = isDead ? Text("REZI_ZU.CALLED", CoinView.NameOf(isHead)) : Text("REZI_ZU.RIGHT");
        // A win of 0 shows the message without TAKE. That also holds for a won single toss, which
        // is paid out below without a further choice.
        ControlGroup.ShowWin(isDead || !IsSeriesToss ? 0 : CurrentReward, message);
        await Frame.DelayReal(SecondsAfterToss, RoundToken);
        // A win with steps left opens the next choice. After the last win, or a loss without a
        // finish menu, the round ends here. If the menu does open, its buttons lead to Finish or
        // ContinueAfterRevive.
        if (!isDead && !machine.IsAllStepsPassed)
        {
            machine.UpdateCurrentProgressBarStep();
            OpenPicking();
            TryShowTutorial(TutorialType.Collect);
        }
        else if (!isDead || !TryToShowFinishMenu())
        {
            Finish(!isDead);
        }
    }

    private void ContinueAfterRevive()
    {
        // Before the first won toss, a free round has no stake to return.
        Promise(machine.CurrentStep == 0 && IsPlayedWithRewardedAds ? 0 : CurrentReward);
        // The lost toss didn't advance the machine, so this is the step that was lost and will be
        // played again.
        new TossRevivedEvent(machine.CurrentStep).Raise();
        machine.UpdateCurrentProgressBarStep();
        OpenPicking();
    }

    private void Finish(bool isWin)
    {
        // After a loss the amount is still that of the last won toss, so isWin has to carry the
        // outcome.
        FinishAndGiveReward(CurrentReward, _currentMultiplier, isWin);
        // Makes the machine ready for the next round and goes back to step 0, so anything that
        // needs the final step must come before.
        machine.ResetProgress();
    }
}
