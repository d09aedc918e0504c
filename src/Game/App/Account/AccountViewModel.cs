// The player's account: settings, progress, gems and other owned products.
using System.Reflection;
using Orvel.App.Models;

namespace Orvel.App.Account;

/// <summary>The player's saved values, changed by raising events such as <see cref="PlayerDataUpdateRequestEvent"/>.</summary>
public sealed partial class AccountViewModel : IUser, IDisposable
{
    /// <summary>Larger saved numbers count as damaged: calculations with them could overflow.</summary>
    public const int LargestCount = 1_000_000_000;

    private readonly IAccount _account = new PrefsAccountService();
    private readonly IInventoryService _inventory = new PrefsInventoryService();

    // Total time away from the board when each booster started: only later absences prolong it.
    private readonly Dictionary<string, long> _awayAtUsage = [];

    #region Identity and settings

    public string ID => _account.ID;
    public string DisplayName => _account.DisplayName;
    public bool Sound => Get(PlayerDataKeys.SoundSetting, true);
    public bool Vibration => Get(PlayerDataKeys.VibrationSetting, true);
    public bool IsNameSet => Get(PlayerDataKeys.IsNameSet, false);
    public string CountryCode => Get<string?>(PlayerDataKeys.CountryCode, null) ?? Region.Current;
    public bool IsPlayGamesLinked => Get(PlayerDataKeys.IsPlayGamesLinked, false);
    public string? LastRatedAppVersion => Get<string?>(PlayerDataKeys.LastRatedAppVersion, null);

    public bool IsFirstSession { get; private set; }

    /// <summary>Date and time of the last sign-in before this session.</summary>
    public DateTime LastLoginDateTime { get; private set; }

    #endregion

    #region Progress

    public int Level => Get(PlayerDataKeys.Level, 1, static level => level is >= 1 and <= LargestCount);
    public int Experience => Count(PlayerDataKeys.Experience);
    public int PendingLevelUpCount => Math.Min(Count(PlayerDataKeys.PendingLevelUpCount), Level - 1);
    public long TotalPlayCount => Get(PlayerDataKeys.TotalPlayCount, 0L, static plays => plays is >= 0 and <= ModelCheck.LargestNumber);
    public float BestScore => Get(PlayerDataKeys.BestScore, 0f, float.IsFinite);
    public string LeaderboardVersionID => Get(PlayerDataKeys.LeaderboardVersionID, "");
    public long LeaderboardScore => Get(PlayerDataKeys.LeaderboardScore, 0L);
    public string SelectedCityKey => Get(PlayerDataKeys.SelectedCityKey, "");
    public int CityUnlockShownLevel => IndexOrNone(PlayerDataKeys.CityUnlockShownLevel);
    public int SelectedCharacterIndex => IndexOrNone(PlayerDataKeys.SelectedCharacterIndex);
    public bool IsCharacterSelected => SelectedCharacterIndex != -1;
    public int LastStreak => IndexOrNone(PlayerDataKeys.LastStreak);
    public int SkinProgressionActiveSkinId => IndexOrNone(PlayerDataKeys.SkinProgressionActiveSkinId);
    public float SkinProgressionProgress => Get(PlayerDataKeys.SkinProgressionProgress, 0f, float.IsFinite);
    public TutorialProgression TutorialProgression => Record<TutorialProgression>(PlayerDataKeys.TutorialProgression);
    public bool BoardSelectionTutorialShown => Get(PlayerDataKeys.BoardSelectionTutorialShown, false);

    #endregion

    #region Unlocked choices

    public int UnlockedBetIndex => Count(PlayerDataKeys.LastUnlockedBetIndex);

    /// <summary>Betting-table fields unlocked with rewarded videos, one bit each.</summary>
    public int IndividualBetOptionUnlockMask => Get(PlayerDataKeys.IndividualBetOptionUnlocks, 0);

    public int UnlockedBoardIndex => Count(PlayerDataKeys.LastUnlockedBoardIndex);
    public int UnlockedRiskIndex => Count(PlayerDataKeys.LastUnlockedRiskIndex);
    public List<int> UnlockedRiskFactorByBoard => Get<List<int>>(PlayerDataKeys.LastUnlockedRiskIndexByBoard, [0]);
    public List<int> UnlockedBoardIndexByRisk => Get<List<int>>(PlayerDataKeys.LastUnlockedBoardIndexByRisk, [0]);
    public int LastUnlockedMineIndex => Count(PlayerDataKeys.LastUnlockedMineIndex);
    public bool SideBetPerfectPairsUnlocked => Get(PlayerDataKeys.SideBetPerfectPairsUnlocked, false);
    public bool SideBetTwentyOnePlusThreeUnlocked => Get(PlayerDataKeys.SideBetTwentyOnePlusThreeUnlocked, false);

    /// <summary>Time when the boards and risk levels that the player unlocked with rewarded videos are locked again.</summary>
    public long NextBoardFeaturesResetTime => Amount(PlayerDataKeys.NextBoardFeatureResetTime);

