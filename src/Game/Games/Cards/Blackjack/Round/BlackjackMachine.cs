// Runs a Blackjack round from the deal to the result; `BlackjackMainMenu` charges bets and pays winnings.
using Orvel.App.Models;
using Orvel.Games.Common.Cards;
using Orvel.Meta;
using Orvel.Play;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>
/// The machine's link to the player's money. It asks here for extra bets and reports results as
/// soon as they are certain, often before the cards are shown. The opening bet doesn't pass through
/// it, and bots never use it.
/// </summary>
public interface IBlackjackStakes
{
    /// <summary>
    /// Returning false refuses the double or split and leaves the hand as it was; the player is
    /// then asked for another action.
    /// </summary>
    bool TrySpendExtraBet(long amount);
    void RefundExtraBet(long amount);
    void OnDealt(BlackjackDealtEvent opening);
    /// <summary>
    /// Can be called more than once in a round: first with only the first hand, when a split gives
    /// it a blackjack, and later with all hands. Later calls repeat hands that were already
    /// reported.
    /// </summary>
    void OnResultDecided(BlackjackDecidedEvent end);
}

/// <summary>
/// Call `Setup` first, then `PlayRoundAsync` for each round, with `ResetMachine` in between. Each
/// round's outcome is sampled before the deal, and selectors built from the sample choose every
/// seat's cards. Forecasts use the same deck, selectors and hands to work out the result ahead of
/// the animations, so the stakes learn it early. All actions but the dealer's stand run as commands
/// through the invoker.
/// </summary>
public sealed class BlackjackMachine(Dealer dealer, BlackjackTable table) : BaseMachine
{
    private const float ResultSeconds = 0.5f;

    private readonly BlackjackOutcomeSampler _sampler = new();
    /// <summary>
    /// Refilled for each round. The command context looks a selector up at the moment of the draw,
    /// so the context made in `Setup` serves later rounds too.
    /// </summary>
    private readonly Dictionary<BlackjackSeat, SeatCardSelector> _selectorsBySeat = [];
    private readonly RoundFeatureTracker _swapFeature = new();
    private readonly LocalPlayerBehavior _localPlayerBehavior = new();
    private GameCommandInvoker _invoker = new();
    private BlackjackCommandContext _context = null!;
    private IBlackjackStakes _stakes = null!;
    /// <summary>
    /// The current round's token, kept because an undo is started from outside the round's own
    /// loop.
    /// </summary>
    private CancellationToken _token;
    private BlackjackSeat? _activeSeat;
    private int _activeHandIndex;

    // Number of commands when the hand's turn began: only later ones can be undone.
    private int _undoWatermark = int.MaxValue;

    /// <summary>
    /// True once the final result has been reported, so that it is reported only once. The early
    /// report of a split blackjack doesn't set it.
    /// </summary>
    private bool _isDecided;

    /// <summary>
    /// Raised after the payout check and before the card's animation starts.
    /// </summary>
    public event Action<BlackjackSeat>? CardDrawn;
    /// <summary>
    /// Raised before the command runs, so listeners also hear of actions that are then refused.
    /// </summary>
    public event Action<BlackjackSeat, BlackjackAction>? Acting;

    /// <summary>Raised just before the cards are removed from the table.</summary>
    public event Action? Clearing;

    public BlackjackRoundState State { get; private set; }
    public BlackjackSegmentModel CurrentSegment { get; private set; } = null!;
    public BlackjackRiskModel CurrentRiskModel { get; private set; } = null!;
    public BlackjackBoardModel CurrentBoardModel { get; private set; } = null!;

