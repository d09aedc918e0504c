// The keys of the player's saved values, which must never change or saved games break.
namespace Orvel.App.Account;

/// <summary>
/// Names the entries of the player's saved property dictionary. PrefsAccountService writes that
/// dictionary as a single JSON object and reads it back by entry name, and CityService passes a key
/// with a new value in PlayerDataUpdateRequestEvent. Only the strings reach the disk, so a constant
/// can be renamed but its string can't, and two entries with the same string would overwrite each
/// other.
/// </summary>
public static class PlayerDataKeys
{
    public const string ID = "id";
    public const string DisplayName = "displayName";
    public const string SoundSetting = "ss";
    public const string VibrationSetting = "vs";
    public const string Level = "lv";
    public const string Experience = "exp";
    public const string FirstSession = "fs";
    /// <summary>
    /// Some strings, such as "lfwr" here, don't follow the constant's name. Correcting one would
    /// make the game look for an entry that existing saves don't have.
    /// </summary>
    public const string NextFortuneWheelRunTime = "lfwr";
    public const string NextBoardFeatureResetTime = "nbfrt";
    public const string LastRatedAppVersion = "lrav";
    public const string TotalPlayCount = "scc";
    public const string BonusUsage = "bu";
    public const string BoardSelectionTutorialShown = "bstc";
    public const string PendingLevelUpCount = "pluc";
    public const string RewardedPlayRemainingUsage = "rpru";
    public const string LastUnlockedRiskIndexByBoard = "lurfibb";
    public const string LastUnlockedBoardIndexByRisk = "lubibr";
    public const string LastUnlockedBoardIndex = "lubi";
    public const string LastUnlockedRiskIndex = "luri";
    public const string LeaderboardVersionID = "lrv";
    public const string LeaderboardScore = "lrs";
    public const string IsNameSet = "ins";
    public const string CountryCode = "cc";
    public const string LastLuckyChestIndex = "llci";
    public const string LastUnlockedMineIndex = "lumi";
    public const string EndlessChainUsage = "ecu";
    public const string TutorialProgression = "tp";
    public const string IsPlayGamesLinked = "ipgl";
    public const string LastFreeBallsUsageTime = "lfbut";
    public const string BestScore = "bs";
    public const string LastUnlockedBetIndex = "lubeti";
    public const string IndividualBetOptionUnlocks = "ibou";
    public const string SelectedCharacterIndex = "cr_character_index";
    public const string LastShieldUsageTime = "lsut";
    public const string LastJackpotUsageTime = "ljut";
    public const string LastMultiplyGateUsageTime = "lmgut";
    public const string LastHyperDriveUsageTime = "lhdut";
    public const string LastLoginDate = "lld";
    public const string DailyRewardUsage = "dru";
    public const string LastStreak = "lsi";
    public const string SkinProgressionActiveSkinId = "spasi";
    public const string SkinProgressionProgress = "spp";
    /// <summary>
    /// Holds the city's RemoteAssetKey, not its index, so the choice survives a reordered city
    /// list. Empty means no choice yet, which selects the first city.
    /// </summary>
    public const string SelectedCityKey = "sck";
    /// <summary>
    /// Holds a player level, not a city index: with 12 saved, cities that unlock at 13 or later
    /// count as new. Negative until CityService first sets it.
    /// </summary>
    public const string CityUnlockShownLevel = "cusl";
    public const string SideBetPerfectPairsUnlocked = "sbppu";
    public const string SideBetTwentyOnePlusThreeUnlocked = "sbtoptu";
    public const string OwedGems = "owed";
    public const string WaitingFreeRounds = "wfr";
}

/// <summary>Keys for saving when each timed feature, such as a booster, was last used.</summary>
public static class FeatureKeys
{
    /// <summary>
    /// None of these strings occurs in PlayerDataKeys, though "lfrut" here and "lfbut" there differ
    /// by one letter; keep new ones distinct from both lists.
    /// </summary>
    public const string Freeze = "lfrut";
    public const string GoldenGoal = "lggut";
    public const string GoldenPin = "lgput";
    public const string GrowingBubble = "lgbut";
    public const string TwinArrow = "ltaut";
    public const string NoLoss = "lnlut";
}
