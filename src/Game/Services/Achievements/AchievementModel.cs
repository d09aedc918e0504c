// One achievement: what it asks for, how far the player has come, and when the games service is told.
using Newtonsoft.Json;
using Orvel.Platform;

namespace Orvel.Services.Achievements;

/// <summary>What a step adds: one, its value, what its value is above the best so far, or all that is missing.</summary>
public enum AchievementProgressType { Count = 0, Amount = 1, Progress = 2, Unlock = 3 }

[JsonObject(MemberSerialization.OptIn)]
public sealed class AchievementModel
{
    private const double SyncIntervalSeconds = 3;

    // Seven sevenths add up to a hair less than the whole.
    private const double Hair = 1e-9;

    private double _progress;
    private AchievementAgent? _agent;
    private bool _isUpToDate;
    private double _lastSyncTime = -SyncIntervalSeconds;

    /// <summary>The key of its title; with ".TEXT" behind it, of what it asks for.</summary>
    [JsonProperty("name")] public string Name { get; init; } = "";

    [JsonProperty("id")] public string Id { get; init; } = "";

    /// <summary>The amount that makes 100 %.</summary>
    [JsonProperty("target")] public long Target { get; init; } = 1;

    [JsonProperty("progressType")] public AchievementProgressType ProgressType { get; init; }

    /// <summary>What feeds it; only the agent factory knows the numbers.</summary>
    [JsonProperty("type")] public int Type { get; init; }

    /// <summary>The conditions that every step must meet.</summary>
    [JsonProperty("details", ItemConverterType = typeof(AchievementDetailConverter))] public List<AchievementDetail?> Details { get; init; } = [];

    /// <summary>The picture on its medal.</summary>
    [JsonProperty("icon")] public string Icon { get; init; } = "star";

    /// <summary>Its medal: 0 bronze, 1 silver, 2 gold.</summary>
    [JsonProperty("tier")] public int Tier { get; init; }

    public bool IsCompleted => _progress + Hair >= 100;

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

    /// <summary>False when the games service doesn't know this achievement.</summary>
    public bool LoadProgress(IReadOnlyList<GameAchievement> loaded)
    {
        if (loaded.FirstOrDefault(one => one.Id == Id) is not { } found)
            return false;
        (_progress, _isUpToDate) = (found.PercentCompleted, true);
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

    /// <summary>Reports what is new, at most every three seconds unless forced. A report that fails is made again.</summary>
    public void Sync(bool forceTime)
    {
        if (_isUpToDate || !forceTime && Time.Real - _lastSyncTime < SyncIntervalSeconds)
            return;
        _lastSyncTime = Time.Real;
        _isUpToDate = GameServices.Current.ReportProgress(Id, _progress + Hair);
    }
}
