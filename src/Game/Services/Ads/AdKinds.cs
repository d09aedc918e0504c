// The types and states of ads, and the ad networks.
namespace Orvel.Services.Ads;

/// <summary>
/// Keep the numbers: ReadPlace casts adUnitTypeId from the JSON to this type, and AdmobMediator
/// casts AdKind to it.
/// </summary>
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

/// <summary>
/// The settings give the network as one of these numbers.
/// </summary>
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
