// The game pauses during a video, and a watched one brings its reward once.
using Orvel.Engine.Hosting;
using Orvel.Engine.Sound;
using Orvel.Engine.Storage;
using Orvel.Platform;
using Orvel.Services.Ads;

namespace Orvel.Game.Tests.Services;

/// <summary>
/// Checks the ad service, ReVedudu.Instance, with the same tests for two ad networks. The two
/// sealed classes hand their network to AdTests, which hosts an empty game and collects the end of
/// each rewarded video in _shown. A test sets how AdNetwork.Current behaves, calls Start to
/// initialise the ads with Settings, loads a video before showing it, and steps the host to let
/// time pass. When a test switches to another game, it has to call Follow again to go on
/// collecting.
/// </summary>
public sealed class MaxAdTests() : AdTests(AD_NETWORKS.APPLOVIN_MAX);

/// <summary>
/// Runs the inherited tests with the other network. Their expectations differ in one place: a load
/// without a fill is told as AdLoadFailed here and as NoFill there.
/// </summary>
public sealed class AdmobAdTests() : AdTests(AD_NETWORKS.ADMOB);

/// <summary>Tests that both ad networks behave the same to the game.</summary>
public abstract class AdTests : IDisposable
{
    private const string Wheel = "fortune_wheel_rewarded", Store = "store_rewarded_video", Lobby = "main_lobby_interstitial";

    /// <summary>
    /// Times are in milliseconds. The wheel rests 60 seconds after its first video and 300 after
    /// later ones, until a pause of 600 seconds resets it. The store has no waits, slot_rewarded
    /// may never be displayed, shield uses an ad unit of its own, and the lobby place isn't a
    /// rewarded one. Start inserts a property right after the opening brace, so the text has to
    /// begin with that brace and hold at least one property.
    /// </summary>
    private const string Settings = """
        {
          "rewarded_video_settings": { "frequency": 0, "default_ad_unit": "rewarded" },
          "interstitial_settings": { "frequency": 20000, "default_ad_unit": "interstitial" },
          "syncFullScreenShowTimes": false,
          "ad_places": {
            "fortune_wheel_rewarded": { "adUnitTypeId": 2, "frequency": 0,
              "cooldown_steps": [{ "cooldown": 60000, "reset": 600000 }, { "cooldown": 300000, "reset": 600000 }] },
            "store_rewarded_video": { "adUnitTypeId": 2, "frequency": 0 },
            "slot_rewarded": { "adUnitTypeId": 2, "frequency": 0, "adunits": [{ "adunit_id": "other", "max_display": 0 }] },
            "shield": { "adUnitTypeId": 2, "adunits": [{ "adunit_id": "other" }] },
            "main_lobby_interstitial": { "frequency": 0 }
          }
        }
        """;

    private readonly AD_NETWORKS _network;
    /// <summary>
    /// Created before the constructor's body runs, which already needs a running engine for
    /// AdNetwork.Current and the ad service.
    /// </summary>
    private readonly HeadlessHost _host = new() { FailOnErrors = true };
    /// <summary>
    /// The results in the order in which they were told, including those of videos that were
    /// refused.
    /// </summary>
    private readonly List<(string Place, StatusCode Status)> _shown = [];

    protected AdTests(AD_NETWORKS network)
    {
        _network = network;
        // The player hasn't agreed to ads yet: one of the networks has to ask first.
        AdNetwork.Current.CanRequestAds = false;
        Follow();
    }

    private static ReVedudu Ads => ReVedudu.Instance;

    public void Dispose() => _host.Dispose();

    [Fact]
    public void AWatchedVideoRewardsOnceAndTheGameStandsStillMeanwhile()
    {
        Start();
        Load(Store);
        Ads.ShowRewardedVideo(Store);
        double time = Time.Game;
        _host.Step(2);
        // The wheel's video was never loaded, yet the answer is that an ad is already on screen,
        // so that check comes before the one for a loaded video.
        Ads.ShowRewardedVideo(Wheel);
        Assert.Equal((time, true, true), (Time.Game, Mixer.Current.Paused, Ads.IsAnyFullScreenAdOn));
        _host.Step(2);
        _host.Tap("SampleAd/Continue");
        _host.Step(0.5);
        // The refusal comes first because it is told at once, while the store's result has to wait
        // for the end of its video.
        Assert.Equal([(Wheel, StatusCode.FullScreenAdAlreadyOnScreen), (Store, StatusCode.Success)], _shown);
        AssertGameGoesOn();
    }

