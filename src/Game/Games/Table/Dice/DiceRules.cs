// Rules of Dice: which rolls win, what they pay, and the return to player.
namespace Orvel.Games.Table.Dice;

public static class DiceRules
{
    /// <summary>A roll that equals the selected number loses, both for "under" and for "over".</summary>
    public static bool IsWin(int roll, int selected, bool isUnder) => isUnder ? roll < selected : roll > selected;

    /// <summary>Payout multiplier of "under" or "over": higher if fewer numbers win, and 0 if none does.</summary>
    public static float GetMultiplier(this DiceModel model, DiceBoardModel board, int selected, bool isUnder)
    {
        int number = Math.Clamp(selected, board.Min, board.Max);
        int winners = isUnder ? number - board.Min : board.Max - number;
        return winners <= 0 ? 0 : model.BaseMultiplier * board.Size / winners;
    }

    /// <summary>Payout of a won roll. If it rounds down to 0, the bet is returned.</summary>
    public static long GetWin(long bet, float multiplier) => Gems.WinOrStake(bet, multiplier);

    /// <summary>Numbers to choose from, without the lowest and the highest, where "under" or "over" could never win.</summary>
    public static IEnumerable<int> GetChoices(DiceBoardModel board) => Enumerable.Range(board.Min + 1, Math.Max(0, board.Size - 2));

    /// <summary>Return to player, as a share of the bet.</summary>
    public static double GetReturn(this DiceModel model, DiceBoardModel board, int selected, bool isUnder, long bet)
    {
        int[] counts = board.CountResults();
        int winning = counts.Where((_, i) => IsWin(board.Min + i, selected, isUnder)).Sum();
        return (double)winning * GetWin(bet, model.GetMultiplier(board, selected, isUnder)) / counts.Sum() / bet;
    }

    /// <summary>Return to player per number range, for the worst and best choice of number and bet.</summary>
    public static IEnumerable<GameReturn> GetReturns(DiceModel model)
    {
        foreach ((int index, DiceBoardModel board) in model.Boards.Index())
        {
            double[] shares =
            [
                .. from selected in GetChoices(board).DefaultIfEmpty(board.Max)
                   from isUnder in (bool[])[true, false]
                   where model.GetMultiplier(board, selected, isUnder) > 0
                   from bet in model.BetAmounts
                   select model.GetReturn(board, selected, isUnder, bet),
            ];
            yield return new GameReturn($"{board.Min}-{board.Max}, worst choice", shares.Min(), index);
            yield return new GameReturn($"{board.Min}-{board.Max}, best choice", shares.Max(), index);
        }
    }
}
