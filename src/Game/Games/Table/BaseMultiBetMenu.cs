// Base class of the tables where the player can bet on several spots.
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

    // For each placed chip, the index of its bet in <c>Bets</c>; newest on top for undo.
    private readonly Stack<int> _betHistory = [];

    /// <summary>Bet buttons, in the order of <see cref="Bets"/>. Despite its name, AndarBaharBet serves several games.</summary>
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
        RefundRound();
        // Stop popups that open automatically after a round: the player only took back the last chip.
        StopAutoLBRoutine();
    }

    public override bool Play(bool isRewarded)
    {
        if (CanMakeBet && !ControlGroup.IsPlayActive)
            InGameNotification.AddWithLocalizationUnique(BetWarningKey);
        return CanMakeBet && HasAnyBet && base.Play(isRewarded);
    }

    /// <summary>Creates the table's bets, in the order of <see cref="BetButtons"/>. Buttons without a bet are hidden.</summary>
    protected abstract IEnumerable<BetsWithOption> CreateBetOptions();

    /// <summary>Decides the result, saves its payout with <c>Promise</c> in case the game is closed, then shows it.</summary>
    protected abstract Task OnEnterRun();

    /// <summary>Highlights the winning spots, then calls <see cref="Settle"/>, which pays them.</summary>
    protected abstract Task FinishGame();

    /// <summary>Waits until the table may be cleared: by default, until no result popup is open. Don't wait for its closing: it may fail to open.</summary>
    protected virtual Task UntilTableClears(CancellationToken token) =>
        Frame.Until(static () => !MenuManager.Service.IsNavigating && MenuManager.Service.GetMenu(MenuType.Result) is not { IsShowing: true }, token);

    /// <summary>Called each time betting opens, to lock or unlock spots.</summary>
    protected virtual void UpdateBetLocks() { }

    /// <summary>Override to unlock a bet. Called after the player has watched the rewarded video for it.</summary>
    protected virtual void OnBetUnlockRequested(int betIndex) { }

    protected virtual void OnBeginInBet() { }

    protected virtual void OnBeginResult() { }

    /// <summary>Clears the table and reopens betting. Override it to remove the game's own cards, dice or ball first.</summary>
    protected virtual void ResetGame(bool isImmediate) => RectStater.SetState(BettingLayout, () => OpenBets(isImmediate: true), isImmediate);

    /// <summary>Refunds all chips and reopens betting, without resetting the game's cards, dice or ball.</summary>
    protected void ReturnToBetting() => OpenBets(isImmediate: false);

    /// <summary>Creates new bets to choose from. Call it only without placed chips, which would be lost.</summary>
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

    /// <summary>Ends the round and opens the result popup, with the win or the lost stake.</summary>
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

    // Divide by the total stake, lost bets included: several bets can win with different multipliers.
    protected override float GetPaidMultiplier(long win, float reported) => (float)win / RoundBet;

    // Count the game as running from the first chip, so that no popup interrupts the betting.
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
        if (CurrentState != MultiBetMenuStates.Result)
            return;
        if (ProgressRemainingPlayCount())
            UpdateBoard();
        else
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

/// <summary>The bets of any table, for code that doesn't know the menu's type parameters.</summary>
public interface IMultiBetTable
{
    IReadOnlyList<AndarBaharBet> BetButtons { get; }
    IReadOnlyList<BetsWithOption> Bets { get; }
    long CurrentBet { get; }
    bool CanMakeBet { get; }
    bool HasAnyBet { get; }
}