    [Theory]
    [InlineData("cross", 1, StatusCode.UserSkipped)]
    [InlineData("escape", 1, StatusCode.UserSkipped)]
    [InlineData("quit", 1, StatusCode.UserSkipped)]
    [InlineData("quit", 4, StatusCode.Success)]
    [InlineData("Watches", 0, StatusCode.Success)]
    [InlineData("Skips", 0, StatusCode.UserSkipped)]
    [InlineData("failure", 0, StatusCode.AdDisplayFailed)]
    public void EveryOtherEndOfAVideoIsToldOnceAndGivesTheGameBack(string end, double after, StatusCode status)
    {
        Start();
        Load(Wheel);
        AdNetwork.Current.ShowError = end == "failure" ? (int)StatusCode.AdDisplayFailed : 0;
        // "Watches" and "Skips" are names of AdViewer and make the viewer act without taps. The
        // other words don't parse and leave the video to the test's own input.
        AdNetwork.Current.Viewer = Enum.TryParse(end, out AdViewer viewer) ? viewer : AdViewer.Player;
        Ads.ShowRewardedVideo(Wheel);
        _host.Step(after);
        if (end == "cross")
            _host.Tap("SampleAd/CloseAd");
        else if (end == "escape")
            _host.PressKey("Escape");
        else if (end == "quit")
            Runtime.Current.Quit();
        _host.Step(0.5);
        Assert.Equal([(Wheel, status)], _shown);
        // The place has to rest only after a video that was watched. A skipped or failed one costs
        // no waiting time.
        Assert.Equal(status == StatusCode.Success, Ads.GetRemainingCooldown(Wheel) > 0);
        AssertGameGoesOn();
    }

    [Fact]
    public void AnEndThatIsToldTwiceCountsOnce()
    {
        // This screen reports the closing twice. The second video, at another place, shows that
        // the surplus call neither adds a result nor disturbs what follows.
        AdNetwork.Current.Screen = new StutteringScreen();
        Start();
        Load(Store);
        Ads.ShowRewardedVideo(Store);
        _host.Step(0.1);
        Load(Wheel);
        Ads.ShowRewardedVideo(Wheel);
        _host.Step(0.1);
        Assert.Equal([(Store, StatusCode.Success), (Wheel, StatusCode.Success)], _shown);
    }

    /// <param name="secondsClosed">Negative if the system clock was set back meanwhile: then the wait starts again.</param>
    [Theory]
    [InlineData(20, 20)]
    [InlineData(-200_000, 60)]
    public void WaitsOfAPlaceGrowAndSurviveARestart(int secondsClosed, int secondsLeft)
    {
        Start();
        Watch(Wheel);
        Assert.InRange(Ads.GetRemainingCooldown(Wheel), 59_000, 60_000);
        Load(Wheel);
        Ads.ShowRewardedVideo(Wheel);
        Assert.Equal(StatusCode.AdPlaceCooldownNotReady, _shown[^1].Status);
        // With the restart 20 seconds later, about 60 - 20 - 20 = 20 seconds of the wait remain.
        // The range allows two seconds for loading and starting.
        _host.Step(20);

        // Folder and time are read from the running game, so this has to come before Quit. The
        // same folder is what carries the waits over.
        RuntimeSettings settings = new() { DataFolder = Runtime.Current.Settings.DataFolder, UtcStart = Time.UtcNow.AddSeconds(secondsClosed) };
        Runtime.Current.Quit();
        Host.SwitchGame(static () => { }, settings);
        _host.Step();
        Follow();
        Start();
        Assert.InRange(Ads.GetRemainingCooldown(Wheel), 1000 * secondsLeft - 2000, 1000 * secondsLeft);
        _host.Step(secondsLeft);
        Watch(Wheel);
        // The second wait is 300 seconds, so the number of videos watched survived the restart as
        // well as the time.
        Assert.InRange(Ads.GetRemainingCooldown(Wheel), 299_000, 300_000);
        // Follow cleared the list after the switch, so it holds just the video of the second run.
        Assert.Equal([(Wheel, StatusCode.Success)], _shown);
    }

