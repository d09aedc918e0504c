// Plays Dice, and calculates the win from the number in the shuffle bag.
using Orvel.Games.Table.Dice;

namespace Orvel.Game.Tests.Games.Table.Dice;

/// <summary>
/// Bets on Under each round and, when the die is rolled, works out the win from the bag's last
/// result and records it.
/// </summary>
public sealed class DicePlayer : GamePlayer<DiceMenu>
{
    public override OrvelApp App => OrvelApp.Dice;

    public override Move? Begin() => Tap("Under");

    protected override void Watch() => Hear<DiceRolledEvent>(rolled =>
    {
        int min = Menu.CurrentBoard.Min;
        int max = Menu.CurrentBoard.Max;
        int selected = Menu.SelectedNumber;
        // The bag holds offsets from the lowest number, and each board and bet has its own.
        int roll = min + LastResult($"d_b{Menu.SelectedBoardIndex}_bet{Menu.RoundBet}");
        (bool isWin, int winners) = rolled.IsUnder ? (roll < selected, selected - min) : (roll > selected, max - selected);
        // A stake of 20 at 96 / 49 gives 39.18, cut to 39.
        RecordRound(isWin ? (long)(Menu.RoundBet * (decimal)(0.96f * (max - min + 1) / winners)) : 0);
    });
}
