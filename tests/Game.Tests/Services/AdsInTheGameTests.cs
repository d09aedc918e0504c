// Players learn if no video is available, and closing the game during one loses nothing.
using Orvel.Engine.Sound;
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Widgets;

namespace Orvel.Game.Tests.Services;

public sealed class AdsInTheGameTests() : RestartableGame(OrvelApp.Plinko)
{
    /// <summary>
    /// The members of AdPlaces are named like the places in the configuration, so nameof yields the
    /// id.
    /// </summary>
    private const string Interstitial = nameof(AdPlaces.main_lobby_interstitial);
    private const long PlaysForFreeGems = 3;

    private static ReVedudu Ads => ReVedudu.Instance;

    [Fact]
    public void ANewcomerGetsHisVideoAtOnceAndItsPlaceRestsFromTheFirstMomentOfTheNextRun()
    {
        Start();
        AskForFreeGems();
        Run.StepUntil(static () => Ads.IsAnyFullScreenAdOn, 1.5);
        Run.Step(3.1);
        // The position is kept because the button is gone after the first tap. The second tap hits
        // the same spot in the game behind it and must not start a round, so the play count stays
        // at 3.
        Vector2 button = Run.Find("SampleAd/Continue").WorldRect.Center;
        Run.Tap(button);
        Run.Step(0.2);
        Run.Tap(button);
        Assert.Equal(PlaysForFreeGems, Account.TotalPlayCount);
        Restart();
        Assert.True(Gems > 1000);
        // Checked right after the main menu opens: the wait has to be known by then and not begin
        // only once the ads are ready.
        Assert.InRange(Ads.GetRemainingCooldown(nameof(AdPlaces.main_lobby_rewarded_video)), 25_000, 30_000);
    }

    [Fact]
    public void AdsThatAreStillStartingAreNotStartedAgain()
    {
        Start();
        Run.StepUntil(static () => Ads.Initializing, 10);
        // Asks for a start while one is under way. The log line ending in "=valid" must still
        // appear once.
        GameManager.Instance.ReveduduHelper.Init();
        Run.StepUntil(static () => Ads.IsInit, 5);
        Assert.Single(Platform.EventLog.Current.Lines, static line => line.EndsWith("=valid"));
    }

    [Fact]
    public void TheButtonGoesOnShowingItsGemsWhileTheAdsStart()
    {
        Start();
        Label caption = Run.Find("FreeGems").Require<SideButton>().Caption;
        Run.StepUntil(() => caption.Text == "250", 7);
        // The amount has to be on the button before the ads are ready, and has to stay there when
        // they become ready 2.5 seconds later.
        Assert.False(Ads.IsInit);
        Run.Step(2.5);
        Assert.Equal(("250", true), (caption.Text, Ads.IsInit));
    }

    [Fact]
    public void AWaitOfHoursIsShownWithItsHours()
    {
        // 7446000 milliseconds are 7446 seconds: 2 hours (7200), 4 minutes (240) and 6 seconds,
        // shown as 02:04:06. The tests compare up to "02:04:0", which leaves about six seconds for
        // the restart and the menus.
        const string Place = """{ "adUnitTypeId": 2, "cooldown_steps": [{ "cooldown": 7446000 }] }""";
        WriteFile("remote-config.json", $$"""
            { "ads_config": { "ad_places": { "main_lobby_rewarded_video": {{Place}}, "store_rewarded_video": {{Place}} } } }
            """);
        Start();
        Run.StepUntil(static () => Ads.IsInit);
        // Marks both places as just shown, which starts their waits without playing a video.
        Ads.ADSettings!.Showed(nameof(AdPlaces.main_lobby_rewarded_video));
        Ads.ADSettings.Showed(nameof(AdPlaces.store_rewarded_video));
        Restart();
        Assert.StartsWith("02:04:0", Run.Find("FreeGems").Require<SideButton>().Caption.Text);
        MenuManager.Navigate(MenuType.Store);
        Run.Step(0.5);
        Assert.StartsWith("02:04:0", Run.Find("FreeGems/Rest").Find<Label>()!.Text);
    }

    [Theory]
    [InlineData("stand-ins.json", """{ "ads": { "failingStarts": 1 } }""")]
    [InlineData("stand-ins.json", """{ "network": { "isReachable": false } }""")]
    [InlineData("remote-config.json", """{ "ads_config": { "ad_places": {} } }""")]
    public void WhoAsksForAVideoThatCannotComeIsToldAndNotSurprisedByItLater(string file, string text)
    {
        WriteFile(file, text);
        Start();
        // Set on the running host, because the property of the base class applies only from the
        // next start.
        Run.FailOnErrors = false;
        AskForFreeGems();
        Run.StepUntil(static () => Message != null, 5);
        Assert.True(Run.Find("FreeGems").Require<Button>().Interactable);
        // A failed start of the ads is tried again after 10 seconds, so they may well be ready
        // within these 20. The old request must not open a video then.
        Run.Step(20);
        Assert.Equal((false, 1000), (Ads.IsAnyFullScreenAdOn, Gems));
    }

