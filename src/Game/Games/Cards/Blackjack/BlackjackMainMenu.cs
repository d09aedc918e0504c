// Blackjack's main menu: takes the bets, carries out the player's actions and pays the winnings.
using Orvel.App.Models;
using Orvel.Meta.Cities;
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Services.Analytics;
using Orvel.Ui;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>
/// Runs a Blackjack round around the machine: it takes the stakes, passes the player's actions on
/// and settles the payouts. PlayRoundAsync freezes the side bets and awaits the machine, which
/// calls back through IBlackjackStakes when cards are dealt, extra bets are made and the result is
/// decided. Side bets are settled apart from the hands, soon after the deal, and _areSideBetsOpen
/// keeps them from being paid twice. Meanwhile turn events drive the action buttons.
/// PrepareNextRound then resets the table, and changes of the slot or slider flow into the control
/// group's stored bets.
/// </summary>
public sealed class BlackjackMainMenu(BlackjackBoard board, SwapImage backgroundSwap)
    : BaseMainMenuSegmented<BlackjackModel, BlackjackSegmentModel, BlackjackGameControlGroup, BlackjackMachine>, IBlackjackStakes
{
    private const double CityAssetPreloadDelaySeconds = 2, SideBetDelaySeconds = 0.5;

    /// <summary>
    /// The side bets of the current round, copied at its start, so later changes on the table don't
    /// affect what is settled.
    /// </summary>
    private Dictionary<BetSlot, long> _roundSideBets = [];
    private List<SideBetOutcome> _lastSideBetOutcomes = [];
    private BlackjackRoundResolvedEvent? _lastResolution;
    /// <summary>
    /// The state from the previous turn event, which lets OnTurnChanged notice the moment when
    /// dealing ends.
    /// </summary>
    private BlackjackRoundState _prevRoundState;
    /// <summary>
    /// The payout of all the player's hands; 0 until the machine reports the decided result.
    /// </summary>
    private long _decidedPayout;
    private float _lastMultiplier;
    private bool _isSyncingSlider;
    /// <summary>
    /// True from the deal until the side bets are paid; while it is, their payout is part of the
    /// promised amount.
    /// </summary>
    private bool _areSideBetsOpen;

    public override BlackjackMachine Machine => board.Machine;
    public override float LastMultiplier => _lastMultiplier;
    public override long CurrentReward => Gems.Win(RoundMainBet, LastMultiplier);
    public override long CurrentBet => MainBet + PlacedSideBetTotal;
    public override int RiskOptionCount => CurrentSegment.Risks.Count;
    public override int BoardOptionCount => OfRisk(CurrentSegment.Risks).Boards.Count;
    public override IReadOnlyList<string> BoardOptionDescriptions =>
        [.. Enumerable.Range(1, BoardOptionCount).Select(static number => $"{number}")];

    public long MainBet => ControlGroup.GetBet(BetSlot.Main);
    /// <summary>
    /// Counts placed side bets only, as the group also remembers amounts of bets that were taken
    /// off.
    /// </summary>
    public long PlacedSideBetTotal => BetSelection.PlacedSideBets.Sum(BetSelection.GetBet);
    public BetSelectionGroup BetSelection => ControlGroup.BetSelection;

    protected override MenuType ClaimMenuType => MenuType.Result;
    protected override float RewardedClaimMultiplier => MachineModel!.RewardedMultiplier;
    protected override float ReclaimMultiplier => MachineModel!.ReclaimMultiplier;

    /// <summary>
    /// RoundBet includes the side bets, so they are taken out again: 130 with side bets of 20 and
    /// 10 leaves 100 for the main bet.
    /// </summary>
    private long RoundMainBet => RoundBet - _roundSideBets.Values.Sum();

    private static CityModel? SelectedCity => CityService.SelectedCity;

    private long SideBetPayout => _lastSideBetOutcomes.Sum(static outcome => outcome.Payout);

    private List<long> MainBets => SelectedCity is { Bets.Count: > 0 } city ? city.Bets : CurrentSegment.Bets;

    /// <summary>Carries out the player's action, or opens the store if they can't afford it.</summary>
    public void OnActionClicked(BlackjackAction action)
    {
        if (!Machine.IsAwaitingLocalAction)
            return;
        // Both actions add a stake as large as the active hand's bet, so the balance must cover
        // that amount once more.
        if (action is BlackjackAction.DoubleDown or BlackjackAction.Split && Account.SoftCurrencyBalance < Machine.ActiveHandBet)
        {
            OnStoreBtnClicked();
            return;
        }
        // Lock before submitting, so a second tap can't send another action; the next
        // SetActionStates call unlocks the buttons.
        ControlGroup.SetActionsLocked(true);
        Machine.SubmitLocalAction(action);
    }

    public void OnWorldButtonClicked()
    {
        if (!IsGameRunning)
            MenuManager.Navigate(MenuType.ExploreWorld);
    }

    /// <summary>
    /// Calls the inherited method: an explicit interface member can't be called by its simple name,
    /// so this isn't recursion.
    /// </summary>
    bool IBlackjackStakes.TrySpendExtraBet(long amount) => TrySpendExtraBet(amount);

    /// <summary>
    /// Settles the stake with a payout of the same size, so the player gets back exactly what was
    /// spent.
    /// </summary>
    void IBlackjackStakes.RefundExtraBet(long amount) => SettleStake(amount, amount, EconomyPlace.Play);

    // Saves the side bets' payout in the account now, so closing the game can't change it.
    void IBlackjackStakes.OnDealt(BlackjackDealtEvent opening)
    {
        // The outcome depends on the two opening cards and the dealer's up card alone, so hits,
        // splits and swaps later in the round don't change it.
        _lastSideBetOutcomes = [.. _roundSideBets.Select(bet =>
            SideBetEvaluator.Settle(bet.Key, bet.Value, opening.FirstCardId, opening.SecondCardId, opening.DealerUpCardId, Configs.Get<SideBetsModel>()))];
        _areSideBetsOpen = true;
        // Needs the outcomes and the open flag set above, and comes before the event so that the
        // payout is recorded when listeners react.
        PromiseCertainPayout();
        opening.Raise();
    }

    void IBlackjackStakes.OnResultDecided(BlackjackDecidedEvent end)
    {
        // Each hand is paid by itself against the dealer's hand, so after a split one can win
        // while the other loses.
        _decidedPayout = end.Hands.Sum(hand => Machine.CurrentRiskModel.GetPayout(hand, end.DealerHand));
        PromiseCertainPayout();
        end.Raise();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        BetSelection.SelectedSlotChanged += OnSelectedSlotChanged;
        // Offer the swap for one hand only: if the player moves on while its video loads, the request is cancelled.
        ControlGroup.SwapButton.Offer = () => Machine.IsAwaitingLocalAction ? Machine.ActiveHand : null;
        PreloadAssetsAsync().Forget("the cities' pictures");
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        ListenWhileShown<BlackjackTurnChangedEvent>(OnTurnChanged);
        ListenWhileShown<SelectedCityChangedEvent>(OnSelectedCityChanged);
        ListenWhileShown<BetIndexChangedEvent>(OnBetIndexChanged);
    }

    /// <summary>
    /// The main bet has no side bet options, so it falls through to the main bets, as does a side
    /// bet with an empty list.
    /// </summary>
    protected override List<long> LoadBets() =>
        ControlGroup.GetSideBetOptions(ControlGroup.SelectedSlot) is { Count: > 0 } options ? options : MainBets;

    protected override void UpdateBoard()
    {
        ControlGroup.InitBetSelection();
        SetUpTable();
    }

    protected override Func<bool> GetConditionFor(TutorialType type) => type switch
    {
        TutorialType.SideBet => () => !IsGameRunning && BetSelection.HasAnyVisibleSideBet,
        TutorialType.CardSwap => () => Machine.CanLocalSwapNow,
        _ => base.GetConditionFor(type),
    };

    /// <summary>
    /// Plays one round from the stakes to the reward. The fields of the last round are cleared
    /// before the machine starts, because its callbacks OnDealt and OnResultDecided fill them while
    /// this method waits.
    /// </summary>
    protected override async Task PlayRoundAsync()
    {
        // A free round, which the player gets for watching a rewarded video, has no side bets.
        _roundSideBets = IsPlayedWithRewardedAds ? [] : BetSelection.PlacedSideBets.ToDictionary(static slot => slot, BetSelection.GetBet);
        _lastSideBetOutcomes = [];
        _decidedPayout = 0;
        _areSideBetsOpen = false;
        _prevRoundState = BlackjackRoundState.Idle;
        board.ShowSideBets(_roundSideBets);
        ControlGroup.SetHudState(awaiting: false);

        // Without a resolution the round didn't finish: the stake is refunded and the table
        // prepared at once, with no result menu.
        if (await Machine.PlayRoundAsync(RoundMainBet, Account.TotalPlayCount, this, RoundToken) is not { } resolution)
        {
            RefundRound();
            PrepareNextRound();
            return;
        }
        // A round can end before the delayed ShowBetResultsAsync has paid, for example right after
        // the deal. If it has already paid, this call does nothing.
        PaySideBets();
        _lastResolution = resolution;
        // Measured against the first main bet, not the doubled one: with a bet of 100 doubled to
        // 200 and a payout of 400 this is 4, while GetPaidMultiplier gives 2.
        _lastMultiplier = (float)resolution.TotalPayout / RoundMainBet;
        // After a loss, the amount passed on is the total stake of the player's hands, including
        // doubles and splits.
        long reward = resolution.IsWin ? resolution.TotalPayout : resolution.LocalOutcomes.Sum(static outcome => outcome.Bet);
        FinishAndGiveReward(reward, _lastMultiplier, resolution.IsWin, resolution.WinningScores);
    }

    // Calculates the multiplier from the final stake, which doubles and splits may have raised.
    protected override float GetPaidMultiplier(long win, float reported) =>
        (float)win / _lastResolution!.Value.LocalOutcomes.Sum(static outcome => outcome.Bet);

    protected override ResultMenuArgs CreateResultMenuArgs(List<ProductItem> rewards, float multiplier, bool isWin) =>
        new BlackjackResultMenu.Args(_lastResolution, MachineModel!.TapToContinueDelay, base.CreateResultMenuArgs(rewards, multiplier, isWin));

    protected override LevelUpArgs CreateLevelUpArgs() => new(new CityLevelUpProgression(CityService, Account));

    /// <summary>
    /// Side bets are paid outside the main reward, so their payout is added here to match RoundBet,
    /// which includes their stakes.
    /// </summary>
    protected override void SendGameFinishEvent(long reward, float multiplier) => AnalyticFactory.Instance.GameFinish(
        RoundBet, IsPlayedWithRewardedAds, reward + SideBetPayout,
        SelectedRiskIndex, SelectedBoardIndex, multiplier, segment: -1, SelectedCity?.RemoteAssetKey);

    protected override void OnResultMenuClosed() => PrepareNextRound();

    protected override void OnBrokenOff() => PrepareNextRound();

    // The result popup prepares the next round; do it here if another menu blocked the popup.
    protected override void OnMenuChanged(MenuChangedEvent change)
    {
        if (change.To == MenuType.Main && !Machine.IsRunning && !Machine.IsReadyToUse && Account.OwedGems == 0)
            PrepareNextRound();
        base.OnMenuChanged(change);
    }

    private void PrepareNextRound()
    {
        // Comes first on both paths, since the round just played can be the one that makes side
        // bets available.
        BetSelection.RefreshAvailability();
        if (ProgressRemainingPlayCount())
        {
            SetUpTable();
            return;
        }
        ResetControls();
        Machine.ResetMachine();
    }

    // Leaves the side bets as they are: the player has placed them for the next rounds, too, even if these have other odds.
    private void SetUpTable()
    {
        // Switch the bet slider back from a side bet, whose amount would become the main bet.
        BetSelection.Select(BetSlot.Main, notify: false);
        // Called directly, because Select was told not to notify and wouldn't report an unchanged
        // slot anyway; the slider has to reload its amounts either way.
        OnSelectedSlotChanged(BetSlot.Main);
        base.UpdateBoard();
        ControlGroup.SelectionController.SetVisibilities();
        ControlGroup.StoreSliderBet();
        LoadCityBackground();
        // Set up the machine before showing the rules, which come from its current risk model.
        Machine.Setup(MachineModel!, SegmentIndex, SelectedBoardIndex, SelectedRiskIndex, Configs.SwapCardModel);
        board.ShowRules(Machine.CurrentRiskModel);
        ResetControls();
    }

    private void ResetControls()
    {
        board.ShowSideBets([]);
        ControlGroup.SetHudState(awaiting: true);
    }

    /// <summary>
    /// With 200 decided for the hands and 50 for open side bets this promises 250. Once the side
    /// bets are closed it promises 200, as PaySideBets settles the 50 directly.
    /// </summary>
    private void PromiseCertainPayout() => Promise(_decidedPayout + (_areSideBetsOpen ? SideBetPayout : 0));

    private async Task ShowBetResultsAsync(CancellationToken token)
    {
        await Frame.Delay(SideBetDelaySeconds, token);
        PaySideBets();
    }

    private void PaySideBets()
    {
        if (!_areSideBetsOpen)
            return;
        // Close the bets before anything is paid: this blocks a second payment and takes their
        // payout out of the promise, so it isn't counted both there and in the settlement.
        _areSideBetsOpen = false;
        PromiseCertainPayout();
        SettleStake(_roundSideBets.Values.Sum(), SideBetPayout, EconomyPlace.Play);
        _lastSideBetOutcomes.ForEach(board.ShowSideBetResult);
        if (_lastSideBetOutcomes.Exists(static outcome => outcome.IsWin))
            Sounds.Play(BlackjackSounds.SideBetWin);
    }

    private async Task PreloadAssetsAsync()
    {
        await Frame.Delay(CityAssetPreloadDelaySeconds, Lifetime);
        await ExploreWorldMenu.PreloadAssetsAsync(() => !IsGameRunning && !IsTutorialActive, Lifetime);
    }

    private void OnTurnChanged(BlackjackTurnChangedEvent turn)
    {
        // Matches only the first event after dealing, as the stored state moves on below. Idle is
        // left out because then no round is in progress.
        if (_prevRoundState == BlackjackRoundState.Dealing && turn.State != BlackjackRoundState.Idle)
            ShowBetResultsAsync(RoundToken).Forget("the side bets");
        _prevRoundState = turn.State;
        bool isLocalTurn = turn.State == BlackjackRoundState.PlayerTurns && turn.ActiveSeat == Machine.LocalSeat;
        // Disables the buttons outside the player's turn; on the player's turn they change below,
        // hand by hand.
        ControlGroup.SetActionsState(visible: true, interactable: isLocalTurn);
        if (!isLocalTurn)
            return;
        BlackjackHand hand = Machine.ActiveHand!;
        // After a split or a double the price has to follow the active hand's bet instead of the
        // slider's.
        ControlGroup.ShowExtraBet(hand.Bet);
        ControlGroup.SetActionStates(
            canHit: hand.CanHit,
            canStand: !hand.IsResolved,
            canDoubleDown: hand.CanDoubleDown,
            canSplit: Machine.LocalSeat.CanSplit(turn.ActiveHandIndex),
            canSwap: Machine.CanLocalSwapNow);
        if (Machine.CanLocalSwapNow)
            TryShowTutorial(TutorialType.CardSwap);
    }

    private void OnSelectedSlotChanged(BetSlot slot)
    {
        List<long> bets = LoadBets();
        // The stored amount may be missing from the new list, for example after a change of city;
        // IndexOf then gives -1 and the default index is used.
        int betIndex = bets.IndexOf(BetSelection.GetBet(slot));
        _isSyncingSlider = true;
        ControlGroup.UpdateBets(bets, RewardedBetStartIndex, betIndex >= 0 ? betIndex : DefaultBetIndex);
        _isSyncingSlider = false;
        ControlGroup.StoreSliderBet();
    }

    private void OnBetIndexChanged(BetIndexChangedEvent change)
    {
        // Skip index changes raised while UpdateBets exchanges the list; OnSelectedSlotChanged
        // stores the final amount itself.
        if (!_isSyncingSlider)
            ControlGroup.StoreSliderBet();
    }

    private void OnSelectedCityChanged(SelectedCityChangedEvent change)
    {
        // During a round or a tutorial change just the picture: UpdateBoard would take the side
        // bets off the table and set up the machine again.
        if (IsGameRunning || IsTutorialActive)
            LoadCityBackground();
        else
            UpdateBoard();
    }

    private void LoadCityBackground() => backgroundSwap.Load(SelectedCity?.RemoteAssetKey);
}
