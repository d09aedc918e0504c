// Runs a round of Penalty Shoot, from the tap on a target to the payout.
using Orvel.Play;
using Orvel.Ui.Controls;

namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>Tells the tests each shot's result as soon as it is decided.</summary>
public readonly record struct PenaltyShotDrawnEvent(Shot Shot) : IEvent;

public sealed class PenaltyShootMenu(PenaltyShootMachine machine, StreakProgressBar streakProgressBar)
    : BaseMainMenuSegmented<PenaltyShootModel, PenaltyShootSegmentModel, GameControlGroup, PenaltyShootMachine>
{
    private ShootPoint? _tappedPoint;

    public required Button PlayButton { get; init; }

    public override PenaltyShootMachine Machine => machine;
    public override int BoardOptionCount => CurrentSegment.Boards.Count;
    public override int RiskOptionCount => OfBoard(CurrentSegment.Boards).Risks.Count;
    public override IReadOnlyList<string> BoardOptionDescriptions => [.. CurrentSegment.Boards.Select(static board => $"{board.Risks[0].ShootPoints.Count}")];

    protected override MenuType ClaimMenuType => MenuType.None;
    protected override bool UseBoardFeatureResetting => true;
    protected override bool IsBetSpendPerTurn => true;
    protected override bool IsAutoExperienceAtGameComplete => false;
    protected override bool IsSegmentUpdateLocked => IsBoosted;

    // The machine is ready again before the shot is paid.
    protected override bool IsGameFinishedOnMachineReady => false;

    private bool IsBoosted => machine.IsFreezeActive || machine.IsGoldenGoalActive;

    /// <summary>Ignores a tap during a shot, which the base class would save up for another shot.</summary>
    public override bool Play(bool isRewarded) => machine.IsReadyToUse && base.Play(isRewarded);

    protected override List<long> LoadBets() => MachineModel!.Bets;

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        ListenWhileShown<PenaltyShootRequestEvent>(OnPenaltyShootRequested);
        ListenWhileShown<FreezeStateChangedEvent>(_ => UpdateFeatureUI());
        ListenWhileShown<GoldenGoalStateChangedEvent>(_ => UpdateFeatureUI());
        // A booster may have ended while this menu was hidden, when it receives no events.
        UpdateFeatureUI();
    }

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        ControlGroup.SelectionController.SetVisibilities();
        machine.Setup(MachineModel!, SegmentIndex, SelectedBoardIndex, SelectedRiskIndex);
        SetupStreakBar();
    }

    protected override async Task PlayRoundAsync()
    {
        Shot shot = machine.Draw(RoundBet, _tappedPoint);
        Promise(shot.Reward);
        if (!shot.IsGoal)
            streakProgressBar.StoreMiss();
        new PenaltyShotDrawnEvent(shot).Raise();

        PlayButton.Interactable = false;
        await machine.ShootAsync(shot, RoundToken);
        PlayButton.Interactable = true;
        new StreakUpdateEvent(shot.IsGoal).Raise();
        FinishAndGiveReward(shot.Reward, shot.Multiplier, shot.IsGoal);
        ProgressExperience(Configs.BallDropExperience);
        if (ProgressRemainingPlayCount())
            UpdateBoard();
        // Let the streak's booster popup open first, before the next shot or another offer.
        if (streakProgressBar.IsAboutToOffer)
            await Frame.Until(() => !streakProgressBar.IsAboutToOffer, RoundToken);
        UpdateGameState(false);
    }

    protected override void OnBrokenOff()
    {
        PlayButton.Interactable = true;
        SetupStreakBar();
    }

    /// <summary>An active booster counts as a running game, which locks bet, risk and board.</summary>
    protected override void UpdateGameState(bool isRunning) => base.UpdateGameState(isRunning || IsBoosted);

    protected override void ProcessBoardFeatureResetting()
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBoardIndex, 0).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedRiskIndexByBoard, new List<int> { 0 }).Raise();
        new BoardIndexChangedEvent(0).Raise();
        new RiskFactorChangedEvent(0).Raise();
    }

    private void OnPenaltyShootRequested(PenaltyShootRequestEvent request)
    {
        _tappedPoint = request.ShootPoint;
        OnPlayButtonClick(false);
        _tappedPoint = null;
    }

    private void SetupStreakBar()
    {
        streakProgressBar.Setup(Configs.StreakBarModel);
        streakProgressBar.UpdateVisibility(!IsBoosted);
    }

    private void UpdateFeatureUI()
    {
        streakProgressBar.UpdateVisibility(!IsBoosted);
        machine.UpdateShootPoints();
        UpdateGameState(machine.IsRunning);
    }
}
