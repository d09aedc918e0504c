// Plays Roulette, and works out the payout of the chips itself.
using Orvel.Games.Table.Roulette;

namespace Orvel.Game.Tests.Games.Table.Roulette;

public sealed class RoulettePlayer : TablePlayer<RouletteMenu>
{
    public override OrvelApp App => OrvelApp.Roulette;
    public override int? BagSize => null;

    // Red, and one other spot that changes each round.
    protected override IEnumerable<int> Spots =>
    [
        Menu.Machine.Table.Slots.Index().First(static slot => slot.Item.Type == RouletteBetType.Red).Index,
        (17 + 10 * Book.Rounds) % Menu.Bets.Count,
    ];

    protected override void Watch() => Hear<RouletteDrawnEvent>(drawn =>
    {
        long win = Menu.Machine.Table.Slots
            .Zip(Menu.Bets, (slot, option) => slot.Numbers.Contains(drawn.Pocket) ? 36 / slot.Numbers.Count * option.TotalBet : 0)
            .Sum();
        RecordRound(win);
        Book.ExtraForVideo = win > 0 ? win : Menu.RoundBet / 10;
    });
}
