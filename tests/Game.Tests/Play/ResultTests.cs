// The popup after a round pays once, however it's closed.
using Orvel.Play.Popups;
using Orvel.Ui;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Brings scripted rounds to their end and checks the popup that follows: what it pays, what it
/// does to the board behind it and what it says. EndRound picks the popup, takes the bet of 10 and
/// finishes the round in one go. The popup then comes up while Run.Step moves time on, so most
/// tests step before they look at it. Book, from the base class, gives the balance change and the
/// gems still owed.
/// </summary>
public sealed class ResultTests : ScriptedGame
{
    [Theory]
    [InlineData(MenuType.Result, "Escape")]
    [InlineData(MenuType.Result, "Quit")]
    [InlineData(MenuType.Result, "Kill")]
    [InlineData(MenuType.RewardCollect, "Escape")]
    [InlineData(MenuType.RewardCollect, "Quit")]
    [InlineData(MenuType.RewardCollect, "Kill")]
    public void HoweverItEndsItPaysOnce(MenuType claim, string end)
    {
        EndRound(claim, 15);
        Run.Step(3);
        Assert.Equal((claim, (-10, 15)), (CurrentMenu, Book));
        // The two restarts press no button in the popup, so the win of 15 has to survive the
        // restart itself.
        if (end == "Kill")
            CrashAndRestart(1);
        else if (end == "Quit")
            Restart(1);
        else
            Run.PressKey("Escape");
        // A second close must add nothing: -10 + 15 leaves 5, while a double payment would leave
        // 20.
        Run.PressKey("Escape");
        Run.Step(1);
        Assert.Equal((MenuType.Main, (5, 0)), (CurrentMenu, Book));
    }

    // However the popup ends, the frozen picture of the board has to disappear.
    [Theory]
    [InlineData(MenuType.Result, "Continue")]
    [InlineData(MenuType.Result, "Escape")]
    [InlineData(MenuType.RewardCollect, "Collect")]
    [InlineData(MenuType.RewardCollect, "AnotherScreen")]
    [InlineData(MenuType.RewardCollect, "NoRoom")]
    public void TheBoardIsSeenAsPlayedWhileTheResultIs(MenuType claim, string end)
    {
        SceneObject board = Menu.Machine.Object;
        board.Add(new StaysAsPlayed());
        // Another reward fills the popup before the round ends, so the round's own result finds no
        // room and the board isn't frozen for it.
        if (end == "NoRoom")
            MenuManager.Navigate(claim, new RewardArgs([new ProductItem(ProductType.Gem, 1)], adRewards: null, EconomyPlace.Rewarded));
        // A Result popup has its Continue button after a loss, hence the 0.
        EndRound(claim, claim == MenuType.Result ? 0 : 15);
        Run.Step(3);
        Assert.Equal(end != "NoRoom", board.IsFrozen);
        if (end == "AnotherScreen")
            MenuManager.Navigate(MenuType.Leaderboard);
        else if (end == "Escape")
            Run.PressKey(end);
        else if (end != "NoRoom")
            Run.Tap($"{claim}/{end}");
        Run.Step(0.1);
        Assert.False(board.IsFrozen);
    }

    [Theory]
    [InlineData(MenuType.Main)]
    [InlineData(MenuType.Settings)]
    public void TheBoardStaysBrightBehindItButAnotherPopupDoesNot(MenuType open)
    {
        Menu.Claim = MenuType.RewardCollect;
        Menu.Play(false);
        if (open != MenuType.Main)
            MenuManager.Navigate(open);
        Run.Step(1);
        Menu.Finish(15, true);
        Run.Step(1);
        Assert.Equal(open != MenuType.Main, Run.Find("RewardCollect").Child("Shade")!.Active);
    }

    /// <summary>
    /// The finish names 1.2 times the free bet of 500, which is 600, so 600 counts as a near miss.
    /// With 0 missed, the multiplier alone must not change the title.
    /// </summary>
    [Theory]
    [InlineData(0, "NOT THIS TIME")]
    [InlineData(600, "SO CLOSE!")]
    public void ALostFreeRoundHasMissedNoMoreThanItsFinishNames(long missed, string title)
    {
        Menu.Claim = MenuType.Result;
        // The event starts the free round itself, so no Play call precedes Finish.
        new RewardedPlayEarnedEvent(500).Raise();
        Menu.Finish(missed, isWin: false, multiplier: 1.2f);
        Run.Step(1);
        Assert.Equal(title, Run.Find("Result/Lose/Title").Require<Label>().Text);
    }

    [Fact]
    public void AGiftIsCheeredAlsoAfterARoundThatWasNot()
    {
        // Winning 10 on a bet of 10 just returns the stake, which earns no burst.
        EndRound(MenuType.RewardCollect, 10);
        Run.Step(3);
        Assert.Null(Cheer);
        Run.Tap("Collect");
        Run.Step(1);
        var gift = new RewardArgs([new(ProductType.Gem, 5)], adRewards: null, EconomyPlace.DailyReward);
        gift.Open(MenuType.RewardCollect, gift);
        Run.Step(1);
        Assert.NotNull(Cheer);
    }

    private static SceneObject? Cheer =>
        Scene.Find<RewardCollect>()!.Object.FindAll<Burst>().FirstOrDefault(static burst => burst.IsActive)?.Object;

    // Even if drawing the board crashes the program, the player keeps the win.
    [Theory]
    [InlineData(MenuType.Result)]
    [InlineData(MenuType.RewardCollect)]
    public void AWinIsOwedBeforeItsBoardIsDrawn(MenuType claim)
    {
        long owed = 0;
        SceneObject board = Menu.Machine.Object;
        board.Add(new StaysAsPlayed());
        // Records the debt at the moment of drawing. It would read 10, the stake owed since Play,
        // if the win were noted afterwards.
        board.Add(new Painter((_, _, _) => owed = Account.OwedGems));
        EndRound(claim, 15);
        Assert.Equal((15, true), (owed, board.IsFrozen));
    }

    private void EndRound(MenuType claim, long win)
    {
        Menu.Claim = claim;
        Menu.Rewarded = 2;
        Menu.Play(false);
        Menu.Finish(win, win > 0);
    }
}