    public long BoardFeaturesRemainingTimeMs => GetRemainingTimeFrom(NextBoardFeaturesResetTime);

    #endregion

    #region Used features

    public BonusUsage BonusUsage => Record<BonusUsage>(PlayerDataKeys.BonusUsage);
    public RewardedPlayUsage RewardedPlayUsage => Record<RewardedPlayUsage>(PlayerDataKeys.RewardedPlayRemainingUsage);
    public EndlessChainUsage EndlessChainUsage => Record<EndlessChainUsage>(PlayerDataKeys.EndlessChainUsage);
    public DailyRewardUsage DailyRewardUsage => Record<DailyRewardUsage>(PlayerDataKeys.DailyRewardUsage);
    public long LastDailyRewardClaimedAt => DailyRewardUsage.LastClaimedAt;
    public int LastLuckyChestIndex => IndexOrNone(PlayerDataKeys.LastLuckyChestIndex);
    public long NextFortuneWheelRunTime => Amount(PlayerDataKeys.NextFortuneWheelRunTime);
    public long FortuneWheelRemainingTimeMs => GetRemainingTimeFrom(NextFortuneWheelRunTime);
    public long LastFreeBallsUsageTime => ReadUsageTime(PlayerDataKeys.LastFreeBallsUsageTime);
    public long LastShieldUsageTime => ReadUsageTime(PlayerDataKeys.LastShieldUsageTime);
    public long LastJackpotUsageTime => ReadUsageTime(PlayerDataKeys.LastJackpotUsageTime);
    public long LastMultiplyGateUsageTime => ReadUsageTime(PlayerDataKeys.LastMultiplyGateUsageTime);
    public long LastHyperDriveUsageTime => ReadUsageTime(PlayerDataKeys.LastHyperDriveUsageTime);

    public TimedFeatureUsage GetUsage(TimedFeatureModel feature)
    {
        long lastUsageTime = ReadUsageTime(feature.Key);
        // Time away from the board doesn't use up the feature.
        long awaySince = AwayMs - _awayAtUsage.GetValueOrDefault(feature.Key);
        return new TimedFeatureUsage(lastUsageTime, feature.ActiveRemainingMs(lastUsageTime, Time.UtcMilliseconds - awaySince));
    }

    public void RecordUsage(TimedFeatureModel feature, long time)
    {
        _awayAtUsage[feature.Key] = AwayMs;
        new PlayerDataUpdateRequestEvent(feature.Key, time).Raise();
    }

    public static long GetRemainingTimeFrom(long time) => Math.Max(0, time - Time.UtcMilliseconds);

    #endregion

    #region Gems and products

    public long SoftCurrencyBalance => GetProductValue(ProductType.Gem);

    /// <summary>Bets of unfinished rounds and wins not yet collected, paid when the player next opens the game.</summary>
    public long OwedGems => Amount(PlayerDataKeys.OwedGems);

    /// <summary>Bets of the free rounds earned with rewarded videos and not yet played, oldest first.</summary>
    public List<long> WaitingFreeRounds => Get<List<long>?>(PlayerDataKeys.WaitingFreeRounds, null)?.FindAll(static bet => bet > 0) ?? [];

    public bool HasRemoveAds => GetProductValue(ProductType.RemoveAds) > 0;
    public bool HasSpecialWheel => GetProductValue(ProductType.SpecialWheel) > 0;

    /// <summary>The lowest balance with which the running game can be played; 0 for no limit.</summary>
    public long MinBalanceForPlay { get; set; }

    public bool HasEnoughBalanceForPlay => MinBalanceForPlay == 0 || SoftCurrencyBalance >= MinBalanceForPlay;

    public long GetProductValue(ProductType productType) => _inventory.GetProductValue(productType);

    #endregion

    private static long AwayMs => TimerManager.InstanceOrNone?.AwayMs ?? 0;

    private T Get<T>(string key, T missing, Func<T, bool>? isValid = null) => _account.TryGetProperty(key, missing, isValid);

    private int Count(string key) => Get(key, 0, static count => count is >= 0 and <= LargestCount);

    private int IndexOrNone(string key) => Get(key, -1, static index => index is >= -1 and <= LargestCount);

    private long Amount(string key) => Get(key, 0L, static amount => amount >= 0);

    private long ReadUsageTime(string key)
    {
        long time = Get(key, 0L, static saved => saved is >= 0 and <= ModelCheck.LatestTime);
        // Replace a future time: after the clock was set back, it would keep the booster blocked.
        return time <= Time.UtcMilliseconds ? time : 1;
    }

    private T Record<T>(string key) where T : class, new() => Get<T?>(key, null) ?? new T();

    // Reading repairs damaged values from the backup: do it before the next save overwrites that.
    private void ReadEveryValue()
    {
        foreach (PropertyInfo value in typeof(AccountViewModel).GetProperties())
            value.GetValue(this);
    }
}