    [Fact]
    public void AfterALongRestTheWaitsAreShortAgainAndAFailingListenerCostsNobodyTheReward()
    {
        int heard = 0;
        _host.FailOnErrors = false;
        // An exception in a plain multicast call would keep the later listeners from being called.
        // The counter added after this one must still reach 4, and the logged errors are allowed
        // for that reason.
        Ads.OnRewardedVideoShowCompleteEvent += static (_, _) => throw new InvalidOperationException("broken");
        Ads.OnRewardedVideoShowCompleteEvent += (_, _) => heard++;
        Start();
        // A pair is the wait expected after a video and the rest that follows. Resting 61 seconds
        // leads on to the wait of 300, and after 301 seconds the last step applies again, since
        // 600 haven't passed. After 601 seconds the waits start over at 60.
        foreach ((int cooldown, int rest) in new[] { (60, 61), (300, 301), (300, 601), (60, 1) })
        {
            Watch(Wheel);
            Assert.Equal(cooldown, Math.Round(Ads.GetRemainingCooldown(Wheel) / 1000.0));
            _host.Step(rest);
        }
        Assert.Equal(4, heard);
    }

    [Fact]
    public void ChecksAnswerInTheirOrderAndLoadsTellWhatCameOfThem()
    {
        List<StatusCode> loads = [];
        Ads.OnRewardedVideoLoadCompleteEvent += (_, args) => loads.Add(args.Status);
        Ads.LoadRewardedVideo(Store);
        Start();
        Ads.LoadRewardedVideo("nowhere");
        Ads.LoadRewardedVideo(Lobby);
        Ads.LoadRewardedVideo("slot_rewarded");
        Ads.ShowRewardedVideo(Store);
        AdNetwork.Current.LoadError = (int)StatusCode.NoFill;
        Load(Store);
        AdNetwork.Current.LoadError = 0;
        Load(Store);
        Ads.LoadRewardedVideo(Store);
        // One entry for each load above, in order. The last load finds the video already there and
        // succeeds without a step of the host.
        StatusCode[] expected =
        [
            StatusCode.NotInitiatedYet,
            StatusCode.PlaceNotExist,
            StatusCode.AdUnitTypeMismatch,
            StatusCode.MaxDisplayCountReached,
            _network == AD_NETWORKS.ADMOB ? StatusCode.AdLoadFailed : StatusCode.NoFill,
            StatusCode.Success,
            StatusCode.Success,
        ];
        Assert.Equal(expected, loads);
        Assert.Equal((Store, StatusCode.AdNotLoadedYetForShowing), _shown.Single());
        // Store uses the default ad unit, which was loaded. Shield has another unit, so it stays
        // unloaded.
        Assert.Equal((true, false), (Ads.IsLoaded(Store), Ads.IsLoaded("shield")));
        // The 20 seconds between interstitials already count from the start, although none has
        // been shown.
        Assert.Equal(StatusCode.AdUnitFrequencyNotReady, Ads.CanShowAd(Lobby, checkFrequency: true, out _));
        _host.Step(20);
        Assert.Equal(StatusCode.Success, Ads.CanShowAd(Lobby, checkFrequency: true, out _));
    }

    [Fact]
    public void AFailingStartIsTriedAgainAfterGrowingWaits()
    {
        List<double> starts = [];
        AdNetwork.Current.FailingStarts = 5;
        AdNetwork.Current.StartTime = 0;
        AdNetwork.Current.Started += _ => starts.Add(Math.Round(Time.Real));
        Ads.Init(new AdSettingsResponseView(Settings), true);
        _host.Step(200);
        // Five starts fail and the sixth succeeds. The gaps are 10, 20, 30, 60 and 60 seconds, so
        // they stop growing at a minute. With a StartTime of 0, the starts themselves add nothing
        // to these times.
        Assert.Equal([0, 10, 30, 60, 120, 180], starts);
        Assert.True(Ads.IsInit && !Ads.Initializing);
    }