    public BlackjackTable Table => table;
    public Dealer CardDealer => dealer;
    public BlackjackSeat LocalSeat => table.LocalSeat;
    public int DealerUpCardId => table.DealerUpCardId;
    public int RemainingSwaps => _swapFeature.UsesLeft;
    /// <summary>
    /// During the dealer's turn this is the dealer's hand; it is null while no seat is active.
    /// </summary>
    public BlackjackHand? ActiveHand => _activeSeat?.GetHand(_activeHandIndex);
    public long ActiveHandBet => ActiveHand?.Bet ?? 0;
    /// <summary>
    /// The invoker is checked too, because an undo can be running while the behavior still waits
    /// for a decision.
    /// </summary>
    public bool IsAwaitingLocalAction => _localPlayerBehavior.IsAwaitingDecision && !_invoker.IsProcessing;
    /// <summary>
    /// The state is tested first because a seat is certain to be active only during the player
    /// turns.
    /// </summary>
    public bool CanLocalSwapNow => State == BlackjackRoundState.PlayerTurns && CanSwap(_activeSeat!, _activeHandIndex);
    /// <summary>
    /// If the history held 1 command when the turn began, an undo is offered once it holds 2. The
    /// reset value, `int.MaxValue`, allows none.
    /// </summary>
    public bool CanUndoLocalAction => _localPlayerBehavior.IsAwaitingDecision && _undoWatermark < _invoker.HistoryCount;

    private BlackjackHand DealerHand => table.DealerSeat.GetHand(0);

    public bool CanSwap(BlackjackSeat seat, int handIndex) => seat == LocalSeat && RemainingSwaps > 0 && seat.GetHand(handIndex).CanSwap;

    public void Setup(BlackjackModel model, int segmentIndex, int boardIndex, int riskIndex, RoundFeatureModel? swapCardModel)
    {
        CurrentSegment = model.Segments[segmentIndex];
        CurrentRiskModel = CurrentSegment.Risks[riskIndex];
        CurrentBoardModel = CurrentRiskModel.Boards[boardIndex];
        _swapFeature.SetConfig(swapCardModel);
        // The first seat gets the shared behavior object, because submitted actions reach the
        // round through it.
        table.Initialize(index => index == 0 ? _localPlayerBehavior : new BotPlayerBehavior(), new DealerBehavior());
        dealer.SetDeckCount(model.DeckCount);
        _sampler.Setup(CurrentBoardModel, segmentIndex, boardIndex, riskIndex);
        _context = new BlackjackCommandContext(dealer, table, seat => _selectorsBySeat[seat], OnCardDrawn);
        ResetMachine();
    }

    /// <summary>Clears the table and refills the shoe; call this before each new round.</summary>
    public void ResetMachine()
    {
        Clearing?.Invoke();
        table.ResetTable();
        dealer.ResetDealer();
        _swapFeature.EndRound();
        // Replace the invoker, because the old one may still be busy with a command of an aborted round.
        _invoker = new GameCommandInvoker();
        State = BlackjackRoundState.Idle;
        _activeSeat = null;
        _activeHandIndex = 0;
        _undoWatermark = int.MaxValue;
        IsRunning = false;
        // False until `Setup` has made the context. `PlayRoundAsync` clears it and doesn't set it
        // again, so every round needs a reset first.
        IsReadyToUse = _context != null;
    }

    /// <summary>Plays a round; returns null if it couldn't start or failed, and throws if it was cancelled.</summary>
    public async Task<BlackjackRoundResolvedEvent?> PlayRoundAsync(long bet, long totalPlayCount, IBlackjackStakes stakes, CancellationToken token)
    {
        if (IsRunning || !IsReadyToUse)
            return null;
        IsReadyToUse = false;
        IsRunning = true;
        _stakes = stakes;
        _token = token;
        _isDecided = false;
        BlackjackRoundResolvedEvent? resolution = null;
        try
        {
            // The opening cards, and the result if there is a blackjack, are reported before the
            // first wait, so a cancellation during the waits or the deal comes too late to prevent
            // it.
            BeginRound(bet, totalPlayCount);
            // Deal in the next frame, because this one is already slow.
            await Frame.Next(token);
            // Wait twice to reach the next frame, because the first wait ends in this one.
            await Frame.Next(token);
            resolution = await RunRoundAsync(token);
        }
        catch (Exception error) when (!token.IsCancellationRequested)
        {
            Log.Error($"Blackjack round failed unexpectedly: {error}");
        }
        // A cancellation exception isn't caught above and skips these lines, so `IsRunning` then
        // stays true until `ResetMachine`.
        IsRunning = false;
        _swapFeature.EndRound();
        SetState(BlackjackRoundState.Idle);
        return resolution;
    }

