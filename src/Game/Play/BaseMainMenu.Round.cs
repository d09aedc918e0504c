// The round: when one may begin, what is blocked while it runs, and how the next is prepared.
using Orvel.App.Models;
using Orvel.Engine.Animation;
using Orvel.Platform;
using Orvel.Play.Popups;
using Orvel.Services.Analytics;
using Orvel.Services.Notifications;
using Orvel.Ui;

namespace Orvel.Play;

public abstract partial class BaseMainMenu<TMachineModel, TControlGroup, TMachine>
{
    private const float SecondsBeforeNextRound = 0.5f;

    private readonly List<SceneObject> _blockPanelsWhilePlaying = [];
    private readonly Queue<long> _earnedBets = new();
    private Tween? _preparation;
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
        if (!IsFreeForPlay || !IsPlayPossible(isRewarded))
            return false;
        // The game went idle without finishing its last round.
        if (_latestWager is { IsOpen: true, IsStarted: true } && !AllowsParallelPlays && !IsBetSpendPerTurn)
            PayOpenWagers();

        long bet = isRewarded && _earnedBets.TryDequeue(out long earned) ? earned : CurrentBet;
        if (!isRewarded && !TryToStake())
            return false;
        Wager wager = TakeWager();
        (wager.Bet, wager.IsRewarded, wager.IsStarted) = (IsMultiBetGame && !isRewarded ? wager.Stake : bet, isRewarded, true);

        UpdateGameState(true);
        AnalyticFactory.Instance.GameStart(GameStartBetAmount);
        StopAutoLBRoutine();
        FollowRoundAsync(wager).Forget(ToString());
        return true;
    }

    /// <summary>
    /// Plays the round that has just been paid: draws the outcome, promises it, lets the machine show it and finishes.
    /// When it fails, the round is broken off.
    /// </summary>
    protected virtual Task PlayRoundAsync() => Task.CompletedTask;

    /// <summary>Ends what can't be played to its end: the player gets what was promised, or the stake, and the next round can begin.</summary>
    protected void CancelRound()
    {
        PayOpenWagers();
        _preparation?.Kill();
        Machine.BreakOff();
        PrepareMenuToNewGame();
        UpdateGameState(false);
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
            PayOpenWagers();
        if (IsAutoExperienceAtGameComplete && !isRunning)
            ProgressExperience(Configs.BallDropExperience);
        TryToUpdateConfig(false);
        RefreshControlGroupState();
        new GameStateChangedEvent(isRunning).Raise();
        HandleAutoLbAndClickAssist(!IsGameRunning, false);
    }

    /// <summary>A video brought a free round on this bet. It begins at once, or behind the running one and its popup.</summary>
    protected virtual void OnRewardedPlayEarned(RewardedPlayEarnedEvent earned)
    {
        _earnedBets.Enqueue(earned.BetAmount);
        if (MenuManager.Service.CurrentMenu == MenuType.Main && IsFreeForPlay)
            TryToPlay(true);
    }

    /// <summary>Blocks the panels that must not be touched during a round, or frees them.</summary>
    protected void UpdateGameplayAvoidedItems(bool block, params IReadOnlyList<SceneObject> exceptions)
    {
        if (exceptions.Count == 0)
            exceptions = BlockExceptionsWhilePlaying;
        foreach (SceneObject panel in _blockPanelsWhilePlaying)
        {
            if (exceptions.Contains(panel))
                continue;
            panel.Interactable = panel.BlocksInput = !block;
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

    // One round at a time, unless plays run side by side; a run of turns goes on whenever the machine rests.
    private bool IsFreeForPlay => AllowsParallelPlays || !Machine.IsRunning
        && (_latestWager is not { IsOpen: true, IsStarted: true } || !_latestWager.IsPlaying && (IsBetSpendPerTurn || !IsGameRunning));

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
            return _latestWager is { IsOpen: true, Stake: > 0 };
        if (SpendCurrency())
            return true;
        if (!IsGameRunning || IsBetSpendPerTurn)
            OfferGems();
        else
            InGameNotification.AddWithLocalizationUnique("INSUFFICIENT_BALANCE.BET_WARNING");
        return false;
    }

    // The new round is its own, also when the code of an earlier one leads here.
    private void TryToPlay(bool isRewarded)
    {
        Wager? earlier = _ownWager.Value;
        _ownWager.Value = null;
        try
        {
            Play(isRewarded);
        }
        catch (Exception error)
        {
            Log.Exception(error, ToString());
            CancelRound();
        }
        finally
        {
            _ownWager.Value = earlier;
        }
    }

    private async Task FollowRoundAsync(Wager wager)
    {
        _ownWager.Value = wager;
        wager.IsPlaying = true;
        try
        {
            await PlayRoundAsync();
        }
        catch (Exception error)
        {
            if (error is not OperationCanceledException)
                Log.Exception(error, ToString());
            if (IsAlive && (wager.IsOpen || wager == _latestWager))
                CancelRound();
        }
        wager.IsPlaying = false;
    }

    private void PrepareLater()
    {
        _preparation?.Kill();
        _preparation = new Sequence().Interval(SecondsBeforeNextRound).Real().For(this).Done(PrepareMenuToNewGame);
    }

    // Parallel plays go on through the pause: it would end nothing.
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
            TryToPlay(_isWaitingPlayRewarded);
        else if (!_isResultMenuRequested && IsGameFinishedOnMachineReady)
            UpdateGameState(false);
    }
}
