// Sends each analytics event to all analytics services; despite its name, it creates nothing.
using Orvel.Services.Ads;

namespace Orvel.Services.Analytics;

/// <summary>
/// Implements each report of IAnalytic by calling the same method on the services in its list. Game
/// code reads Instance and calls a report; the method wraps its arguments in a lambda, and Report
/// runs that lambda for one service after another. A new report needs a method in IAnalytic, a
/// forwarding method here, and a body in the services that want it. Without the forwarding method,
/// a call through IAnalytic would end in the empty default and reach no service.
/// </summary>
public sealed class AnalyticFactory : IAnalytic
{
    /// <summary>
    /// AnalyticFirebase comes first and AnalyticAdjust second, then the services from
    /// RegisterEvents in the order they were added. Creating the factory runs both constructors,
    /// which begins the readiness check of the first and starts the second. A service added later
    /// doesn't get earlier events, because none are kept here.
    /// </summary>
    private readonly List<IAnalytic> _factories = [new AnalyticFirebase(), new AnalyticAdjust()];

    /// <summary>
    /// Asks Runtime for the object on each read, so no static field of this class holds on to it.
    /// </summary>
    public static AnalyticFactory Instance => Runtime.Get<AnalyticFactory>();

    /// <summary>Adds another analytics service, to which all events are sent from now on.</summary>
    public static void RegisterEvents(IAnalytic backend) => Instance._factories.Add(backend);

    /// <summary>Does nothing itself: reading <see cref="Instance"/> starts the analytics services.</summary>
    public void Touch()
    {
    }

    public void StoreOpen(StorePaths path) => Report(to => to.StoreOpen(path));

    public void LogStartCheckout(decimal price, string currencyCode, string productId, StorePaths path) =>
        Report(to => to.LogStartCheckout(price, currencyCode, productId, path));

    public void LogPurchase(string productId, decimal price, string currencyCode, string orderId, string receipt, bool isProduction, StorePaths path) =>
        Report(to => to.LogPurchase(productId, price, currencyCode, orderId, receipt, isProduction, path));

    public void SetPushToken(string pushToken) => Report(to => to.SetPushToken(pushToken));

    public void WatchRewardedVideoClicked(string place) => Report(to => to.WatchRewardedVideoClicked(place));

    public void RewardedVideoShowComplete(string place, string status) => Report(to => to.RewardedVideoShowComplete(place, status));

    public void ShowInterstitial(string place) => Report(to => to.ShowInterstitial(place));

    public void InterstitialShowComplete(string status) => Report(to => to.InterstitialShowComplete(status));

    public void BannerLoadComplete(string place, string status) => Report(to => to.BannerLoadComplete(place, status));

    public void ReVeduduInitialize(string state) => Report(to => to.ReVeduduInitialize(state));

    public void OnBannerClicked(string adUnitId) => Report(to => to.OnBannerClicked(adUnitId));

    public void OnAdRevenuePaidEvent(AdPaidArgs adPaidArgs) => Report(to => to.OnAdRevenuePaidEvent(adPaidArgs));

    public void LevelUp(int level) => Report(to => to.LevelUp(level));

    /// <summary>
    /// AnalyticAdjust calls this when it learns the campaign. The report comes back to
    /// AnalyticAdjust too, but ends there in the empty default, so there is no loop.
    /// </summary>
    public void SetAttributes(string campaignName, string campaignNetwork, string adGroup) =>
        Report(to => to.SetAttributes(campaignName, campaignNetwork, adGroup));

    public void SetMediationPlatform(string? platform) => Report(to => to.SetMediationPlatform(platform));

    public void Rate(bool isRated) => Report(to => to.Rate(isRated));

    public void RateUsShowed() => Report(to => to.RateUsShowed());

    public void BalanceUpdate(int value) => Report(to => to.BalanceUpdate(value));

    public void InsufficientBalance() => Report(to => to.InsufficientBalance());

    public void FortuneWheelRewardClaimed(string wheelType, bool rewarded) => Report(to => to.FortuneWheelRewardClaimed(wheelType, rewarded));

    public void LuckyChestRewardClaimed(bool rewarded) => Report(to => to.LuckyChestRewardClaimed(rewarded));

    public void Log(string message) => Report(to => to.Log(message));

    public void BalanceChange(long changeAmount, string currencyType, string place) => Report(to => to.BalanceChange(changeAmount, currencyType, place));

    public void GameStart(long betAmount) => Report(to => to.GameStart(betAmount));

    public void GameFinish(long betAmount, bool isRewarded, long rewardAmount, int riskIndex, int boardIndex, float multiplier, int segment, string? place) =>
        Report(to => to.GameFinish(betAmount, isRewarded, rewardAmount, riskIndex, boardIndex, multiplier, segment, place));

    public void RegisterButtonEvent(string buttonPlace, string buttonType) => Report(to => to.RegisterButtonEvent(buttonPlace, buttonType));

    public void LoginCompleted(string authType, string path, string state) => Report(to => to.LoginCompleted(authType, path, state));

    public void CharacterChanged(int characterIndex) => Report(to => to.CharacterChanged(characterIndex));

    public void MenuOpened(string menuName, bool byUserClick) => Report(to => to.MenuOpened(menuName, byUserClick));

    public void MachineReady() => Report(to => to.MachineReady());

    public void BootScreenOpened() => Report(to => to.BootScreenOpened());

    public void TutorialStarted(string tutorialType) => Report(to => to.TutorialStarted(tutorialType));

    public void TutorialFinished(string tutorialType, int step, bool rewarded, bool isCompleted) =>
        Report(to => to.TutorialFinished(tutorialType, step, rewarded, isCompleted));

    public void NotificationPermissionGranted() => Report(to => to.NotificationPermissionGranted());

    public void CitySelected(string cityId, int level) => Report(to => to.CitySelected(cityId, level));

    /// <summary>
    /// Calls the services on the caller's thread. An exception from one of them leaves the loop and
    /// reaches the caller, so the services after it don't get that event. The list must not change
    /// meanwhile: if a service calls RegisterEvents from within a report, the next step of the
    /// foreach throws InvalidOperationException.
    /// </summary>
    private void Report(Action<IAnalytic> report)
    {
        foreach (IAnalytic backend in _factories)
            report(backend);
    }
}
