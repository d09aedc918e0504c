// Players get exactly what they're owed, even in rounds with several bets or payouts.
using Orvel.Play;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Checks the bookkeeping of stakes and promises with Book, the pair of balance change and gems
/// still owed. The bet is 10 at first, so a plain Play gives (-10, 10): until something else is
/// promised, the stake itself is owed. A promise replaces that debt, and finishing or cancelling
/// the round turns it into a payment. Tests for parallel plays use Script, whose calls count for
/// the play that ran it, or the Wager objects from SplitRound.
/// </summary>
public sealed class WagerTests : ScriptedGame
{
    [Fact]
    public void EachStepOfALadderReplacesThePromise()
    {
        Menu.Play(false);
        Assert.Equal((-10, 10), Book);
        foreach (long worth in (long[])[12, 15, 0])
        {
            Menu.Promise(worth);
            Assert.Equal((-10, worth), Book);
        }
        // The last promise was 0, so cancelling pays nothing, and a finish after the end must not
        // pay its 15.
        Menu.CancelRound();
        Menu.Finish(15, true);
        Assert.Equal((-10, 0), Book);
    }

    [Fact]
    public void StakesAreRaisedAndSettledInTheRound()
    {
        // Without a running round there is no stake to raise.
        Assert.False(Menu.TrySpendExtraBet(10));
        Menu.Play(false);
        Assert.False(Menu.TrySpendExtraBet(Gems + 1));
        Assert.True(Menu.TrySpendExtraBet(10));
        Assert.Equal((-20, 20), Book);
        // Settles 4 of the 20 staked and pays 100: -20 + 100 = 80, with 16 left. The next call
        // asks for 17, more than is left, and must change nothing. Cancelling returns the 16.
        Menu.SettleStake(4, 100);
        Menu.SettleStake(17, 17);
        Assert.Equal((80, 16), Book);
        Menu.CancelRound();
        Assert.Equal((96, 0), Book);
    }

    [Fact]
    public void ATablePlaysTheSumOfItsChipsAndNeverNone()
    {
        Menu.Table = true;
        Assert.False(Menu.Play(false));
        for (int chip = 0; chip < 3; chip++)
            Menu.PlaceChip();
        // Three chips cost 30. One is settled for its own 10, which leaves 20 on the table. Finish
        // must do nothing yet, as the round hasn't begun, and Play then adds no further stake.
        Menu.SettleStake(10, 10);
        Menu.Finish(500, true);
        Assert.True(Menu.Play(false));
        Assert.Equal(((-20, 20), 20), (Book, Menu.RoundBet));
        Menu.Finish(40, true);
        Assert.False(Menu.Play(false));
        Assert.Equal((20, 0), Book);
    }

    [Fact]
    public void TheTurnsOfARunEndInOneFinish()
    {
        Menu.PerTurn = true;
        Menu.Play(false);
        Menu.Promise(12);
        // A second turn takes another 10 but continues the same run, so the promise of 12 stays as
        // it is instead of growing by the stake.
        Assert.True(Menu.Play(false));
        Assert.Equal((-20, 12), Book);
        Menu.Finish(30, true);
        Menu.Finish(30, true);
        Assert.Equal((10, 0), Book);
    }

    [Fact]
    public void ANewBoardLeavesTheChosenBet()
    {
        // The last argument is the index of the chosen bet: 1 selects 50 and 2 would select 250.
        Menu.ControlGroup.UpdateBets([10, 50, 250], 3, 1);
        Menu.UpdateBoard();
        Assert.Equal(50, Menu.CurrentBet);
    }

