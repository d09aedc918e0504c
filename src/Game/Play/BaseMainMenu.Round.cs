// The round, and the only place where a game moves gems: a stake is spent once, a win is paid once, an unfinished round gives its stake back.
using Orvel.App.Models;
using Orvel.Engine.Animation;
using Orvel.Platform;
using Orvel.Play.Popups;
using Orvel.Services.Analytics;
using Orvel.Services.Notifications;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Play;

public abstract partial class BaseMainMenu<TMachineModel, TControlGroup, TMachine>
{
    private const double SecondsBeforeNextRound = 0.5;

    // Which round a running piece of code belongs to: the late end of one that was broken off must not finish the next.
    private static readonly AsyncLocal<int> s_ownRound = new();

    private readonly List<SceneObject> _blockPanelsWhilePlaying = [];
    private RewardArgs? _openReward;
    private bool _isRoundOpen;
    private bool _isResultMenuRequested;
    private bool _isWaitingPlayRewarded;
    private int _roundNumber;
    private long _earnedBet;

    // What the open round pays when it is broken off: stakes whose outcome isn't certain yet, and promised wins.
    private long _undecidedStakes;
    private long _promisedWins;

    /// <summary>The last round was a free one, for a rewarded video.</summary>
    public bool IsPlayedWithRewardedAds { get; private set; }

    /// <summary>The bet of the running round, whatever the control panel shows by now. Wins are multiples of it.</summary>
    public long RoundBet { get; private set; }

    /// <summary>
    /// Starts a round: looks at machine, connection and balance, spends the bet and calls <see cref="PlayRoundAsync"/>.
    /// True when it has started. A game may refuse before, or do more behind.
    /// </summary>
    public virtual bool Play(bool isRewarded)
    {
        if (!IsFreeForPlay())
            return false;
        ControlGroup.PlayLoading.Active = !Machine.IsReadyToUse;
        if (!Machine.IsReadyToUse)
        {
            _isWaitingPlayRewarded = isRewarded;
            return false;
        }
        if (!Connectivity.IsReachable)
        {
            ShowInfoBox("OFFLINE_PLAY.TITLE", "OFFLINE_PLAY.DESCRIPTION", "OFFLINE_PLAY.ACCEPT", "OFFLINE_PLAY.REJECT");
            return false;
        }
        PayOpenReward();
        if (!AllowsParallelPlays && !IsMultiBetGame)
            PayBrokenRound();
        if (!isRewarded && !IsMultiBetGame)
        {
            if (Account.SoftCurrencyBalance < CurrentBet)
            {
                if (!IsGameRunning || IsBetSpendPerTurn)
                    OfferGems();
                else
                    InGameNotification.AddWithLocalizationUnique("INSUFFICIENT_BALANCE.BET_WARNING");
                return false;
            }
            SpendCurrency();
        }

        _roundNumber++;
        _isRoundOpen = true;
        RoundBet = isRewarded && _earnedBet > 0 ? _earnedBet : CurrentBet;
        IsPlayedWithRewardedAds = isRewarded;
        if (isRewarded)
            _earnedBet = 0;
        UpdateGameState(true);
        AnalyticFactory.Instance.GameStart(GameStartBetAmount);
        StopAutoLBRoutine();
        FollowRoundAsync().Forget(ToString());
        return true;
    }

    /// <summary>
    /// Plays the round that has just been paid: draws the outcome, lets the machine show it and ends with <see cref="FinishAndGiveReward"/>.
    /// When it fails, the player gets the stake back.
    /// </summary>
    protected virtual Task PlayRoundAsync() => Task.CompletedTask;

    /// <summary>
    /// The outcome is certain and the animation will end with this win, 0 for a loss. From now on that is what the player gets if
    /// the round is broken off; before, it is the stake. With several chips in the air each one promises its own win.
    /// </summary>
    protected void Promise(long win)
    {
        if (_isRoundOpen && !IsOfBrokenRound)
            SetOwed(0, _promisedWins + win);
    }

    /// <summary>Takes the current bet from the player. <see cref="Play"/> does it; a game that spends at other moments calls it itself.</summary>
    protected void SpendCurrency()
    {
        long bet = CurrentBet;
        SetOwed(_undecidedStakes + bet, _promisedWins);
        _isRoundOpen = true;
        RoundBet = bet;
        new GemSpentEvent(bet, EconomyPlace.Play).Raise();
        new PlayEvent(bet, SelectedRiskIndex).Raise();
    }

    /// <summary>Ends the round and pays it. A second call for the same round pays nothing.</summary>
    /// <param name="reward">The win (<see cref="Gems.Win"/> of <see cref="RoundBet"/>); a won round with 0 gives the bet back.</param>
    /// <param name="multiplier">What the player sees of it.</param>
    /// <param name="scores">Passed on to whoever counts them.</param>
    protected void FinishAndGiveReward(long reward, float multiplier, bool isWin, IReadOnlyList<int>? scores = null)
    {
        if (!_isRoundOpen || IsOfBrokenRound)
        {
            Log.Warning($"{this}: no round is open, so none can finish.");
            return;
        }
        // With parallel plays other chips may still be on their way: the round stays open until the game is idle.
        _isRoundOpen = AllowsParallelPlays;
        SetOwed(0, AllowsParallelPlays ? Math.Max(0, _promisedWins - reward) : 0);

        long counted = isWin ? reward : 0;
        Guard.Run(() => SendGameFinishEvent(counted, multiplier), "the report of a finished round");
        new FinishEvent(counted, SelectedRiskIndex, multiplier, scores).Raise();
        ShowResultMenu(reward, multiplier, isWin);
    }

