// The popups around a round answer once, whichever way they are left.
using Orvel.App;
using Orvel.App.Account;
using Orvel.App.Cities;
using Orvel.App.Models;
using Orvel.Engine;
using Orvel.Engine.Drawing;
using Orvel.Engine.Hosting;
using Orvel.Engine.Interface;
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Ui;

namespace Orvel.Game.Tests.Play;

public sealed class PopupTests : IDisposable
{
    private readonly HeadlessHost _host = new(static () => GameStart.Build(OrvelApp.Dice, CoinGame.Definition(static group => new CoinMenu { ControlGroups = [group] })));
    private readonly long _before;

    public PopupTests()
    {
        _host.StepUntil(static () => GameManager.Instance.IsDataLoaded && MenuManager.Service.CurrentMenu == MenuType.Main);
        _host.Step(1);
        _before = Account.SoftCurrencyBalance;
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void ThePlainRewardWaitsForAVideoAndComesBackWhenItFails()
    {
        MenuManager.Navigate(MenuType.RewardCollect, new RewardArgs([new(ProductType.Gem, 5_000_000_001)], [new(ProductType.Gem, 1)], EconomyPlace.Play));
        _host.Step(2.5);
        Assert.EndsWith(" 5.000.000.001", Text("RewardCollect/Amount"));
        Button collect = _host.Find("Collect").Require<Button>();
        _host.Tap("Video");
        Assert.False(collect.Interactable);
        _host.StepUntil(static () => ReVedudu.Instance.IsAnyFullScreenAdOn);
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
        _host.Step(1);
        _host.PressKey("Escape");
        _host.Step(1);
        Assert.Contains("Argument must be of type", Assert.Single(_host.Errors));
        Assert.Equal((0, false), (Change, MenuManager.Service.GetMenu(popup)!.IsShowing));
    }

    [Theory]
    [InlineData(false, 700)]
    [InlineData(true, 900)]
    public void LevelsAreCountedUpAndPaidTogether(bool watchesVideo, long gems)
    {
        List<UserLevelModel> levels = GameConfigs.Instance.Levels;
        (levels[2].Reward!.Value, levels[2].AdMultiplier, levels[3].Reward!.Value, levels[3].AdMultiplier) = (300, 3, 400, 0);
        OpenLevelUp(5, 2, null);
        _host.Step(0.3);
        Assert.Equal("4", Text("LevelUp/Level"));
        _host.Tap("Skip");
        Assert.Equal("5", Text("LevelUp/Level"));
        Assert.EndsWith(" 700", Text("LevelUp/Amount"));
        if (watchesVideo)
            RoundTests.WatchVideo();
        else
            _host.Tap("Collect");

        // Another popup opens while this one waits to close: each closes itself.
        MenuManager.Navigate(MenuType.Settings);
        _host.Step(1);
        Assert.Equal(MenuType.Settings, MenuManager.Service.CurrentMenu);
        _host.PressKey("Escape");
        _host.Step(1);
        Assert.Equal((MenuType.Main, gems, 0), (MenuManager.Service.CurrentMenu, Change, Account.PendingLevelUpCount));
    }

    [Theory]
    [InlineData(MenuType.RewardCollect)]
    [InlineData(MenuType.Result)]
    public void AVideoClosesItsOwnPopupAndNotOneThatCameMeanwhile(MenuType popup)
    {
        var reward = new RewardArgs([new(ProductType.Gem, 5)], [new(ProductType.Gem, 10)], EconomyPlace.Play);
        MenuManager.Navigate(popup, popup == MenuType.Result ? new ResultMenuArgs(reward, 2, null, true, null, null) : reward);
        MenuManager.Navigate(MenuType.Settings);
        _host.Step(1);
        RoundTests.WatchVideo();
        _host.Step(1);
        Assert.Equal((MenuType.Settings, 10), (MenuManager.Service.CurrentMenu, Change));
        _host.PressKey("Escape");
        _host.Step(1);
        Assert.Equal((MenuType.Main, 10), (MenuManager.Service.CurrentMenu, Change));
    }

    [Fact]
    public void TheWayToACityStartsAtTheLevelBefore()
    {
        var progression = new CityLevelUpProgression(ServiceManager.Get<ICityService>(), Account);
        OpenLevelUp(4, 2, progression);
        _host.Step(2);
        LevelUpProgressionData data = progression.Prepare(2)!;
        Assert.Equal((0.25f, 0.75f, false), (data.From, data.To, data.IsCompleted));
        Assert.Equal(0.75f, _host.Find("Goal/Bright").Require<Image>().FillAmount);
        Assert.Empty(_host.Errors);
    }

    [Fact]
    public void AnOfferIsAnsweredOnceInEachShowing()
    {
        List<string> answers = [];
        var args = new BaseRewardedFeatureMenu.Args(() => answers.Add("no"), () => answers.Add("yes"));
        MenuManager.Navigate(MenuType.InsufficientBalance, args);
        _host.Step(1);
        var offer = (BaseRewardedFeatureMenu)MenuManager.Service.GetMenu(MenuType.InsufficientBalance)!;
        offer.OnRejectButtonClick();
        offer.OnRejectButtonClick();
        _host.Step(1);
        MenuManager.Navigate(MenuType.InsufficientBalance, args);
        _host.Step(1);
        RoundTests.WatchVideo();
        offer.OnRejectButtonClick();
        Assert.Equal(["no", "yes"], answers);
    }

    private static AccountViewModel Account => GameManager.Instance.Account;

    private long Change => Account.SoftCurrencyBalance - _before;

    private static void OpenLevelUp(int level, int gained, ILevelUpProgression? progression)
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.Level, level).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.PendingLevelUpCount, gained).Raise();
        MenuManager.Navigate(MenuType.LevelUp, new LevelUpArgs(progression));
    }

    private string Text(string name) => _host.Find(name).Require<Label>().Text;
}
