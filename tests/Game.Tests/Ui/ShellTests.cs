// The screens around every game, tapped as a player would.
using Orvel.App;
using Orvel.App.Account;
using Orvel.Engine.Hosting;
using Orvel.Ui;
using Orvel.Ui.Shell;

namespace Orvel.Game.Tests.Ui;

public sealed class ShellTests : IDisposable
{
    private readonly HeadlessHost _host = new(() => GameStart.Build(OrvelApp.Plinko));

    public ShellTests() => _host.StepUntil(() => MenuManager.Service is { IsNavigating: false, CurrentMenu: MenuType.Main });

    public void Dispose() => _host.Dispose();

    [Fact]
    public void SettingsAreStoredWhenThePlayerChangesThemByATapOrALongEnoughSwipe()
    {
        List<(string, object?)> stored = [];
        Observer.Instance.Get<PlayerDataUpdateRequestEvent>().Subscribe(request => stored.Add((request.Key, request.Value)));
        Open(MenuType.Settings);
        Assert.Empty(stored);

        _host.Tap("sound/Switch");
        _host.Drag("sound/Switch", new Vector2(39, 0));
        Assert.False(GameManager.Instance.Account.Sound);
        _host.Drag("sound/Switch", new Vector2(40, 0));
        _host.Drag("sound/Switch", new Vector2(80, 0));
        Assert.Equal([(PlayerDataKeys.SoundSetting, false), (PlayerDataKeys.SoundSetting, true)], stored);
    }

    [Fact]
    public void AQuestionIsAnsweredOnceAndGoingBackIsANo()
    {
        int yes = 0, no = 0;
        var question = new InfoBox.Args(() => yes++, () => no++, "OFFLINE_PLAY.TITLE", "OFFLINE_PLAY.DESCRIPTION", "OFFLINE_PLAY.ACCEPT", "OFFLINE_PLAY.REJECT");
        Open(MenuType.InfoBox, question);
        _host.Tap("Accept");
        _host.Step(0.5);
        Assert.Equal((1, 0, MenuType.Main), (yes, no, MenuManager.Service.CurrentMenu));
        Open(MenuType.InfoBox, question with { OnAccepted = static () => MenuManager.Navigate(MenuType.Settings) });
        _host.Tap("Accept");
        _host.Step(0.5);
        Assert.Equal(MenuType.Settings, MenuManager.Service.CurrentMenu);
        _host.PressKey("Escape");
        _host.Step(0.5);
        Open(MenuType.InfoBox, question);
        _host.PressKey("Escape");
        _host.Step(0.5);
        Assert.Equal((1, 1, MenuType.Main), (yes, no, MenuManager.Service.CurrentMenu));
    }

    [Fact]
    public void TheLoadingOverlayClosesItself()
    {
        Open(MenuType.Loading, new LoadingMenu.Args(2));
        Assert.Equal(MenuType.Loading, MenuManager.Service.CurrentMenu);
        _host.PressKey("Escape");
        _host.StepUntil(() => MenuManager.Service.CurrentMenu == MenuType.Main, 2);

        _host.Step(0.5);
        Open(MenuType.Loading, new LoadingMenu.Args(1));
        Open(MenuType.Settings);
        _host.Step(1);
        Assert.Equal(MenuType.Settings, MenuManager.Service.CurrentMenu);
        _host.PressKey("Escape");
        _host.StepUntil(() => MenuManager.Service.CurrentMenu == MenuType.Main, 1);
    }

    [Fact]
    public void ARatingNeedsAStar()
    {
        Open(MenuType.Rating);
        Assert.Equal(GameConfigs.Version, GameManager.Instance.Account.LastRatedAppVersion);
        _host.Tap("Rating/Rate");
        _host.Find("Hint");
        _host.Tap("Star3");
        Assert.Equal([true, true, true, false, false], Enumerable.Range(1, 5).Select(star => _host.Find($"Star{star}").Child("On")!.Active));
        _host.Tap("Rating/Rate");
        _host.Step(0.5);
        Assert.Equal(MenuType.Main, MenuManager.Service.CurrentMenu);
    }

    [Theory]
    [InlineData("https://example.com/rate", true)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("", false)]
    public void OnlyWebAddressesAreOpened(string address, bool isOpened) => Assert.Equal(isOpened, Host.OpenLink(address));

    private void Open(MenuType menu, object? argument = null)
    {
        MenuManager.Navigate(menu, argument);
        _host.Step(0.5);
    }
}
