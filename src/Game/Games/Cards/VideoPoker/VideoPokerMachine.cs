// Runs a round of Video Poker, from the dealt cards to what each hand wins.
using Orvel.Games.Common.Cards;
using Orvel.Games.Common.Cells;
using Orvel.Play;

namespace Orvel.Games.Cards.VideoPoker;

public enum VideoPokerMachineState { Preparing = -1, ReadyToPlay = 0, Flipping = 1, Selecting = 2, Swapping = 3, Completed = 4 }

public sealed class VideoPokerMachine(Dealer dealer, Cabinet cabinet) : BaseMachine
{
    private const int MaxCardCountInHand = ComboGeneratorBase.HandSize;
    private const float SwapSeconds = 0.5f, EndSeconds = 0.4f;

    private static readonly VideoPokerRandomResolver s_anyCards = new();

    private IVideoPokerResolver _resolver = s_anyCards;

    public event Action<VideoPokerMachineState>? StateChanged;

    /// <summary>Raised when the player holds or releases a card of any hand.</summary>
    public event Action? CardHoldChanged;

    /// <summary>Raised after all hands have shown their results.</summary>
    public event Action<VideoPokerOutcome>? GameCompleted;

    public VideoPokerMachineState State { get; private set; }
    public VideoPokerRiskModel RiskModel { get; private set; } = null!;
    public IReadOnlyList<VideoPokerHand> Hands { get; private set; } = [];

    /// <summary>The card ids of each hand at the end of the last completed round.</summary>
    public IReadOnlyList<IReadOnlyList<int>> FinalHands { get; private set; } = [];

    public VideoPokerHand GetHand(int index) => Hands[index];

    public void Setup(VideoPokerModel model, VideoPokerBoardModel board, VideoPokerRiskModel risk, Func<long> getCurrentBet)
    {
        RiskModel = risk;
        dealer.SetDeckCount(model.DeckCount);
        _resolver = model.DecisionType == DecisionType.Deterministic
            ? new VideoPokerDeterministicResolver(risk, model.DistributionSampleCount)
            : s_anyCards;
        Hands = cabinet.Arrange(board.HandCount);
        cabinet.PayTable.Setup(risk, getCurrentBet);
        Reset();
    }

    /// <summary>Clears the table and deals the next round's cards, face down.</summary>
    public void Reset()
    {
        SetState(VideoPokerMachineState.Preparing);
        IsReadyToUse = IsRunning = false;
        dealer.ResetDealer();
        foreach (VideoPokerHand hand in cabinet.Hands)
            hand.ResetHand();
        foreach (VideoPokerHand hand in Hands)
            DealTo(hand, Resolve(hand, MaxCardCountInHand, dealer.Deck.Cards));
        SetState(VideoPokerMachineState.ReadyToPlay);
        IsReadyToUse = true;
    }

    /// <summary>Turns the dealt cards face up, then lets the player choose which ones to hold.</summary>
    public async Task StartGame(CancellationToken token)
    {
        IsRunning = true;
        SetState(VideoPokerMachineState.Flipping);
        foreach (VideoPokerHand hand in Hands)
        {
            await hand.FlipCards(token);
            cabinet.PayTable.Light(hand.ShowCombo());
        }
        foreach (VideoPokerHand hand in Hands)
            hand.EnableCardHolds();
        SetState(VideoPokerMachineState.Selecting);
    }

    /// <summary>Draws the new cards of each hand, without showing them.</summary>
    public List<int>[] DecideDraw()
    {
        List<int> left = [.. dealer.Deck.Cards];
        return [.. Hands.Select(hand =>
        {
            List<int> ids = Resolve(hand, hand.UnheldCards.Count, left);
            ids.ForEach(id => left.Remove(id));
            return ids;
        })];
    }

    /// <summary>Shows the cards drawn by <see cref="DecideDraw"/> and completes the round.</summary>
    public async Task SwapCards(IReadOnlyList<List<int>> drawn, long bet, CancellationToken token)
    {
        await ShowDraw(drawn, bet, token);
        GameCompleted?.Invoke(RiskModel.GetOutcome(FinalHands, bet));
    }

    internal async Task ShowDraw(IReadOnlyList<List<int>> drawn, long bet, CancellationToken token)
    {
        SetState(VideoPokerMachineState.Swapping);
        await Task.WhenAll(Hands.Select(hand => hand.ResetCardVisuals(token)));
        foreach (VideoPokerHand hand in Hands)
            hand.DiscardCards();
        await Frame.Delay(SwapSeconds, token);
        foreach ((VideoPokerHand hand, List<int> ids) in Hands.Zip(drawn))
        {
            await dealer.ResetDealtCards(hand.RemoveCards(hand.UnheldCards), animation: false, returnToDeck: false);
            DealTo(hand, ids);
        }
        SetState(VideoPokerMachineState.Completed);
        foreach ((int i, VideoPokerHand hand) in Hands.Index())
        {
            await hand.FlipCards(token);
            VideoPokerCombo combo = hand.ShowCombo();
            long paid = RiskModel.GetOutcome(Hands.Take(i + 1).Select(static shown => shown.CardIds), bet).Reward;
            cabinet.ShowResult(combo, isGain: paid > bet, isLast: hand == Hands[^1]);
            await hand.ShowResult(combo, Gems.Win(bet, RiskModel.GetMultiplier(combo)), token);
        }
        FinalHands = [.. Hands.Select(static hand => hand.CardIds)];
        await Frame.Delay(EndSeconds, token);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (VideoPokerHand hand in cabinet.Hands)
            hand.CardHoldChanged += () => OnCardHoldChanged(hand);
    }

    private void OnCardHoldChanged(VideoPokerHand hand)
    {
        cabinet.ShowHeldCount(hand.HeldCardIds.Count);
        CardHoldChanged?.Invoke();
    }

    private void SetState(VideoPokerMachineState state)
    {
        State = state;
        cabinet.Show(state);
        StateChanged?.Invoke(state);
    }

    // Picks cards that make the hand's randomly chosen combination, or any cards if the deck can't.
    private List<int> Resolve(VideoPokerHand hand, int count, IReadOnlyList<int> deck) =>
        _resolver.GenerateCardIds(count, hand.CardIds, hand.HeldCardIds, deck)
        ?? s_anyCards.GenerateCardIds(count, hand.CardIds, hand.HeldCardIds, deck);

    private void DealTo(VideoPokerHand hand, List<int> ids) => hand.AddCards([.. dealer.DrawCards(ids).Cast<VideoPokerCard>()]);
}
