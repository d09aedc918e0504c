// Plays Sic Bo, and works out the payout of the chips itself.
using Orvel.Games.Table.SicBo;

namespace Orvel.Game.Tests.Games.Table.SicBo;

public sealed class SicBoPlayer : TablePlayer<SicBoMenu>
{
    public override OrvelApp App => OrvelApp.SicBo;
    public override int? BagSize => null;

    // Small, and one other spot that changes each round, if it's unlocked.
    protected override IEnumerable<int> Spots => new[] { 9, Book.Rounds % 13 }.Where(index => !Menu.BetButtons[index].IsLocked);

    // If chips are configured out of order, the first may cost too much.
    public override Move? Begin()
    {
        bool canChooseChip = Menu is { CanMakeBet: true, HasAnyBet: false, ControlGroup.SelectedBetIndex: 0 };
        if (canChooseChip && Menu.ControlGroup.Carousel is { Bets: [var first, var second, ..] } chips && first > second)
            return Move.Tap(chips.Items[1]);
        return base.Begin();
    }

    protected override void Watch() => Hear<SicBoRolledEvent>(rolled =>
    {
        int kinds = rolled.Dice.Distinct().Count();
        int sum = rolled.Dice.Sum();
        bool[] others = [kinds == 3, kinds < 3, kinds == 1, .. new[] { sum <= 10, sum > 10, sum % 2 == 1, sum % 2 == 0 }.Select(wins => wins && kinds > 1)];
        long win = Menu.Bets.Select((option, spot) => TimesWon(spot) * (long)Math.Ceiling((decimal)option.Multiplier * option.TotalBet)).Sum();
        RecordRound(win);
        Book.ExtraForVideo = win > 0 ? win : Menu.RoundBet / 10;

        int TimesWon(int spot)
        {
            if (spot < 6)
                return rolled.Dice.Count(die => die == spot + 1);
            return others[spot - 6] ? 1 : 0;
        }
    });
}
