// One achievement: its conditions and the player's progress, reported to the platform's games service.
using Newtonsoft.Json;
using Orvel.Platform;

namespace Orvel.Services.Achievements;

/// <summary>Counts events, adds up their values, keeps the highest value, or completes at once.</summary>
public enum AchievementProgressType { Count = 0, Amount = 1, Progress = 2, Unlock = 3 }

[JsonObject(MemberSerialization.OptIn)]
public sealed class AchievementModel
{
    private const double SyncIntervalSeconds = 3;

    // Seven steps of 1/7 add up to slightly less than 100 %, so allow for rounding.
    private const double RoundingTolerance = 1e-9;

    private double _progress;
    private AchievementAgent? _agent;
    private bool _isUpToDate;
    private double _lastSyncTime = -SyncIntervalSeconds;

    /// <summary>Localization key of the title; the description's key adds ".TEXT".</summary>
    [JsonProperty("name")] public string Name { get; init; } = "";

    [JsonProperty("id")] public string Id { get; init; } = "";

    /// <summary>The amount at which progress reaches 100 %.</summary>
    [JsonProperty("target")] public long Target { get; init; } = 1;

    [JsonProperty("progressType")] public AchievementProgressType ProgressType { get; init; }

    /// <summary>An <see cref="AchievementType"/> as a number, which selects the events that add progress.</summary>
    [JsonProperty("type")] public int Type { get; init; }

    /// <summary>The conditions that an event must meet to add progress.</summary>
    [JsonProperty("details", ItemConverterType = typeof(AchievementDetailConverter))] public List<AchievementDetail?> Details { get; init; } = [];

    /// <summary>Name of the picture on the medal.</summary>
    [JsonProperty("icon")] public string Icon { get; init; } = "star";

    /// <summary>The medal's metal: 0 bronze, 1 silver, 2 gold.</summary>
    [JsonProperty("tier")] public int Tier { get; init; }

    public bool IsCompleted => _progress + RoundingTolerance >= 100;

    public void Enable(AchievementAgent agent)
    {
        _agent = agent;
        agent.Enable();
    }

    public void Disable()
    {
        _agent?.Disable();
        _agent = null;
    }

    /// <summary>Returns false if the games service doesn't know this achievement.</summary>
    public bool LoadProgress(IReadOnlyList<GameAchievement> loaded)
    {
        if (loaded.FirstOrDefault(one => one.Id == Id) is not { } found)
            return false;
        _progress = found.PercentCompleted;
        _isUpToDate = true;
        return true;
    }

    public void ProcessProgress(ProgressDetails? details)
    {
        foreach (AchievementDetail? condition in Details)
            if (condition?.IsValid(details) != true)
                return;
        double value = details?.Value ?? 0;
        IncreaseProgress(ProgressType switch
        {
            AchievementProgressType.Count => 1,
            AchievementProgressType.Amount => value,
            AchievementProgressType.Progress => value - _progress / 100 * Target,
            AchievementProgressType.Unlock => Target,
            _ => 0,
        });
    }

    public void IncreaseProgress(double value)
    {
        if (value <= 0.00001 || IsCompleted)
            return;
        _isUpToDate = false;
        _progress += value / Target * 100;
        Sync(IsCompleted);
        if (IsCompleted)
            Disable();
    }

    /// <summary>Reports new progress to the platform's games service, at most every three seconds unless forced.</summary>
    public void Sync(bool forceTime)
    {
        if (_isUpToDate || !forceTime && Time.Real - _lastSyncTime < SyncIntervalSeconds)
            return;
        _lastSyncTime = Time.Real;
        _isUpToDate = GameServices.Current.ReportProgress(Id, _progress + RoundingTolerance);
    }
}
