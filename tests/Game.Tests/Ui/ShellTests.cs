// The screens that every game has, tapped as a player would.
using Orvel.Engine.Hosting;
using Orvel.Ui;
using Orvel.Ui.Shell;

namespace Orvel.Game.Tests.Ui;

public sealed class ShellTests : RestartableGame
{
    /// <summary>
    /// Starts the game for every test. A test that needs another configuration writes the file and
    /// calls Start again.
    /// </summary>
    public ShellTests() : base(OrvelApp.Plinko) => Start();

    /// <summary>
    /// The sound is on at first. The tap turns it off, 39 units are too short to count, and 40 turn
    /// it on. Swiping right when it is already on stores nothing, and the swipe to the left turns
    /// it off, even when it takes no time. That makes three stored values for five gestures.
    /// </summary>
    [Fact]
    public void SettingsAreStoredWhenThePlayerChangesThemByATapOrALongEnoughSwipe()
    {
        // Wait until the leaderboard has stored its data, which would be counted below.
        Run.StepUntil(static () => GameManager.Instance.LeaderboardManager.IsConfigReady);
        List<(string, object?)> stored = [];
        Observer.Instance.Get<PlayerDataUpdateRequestEvent>().Subscribe(request => stored.Add((request.Key, request.Value)));
        Open(MenuType.Settings);
        Assert.Empty(stored);

        Run.Tap("sound/Switch");
        Run.Drag("sound/Switch", new Vector2(39, 0));
        Assert.False(GameManager.Instance.Account.Sound);
        Run.Drag("sound/Switch", new Vector2(40, 0));
        Assert.True(GameManager.Instance.Account.Sound);
        Run.Drag("sound/Switch", new Vector2(80, 0));
        Run.Drag("sound/Switch", new Vector2(-200, 0), seconds: 0);
        Assert.Equal([(PlayerDataKeys.SoundSetting, false), (PlayerDataKeys.SoundSetting, true), (PlayerDataKeys.SoundSetting, false)], stored);
    }

    [Fact]
    public void TheSettingsHaveAButtonForEachAddressThatIsSet()
    {
        string[] buttons = ["RateUs", "PrivacyPolicy", "TermsOfUse"];
        void Expect(params string[] shown)
        {
            Open(MenuType.Settings);
            Assert.Equal(shown, buttons.Where(static name => MenuManager.Service.GetMenu(MenuType.Settings)!.Object.Child(name)!.ActiveInTree));
        }

        Expect();
        // The file has to be there before the restart. It leaves out the privacy address, so that
        // button stays hidden.
        WriteFile("remote-config.json", """{ "rate_us": "https://example.com/rate", "terms_of_use": "https://example.com/terms" }""");
        Start();
        Expect("RateUs", "TermsOfUse");
        List<string> opened = [];
        // Catches the address in a list instead of handing it to the system's browser.
        HeadlessHost.InterceptLinks(opened.Add);
        Run.Tap("TermsOfUse");
        Assert.Equal(["https://example.com/terms"], opened);
    }

    /// <summary>
    /// Accepting counts one yes and Escape one no, and neither calls the other's action. The copy
    /// in between has its own OnAccepted, so the count of yes stays at 1. Its box must not close
    /// the settings that the action has just opened.
    /// </summary>
    [Fact]
    public void AQuestionIsAnsweredOnceAndGoingBackIsANo()
    {
        int yes = 0, no = 0;
        var question = new InfoBox.Args(
            () => yes++,
            () => no++,
            "OFFLINE_PLAY.TITLE", "OFFLINE_PLAY.DESCRIPTION", "OFFLINE_PLAY.ACCEPT", "OFFLINE_PLAY.REJECT");
        Open(MenuType.InfoBox, question);
        Run.Tap("Accept");
        Run.Step(0.5);
        Assert.Equal((1, 0, MenuType.Main), (yes, no, MenuManager.Service.CurrentMenu));
        Open(MenuType.InfoBox, question with { OnAccepted = static () => MenuManager.Navigate(MenuType.Settings) });
        Run.Tap("Accept");
        Run.Step(0.5);
        Assert.Equal(MenuType.Settings, MenuManager.Service.CurrentMenu);
        Run.PressKey("Escape");
        Run.Step(0.5);
        Open(MenuType.InfoBox, question);
        Run.PressKey("Escape");
        Run.Step(0.5);
        Assert.Equal((1, 1, MenuType.Main), (yes, no, MenuManager.Service.CurrentMenu));
    }

    [Fact]
    public void TheLoadingOverlayClosesItself()
    {
        Open(MenuType.Loading, new LoadingMenu.Args(2));
        Assert.Equal(MenuType.Loading, MenuManager.Service.CurrentMenu);
        Run.PressKey("Escape");
        Run.StepUntil(() => MenuManager.Service.CurrentMenu == MenuType.Main, 2);

        Run.Step(0.5);
        // Open takes half a second, so the loading screen's one second runs out while the settings
        // are shown. Its end must not close them, and going back from them leads to Main rather
        // than to the loading screen.
        Open(MenuType.Loading, new LoadingMenu.Args(1));
        Open(MenuType.Settings);
        Run.Step(1);
        Assert.Equal(MenuType.Settings, MenuManager.Service.CurrentMenu);
        Run.PressKey("Escape");
        Run.StepUntil(() => MenuManager.Service.CurrentMenu == MenuType.Main, 1);
    }

    /// <summary>
    /// Opening the menu is enough to record the version as rated. Without a star, Rate shows the
    /// hint and keeps the menu open. The third star lights the first three, and Rate then closes
    /// the menu.
    /// </summary>
    [Fact]
    public void ARatingNeedsAStar()
    {
        Open(MenuType.Rating);
        Assert.Equal(GameConfigs.Version, GameManager.Instance.Account.LastRatedAppVersion);
        Run.Tap("Rating/Rate");
        Run.Find("Hint");
        Run.Tap("Star3");
        Assert.Equal([true, true, true, false, false], Enumerable.Range(1, 5).Select(star => Run.Find($"Star{star}").Child("On")!.Active));
        Run.Tap("Rating/Rate");
        Run.Step(0.5);
        Assert.Equal(MenuType.Main, MenuManager.Service.CurrentMenu);
    }

    [Theory]
    [InlineData("https://example.com/rate", true)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("", false)]
    public void OnlyWebAddressesAreOpened(string address, bool isOpened) => Assert.Equal(isOpened, Host.OpenLink(address));

    /// <summary>
    /// The half second lets the menu finish opening before a test taps in it. It also counts
    /// towards any time limit of the menu.
    /// </summary>
    private void Open(MenuType menu, object? argument = null)
    {
        MenuManager.Navigate(menu, argument);
        Run.Step(0.5);
    }
}
