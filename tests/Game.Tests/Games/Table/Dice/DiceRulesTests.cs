// A bet on fewer numbers pays more, and every number is equally likely.
using Orvel.Games.Table.Dice;

namespace Orvel.Game.Tests.Games.Table.Dice;

/// <summary>
/// Checks the multipliers, the win rule, the shuffle bags and the handling of configured boards.
/// The first tests call the model and the rules directly; the later ones start the game, because
/// the bags must outlive a restart and the boards come from a configuration file that has to be
/// written before the start.
/// </summary>
public sealed class DiceRulesTests() : RestartableGame(OrvelApp.Dice)
{
    private static DiceModel Model => (DiceModel)GameConfigs.Instance.MachineModel!;

    /// <summary>
    /// The multiplier is 0.99 times the size of the board divided by the winning numbers: 99 / 49
    /// is 2.02. A side without winning numbers shows x0. The choice of 40 on a board up to 10
    /// counts as 10, so nine numbers win under it.
    /// </summary>
    [Theory]
    [InlineData(1, 100, 50, "x2.02", "x1.98")]
    [InlineData(1, 100, 2, "x99", "x1.01")]
    [InlineData(5, 6, 6, "x1.98", "x0")]
    [InlineData(1, 10, 40, "x1.1", "x0")]
    public void TheFewerNumbersWinTheMoreTheyPay(int min, int max, int selected, string under, string over)
    {
        var model = new DiceModel { BaseMultiplier = 0.99f };
        var board = new DiceBoardModel { Min = min, Max = max };
        Assert.Equal(under, NumberUtils.ToMultiplier(model.GetMultiplier(board, selected, isUnder: true)));
        Assert.Equal(over, NumberUtils.ToMultiplier(model.GetMultiplier(board, selected, isUnder: false)));
    }

    [Fact]
    public void TheChosenNumberLosesOnBothSidesAndWinsAreCutToWholeGems()
    {
        Assert.Equal([true, false, false], ((int[])[49, 50, 51]).Select(static roll => DiceRules.IsWin(roll, 50, isUnder: true)));
        Assert.Equal([false, false, true], ((int[])[49, 50, 51]).Select(static roll => DiceRules.IsWin(roll, 50, isUnder: false)));
        // 29.7 is cut to 29, but a win worth 0.98 still pays one gem.
        Assert.Equal(29, DiceRules.GetWin(15, 1.98f));
        Assert.Equal(1, DiceRules.GetWin(1, 0.98f));
    }

    [Fact]
    public void EachBetHasABagOfItsOwnThatHoldsEveryNumberEquallyOftenAcrossARestart()
    {
        Start();
        List<int> rolls = [.. Roll(400, bet: 10)];
        // These rolls come between the two batches at bet 10 and must take nothing from that bag.
        Assert.NotEqual(rolls, Roll(400, bet: 50));
        Restart();
        rolls.AddRange(Roll(600, bet: 10));
        // The 400 rolls before the restart and the 600 after it make ten of each number, which
        // holds only if the bag goes on where it stopped.
        Assert.Equal(Enumerable.Range(1, 100).SelectMany(static number => Enumerable.Repeat(number, 10)), rolls.Order());
        Assert.Equal(7, new DiceBoardModel { Min = 7, Max = 7 }.Roll(9, 10));

        static int[] Roll(int times, long bet) => [.. Enumerable.Range(0, times).Select(_ => Model.Boards[0].Roll(0, bet))];
    }

    /// <summary>
    /// A maximum of 100 marks the shipped board. The first two boards are played as written; the
    /// others are refused, for instance 500 numbers with only 20 samples.
    /// </summary>
    [Theory]
    [InlineData("""{ "min": 1, "max": 6 }""", 6)]
    [InlineData("""{ "min": -9, "max": 20000, "distribution_sample_count": 15000 }""", 20000)]
    [InlineData("""{ "min": 6, "max": 1 }""", 100)]
    [InlineData("""{ "min": 6, "max": 6 }""", 100)]
    [InlineData("""{ "min": 1, "max": 500, "distribution_sample_count": 20 }""", 100)]
    [InlineData("", 100)]
    public void ABoardThatCannotBePlayedGivesWayToTheShippedOnes(string board, int playedMax)
    {
        WriteFile("remote-config.json", $$"""{ "game_machine_model": { "base_multiplier": 0.96, "bet_amounts": [20], "boards": [{{board}}] } }""");
        FailOnErrors = false;
        Start(3);
        Assert.Equal(playedMax, Model.Boards[0].Max);
        // The left balance is read before PlayRound runs and the right one after it, so this
        // compares the change with the returned amount.
        Assert.Equal(Gems + PlayRound(), Gems);
    }
}
