// The one object through which the game loads and shows ads at named places.
namespace Orvel.Services.Ads;

public sealed class ReVedudu
{
    public static ReVedudu Instance => Runtime.Get<ReVedudu>();

    public event EventHandler<RewardedVideoShowCompleteArgs>? OnRewardedVideoShowCompleteEvent;
    public event EventHandler<RewardedVideoLoadCompleteArgs>? OnRewardedVideoLoadCompleteEvent;

    /// <summary>An interstitial or a rewarded video is on screen.</summary>
    public bool IsAnyFullScreenAdOn { get; set; }

    public bool IsInit => false;

    public bool IsAutoLoadEnable => false;

    public void LoadRewardedVideo(string place) => OnRewardedVideoLoadCompleteEvent?.Invoke(this, new RewardedVideoLoadCompleteArgs(StatusCode.NotInitiatedYet));

    public void ShowRewardedVideo(string place) => OnRewardedVideoShowCompleteEvent?.Invoke(this, new RewardedVideoShowCompleteArgs(StatusCode.NotInitiatedYet, place));

    public bool IsLoaded(string place) => false;

    public bool IsLoadInProgress(string place) => false;

    /// <summary>Milliseconds until the place offers a rewarded video again.</summary>
    public long GetRemainingCooldown(string place) => 0;
}
