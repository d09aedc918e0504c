// The main screen of Durid Ezoroz, where the player sells before the price crashes.
using Orvel.App.Models;
using Orvel.Engine.Sound;
using Orvel.Play;

namespace Orvel.Games.Nerve.DuridEzoroz;

/// <summary>Raised when a chart starts, for the tests' simulated players.</summary>
public readonly record struct ChartOpenedEvent : IEvent;

/// <summary>
/// A round spans three methods. PlayRoundAsync starts a chart and waits for it, while the machine's
/// PriceChanged event makes OnChartMoved refresh the reward on the button. OnPayoutButtonClick
/// stops the chart, which ends the wait early, and PlayRoundAsync then pays from the price at which
/// the chart stood still.
/// </summary>
public sealed class StockTraderMainMenu(StockTraderMachine machine)
    : BaseMainMenuSegmented<StockTraderModel, StockTraderSegmentModel, StockTraderGameControlGroup, StockTraderMachine>
{
    private const float LossSeconds = 0.25f, SaleSeconds = 0.5f, MusicVolume = 0.3f;

    // Opens the tutorial about selling as soon as the profit reaches this percentage.
    private const float TutorialPercent = 12;

    /// <summary>
    /// A sale and a crash both end the chart's task without an error, so _payoutTaken tells
    /// PlayRoundAsync which of them happened.
    /// </summary>
    private bool _payoutTaken, _isTutorialTried;

    /// <summary>True while the player can still sell.</summary>
    public bool CanTake { get; private set; }

    public override StockTraderMachine Machine => machine;
    public override float LastMultiplier => machine.CurrentMultiplier;
    /// <summary>
    /// Reading only the first board is enough, because StockTraderSegmentModel.Check requires as
    /// many risks on each board.
    /// </summary>
    public override int RiskOptionCount => CurrentSegment.Boards[0].Risks.Count;
    public override int BoardOptionCount => CurrentSegment.Boards.Count;

    public override IReadOnlyList<string> BoardOptionDescriptions =>
        [.. CurrentSegment.Boards.Select(static board => $"<size=60%>%{board.Risks.Max(static risk => risk.MaxMultiplier)}</size>")];

    protected override MenuType ClaimMenuType => MenuType.Result;
    protected override float RewardedClaimMultiplier => MachineModel!.RewardedMultiplier;
    protected override float ReclaimMultiplier => MachineModel!.ReclaimMultiplier;
    protected override bool UseBoardFeatureResetting => true;

    /// <summary>Sells at the current price.</summary>
    public void OnPayoutButtonClick()
    {
        // CanTake drops at the first accepted click, so a second click in the same round can't
        // sell again.
        if (!CanTake)
            return;
        CanTake = false;
        _payoutTaken = true;
        Promise(CurrentReward);
        // This only drops the plan. PlayAsync notices at its next frame and returns before its
        // crash code, so CurrentPoint keeps the sale price that the rest of the round reads.
        machine.StopChart();
        ControlGroup.HistoryController.TryNext(new StockTraderHistoryItem.AchievementArgs(machine.CurrentPoint));
        // A sale worth 0 gems gets no sale display, in line with PlayRoundAsync, which counts it
        // as a loss.
        if (CurrentReward > 0)
            machine.ShowSale(isGain: CurrentReward > RoundBet);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        machine.PriceChanged += OnChartMoved;
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        PlayMusic(StockTraderSounds.ReadyStateMusic);
    }

    protected override void OnBeforeHide()
    {
        base.OnBeforeHide();
        FeedbackManager.Provider.ReplaceMusic(null);
    }

    protected override List<long> LoadBets() => MachineModel!.Bets;

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        // Setup ends in ShowIdle, so changing the board or risk also clears the old chart and puts
        // the price back to 0.
        machine.Setup(MachineModel!, SegmentIndex, SelectedBoardIndex, SelectedRiskIndex);
        ControlGroup.SetInGameControls(inGame: false, payoutInteractable: false, 0);
    }

    protected override async Task PlayRoundAsync()
    {
        CanTake = true;
        _payoutTaken = false;
        _isTutorialTried = false;
        // The call runs up to its first frame wait before it returns, so the price is already at
        // the new chart's start when the reward is first shown below.
        Task chart = machine.StartChartAsync(RoundToken);
        KeepPromising(() => CurrentReward);
        new ChartOpenedEvent().Raise();
        UpdateRewardText();
        PlayMusic(StockTraderSounds.InGameMusic);

        await chart;
        CanTake = false;
        // After a full chart the price is float.MinValue, which GetMultiplier turns into 0. After
        // a sale at 25 % the multiplier is 1.25.
        long reward = CurrentReward;
        bool isWin = _payoutTaken && reward > 0;
        Promise(reward);
        ControlGroup.SetInGameControls(inGame: true, payoutInteractable: false, reward);
        if (isWin)
            FeedbackManager.Provider.Feed(Feedback.Success, volume: 0.2f);
        await Frame.Delay(isWin ? SaleSeconds : LossSeconds, RoundToken);
        // A loss passes the bet with isWin false, because an amount of 0 would be taken for the
        // whole bet.
        FinishAndGiveReward(isWin ? reward : RoundBet, LastMultiplier, isWin);

        // Allow the next round, but leave the chart visible under the result popup: OnResultMenuClosed clears it.
        machine.IsRunning = false;
        machine.IsReadyToUse = true;
        LeaveChart();
        if (ProgressRemainingPlayCount())
            UpdateBoard();
    }

    // Calculates the multiplier for the result popup from whole percents, so that it fits the percentage on the chart.
    protected override float GetPaidMultiplier(long win, float reported) => StockTraderRules.GetMultiplier((int)machine.CurrentPoint);

    protected override void OnResultMenuClosed()
    {
        // If the next chart is already running when the popup closes, ShowIdle would stop it.
        if (!machine.IsRunning)
            machine.ShowIdle();
    }

    protected override void OnBrokenOff() => LeaveChart();

    protected override void ProcessBoardFeatureResetting()
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBoardIndex, 0).Raise();
        new BoardIndexChangedEvent(0).Raise();
    }

    protected override Func<bool> GetConditionFor(TutorialType type) =>
        type == TutorialType.Collect ? () => CanTake && machine.CurrentPoint >= TutorialPercent : base.GetConditionFor(type);

    private static void PlayMusic(Clip clip) => FeedbackManager.Provider.ReplaceMusic(clip, MusicVolume);

    /// <summary>
    /// Finished and broken-off rounds both end here. CanTake goes first, so that a late price can't
    /// switch the payout button on again.
    /// </summary>
    private void LeaveChart()
    {
        CanTake = false;
        ControlGroup.SetInGameControls(inGame: false, payoutInteractable: false, 0);
        PlayMusic(StockTraderSounds.ReadyStateMusic);
    }

    private void OnChartMoved()
    {
        // Charts can also play without a round, as on the gallery page, and must not touch the
        // controls then.
        if (!CanTake)
            return;
        UpdateRewardText();
        ControlGroup.IsTakeWide = true;
        if (_isTutorialTried || machine.CurrentPoint < TutorialPercent)
            return;
        // Set before the attempt, so that prices above the limit don't retry it on each frame,
        // whether or not the tutorial opens.
        _isTutorialTried = true;
        TryShowTutorial(TutorialType.Collect);
    }

    private void UpdateRewardText() => ControlGroup.SetInGameControls(inGame: true, payoutInteractable: true, CurrentReward);
}