    /// <summary>Performs the player's action; returns false if it isn't the player's turn.</summary>
    public bool SubmitLocalAction(BlackjackAction action) => IsAwaitingLocalAction && _localPlayerBehavior.SubmitAction(action);

    /// <summary>Undoes the player's last action on the current hand, or returns false; no button offers it.</summary>
    public async Task<bool> UndoLastActionAsync()
    {
        GameCommandResult result = CanUndoLocalAction
            ? await _invoker.UndoAsync(_token)
            : GameCommandResult.Fail("the local player has no action to rewind on the hand they are playing.");
        // Setting the same state again raises the turn event, which tells listeners that the hand
        // has changed.
        if (result.Success)
            SetState(State, _activeSeat, _activeHandIndex);
        else
            Log.Warning("Blackjack undo rejected: " + result.FailureReason);
        return result.Success;
    }

    private static void RaiseAchievementEvent(BlackjackAchievementEventType type, bool isEarned = true)
    {
        if (isEarned)
            new GameAchievementEvent((int)type).Raise();
    }

    private void BeginRound(long bet, long totalPlayCount)
    {
        // Sample first: this sets how many seats play and gives each its selector, which the
        // forecast needs.
        SampleRoundOutcome();
        table.BeginRound(bet);
        _swapFeature.BeginRound(totalPlayCount);

        Forecast forecast = CreateForecast();
        // Plays the opening ahead of the real deal. The report is right only if the real deal
        // draws the same cards, so nothing may change the deck or the selectors in between.
        forecast.DealOpening();
        BlackjackHand hand = forecast.LocalHands[0];
        _stakes.OnDealt(new BlackjackDealtEvent(hand.CardIds[0], hand.CardIds[1], forecast.DealerHand.CardIds[0]));
        if (hand.IsBlackjack || forecast.DealerHand.IsBlackjack)
            Decide(forecast);
    }

    private void SampleRoundOutcome()
    {
        BlackjackRoundModel round = _sampler.SampleRound();
        // Profile 0 belongs to the dealer and the rest to the players: 3 profiles mean 2 active
        // players, with profiles 1 and 2. The loop below relies on the same order by putting the
        // dealer's seat first.
        table.SetActivePlayerCount(round.Profiles.Count - 1);
        _selectorsBySeat.Clear();
        foreach ((int index, BlackjackSeat seat) in table.ActivePlayerSeats.Prepend(table.DealerSeat).Index())
            _selectorsBySeat[seat] = new SeatCardSelector(BlackjackCardSelectorFactory.Create(BlackjackOutcomeSampler.GetProfile(round, index)));
    }

    private async Task<BlackjackRoundResolvedEvent?> RunRoundAsync(CancellationToken token)
    {
        SetState(BlackjackRoundState.Dealing);
        if (await _invoker.ExecuteAsync(new DealRoundCommand(_context), token) is { Success: false } failed)
        {
            Log.Error("Blackjack deal failed: " + failed.FailureReason);
            return null;
        }
        if (!DealerHand.IsBlackjack)
            await RunPlayerTurnsAsync(token);
        // Bots' hands count too, so the dealer may have to draw even after the player has lost.
        bool canDealerDraw = !DealerHand.IsBlackjack
            && BlackjackSettlement.NeedsDealerDraw(table.ActivePlayerSeats.SelectMany(static seat => seat.Hands));
        // The hole card is revealed either way, because the dealer's turn begins by revealing it.
        await (canDealerDraw ? RunDealerTurnAsync(token) : RevealHoleCardAsync(token));

        SetState(BlackjackRoundState.Settlement);
        BlackjackRoundResolvedEvent resolution = Settle();
        // Raised before the pause, so a cancellation during the pause can't hold the event back.
        resolution.Raise();
        foreach (BlackjackHandOutcome outcome in resolution.Outcomes)
            outcome.Seat.ShowResult(outcome.HandIndex, outcome.Result, outcome.Payout);
        await Frame.Delay(ResultSeconds, token);
        return resolution;
    }

