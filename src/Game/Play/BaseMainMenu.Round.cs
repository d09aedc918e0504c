// The course of a round: when one may begin, what is blocked meanwhile, and how the next is prepared.
using Orvel.App.Models;
using Orvel.Platform;
using Orvel.Play.Popups;
using Orvel.Services.Analytics;
using Orvel.Services.Notifications;
using Orvel.Ui;

namespace Orvel.Play;

public abstract partial class BaseMainMenu<TMachineModel, TControlGroup, TMachine>
{
    private const float SecondsBeforeNextRound = 0.5f;
    private const string FreeRoundWaitsKey = "REWARDED.FREE_PLAY_WAITS";

    private readonly List<SceneObject> _blockPanelsWhilePlaying = [];

    private Tween? _preparation;

    // Bet of the free round that is about to start. Kept until Play takes it, as a game may refuse or call base.Play later;
    // until then only the play button tries again.
    private long? _startingFreeBet;
    private bool _isResultMenuRequested;
    private bool _isWaitingPlayRewarded;

    /// <summary>
    /// Starts a round: checks machine, connection and balance, spends the bet and calls <see cref="PlayRoundAsync"/>.
    /// Returns true if it has started. A game may override it to refuse first, or to do more afterwards.
    /// </summary>
    public virtual bool Play(bool isRewarded)
    {
        // A quick player skips the rest of the pause after the last round.
        PrepareNow();
        // A table only plays the chips on it, and a turn within a run is never free.
        isRewarded &= HasFreeRounds;
        bool isFreeTurnInRun = isRewarded && IsBetSpendPerTurn && !AllowsFreeRound;
        if (!CanBeginPlay || isFreeTurnInRun)
            return false;
        // All turns of a run share one bet, so pay the old run out before a turn on another bet begins a new one.
        if (IsInRun && Book.Latest!.Bet != CurrentBet)
            BreakOff();
        if (!IsPlayPossible(isRewarded))
            return false;
        // The game went idle without finishing its last round: pay what that one owes.
        if (Book.Latest is { IsInPlay: true } && !AllowsParallelPlays && !IsBetSpendPerTurn)
            Credit(Book.CloseAll());

        long? freeBet = isRewarded ? _startingFreeBet : null;
        long bet = freeBet ?? CurrentBet;
        if (!isRewarded && !TryToStake())
            return false;
        Wager wager = Book.GetOrOpen();
        wager.Bet = IsMultiBetGame ? wager.Stake : bet;
        wager.IsRewarded = isRewarded;
        wager.IsStarted = true;
        if (freeBet != null)
        {
            wager.HoldsFreeRound = true;
            _startingFreeBet = null;
            InGameNotification.RemoveNotificationByUniqeId(FreeRoundWaitsKey);
        }
        // With parallel plays, the panel keeps showing the price of the next one.
        if (!AllowsParallelPlays)
            ControlGroup.RoundBet = wager.Bet;

        UpdateGameState(true);
        Book.Report(wager, () => AnalyticFactory.Instance.GameStart(GameStartBetAmount));
        StopAutoLBRoutine();
        Follow(wager, PlayTurnAsync);
        return true;
    }

    /// <summary>
    /// Plays a round that is already paid for: draws the outcome, promises it, lets the machine show it, and finishes.
    /// An exception breaks the round off.
    /// </summary>
    protected virtual Task PlayRoundAsync() => Task.CompletedTask;

    /// <summary>
    /// Plays the next step of the open round, such as a pick or the cash-out. Does nothing and returns false without a round or while
    /// a step is still running, so a double click makes only one move.
    /// </summary>
    protected bool ContinueRound(Func<Task> step)
    {
        if (Round is not { IsInPlay: true } round || Book.IsPlaying(round))
            return false;
        Follow(round, step);
        return true;
    }

    /// <summary>Prepares for the next round, once after each. The game still counts as running while its machine is.</summary>
    protected virtual void PrepareMenuToNewGame()
    {
        _isResultMenuRequested = false;
        UpdateGameState(!Machine.IsReadyToUse || Machine.IsRunning);
    }

    protected virtual void UpdateGameState(bool isRunning)
    {
        UpdateGameplayAvoidedItems(isRunning);
        if (isRunning == IsGameRunning)
            return;
        IsGameRunning = isRunning;
        // Chips that never landed still pay what was drawn for them.
        if (!isRunning && AllowsParallelPlays)
            Credit(Book.CloseAll());
        if (!isRunning)
            EndRound();
        TryToUpdateConfig(false);
        RefreshControlGroupState();
        new GameStateChangedEvent(isRunning).Raise();
        HandleAutoLbAndClickAssist(!IsGameRunning, false);
    }

    /// <summary>Starts the free round that a video earned. If a round or its popup is still open, the free one waits in the account.</summary>
    protected virtual void OnRewardedPlayEarned(RewardedPlayEarnedEvent earned)
    {
        FreeRounds.Add(earned.BetAmount);
        if (MenuManager.Service.CurrentMenu == MenuType.Main && !TryToPlayFreeRound() && !AllowsFreeRound)
            InGameNotification.AddWithLocalizationUnique(FreeRoundWaitsKey);
    }

    /// <summary>Blocks or frees the panels that can't be used during a round. Blocked ones are cached, as a single image fades fastest.</summary>
    protected void UpdateGameplayAvoidedItems(bool block, params IReadOnlyList<SceneObject> exceptions)
    {
        if (exceptions.Count == 0)
            exceptions = BlockExceptionsWhilePlaying;
        foreach (SceneObject panel in _blockPanelsWhilePlaying)
        {
            if (exceptions.Contains(panel))
                continue;
            panel.Interactable = panel.BlocksInput = !block;
            panel.Cached = block;
            panel.FadeTo(block ? 0.4f : 1, 0.3f).Ease(Ease.OutSine);
        }
    }

