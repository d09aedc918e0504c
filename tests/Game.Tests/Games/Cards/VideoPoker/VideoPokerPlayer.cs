// Plays Video Poker: holds only the cards of a combination, and calculates the payouts itself.
using Orvel.Games.Cards.VideoPoker;

namespace Orvel.Game.Tests.Games.Cards.VideoPoker;

/// <summary>
/// Continue looks at the hands again on each call and makes one tap, until the right cards are
/// held, then draws. Watch hears the hands twice a round, as dealt and as final, and books a payout
/// from Kind, which ranks them without the game's evaluator.
/// </summary>
public sealed class VideoPokerPlayer : GamePlayer<VideoPokerMainMenu>
{
    private long _dealtWin;

    public override OrvelApp App => OrvelApp.VideoPoker;
    public override int? BagSize => null;

    public override Move? Begin() => Tap("Play");

    public override Move? Continue()
    {
        if (Menu.Machine.State != VideoPokerMachineState.Selecting)
            return null;
        // Tutorials allow the draw only after a card of the first hand is held.
        if (ServiceManager.Get<ITutorialService>().IsTutorialActive)
            return Tap("Draw") ?? Move.Tap(Menu.Machine.GetHand(0).Cards[0].Object);
        VideoPokerCard? wrong = Menu.Machine.Hands.SelectMany(WronglyHeld).FirstOrDefault();
        return wrong != null ? Move.Tap(wrong.Object) : Tap("Draw");

        static IEnumerable<VideoPokerCard> WronglyHeld(VideoPokerHand hand) =>
            hand.Cards.Where(card => card.IsHeld != VideoPokerHandEvaluator.IsPartOfCombo(hand.CardIds, card.Id));
    }

    protected override void Watch() => Hear<VideoPokerHandsEvent>(shown =>
    {
        // Adds up the multipliers of all hands first and cuts to whole gems once. Kind's number is
        // used as an index, so Combos must be listed in that order, without gaps.
        long win = (long)(Menu.RoundBet * shown.Hands.Sum(hand => (decimal)Menu.Machine.RiskModel.Combos[Kind(hand)].Multiplier));
        Book.ExtraForVideo = win;
        // The dealt win was booked as the round's result, so the draw adds the difference: 6 dealt
        // and 50 drawn gives 6 + 44.
        if (shown.IsFinal)
            Book.Expected += win - _dealtWin;
        else
            RecordRound(_dealtWin = win);
    });

    private static int Kind(IReadOnlyList<int> hand)
    {
        int[] ranks = [.. hand.Select(static card => card % 13).Order()];
        bool isFlush = hand.All(card => card / 13 == hand[0] / 13);
        bool isRoyal = ranks is [0, 9, 10, 11, 12];
        // A span of 4 means a straight only if no rank repeats. Ranks like 0, 0, 0, 4, 4 pass too,
        // but the switch has matched its pairs and triples before it looks at `isStraight`.
        bool isStraight = isRoyal || ranks[4] - ranks[0] == 4;
        return ranks.CountBy(static rank => rank).Select(static group => group.Value).OrderDescending().ToArray() switch
        {
            [4, 1] => 7,
            [3, 2] => 6,
            [3, ..] => 3,
            [2, 2, 1] => 2,
            [2, ..] => 1,
            _ when isFlush && isRoyal => 9,
            _ when isFlush && isStraight => 8,
            _ when isFlush => 5,
            _ when isStraight => 4,
            _ => 0,
        };
    }
}
