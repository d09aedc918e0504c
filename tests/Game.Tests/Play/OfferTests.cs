// An offer to watch a video is accepted or refused only once, however it closes.
using Orvel.Platform;
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Kit;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Opens rewarded-video popups over a scripted game and checks what their callbacks and the game
/// report afterwards. In the main theory, Open passes callbacks that append to _answers, Leave
/// closes the popup in one of the ways, and the test compares the collected text. The other tests
/// cover a free round that can't start, two buttons waiting for one video, contents left from an
/// earlier showing, and the layout of a result popup.
/// </summary>
public sealed class OfferTests : ScriptedGame
{
    /// <summary>
    /// Answers are appended, not assigned, so a repeated one shows: two refusals would give nono.
    /// </summary>
    private string _answers = "";

    /// <summary>
    /// Leave handles BreakOff in its default arm, so a new value needs an arm of its own there, or
    /// it would cancel the round.
    /// </summary>
    public enum Way { Refuse, Watch, Skip, Escape, Replace, CloseAllButMain, OtherScreen, CloseAll, BreakOff }

    [Theory]
    [InlineData(MenuType.Finish, Way.Refuse, "no")]
    [InlineData(MenuType.Finish, Way.Watch, "yes")]
    [InlineData(MenuType.Finish, Way.Skip, "no")]
    [InlineData(MenuType.Finish, Way.Escape, "no")]
    [InlineData(MenuType.Finish, Way.Replace, "no")]
    [InlineData(MenuType.Finish, Way.CloseAllButMain, "no")]
    [InlineData(MenuType.Finish, Way.OtherScreen, "")]
    [InlineData(MenuType.Finish, Way.CloseAll, "")]
    [InlineData(MenuType.Finish, Way.BreakOff, "")]
    [InlineData(MenuType.KestivaInsurance, Way.Watch, "yes")]
    [InlineData(MenuType.KestivaInsurance, Way.Replace, "no")]
    [InlineData(MenuType.KestivaFreePlay, Way.Refuse, "no")]
    [InlineData(MenuType.KestivaFreePlay, Way.Escape, "")]
    [InlineData(MenuType.KestivaFreePlay, Way.Replace, "")]
    public void EachShowingHasOneOutcome(MenuType offer, Way way, string answer)
    {
        // The second pass shows the same popup type again, so an answer remembered from the first
        // showing would fail it.
        for (int showing = 0; showing < 2; showing++)
        {
            _answers = "";
            Open(offer);
            Leave(offer, way);
            Run.Step(1);
            Assert.Equal((answer, false), (_answers, MenuManager.Service.GetMenu(offer)!.IsShowing));
            // Some ways leave Settings or Boot open, so the next pass needs this return to Main.
            MenuManager.CloseAllMenusBeforeNavigate(MenuType.Main);
            Run.Step(1);
        }
    }

    [Fact]
    public void AFreeFlightThatCannotStartStaysOwed()
    {
        Open(MenuType.KestivaFreePlay);
        // The connection goes after the offer has opened but before its video ends, so the round
        // is earned but can't start.
        Connectivity.IsReachable = false;
        RoundTests.WatchVideo();
        Run.Step(1);
        Assert.Equal((MenuType.Main, false), (CurrentMenu, Menu.IsGameRunning));
        Assert.Equal([1500], Account.WaitingFreeRounds);
        Restart(1);
        Assert.Equal((1500, true, (0, 0)), (Menu.RoundBet, Menu.IsGameRunning, Book));
    }

    [Fact]
    public void OneVideoForTwoButtonsOfAPlaceRewardsOnce()
    {
        // The button's callback and the event for an earned free round both add to this counter,
        // so 1 means that only one of them was rewarded.
        int rewards = 0;
        var beside = new BaseRewardedVideoBtn { AdPlace = AdPlaces.main_lobby_free_play, VideoCompleted = _ => rewards++ };
        Menu.Object.Add(Make.Button("", Look.Gold).With(beside));
        Observer.Instance.Get<RewardedPlayEarnedEvent>().Subscribe(_ => rewards++);
        Open(MenuType.KestivaFreePlay);
        beside.OnWatchRewardClicked();
        Run.Tap("Video");
        Run.StepUntil(static () => ReVedudu.Instance.IsAnyFullScreenAdOn, 10);
        Run.Step(5);
        Run.PressKey("Escape");
        Run.Step(5);
        Assert.Equal((1, false), (rewards, ReVedudu.Instance.IsAnyFullScreenAdOn));
    }

