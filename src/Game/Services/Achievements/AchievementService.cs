// Tracks the configured achievements while the player is signed in to the platform's games service.
using Newtonsoft.Json;
using Orvel.Platform;

namespace Orvel.Services.Achievements;

/// <summary>Listens for the game events that advance one achievement.</summary>
public abstract class AchievementAgent(AchievementModel achievement)
{
    public AchievementModel Achievement { get; } = achievement;

    public virtual void Enable()
    {
    }

    public virtual void Disable()
    {
    }

    protected void ProcessProgress(ProgressDetails details) => Achievement.ProcessProgress(details);
}

public interface IAchievementAgentFactory
{
    AchievementAgent CreateAgent(AchievementModel achievement);
}

[ScriptablePath("", "AchievementsConfig")]
public sealed class AchievementsConfig : ScriptableSingletonRuntime<AchievementsConfig>
{
    private const string OwnFile = "Achievements.json";

    [JsonProperty("achievements")] private readonly List<AchievementModel> _achievements = [];

    // Ids of the common achievements that this game leaves out, because they can't be earned in it.
    [JsonProperty("without")] private readonly List<string> _without = [];

    [JsonIgnore] public IReadOnlyList<AchievementModel> Achievements => _achievements;

    /// <summary>Applies a game's own "Achievements.json", which can add achievements and exclude common ones.</summary>
    public void MergeGameFile(OrvelApp app)
    {
        if (AssetFiles.FoldersWith(OwnFile).FirstOrDefault(folder => folder.EndsWith($"/{app}", StringComparison.Ordinal)) is not { } folder)
            return;
        AchievementsConfig own = ObjectUtils.FromJson(File.ReadAllText(AssetFiles.PathOf($"{folder}/{OwnFile}")), new AchievementsConfig());
        _achievements.RemoveAll(common => own._without.Contains(common.Id));
        _achievements.AddRange(own._achievements);
    }
}

public sealed class AchievementService : Singleton<AchievementService>
{
    private readonly List<AchievementModel> _activeAchievements = [];
    private IAchievementAgentFactory? _agentFactory;
    private bool _isActivated;

    public static bool IsAuthenticated => GameServices.Current.IsSignedIn;

    private static AchievementsConfig Config => AchievementsConfig.Instance;

    private IAchievementAgentFactory AgentFactory => _agentFactory ?? throw new InvalidOperationException("Achievement agent factory has not been registered.");

    public void RegisterAgentFactory(IAchievementAgentFactory agentFactory)
    {
        if (_agentFactory != null)
            throw new InvalidOperationException("Achievement agent factory has already been registered.");
        _agentFactory = agentFactory ?? throw new ArgumentNullException(nameof(agentFactory));
    }

    public void ActivateAchievements()
    {
        if (!_isActivated && IsAuthenticated)
            ActivateAsync().Forget("the achievements");
    }

    public void DeactivateAchievements()
    {
        foreach (AchievementModel achievement in _activeAchievements)
            achievement.Disable();
        _activeAchievements.Clear();
        _isActivated = false;
    }

    /// <summary>Sends all new progress to the platform's games service, which stores the player's achievements.</summary>
    public void SyncAchievements()
    {
        foreach (AchievementModel achievement in _activeAchievements)
            achievement.Sync(forceTime: true);
    }

    private async Task ActivateAsync()
    {
        IReadOnlyList<GameAchievement>? loaded = await GameServices.Current.LoadAchievementsAsync();
        // Ignore a second, overlapping activation: it would count today's login again and lose unsent progress.
        if (_isActivated)
            return;
        DeactivateAchievements();
        if (loaded == null)
            return;
        _activeAchievements.AddRange(Config.Achievements.Where(achievement => achievement.LoadProgress(loaded)));
        foreach (AchievementModel achievement in _activeAchievements)
            achievement.Enable(AgentFactory.CreateAgent(achievement));
        _isActivated = true;
    }
}
