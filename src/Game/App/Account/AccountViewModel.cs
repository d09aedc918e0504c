// The player: what is stored under each key, what the player owns, and who must hear when gems move.
using Newtonsoft.Json;
using Orvel.App.Models;

namespace Orvel.App.Account;

/// <summary>Stored values are changed by <see cref="PlayerDataUpdateRequestEvent"/>, gems and products by the gem events.</summary>
public sealed partial class AccountViewModel : IDisposable
{
    private readonly PrefsAccountService _account = new();
    private readonly PrefsInventoryService _inventory = new();
    private readonly HashSet<string> _unreadableKeys = [];

    #region Identity and settings

    public string ID => _account.ID;
    public string DisplayName => _account.DisplayName;
    public bool Sound => Get(PlayerDataKeys.SoundSetting, true);
    public bool Vibration => Get(PlayerDataKeys.VibrationSetting, true);
    public bool IsNameSet => Get(PlayerDataKeys.IsNameSet, false);
    public string CountryCode => Get(PlayerDataKeys.CountryCode, Region.Current);
    public bool IsPlayGamesLinked => Get(PlayerDataKeys.IsPlayGamesLinked, false);
    public string? LastRatedAppVersion => Get<string?>(PlayerDataKeys.LastRatedAppVersion, null);

    /// <summary>True throughout the player's first run.</summary>
    public bool IsFirstSession { get; private set; }

    /// <summary>When the player signed in during the run before this one.</summary>
    public DateTime LastLoginDateTime { get; private set; }

    #endregion

    #region Progress

    public int Level => Get(PlayerDataKeys.Level, 1);
    public int Experience => Get(PlayerDataKeys.Experience, 0);
    public int PendingLevelUpCount => Get(PlayerDataKeys.PendingLevelUpCount, 0);
    public long TotalPlayCount => Get(PlayerDataKeys.TotalPlayCount, 0L);
    public float BestScore => Get(PlayerDataKeys.BestScore, 0f);
    public string LeaderboardVersionID => Get(PlayerDataKeys.LeaderboardVersionID, "");
    public long LeaderboardScore => Get(PlayerDataKeys.LeaderboardScore, 0L);
    public string SelectedCityKey => Get(PlayerDataKeys.SelectedCityKey, "");
    public int CityUnlockShownLevel => Get(PlayerDataKeys.CityUnlockShownLevel, -1);
    public int SelectedCharacterIndex => Get(PlayerDataKeys.SelectedCharacterIndex, -1);
    public bool IsCharacterSelected => SelectedCharacterIndex != -1;
    public int LastStreak => Get(PlayerDataKeys.LastStreak, -1);
    public int SkinProgressionActiveSkinId => Get(PlayerDataKeys.SkinProgressionActiveSkinId, -1);
    public float SkinProgressionProgress => Get(PlayerDataKeys.SkinProgressionProgress, 0f);
    public TutorialProgression TutorialProgression => Record<TutorialProgression>(PlayerDataKeys.TutorialProgression);
    public bool BoardSelectionTutorialShown => Get(PlayerDataKeys.BoardSelectionTutorialShown, false);

    #endregion

    #region Unlocked choices

    public int UnlockedBetIndex => Get(PlayerDataKeys.LastUnlockedBetIndex, 0);

    /// <summary>One bit for each bet option that was unlocked by itself.</summary>
    public int IndividualBetOptionUnlockMask => Get(PlayerDataKeys.IndividualBetOptionUnlocks, 0);

    public int UnlockedBoardIndex => Get(PlayerDataKeys.LastUnlockedBoardIndex, 0);
    public int UnlockedRiskIndex => Get(PlayerDataKeys.LastUnlockedRiskIndex, 0);
    public List<int> UnlockedRiskFactorByBoard => Get<List<int>>(PlayerDataKeys.LastUnlockedRiskIndexByBoard, [0]);
    public List<int> UnlockedBoardIndexByRisk => Get<List<int>>(PlayerDataKeys.LastUnlockedBoardIndexByRisk, [0]);
    public int LastUnlockedMineIndex => Get(PlayerDataKeys.LastUnlockedMineIndex, 0);
    public bool SideBetPerfectPairsUnlocked => Get(PlayerDataKeys.SideBetPerfectPairsUnlocked, false);
    public bool SideBetTwentyOnePlusThreeUnlocked => Get(PlayerDataKeys.SideBetTwentyOnePlusThreeUnlocked, false);

