// Runs a round of Rivar: spins until the win is collected or lost.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Services.Ads;
using Orvel.Services.Notifications;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Quick.Rivar;

/// <summary>Raised before each spin of the reel, so that tests can calculate the expected win.</summary>
/// <param name="Positions">Number of steps that each planet had moved forward before the spin.</param>
/// <param name="ProgressMultiplier">Number of steps that the planet on the reel now moves.</param>
public readonly record struct TwistDrawnEvent(int[] Positions, int ProgressMultiplier) : IEvent;

/// <summary>
/// Play starts a spin through the base class, and PlayRoundAsync draws the result, animates it and
/// hands over to EndSpin. While a planet has progress the round stays open, and the player may spin
/// again, collect or rewind. After a change to the rings or flags, UpdateState must run to bring
/// the buttons in line.
/// </summary>
public sealed class TwistMenu(TwistMachine machine, SceneObject rewindButton)
    : BaseMainMenuSegmented<TwistModel, TwistSegmentModel, TwistGameControlGroup, TwistMachine>
{
    /// <summary>
    /// _segmentUpdateRequired tells the next UpdateBoard to keep the planets' progress. _isSpinning
    /// lasts from the start of PlayRoundAsync to EndSpin, so it outlasts the reel's own turning.
    /// </summary>
    private bool _segmentUpdateRequired, _isSpinning;

    // True after a payout: the player must spin again before they collect the remaining win.
    private bool _mustSpinBeforeCollect;
    /// <summary>
    /// Above 0 just while TeachInstantRewardAsync waits; the condition of the instant reward
    /// tutorial reads it.
    /// </summary>
    private long _earnedInstantReward;
    private int _hyperDriveTotalPlays, _hyperDriveRemainingPlays, _rewindButtonShownCount;

    public bool IsHyperDriveActive => _hyperDriveRemainingPlays > 0;

    public override TwistMachine Machine => machine;
    public override int BoardOptionCount => CurrentSegment.Boards.Count;
    public override int RiskOptionCount => OfBoard(CurrentSegment.Boards).Risks.Count;
    public override float LastMultiplier => machine.CalculatePayout(PayoutType.All, RoundBet).Multiplier;

    /// <summary>Additional steps on each board's rings, compared with the first board.</summary>
    public override IReadOnlyList<string> BoardOptionDescriptions =>
        [.. CurrentSegment.Boards.Select(board => $"{StepsOf(board) - StepsOf(CurrentSegment.Boards[0]):+0;-0;0}")];

    protected override float RewardedClaimMultiplier => MachineModel!.RewardedMultiplier;
    protected override bool IsBetSpendPerTurn => true;
    protected override bool IsControlGroupUpdated => machine.HasProgress;
    protected override bool IsGameFinishedOnMachineReady => false;
    protected override bool IsSomethingAtStake => IsGameRunning || IsHyperDriveActive;

    // The reel also turns during a rewind, while the player can already collect.
    private bool CanSpin => !_isSpinning && machine.IsReady;

    // Let players who can't afford another spin always collect, so that they aren't stuck.
    private bool IsCollectBlocked => _isSpinning || _mustSpinBeforeCollect && Account.SoftCurrencyBalance >= CurrentBet;

    /// <summary>
    /// A risk index beyond the board's list falls back to its last risk: index 4 on a board with 3
    /// risks gives index 2. The list must not be empty, which TwistBoardModel.Check requires.
    /// </summary>
    public TwistRiskModel GetRisk(int board, int risk)
    {
        List<TwistRiskModel> risks = CurrentSegment.Boards[board].Risks;
        return risks[Math.Min(risk, risks.Count - 1)];
    }

    public override bool Play(bool isRewarded)
    {
        if (!CanSpin)
            return false;
        // Read before base.Play, which may end the old round and change RoundBet and
        // CurrentReward. It stays 0 unless a paid spin starts at a different bet while planets
        // have progress.
        long paidForRings = !isRewarded && machine.HasProgress && RoundBet != CurrentBet ? CurrentReward : 0;
        bool isStarted = base.Play(isRewarded);
        // Starting a paid spin has ended the free spin's round: tell the player what it paid.
        if (paidForRings > 0)
        {
            string amount = StringUtils.ToDotNumber(paidForRings);
            InGameNotification.AddWithLocalizationUnique("TWIST.RINGS_PAID", NotificationIconType.Regular, amount);
        }
        return isStarted;
    }

    public void OnAllPayoutClicked() => ContinueRound(() => Payout(PayoutType.All));

    public void OnPartialPayoutClicked() => ContinueRound(() => Payout(PayoutType.Partial));

    public void ResetHyperDrive() => UpdateHyperDriveCounter(0, 0);

    protected override void OnCreated()
    {
        base.OnCreated();
        ControlGroup.HighlightedPayoutChanged += machine.LightPrize;
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        ListenWhileShown<TwistMachineCompletedEvent>(_ => ProgressExperience(Configs.BallDropExperience));
        ListenWhileShown<HyperDriveEarnedEvent>(earned => UpdateHyperDriveCounter(earned.PlayCount, earned.PlayCount));
        // The balance decides whether IsCollectBlocked applies, so a change in the inventory can
        // free or block the collect buttons. Passing _isSpinning on keeps a running spin's state.
        ListenWhileShown<InventoryUpdateEvent>(_ => UpdateState(_isSpinning));
        UpdateRewindButton(false);
        ResetHyperDrive();
    }

    protected override List<long> LoadBets() => MachineModel!.Bets;

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        machine.Setup(MachineModel!, CurrentSegment, SelectedBoardIndex, SelectedRiskIndex, keepProgress: _segmentUpdateRequired);
        _segmentUpdateRequired = false;
        UpdateState(_isSpinning);
    }

    /// <summary>
    /// Planets with progress hold an uncollected win, so the game counts as running between spins,
    /// too.
    /// </summary>
    protected override void UpdateGameState(bool isRunning) => base.UpdateGameState(isRunning || machine.HasProgress);

    protected override async Task PlayRoundAsync()
    {
        UpdateState(true);
        UpdateRewindButton(false);
        _earnedInstantReward = 0;

        // Copied before Draw, which moves the rings to their new positions at once.
        int[] positions = [.. machine.Rings.Select(static ring => ring.CurrentStepIdx)];
        // Remembered for the end of the spin: if a hyper drive is earned while this spin runs, the
        // new plays must not be reduced by a spin that didn't use them.
        bool isDriven = IsHyperDriveActive;
        // Configured step counts below 1 are raised to 1, so a driven spin never moves a planet by
        // less than a normal one.
        int progressMultiplier = isDriven ? Math.Max(1, Configs.HyperDriveModel.StepCount) : 1;
        // Decide the spin before showing anything, so that players can't quit to escape a loss.
        TwistHistoryEntry spin = machine.Draw(progressMultiplier);
        long instantReward = TwistRules.GetInstantReward(spin.VisitedSteps, RoundBet);
        Promise(CurrentReward + instantReward);
        new TwistDrawnEvent(positions, progressMultiplier).Raise();

        await machine.SpinAsync(spin, () => TryShowTutorial(), RoundToken);
        if (isDriven)
            UpdateHyperDriveCounter(_hyperDriveTotalPlays, _hyperDriveRemainingPlays - 1);
        if (instantReward > 0)
            await TeachInstantRewardAsync(instantReward);
        EndSpin(spin.ElementType, instantReward + CountSpinTowardsSegment());
    }

    protected override void OnRewardedVideoCompletedInternal(AdPlaces place)
    {
        // The button may have been hidden by the time the video ends, and then there is no longer
        // a spin to undo.
        if (place == AdPlaces.twist_rewind_rewarded && rewindButton.Active)
            ContinueRound(Rewind);
    }

    protected override void OnBrokenOff()
    {
        // The flag must be cleared before UpdateState, which reads it through IsCollectBlocked.
        _mustSpinBeforeCollect = false;
        _earnedInstantReward = 0;
        UpdateRewindButton(false);
        UpdateState(false);
    }

    /// <summary>
    /// Returns functions rather than results, so the state is read when a tutorial is about to
    /// show. Collect waits until the partial collect tutorial is completed, and types that match no
    /// case here go to the base class.
    /// </summary>
    protected override Func<bool> GetConditionFor(TutorialType type) => type switch
    {
        TutorialType.InstantRewardAndMoveBack => () => IsGameRunning && _earnedInstantReward > 0,
        TutorialType.PartialCollect => () => IsGameRunning && ControlGroup.IsPartialCollectAvailable,
        TutorialType.Collect => () => IsGameRunning && TutorialUtils.IsCompleted(TutorialType.PartialCollect) && ControlGroup.IsCollectAvailable,
        TutorialType.Rewind => () => IsGameRunning && _rewindButtonShownCount >= MachineModel!.RewindTutorialShowThreshold && rewindButton.Active,
        _ when TwistElementTutorial.Elements.TryGetValue(type, out ElementType element) => () => machine.LastElementType == element,
        _ => base.GetConditionFor(type),
    };

    /// <summary>
    /// The first ring of the first risk stands for the whole board. If the first board has 8 steps
    /// here and another has 10, their descriptions are "0" and "+2".
    /// </summary>
    private static int StepsOf(TwistBoardModel board) => board.Risks[0].Rings[0].Steps.Count;

    private async Task TeachInstantRewardAsync(long reward)
    {
        // Set before TryShowTutorial, because the tutorial's condition requires a value above 0.
        _earnedInstantReward = reward;
        TryShowTutorial();
        // Wait for the tutorial's end, or the reward's popup would cover it.
        await Frame.Until(() => !IsTutorialActive, RoundToken);
        _earnedInstantReward = 0;
    }

    // After enough spins, the multipliers change. Returns what the player is owed if their win shrinks.
    private long CountSpinTowardsSegment()
    {
        // Must be read before UpdateBoard replaces the multipliers. If the win falls from 500 to
        // 420, the player is owed 80; if it grows, Math.Max makes the result 0.
        long before = CurrentReward;
        if (!ProgressRemainingPlayCount())
            return 0;
        _segmentUpdateRequired = true;
        UpdateBoard();
        return Math.Max(0, before - CurrentReward);
    }

    /// <summary>
    /// The reward is what this spin pays at once: an instant reward plus any compensation for a new
    /// segment. With progress left, it is paid as a part and the round goes on; otherwise the round
    /// ends, as a loss if the reward is 0.
    /// </summary>
    private void EndSpin(ElementType element, long reward)
    {
        _mustSpinBeforeCollect = reward > 0;
        if (machine.HasProgress)
            PayPart(reward, CurrentReward);
        else
            FinishAndGiveReward(reward, (float)reward / RoundBet, isWin: reward > 0);
        UpdateState(false);
        // A rewind is offered just for a black hole that paid nothing; UpdateRewindButton checks
        // the remaining conditions.
        UpdateRewindButton(element == ElementType.Black && reward == 0);
        if (reward == 0 && machine.HasProgress)
            TryShowTutorial();
    }

    private Task Payout(PayoutType type)
    {
        (long amount, float multiplier) = machine.CalculatePayout(type, RoundBet);
        // The amount is calculated before StartOver moves the planets back, since afterwards the
        // rings no longer hold the steps being paid. A blocked or empty payout leaves everything
        // unchanged.
        if (IsCollectBlocked || amount <= 0)
            return Task.CompletedTask;
        machine.StartOver(type);
        if (amount > RoundBet)
            machine.Orrery.Cheer();
        // HasProgress now describes the rings after StartOver. If anything remains, the player
        // must spin before collecting again and the round stays open; otherwise it is finished.
        _mustSpinBeforeCollect = machine.HasProgress;
        if (machine.HasProgress)
            PayPart(amount, CurrentReward, multiplier);
        else
            FinishAndGiveReward(amount, multiplier, isWin: true);
        // Collecting forfeits the remaining hyper drive plays, even when just a part of the win is
        // taken.
        ResetHyperDrive();
        UpdateRewindButton(false);
        UpdateState(false);
        return Task.CompletedTask;
    }

    private Task Rewind()
    {
        UpdateRewindButton(false);
        // The 2 covers the current state and the one before it, which is restored. The rings'
        // positions change within this call, so CurrentReward below is already the restored win.
        Task shown = machine.Rewind(2, RoundToken);
        Promise(CurrentReward);
        UpdateState(false);
        // Don't wait for the animation: the player may collect at once.
        UnlockSpinAsync(shown).Forget("a rewind");
        return Task.CompletedTask;
    }

    private async Task UnlockSpinAsync(Task rewind)
    {
        await rewind;
        // CanSpin is evaluated anew instead of being set to true, because another spin may have
        // begun by the time the animation ends.
        ControlGroup.CanSpin = CanSpin;
    }

    private void UpdateState(bool isSpinning)
    {
        // Must be assigned before CanSpin and IsCollectBlocked are read, because both depend on
        // it.
        _isSpinning = isSpinning;
        ControlGroup.CanSpin = CanSpin;
        if (isSpinning)
        {
            // Keep the old amounts on the collect buttons: new ones would reveal the spin's result.
            ControlGroup.BlockCollect();
            return;
        }
        (long allAmount, float allMultiplier) = machine.CalculatePayout(PayoutType.All, RoundBet);
        (long partialAmount, float partialMultiplier) = machine.CalculatePayout(PayoutType.Partial, RoundBet);
        ControlGroup.SetButtons(allAmount, partialAmount, allMultiplier, partialMultiplier, IsCollectBlocked);
        RefreshControlGroupState();
    }

    private void UpdateRewindButton(bool tryShow)
    {
        // The history needs a state to return to, a planet must still have progress, and the win
        // left must reach the risk's threshold: with a threshold of 1.5, a multiplier of 1.2 hides
        // the button.
        rewindButton.Active = tryShow
            && machine.CanRewind
            && machine.HasProgress
            && machine.Risk.RewindThresholdMultiplier <= LastMultiplier;
        if (!rewindButton.Active)
            return;
        // Counts appearances even when a tutorial suppresses the tooltip; the rewind tutorial
        // waits for this count to reach its configured threshold.
        _rewindButtonShownCount++;
        if (IsTutorialActive)
            return;
        string message = Text("TWIST.REWIND_TOOLTIP");
        TooltipManager.Instance.ShowTooltip(new Tooltip.Args(message, rewindButton, Tooltip.Placement.Bottom, ShowTime: 3));
    }

    /// <summary>
    /// Both fields are stored before IsHyperDriveActive is read for the orrery. The total stays
    /// fixed while plays are used up, so the progress ring shows the share that remains.
    /// </summary>
    private void UpdateHyperDriveCounter(int total, int remaining)
    {
        _hyperDriveTotalPlays = total;
        _hyperDriveRemainingPlays = remaining;
        ControlGroup.ShowHyperDrive(total, remaining);
        machine.Orrery.IsHyperDriving = IsHyperDriveActive;
    }
}