    [Fact]
    public void ARunKeepsItsBetThroughANewBoardAndEndsWithAnother()
    {
        Menu.PerTurn = true;
        Menu.ControlGroup.UpdateBets([10, 50, 250], 3, 1);
        Menu.Play(false);
        Menu.Promise(60);
        Menu.UpdateBoard();
        // Same bet, so the run goes on: two turns of 50 cost 100 and the 60 is still promised.
        Menu.Play(false);
        Assert.Equal(((-100, 60), 50), (Book, Menu.RoundBet));

        Menu.ControlGroup.UpdateBets([10, 50, 250], 3, 2);
        // Another bet ends the run first. Its 60 is paid, -100 + 60 = -40, and the new stake of
        // 250 leads to -290 with 250 owed.
        Menu.Play(false);
        Assert.Equal(((-290, 250), 250), (Book, Menu.RoundBet));
    }

    [Fact]
    public void ARefundedPlayLeavesThoseBesideItAlone()
    {
        Menu.Parallel = Menu.Machine.IsRunning = true;
        Menu.Script = async () =>
        {
            Menu.Promise(70);
            await Frame.Delay(1, Menu.RoundToken);
            Menu.Finish(70, true);
        };
        Menu.Play(false);
        // The first play keeps the script it started with. The second one takes its own 10 back,
        // and repeating the refund must neither pay again nor touch the 70 promised beside it.
        Menu.Script = () =>
        {
            Menu.RefundRound();
            Menu.RefundRound();
            return Task.CompletedTask;
        };
        Menu.Play(false);
        Assert.Equal((-10, 70), Book);
        Run.Step(1.1);
        Assert.Equal((60, 0), Book);
    }

    [Fact]
    public void ParallelPlaysKeepTheirOwnStakesAndPromises()
    {
        Menu.Parallel = Menu.Machine.IsRunning = true;
        Menu.Script = async () =>
        {
            await Frame.Delay(1);
            Menu.Promise(0);
            await Frame.Delay(1);
            // A loss pays nothing even with an amount of 99, and it closes this play, so the win
            // that follows is ignored.
            Menu.Finish(99, false);
            Menu.Finish(99, true);
        };
        Menu.Play(false);
        Run.Step(0.5);
        Wager[] arrows = [];
        Menu.Script = () => Task.FromResult(arrows = Menu.SplitRound(2));
        Menu.Play(false);
        Run.Step(1);
        // At 1.5 seconds the first play has promised 0 and the second still owes its stake of 10,
        // now split between two wagers.
        Assert.Equal((-20, 10), Book);
        arrows[0].Promise(30);
        arrows[1].Promise(5);
        Run.Step(1);
        // At 2.5 seconds the first play has ended as a loss. Just the two wagers are owed, 30 + 5.
        Assert.Equal((-20, 35), Book);

        // Each wager pays once: 7 replaces its promise of 5, and the repeat adds nothing.
        // Cancelling pays the other's 30, so its late finish finds nothing to pay.
        Menu.Finish(arrows[1], 7);
        Menu.Finish(arrows[1], 7);
        Assert.Equal((-13, 30), Book);
        Menu.CancelRound();
        Menu.Finish(arrows[0], 30);
        Assert.Equal((17, 0), Book);
    }

    [Fact]
    public void AWinCountsForAchievementsAsTheMultipleOfItsOwnBet()
    {
        float earned = 0;
        Observer.Instance.Get<FinishEvent>().Subscribe(finish => earned = finish.EarnedMultiplier);
        Menu.Parallel = true;
        Wager first = null!;
        Menu.Script = () => Task.FromResult(first = Menu.SplitRound(1)[0]);
        Menu.Play(false);
        Menu.Script = static () => Task.CompletedTask;
        Menu.ControlGroup.UpdateBets([10, 50, 250], 3, 1);
        Menu.Play(false);
        // The first bet was 10, so 120 is 12 times as much. Measured against the 50 chosen since,
        // it would be 2.4.
        Menu.Finish(first, 120);
        Assert.Equal(12, earned);
    }

    /// <summary>
    /// Once something is promised, even 0, the debt no longer follows the stake. Raising the stake
    /// by 100 or settling 50 of it leaves the promise alone.
    /// </summary>
    [Fact]
    public void AChangeOfStakeLeavesAPromiseAsItIs()
    {
        Menu.Play(false);
        Menu.Promise(0);
        Menu.TrySpendExtraBet(100);
        Assert.Equal((-110, 0), Book);
        Menu.Promise(250);
        Menu.SettleStake(50, 0);
        Assert.Equal((-110, 250), Book);
    }

