// Base class of the tables where the player can bet on several spots. Each chip is paid for when placed, and refunded if it isn't played.
using Orvel.App.Models;
using Orvel.Engine.Sound;
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Services.Analytics;
using Orvel.Services.Notifications;
using Orvel.Ui;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Table;

public enum MultiBetMenuStates { None = -1, InBet = 0, Start = 1, Run = 2, Result = 3 }

public abstract class BaseMultiBetMenu<TModel, TSegment, TControlGroup, TMachine>
    : BaseMainMenuSegmented<TModel, TSegment, TControlGroup, TMachine>, IMultiBetTable
    where TModel : PlayCountSegmentedModelContainer<TSegment>
    where TSegment : PlayCountSegmentedModel
    where TControlGroup : BetGameControlGroup
    where TMachine : BaseMachine
{
    private const int BettingLayout = 0;
    private const int PlayingLayout = 1;

    // Index of the bet option of each placed chip, newest on top. Undo removes the newest.
    private readonly Stack<int> _betHistory = [];

    /// <summary>The buttons of the bet spots, in the order of <see cref="Bets"/>. Buttons without a bet are hidden.</summary>
    public required IReadOnlyList<AndarBaharBet> BetButtons { get; init; }

    /// <summary>Moves the screen between its two layouts, for betting and for playing.</summary>
    public required RectStater RectStater { get; init; }

    public Clip BetSound { get; init; } = TableSounds.Bet;
    public required Clip WinSound { get; init; }
    public required Clip LoseSound { get; init; }

    public IReadOnlyList<BetsWithOption> Bets { get; private set; } = [];
    public MultiBetMenuStates CurrentState { get; private set; } = MultiBetMenuStates.None;

    public bool CanMakeBet => CurrentState == MultiBetMenuStates.InBet;
    public bool HasAnyBet => _betHistory.Count > 0;
    public long TotalBet => Bets.Sum(static option => option.TotalBet);

    /// <summary>Text key of the hint for pressing play without a chip on the table.</summary>
    protected abstract string BetWarningKey { get; }

    protected override long GameStartBetAmount => TotalBet;
    protected override MenuType ClaimMenuType => MenuType.Result;
    protected override float RewardedClaimMultiplier => MachineModel!.RewardedMultiplier;
    protected override float ReclaimMultiplier => MachineModel!.ReclaimMultiplier;
    protected sealed override bool IsMultiBetGame => true;
    protected sealed override bool IsGameFinishedOnMachineReady => false;
    protected override bool IsControlGroupUpdated => CurrentState > MultiBetMenuStates.InBet;

    public void MakeBet(int index)
    {
        if (!CanMakeBet)
            return;
        if (!SpendForChip())
            return;
        Bets[index].PlaceBet(CurrentBet);
        InGameNotification.RemoveNotificationByUniqeId(BetWarningKey);
        _betHistory.Push(index);
        UpdateGameState(true);
        ControlGroup.PlayBetChipAnimation(BetButtons[index].Chips);
        UpdateButtons();
        Sounds.Play(BetSound, 0.9f, 0.3f);
    }

    public void UndoLastBet()
    {
        if (!CanMakeBet || !_betHistory.TryPop(out int index))
            return;
        long amount = Bets[index].RemoveLastBet();
        SettleStake(amount, amount);
        UpdateButtons();
        ControlGroup.PlayUndoChipAnimation(BetButtons[index].Chips, amount);
        Sounds.Play(TableSounds.Undo);
        if (HasAnyBet)
            return;
        // Undoing the last chip ends the round, and then popups would open automatically. Stop them, because the player is still betting.
        RefundRound();
        StopAutoLBRoutine();
    }

    public override bool Play(bool isRewarded)
    {
        if (CanMakeBet && !ControlGroup.IsPlayActive)
            InGameNotification.AddWithLocalizationUnique(BetWarningKey);
        return CanMakeBet && HasAnyBet && base.Play(isRewarded);
    }

    /// <summary>The bet options of the current segment, one for each visible spot.</summary>
    protected abstract IEnumerable<BetsWithOption> CreateBetOptions();

    /// <summary>
    /// Decides the outcome, secures its total payout with <c>Promise</c>, and completes when the machine has shown the result.
    /// </summary>
    protected abstract Task OnEnterRun();

    /// <summary>Highlights the winning spots, then calls <see cref="Settle"/>, which pays them.</summary>
    protected abstract Task FinishGame();

    /// <summary>
    /// Completes when the table may be cleared for new bets: by default, when the result popup has closed. It checks in each frame instead of
    /// waiting for an event, because the popup may never have opened.
    /// </summary>
    protected virtual Task UntilTableClears(CancellationToken token) =>
        Frame.Until(static () => !MenuManager.Service.IsNavigating && MenuManager.Service.GetMenu(MenuType.Result) is not { IsShowing: true }, token);

    /// <summary>Called each time betting opens, to lock or unlock spots.</summary>
    protected virtual void UpdateBetLocks() { }

    /// <summary>Called when the player has watched the rewarded video that unlocks a spot.</summary>
    protected virtual void OnBetUnlockRequested(int betIndex) { }

    protected virtual void OnBeginInBet() { }

    protected virtual void OnBeginResult() { }

    /// <summary>
    /// Reopens the table for betting, without animation for a new board or after an interrupted round. Override it to reset the game's machine
    /// first.
    /// </summary>
    protected virtual void ResetGame(bool isImmediate) => RectStater.SetState(BettingLayout, () => OpenBets(isImmediate: true), isImmediate);

    /// <summary>
    /// Cancels the round, even if its result is already decided: refunds all chips and reopens betting. Doesn't reset the machine.
    /// </summary>
    protected void ReturnToBetting() => OpenBets(isImmediate: false);

    /// <summary>Recreates the bet options after the odds have changed. Call it only while the table is empty.</summary>
    protected void UpdateBetOptions()
    {
        Bets = [.. CreateBetOptions()];
        foreach ((int index, AndarBaharBet button) in BetButtons.Index())
        {
            button.Object.Active = index < Bets.Count;
            if (index < Bets.Count)
                button.Initialize(Bets[index], index, MakeBet, OnBetUnlockRequested, total => ControlGroup.Carousel.GetChipSprites(total));
        }
    }

    /// <summary>Ends the round and opens the result popup, with the win or, after a loss, with the lost stake.</summary>
    protected void Settle(long reward, float multiplier) => FinishAndGiveReward(reward > 0 ? reward : TotalBet, multiplier, reward > 0);

    protected void PlayResultSound(long reward) => Sounds.Play(reward > 0 ? WinSound : LoseSound, TableSounds.EndingPitch, 0.4f);

    /// <summary>Whether a rewarded video has unlocked the spot with this bit in the account's unlock mask.</summary>
    protected bool IsUnlocked(int bit) => (Account.IndividualBetOptionUnlockMask & 1 << bit) != 0;

    protected void Unlock(int bit)
    {
        if (!IsUnlocked(bit))
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.IndividualBetOptionUnlocks, Account.IndividualBetOptionUnlockMask | 1 << bit).Raise();
        UpdateBetLocks();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (TControlGroup group in ControlGroups)
            group.UndoButton.Clicked += UndoLastBet;
    }

    protected override void ChangeBoardIndex() { }

    protected override void ChangeRiskIndex() { }

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        ResetGame(true);
    }

    protected override bool TryToUpdateSegment(bool force)
    {
        if (!base.TryToUpdateSegment(force))
            return false;
        UpdateBetOptions();
        return true;
    }

    protected override Func<bool> GetConditionFor(TutorialType type) => type == TutorialType.Play ? () => CanMakeBet : base.GetConditionFor(type);

    protected override void SendGameFinishEvent(long reward, float multiplier) =>
        AnalyticFactory.Instance.GameFinish(TotalBet, IsPlayedWithRewardedAds, reward, SelectedRiskIndex, SelectedBoardIndex, multiplier, -1, place: null);

    // Shows the win as a multiple of the whole stake, because the reported multiplier adds up those of all winning spots.
    protected override float GetPaidMultiplier(long win, float reported) => (float)win / RoundBet;

    // A chip on the table already counts as a running game, but the controls stay usable until betting closes.
    protected override void UpdateGameState(bool isRunning)
    {
        base.UpdateGameState(isRunning || HasAnyBet);
        UpdateGameplayAvoidedItems(!CanMakeBet);
    }

    protected sealed override async Task PlayRoundAsync()
    {
        CancellationToken token = RoundToken;
        SetState(MultiBetMenuStates.Start);
        await RectStater.SetState(PlayingLayout)!.Wait(token);
        SetState(MultiBetMenuStates.Run);
        await OnEnterRun();
        token.ThrowIfCancellationRequested();
        SetState(MultiBetMenuStates.Result);
        OnBeginResult();
        await FinishGame();
        await UntilTableClears(token);
        if (CurrentState == MultiBetMenuStates.Result)
            ResetGame(false);
    }

    protected override void OnBrokenOff() => ResetGame(true);

    private void OpenBets(bool isImmediate)
    {
        foreach (BetsWithOption option in Bets)
            option.Clear();
        _betHistory.Clear();
        SetState(MultiBetMenuStates.InBet);
        OnBeginInBet();
        UpdateBetLocks();
        RectStater.SetState(BettingLayout, isImmediate: isImmediate);
        RefundRound();
        UpdateGameState(false);
    }

    private void SetState(MultiBetMenuStates state)
    {
        CurrentState = state;
        RefreshControlGroupState();
        UpdateButtons();
    }

    private void UpdateButtons()
    {
        foreach ((AndarBaharBet button, BetsWithOption option) in BetButtons.Zip(Bets))
            button.UpdateData(option.TotalBet, CanMakeBet);
        ControlGroup.UpdateButtons(HasAnyBet, CanMakeBet);
        ControlGroup.ShowTotal(TotalBet);
        UpdateGameplayAvoidedItems(!CanMakeBet);
    }
}

/// <summary>A table with several bet spots. Lets code handle any such game without knowing its type parameters.</summary>
public interface IMultiBetTable
{
    IReadOnlyList<AndarBaharBet> BetButtons { get; }
    IReadOnlyList<BetsWithOption> Bets { get; }
    long CurrentBet { get; }
    bool CanMakeBet { get; }
    bool HasAnyBet { get; }
}
