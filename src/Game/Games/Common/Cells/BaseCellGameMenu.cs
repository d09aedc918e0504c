// Base screen for games in which the player opens cells and avoids mines.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Common.Cells;

/// <summary>Raised before a pick's result is shown, and again if a second chance saves the player.</summary>
public readonly record struct CellDecidedEvent(bool IsLost, int GemReveals) : IEvent;

public abstract class BaseCellGameMenu<TModel, TSegment> : BaseMainMenuSegmented<TModel, TSegment, MineGameControlGroup, BaseMineLogicMachine<TModel, TSegment>>
    where TModel : BaseMineLogicModel<TSegment>
    where TSegment : PlayCountSegmentedModel
{
    private const float SecondsBeforeOffer = 1;

    private Tween? _idleTimer;
    private Cell _lastRevealedCell = null!;
    private Task _offer = Task.CompletedTask;

    /// <summary>True from the start of the round until the whole board is revealed.</summary>
    public bool GameInProgress { get; private set; }

    /// <summary>True while the player can cash out: after a pick, before the next one.</summary>
    protected bool CanPayout { get; private set; }

    protected override MenuType ClaimMenuType => MenuType.Result;
    protected override int ReportedSegment => CurrentSegment.MinPlayCount;
    protected override float RewardedClaimMultiplier => MachineModel!.RewardedMultiplier;
    protected override float ReclaimMultiplier => MachineModel!.ReclaimMultiplier;
    protected override float FinishMenuShowChance => MachineModel!.FinishShowChance;
    protected override bool UseBoardFeatureResetting => true;

    /// <summary>Builds the picture in the second-chance offer; null for the default picture.</summary>
    protected virtual Func<SceneObject>? SecondChanceIcon => null;

    /// <summary>Text key of the second-chance offer's description; null for the default text.</summary>
    protected virtual string? SecondChanceDescriptionKey => null;

    /// <summary>The multiplier for cashing out now; 1 while the player has found nothing, which returns the bet.</summary>
    protected virtual float PayoutMultiplier => GetMultiplier(Machine.GemReveals) is > 0 and var multiplier ? multiplier : 1;

    public override bool Play(bool isRewarded) => !GameInProgress && base.Play(isRewarded);

    public void OnPayoutButtonClick()
    {
        if (CanPayout)
            ContinueRound(TakeAsync);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Machine.OnCellClicked = OnCellClicked;
        Machine.OnResultDecided = OnResultDecided;
        Machine.OnCellRevealed = OnCellRevealed;
        foreach (MineGameControlGroup group in ControlGroups)
            group.PayoutClicked = OnPayoutButtonClick;
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        ListenWhileShown<MineBoardCompletedEvent>(OnBoardCompleted);
    }

    protected override List<long> LoadBets() => MachineModel!.Bets;

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        Machine.Setup(MachineModel!, ControlGroup.HitController, SegmentIndex, SelectedBoardIndex, SelectedRiskIndex, CurrentCharacterData!);
    }

    protected override void UpdateGameState(bool isRunning)
    {
        base.UpdateGameState(isRunning);
        CanPayout = false;
        ControlGroup.UpdatePayoutButton(IsGameRunning, canPayout: false, 0);
    }

    protected override bool TryToUpdateSegment(bool force)
    {
        if (!base.TryToUpdateSegment(force))
            return false;
        new MineSegmentChangeEvent(CurrentSegment).Raise();
        return true;
    }

    protected override Func<bool> GetConditionFor(TutorialType type) =>
        type == TutorialType.FirstStepTutorial ? () => GameInProgress && Machine.GemReveals == 0 : base.GetConditionFor(type);

    protected sealed override async Task PlayRoundAsync()
    {
        GameInProgress = true;
        await OnGameStarted();
        StartIdleTimer();
        OnGameReadyToPlay();
    }

    /// <summary>Prepares the board after the bet was spent; completes when the player can pick a cell.</summary>
    protected virtual Task OnGameStarted() => Machine.StartNewGame(RoundToken);

    protected virtual void OnGameReadyToPlay() => TryShowTutorial();

    /// <summary>Called for every tap on a cell, even between rounds, so a tap can start one.</summary>
    protected virtual void OnCellClicked(Cell cell, int reveals)
    {
        if (Machine.CanPick(cell))
            ContinueRound(() => PickAsync(cell));
    }

    /// <summary>Called when a picked cell has opened; blocks the next pick until the task completes.</summary>
    protected virtual Task OnCellRevealed(Cell cell, HitItem? hit, int reveals)
    {
        _lastRevealedCell = cell;
        return cell.CellResult == Cell.Result.Bomb && TryToShowFinishMenu() ? _offer : ContinueGame(cell.CellResult);
    }

    protected virtual void OnCellsUnlocked() { }

    protected override void ShowFinishMenu() => _offer = OfferAsync(_lastRevealedCell);

    protected virtual void OnBoardCompleted(MineBoardCompletedEvent completed)
    {
        if (!GameInProgress)
            return;
        float multiplier = completed.IsWon ? PayoutMultiplier : GetMultiplier(completed.RevealCount);
        GameInProgress = false;
        FinishAndGiveReward(Gems.WinRounded(RoundBet, multiplier), multiplier, completed.IsWon);
        ClearBoard();
    }

    protected override void OnBrokenOff()
    {
        if (!GameInProgress)
            return;
        GameInProgress = false;
        ClearBoard();
    }

    protected virtual float GetMultiplier(int revealCount) => Machine.ChanceModel.GetMultiplierByRevealCount(revealCount);

    /// <summary>Prepares the board for the next round, after a finished or an interrupted one.</summary>
    /// <param name="segmentChanged">True if the player has now played enough rounds for the next segment, which has other boards or odds.</param>
    protected abstract void OnPostCompletion(bool segmentChanged);

    /// <summary>Shows the current win on the cash-out button, which stays disabled until the player can pick again.</summary>
    protected void ShowPayout()
    {
        ControlGroup.UpdatePayoutButton(gameInProgress: true, canPayout: !Machine.IsLost, PayoutMultiplier);
        ControlGroup.UpdatePayoutButton(gameInProgress: true, canPayout: false);
    }

    private Task PickAsync(Cell cell)
    {
        LockBoard();
        return Machine.ProgressCellClickAsync(cell);
    }

    private Task TakeAsync()
    {
        LockBoard();
        return Machine.CompleteGame();
    }

    private void OnResultDecided()
    {
        Promise(Machine.IsLost ? 0 : Gems.WinRounded(RoundBet, PayoutMultiplier));
        new CellDecidedEvent(Machine.IsLost, Machine.GemReveals).Raise();
    }

    private async Task ContinueGame(Cell.Result result)
    {
        Task<bool> canContinue = Machine.ContinueGame(result);
        ShowPayout();
        if (!await canContinue)
            return;
        // The round goes on, so let the player cash out before the next pick.
        CanPayout = true;
        ControlGroup.UpdatePayoutButton(gameInProgress: true, canPayout: true);
        StartIdleTimer();
        OnCellsUnlocked();
    }

    private async Task OfferAsync(Cell mine)
    {
        await Frame.Delay(SecondsBeforeOffer, RoundToken);
        MenuManager.Navigate(MenuType.Finish, new FinishMenu.Args(
            SecondChanceIcon,
            onRejected: () => ContinueRound(() => ContinueGame(Cell.Result.Bomb)),
            onRewardCompleted: () => ContinueRound(() => ContinueAfterMineAsync(mine)),
            SecondChanceDescriptionKey));
    }

    private Task ContinueAfterMineAsync(Cell mine)
    {
        mine.SetResult(Cell.Result.ShieldedBomb);
        // The round was decided as lost: without this, every further cell would be a mine.
        Machine.UpdateResultStrategy(DecisionType.Random);
        return ContinueGame(Cell.Result.ShieldedBomb);
    }

    private void LockBoard()
    {
        _idleTimer?.Kill();
        CanPayout = false;
        ControlGroup.UpdatePayoutButton(gameInProgress: true, canPayout: false);
    }

    private void StartIdleTimer()
    {
        _idleTimer?.Kill();
        if (MachineModel!.IdleDelaySeconds > 0)
            _idleTimer = new Sequence().Interval(MachineModel.IdleDelaySeconds).Real().For(this).Done(OnIdleTimerOver);
    }

    private void OnIdleTimerOver()
    {
        Machine.VibratePlayableCells();
        StartIdleTimer();
    }

    private void ClearBoard()
    {
        _idleTimer?.Kill();
        Machine.UpdateResultStrategy(MachineModel!.DecisionType);
        OnPostCompletion(ProgressRemainingPlayCount());
    }
}
