// Status codes of ads, and the event that reports the result of a rewarded video.
namespace Orvel.App;

/// <summary>The result of loading or showing an ad: Success, or the reason for the failure.</summary>
public enum StatusCode
{
    Success = 0,

    NotSupported = 1000,
    UnknownError = 1001,
    FullScreenAdAlreadyOnScreen = 1002,
    NotInitiatedYet = 1003,
    PlaceNotExist = 1004,
    AdUnitNotExist = 1005,
    AdUnitDisabled = 1006,
    AdUnitFrequencyNotReady = 1007,
    AdPlaceFrequencyNotReady = 1008,
    AdNetworkSDKNotInitialized = 1009,
    LoadInProgress = 1010,
    MaxDisplayCountReached = 1011,
    AdAlreadyScreen = 1012,
    AdNotLoadedYetForShowing = 1013,
    UserSkipped = 1014,
    AdUnitTypeMismatch = 1015,
    AdPlaceCooldownNotReady = 1016,

    // Error codes defined by the ad network, which must keep these numbers.
    Unspecified = -1,
    NoFill = 204,
    AdLoadFailed = -5001,
    AdDisplayFailed = -4205,
    NetworkError = -1000,
    NetworkTimeout = -1001,
    NoNetwork = -1009,
    FullscreenAdAlreadyShowing = -23,
    FullscreenAdNotReady = -24,
    NoActivity = -5601,
    DontKeepActivitiesEnabled = -5602,
}

public class AdShowCompleteArgs(StatusCode status, string place) : EventArgs
{
    public StatusCode Status => status;
    public string Place => place;

    public override string ToString() => $"AdShowCompleteArgs: Place = {Place}, Status = {Status}";
}

public sealed class RewardedVideoShowCompleteArgs(StatusCode status, string place) : AdShowCompleteArgs(status, place)
{
    public bool IsSuccess => Status == StatusCode.Success;
}

/// <summary>Raised when a rewarded video was closed or couldn't be shown.</summary>
public sealed class RewardedVideoCompleteEvent(RewardedVideoShowCompleteArgs args) : IEvent
{
    public string EventName => EventNames.RewardedVideoCompleted;
    public RewardedVideoShowCompleteArgs Args => args;
}