    [Fact]
    public void ABannerThatCameTooEarlyIsShownLater()
    {
        RuntimeSettings settings = new() { DataFolder = Runtime.Current.Settings.DataFolder };
        // Written before the switch, because the new game gets the same folder and reads its ad
        // settings from there.
        File.WriteAllText(Path.Combine(DataFolder.Path, "remote-config.json"), """
            { "ads_config": { "banner_settings": { "frequency": 15000 }, "ad_places": { "main_lobby_banner": { "adUnitTypeId": 0 } } } }
            """);
        Host.SwitchGame(static () => GameStart.Build(OrvelApp.Plinko), settings);
        _host.Step(10);
        Assert.True(Ads.IsLoaded("main_lobby_banner"));
        // After 10 seconds the banner is loaded, but its frequency of 15 seconds hasn't passed. It
        // has to appear at a later refresh without being asked for.
        Assert.Null(Scene.Root.Child("AdBanner"));
        _host.Step(AdNetwork.Current.BannerRefreshTime);
        Assert.NotNull(Scene.Root.Child("AdBanner"));
    }

    [Fact]
    public void SettingsHaveDefaultsForWhatIsMissingOrOfAnotherKind()
    {
        var empty = new AdSettingsResponseView("{}");
        Assert.Equal((AD_NETWORKS.APPLOVIN_MAX, true, 0), (empty.AdNetwork, empty.IsAutoLoadEnable, empty.AdPlaces.Count));
        Assert.Equal((10_000, true), (empty.Banner.Frequency, empty.Interstitial.Status));
        // Raised above the highest level so that messages about the odd values aren't logged as
        // errors, which would fail the test. It is set back right after the parsing.
        Log.MinimumLevel = LogLevel.Exception + 1;
        var odd = new AdSettingsResponseView("""{"ad_network":"x","ad_places":{"a":{"cooldown_steps":[5,{"cooldown":-3}]}}}""");
        Log.MinimumLevel = LogLevel.Warning;
        // The unknown network falls back to the default, the step that is a bare 5 is dropped, and
        // the cooldown of -3 becomes 0.
        Assert.Equal((AD_NETWORKS.APPLOVIN_MAX, 0L), (odd.AdNetwork, Assert.Single(odd.GetAdPlace("a")!.CooldownSteps).Cooldown));
        // A place or a root of the wrong kind isn't replaced by defaults but throws.
        Assert.ThrowsAny<Exception>(static () => new AdSettingsResponseView("""{"ad_places":{"a":1}}"""));
        Assert.ThrowsAny<Exception>(static () => new AdSettingsResponseView("[]"));
    }

    /// <summary>
    /// Attaches a new listener at each call, so calling it twice for the same ad service would
    /// record each result twice.
    /// </summary>
    private void Follow()
    {
        _shown.Clear();
        Ads.OnRewardedVideoShowCompleteEvent += (_, args) => _shown.Add((args.Place, args.Status));
    }

    private void Start()
    {
        Ads.Init(new AdSettingsResponseView(Settings.Insert(1, $"\"ad_network\": {(int)_network},")), true);
        _host.Step(0.3);
        Assert.True(Ads.IsInit);
    }

    /// <summary>
    /// Waits long enough for the network's answer but doesn't check it, so tests can also use it
    /// for loads that fail.
    /// </summary>
    private void Load(string place)
    {
        Ads.LoadRewardedVideo(place);
        _host.Step(0.6);
    }

    /// <summary>
    /// Returns right after the tap on Continue, without another step, so that a test can measure
    /// the cooldown from its beginning.
    /// </summary>
    private void Watch(string place)
    {
        Load(place);
        Ads.ShowRewardedVideo(place);
        _host.Step(3.2);
        _host.Tap("SampleAd/Continue");
    }

    private sealed class StutteringScreen : IAdScreen
    {
        /// <summary>
        /// Adding delegates makes one that calls its parts in order: the reward, then the closing
        /// twice. Posting it lets the show call return first.
        /// </summary>
        public void ShowFullScreen(SampleAd ad, Action rewarded, Action closed) => Frame.Post(rewarded + closed + closed);

        public void ShowBanner(SampleAd ad, Action clicked) { }

        public void HideBanner() { }
    }

    /// <summary>
    /// A single step has to move the game's time. This also catches a pause that was left behind
    /// after the ad had gone.
    /// </summary>
    private void AssertGameGoesOn()
    {
        double time = Time.Game;
        _host.Step();
        Assert.True(Time.Game > time && !Mixer.Current.Paused && !Ads.IsAnyFullScreenAdOn);
    }
}