    /// <summary>Ends a round that can't be played to its end: the player gets what it promised, or the stake, and the next one can begin.</summary>
    protected void CancelRound()
    {
        PayBrokenRound();
        _isRoundOpen = false;
        Machine.BreakOff();
        UpdateGameState(false);
    }

    /// <summary>Makes ready for the next round; the game runs on while its machine does.</summary>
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
        if (!isRunning && AllowsParallelPlays && !IsBetSpendPerTurn)
            PayBrokenRound();
        if (IsAutoExperienceAtGameComplete && !isRunning)
            ProgressExperience(Configs.BallDropExperience);
        TryToUpdateConfig(false);
        RefreshControlGroupState();
        new GameStateChangedEvent(isRunning).Raise();
        HandleAutoLbAndClickAssist(!IsGameRunning, false);
        if (!IsGameRunning && _earnedBet > 0)
            TryToPlay(true);
    }

    /// <summary>A video brought a free round on this bet. It begins at once, or behind the running one.</summary>
    protected virtual void OnRewardedPlayEarned(RewardedPlayEarnedEvent earned)
    {
        _earnedBet = earned.BetAmount;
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

    /// <summary>Shows the popup that pays the round, or pays a win at once, and soon afterwards prepares the next round.</summary>
    protected void ShowResultMenu(long reward, float multiplier, bool isWin)
    {
        List<ProductItem> rewards = [new(ProductType.Gem, reward == 0 ? RoundBet : reward)];
        if (ClaimMenuType == MenuType.RewardCollect)
        {
            if (isWin)
            {
                var args = new RewardArgs(rewards, CalculateRewardedRewards(rewards), EconomyPlace.Play);
                OpenReward(MenuType.RewardCollect, args, args);
            }
        }
        else if (ClaimMenuType == MenuType.Result)
        {
            if (isWin || CanShowResultAtLose)
            {
                ResultMenuArgs args = CreateResultMenuArgs(rewards, multiplier, isWin);
                OpenReward(MenuType.Result, args.RewardArgs, args);
            }
        }
        else if (isWin)
        {
            new GemPurchasedEvent(rewards, EconomyPlace.None).Raise();
        }
        PrepareLaterAsync().Forget("the next round");
    }

    protected virtual ResultMenuArgs CreateResultMenuArgs(List<ProductItem> rewards, float multiplier, bool isWin)
    {
        List<ProductItem>? adRewards = isWin ? CalculateRewardedRewards(rewards) : CalculateReclaimRewards(rewards);
        return new ResultMenuArgs(new RewardArgs(rewards, adRewards, EconomyPlace.Play) { PaysPlainReward = isWin }, multiplier, null, isWin, OnResultMenuClosed, CurrentCharacterData?.FinishTemplate);
    }

    protected virtual List<ProductItem>? CalculateRewardedRewards(List<ProductItem> rewards) => Multiply(rewards, RewardedClaimMultiplier);

    protected List<ProductItem>? CalculateReclaimRewards(List<ProductItem> rewards) => Multiply(rewards, ReclaimMultiplier);

    private static List<ProductItem>? Multiply(List<ProductItem> rewards, float multiplier) =>
        multiplier > 0 ? [.. rewards.Select(one => new ProductItem(one.ProductType, Gems.Win(one.Value, multiplier)))] : null;

    private bool IsOfBrokenRound => !AllowsParallelPlays && s_ownRound.Value > 0 && s_ownRound.Value != _roundNumber;

    // One round at a time. A new one need not wait for the pause behind the last when all else is done.
    private bool IsFreeForPlay()
    {
        if (AllowsParallelPlays || !IsGameRunning)
            return true;
        if (_isRoundOpen)
            return false;
        if (!IsMultiBetGame)
            PrepareMenuToNewGame();
        return IsMultiBetGame || !IsGameRunning;
    }

    private void TryToPlay(bool isRewarded)
    {
        int before = _roundNumber;
        try
        {
            Play(isRewarded);
        }
        catch (Exception error)
        {
            Log.Exception(error, ToString());
            if (_roundNumber != before)
                CancelRound();
        }
    }

    private async Task FollowRoundAsync()
    {
        int round = s_ownRound.Value = _roundNumber;
        try
        {
            await PlayRoundAsync();
        }
        catch (Exception error)
        {
            if (error is not OperationCanceledException)
                Log.Exception(error, ToString());
            if (round == _roundNumber && _isRoundOpen && IsAlive)
                CancelRound();
        }
    }

    private void SetOwed(long undecidedStakes, long promisedWins)
    {
        OwedGems.Change(undecidedStakes + promisedWins - _undecidedStakes - _promisedWins);
        (_undecidedStakes, _promisedWins) = (undecidedStakes, promisedWins);
    }

    private void PayBrokenRound()
    {
        long owed = _undecidedStakes + _promisedWins;
        SetOwed(0, 0);
        if (owed > 0)
            new GemPurchasedEvent(owed, EconomyPlace.None).Raise();
    }

    private void OpenReward(MenuType menu, RewardArgs reward, object argument)
    {
        PayOpenReward();
        _openReward = reward;
        _isResultMenuRequested = true;
        reward.Hold();
        MenuManager.Navigate(menu, argument);
    }

    // A reward pays once, so this does nothing behind a popup that has paid; it is there for one that never opened.
    private void PayOpenReward()
    {
        _openReward?.Collect(false);
        _openReward = null;
    }

    private async Task PrepareLaterAsync()
    {
        int round = _roundNumber;
        await Frame.DelayReal(SecondsBeforeNextRound, Lifetime);
        if (round == _roundNumber)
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
