// The reports that the game can send to analytics; each backend implements those it needs.
using Orvel.Services.Ads;

namespace Orvel.Services.Analytics;

/// <summary>
/// Defines the calls through which the game reports what happens, and the places that such reports
/// can name. AnalyticFactory implements the interface to pass each call on, and the services behind
/// it implement it to send the call. The methods have empty bodies, so a service ignores a report
/// simply by not having that method.
/// </summary>
public enum StorePaths
{
    GAME_TABLE = 0,
}

public enum ButtonPlaces
{
    main_lobby = 0,
}

/// <summary>
/// An empty body runs only when the call goes through IAnalytic, because a class doesn't inherit
/// default methods as its own members. If the signature of a public method in a service differs
/// from the one here, the code still compiles, but the empty body runs instead.
/// </summary>
public interface IAnalytic
{
    void StoreOpen(StorePaths path) { }
    void LogStartCheckout(decimal price, string currencyCode, string productId, StorePaths path) { }
    void LogPurchase(string productId, decimal price, string currencyCode, string orderId, string receipt, bool isProduction, StorePaths path) { }
    void SetPushToken(string pushToken) { }
    void WatchRewardedVideoClicked(string place) { }
    void RewardedVideoShowComplete(string place, string status) { }
    void ShowInterstitial(string place) { }
    void InterstitialShowComplete(string status) { }
    void BannerLoadComplete(string place, string status) { }
    void ReVeduduInitialize(string state) { }
    void OnBannerClicked(string adUnitId) { }
    void OnAdRevenuePaidEvent(AdPaidArgs adPaidArgs) { }
    void LevelUp(int level) { }
    void SetAttributes(string campaignName, string campaignNetwork, string adGroup) { }
    void SetMediationPlatform(string? platform) { }
    void Rate(bool isRated) { }
    void RateUsShowed() { }
    void BalanceUpdate(int value) { }
    void InsufficientBalance() { }
    void FortuneWheelRewardClaimed(string wheelType, bool rewarded) { }
    void LuckyChestRewardClaimed(bool rewarded) { }
    void Log(string message) { }
    /// <summary>
    /// The sign of changeAmount matters, because AnalyticFirebase chooses between earning and
    /// spending by it.
    /// </summary>
    void BalanceChange(long changeAmount, string currencyType, string place) { }
    void GameStart(long betAmount) { }
    void GameFinish(long betAmount, bool isRewarded, long rewardAmount, int riskIndex, int boardIndex, float multiplier, int segment, string? place) { }
    void RegisterButtonEvent(string buttonPlace, string buttonType) { }
    void LoginCompleted(string authType, string path, string state) { }
    void CharacterChanged(int characterIndex) { }
    void MenuOpened(string menuName, bool byUserClick) { }
    void MachineReady() { }
    void BootScreenOpened() { }
    void TutorialStarted(string tutorialType) { }
    void TutorialFinished(string tutorialType, int step, bool rewarded, bool isCompleted) { }
    void NotificationPermissionGranted() { }
    void CitySelected(string cityId, int level) { }
}
