// Names of the analytics events and their parameters, which must never change: dashboards use them.
namespace Orvel.Services.Analytics;

/// <summary>
/// Holds the texts under which AnalyticFirebase sends its events and labels their values. Some
/// names are written elsewhere: AnalyticFirebase itself has those of the player properties, such as
/// "balance", and of the numbered push_token parameters, while button events take their name from
/// the caller.
/// </summary>
public static class FirebaseEventNames
{
    /// <summary>
    /// Only the text reaches the service. Renaming a constant changes nothing that is sent, but
    /// editing its text starts a different event.
    /// </summary>
    public const string
        AchievementActivated = "achievement_activated",
        AchievementCompleted = "achievement_completed",
        AdImpression = "ad_impression",
        AdMedianInitialize = "ad_median_initialize",
        BannerClicked = "banner_clicked",
        BannerLoadComplete = "banner_load_complete",
        BeginCheckout = "begin_checkout",
        BootScreenOpened = "boot_screen_opened",
        CharacterChanged = "character_changed",
        CitySelected = "city_selected",
        EarnVirtualCurrency = "earn_virtual_currency",
        FortuneWheelRewardClaimed = "fortune_wheel_reward_claimed",
        GameFinish = "game_finish",
        GameStart = "game_start",
        InsufficientBalance = "insufficient_balance",
        InterstitialShowComplete = "interstitial_show_complete",
        LevelUp = "level_up",
        LoginCompleted = "login_completed",
        LuckyChestRewardClaimed = "lucky_chest_reward_claimed",
        MachineReady = "machine_ready",
        MenuOpened = "menu_opened",
        NotificationPermissionGranted = "notification_permission_granted",
        Purchase = "purchase",
        PushToken = "push_token",
        RateApp = "rate_app",
        RateUsShowed = "rate_us_showed",
        RewardedVideoButtonClick = "rewarded_video_button_click",
        RewardedVideoShowComplete = "rewarded_video_show_complete",
        ShowInterstitial = "show_interstitial",
        SpendVirtualCurrency = "spend_virtual_currency",
        StoreOpen = "store_open",
        TutorialBegin = "tutorial_begin",
        TutorialComplete = "tutorial_complete";
}

/// <summary>
/// A parameter can mean different things in different events, so read its value together with the
/// event. For example, amount is the reward in game_finish, the step in tutorial_complete, and 1 or
/// 0 in rate_app.
/// </summary>
public static class ParameterNames
{
    public const string
        AdFormat = "ad_format",
        AdPlatform = "ad_platform",
        AdSource = "ad_source",
        AdUnitName = "ad_unit_name",
        Amount = "amount",
        BetAmount = "bet_amount",
        BoardIndex = "board_index",
        ButtonType = "button_type",
        Currency = "currency",
        Level = "level",
        Multiplier = "multiplier",
        Path = "path",
        Place = "place",
        Precision = "precision",
        Rewarded = "rewarded",
        RiskIndex = "risk_index",
        Segment = "segment",
        State = "state",
        Type = "type",
        Value = "value";
}
