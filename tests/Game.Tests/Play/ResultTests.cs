// The popup behind a round stays no longer than it is worth, and pays once however it goes.
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Kit;

namespace Orvel.Game.Tests.Play;

public sealed class ResultTests : ScriptedGame
{
    [Theory]
    [InlineData(MenuType.Result, 19, true)]
    [InlineData(MenuType.Result, 20, false)]
    [InlineData(MenuType.RewardCollect, 19, true)]
    [InlineData(MenuType.RewardCollect, 20, false)]
    public void OnlyASmallWinCollectsItself(MenuType claim, long win, bool closes)
    {
        EndRound(claim, win);
        Run.Step(5);
        Assert.Equal(closes ? (MenuType.Main, (win - 10, 0)) : (claim, (-10, win)), (CurrentMenu, Book));
    }

    [Theory]
    [InlineData(MenuType.Result)]
    [InlineData(MenuType.RewardCollect)]
    public void ItStaysWhileThePlayerIsAwayOrWantsItsVideo(MenuType claim)
    {
        EndRound(claim, 15);
        Run.Step(2.2);
        Runtime.Current.Scene.SetFocus(false);
        Run.Step(5);
        Runtime.Current.Scene.SetFocus(true);
        MenuManager.Navigate(MenuType.Settings);
        Run.Step(5);
        Run.PressKey("Escape");
        Run.Step(0.25);
        Run.Tap("Video");
        Run.StepUntil(static () => ReVedudu.Instance.IsAnyFullScreenAdOn);
        RoundTests.WatchVideo(StatusCode.UserSkipped);
        Run.Step(5);
        Assert.Equal((claim, (-10, 15)), (CurrentMenu, Book));
        MenuManager.Service.GetMenu(claim)!.OnBackPressed();
        Run.Step(0.5);
        Assert.Equal((MenuType.Main, (5, 0)), (CurrentMenu, Book));
    }

    [Fact]
    public void ATapInTheMomentInWhichItGoesPaysNothingTwice()
    {
        EndRound(MenuType.Result, 15);
        Run.Step(1);
        Vector2 collect = Run.Find("Collect").WorldPosition;
        Run.StepUntil(static () => MenuManager.Service.IsNavigating);
        for (int i = 0; i < 5; i++)
            Run.Tap(collect);
        Assert.Equal((5, 0), Book);
    }

    [Theory]
    [InlineData(MenuType.Result, 0, "NOT THIS TIME")]
    [InlineData(MenuType.Result, 10, "GEMS BACK")]
    [InlineData(MenuType.RewardCollect, 11, "YOU WIN!")]
    public void TheNextRoundBeginsWithTheFirstTapBesideTheWord(MenuType claim, long win, string word)
    {
        EndRound(claim, win);
        Run.Step(0.6);
        Assert.Equal((win - 10, 0), Book);
        Assert.Equal((claim, word), (CurrentMenu, Run.Find(win > 0 ? "Collect/Title" : "Continue/Title").Require<Label>().Text));
        Run.Tap("Play");
        Assert.Equal((true, (win - 20, 10)), (Menu.IsGameRunning, Book));
        Run.Step(0.3);
        Assert.Equal(MenuType.Main, CurrentMenu);

        Menu.Finish(win, win > 0);
        Run.Step(4);
        Assert.Equal((MenuType.Main, (2 * win - 20, 0)), (CurrentMenu, Book));
    }

    // What a payment leaves in the round counts as brought too.
    [Theory]
    [InlineData(4, 6, "GEMS BACK")]
    [InlineData(4, 7, "YOU WIN!")]
    public void APartIsAWinWhereTheRoundHasBroughtMoreThanItCost(long part, long left, string title)
    {
        Menu.Claim = MenuType.RewardCollect;
        Menu.Play(false);
        Menu.PayPart(part, left, 0.4f);
        Run.Step(1);
        Assert.Equal(title, Run.Find("RewardCollect/Title").Require<Label>().Text);
    }

    private void EndRound(MenuType claim, long win)
    {
        (Menu.Claim, Menu.Rewarded) = (claim, 2);
        Menu.Play(false);
        Menu.Finish(win, win > 0);
    }
}
