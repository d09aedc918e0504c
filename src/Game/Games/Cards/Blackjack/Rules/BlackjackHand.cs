// A blackjack hand with its bet, its allowed actions and its payout.
using Orvel.Games.Common.Cards;

namespace Orvel.Games.Cards.Blackjack;

public enum BlackjackHandResult { Lose = 0, Win = 1, Push = 2, Blackjack = 3 }

public static class BlackjackHandUtils
{
    public const int BlackjackValue = 21, AceRank = 1, AceHighValue = 11, FaceCardValue = 10;

    /// <summary>Points of a card, with an ace as 1.</summary>
    public static int CalculatePointValue(int cardId) => Math.Min(CardUtils.CalculateRank(cardId), FaceCardValue);

    public static bool IsAce(int cardId) => CardUtils.CalculateRank(cardId) == AceRank;

    /// <summary>Total points, with every ace as 1.</summary>
    public static int CalculateSum(IReadOnlyList<int> cardIds) => cardIds.Sum(CalculatePointValue);

    public static int CalculateBestValue(IReadOnlyList<int> cardIds) => CalculateBestValue(CalculateSum(cardIds), cardIds.Any(IsAce));

    public static int CalculateBestValue(int sum, bool hasAce)
    {
        int highAceSum = sum + AceHighValue - 1;
        return hasAce && highAceSum <= BlackjackValue ? highAceSum : sum;
    }

    /// <summary>True while an ace counts as 11.</summary>
    public static bool IsSoft(IReadOnlyList<int> cardIds) => CalculateBestValue(cardIds) != CalculateSum(cardIds);
}

public sealed class BlackjackHand(long bet, bool isSplitHand)
{
    private readonly List<int> _cardIds = [];

    public long Bet { get; set; } = bet;
    public bool IsStood { get; set; }
    public bool IsDoubled { get; set; }

    /// <summary>True only for the new hand of a split, not for the original one.</summary>
    public bool IsSplitHand => isSplitHand;

    public IReadOnlyList<int> CardIds => _cardIds;
    public int BestValue => BlackjackHandUtils.CalculateBestValue(_cardIds);
    public bool IsSoft => BlackjackHandUtils.IsSoft(_cardIds);
    public bool IsBlackjack => !IsSplitHand && _cardIds.Count == 2 && BestValue == BlackjackHandUtils.BlackjackValue;
    public bool IsBust => BestValue > BlackjackHandUtils.BlackjackValue;
    public bool IsResolved => IsStood || BestValue >= BlackjackHandUtils.BlackjackValue;
    public bool CanHit => !IsResolved;
    public bool CanDoubleDown => _cardIds.Count == 2 && !IsStood && !IsDoubled;

    public bool CanSplit => !IsSplitHand
        && _cardIds is [var first, var second]
        && BlackjackHandUtils.CalculatePointValue(first) == BlackjackHandUtils.CalculatePointValue(second);

    public bool CanSwap => !IsResolved && _cardIds.Count > 1;

    /// <summary>True if the hand gets no more cards.</summary>
    public bool IsComplete => IsResolved || IsDoubled && _cardIds.Count > 2;

    public void AddCard(int cardId) => _cardIds.Add(cardId);

    public bool RemoveCard(int cardId) => _cardIds.Remove(cardId);

    /// <summary>Returns the removed card, or -1 if the hand was empty.</summary>
    public int RemoveLastCard()
    {
        if (_cardIds is not [.., var last])
            return -1;
        _cardIds.RemoveAt(_cardIds.Count - 1);
        return last;
    }

    public void Stand() => IsStood = true;

    public void Unstand() => IsStood = false;

    public void MarkDoubled()
    {
        IsDoubled = true;
        Bet *= 2;
    }

    public void UnmarkDoubled()
    {
        if (IsDoubled)
            Bet /= 2;
        IsDoubled = false;
    }

    /// <summary>Moves the second card to a new hand with the same bet.</summary>
    public BlackjackHand Split()
    {
        var other = new BlackjackHand(Bet, isSplitHand: true);
        other.AddCard(_cardIds[1]);
        _cardIds.RemoveAt(1);
        return other;
    }

    public BlackjackHand Copy()
    {
        var copy = new BlackjackHand(Bet, IsSplitHand) { IsStood = IsStood, IsDoubled = IsDoubled };
        copy._cardIds.AddRange(_cardIds);
        return copy;
    }
}

public static class BlackjackSettlement
{
    public static BlackjackHandResult ResolveHand(BlackjackHand hand, BlackjackHand dealerHand)
    {
        if (hand.IsBust)
            return BlackjackHandResult.Lose;
        if (hand.IsBlackjack)
            return dealerHand.IsBlackjack ? BlackjackHandResult.Push : BlackjackHandResult.Blackjack;
        if (dealerHand.IsBlackjack)
            return BlackjackHandResult.Lose;
        if (dealerHand.IsBust || hand.BestValue > dealerHand.BestValue)
            return BlackjackHandResult.Win;
        return hand.BestValue == dealerHand.BestValue ? BlackjackHandResult.Push : BlackjackHandResult.Lose;
    }

    /// <summary>The gems that the player gets back, including the bet.</summary>
    public static long CalculatePayout(long bet, BlackjackHandResult result, float winPayout, float blackjackPayout, float pushPayout) =>
        Gems.Win(bet, result switch
        {
            BlackjackHandResult.Win => winPayout,
            BlackjackHandResult.Blackjack => blackjackPayout,
            BlackjackHandResult.Push => pushPayout,
            _ => 0,
        });

    public static long GetPayout(this BlackjackRiskModel risk, BlackjackHand hand, BlackjackHand dealerHand) =>
        CalculatePayout(hand.Bet, ResolveHand(hand, dealerHand), risk.WinPayout, risk.BlackjackPayout, risk.PushPayout);

    /// <summary>False if every hand is bust or a blackjack: further dealer cards couldn't change a result.</summary>
    public static bool NeedsDealerDraw(IEnumerable<BlackjackHand> playerHands) => playerHands.Any(static hand => !hand.IsBust && !hand.IsBlackjack);
}