    private async Task RunPlayerTurnsAsync(CancellationToken token)
    {
        foreach (BlackjackSeat seat in table.ActivePlayerSeats)
        {
            // Don't use foreach: a split adds a hand during the loop.
            for (int index = 0; index < seat.Hands.Count; index++)
                await RunHandTurnAsync(seat, index, token);
            seat.ClearActiveHand();
        }
    }

    private async Task RunHandTurnAsync(BlackjackSeat seat, int handIndex, CancellationToken token)
    {
        BlackjackHand hand = seat.GetHand(handIndex);
        // Moving to the next hand moves the mark past everything done on the previous one,
        // including the split that created it.
        _undoWatermark = _invoker.HistoryCount;
        // A hand that is already resolved gets no decision. After a refused action the hand is
        // still open, so the loop asks again.
        while (!hand.IsResolved)
        {
            SetState(BlackjackRoundState.PlayerTurns, seat, handIndex);
            seat.SetActiveHand(handIndex);
            BlackjackAction action = await seat.Behavior!.DecideAsync(hand, DealerUpCardId, token);
            // Stops a decision that arrives together with a cancellation from changing the table.
            token.ThrowIfCancellationRequested();
            // The swap limit is checked here because the command itself knows only whether the
            // hand allows a swap.
            if (action == BlackjackAction.Swap && !CanSwap(seat, handIndex))
                Log.Warning("Blackjack swap rejected: no swaps left or hand cannot swap.");
            else
                await ActAsync(action, seat, handIndex, token);
        }
        if (hand.IsBust)
            await seat.ShowBustAsync(handIndex, token);
    }

    private async Task ActAsync(BlackjackAction action, BlackjackSeat seat, int handIndex, CancellationToken token)
    {
        Acting?.Invoke(seat, action);
        if (await _invoker.ExecuteAsync(CreateActionCommand(action, seat, handIndex), token) is { Success: false } refused)
        {
            Log.Warning($"Blackjack action {action} rejected: {refused.FailureReason}");
            return;
        }
        // Counted only after success, so a refused swap costs nothing.
        if (action == BlackjackAction.Swap)
            _swapFeature.Consume();
        // The check made on each draw isn't enough: a stand draws no card, and a double stands
        // only after its card is drawn.
        DecideIfComplete();
        RaiseAchievementEvent((BlackjackAchievementEventType)action, seat == LocalSeat);
    }

    private IGameCommand CreateActionCommand(BlackjackAction action, BlackjackSeat seat, int handIndex)
    {
        // Read before the command changes the hand, so charge and refund are equal. Doubling a bet
        // of 100 charges 100, and undoing it refunds 100, whatever the hand's bet is by then.
        long stake = seat.GetHand(handIndex).Bet;
        return action switch
        {
            BlackjackAction.Hit => new HitCommand(_context, seat, handIndex),
            BlackjackAction.Stand => new StandCommand(seat, handIndex),
            BlackjackAction.DoubleDown => new DoubleDownCommand(_context, seat, handIndex, Spend, Refund),
            BlackjackAction.Split => new SplitCommand(_context, seat, handIndex, Spend, Refund),
            BlackjackAction.Swap => new SwapCardCommand(_context, seat, handIndex),
            _ => throw new ArgumentOutOfRangeException(nameof(action)),
        };

        // A bot's extra bet always succeeds without reaching the stakes.
        bool Spend() => seat != LocalSeat || _stakes.TrySpendExtraBet(stake);

        void Refund()
        {
            if (seat == LocalSeat)
                _stakes.RefundExtraBet(stake);
        }
    }

    private async Task RunDealerTurnAsync(CancellationToken token)
    {
        BlackjackSeat seat = table.DealerSeat;
        SetState(BlackjackRoundState.DealerTurn, seat);
        await RevealHoleCardAsync(token);
        while (!DealerHand.IsResolved)
        {
            // Any answer other than a stand is played as a hit. If that hit is refused, the loop
            // must end, or it would ask forever.
            if (await seat.Behavior!.DecideAsync(DealerHand, DealerUpCardId, token) == BlackjackAction.Stand)
                DealerHand.Stand();
            else if (!(await _invoker.ExecuteAsync(new HitCommand(_context, seat, 0), token)).Success)
                break;
        }
        if (DealerHand.IsBust)
            await seat.ShowBustAsync(0, token);
    }