    [Theory]
    [InlineData(MenuType.LuckyChest, "LuckyChest/Video")]
    [InlineData(MenuType.Store, "FreeGems/Free")]
    public void AVideoThatIsClosedEarlyGivesNothing(MenuType menu, string button)
    {
        // The eight seconds give the ads time to start, so that the button can open a video.
        Start(8);
        MenuManager.Navigate(menu);
        Run.Step(1);
        Run.Tap(button);
        Run.Step(2);
        Run.Tap("SampleAd/CloseAd");
        Run.Step(2);
        // The menu stays open, and the gems are neither paid nor noted as owed.
        Assert.Equal((menu, 1000, 0), (CurrentMenu, Gems, Account.OwedGems));
    }

    [Theory]
    [InlineData(1, 1100)]
    [InlineData(4, 1300)]
    public void ClosingTheGameBehindAVideoPaysWhatWasEarnedByThen(double watched, long gems)
    {
        Start();
        // The first list is the plain reward, the second the one for watching the video. After 1
        // second the plain one is paid, 1000 + 100 = 1100. After 4 seconds the larger one replaces
        // it, 1000 + 300 = 1300, and isn't added to it.
        var reward = new RewardArgs([new ProductItem(ProductType.Gem, 100)], [new ProductItem(ProductType.Gem, 300)], EconomyPlace.Play);
        MenuManager.Navigate(MenuType.RewardCollect, reward);
        Run.Step(8);
        Run.Tap(Scene.Find<RewardCollect>()!.Object.Find<BaseRewardedVideoBtn>()!.Object);
        Run.Step(watched);
        Assert.True(Ads.IsAnyFullScreenAdOn);
        // Ends the game while the video is still open, so the payment has to come from what was
        // saved by then.
        Restart();
        Assert.Equal(gems, Gems);
    }

    [Fact]
    public void AnAdBetweenRoundsKeepsOutOfRoundsAndMenusAndGivesTheGameBack()
    {
        // Without automatic popups and without a minimum time between interstitials, a refusal
        // below comes from the state of the game.
        WriteFile("remote-config.json", """
            { "auto_lb": [], "ads_config": { "interstitial_settings": { "frequency": 0 }, "ad_places": { "main_lobby_interstitial": {} } } }
            """);
        Start();
        Run.Step(8);
        ReVeduduHelper helper = GameManager.Instance.ReveduduHelper;
        Assert.False(helper.TryToShowInterstitial(Interstitial));
        // Until this event the ad is refused. After it, the open settings menu is what still keeps
        // the ad away.
        new GameStateChangedEvent(false).Raise();
        MenuManager.Navigate(MenuType.Settings);
        Run.Step(1);
        Assert.False(helper.TryToShowInterstitial(Interstitial));
        Run.PressKey("Escape");
        Run.Step(1);

        Assert.True(helper.TryToShowInterstitial(Interstitial));
        // Pressed at once, Escape must not close the ad. A second later it does, and time and
        // sound have to be back without another step.
        Run.PressKey("Escape");
        Assert.True(Time.Frozen && Mixer.Current.Paused);
        Run.Step(1);
        Run.PressKey("Escape");
        Assert.False(Time.Frozen || Mixer.Current.Paused || Ads.IsAnyFullScreenAdOn);

        // The next ad loads in the meantime, but doesn't open by itself.
        Run.Step(2);
        Assert.False(Ads.IsAnyFullScreenAdOn);
        Assert.True(helper.TryToShowInterstitial(Interstitial));
    }

    [Theory]
    [InlineData(AD_NETWORKS.APPLOVIN_MAX)]
    [InlineData(AD_NETWORKS.ADMOB)]
    public void TimedAdsComeAgainAndAgainUntilThePlayerBuysThemOff(AD_NETWORKS network)
    {
        // This viewer watches the ads by itself, so they close without a tap.
        WriteFile("stand-ins.json", """{ "ads": { "viewer": "Watches" } }""");
        WriteFile("remote-config.json", $$"""
            { "auto_lb": [], "is_auto_ad_enabled": true, "ads_config": { "ad_network": {{(int)network}},
              "banner_settings": { "frequency": 0 }, "interstitial_settings": { "frequency": 10000 },
              "ad_places": { "main_lobby_interstitial": {}, "main_lobby_banner": { "adUnitTypeId": 0 } } } }
            """);
        Start();
        int shown = 0;
        Ads.OnInterstitialDisplayEvent += (_, _) => shown++;
        // At one ad in 10 seconds, 15 ads take about 150 seconds. The limit of 170 leaves some
        // room for the start.
        Run.StepUntil(() => shown == 15, 170);
        Assert.NotNull(Scene.Root.Child("AdBanner"));
        new GemPurchasedEvent([new ProductItem(ProductType.RemoveAds, 1)], EconomyPlace.Purchase).Raise();
        // Thirty seconds would be enough for about three more ads, so an unchanged count shows
        // that the timer has stopped.
        Run.Step(30);
        Assert.Equal((15, null), (shown, Scene.Root.Child("AdBanner")));
    }

    /// <summary>
    /// Sets the play count directly instead of playing three rounds, then raises a state change and
    /// waits half a second before it taps the free gems button. The game has to be started before.
    /// </summary>
    private void AskForFreeGems()
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, PlaysForFreeGems).Raise();
        new GameStateChangedEvent(false).Raise();
        Run.Step(0.5);
        Run.Tap("FreeGems");
    }
}
