// The seats at the Blackjack table, each with its hands and card piles.
using Orvel.Games.Common.Cards;

namespace Orvel.Games.Cards.Blackjack;

/// <param name="playerSeats">The player's seat first, then the bots'.</param>
public sealed class BlackjackTable(BlackjackSeat dealerSeat, IReadOnlyList<BlackjackSeat> playerSeats)
{
    /// <summary>The most hands that the player can get by splitting.</summary>
    public const int MaxHands = 4;

    /// <summary>
    /// Stays 0 until the first Initialize or SetActivePlayerCount, then lies between 1 and the
    /// number of player seats.
    /// </summary>
    private int _activePlayerCount;

    public BlackjackSeat DealerSeat => dealerSeat;
    public BlackjackSeat LocalSeat => playerSeats[0];
    public IEnumerable<BlackjackSeat> ActivePlayerSeats => playerSeats.Take(_activePlayerCount);
    /// <summary>
    /// The dealer comes last, which is also the seat order that Forecast relies on.
    /// </summary>
    public IEnumerable<BlackjackSeat> SeatsInOrder => ActivePlayerSeats.Append(dealerSeat);
    /// <summary>
    /// The dealer's first card is the face-up one. The result is -1 while the dealer has no hand or
    /// the hand has no card.
    /// </summary>
    public int DealerUpCardId => dealerSeat.Hands is [{ CardIds: [var first, ..] }, ..] ? first : -1;

    /// <summary>
    /// Inactive seats get a behavior too, so they are ready if they join later. A player count that
    /// was set before is kept; otherwise all seats become active.
    /// </summary>
    public void Initialize(Func<int, ISeatBehavior> playerBehaviorFactory, ISeatBehavior dealerBehavior)
    {
        foreach ((int index, BlackjackSeat seat) in playerSeats.Index())
            seat.Initialize(playerBehaviorFactory(index));
        dealerSeat.Initialize(dealerBehavior);
        if (_activePlayerCount == 0)
            SetActivePlayerCount(playerSeats.Count);
    }

    public void SetActivePlayerCount(int count)
    {
        // With three seats, 0 becomes 1 and 9 becomes 3, so the player's own seat always stays
        // active. There must be at least one player seat, because Math.Clamp throws if the maximum
        // is below the minimum.
        _activePlayerCount = Math.Clamp(count, 1, playerSeats.Count);
        foreach ((int index, BlackjackSeat seat) in playerSeats.Index())
            seat.Object.Active = index < _activePlayerCount;
    }

    public void BeginRound(long bet)
    {
        foreach (BlackjackSeat seat in SeatsInOrder)
            seat.BeginRound(bet);
    }

    public void ResetTable()
    {
        // Covers the inactive seats as well, so that a seat which has left the game doesn't keep
        // old hands and cards.
        foreach (BlackjackSeat seat in playerSeats.Append(dealerSeat))
            seat.ResetSeat();
    }
}

public sealed class BlackjackSeat(CardPileGroup pileGroup) : Component
{
    /// <summary>
    /// The hand at an index lies on the pile with the same index. Methods that add or remove hands
    /// must keep the two in step.
    /// </summary>
    private readonly List<BlackjackHand> _hands = [];

    public event Action? Busted;

    public ISeatBehavior? Behavior { get; private set; }
    public IReadOnlyList<BlackjackHand> Hands => _hands;
    public bool IsDealer => Behavior is { IsDealer: true };
    /// <summary>
    /// Each hand needs its own pile, so the number of piles built for the seat limits splitting.
    /// </summary>
    public bool CanAddHand => _hands.Count < pileGroup.Piles.Count;

    /// <param name="area">Space for all card piles of the seat.</param>
    /// <param name="labelAnchor">Position of each pile's labels, as a fraction of its size.</param>
    public static SceneObject Build(string name, int pileCount, Vector2 area, float maxScale, float labelScale = 1, Vector2? labelAnchor = null)
    {
        Vector2 anchor = labelAnchor ?? new Vector2(0.5f, 0);
        CardPile[] piles = [.. Enumerable.Range(0, pileCount).Select(_ => CardPile.Build(labelScale, anchor).Require<CardPile>())];
        var group = new CardPileGroup(piles) { MaxScale = maxScale, Spacing = 12 };
        return new SceneObject(name)
        {
            Size = area,
            Components = { group, new BlackjackSeat(group) },
            Children = { piles.Select(static pile => pile.Object) },
        };
    }

    public void Initialize(ISeatBehavior behavior) => Behavior = behavior;

    public CardPile GetPile(int handIndex) => pileGroup.Piles[handIndex];

    public BlackjackHand GetHand(int handIndex) => _hands[handIndex];

    public bool CanSplit(int handIndex) => CanAddHand && GetHand(handIndex).CanSplit;

    /// <summary>
    /// The reset must come first, as it empties the hands and leaves only the first pile active.
    /// The hand is added before the bets are refreshed, because piles without a hand hide their
    /// bet. The dealer's hand gets the bet too, but never shows it.
    /// </summary>
    public void BeginRound(long bet)
    {
        ResetSeat();
        _hands.Add(new BlackjackHand(bet, isSplitHand: false));
        RefreshBets();
        GetPile(0).PlaceForFirstCard();
    }

