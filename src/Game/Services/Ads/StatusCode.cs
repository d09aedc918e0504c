// What every ad request can end with, and the kinds and states of ads.
namespace Orvel.Services.Ads;

public enum AD_UNIT_TYPES
{
    BANNER = 0,
    INTERSTITIAL = 1,
    REWARDED_VIDEO = 2,
    NATIVE = 3,
}

public enum AdStates
{
    None = 0,
    Loading = 1,
    OnScreen = 2,
}

public enum AD_NETWORKS
{
    ADMOB = 1,
    FB_AUDIENCE = 2,
    CHARTBOOST = 3,
    [Obsolete("No longer served.")] IN_HOUSE_OLD = 4,
    SKYRA = 5,
    ADCOLONY = 6,
    [Obsolete("No longer served.")] MOBUP = 7,
    [Obsolete("No longer served.")] IN_HOUSE = 8,
    APPLOVIN_MAX = 9,
}

/// <summary><see cref="Success"/> is the only success; an error of the ad network that has no name here keeps its number.</summary>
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

    // The ad network's own codes.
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
