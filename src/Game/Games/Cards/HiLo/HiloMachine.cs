// Runs Hi-Lo's cards: decides at random whether a guess wins, then deals a card that matches.
using Orvel.App.Models;
using Orvel.Games.Common.Cards;
using Orvel.Play;
using Orvel.Play.Chance;

namespace Orvel.Games.Cards.HiLo;

public sealed record CardMovedNextEvent(HiloBetModel Bets) : IEvent { public string EventName => EventNames.CardMovedNext; }

/// <summary>Raised with a guess and its predetermined result, before the card is dealt.</summary>
/// <param name="Multiplier">The round's total multiplier if the guess is right.</param>
public readonly record struct HiloGuess(HiloMachine.BetType BetType, int ShownId, int NextId, bool IsRight, float Multiplier) : IEvent;

public sealed class HiloMachine(CardTable table, Label remainingCardsText) : BaseMachine
{
    private readonly List<float> _previousMultipliers = [];
    private readonly CachedPercentDistribution _hiloDistribution = new("hilo_bet_probability");
    private HiloModel _model = null!;
    private HiloHistoryController _hitController = null!;
    private CancellationTokenSource? _firstDeal;

    public enum BetType { LowerOrSame = 0, HigherOrSame = 1, LowerSame = 2, HigherSame = 3, Lower = 4, Higher = 5 }

    public CardTable Table => table;
    public HiloBoardModel CurrentBoardModel { get; private set; } = null!;
    public HiloRiskModel CurrentRiskModel { get; private set; } = null!;

    /// <summary>The guesses on the current card, with their chances and payouts; null until the first card has landed.</summary>
    public HiloBetModel? CurrentBetModel { get; private set; }

    /// <summary>Cards that a tutorial prefers, dealt only if they match the guess's predetermined result.</summary>
    public IReadOnlyList<int> PreferredCardIds { get; set; } = [];

    public PlayingCard? CurrentCard => table.Dealer.DealtCards is [.., var last] ? last : null;
    public int CurrentCardRank => CardUtils.CalculateRank(CurrentCard!.Id);
    public Deck Deck => table.Dealer.Deck;
    public float LastMultiplier => _previousMultipliers.LastOrDefault();
    public int RemainingBetCount => CurrentBoardModel.CardCount - _previousMultipliers.Count;

    public void Setup(
        HiloModel model, HiloHistoryController historyController,
        int segmentIndex, int boardIndex, int riskIndex, int firstCardId = Deck.AnyCard)
    {
        _model = model;
        _hitController = historyController;
        CurrentBoardModel = model.Segments[segmentIndex].Boards[boardIndex];
        CurrentRiskModel = CurrentBoardModel.Risks[riskIndex];
        ResetMachine(firstCardId);
    }

    /// <summary>Refills the deck, clears the history and starts to deal the first card.</summary>
    public void ResetMachine(int firstCardId = Deck.AnyCard)
    {
        IsReadyToUse = false;
        IsRunning = false;
        _previousMultipliers.Clear();
        _hitController.CreateItems(new HiloHistoryController.Args(CurrentBoardModel.CardCount));
        ShowRemaining();
        CurrentBetModel = null;
        _firstDeal?.Cancel();
        _firstDeal = new CancellationTokenSource();
        table.Clear();
        DealFirstAsync(firstCardId, _firstDeal.Token).Forget("the first card");
    }

    public HiloGuess Decide(BetType betType)
    {
        int shown = CurrentCard!.Id;
        float target = CurrentBetModel!.Multipliers[betType];
        bool isPassed = IsBetPassed(target);
        int[] candidates = [.. Deck.Cards.Where(id => HiloRules.Fits(betType, id, shown) == isPassed)];
        if (candidates.Intersect(PreferredCardIds).ToArray() is [_, ..] preferred)
            candidates = preferred;
        // If no card fits the predetermined result, let a random card decide.
        int next = EnumerableUtils.PickRandom(candidates.Length > 0 ? candidates : Deck.Cards);
        return new HiloGuess(betType, shown, next, HiloRules.Fits(betType, next, shown), target);
    }

    /// <summary>Deals the next card; returns false if the round is over.</summary>
    /// <param name="guess">Null if the player skips a card.</param>
    public async Task<bool> MoveNextAsync(HiloGuess? guess, CancellationToken token)
    {
        await CurrentCard!.Swipe.DiscardAsync(toRight: guess != null);
        token.ThrowIfCancellationRequested();
        await table.DealAsync(guess?.NextId ?? Deck.AnyCard, isGuess: guess != null, token);
        if (guess is { } shown)
            ShowVerdict(shown);
        AfterDeal();

        bool isContinue = guess?.IsRight ?? true;
        bool canGoOn = isContinue && RemainingBetCount > 0 && Deck.Cards.Count > 0;
        if (!canGoOn)
            new UnableToMoveNextEvent(isContinue, RemainingBetCount).Raise();
        return canGoOn;
    }

    protected override void OnDeactivated() => _firstDeal?.Cancel();

    private bool IsBetPassed(float targetMultiplier) =>
        IsTutorialActive && TutorialService.CurrentTutorial!.TutorialType == TutorialType.FirstStepTutorial
        || _hiloDistribution.GetValue(HiloRules.PassPercent(_model, LastMultiplier, targetMultiplier)) == 1;

    private async Task DealFirstAsync(int cardId, CancellationToken token)
    {
        await table.DealAsync(cardId, isGuess: false, token);
        AfterDeal();
    }

    private void ShowVerdict(HiloGuess guess)
    {
        table.ShowVerdict(guess.IsRight, _previousMultipliers.Count);
        if (!guess.IsRight)
            return;
        _previousMultipliers.Add(guess.Multiplier);
        _hitController.TryNext(_previousMultipliers.Count - 1, new HiloHistoryItem.AchievementArgs(guess.ShownId, guess.Multiplier, guess.BetType));
    }

    private void AfterDeal()
    {
        CurrentBetModel = HiloRules.CalculateBet(CurrentCard!.Id, CurrentRiskModel.MultiplierFactor, LastMultiplier);
        new CardMovedNextEvent(CurrentBetModel).Raise();
        ShowRemaining();
        // Set this last, because it starts the next round immediately if the player has already pressed PLAY.
        IsReadyToUse = table.Dealer.DealtCards.Count == 1;
    }

    private void ShowRemaining() =>
        remainingCardsText.Text = Text(RemainingBetCount == 1 ? "HILO.LAST_CARD" : "HILO.REMAINING_CARDS", RemainingBetCount);
}
