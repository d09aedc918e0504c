// Ads in a whole game: nobody waits for a video without an answer, and closing the game behind one loses nothing.
using Orvel.App;
using Orvel.Engine.Hosting;
using Orvel.Engine.Sound;
using Orvel.Foundation;
using Orvel.Platform;
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Game.Tests.Services;

public sealed class AdsInTheGameTests : IDisposable
{
    private const string Interstitial = nameof(AdPlaces.main_lobby_interstitial);

    private readonly string _folder = Directory.CreateTempSubdirectory("orvel-ads-").FullName;
    private DateTime _now = new(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc);
    private HeadlessHost _host = null!;

    private static ReVedudu Ads => ReVedudu.Instance;

    private static long Gems => GameManager.Instance.Account.SoftCurrencyBalance;

    private static bool ShowsMessage => Scene.Root.Child("Notification") is { Active: true };

    public void Dispose()
    {
        _host.Dispose();
        Directory.Delete(_folder, true);
    }

    [Fact]
    public void A_newcomer_gets_his_video_at_once_and_its_place_rests_from_the_first_moment_of_the_next_run()
    {
        Start();
        _host.Tap("FreeGems");
        _host.StepUntil(static () => Ads.IsAnyFullScreenAdOn, 1.5);
        _host.Step(3.1);
        Vector2 button = _host.Find("SampleAd/Continue").WorldRect.Center;
        _host.Tap(button);
        _host.Step(0.2);
        _host.Tap(button);
        Assert.Equal(0, GameManager.Instance.Account.TotalPlayCount);
        Restart();
        Assert.True(Gems > 1000);
        Assert.InRange(Ads.GetRemainingCooldown(nameof(AdPlaces.main_lobby_rewarded_video)), 25_000, 30_000);
    }

    [Theory]
    [InlineData("stand-ins.json", """{ "ads": { "failingStarts": 1 } }""")]
    [InlineData("stand-ins.json", """{ "network": { "isReachable": false } }""")]
    [InlineData("remote-config.json", """{ "ads_config": "[]" }""")]
    public void Who_asks_for_a_video_that_cannot_come_is_told_and_not_surprised_by_it_later(string file, string text)
    {
        File.WriteAllText(Path.Combine(_folder, file), text);
        Start();
        _host.FailOnErrors = false;
        _host.Tap("FreeGems");
        _host.StepUntil(static () => ShowsMessage, 5);
        Assert.True(_host.Find("FreeGems").Require<Button>().Interactable);
        _host.Step(20);
        Assert.Equal((false, 1000), (Ads.IsAnyFullScreenAdOn, Gems));
    }

    [Theory]
    [InlineData(1, 1100)]
    [InlineData(4, 1300)]
    public void Closing_the_game_behind_a_video_pays_what_was_earned_by_then(double watched, long gems)
    {
        Start();
        MenuManager.Navigate(MenuType.RewardCollect, new RewardArgs([new ProductItem(ProductType.Gem, 100)], [new ProductItem(ProductType.Gem, 300)], EconomyPlace.Play));
        _host.Step(8);
        _host.Tap(Scene.Find<RewardCollect>()!.Object.Find<BaseRewardedVideoBtn>()!.Object);
        _host.Step(watched);
        Assert.True(Ads.IsAnyFullScreenAdOn);
        Restart();
        Assert.Equal(gems, Gems);
    }

    [Fact]
    public void An_ad_between_rounds_keeps_out_of_rounds_and_menus_and_gives_the_game_back()
    {
        File.WriteAllText(Path.Combine(_folder, "remote-config.json"), """
            { "auto_lb": [], "ads_config": { "interstitial_settings": { "frequency": 0 }, "ad_places": { "main_lobby_interstitial": {} } } }
            """);
        Start();
        _host.Step(8);
        ReVeduduHelper helper = GameManager.Instance.ReveduduHelper;
        Assert.False(helper.TryToShowInterstitial(Interstitial));
        new GameStateChangedEvent(false).Raise();
        MenuManager.Navigate(MenuType.Settings);
        _host.Step(1);
        Assert.False(helper.TryToShowInterstitial(Interstitial));
        _host.PressKey("Escape");
        _host.Step(1);

        Assert.True(helper.TryToShowInterstitial(Interstitial));
        _host.PressKey("Escape");
        Assert.True(Time.Frozen && Mixer.Current.Paused);
        _host.Step(1);
        _host.PressKey("Escape");
        Assert.False(Time.Frozen || Mixer.Current.Paused || Ads.IsAnyFullScreenAdOn);
    }

    private void Start()
    {
        _host = new HeadlessHost(static () => GameStart.Build(OrvelApp.Plinko), new RuntimeSettings { DataFolder = _folder, Seed = 1, UtcStart = _now }) { FailOnErrors = true };
        _host.StepUntil(static () => MenuManager.Service is { CurrentMenu: MenuType.Main, IsNavigating: false }, 2);
    }

    private void Restart()
    {
        _now = Time.UtcNow;
        _host.Dispose();
        Assert.Empty(_host.Errors);
        Start();
    }
}
