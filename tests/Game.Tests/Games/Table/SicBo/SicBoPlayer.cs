// How Sic Bo is played, and what the chips are worth by a count of the player's own.
using Orvel.Games.Table.SicBo;

namespace Orvel.Game.Tests.Games.Table.SicBo;

public sealed class SicBoPlayer : TablePlayer<SicBoMenu>
{
    private static readonly int[] s_open = [0, 1, 2, 6, 10, 11, 12];

    public override OrvelApp App => OrvelApp.SicBo;
    public override int? DeckSize => null;

    // Small, and each of the other open spots in its turn.
    protected override IEnumerable<int> Spots => [9, s_open[Book.Rounds % s_open.Length]];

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
