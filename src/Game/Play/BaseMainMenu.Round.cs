// The course of a round: when it may begin and what is blocked while it runs.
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

    // Bet of a free round that was requested, until it starts: a game may refuse or delay it. Null if there is none.
    private long? _startingFreeBet;
    private bool _isResultMenuRequested;
    private bool _isWaitingPlayRewarded;

    /// <summary>Spends the bet and starts a round, or returns false if that isn't possible.</summary>
    public virtual bool Play(bool isRewarded)
    {
        // End the pause after the previous round early, because the player already wants to play again.
        PrepareNow();
        // Table games have no free rounds, so start a paid round even if a free one was requested.
        isRewarded &= HasFreeRounds;
        // If each turn of a round costs a bet, a free round can't start in between.
        bool isFreeTurnInRun = isRewarded && IsBetSpendPerTurn && !AllowsFreeRound;
        if (!CanBeginPlay || isFreeTurnInRun)
            return false;
        // All turns of a round share one bet. If the bet has changed, pay what was promised and begin a new round.
        if (IsInRun && Book.Latest!.Bet != CurrentBet)
            BreakOff();
        if (!IsPlayPossible(isRewarded))
            return false;
        // If the previous round was never finished, pay the player what is due before starting a new one.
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
            wager.WillUseFreeRound = true;
            _startingFreeBet = null;
            InGameNotification.RemoveNotificationByUniqeId(FreeRoundWaitsKey);
        }
        // Show the round's bet on the control panel, even if the player selects another. With parallel rounds, show the next one's.
        if (!AllowsParallelPlays)
            ControlGroup.ShowBet(wager.Bet, wager.IsRewarded);

        UpdateGameState(true);
        Book.Report(wager, () => AnalyticFactory.Instance.GameStart(GameStartBetAmount));
        StopAutoLBRoutine();
        RunStep(wager, PlayTurnAsync);
        return true;
    }

    /// <summary>Plays the round: override it to decide the result, save its payout (<see cref="Promise"/>), and only then animate it.</summary>
    protected virtual Task PlayRoundAsync() => Task.CompletedTask;

    /// <summary>Plays the round's next step, such as a pick. Returns false while another step is running, so that a double click makes one move.</summary>
    protected bool ContinueRound(Func<Task> step)
    {
        if (Round is not { IsInPlay: true } round || Book.IsPlaying(round))
            return false;
        RunStep(round, step);
        return true;
    }

    /// <summary>Unblocks the controls for the next round, once after each round.</summary>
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
        // Some chips may never have landed, so pay their promised wins now.
        if (!isRunning && AllowsParallelPlays)
            Credit(Book.CloseAll());
        if (!isRunning)
            EndRound();
        TryToUpdateConfig(false);
        RefreshControlGroupState();
        new GameStateChangedEvent(isRunning).Raise();
        HandleAutoLbAndClickAssist(!IsGameRunning, false);
    }

    /// <summary>Starts the earned free round, or saves it for later if that isn't possible now.</summary>
    protected virtual void OnRewardedPlayEarned(RewardedPlayEarnedEvent earned)
    {
        FreeRounds.Add(earned.BetAmount);
        // During a tutorial, leave the start to the player: the tutorial may be waiting for a tap on PLAY.
        if (MenuManager.Service.CurrentMenu == MenuType.Main && (IsTutorialActive || !TryToPlayFreeRound()) && !AllowsFreeRound)
            InGameNotification.AddWithLocalizationUnique(FreeRoundWaitsKey);
    }

    /// <summary>Blocks or unblocks the panels that the player can't use during a round.</summary>
    protected void UpdateGameplayAvoidedItems(bool block, params IReadOnlyList<SceneObject> exceptions)
    {
        if (exceptions.Count == 0)
            exceptions = BlockExceptionsWhilePlaying;
        foreach (SceneObject panel in _blockPanelsWhilePlaying)
        {
            if (exceptions.Contains(panel))
                continue;
            panel.Interactable = panel.BlocksInput = !block;
            // A dimmed panel is drawn faster as one cached image.
            panel.Cached = block;
            panel.FadeTo(block ? 0.4f : 1, 0.3f).Ease(Ease.OutSine);
        }
    }

    protected void RefreshControlGroupState() => ControlGroup.SetControlState(IsControlGroupUpdated);

    /// <summary>Opens `FinishMenu`, the second-chance offer, with the probability <see cref="FinishMenuShowChance"/>; true if it opened.</summary>
    protected bool TryToShowFinishMenu()
    {
        if (Rng.Value >= FinishMenuShowChance)
            return false;
        ShowFinishMenu();
        return true;
    }

    private bool IsInRun => IsBetSpendPerTurn && !AllowsParallelPlays && Book.Latest is { IsInPlay: true };

    private bool CanBeginPlay
    {
        get
        {
            if (AllowsParallelPlays)
                return true;
            // The round's next turn can begin as soon as the previous one has ended.
            if (IsBetSpendPerTurn)
                return Book.Latest is not { } run || !Book.IsPlaying(run);
            bool isRoundRunning = Book.Latest is { IsInPlay: true } round && (Book.IsPlaying(round) || IsGameRunning);
            return !Machine.IsRunning && !isRoundRunning;
        }
    }

    // A free round has its own bet, so it mustn't join a paid round. If rounds can run in parallel, it waits only for another free one.
    private bool AllowsFreeRound =>
        HasFreeRounds && (AllowsParallelPlays ? !OpenWagers.Any(static wager => wager.WillUseFreeRound) : OpenWagers.Count == 0);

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

    private async Task PlayTurnAsync()
    {
        await PlayRoundAsync();
        // The next turn costs the selected bet, not this turn's.
        if (IsBetSpendPerTurn)
            ShowNextBet();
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

    private bool TryToPlayFreeRound()
    {
        // Check the connection first: offline, each automatic attempt would open the offline notice again.
        if (FreeRounds.Next is not { } bet || !AllowsFreeRound || !CanBeginPlay || !Machine.IsReadyToUse || !Connectivity.IsReachable)
            return false;
        Wager? lastWager = Book.Latest;
        _startingFreeBet = bet;
        TryToPlay(true);
        return Book.Latest != lastWager;
    }

    private void RunStep(Wager wager, Func<Task> step) => Book.RunAsync(wager, step, error =>
    {
        if (error is not OperationCanceledException)
            Log.Exception(error, ToString());
        // After an error, cancel this round, unless a newer one has replaced it. Parallel rounds may have several wagers: cancel always.
        if (IsAlive && (wager.IsOpen || wager == Book.Latest || AllowsParallelPlays))
            CancelRound();
    }).Forget(ToString());

    // After a round, shows the next bet and grants experience, unless the stake was refunded.
    private void EndRound()
    {
        RefreshShownBet();
        if (Book.Latest is not { IsExperienceDue: true } played)
            return;
        played.IsExperienceDue = false;
        if (IsAutoExperienceAtGameComplete)
            ProgressExperience(Configs.BallDropExperience);
    }

    // Keeps showing the running round's bet, unless the next round can begin at any time.
    private void RefreshShownBet()
    {
        if (OpenWagers.Count == 0 || AllowsParallelPlays)
            ShowNextBet();
    }

    private void ShowNextBet()
    {
        if (FreeRounds.Next is { } freeBet && AllowsFreeRound)
            ControlGroup.ShowBet(freeBet, isFree: true);
        else
            ControlGroup.ShowBet(0);
    }

    private void PrepareLater()
    {
        _preparation?.Kill();
        _preparation = new Sequence().Interval(SecondsBeforeNextRound).Real().For(this).Done(PrepareMenuToNewGame);
    }

    // Ends the pause after a round early, so that the next round can begin.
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
        StartWaitingFreeRound();
    }

    private void OnTutorialCompleted(TutorialCompletedEvent completed)
    {
        TryToUpdateConfig(false);
        StartWaitingFreeRound();
    }

    private void StartWaitingFreeRound()
    {
        if (!IsGameRunning && FreeRounds.Next != null)
            ShowAutoLB();
    }
}
