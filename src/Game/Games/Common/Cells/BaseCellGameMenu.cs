// The round of every cell game: play, pick by pick, until a mine, the last gem or the take button ends it.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Common.Cells;

/// <summary>A pick was drawn or a mine was shielded; nothing of it is shown yet. The players of the tests keep their book by it.</summary>
public readonly record struct CellDecidedEvent(bool IsLost, int GemReveals) : IEvent;

public abstract class BaseCellGameMenu<TModel, TSegment> : BaseMainMenuSegmented<TModel, TSegment, MineGameControlGroup, BaseMineLogicMachine<TModel, TSegment>>
    where TModel : BaseMineLogicModel<TSegment>
    where TSegment : PlayCountSegmentedModel
{
    private const float SecondsBeforeOffer = 1;

    private Tween? _idleTimer;
    private Cell _lastRevealedCell = null!;
    private Task _offer = Task.CompletedTask;

    /// <summary>From the play button until the board has opened.</summary>
    public bool GameInProgress { get; private set; }

    /// <summary>Something was found, and the board waits for the player.</summary>
    protected bool CanPayout { get; private set; }

    protected override MenuType ClaimMenuType => MenuType.Result;
    protected override int ReportedSegment => CurrentSegment.MinPlayCount;
    protected override float RewardedClaimMultiplier => MachineModel!.RewardedMultiplier;
    protected override float ReclaimMultiplier => MachineModel!.ReclaimMultiplier;
    protected override float FinishMenuShowChance => MachineModel!.FinishShowChance;
    protected override bool UseBoardFeatureResetting => true;

    /// <summary>What floats in the offer of a second chance; without one it shows its own.</summary>
    protected virtual Func<SceneObject>? FinishIcon => null;

    /// <summary>The key of what that offer says.</summary>
    protected virtual string? FinishDescriptionKey => null;

    /// <summary>What the round is worth to one who stops now. A win of nothing, as behind a shielded first pick, gives the bet back.</summary>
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
        Machine.OnDecided = OnDecided;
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

    /// <summary>The bet is spent. Ends when the first cell can be picked.</summary>
    protected virtual Task OnGameStarted() => Machine.StartNewGame(RoundToken);

    protected virtual void OnGameReadyToPlay() => TryShowTutorial();

    /// <summary>Every tap on a cell comes here, also between rounds.</summary>
    protected virtual void OnCellClicked(Cell cell, int reveals)
    {
        if (Machine.CanPick(cell))
            ContinueRound(() => PickAsync(cell));
    }

    /// <summary>The picked cell lies open, and the board stays locked until this has ended.</summary>
    protected virtual Task OnCellRevealed(Cell cell, HitItem? hit, int reveals)
    {
        _lastRevealedCell = cell;
        return cell.CellResult == Cell.Result.Bomb && TryToShowFinishMenu() ? _offer : ContinueGame(cell.CellResult);
    }

    /// <summary>Behind a pick the round goes on, and the board waits for the next.</summary>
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

    /// <summary>Makes the board ready for the next round, also behind one that was broken off: anew where the segment may have changed.</summary>
    protected abstract void OnPostCompletion(bool segmentChanged);

    /// <summary>The button shows what the round is worth now, and still waits.</summary>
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

    private void OnDecided()
    {
        Promise(Machine.IsLost ? 0 : Gems.WinRounded(RoundBet, PayoutMultiplier));
        new CellDecidedEvent(Machine.IsLost, Machine.GemReveals).Raise();
    }

    // The button shows the new amount at once, and takes it when the board is ready for the next pick.
    private async Task ContinueGame(Cell.Result result)
    {
        Task<bool> goesOn = Machine.ContinueGame(result);
        ShowPayout();
        if (!await goesOn)
            return;
        CanPayout = true;
        ControlGroup.UpdatePayoutButton(gameInProgress: true, canPayout: true);
        StartIdleTimer();
        OnCellsUnlocked();
    }

    private async Task OfferAsync(Cell mine)
    {
        await Frame.Delay(SecondsBeforeOffer, RoundToken);
        MenuManager.Navigate(MenuType.Finish, new FinishMenu.Args(
            FinishIcon, () => ContinueRound(() => ContinueGame(Cell.Result.Bomb)), () => ContinueRound(() => ShieldAsync(mine)), FinishDescriptionKey));
    }

    // The deck has had its say: the rest of the round is played on mines that really lie there.
    private Task ShieldAsync(Cell mine)
    {
        mine.SetResult(Cell.Result.ShieldedBomb);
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
