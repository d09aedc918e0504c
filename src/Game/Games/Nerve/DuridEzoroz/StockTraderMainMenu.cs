// The round of Durid Ezoroz: the stake follows a price until the player takes it, or the chart ends and it is lost.
using Orvel.App.Models;
using Orvel.Engine.Sound;
using Orvel.Play;

namespace Orvel.Games.Nerve.DuridEzoroz;

/// <summary>A chart has begun, and can be sold at once. The players of the tests keep their book by it.</summary>
public readonly record struct ChartOpenedEvent : IEvent;

public sealed class StockTraderMainMenu(StockTraderMachine machine) : BaseMainMenuSegmented<StockTraderModel, StockTraderSegmentModel, StockTraderGameControlGroup, StockTraderMachine>
{
    private const float LossSeconds = 0.25f, SaleSeconds = 0.5f, MusicVolume = 0.3f, LessonPercent = 12;

    private bool _payoutTaken, _isLessonTried;

    /// <summary>A chart runs and hasn't been taken.</summary>
    public bool CanTake { get; private set; }

    public override StockTraderMachine Machine => machine;
    public override float LastMultiplier => machine.CurrentMultiplier;
    public override int RiskOptionCount => CurrentSegment.Boards[0].Risks.Count;
    public override int BoardOptionCount => CurrentSegment.Boards.Count;

    public override IReadOnlyList<string> BoardOptionDescriptions =>
        [.. CurrentSegment.Boards.Select(static board => $"<size=60%>%{board.Risks.Max(static risk => risk.MaxMultiplier)}</size>")];

    protected override MenuType ClaimMenuType => MenuType.Result;
    protected override float RewardedClaimMultiplier => MachineModel!.RewardedMultiplier;
    protected override float ReclaimMultiplier => MachineModel!.ReclaimMultiplier;
    protected override bool UseBoardFeatureResetting => true;

    /// <summary>Sells at the price that is shown, at any moment of the chart.</summary>
    public void OnPayoutButtonClick()
    {
        if (!CanTake)
            return;
        (CanTake, _payoutTaken) = (false, true);
        Promise(CurrentReward);
        machine.StopChart();
        ControlGroup.HistoryController.TryNext(new StockTraderHistoryItem.AchievementArgs(Math.Max(-100, machine.CurrentPoint)));
        if (CurrentReward > 0)
            machine.ShowSale(isGain: CurrentReward > RoundBet);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        machine.Moved += OnChartMoved;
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
        machine.Setup(MachineModel!, SegmentIndex, SelectedBoardIndex, SelectedRiskIndex);
        ControlGroup.SetInGameControls(inGame: false, payoutInteractable: false, 0);
    }

    protected override async Task PlayRoundAsync()
    {
        CanTake = true;
        _payoutTaken = false;
        _isLessonTried = false;
        Task chart = machine.StartChartAsync(RoundToken);
        KeepPromising(() => CurrentReward);
        new ChartOpenedEvent().Raise();
        UpdateRewardText();
        PlayMusic(StockTraderSounds.InGameMusic);

        await chart;
        CanTake = false;
        long reward = CurrentReward;
        bool isWin = _payoutTaken && reward > 0;
        Promise(reward);
        ControlGroup.SetInGameControls(inGame: true, payoutInteractable: false, reward);
        if (isWin)
            FeedbackManager.Provider.Feed(Feedback.Success, volume: 0.2f);
        await Frame.Delay(isWin ? SaleSeconds : LossSeconds, RoundToken);
        FinishAndGiveReward(isWin ? reward : RoundBet, LastMultiplier, isWin);

        // The line stays behind the popup, and says why.
        (machine.IsRunning, machine.IsReadyToUse) = (false, true);
        LeaveChart();
        if (ProgressRemainingPlayCount())
            UpdateBoard();
    }

    // The chart and the history show whole percents.
    protected override float GetPaidMultiplier(long win, float reported) => StockTraderRules.GetMultiplier((int)machine.CurrentPoint);

    protected override void OnResultMenuClosed()
    {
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
        type == TutorialType.Collect ? () => CanTake && machine.CurrentPoint >= LessonPercent : base.GetConditionFor(type);

    private static void PlayMusic(Clip clip) => FeedbackManager.Provider.ReplaceMusic(clip, MusicVolume);

    private void LeaveChart()
    {
        CanTake = false;
        ControlGroup.SetInGameControls(inGame: false, payoutInteractable: false, 0);
        PlayMusic(StockTraderSounds.ReadyStateMusic);
    }

    private void OnChartMoved()
    {
        if (!CanTake)
            return;
        UpdateRewardText();
        ControlGroup.IsTakeWide = true;
        if (_isLessonTried || machine.CurrentPoint < LessonPercent)
            return;
        _isLessonTried = true;
        TryShowTutorial(TutorialType.Collect);
    }

    private void UpdateRewardText() => ControlGroup.SetInGameControls(inGame: true, payoutInteractable: true, CurrentReward);
}