    public void ResetSeat()
    {
        _hands.Clear();
        foreach ((int index, CardPile pile) in pileGroup.Piles.Index())
        {
            pile.Clear();
            SetPileActive(index, active: index == 0);
        }
    }

    public void RefreshBets()
    {
        foreach ((int index, CardPile pile) in pileGroup.Piles.Index())
        {
            if (IsDealer || index >= _hands.Count)
                pile.HideBet();
            else
                pile.SetBet(_hands[index].Bet);
        }
    }

    /// <summary>Adds the new hand at the end, so that all other hands keep their index.</summary>
    public Task SplitAsync(int handIndex, CancellationToken token)
    {
        // The caller must check CanSplit first. The hands change at once and the card on the table
        // follows: Split takes the second card, which is also the pile's last one, since a hand
        // that can be split has exactly two.
        _hands.Add(GetHand(handIndex).Split());
        SetPileActive(_hands.Count - 1, active: true);
        RefreshBets();
        return MoveLastCardAsync(GetPile(handIndex), GetPile(_hands.Count - 1), token);
    }

    /// <summary>
    /// Expects the hand to undo to be the last one and to hold just the card it got from the split,
    /// because only that card goes back. Cards dealt to either hand since then must be removed
    /// first. The hands change only after the animation, so they stay as they were if it is
    /// canceled with an exception.
    /// </summary>
    public async Task UndoSplitAsync(int sourceHandIndex, CancellationToken token)
    {
        int last = _hands.Count - 1;
        await MoveLastCardAsync(GetPile(last), GetPile(sourceHandIndex), token);
        GetHand(sourceHandIndex).AddCard(GetHand(last).CardIds[0]);
        // Remove the hand before the pile is switched off, because SetPileActive counts the hands
        // to decide if the piles are crowded.
        _hands.RemoveAt(last);
        SetPileActive(last, active: false);
        RefreshBets();
    }

    /// <summary>
    /// A bust outranks the focus, so a bust hand keeps its look while another one is played. A
    /// single hand stays neutral, as there is nothing to tell it apart from.
    /// </summary>
    public PileMood MoodDuringTurn(int handIndex, int activeHandIndex)
    {
        if (GetHand(handIndex).IsBust)
            return PileMood.Bust;
        if (_hands.Count < 2)
            return PileMood.Neutral;
        return handIndex == activeHandIndex ? PileMood.Focused : PileMood.Waiting;
    }

    public void SetActiveHand(int handIndex)
    {
        // Updates all hands and not just the new one, so the pile that had the focus before
        // changes to waiting.
        for (int i = 0; i < _hands.Count; i++)
            GetPile(i).ApplyMood(MoodDuringTurn(i, handIndex));
    }

    public void ClearActiveHand()
    {
        for (int i = 0; i < _hands.Count; i++)
            GetPile(i).ApplyMood(_hands[i].IsBust ? PileMood.Bust : PileMood.Neutral);
    }

    /// <summary>
    /// The sound, the event, the verdict and the chips are handled right away; the returned task
    /// covers only the change of mood.
    /// </summary>
    public Task ShowBustAsync(int handIndex, CancellationToken token)
    {
        Sounds.Play(BlackjackSounds.Bust, volume: Behavior is BotPlayerBehavior ? 0.5f : 1);
        Busted?.Invoke();
        GetPile(handIndex).Verdict.ShowBust();
        GetPile(handIndex).TakeChips();
        return GetPile(handIndex).SetMoodAsync(PileMood.Bust, token);
    }

    public void ShowResult(int handIndex, BlackjackHandResult result, long payout)
    {
        // A bust hand has already shown its verdict and lost its chips in ShowBustAsync, so it is
        // skipped, as is an index without a hand.
        if (_hands.ElementAtOrDefault(handIndex) is not { IsBust: false })
            return;
        CardPile pile = GetPile(handIndex);
        pile.Verdict.Show(result);
        // The payout decides about the chips, not the result: a push configured to pay 0 also
        // loses them.
        if (payout > 0)
            pile.ShowPayout(payout);
        else
            pile.TakeChips();
        pile.ApplyMood(result switch
        {
            BlackjackHandResult.Lose => PileMood.Lost,
            BlackjackHandResult.Win or BlackjackHandResult.Blackjack => PileMood.Won,
            _ => PileMood.Neutral,
        });
    }

    // Don't search for the card by id: several decks contain the same card.
    private static Task MoveLastCardAsync(CardPile from, CardPile to, CancellationToken token)
    {
        // Picked before the animations start, because detaching may change the pile's list. Both
        // animations then run together. The source pile must not be empty.
        PlayingCard card = from.Cards[^1];
        FeedbackManager.Provider.Feed(Feedback.Shuffle);
        return Task.WhenAll(from.DetachAsync(card, token), to.AttachAsync(card, token));
    }

    private void SetPileActive(int index, bool active)
    {
        GetPile(index).Object.Active = active;
        // From three hands on, all piles of the seat count as crowded, not only the one being
        // switched. The list of hands must therefore be up to date before this call.
        foreach (CardPile pile in pileGroup.Piles)
            pile.IsCrowded = _hands.Count > 2;
        pileGroup.Arrange(instant: false);
    }
}
