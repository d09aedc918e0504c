// The ad settings, read from JSON: which ads appear where, and how often.
using Newtonsoft.Json.Linq;

namespace Orvel.Services.Ads;

/// <summary>Keeps a minimum time between two ads.</summary>
public abstract class AdFrequency
{
    /// <summary>Minimum interval between two ads, in milliseconds; a higher value means fewer ads.</summary>
    public long Frequency { get; init; }

    /// <summary>Time of the last ad, in seconds since the game started.</summary>
    public double LastOnScreenTime { get; set; }

    // Rounded, because a timer of the same length can end a fraction of a millisecond early, and must find the ad ready.
    public long RemainingTimeForFrequency => Math.Max(0, Frequency - (long)Math.Round((Time.Real - LastOnScreenTime) * 1000));

    public bool DoesFrequencyReady => RemainingTimeForFrequency == 0;

    public void Showed() => LastOnScreenTime = Time.Real;
}

/// <summary>Base for the settings of banners, interstitials and rewarded videos.</summary>
public abstract class BaseOfAdSettings : AdFrequency
{
    public bool Status { get; init; }
    public string? DefaultAdUnit { get; init; }
}

public sealed class BannerSettingsViewModel : BaseOfAdSettings;

public sealed class InterstitialSettingsViewModel : BaseOfAdSettings;

public sealed class RewardedVideoSettingsViewModel : BaseOfAdSettings;

public sealed class AdSettingsResponseView
{
    /// <summary>Throws unless the settings and each ad place are JSON objects.</summary>
    public AdSettingsResponseView(string json)
    {
        Dictionary<string, object?> root = ObjectUtils.FromJson<Dictionary<string, object?>>(json);
        Banner = ReadKind<BannerSettingsViewModel>(root, "banner_settings");
        Interstitial = ReadKind<InterstitialSettingsViewModel>(root, "interstitial_settings");
        RewardedVideo = ReadKind<RewardedVideoSettingsViewModel>(root, "rewarded_video_settings");
        AdNetwork = (AD_NETWORKS)root.TryToGetOrDefault("ad_network", (int)AD_NETWORKS.APPLOVIN_MAX);
        IsAutoLoadEnable = root.TryToGetOrDefault("autoLoad", true);
        SyncFullScreenShowTime = root.TryToGetOrDefault("syncFullScreenShowTimes", true);
        foreach ((string name, JToken? place) in root.TryToGetOrDefault("ad_places", new JObject()))
            AdPlaces.Add(ReadPlace(name, Entries(place)));
    }

    public HashSet<AdPlace> AdPlaces { get; } = [];
    public AD_NETWORKS AdNetwork { get; }
    public BannerSettingsViewModel Banner { get; }
    public InterstitialSettingsViewModel Interstitial { get; }
    public RewardedVideoSettingsViewModel RewardedVideo { get; }

    /// <summary>True if buttons may load a rewarded video before the player taps them.</summary>
    public bool IsAutoLoadEnable { get; }

    /// <summary>True if showing an interstitial also delays the next rewarded video, and vice versa.</summary>
    public bool SyncFullScreenShowTime { get; }

    public string?[] GetAdUnitIds() => [.. AdPlaces.Select(static place => place.AdUnitId).Distinct()];

    public AdPlace? GetAdPlace(string name)
    {
        foreach (AdPlace place in AdPlaces)
            if (place.Name == name)
                return place;
        return null;
    }

    public BaseOfAdSettings GetAdSettingsByUnitType(AD_UNIT_TYPES unitType) => unitType switch
    {
        AD_UNIT_TYPES.BANNER => Banner,
        AD_UNIT_TYPES.INTERSTITIAL => Interstitial,
        AD_UNIT_TYPES.REWARDED_VIDEO => RewardedVideo,
        _ => throw new ArgumentOutOfRangeException(nameof(unitType)),
    };

    /// <summary>Call this when an ad has ended, to start the wait for the next.</summary>
    public void Showed(string placeName)
    {
        if (GetAdPlace(placeName) is not { } place)
            return;
        GetAdSettingsByUnitType(place.AdUnitType).Showed();
        if (SyncFullScreenShowTime && place.AdUnitType != AD_UNIT_TYPES.BANNER)
        {
            Interstitial.Showed();
            RewardedVideo.Showed();
        }
        place.Showed();
        place.StartCooldown();
    }

    private static T ReadKind<T>(Dictionary<string, object?> root, string key) where T : BaseOfAdSettings, new()
    {
        Dictionary<string, object?> kind = Entries(root.TryToGetOrDefault(key, new JObject()));
        return new T
        {
            Status = kind.TryToGetOrDefault("status", true),
            Frequency = kind.TryToGetOrDefault("frequency", 10_000L),
            DefaultAdUnit = kind.TryToGetOrDefault<string?>("default_ad_unit"),
        };
    }

    private AdPlace ReadPlace(string name, Dictionary<string, object?> place)
    {
        var type = (AD_UNIT_TYPES)place.TryToGetOrDefault("adUnitTypeId", (int)AD_UNIT_TYPES.INTERSTITIAL);
        Dictionary<string, object?>? unit = place.TryToGetOrDefault("adunits", new JArray()) is [{ } first, ..] ? Entries(first) : null;
        return new AdPlace(name, type)
        {
            AdUnitId = unit == null ? GetAdSettingsByUnitType(type).DefaultAdUnit : unit.TryToGetOrDefault<string?>("adunit_id"),
            MaxDisplay = unit?.TryToGetOrDefault("max_display", 1000) ?? 1000,
            Frequency = place.TryToGetOrDefault("frequency", 1000L),
            CooldownSteps = [.. place.TryToGetOrDefault("cooldown_steps", new JArray()).OfType<JObject>().Select(ReadStep)],
        };
    }

    private static RewardedCooldownStep ReadStep(JObject step)
    {
        Dictionary<string, object?> entries = Entries(step);
        return new RewardedCooldownStep(entries.TryToGetOrDefault("cooldown", 0L), entries.TryToGetOrDefault("reset", 0L));
    }

    private static Dictionary<string, object?> Entries(JToken? owner) =>
        (owner as JObject)?.ToObject<Dictionary<string, object?>>() ?? throw new FormatException("The ad settings lack a JSON object where one is expected.");
}