    /// <summary>When the unlocked boards and risks are locked again.</summary>
    public long NextBoardFeaturesResetTime => Get(PlayerDataKeys.NextBoardFeatureResetTime, 0L);

    public long BoardFeaturesRemainingTimeMs => GetRemainingTimeFrom(NextBoardFeaturesResetTime);

    #endregion

    #region Used features

    public BonusUsage BonusUsage => Record<BonusUsage>(PlayerDataKeys.BonusUsage);
    public RewardedPlayUsage RewardedPlayUsage => Record<RewardedPlayUsage>(PlayerDataKeys.RewardedPlayRemainingUsage);
    public EndlessChainUsage EndlessChainUsage => Record<EndlessChainUsage>(PlayerDataKeys.EndlessChainUsage);
    public DailyRewardUsage DailyRewardUsage => Record<DailyRewardUsage>(PlayerDataKeys.DailyRewardUsage);
    public long LastDailyRewardClaimedAt => DailyRewardUsage.LastClaimedAt;
    public int LastLuckyChestIndex => Get(PlayerDataKeys.LastLuckyChestIndex, -1);
    public long NextFortuneWheelRunTime => Get(PlayerDataKeys.NextFortuneWheelRunTime, 0L);
    public long FortuneWheelRemainingTimeMs => GetRemainingTimeFrom(NextFortuneWheelRunTime);
    public long LastFreeBallsUsageTime => Get(PlayerDataKeys.LastFreeBallsUsageTime, 0L);
    public long LastShieldUsageTime => Get(PlayerDataKeys.LastShieldUsageTime, 0L);
    public long LastJackpotUsageTime => Get(PlayerDataKeys.LastJackpotUsageTime, 0L);
    public long LastMultiplyGateUsageTime => Get(PlayerDataKeys.LastMultiplyGateUsageTime, 0L);
    public long LastHyperDriveUsageTime => Get(PlayerDataKeys.LastHyperDriveUsageTime, 0L);

    public TimedFeatureUsage GetUsage(TimedFeatureModel feature)
    {
        long lastUsageTime = Get(feature.Key, 0L);
        return new TimedFeatureUsage(lastUsageTime, feature.ActiveRemainingMs(lastUsageTime, Time.UtcMilliseconds));
    }

    public void RecordUsage(TimedFeatureModel feature, long time) => new PlayerDataUpdateRequestEvent(feature.Key, time).Raise();

    public static long GetRemainingTimeFrom(long time) => Math.Max(0, time - Time.UtcMilliseconds);

    #endregion

    #region Gems and products

    public long SoftCurrencyBalance => GetProductValue(ProductType.Gem);

    /// <summary>Stakes of open rounds and wins that wait to be collected; the next start pays what is left of them.</summary>
    public long OwedGems => Get(PlayerDataKeys.OwedGems, 0L);

    /// <summary>The bets of the rounds that videos brought and that aren't played yet, the oldest first.</summary>
    public List<long> WaitingFreeRounds => Get<List<long>?>(PlayerDataKeys.WaitingFreeRounds, null) ?? [];

    public bool HasRemoveAds => GetProductValue(ProductType.RemoveAds) > 0;
    public bool HasSpecialWheel => GetProductValue(ProductType.SpecialWheel) > 0;

    /// <summary>What the running game takes at least for a round; 0 when it takes anything.</summary>
    public long MinBalanceForPlay { get; set; }

    public bool HasEnoughBalanceForPlay => MinBalanceForPlay == 0 || SoftCurrencyBalance >= MinBalanceForPlay;

    public long GetProductValue(ProductType productType) => _inventory.GetProductValue(productType);

    #endregion

    // One damaged value must not break every screen that shows it, at this start and at all later ones.
    private T Get<T>(string key, T missing)
    {
        try
        {
            return _account.TryGetProperty(key, missing);
        }
        catch (Exception error) when (error is InvalidCastException or FormatException or OverflowException or JsonException)
        {
            if (_unreadableKeys.Add(key))
                Log.Exception(error, $"the player's value \"{key}\" counts as missing");
            return missing;
        }
    }

    private T Record<T>(string key) where T : class, new() => Get<T?>(key, null) ?? new T();
}
