// Decides which card a seat gets next: random, helpful, harmful or from a fixed list.
using Orvel.Games.Common.Cards;
using Orvel.Play.Chance;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>
/// Draws the round model that sets how each seat gets its cards. Setup must run before SampleRound,
/// which has no distribution until then.
/// </summary>
public sealed class BlackjackOutcomeSampler
{
    public const int RoundSampleCount = 1000;

    private CachedRandomDistribution _roundDistribution = null!;
    private List<BlackjackRoundModel> _roundModels = [];

    public void Setup(BlackjackBoardModel boardModel, int segmentIndex, int boardIndex, int riskIndex)
    {
        // The distribution returns positions in this list, so both must come from the same board
        // model and keep the same order.
        _roundModels = boardModel.RoundModels;
        _roundDistribution = DistributorCreation.CreateCachedRandomDistribution(
            [.. _roundModels.Select(static round => round.Probability)],
            RoundSampleCount, $"bj_r_s{segmentIndex}_b{boardIndex}_r{riskIndex}", 1);
    }

    public BlackjackRoundModel SampleRound() => _roundModels[_roundDistribution.GetValue()];

    /// <param name="profileIndex">0 for the dealer, 1 for the player, then the bots.</param>
    public static BlackjackPlayerProfile? GetProfile(BlackjackRoundModel round, int profileIndex) =>
        round.Profiles.ElementAtOrDefault(profileIndex) ?? round.Profiles.LastOrDefault();
}

public interface IBlackjackCardSelector
{
    /// <summary>Chooses the hand's next card and returns its id, but leaves it in the deck.</summary>
    int SelectCard(Deck deck, BlackjackHand targetHand, bool isDealerHand);
}

public static class BlackjackCardSelectorFactory
{
    /// <summary>
    /// GetProfile returns null for a round without profiles. That case fails here, before any card
    /// is chosen.
    /// </summary>
    public static IBlackjackCardSelector Create(BlackjackPlayerProfile? profile) =>
        new ProfileCardSelector(profile ?? throw new ArgumentNullException(nameof(profile)));
}

/// <summary>Chooses one seat's cards for a single round, because it uses up the profile's predefined ones.</summary>
public sealed class ProfileCardSelector(BlackjackPlayerProfile profile) : IBlackjackCardSelector
{
    public const int SampleCount = 100;

    /// <summary>
    /// The drawn mode is used as an index, so this order has to match both ModeProbabilities and
    /// ProfileMode.
    /// </summary>
    private readonly IBlackjackCardSelector[] _selectorsByMode =
        [
            new RandomCardSelector(),
            new AdvantageousCardSelector(),
            new DisadvantageousCardSelector(),
            new PredefinedCardSelector(profile.PredefinedCards),
        ];

    private readonly RandomDistribution _modeDistribution = DistributorCreation.CreateRandomDistribution([.. profile.ModeProbabilities], SampleCount);

    public int SelectCard(Deck deck, BlackjackHand targetHand, bool isDealerHand)
    {
        // The mode is drawn anew for each card, so one hand can mix random, biased and predefined
        // cards. A mode without a selector, for example from a longer probability list, falls back
        // to a random card.
        IBlackjackCardSelector selector = _selectorsByMode.ElementAtOrDefault(_modeDistribution.GetValue())
            ?? _selectorsByMode[(int)ProfileMode.Random];
        return selector.SelectCard(deck, targetHand, isDealerHand);
    }
}

public sealed class RandomCardSelector : IBlackjackCardSelector
{
    public int SelectCard(Deck deck, BlackjackHand targetHand, bool isDealerHand) => Pick(deck.Cards);

    /// <summary>
    /// The other selectors end here too when they have to pick by chance, so an empty deck throws
    /// for them as well.
    /// </summary>
    internal static int Pick(IReadOnlyList<int> cards) => cards.Count > 0
        ? cards[Rng.Range(0, cards.Count)]
        : throw new InvalidOperationException("No more cards in the deck");
}

/// <summary>Picks the listed cards in order, skipping those no longer in the deck, then random ones.</summary>
public sealed class PredefinedCardSelector(IReadOnlyList<int> cardIds) : IBlackjackCardSelector
{
    private int _cursor;

    public int SelectCard(Deck deck, BlackjackHand targetHand, bool isDealerHand)
    {
        while (_cursor < cardIds.Count)
        {
            // The cursor moves on before the check, so a missing card is dropped for good. With
            // the list 5, 9 and card 5 gone, this call returns 9 and the next one picks at random.
            int id = cardIds[_cursor++];
            if (deck.Cards.Contains(id))
                return id;
        }
        return RandomCardSelector.Pick(deck.Cards);
    }
}

/// <summary>
/// Sorts the deck into cards that help the player and cards that harm them, then picks at random
/// from the side that the subclass prefers.
/// </summary>
public abstract class BiasedCardSelector : IBlackjackCardSelector
{
    public const int StrongHandThreshold = 17;

    /// <summary>
    /// Reused by every call and therefore cleared first; one selector can't serve two calls at the
    /// same time.
    /// </summary>
    private readonly List<int> _helpful = [], _harmful = [];

    /// <summary>
    /// Seen from the player's side even when the dealer draws: true then steers the dealer away
    /// from 17 to 21.
    /// </summary>
    protected abstract bool PreferHelpful { get; }

    public int SelectCard(Deck deck, BlackjackHand targetHand, bool isDealerHand)
    {
        _helpful.Clear();
        _harmful.Clear();
        // Each id is judged once, however many decks there are. The array is indexed by card id,
        // so the ids must run upwards from 0 without gaps.
        bool[] helps = [.. CardUtils.Ids.Select(id => IsHelpfulForPlayer(id, targetHand, isDealerHand))];
        foreach (int id in deck.Cards)
            (helps[id] ? _helpful : _harmful).Add(id);
        (List<int> preferred, List<int> others) = PreferHelpful ? (_helpful, _harmful) : (_harmful, _helpful);
        // The bias is only a preference: if no preferred card is left, one of the others is dealt.
        return RandomCardSelector.Pick(preferred.Count > 0 ? preferred : others);
    }

    private static bool IsHelpfulForPlayer(int cardId, BlackjackHand targetHand, bool isDealerHand)
    {
        int value = BlackjackHandUtils.CalculateBestValue([.. targetHand.CardIds, cardId]);
        bool isStrong = value is >= StrongHandThreshold and <= BlackjackHandUtils.BlackjackValue;
        // With 10 and 2, a player is helped by 5 to 9, which make 17 to 21, while an ace makes
        // only 13 and a 10 busts. A player's first two cards all count as helpful, so both biased
        // selectors deal them at random. For a dealer holding a 10, a 6 helps the player and a 7
        // doesn't.
        return isDealerHand ? !isStrong : isStrong || targetHand.CardIds.Count < 2;
    }
}

public sealed class AdvantageousCardSelector : BiasedCardSelector
{
    protected override bool PreferHelpful => true;
}

public sealed class DisadvantageousCardSelector : BiasedCardSelector
{
    protected override bool PreferHelpful => false;
}
