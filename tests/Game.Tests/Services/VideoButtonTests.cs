// A rewarded button as the player meets it: pays once for a watched video, rests, and loses nothing with the game.
using Orvel.App;
using Orvel.Engine.Hosting;
using Orvel.Platform;
using Orvel.Services.Ads;
using Orvel.Ui;

namespace Orvel.Game.Tests.Services;

public sealed class VideoButtonTests : IDisposable
{
    private const string Place = nameof(AdPlaces.store_rewarded_video);

    private readonly string _folder = Path.Combine(Path.GetTempPath(), "orvel-video-" + Guid.NewGuid().ToString("N"));
    private DateTime _now = new(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc);
    private HeadlessHost _host;

    public VideoButtonTests() => _host = Start();

    private static long Gems => GameManager.Instance.Account.SoftCurrencyBalance;

    private static bool ShowsMessage => Scene.Root.Child("Notification") is { Active: true };

    public void Dispose()
    {
        _host.Dispose();
        Directory.Delete(_folder, true);
    }

    [Fact]
    public void A_watched_video_pays_once_and_the_place_rests_also_over_a_restart()
    {
        _host.Tap("Watch");
        _host.Step(4);
        _host.Tap("SampleAd/Continue");
        _host.Step(1);
        Assert.Equal(1500, Gems);

        _host.Tap("Watch");
        _host.Step(1);
        Assert.True(ShowsMessage);
        Restart();
        Assert.Equal(1500, Gems);
        Assert.InRange(ReVedudu.Instance.GetRemainingCooldown(Place), 1, 29_000);
        _host.Step(30);
        _host.Tap("Watch");
        _host.Step(4);

        // The video is over, but the player closes the game instead of the ad.
        Restart();
        Assert.Equal(2000, Gems);
    }

    [Fact]
    public void A_skipped_or_failed_video_pays_nothing_and_says_so()
    {
        _host.Tap("Watch");
        _host.Step(2);
        _host.Tap("SampleAd/CloseAd");
        _host.Step(0.5);
        Assert.True(ShowsMessage);
        _host.Step(6);

        // The next video was loaded ahead, so this one fails at its showing.
        _host.Tap("ShowFails");
        _host.Tap("Watch");
        _host.Step(0.5);
        Assert.True(ShowsMessage);
        _host.Step(6);
        _host.Tap("LoadFails");
        _host.Tap("Watch");
        _host.Step(1);
        Assert.True(ShowsMessage);
        Restart();
        Assert.Equal(1000, Gems);
    }

    [Fact]
    public void A_tap_before_the_ads_have_started_is_answered_when_they_have()
    {
        Restart(wait: 0.5);
        _host.Tap("Watch");
        _host.StepUntil(static () => ReVedudu.Instance.IsAnyFullScreenAdOn, 8);
    }

    private HeadlessHost Start(double wait = 8)
    {
        var host = new HeadlessHost(static () => Gallery.Show("video-button"), new RuntimeSettings { DataFolder = _folder, Seed = 1, UtcStart = _now }) { FailOnErrors = true };
        host.StepUntil(static () => MenuManager.Service.CurrentMenu == MenuType.Main, 2);
        host.Step(wait);
        return host;
    }

    private void Restart(double wait = 8)
    {
        _now = Time.UtcNow;
        _host.Dispose();
        _host = Start(wait);
    }
}
