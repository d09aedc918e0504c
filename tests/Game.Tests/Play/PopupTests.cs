// Reward and level-up popups pay exactly once, and never close another popup.
using Orvel.App.Cities;
using Orvel.App.Models;
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Services.Notifications;
using Orvel.Ui;
using Orvel.Ui.Widgets;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Opens reward, result, level-up and offer popups in a coin game, mostly with arguments made by
/// the test, and checks what they pay and which popup stays open. The constructor starts the game
/// and then records the balance in _before, so Change gives the gems gained since. Videos are
/// completed or skipped through RoundTests.WatchVideo, and Run taps, steps and finds objects by
/// name.
/// </summary>
public sealed class PopupTests : RestartableGame
{
    private readonly long _before;

    public PopupTests() : base(static () => CoinGame.Build(static group => new CoinMenu { ControlGroups = [group] }))
    {
        // One test provokes an error and reads it from Run.Errors, so errors must not fail a run
        // by themselves. A test that allows none has to assert it, as the one about the way to a
        // city does.
        FailOnErrors = false;
        Start(1);
        _before = Account.SoftCurrencyBalance;
    }

    [Fact]
    public void ThePlainRewardWaitsForAVideoAndComesBackWhenItFails()
    {
        // The amount is above the int maximum of 2,147,483,647, and a float would round it to
        // 5,000,000,000, so a narrower type on the way to the label or the balance would be
        // noticed.
        MenuManager.Navigate(MenuType.RewardCollect, new RewardArgs([new(ProductType.Gem, 5_000_000_001)], [new(ProductType.Gem, 1)], EconomyPlace.Play));
        Run.Step(2.5);
        Assert.EndsWith(" 5000000001", Text("RewardCollect/Amount"));
        Button collect = Run.Find("Collect").Require<Button>();
        Run.Tap("Video");
        // Collect is locked while a video is pending. Otherwise the player could take the plain
        // reward and then the video's reward too.
        Assert.False(collect.Interactable);
        Run.StepUntil(static () => ReVedudu.Instance.IsAnyFullScreenAdOn);
        RoundTests.WatchVideo(StatusCode.UserSkipped);
        Assert.Equal((true, 0), (collect.Interactable, Change));
        collect.Click();
        Assert.Equal(5_000_000_001, Change);
    }

    [Theory]
    [InlineData(MenuType.RewardCollect)]
    [InlineData(MenuType.Result)]
    public void APopupWithTheWrongArgumentPaysNothingAndCloses(MenuType popup)
    {
        MenuManager.Navigate(popup, "gems");
        Run.Step(1);
        Run.PressKey("Escape");
        Run.Step(1);
        // Assert.Single also fails on a second error, so the wrong argument must be reported
        // exactly once.
        Assert.Contains("Argument must be of type", Assert.Single(Run.Errors));
        Assert.Equal((0, false), (Change, MenuManager.Service.GetMenu(popup)!.IsShowing));
    }

    /// <summary>
    /// A multiplier of 1 only returns the stake, so it counts as gems back like 0.5. Both
    /// multipliers get the same value, which makes the result independent of the side on which the
    /// coin falls.
    /// </summary>
    [Theory]
    [InlineData(0.5f, "GEMS BACK", false)]
    [InlineData(1, "GEMS BACK", false)]
    [InlineData(1.1f, "YOU WIN!", true)]
    public void OnlyWhatIsMoreThanTheStakeIsCheered(float multiplier, string title, bool isCheered)
    {
        ((CoinModel)GameConfigs.Instance.MachineModel!).Multipliers = [multiplier, multiplier];
        Run.Tap("Play");
        Run.StepUntil(static () => MenuManager.Service.CurrentMenu == MenuType.RewardCollect);
        SceneObject popup = MenuManager.Service.GetMenu(MenuType.RewardCollect)!.Object;
        Assert.Equal((title, isCheered), (Text("RewardCollect/Title"), popup.FindAll<Burst>().Any(static burst => burst.Object.ActiveInTree)));
    }

    /// <summary>
    /// Going from level 3 to 5 pays the entries at indexes 2 and 3. Collect gives 300 + 400 = 700.
    /// The video applies each level's own multiplier, 300 * 3 + 400 * 0 = 900, so one common factor
    /// for the sum would fail.
    /// </summary>
    [Theory]
    [InlineData(false, 700)]
    [InlineData(true, 900)]
    public void LevelsAreCountedUpAndPaidTogether(bool watchesVideo, long gems)
    {
        List<UserLevelModel> levels = GameConfigs.Instance.Levels;
        levels[2].Reward!.Value = 300;
        levels[2].AdMultiplier = 3;
        levels[3].Reward!.Value = 400;
        levels[3].AdMultiplier = 0;
        OpenLevelUp(5, 2, progression: null);
        Run.Step(0.3);
        Assert.Equal("4", Text("LevelUp/Level"));
        Run.Tap("Skip");
        Assert.Equal("5", Text("LevelUp/Level"));
        Assert.EndsWith(" 700", Text("LevelUp/Amount"));
        if (watchesVideo)
            RoundTests.WatchVideo();
        else
            Run.Tap("Collect");

        // A second popup opens while this one is still about to close: each must close only itself.
        MenuManager.Navigate(MenuType.Settings);
        Run.Step(1);
        Assert.Equal(MenuType.Settings, MenuManager.Service.CurrentMenu);
        Run.PressKey("Escape");
        Run.Step(1);
        Assert.Equal((MenuType.Main, gems, 0), (MenuManager.Service.CurrentMenu, Change, Account.PendingLevelUpCount));
    }

