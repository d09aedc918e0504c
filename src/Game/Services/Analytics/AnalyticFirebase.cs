// Puts every report into the names and values that the dashboards know. Early reports wait until they are taken.
using System.Globalization;
using Orvel.Platform;
using Orvel.Services.Ads;

namespace Orvel.Services.Analytics;

/// <summary>The one check of the process whether reports are taken.</summary>
public static class FirebaseInitializer
{
    public static Task<bool> CheckAndFixDependenciesAsync() => Runtime.Get<State>().Check;

    private sealed class State
    {
        public Task<bool> Check { get; } = EventLog.Current.StartAsync();
    }
}

public sealed class AnalyticFirebase : IAnalytic
{
    private const int MostWaiting = 100, LongestText = 100;

    private readonly Queue<string> _queue = new();
    private bool _isReadyToSend;

    public AnalyticFirebase() => WaitUntilReadyAsync().Forget("the start of the reports");

    public void StoreOpen(StorePaths path) => LogEvent("store_open", ("path", StringUtils.ToLowerEnglish(path)));

    public void LogStartCheckout(decimal price, string currencyCode, string productId, StorePaths path) => LogEvent("begin_checkout");

    public void LogPurchase(string productId, decimal price, string currencyCode, string orderId, string receipt, bool isProduction, StorePaths path) =>
        LogEvent("purchase", ("path", StringUtils.ToLowerEnglish(path)), ("value", (double)price), ("currency", currencyCode));

    public void SetPushToken(string pushToken) =>
        LogEvent("push_token", [.. pushToken.Chunk(LongestText).Select(static (piece, i) => ($"push_token_{i}", (object)new string(piece)))]);

    public void WatchRewardedVideoClicked(string place) => LogEvent("rewarded_video_button_click", ("place", place));

    public void RewardedVideoShowComplete(string place, string status) => LogEvent("rewarded_video_show_complete", ("place", place), ("type", status));

    public void ShowInterstitial(string place) => LogEvent("show_interstitial", ("place", place));

    public void InterstitialShowComplete(string status) => LogEvent("interstitial_show_complete", ("type", status));

    public void BannerLoadComplete(string place, string status) => LogEvent("banner_load_complete", ("place", place), ("type", status));

    public void ReVeduduInitialize(string state) => LogEvent("ad_median_initialize", ("type", state));

    public void OnBannerClicked(string adUnitId) => LogEvent("banner_clicked", ("ad_unit_name", adUnitId));

    public void OnAdRevenuePaidEvent(AdPaidArgs adPaidArgs) => LogEvent("ad_impression",
        ("ad_platform", adPaidArgs.AdPlatform), ("ad_source", adPaidArgs.AdSource), ("ad_unit_name", adPaidArgs.AdUnitName), ("ad_format", adPaidArgs.AdFormat),
        ("value", adPaidArgs.Value), ("currency", adPaidArgs.Currency), ("precision", adPaidArgs.Precision));

    public void LevelUp(int level) => LogEvent("level_up", ("level", level));

    public void SetAttributes(string campaignName, string campaignNetwork, string adGroup)
    {
        SetProperty("campaign_name", campaignName);
        SetProperty("campaign_network", campaignNetwork);
        SetProperty("ad_group", adGroup);
    }

    public void SetMediationPlatform(string? platform) => SetProperty("mediation_platform", platform);

    public void Rate(bool isRated) => LogEvent("rate_app", ("amount", isRated ? 1 : 0));

    public void RateUsShowed() => LogEvent("rate_us_showed");

    public void BalanceUpdate(int value) => SetProperty("balance", value.ToString(CultureInfo.InvariantCulture));

    public void InsufficientBalance() => LogEvent("insufficient_balance");

    public void FortuneWheelRewardClaimed(string wheelType, bool rewarded) => LogEvent("fortune_wheel_reward_claimed", ("type", wheelType), ("rewarded", rewarded.ToString()));

    public void LuckyChestRewardClaimed(bool rewarded) => LogEvent("lucky_chest_reward_claimed", ("rewarded", rewarded.ToString()));

    public void Log(string message) => Send("log " + message);

    public void BalanceChange(long changeAmount, string currencyType, string place) =>
        LogEvent(changeAmount < 1 ? "spend_virtual_currency" : "earn_virtual_currency", ("currency", currencyType), ("path", place), ("value", changeAmount));

    public void GameStart(long betAmount) => LogEvent("game_start", ("bet_amount", betAmount));

    public void GameFinish(long betAmount, bool isRewarded, long rewardAmount, int riskIndex, int boardIndex, float multiplier, int segment, string? place)
    {
        List<(string, object?)> parameters =
        [
            ("amount", rewardAmount), ("bet_amount", betAmount), ("board_index", boardIndex), ("risk_index", riskIndex),
            ("multiplier", (double)multiplier), ("segment", segment), ("rewarded", isRewarded ? "1" : "0"),
        ];
        if (!string.IsNullOrEmpty(place))
            parameters.Add(("place", place));
        LogEvent("game_finish", [.. parameters]);
    }

    public void RegisterButtonEvent(string buttonPlace, string buttonType) => LogEvent(buttonPlace, ("button_type", buttonType));

    public void LoginCompleted(string authType, string path, string state) => LogEvent("login_completed", ("type", authType), ("path", path), ("state", state));

    public void CharacterChanged(int characterIndex) => LogEvent("character_changed", ("value", characterIndex));

    public void MenuOpened(string menuName, bool byUserClick) => LogEvent("menu_opened", ("type", menuName), ("path", byUserClick ? "user_clicked" : "auto"));

    public void MachineReady() => LogEvent("machine_ready");

    public void BootScreenOpened() => LogEvent("boot_screen_opened");

    public void TutorialStarted(string tutorialType) => LogEvent("tutorial_begin", ("type", tutorialType));

    public void TutorialFinished(string tutorialType, int step, bool rewarded, bool isCompleted) => LogEvent("tutorial_complete",
        ("type", tutorialType), ("amount", step), ("rewarded", rewarded.ToString()), ("state", isCompleted ? "completed" : "closed"));

    public void NotificationPermissionGranted() => LogEvent("notification_permission_granted");

    public void CitySelected(string cityId, int level) => LogEvent("city_selected", ("place", cityId), ("level", level));

    private void LogEvent(string name, params ReadOnlySpan<(string Name, object? Value)> parameters)
    {
        var line = new System.Text.StringBuilder(name);
        foreach ((string parameter, object? value) in parameters)
            line.Append(CultureInfo.InvariantCulture, $" {parameter}={value}");
        Send(line.ToString());
    }

    private void SetProperty(string name, string? value) => Send($"property {name}={value}");

    private void Send(string report)
    {
        if (_isReadyToSend)
        {
            EventLog.Current.Write(report);
            return;
        }
        if (_queue.Count == MostWaiting)
            _queue.Dequeue();
        _queue.Enqueue(report);
    }

    private async Task WaitUntilReadyAsync()
    {
        if (!await FirebaseInitializer.CheckAndFixDependenciesAsync())
            return;
        while (_queue.TryDequeue(out string? report))
            EventLog.Current.Write(report);
        _isReadyToSend = true;
    }
}
