// Random taps, drags and failed videos never leave a control stuck.
using Orvel.Engine.Hosting;
using Orvel.Pages;
using Orvel.Platform;
using Orvel.Services.Ads;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Game.Tests.Ui;

public sealed class RandomTapTests
{
    [Theory]
    [InlineData("selection")]
    [InlineData("panels")]
    [InlineData("game")]
    public void OnlyWhatIsUnlockedIsEverChosen(string page)
    {
        using var host = new HeadlessHost(() => Gallery.Show(page)) { FailOnErrors = true };
        host.StepUntil(static () => Scene.Find<BoardSelector>() is { ItemCount: > 0 });
        // The fixed seed repeats the same sequence of acts in each run, so a failure can be
        // replayed.
        var random = new Random(5);
        int watched = 0;
        // Only a video that succeeds counts, which makes the number watched the budget for
        // unlocking.
        ReVedudu.Instance.OnRewardedVideoShowCompleteEvent += (_, video) => watched += video.IsSuccess ? 1 : 0;
        for (int turn = 0; turn < 1500; turn++)
        {
            Act(host, random);
            AccountViewModel account = GameManager.Instance.Account;
            // One success may raise the sum of the three indices by one at most: after 2 videos, 1
            // + 1 + 0 passes and 1 + 1 + 1 fails.
            Assert.InRange(account.UnlockedBoardIndex + account.UnlockedRiskIndex + account.UnlockedBetIndex, 0, watched);
            Assert.All(Scene.FindAll<SelectionController>(), choice =>
            {
                Assert.True(choice.SelectedBoardIndex <= account.UnlockedBoardIndex);
                Assert.True(choice.SelectedRiskIndex <= account.UnlockedRiskIndex);
            });
        }
        // Gives a video that is still running time to end, and closes what it leaves open, before
        // the last checks.
        for (int i = 0; i < 6; i++)
        {
            host.Step(4);
            host.PressKey("Escape");
        }
        // The lower limit keeps the test from passing on a run in which hardly any video
        // succeeded.
        Assert.InRange(watched, 3, 1500);
        Assert.DoesNotContain(Scene.FindAll<BaseRewardedVideoBtn>(), static video => video.AdRequestInProgress);
        Assert.All(Scene.FindAll<SteppedBoardSelector>(), static boards => Assert.True(boards.Slider.Interactable));
    }

    // Taps or drags at random, except on the header, whose buttons leave the page.
    private static void Act(HeadlessHost host, Random random)
    {
        var point = new Vector2(random.Next(-520, 520), random.Next(-800, 780));
        List<Button> buttons = [.. Scene.FindAll<Button>().Where(static button => button.Object.WorldPosition.Y < 780)];
        // The 20 numbers are weights: one each for Escape, waiting and the ad setting, four for a
        // sideways drag, three for a tap anywhere and ten for a tap on a button.
        switch (random.Next(20))
        {
            case 0: host.PressKey("Escape"); break;
            case 1: host.Step(3.5); break;
            // One time in three loading starts to fail, otherwise it works again; either holds
            // until this case comes up next.
            case 2: AdNetwork.Current.LoadError = random.Next(3) == 0 ? (int)StatusCode.NoFill : 0; break;
            case < 7: host.Drag(point, point + new Vector2(random.Next(-400, 400), 0), 0.05); break;
            case < 10: host.Tap(point); break;
            default: host.Tap(buttons[random.Next(buttons.Count)].Object.WorldPosition); break;
        }
    }
}
