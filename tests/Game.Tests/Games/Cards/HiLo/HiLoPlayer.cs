// Plays Hi-Lo: guesses the likelier side twice, then takes the win.
using Orvel.Games.Cards.HiLo;

namespace Orvel.Game.Tests.Games.Cards.HiLo;

public sealed class HiLoPlayer : GamePlayer<HiloMainMenu>
{
    /// <summary>
    /// What the round would pay after the last guess; 0 before the first guess and after a wrong
    /// one.
    /// </summary>
    private long _worth;
    private float _multiplier;

    public override OrvelApp App => OrvelApp.HiLo;

    public override int? BagSize => null;

    public override Move? Begin() => Tap("Play");

    public override Move? Continue()
    {
        if (!Menu.ControlGroup.CanGuess)
            return null;
        // Guesses already made: with 3 in the round and 1 remaining, 3 - 1 = 2, so it is time to
        // take the win.
        int guesses = Menu.Machine.CurrentBoardModel.CardCount - Menu.Machine.RemainingBetCount;
        string likelierSide = Menu.Machine.CurrentCardRank <= 7 ? "Higher" : "Lower";
        // A tutorial may allow only one button, so try the others too.
        return Tap(guesses >= 2 ? "Take" : likelierSide) ?? Tap("Take") ?? Tap("Higher") ?? Tap("Lower");
    }

    protected override void Watch()
    {
        Hear<HiloRoundStartedEvent>(_ =>
        {
            RecordRound(0);
            _worth = 0;
            _multiplier = 1;
        });
        Hear<HiloGuess>(OnGuess);
    }

    // Works out the result from the two cards, not from the game's own verdict.
    private void OnGuess(HiloGuess guess)
    {
        // Ids run through 13 ranks per suit, so id 6 is rank 7. `cards` counts the winners among
        // the other 51 cards: for a 7, LowerOrSame has 4 * 7 - 1 = 27 and Lower has 4 * 7 - 4 =
        // 24.
        int shown = guess.ShownId % 13 + 1;
        int next = guess.NextId % 13 + 1;
        (bool isRight, int cards) = guess.BetType switch
        {
            HiloMachine.BetType.LowerOrSame => (next <= shown, 4 * shown - 1),
            HiloMachine.BetType.HigherOrSame => (next >= shown, 55 - 4 * shown),
            HiloMachine.BetType.Lower => (next < shown, 4 * shown - 4),
            HiloMachine.BetType.Higher => (next > shown, 52 - 4 * shown),
            _ => (next == shown, 3),
        };
        _multiplier *= 52f / cards * Menu.Machine.CurrentRiskModel.MultiplierFactor;
        long worth = isRight ? (long)(Menu.RoundBet * (decimal)_multiplier) : 0;
        // Adds only the change, as earlier guesses are already booked. With a bet of 100 and a
        // factor of 1, a right guess on a 7 adds 192, and a wrong one after it takes the 192 off
        // again.
        Book.Expected += worth - _worth;
        long lost = _worth > 0 ? _worth : Menu.RoundBet;
        Book.ExtraForVideo = isRight ? worth : lost / 10;
        _worth = worth;
    }
}
