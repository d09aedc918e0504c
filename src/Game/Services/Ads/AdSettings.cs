// What steers all ads: which kinds and places there are, how often each may show, read from one JSON text.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Orvel.Services.Ads;

/// <summary>How often something may be on screen.</summary>
public abstract class AdFrequency
{
    /// <summary>Milliseconds from one showing to the next.</summary>
    public long Frequency { get; init; }

    /// <summary>In seconds of the game's clock; 0 is its start.</summary>
    public float LastOnScreenTime { get; set; }

    public long RemainingTimeForFrequency => Math.Max(0, Frequency - (long)(((float)Time.Real - LastOnScreenTime) * 1000));

    public bool DoesFrequencyReady => RemainingTimeForFrequency == 0;
}

/// <summary>The settings of one kind of ads.</summary>
public sealed class AdKindSettings : AdFrequency
{
    public bool Status { get; init; }
    public string? DefaultAdUnit { get; init; }
}

public sealed class AdSettingsResponseView
{
    private readonly Dictionary<string, AdPlace> _places = [];

    /// <summary>Throws when the text is no JSON object or a place in it is none.</summary>
    public AdSettingsResponseView(string json)
    {
        JObject root = ObjectUtils.FromJson<JObject>(json);
        Banner = ReadKind(root, "banner_settings");
        Interstitial = ReadKind(root, "interstitial_settings");
        RewardedVideo = ReadKind(root, "rewarded_video_settings");
        AdNetwork = (AD_NETWORKS)Read(root, "ad_network", (int)AD_NETWORKS.APPLOVIN_MAX);
        IsAutoLoadEnable = Read(root, "autoLoad", true);
        SyncFullScreenShowTime = Read(root, "syncFullScreenShowTimes", true);
        MediationTest = Read<string?>(root, "mediation_test", null);
        foreach ((string name, JToken? place) in Read(root, "ad_places", new JObject()))
            _places.TryAdd(name, ReadPlace(name, (JObject)place!));
    }

    public AdKindSettings Banner { get; }
    public AdKindSettings Interstitial { get; }
    public AdKindSettings RewardedVideo { get; }
    public AD_NETWORKS AdNetwork { get; }

    /// <summary>Rewarded buttons may load a video before the player asks for one.</summary>
    public bool IsAutoLoadEnable { get; }

    /// <summary>A full-screen ad of one kind also delays the next of the other.</summary>
    public bool SyncFullScreenShowTime { get; }

    /// <summary>The name of a test of ad platforms, for the reports.</summary>
    public string? MediationTest { get; }

    public IReadOnlyCollection<AdPlace> AdPlaces => _places.Values;

    public string?[] GetAdUnitIds() => [.. AdPlaces.Select(static place => place.AdUnitId).Distinct()];

    public AdPlace? GetAdPlace(string name) => _places.GetValueOrDefault(name);

    public AdKindSettings GetAdSettingsByUnitType(AD_UNIT_TYPES unitType) => unitType switch
    {
        AD_UNIT_TYPES.BANNER => Banner,
        AD_UNIT_TYPES.INTERSTITIAL => Interstitial,
        AD_UNIT_TYPES.REWARDED_VIDEO => RewardedVideo,
        _ => throw new ArgumentOutOfRangeException(nameof(unitType)),
    };

    /// <summary>An ad of this place was shown to its end: the waits for the next one begin.</summary>
    public void Showed(string placeName)
    {
        if (GetAdPlace(placeName) is not { } place)
            return;
        float now = (float)Time.Real;
        if (SyncFullScreenShowTime && place.AdUnitType is AD_UNIT_TYPES.INTERSTITIAL or AD_UNIT_TYPES.REWARDED_VIDEO)
            Interstitial.LastOnScreenTime = RewardedVideo.LastOnScreenTime = now;
        else
            GetAdSettingsByUnitType(place.AdUnitType).LastOnScreenTime = now;
        place.LastOnScreenTime = now;
        place.StartCooldown();
    }

    private static AdKindSettings ReadKind(JObject root, string key)
    {
        JObject kind = Read(root, key, new JObject());
        return new AdKindSettings
        {
            Status = Read(kind, "status", true),
            Frequency = Read(kind, "frequency", 10_000L),
            DefaultAdUnit = Read<string?>(kind, "default_ad_unit", null),
        };
    }

    private AdPlace ReadPlace(string name, JObject place)
    {
        var type = (AD_UNIT_TYPES)Read(place, "adUnitTypeId", (int)AD_UNIT_TYPES.INTERSTITIAL);
        JArray units = Read(place, "adunits", new JArray());
        JObject? unit = units.Count > 0 ? (JObject)units[0] : null;
        return new AdPlace(name, type)
        {
            AdUnitId = unit == null ? GetAdSettingsByUnitType(type).DefaultAdUnit : Read<string?>(unit, "adunit_id", null),
            MaxDisplay = unit == null ? 1000 : Read(unit, "max_display", 1000),
            Frequency = Read(place, "frequency", 1000L),
            CooldownSteps = [.. Read(place, "cooldown_steps", new JArray()).OfType<JObject>().Select(static step =>
                new RewardedCooldownStep(Read(step, "cooldown", 0L), Read(step, "reset", 0L)))],
        };
    }

    // What is missing or can't be converted has its default.
    private static T Read<T>(JObject owner, string key, T missing)
    {
        if (owner[key] is not { Type: not JTokenType.Null } value)
            return missing;
        try
        {
            return value.ToObject<T>() ?? missing;
        }
        catch (Exception error) when (error is JsonException or FormatException or InvalidCastException or OverflowException or ArgumentException)
        {
            Log.Warning($"The ad settings have no usable \"{key}\": {error.Message}");
            return missing;
        }
    }
}
