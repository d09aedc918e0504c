// Grants experience for playing, and with it new levels.
namespace Orvel.Play;

public abstract partial class BaseMainMenu<TMachineModel, TControlGroup, TMachine>
{
    /// <summary>Experience needed for the next level; at the last configured level, a number that is never reached.</summary>
    public int RequiredExpForLevelUp => Configs.Levels.ElementAtOrDefault(Account.Level - 1)?.Experience ?? int.MaxValue;

    /// <summary>Grants experience, and one new level at most; any surplus is kept.</summary>
    protected void ProgressExperience(int amount)
    {
        int total = (int)Math.Min((long)Account.Experience + amount, AccountViewModel.LargestCount);
        int required = RequiredExpForLevelUp;
        if (total >= required)
        {
            Store(PlayerDataKeys.Level, Account.Level + 1);
            Store(PlayerDataKeys.PendingLevelUpCount, Account.PendingLevelUpCount + 1);
            LevelBar?.AnimateLevelUp();
            total -= required;
        }
        Store(PlayerDataKeys.Experience, total);
        UpdateExperienceUI();
    }

    protected virtual void UpdateExperienceUI() => LevelBar?.Show(Account.Level, (float)Account.Experience / RequiredExpForLevelUp);

    private static void Store(string key, object value) => new PlayerDataUpdateRequestEvent(key, value).Raise();
}