    protected void RefreshControlGroupState() => ControlGroup.SetControlState(IsControlGroupUpdated);

    /// <summary>Offers a second chance, with the probability <see cref="FinishMenuShowChance"/>.</summary>
    protected bool TryToShowFinishMenu()
    {
        if (Rng.Value >= FinishMenuShowChance)
            return false;
        ShowFinishMenu();
        return true;
    }

    private bool IsInRun => IsBetSpendPerTurn && !AllowsParallelPlays && Book.Latest is { IsInPlay: true };

    // One round at a time, except with parallel plays. With a bet per turn, the next turn can begin whenever none is being played.
    private bool CanBeginPlay
    {
        get
        {
            if (AllowsParallelPlays)
                return true;
            if (IsBetSpendPerTurn)
                return Book.Latest is not { } run || !Book.IsPlaying(run);
            bool isRoundRunning = Book.Latest is { IsInPlay: true } round && (Book.IsPlaying(round) || IsGameRunning);
            return !Machine.IsRunning && !isRoundRunning;
        }
    }

    // A free round has its own bet, so it never joins a round that was paid for.
    private bool AllowsFreeRound =>
        HasFreeRounds && (AllowsParallelPlays ? !OpenWagers.Any(static wager => wager.HoldsFreeRound) : OpenWagers.Count == 0);

    private bool IsPlayPossible(bool isRewarded)
    {
        ControlGroup.PlayLoading.Active = !Machine.IsReadyToUse;
        _isWaitingPlayRewarded = isRewarded;
        if (Machine.IsReadyToUse && !Connectivity.IsReachable)
            ShowInfoBox("OFFLINE_PLAY.TITLE", "OFFLINE_PLAY.DESCRIPTION", "OFFLINE_PLAY.ACCEPT", "OFFLINE_PLAY.REJECT");
        return Machine.IsReadyToUse && Connectivity.IsReachable;
    }

    private bool TryToStake()
    {
        if (IsMultiBetGame)
            return Book.Latest is { IsOpen: true, Stake: > 0 };
        if (SpendCurrency())
            return true;
        if (!IsGameRunning || IsBetSpendPerTurn)
            OfferGems();
        else
            InGameNotification.AddWithLocalizationUnique("INSUFFICIENT_BALANCE.BET_WARNING");
        return false;
    }

    // After each turn the panel shows the selected bet again, as that is the price of the next turn.
    private async Task PlayTurnAsync()
    {
        await PlayRoundAsync();
        if (IsBetSpendPerTurn)
            ControlGroup.RoundBet = 0;
    }

    private void TryToPlay(bool isRewarded) => Book.RunOutside(() =>
    {
        try
        {
            Play(isRewarded);
        }
        catch (Exception error)
        {
            Log.Exception(error, ToString());
            BreakOff();
        }
    });

    // Silent while offline: an explanation would open again each time the player closes it.
    private bool TryToPlayFreeRound()
    {
        if (FreeRounds.Next is not { } bet || !AllowsFreeRound || !CanBeginPlay || !Machine.IsReadyToUse || !Connectivity.IsReachable)
            return false;
        Wager? lastWager = Book.Latest;
        _startingFreeBet = bet;
        TryToPlay(true);
        return Book.Latest != lastWager;
    }

    private void Follow(Wager wager, Func<Task> step) => Book.RunAsync(wager, step, error =>
    {
        if (error is not OperationCanceledException)
            Log.Exception(error, ToString());
        // The late failure of a finished round must not cancel the next. A parallel play may have split off wagers that are still open.
        if (IsAlive && (wager.IsOpen || wager == Book.Latest || AllowsParallelPlays))
            CancelRound();
    }).Forget(ToString());

    // Grants experience once per played round. A refunded stake earns none.
    private void EndRound()
    {
        if (OpenWagers.Count == 0)
            ControlGroup.RoundBet = 0;
        if (Book.Latest is not { EarnsExperience: true } played)
            return;
        played.EarnsExperience = false;
        if (IsAutoExperienceAtGameComplete)
            ProgressExperience(Configs.BallDropExperience);
    }

    private void PrepareLater()
    {
        _preparation?.Kill();
        _preparation = new Sequence().Interval(SecondsBeforeNextRound).Real().For(this).Done(PrepareMenuToNewGame);
    }

    // Skips the rest of the pause after a round. Parallel plays needn't do that, as they begin while others run.
    private void PrepareNow()
    {
        if (_preparation is not { IsOver: false } || AllowsParallelPlays)
            return;
        _preparation.Kill();
        PrepareMenuToNewGame();
    }

    private void OfferGems()
    {
        AnalyticFactory.Instance.InsufficientBalance();
        if (Configs.InsufficientBalance.Redirect == InsufficientBalanceRedirect.InsufficientRewardVideo)
            MenuManager.Navigate(MenuType.InsufficientBalance, new BaseRewardedFeatureMenu.Args(OnStoreBtnClicked, null));
        else
            MenuManager.Navigate(MenuType.Store);
    }

    private void OnMachineReady(MachineReadyEvent ready)
    {
        bool isPlayWaiting = ControlGroup.PlayLoading.Active;
        ControlGroup.PlayLoading.Active = false;
        if (isPlayWaiting)
            OnPlayButtonClick(_isWaitingPlayRewarded);
        else if (!_isResultMenuRequested && IsGameFinishedOnMachineReady)
            UpdateGameState(false);
        if (!IsGameRunning && FreeRounds.Next != null)
            ShowAutoLB();
    }
}
