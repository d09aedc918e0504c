// The round: when one may begin, what is blocked while it runs, and how the next is prepared.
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

    // Kept until a rewarded play takes it: a game may refuse, or call the frame's Play later. Until then only the play button tries again.
    private long? _startingFreeBet;
    private bool _isResultMenuRequested;
    private bool _isWaitingPlayRewarded;

    /// <summary>
    /// Starts a round: looks at machine, connection and balance, spends the bet and calls <see cref="PlayRoundAsync"/>.
    /// True when it has started. A game may refuse before, or do more behind.
    /// </summary>
    public virtual bool Play(bool isRewarded)
    {
        // A quick player need not wait for the pause behind the last round.
        PrepareNow();
        // A table plays its chips and nothing else, and no turn of a run that has begun is free.
        isRewarded &= HasFreeRounds;
        bool isFreeTurnInRun = isRewarded && IsBetSpendPerTurn && !AllowsFreeRound;
        if (!IsFreeForPlay || isFreeTurnInRun)
            return false;
        // The wins of a run are multiples of its own bet, so it is paid before a turn on another begins the next run.
        if (IsInRun && Book.Latest!.Bet != CurrentBet)
            BreakOff();
        if (!IsPlayPossible(isRewarded))
            return false;
        // The game went idle without finishing its last round.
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
            (wager.HoldsFreeRound, _startingFreeBet) = (true, null);
            InGameNotification.RemoveNotificationByUniqeId(FreeRoundWaitsKey);
        }
        // Where plays overlap, the panel goes on telling what the next one costs.
        if (!AllowsParallelPlays)
            ControlGroup.RoundBet = wager.Bet;

        UpdateGameState(true);
        Book.Report(wager, () => AnalyticFactory.Instance.GameStart(GameStartBetAmount));
        StopAutoLBRoutine();
        Follow(wager, PlayTurnAsync);
        return true;
    }

    /// <summary>
    /// Plays the round that has just been paid: draws the outcome, promises it, lets the machine show it and finishes.
    /// When it fails, the round is broken off.
    /// </summary>
    protected virtual Task PlayRoundAsync() => Task.CompletedTask;

    /// <summary>
    /// Plays the next step of the open round, a pick or a cash-out, as <see cref="PlayRoundAsync"/> plays the first. False, and
    /// nothing happens, without a round and while an earlier step is under way: a double click makes one move.
    /// </summary>
    protected bool ContinueRound(Func<Task> step)
    {
        if (Round is not { IsInPlay: true } round || Book.IsPlaying(round))
            return false;
        Follow(round, step);
        return true;
    }

    /// <summary>Makes ready for the next round, once behind each; the game runs on while its machine does.</summary>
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
        // A chip that never landed still gets what was drawn for it.
        if (!isRunning && AllowsParallelPlays)
            Credit(Book.CloseAll());
        if (!isRunning)
            EndRound();
        TryToUpdateConfig(false);
        RefreshControlGroupState();
        new GameStateChangedEvent(isRunning).Raise();
        HandleAutoLbAndClickAssist(!IsGameRunning, false);
    }

    /// <summary>A video brought a free round on this bet. It begins at once, or waits in the account for the running one and its popup.</summary>
    protected virtual void OnRewardedPlayEarned(RewardedPlayEarnedEvent earned)
    {
        FreeRounds.Add(earned.BetAmount);
        if (MenuManager.Service.CurrentMenu == MenuType.Main && !TryToPlayFreeRound() && !AllowsFreeRound)
            InGameNotification.AddWithLocalizationUnique(FreeRoundWaitsKey);
    }

    /// <summary>Blocks the panels that must not be touched during a round, or frees them. A faded one costs least as one image.</summary>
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

    /// <summary>Offers a second chance, as often as the game says.</summary>
    protected bool TryToShowFinishMenu()
    {
        if (Rng.Value >= FinishMenuShowChance)
            return false;
        ShowFinishMenu();
        return true;
    }

    private bool IsInRun => IsBetSpendPerTurn && !AllowsParallelPlays && Book.Latest is { IsInPlay: true };

    // One round at a time, unless plays run side by side; a run of turns goes on whenever no turn is under way.
    private bool IsFreeForPlay => AllowsParallelPlays || (IsBetSpendPerTurn
        ? Book.Latest is not { } run || !Book.IsPlaying(run)
        : !Machine.IsRunning && (Book.Latest is not { IsInPlay: true } round || !Book.IsPlaying(round) && !IsGameRunning));

    // A free round has a bet of its own, so it never joins a round that is paid for.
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

    // A run may go on, but its next turn costs the chosen bet.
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

    // Offline a free round waits in silence: the box that says why would open again whenever it is closed.
    private bool TryToPlayFreeRound()
    {
        if (FreeRounds.Next is not { } bet || !AllowsFreeRound || !IsFreeForPlay || !Machine.IsReadyToUse || !Connectivity.IsReachable)
            return false;
        Wager? before = Book.Latest;
        _startingFreeBet = bet;
        TryToPlay(true);
        return Book.Latest != before;
    }

    private void Follow(Wager wager, Func<Task> step) => Book.RunAsync(wager, step, error =>
    {
        if (error is not OperationCanceledException)
            Log.Exception(error, ToString());
        // The late failure of a finished round leaves the next one alone; a parallel play may have split off wagers that are open.
        if (IsAlive && (wager.IsOpen || wager == Book.Latest || AllowsParallelPlays))
            CancelRound();
    }).Forget(ToString());

    // Experience is for playing: a stake that only came back brings none.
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

    // A parallel play doesn't need the pause to end: it begins while others run.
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
