// The round of a table: chips are paid as they are placed, can be taken back until play, and come back whenever they aren't played.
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

public abstract class BaseMultiBetMenu<TModel, TSegment, TControlGroup, TMachine> : BaseMainMenuSegmented<TModel, TSegment, TControlGroup, TMachine>, IMultiBetTable
    where TModel : PlayCountSegmentedModelContainer<TSegment>
    where TSegment : PlayCountSegmentedModel
    where TControlGroup : BetGameControlGroup
    where TMachine : BaseMachine
{
    private const int BettingLayout = 0, PlayingLayout = 1;

    // The option of each chip, in the order of their placing.
    private readonly Stack<int> _betHistory = [];

    /// <summary>In the order of <see cref="Bets"/>; there may be more of them.</summary>
    public required IReadOnlyList<AndarBaharBet> BetButtons { get; init; }

    /// <summary>Has two layouts: for betting and for playing.</summary>
    public required RectStater RectStater { get; init; }

    public Clip BetSound { get; init; } = TableSounds.Bet;
    public required Clip WinSound { get; init; }
    public required Clip LoseSound { get; init; }

    public IReadOnlyList<BetsWithOption> Bets { get; private set; } = [];
    public MultiBetMenuStates CurrentState { get; private set; } = MultiBetMenuStates.None;

    public bool CanMakeBet => CurrentState == MultiBetMenuStates.InBet;
    public bool HasAnyBet => _betHistory.Count > 0;
    public long TotalBet => Bets.Sum(static option => option.TotalBet);

    /// <summary>What play says while no chip lies on the table.</summary>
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
        // An empty table is idle again, but that is no moment for an offer.
        RefundRound();
        StopAutoLBRoutine();
    }

    public override bool Play(bool isRewarded)
    {
        if (CanMakeBet && !ControlGroup.IsPlayActive)
            InGameNotification.AddWithLocalizationUnique(BetWarningKey);
        return CanMakeBet && HasAnyBet && base.Play(isRewarded);
    }

    /// <summary>The options of the current segment, one for each button that is to be seen.</summary>
    protected abstract IEnumerable<BetsWithOption> CreateBetOptions();

    /// <summary>Draws the outcome, calls <c>Promise</c> with what all spots pay, and ends when the machine has shown it.</summary>
    protected abstract Task OnEnterRun();

    /// <summary>Shows what has won and ends with <see cref="Settle"/>.</summary>
    protected abstract Task FinishGame();

    /// <summary>The chips and the result stay until the popup has gone. The table looks for that itself: it must open also when no popup could be shown.</summary>
    protected virtual Task UntilTableClears(CancellationToken token) =>
        Frame.Until(static () => !MenuManager.Service.IsNavigating && MenuManager.Service.GetMenu(MenuType.Result) is not { IsShowing: true }, token);

    /// <summary>Locks or opens the spots, each time that betting opens.</summary>
    protected virtual void UpdateBetLocks() { }

    /// <summary>The video of a locked spot was watched.</summary>
    protected virtual void OnBetUnlockRequested(int betIndex) { }

    protected virtual void OnBeginInBet() { }

    protected virtual void OnBeginResult() { }

    /// <summary>Back to betting: at once for a new board and after a break-off, gliding behind the popup. A game puts its machine back first.</summary>
    protected virtual void ResetGame(bool isImmediate) => RectStater.SetState(BettingLayout, () => OpenBets(isImmediate: true), isImmediate);

    /// <summary>Stops the round, whatever was drawn: all chips come back and betting opens. The machine is left as it is.</summary>
    protected void ReturnToBetting() => OpenBets(isImmediate: false);

    /// <summary>Asks for the options anew, for a game whose odds have changed. Only while no chip lies on the table.</summary>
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

    /// <summary>Ends the round with its popup. That of a loss shows the stake.</summary>
    protected void Settle(long reward, float multiplier) => FinishAndGiveReward(reward > 0 ? reward : TotalBet, multiplier, reward > 0);

    protected void PlayResultSound(long reward) => Sounds.Play(reward > 0 ? WinSound : LoseSound, TableSounds.EndingPitch, 0.4f);

    /// <summary>A video has opened the spot that has this bit in the account.</summary>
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

    // The sum of the winning spots' multipliers is only reported. The popup tells what has become of the whole stake.
    protected override float GetPaidMultiplier(long win, float reported) => (float)win / RoundBet;

    // The game runs from the first chip until betting opens again, but the chips are blocked only while it is closed.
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

/// <summary>What can be seen of a table without knowing its game.</summary>
public interface IMultiBetTable
{
    IReadOnlyList<AndarBaharBet> BetButtons { get; }
    IReadOnlyList<BetsWithOption> Bets { get; }
    long CurrentBet { get; }
    bool CanMakeBet { get; }
    bool HasAnyBet { get; }
}
