// How Hi-Lo is played: two guesses at the likelier side, then the win is taken.
using Orvel.Games.Cards.HiLo;

namespace Orvel.Game.Tests.Games.Cards.HiLo;

public sealed class HiLoPlayer : GamePlayer<HiloMainMenu>
{
    private long _worth;
    private float _multiplier;

    public override OrvelApp App => OrvelApp.HiLo;

    public override int? DeckSize => null;

    public override Move? Begin() => Tap("Play");

    // A lesson may leave him another button only.
    public override Move? Continue() => !Menu.ControlGroup.CanGuess ? null
        : Tap(Menu.Machine.CurrentBoardModel.CardCount - Menu.Machine.RemainingBetCount >= 2 ? "Take" : Menu.Machine.CurrentCardRank <= 7 ? "Higher" : "Lower")
            ?? Tap("Take") ?? Tap("Higher") ?? Tap("Lower");

    protected override void Watch()
    {
        Hear<HiloRoundStartedEvent>(_ =>
        {
            Drawn(0);
            (_worth, _multiplier) = (0, 1);
        });
        Hear<HiloGuess>(OnGuess);
    }

    // Judged by the two cards alone.
    private void OnGuess(HiloGuess guess)
    {
        int shown = guess.ShownId % 13 + 1, next = guess.NextId % 13 + 1;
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
        Book.Expected += worth - _worth;
        Book.VideoBrings = isRight ? worth : (_worth > 0 ? _worth : Menu.RoundBet) / 10;
        _worth = worth;
    }
}
