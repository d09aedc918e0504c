// How Sic Bo is played, and what the chips are worth by a count of the player's own.
using Orvel.Games.Table.SicBo;

namespace Orvel.Game.Tests.Games.Table.SicBo;

public sealed class SicBoPlayer : TablePlayer<SicBoMenu>
{
    public override OrvelApp App => OrvelApp.SicBo;
    public override int? DeckSize => null;

    // Small, and each spot in its turn if it is open.
    protected override IEnumerable<int> Spots => new[] { 9, Book.Rounds % 13 }.Where(index => !Menu.BetButtons[index].IsLocked);

    // The chips may stand in any order: one who can't afford the first takes the next.
    public override Move? Begin() => Menu is { CanMakeBet: true, HasAnyBet: false, ControlGroup: { SelectedBetIndex: 0, Carousel: { Bets: [var first, var second, ..] } chips } } && first > second
        ? Move.Tap(chips.Items[1])
        : base.Begin();

    protected override void Watch() => Hear<SicBoRolledEvent>(rolled =>
    {
        (int kinds, int sum) = (rolled.Dice.Distinct().Count(), rolled.Dice.Sum());
        bool[] others = [kinds == 3, kinds < 3, kinds == 1, .. new[] { sum <= 10, sum > 10, sum % 2 == 1, sum % 2 == 0 }.Select(wins => wins && kinds > 1)];
        long win = Menu.Bets.Select((option, i) =>
            (i < 6 ? rolled.Dice.Count(die => die == i + 1) : others[i - 6] ? 1 : 0) * (long)Math.Ceiling((decimal)option.Multiplier * option.TotalBet)).Sum();
        Drawn(win);
        Book.VideoBrings = win > 0 ? win : Menu.RoundBet / 10;
    });
}
