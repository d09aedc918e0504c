// Configuration of the penalty game's streak bar, which pays rewards for goals.
namespace Orvel.App.Models;

public sealed class StreakBarModel(bool enabled, bool isStreak, int completionResetCount, List<StreakBarStepModel> steps) : JsonModel
{
    private int _completionResetCount = Math.Max(1, completionResetCount);

    public StreakBarModel() : this(enabled: false, isStreak: false, 1, []) { }

    public bool Enabled { get; set; } = enabled;

    /// <summary>If true, a lost round resets the bar.</summary>
    public bool IsStreak { get; set; } = isStreak;

    public List<StreakBarStepModel> Steps { get; set; } = steps;
    public int CompletionResetCount { get => _completionResetCount; set => _completionResetCount = Math.Max(1, value); }
}

public enum StreakRewardType { Step = 0, Gem = 1, Popup = 2 }

public sealed class StreakBarStepModel(StreakRewardType type, MenuType menuType, long reward) : JsonModel
{
    public StreakBarStepModel() : this(StreakRewardType.Step, MenuType.Main, 0) { }

    public StreakRewardType Type { get; set; } = type;

    /// <summary>The menu to open at this step, for the type <see cref="StreakRewardType.Popup"/>.</summary>
    public MenuType MenuType { get; set; } = menuType;

    public long Reward { get; set; } = reward;
}
