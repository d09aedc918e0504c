// What a roll is worth, and what a board pays back.
namespace Orvel.Games.Table.Dice;

public static class DiceRules
{
    /// <summary>The chosen number itself loses on both sides.</summary>
    public static bool IsWin(int roll, int selected, bool isUnder) => isUnder ? roll < selected : roll > selected;

    /// <summary>The fewer numbers win, the more they pay; 0 where none does.</summary>
    public static float GetMultiplier(this DiceModel model, DiceBoardModel board, int selected, bool isUnder)
    {
        int number = Math.Clamp(selected, board.Min, board.Max);
        int winners = isUnder ? number - board.Min : board.Max - number;
        return winners <= 0 ? 0 : model.BaseMultiplier * board.Size / winners;
    }

    /// <summary>What a won roll pays. A win too small for one gem gives the bet back.</summary>
    public static long GetWin(long bet, float multiplier) => Gems.WinOrStake(bet, multiplier);

    /// <summary>The numbers to choose from: each leaves a winner on both sides.</summary>
    public static IEnumerable<int> GetChoices(DiceBoardModel board) => Enumerable.Range(board.Min + 1, Math.Max(0, board.Size - 2));

    /// <summary>The share of the stakes that a whole deck pays back to one who always plays the same.</summary>
    public static double GetReturn(this DiceModel model, DiceBoardModel board, int selected, bool isUnder, long bet)
    {
        int[] cards = board.CountCards();
        int winning = cards.Where((_, i) => IsWin(board.Min + i, selected, isUnder)).Sum();
        return (double)winning * GetWin(bet, model.GetMultiplier(board, selected, isUnder)) / cards.Sum() / bet;
    }

    /// <summary>Wins are cut to whole gems, so number, side and bet matter a little: each board tells its worst and its best.</summary>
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