    [Fact]
    public void ATurnIsRefusedOnlyWhileTheLastIsUnderWay()
    {
        Menu.PerTurn = true;
        Menu.Script = () =>
        {
            Menu.Machine.IsRunning = true;
            return Frame.Delay(1);
        };
        Assert.True(Menu.Play(false));
        // The script of the first turn still has a second to run, so this turn is refused; after
        // 1.1 seconds the next is accepted.
        Assert.False(Menu.Play(false));
        Run.Step(1.1);
        Assert.True(Menu.Play(false));
    }

    [Fact]
    public void OneStepRunsAtATimeAndOneThatFailsBreaksTheRoundOff()
    {
        Run.FailOnErrors = false;
        // There is no round to continue yet. After Play the first step is accepted, and the second
        // refused because the first is still waiting.
        Assert.False(Menu.ContinueRound(FailLater));
        Menu.Play(false);
        Assert.True(Menu.ContinueRound(FailLater));
        Assert.False(Menu.ContinueRound(FailLater));
        Run.Step(1.1);
        // The failing step had promised 15, so breaking off pays that rather than the stake: -10 +
        // 15 = 5.
        Assert.Equal(((5, 0), false), (Book, Menu.IsGameRunning));

        static async Task FailLater()
        {
            Menu.Promise(15);
            await Frame.Delay(1);
            throw new InvalidOperationException("The tile stuck.");
        }
    }

    [Fact]
    public void APartIsPaidByItsPopupAndTheRoundGoesOn()
    {
        List<long> reported = [];
        Observer.Instance.Get<FinishEvent>().Subscribe(finish => reported.Add(finish.WinAmount));
        Menu.Play(false);
        Menu.Promise(100);
        // Neither of these parts reaches the reported list: the first pays 0 and the second gives
        // no multiplier.
        Menu.PayPart(0, 100, 1);
        Menu.PayPart(7, 93);
        Assert.Equal((-3, 93), Book);

        Menu.Claim = MenuType.RewardCollect;
        Menu.PayPart(33, 60, 3.3f);
        Run.Step(3);
        // The 33 waits in its popup and still counts as owed, together with the remaining 60, so
        // Book hasn't moved. The round keeps running behind the popup.
        Assert.Equal(((-3, 93), true), (Book, Menu.IsGameRunning));
        Run.Tap("Collect");
        // Lets the final 80 be paid directly, without another popup.
        Menu.Claim = MenuType.None;
        Menu.Promise(80);
        Assert.Equal((30, 80), Book);
        Menu.Finish(80, true);
        Assert.Equal((110, 0), Book);
        Assert.Equal([33, 80], reported);
    }

    [Fact]
    public void ATaskFromOneRoundCanPlayTheNext()
    {
        Menu.Script = async () =>
        {
            // Replaced first, so that the next round doesn't run this script again.
            Menu.Script = static () => Task.CompletedTask;
            Menu.Finish(0, false);
            await Frame.Delay(1);
            // Starts one second in, from the task of a round that is already finished. Its promise
            // comes at two seconds, after the second Play at 1.5, and must count for that round.
            // The finish at three seconds pays 30: -20 + 30 = 10.
            DealAsync().Forget();
        };
        Menu.Play(false);
        Run.Step(1.5);
        Assert.True(Menu.Play(false));
        Run.Step(1);
        Assert.Equal((-20, 30), Book);
        Run.Step(1);
        Assert.Equal((10, 0), Book);
        Assert.True(Menu.Play(false));

        static async Task DealAsync()
        {
            await Frame.Delay(1);
            Menu.Promise(30);
            await Frame.Delay(1);
            Menu.Finish(30, true);
        }
    }
}
