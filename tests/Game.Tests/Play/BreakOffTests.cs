// An interrupted round pays what was promised, and doesn't affect the next one.
using Orvel.Ui;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Ends rounds early in different ways and checks Book, which pairs the change in gems with the
/// gems still owed. Play takes a stake of 10 and owes it back until Promise or KeepPromising puts
/// another worth in its place; breaking off then pays what is owed. The tests supply the round's
/// own code through Menu.Script and listen for the end through Menu.BrokenOff.
/// </summary>
public sealed class BreakOffTests : ScriptedGame
{
    public enum Way { Cancel, OtherScreen, Failure, Quit }

    [Theory]
    [InlineData(Way.Cancel)]
    [InlineData(Way.OtherScreen)]
    [InlineData(Way.Failure)]
    [InlineData(Way.Quit)]
    public void ItPaysTheWorthOfThatMomentAndTheGameIsToldOnceAfterwards(Way way)
    {
        List<(long, long)> heard = [];
        long worth = 5;
        // Keeps the round open until the test sets the failure or the round's token is cancelled.
        var failure = new TaskCompletionSource();
        // The failing script is meant to report an error, so only that case tolerates one.
        Run.FailOnErrors = way != Way.Failure;
        Menu.Script = () => failure.Task.WaitAsync(Menu.RoundToken);
        Menu.BrokenOff = () => heard.Add(Book);
        Menu.Play(false);
        Menu.KeepPromising(() => worth);
        // Changed after the promise was given as a function: the payment must use 17, for 17 - 10
        // = 7. The 5 from the start would leave -5.
        worth = 17;
        // Kept because Menu.RoundToken later yields another token, which must not be cancelled.
        CancellationToken token = Menu.RoundToken;
        Action end = way switch
        {
            Way.Cancel => Menu.CancelRound,
            Way.OtherScreen => static () => MenuManager.Navigate(MenuType.Boot),
            Way.Failure => () => failure.SetException(new InvalidOperationException("The coin stuck.")),
            _ => () => Restart(),
        };
        end();
        Run.Step(1);
        // The callback already sees (7, 0), so payment comes before it, and the single entry
        // proves it ran once. On a quit it isn't called.
        Assert.Equal(way == Way.Quit ? [] : [(7, 0)], heard);
        Assert.Equal(((7, 0), true, false), (Book, token.IsCancellationRequested, Menu.RoundToken.IsCancellationRequested));
    }

    [Fact]
    public void TheCodeOfABrokenOffRoundDoesNothingToTheNext()
    {
        // Its delay ignores the token, so this code wakes 1 second in, when the next round is
        // already running. Even then it must see its own cancelled token, and its promise, finish
        // and cancel must not touch the new round.
        Menu.Script = async () =>
        {
            Menu.Machine.FlipAsync(1, Menu.RoundToken).Forget();
            await Frame.Delay(1);
            Assert.True(Menu.RoundToken.IsCancellationRequested);
            Menu.Promise(99);
            Menu.Finish(99, true);
            Menu.CancelRound();
        };
        Menu.Play(false);
        Run.Step(0.5);
        Menu.CancelRound();
        Menu.Script = () => Menu.Machine.FlipAsync(1, Menu.RoundToken);
        Assert.True(Menu.Play(false));
        Run.Step(0.7);
        // The first stake came back and the second is still owed. The second flip began at 0.5
        // seconds and has 0.3 left at 1.2.
        Assert.Equal(((-10, 10), true), (Book, Menu.Machine.IsRunning));
    }

    [Fact]
    public void AWorthThatChangesIsSavedAFewTimesASecondAndPaidAsItIsShown()
    {
        long shown = 5;
        int changes = 0;
        Observer.Instance.Get<PlayerDataUpdateRequestEvent>().Subscribe(update => changes += update.Key == PlayerDataKeys.OwedGems ? 1 : 0);
        Menu.Play(false);
        Menu.KeepPromising(() => shown);
        // 126 frames are 2.1 seconds, in which only 6 to 12 saves are allowed. The saved worth may
        // trail the shown one by up to 17 frames, yet the orderly restart pays the full 131 - 10 =
        // 121.
        for (; shown < 131; shown++)
            Run.Step(1 / 60d);
        Assert.InRange(changes, 6, 12);
        Assert.InRange(Account.OwedGems, 131 - 17, 130);
        Restart();
        Assert.Equal((121, 0), Book);

        // Once a flight has crashed, the win it showed is no longer paid.
        Menu.Play(false);
        Menu.KeepPromising(() => shown);
        // A fixed promise must replace the running one. Were the function still asked, the
        // cancelled round would pay 131 instead of nothing.
        Menu.Promise(0);
        Run.Step(1);
        Menu.CancelRound();
        Assert.Equal((111, 0), Book);
    }

    [Fact]
    public void ALossIsSavedWithTheFrameThatShowsIt()
    {
        bool isShown = false;
        Menu.Play(false);
        new Sequence().Interval(0.5).Done(() =>
        {
            Menu.Promise(0);
            isShown = true;
        });
        Run.StepUntil(() => isShown, 1);
        // Crashes right after the frame that showed the loss. Had the 0 not been saved by then,
        // the owed stake would return and Book would show 0.
        CrashAndRestart();
        Assert.Equal((-10, 0), Book);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(38)]
    public void ARefundGivesTheStakeWhateverWasDrawnAndFreesTheTable(long drawn)
    {
        Menu.Table = true;
        // Throws if it is called, so the test fails should a refund take the path of a broken-off
        // round.
        Menu.BrokenOff = static () => throw new InvalidOperationException("The cards were to stay.");
        Menu.Script = () => Menu.Machine.FlipAsync(1, Menu.RoundToken);
        Menu.PlaceChip();
        Menu.PlaceChip();
        Menu.Play(false);
        Menu.Promise(drawn);
        Menu.RefundRound();
        // A second refund must not pay the stake again.
        Menu.RefundRound();
        Assert.Equal(((0, 0), 0), (Book, Account.Experience));
        Menu.PlaceChip();
        Assert.True(Menu.Play(false));
        // One chip gives a bet of 10; chips left over from the refunded round would make it more.
        Assert.Equal(10, Menu.RoundBet);
    }

    [Fact]
    public void AStakeThatOnlyCameBackBringsNoExperience()
    {
        Menu.PlaceChip();
        Menu.CancelRound();
        Menu.Play(false);
        Menu.CancelRound();
        Assert.Equal(0, Account.Experience);

        // A round decided as a loss does count, unlike the two stakes returned above. The last
        // assertion makes sure that the configured experience isn't 0, which would prove nothing.
        Menu.Play(false);
        Menu.Promise(0);
        Menu.CancelRound();
        Assert.Equal(GameConfigs.Instance.BallDropExperience, Account.Experience);
        Assert.NotEqual(0, Account.Experience);
    }
}
