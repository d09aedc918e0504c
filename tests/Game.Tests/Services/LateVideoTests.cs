// If an offer changes or closes while its video loads, the video isn't shown.
using Orvel.Platform;
using Orvel.Services.Ads;
using Orvel.Ui;

namespace Orvel.Game.Tests.Services;

/// <summary>
/// Opens the main menu of a game whose videos take three seconds to load, and checks whether a
/// full-screen ad appears once its offer has changed or closed. A test typically taps an offer,
/// disturbs it during loading and lets WaitForNone watch for a late video. It then takes the offer
/// again, to show that it still works and pays what it now promises.
/// </summary>
public sealed class LateVideoTests : RestartableGame
{
    private const double LoadSeconds = 3;

    // Seconds that the ad service needs to start, at the first tap.
    private const double StartSeconds = 0.2;

    public LateVideoTests() : base(OrvelApp.HiLo)
    {
        // Start builds the host, so the file has to be there before it, and the load time is set
        // after it, on the network of the running game.
        WriteFile("remote-config.json", """{ "auto_lb": [] }""");
        Start(1);
        AdNetwork.Current.LoadTime = LoadSeconds;
    }

    private static bool IsShown => ReVedudu.Instance.IsAnyFullScreenAdOn;

    /// <summary>
    /// The chest closes either early, or at 3 + 0.2 - 0.05 = 3.15 seconds, just before the video
    /// would appear.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(LoadSeconds + StartSeconds - 0.05)]
    public void AChestThatWasClosedShowsNone(double after)
    {
        MenuManager.Navigate(MenuType.LuckyChest);
        Run.Step(1);
        Run.Tap("LuckyChest/Video");
        Run.Step(after);
        Assert.False(IsShown);
        Run.PressKey("Escape");
        WaitForNone();

        // By now the video has loaded: watching it must still open the chest.
        MenuManager.Navigate(MenuType.LuckyChest);
        Run.Step(1);
        WatchVideo("LuckyChest/Video");
        Run.PressKey("Escape");
        Run.Step(1);
        // The player starts with 1000 gems, so the chest has paid 300, once.
        Assert.Equal(1300, Gems);
    }

    [Fact]
    public void ADoubleClickAsksOnceAndDropsNothing()
    {
        MenuManager.Navigate(MenuType.LuckyChest);
        Run.Step(0.5);
        for (int tap = 0; tap < 2; tap++)
        {
            Run.Tap("LuckyChest/Video");
            Run.Step(0.1);
        }
        // The second tap, 0.1 seconds after the first, must not cancel the video that the first
        // one asked for.
        Run.StepUntil(static () => IsShown);
    }

    [Fact]
    public void AFreeRoundIsWorthWhatTheButtonSaid()
    {
        List<long> earned = [];
        Observer.Instance.Get<RewardedPlayEarnedEvent>().Subscribe(round => earned.Add(round.BetAmount));
        new GemPurchasedEvent(9_300, EconomyPlace.None).Raise();
        ShowOffers();
        Run.Tap("Chest");
        Run.Step(0.5);
        Run.Tap("FreePlay");
        Run.Step(1);
        // The balance falls from 1000 + 9,300 = 10,300 to 9,900 while the video loads, which
        // changes the bet on offer and must cancel the video.
        new GemSpentEvent(400, EconomyPlace.None).Raise();
        WaitForNone();

        // While the video is playing, a new balance no longer changes the offer.
        Run.Tap("FreePlay");
        Run.StepUntil(static () => IsShown);
        // The balance rises to 19,200, but the round is still worth the 200 that were offered at
        // 9,900.
        new GemPurchasedEvent(9_300, EconomyPlace.None).Raise();
        Run.Step(4);
        Run.Tap("SampleAd/Continue");
        Assert.Equal([200], earned);
    }

    [Fact]
    public void GemsThatAConfigurationChangesAreAskedForAnew()
    {
        ShowOffers();
        Run.Tap("FreeGems");
        Run.Step(1);
        // The tap asked for the old reward, so its video is dropped. The next one pays the new
        // reward: 1000 + 777 = 1777.
        GameConfigs.Instance.MainMenuRewardedVideoReward = 777;
        WaitForNone();
        WatchVideo("FreeGems");
        Assert.Equal(1777, Gems);
    }

    private void ShowOffers()
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, 100L).Raise();
        new GameStateChangedEvent(false).Raise();
        Run.Step(0.5);
    }

    private void WaitForNone()
    {
        // Five seconds outlast the 3.2 that starting and loading take, and looking at steps of 0.1
        // seconds also catches a video that comes up for a moment. The wait leaves the video
        // loaded for the next tap.
        for (double waited = 0; waited < 5; waited += 0.1)
        {
            Run.Step(0.1);
            Assert.False(IsShown);
        }
    }
}