    [Fact]
    public void TheSecondChanceShowsNothingOfItsLastShowing()
    {
        var args = new FinishMenu.Args(static () => Make.Icon("crown", 380), onRejected: null, onRewardCompleted: null, "PLAIN.LEVEL", [7]);
        MenuManager.Navigate(MenuType.Finish, args);
        Run.Step(1);
        Assert.Equal(("Level 7", true, false), Shown());
        Run.PressKey("Escape");
        Run.Step(1);
        Open(MenuType.Finish);
        Assert.Equal((LocalizationUtils.GetLocalizedString("FINISH.DESCRIPTION"), false, true), Shown());

        static (string Text, bool Crown, bool Shield) Shown()
        {
            // The crown must be gone from the popup in the second showing, while the shield may
            // exist unseen in the first, hence the two kinds of check.
            var popup = (FinishMenu)MenuManager.Service.GetMenu(MenuType.Finish)!;
            return (popup.DescriptionText!.Text, popup.Object.Child("crown") != null, popup.Object.Child("Winged") is { ActiveInTree: true });
        }
    }

    [Fact]
    public void AGamesOwnResultPopupMakesRoomForItsDetails()
    {
        SceneObject hits = Make.Well(700, 120, name: "Hits");
        MenuTemplates.Add(MenuType.Result, () => new ResultMenu(hits).BuildFrame());
        Menu.Claim = MenuType.Result;
        Menu.Play(false);
        Menu.Finish(30, true);
        Run.Step(1);
        SceneObject won = Scene.Root.Child("Reward")!;
        SceneObject collect = Scene.Root.Child("Collect")!;
        Assert.True(hits.ActiveInTree);
        // The centres must be at least half of both heights apart, or the boxes overlap: heights
        // of 100 and 120 need 110. If the space is too small, lowest exceeds highest and no
        // position passes.
        float lowest = collect.WorldPosition.Y + (collect.Height + hits.Height) / 2;
        float highest = won.WorldPosition.Y - (won.Height + hits.Height) / 2;
        Assert.InRange(hits.WorldPosition.Y, lowest, highest);
    }

    private void Open(MenuType offer)
    {
        Action no = () => _answers += "no";
        Action yes = () => _answers += "yes";
        // The free play is offered with no round running. It gets only a refusal callback, so its
        // video can't add an answer.
        if (offer != MenuType.KestivaFreePlay)
            Menu.Play(false);
        MenuManager.Navigate(offer, offer switch
        {
            MenuType.Finish => new FinishMenu.Args(iconTemplate: null, no, yes),
            MenuType.KestivaInsurance => new CrashFlightInsuranceMenu.Args(1.5f, no, yes),
            _ => (object)new CrashFreePlayMenu.Args(1500, no),
        });
        Run.Step(1);
    }

    private void Leave(MenuType offer, Way way)
    {
        var popup = (BaseRewardedFeatureMenu)MenuManager.Service.GetMenu(offer)!;
        // Refuse and Skip use + to join a second refusal to the first action, and the two run in
        // order. The expected answer is still a single no, so the popup must ignore the late
        // click.
        Action leave = way switch
        {
            Way.Refuse => (Action)(() => Run.Tap("Reject")) + popup.OnRejectButtonClick,
            Way.Watch => static () => RoundTests.WatchVideo(),
            Way.Skip => (Action)(static () => RoundTests.WatchVideo(StatusCode.UserSkipped)) + popup.OnRejectButtonClick,
            Way.Escape => () => Run.PressKey("Escape"),
            Way.Replace => static () => MenuManager.Navigate(MenuType.Settings, closeCurrentMenu: true),
            Way.CloseAllButMain => static () => MenuManager.CloseAllMenusBeforeNavigate(exceptionMenus: [MenuType.Main]),
            Way.OtherScreen => static () => MenuManager.Navigate(MenuType.Boot),
            Way.CloseAll => static () => MenuManager.CloseAllMenusBeforeNavigate(MenuType.Main),
            _ => Menu.CancelRound,
        };
        leave();
    }
}
