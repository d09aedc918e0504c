// The video button pays once for each watched video, and then makes the player wait.
using Orvel.Pages;
using Orvel.Services.Ads;

namespace Orvel.Game.Tests.Services;

public sealed class VideoButtonTests : RestartableGame
{
    private const string Place = nameof(AdPlaces.store_rewarded_video);

    public VideoButtonTests() : base(static () => Gallery.Show("video-button")) => Start(8);

    [Fact]
    public void AWatchedVideoPaysOnceAndThePlaceRestsAlsoOverARestart()
    {
        Run.Tap("Watch");
        Run.Step(4);
        Run.Tap("SampleAd/Continue");
        Run.Step(1);
        Assert.Equal(1500, Gems);

        Run.Tap("Watch");
        Run.Step(1);
        Assert.StartsWith("Next video in 0:2", Message);
        Restart(8);
        Assert.Equal(1500, Gems);
        Assert.InRange(ReVedudu.Instance.GetRemainingCooldown(Place), 1, 29_000);
        Run.Step(30);
        Run.Tap("Watch");
        Run.Step(4);

        // The video is over, but the player closes the game instead of the ad.
        Restart(8);
        Assert.Equal(2000, Gems);
    }

    [Fact]
    public void ASkippedOrFailedVideoPaysNothingAndSaysSo()
    {
        Run.Tap("Watch");
        Run.Step(2);
        Run.Tap("SampleAd/CloseAd");
        Run.Step(0.5);
        Assert.NotNull(Message);
        Run.Step(6);

        // The next video is already loaded, so only showing it can fail.
        Run.Tap("ShowFails");
        Run.Tap("Watch");
        Run.Step(0.5);
        Assert.NotNull(Message);
        Run.Step(6);
        Run.Tap("LoadFails");
        Run.Tap("Watch");
        Run.Step(1);
        Assert.NotNull(Message);
        Restart(8);
        Assert.Equal(1000, Gems);
    }

    [Fact]
    public void ATapBeforeTheAdsHaveStartedIsAnsweredWhenTheyHave()
    {
        Restart(wait: 0.5);
        Run.Tap("Watch");
        Run.StepUntil(static () => ReVedudu.Instance.IsAnyFullScreenAdOn, 8);
    }
}