    [Theory]
    [InlineData(MenuType.RewardCollect)]
    [InlineData(MenuType.Result)]
    public void AVideoClosesItsOwnPopupAndNotOneThatCameMeanwhile(MenuType popup)
    {
        // The plain reward is 5 and the video's is 10, so a change of 10 shows that only the video
        // paid; 15 would mean both.
        var reward = new RewardArgs([new(ProductType.Gem, 5)], [new(ProductType.Gem, 10)], EconomyPlace.Play);
        object args = popup == MenuType.Result
            ? new ResultMenuArgs(reward, 2, onRejected: null, isWin: true, onMenuShowCompleted: null, finishTemplate: null)
            : reward;
        MenuManager.Navigate(popup, args);
        MenuManager.Navigate(MenuType.Settings);
        Run.Step(1);
        RoundTests.WatchVideo();
        Run.Step(1);
        Assert.Equal((MenuType.Settings, 10), (MenuManager.Service.CurrentMenu, Change));
        // One Escape closes Settings and must lead to Main, which shows that the paid popup below
        // it has closed too.
        Run.PressKey("Escape");
        Run.Step(1);
        Assert.Equal((MenuType.Main, 10), (MenuManager.Service.CurrentMenu, Change));
    }

    [Fact]
    public void TheWayToACityStartsAtTheLevelBefore()
    {
        var progression = new CityLevelUpProgression(ServiceManager.Get<ICityService>(), Account);
        // Level 4 with two levels gained means that the way starts at level 2, the value given to
        // Prepare below. The two levels move the bar by half, from 0.25 to 0.75.
        OpenLevelUp(4, 2, progression);
        Run.Step(2);
        LevelUpProgressionData data = progression.Prepare(2)!;
        Assert.Equal((0.25f, 0.75f, false), (data.From, data.To, data.IsCompleted));
        Assert.Equal(0.75f, Run.Find("Goal/Bright").Require<Image>().FillAmount);
        Assert.Empty(Run.Errors);
    }

    [Fact]
    public void AnOfferIsAnsweredOnceInEachShowing()
    {
        List<string> answers = [];
        var args = new BaseRewardedFeatureMenu.Args(() => answers.Add("no"), () => answers.Add("yes"));
        MenuManager.Navigate(MenuType.InsufficientBalance, args);
        Run.Step(1);
        var offer = (BaseRewardedFeatureMenu)MenuManager.Service.GetMenu(MenuType.InsufficientBalance)!;
        // The second click comes before the popup has had a step to close, and must be ignored.
        offer.OnRejectButtonClick();
        offer.OnRejectButtonClick();
        Run.Step(1);
        MenuManager.Navigate(MenuType.InsufficientBalance, args);
        Run.Step(1);
        RoundTests.WatchVideo();
        offer.OnRejectButtonClick();
        Assert.Equal(["no", "yes"], answers);
    }

    [Theory]
    [InlineData(MenuType.LuckyChest)]
    [InlineData(MenuType.DailyReward)]
    [InlineData(MenuType.EndlessChain)]
    [InlineData(MenuType.Rating)]
    public void ANoticeHidesNoHeadline(MenuType popup)
    {
        InGameNotification.AddWithLocalization("REWARDED.FREE_PLAY_WAITS");
        MenuManager.Navigate(popup);
        Run.Step(2);
        Label headline = MenuManager.Service.GetMenu(popup)!.Object.Find<HeaderLocalizedEvent>()!.Object.Find<Label>()!;
        // Compares the bounds of the text, not of the whole label, so the notice may cover the
        // label's empty margin.
        Assert.False(headline.Object.ToWorld(headline.TextBounds).Overlaps(Run.Find("Notification").WorldRect));
    }

    private long Change => Account.SoftCurrencyBalance - _before;

    /// <summary>
    /// The level is the one already reached, and gained counts back from it: 5 and 2 mean from 3 to
    /// 5. Both values are set before the popup opens, so that it finds them in the account.
    /// </summary>
    private static void OpenLevelUp(int level, int gained, ILevelUpProgression? progression)
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.Level, level).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.PendingLevelUpCount, gained).Raise();
        MenuManager.Navigate(MenuType.LevelUp, new LevelUpArgs(progression));
    }

    private string Text(string name) => Run.Find(name).Require<Label>().Text;
}