    private Task RevealHoleCardAsync(CancellationToken token)
    {
        // No suspense if all of the player's hands are bust, because the hole card can't change
        // their result.
        bool canPlayerWin = LocalSeat.Hands.Any(static hand => !hand.IsBust);
        return table.DealerSeat.GetPile(0).RevealAsync(isSuspenseful: canPlayerWin, token);
    }

    private BlackjackRoundResolvedEvent Settle()
    {
        BlackjackHandOutcome[] outcomes =
        [
            .. table.ActivePlayerSeats.SelectMany(seat => seat.Hands.Select((hand, index) =>
                new BlackjackHandOutcome(
                    seat, index, BlackjackSettlement.ResolveHand(hand, DealerHand), hand.Bet, CurrentRiskModel.GetPayout(hand, DealerHand)))),
        ];
        // Pushes are kept along with wins, so they count towards the payout and `IsWin`.
        BlackjackHandOutcome[] kept = [.. outcomes.Where(outcome => outcome.Seat == LocalSeat && outcome.Result != BlackjackHandResult.Lose)];
        foreach (BlackjackHandOutcome outcome in kept)
        {
            RaiseAchievementEvent(BlackjackAchievementEventType.Push, outcome.Result == BlackjackHandResult.Push);
            RaiseAchievementEvent(BlackjackAchievementEventType.Blackjack, outcome.Result == BlackjackHandResult.Blackjack);
            RaiseAchievementEvent(BlackjackAchievementEventType.DoubleWin, LocalSeat.GetHand(outcome.HandIndex).IsDoubled);
        }
        // Needs at least two hands and none lost: with 3 hands and 1 loss, 2 are kept and 2 == 3
        // fails.
        RaiseAchievementEvent(BlackjackAchievementEventType.SplitWin, kept.Length > 1 && kept.Length == LocalSeat.Hands.Count);
        RaiseAchievementEvent(BlackjackAchievementEventType.DealerBust, DealerHand.IsBust);
        return new(
            outcomes,
            TotalPayout: kept.Sum(static outcome => outcome.Payout),
            IsWin: kept.Length > 0,
            WinningScores: [.. kept.Select(outcome => LocalSeat.GetHand(outcome.HandIndex).BestValue)]);
    }

    private void OnCardDrawn(BlackjackSeat seat)
    {
        // Decide before telling the listeners, so the payout is reported even if one of them
        // throws.
        DecideIfComplete();
        CardDrawn?.Invoke(seat);
    }

    private void DecideIfComplete()
    {
        if (_isDecided)
            return;
        // The bots and the dealer may still have cards to draw; the forecast plays those out.
        if (LocalSeat.Hands.All(static hand => hand.IsComplete))
            Decide(CreateForecast());
        // A blackjack on the first split hand has already won: save its payout now.
        else if (LocalSeat.Hands is [{ IsBlackjack: true } first, ..])
            _stakes.OnResultDecided(new BlackjackDecidedEvent([first], DealerHand));
    }

    private void Decide(Forecast forecast)
    {
        // Set before the report, so later draws and actions in this round don't decide it again.
        _isDecided = true;
        forecast.PlayToTheEnd();
        _stakes.OnResultDecided(new BlackjackDecidedEvent(forecast.LocalHands, forecast.DealerHand));
    }

    /// <summary>
    /// Made anew for each use, because it starts from the deck and hands as they are now.
    /// </summary>
    private Forecast CreateForecast() =>
        new(dealer.Deck, table.SeatsInOrder.Select(seat => (_selectorsBySeat[seat], seat.Hands)));

    /// <summary>
    /// Leaving out the seat clears the active one. `ResetMachine` sets these fields directly, so a
    /// reset raises no turn event.
    /// </summary>
    private void SetState(BlackjackRoundState state, BlackjackSeat? activeSeat = null, int activeHandIndex = 0)
    {
        State = state;
        _activeSeat = activeSeat;
        _activeHandIndex = activeHandIndex;
        new BlackjackTurnChangedEvent(state, activeSeat, activeHandIndex).Raise();
    }
}
