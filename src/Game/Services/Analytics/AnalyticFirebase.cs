// Sends analytics events, and queues them until the service is ready.
using System.Globalization;
using Orvel.Platform;
using Orvel.Services.Ads;

namespace Orvel.Services.Analytics;

/// <summary>
/// Turns each report into a record of a name and its values, and sends the records in the order
/// they came. The public reports end in one of three helpers, for an event with parameters, a
/// player property or a log line, and these put the record into one queue through LogEvent. The
/// constructor starts the readiness check without waiting for it. When the check succeeds,
/// WaitUntilReadyAsync empties the queue, and from then on LogEvent does so after each new record.
/// The class takes no lock, so its calls belong on one thread.
/// </summary>
public sealed class AnalyticFirebase : IAnalytic
{
    /// <summary>
    /// Matters mainly before the service is ready, because afterwards each record leaves the queue
    /// at once.
    /// </summary>
    private const int MaxQueuedEvents = 100;
    private const int MaxTextLength = 100;
    /// <summary>
    /// Marks the records made by Log. ProcessEvents compares against it in a pattern, which needs a
    /// constant.
    /// </summary>
    private const string LogName = "log";

    private readonly FixedSizedQueue<BaseEventData> _queue = new(MaxQueuedEvents);
    /// <summary>
    /// Turns true once, after the waiting records have been sent, and never goes back.
    /// </summary>
    private bool _isReadyToSend;

    public AnalyticFirebase() => WaitUntilReadyAsync().Forget("the start of the reports");

    public void StoreOpen(StorePaths path) => LogEventWithParam(FirebaseEventNames.StoreOpen, (ParameterNames.Path, StringUtils.ToLowerEnglish(path)));

    public void LogStartCheckout(decimal price, string currencyCode, string productId, StorePaths path) => LogEventWithParam(FirebaseEventNames.BeginCheckout);

    public void LogPurchase(string productId, decimal price, string currencyCode, string orderId, string receipt, bool isProduction, StorePaths path) =>
        LogEventWithParam(
            FirebaseEventNames.Purchase,
            (ParameterNames.Path, StringUtils.ToLowerEnglish(path)), (ParameterNames.Value, (double)price), (ParameterNames.Currency, currencyCode));

    /// <summary>
    /// Splits the token into parameters of at most MaxTextLength characters. A token of 250
    /// characters gives push_token_0 and push_token_1 with 100 each and push_token_2 with 50;
    /// joined in the order of their numbers, they give the whole token again.
    /// </summary>
    public void SetPushToken(string pushToken) =>
        LogEventWithParam(
            FirebaseEventNames.PushToken,
            [.. pushToken.Chunk(MaxTextLength).Select(static (piece, i) => ($"push_token_{i}", (object)new string(piece)))]);

    public void WatchRewardedVideoClicked(string place) => LogEventWithParam(FirebaseEventNames.RewardedVideoButtonClick, (ParameterNames.Place, place));

    public void RewardedVideoShowComplete(string place, string status) =>
        LogEventWithParam(FirebaseEventNames.RewardedVideoShowComplete, (ParameterNames.Place, place), (ParameterNames.Type, status));

    public void ShowInterstitial(string place) => LogEventWithParam(FirebaseEventNames.ShowInterstitial, (ParameterNames.Place, place));

    public void InterstitialShowComplete(string status) => LogEventWithParam(FirebaseEventNames.InterstitialShowComplete, (ParameterNames.Type, status));

    public void BannerLoadComplete(string place, string status) =>
        LogEventWithParam(FirebaseEventNames.BannerLoadComplete, (ParameterNames.Place, place), (ParameterNames.Type, status));

    public void ReVeduduInitialize(string state) => LogEventWithParam(FirebaseEventNames.AdMedianInitialize, (ParameterNames.Type, state));

    public void OnBannerClicked(string adUnitId) => LogEventWithParam(FirebaseEventNames.BannerClicked, (ParameterNames.AdUnitName, adUnitId));

    public void OnAdRevenuePaidEvent(AdPaidArgs adPaidArgs) => LogEventWithParam(FirebaseEventNames.AdImpression,
        (ParameterNames.AdPlatform, adPaidArgs.AdPlatform), (ParameterNames.AdSource, adPaidArgs.AdSource),
        (ParameterNames.AdUnitName, adPaidArgs.AdUnitName), (ParameterNames.AdFormat, adPaidArgs.AdFormat),
        (ParameterNames.Value, adPaidArgs.Value), (ParameterNames.Currency, adPaidArgs.Currency), (ParameterNames.Precision, adPaidArgs.Precision));

    public void LevelUp(int level) => LogEventWithParam(FirebaseEventNames.LevelUp, (ParameterNames.Level, level));

    public void SetAttributes(string campaignName, string campaignNetwork, string adGroup)
    {
        LogEventWithProperty("campaign_name", campaignName);
        LogEventWithProperty("campaign_network", campaignNetwork);
        LogEventWithProperty("ad_group", adGroup);
    }

    public void SetMediationPlatform(string? platform) => LogEventWithProperty("mediation_platform", platform);

    public void Rate(bool isRated) => LogEventWithParam(FirebaseEventNames.RateApp, (ParameterNames.Amount, isRated ? 1 : 0));

    public void RateUsShowed() => LogEventWithParam(FirebaseEventNames.RateUsShowed);

    /// <summary>
    /// The invariant culture keeps the text the same whatever the language of the device, because
    /// some cultures write the minus sign differently.
    /// </summary>
    public void BalanceUpdate(int value) => LogEventWithProperty("balance", value.ToString(CultureInfo.InvariantCulture));

    public void InsufficientBalance() => LogEventWithParam(FirebaseEventNames.InsufficientBalance);

    public void FortuneWheelRewardClaimed(string wheelType, bool rewarded) =>
        LogEventWithParam(FirebaseEventNames.FortuneWheelRewardClaimed, (ParameterNames.Type, wheelType), (ParameterNames.Rewarded, rewarded.ToString()));

    /// <summary>
    /// The text is "True" or "False" here, while GameFinish sends "1" or "0" under the same
    /// parameter name.
    /// </summary>
    public void LuckyChestRewardClaimed(bool rewarded) =>
        LogEventWithParam(FirebaseEventNames.LuckyChestRewardClaimed, (ParameterNames.Rewarded, rewarded.ToString()));

    public void Log(string message) => LogEventWithValue(LogName, message);

    /// <summary>
    /// The sign picks the event, and the amount keeps its sign: 50 gives earn_virtual_currency with
    /// value 50, and -50 gives spend_virtual_currency with value -50. An amount of 0 is below 1, so
    /// it goes out as spending. The place is sent as the path parameter.
    /// </summary>
    public void BalanceChange(long changeAmount, string currencyType, string place) =>
        LogEventWithParam(
            changeAmount < 1 ? FirebaseEventNames.SpendVirtualCurrency : FirebaseEventNames.EarnVirtualCurrency,
            (ParameterNames.Currency, currencyType), (ParameterNames.Path, place), (ParameterNames.Value, changeAmount));

    public void GameStart(long betAmount) => LogEventWithParam(FirebaseEventNames.GameStart, (ParameterNames.BetAmount, betAmount));

    /// <summary>
    /// Collects the parameters in a list because place is added only if there is one; null or empty
    /// text leaves it out. The multiplier becomes a double, so the rounding of a float shows: 1.1
    /// is sent as about 1.10000002.
    /// </summary>
    public void GameFinish(long betAmount, bool isRewarded, long rewardAmount, int riskIndex, int boardIndex, float multiplier, int segment, string? place)
    {
        List<(string, object?)> parameters =
        [
            (ParameterNames.Amount, rewardAmount), (ParameterNames.BetAmount, betAmount),
            (ParameterNames.BoardIndex, boardIndex), (ParameterNames.RiskIndex, riskIndex),
            (ParameterNames.Multiplier, (double)multiplier), (ParameterNames.Segment, segment), (ParameterNames.Rewarded, isRewarded ? "1" : "0"),
        ];
        if (!string.IsNullOrEmpty(place))
            parameters.Add((ParameterNames.Place, place));
        LogEventWithParam(FirebaseEventNames.GameFinish, [.. parameters]);
    }

    /// <summary>
    /// The button's place is itself the name of the event, so each place makes an event of its own,
    /// with the button type as the only parameter.
    /// </summary>
    public void RegisterButtonEvent(string buttonPlace, string buttonType) => LogEventWithParam(buttonPlace, (ParameterNames.ButtonType, buttonType));

    public void LoginCompleted(string authType, string path, string state) => LogEventWithParam(
        FirebaseEventNames.LoginCompleted, (ParameterNames.Type, authType), (ParameterNames.Path, path), (ParameterNames.State, state));

    public void CharacterChanged(int characterIndex) => LogEventWithParam(FirebaseEventNames.CharacterChanged, (ParameterNames.Value, characterIndex));

    public void MenuOpened(string menuName, bool byUserClick) => LogEventWithParam(
        FirebaseEventNames.MenuOpened, (ParameterNames.Type, menuName), (ParameterNames.Path, byUserClick ? "user_clicked" : "auto"));

    public void MachineReady() => LogEventWithParam(FirebaseEventNames.MachineReady);

    public void BootScreenOpened() => LogEventWithParam(FirebaseEventNames.BootScreenOpened);

    public void TutorialStarted(string tutorialType) => LogEventWithParam(FirebaseEventNames.TutorialBegin, (ParameterNames.Type, tutorialType));

    public void TutorialFinished(string tutorialType, int step, bool rewarded, bool isCompleted) => LogEventWithParam(FirebaseEventNames.TutorialComplete,
        (ParameterNames.Type, tutorialType), (ParameterNames.Amount, step),
        (ParameterNames.Rewarded, rewarded.ToString()), (ParameterNames.State, isCompleted ? "completed" : "closed"));

    public void NotificationPermissionGranted() => LogEventWithParam(FirebaseEventNames.NotificationPermissionGranted);

    public void CitySelected(string cityId, int level) =>
        LogEventWithParam(FirebaseEventNames.CitySelected, (ParameterNames.Place, cityId), (ParameterNames.Level, level));

    private void LogEventWithParam(string name, params (string Name, object? Value)[] parameters) => LogEvent(new EventDataWitParam(name, parameters));

    private void LogEventWithProperty(string property, string? value) => LogEvent(new EventDataWithProperty(property, value));

    private void LogEventWithValue(string name, object value) => LogEvent(new EventDataWitValue(name, value));

    /// <summary>
    /// The record goes through the queue even when the service is ready, so there is one way of
    /// sending and one order. Until then it waits there with the values it had when it was
    /// reported.
    /// </summary>
    private void LogEvent(BaseEventData record)
    {
        _queue.Enqueue(record);
        if (_isReadyToSend)
            ProcessEvents();
    }

    /// <summary>
    /// Removes records until the queue is empty, and picks the call by the type of the record. A
    /// record that matches no branch is removed without being sent, so a new kind of record, or a
    /// single-value record with a name other than LogName, needs its own branch here.
    /// </summary>
    private void ProcessEvents()
    {
        while (_queue.TryDequeue(out BaseEventData? record))
        {
            if (record is EventDataWitParam report)
                EventLog.Current.LogEvent(report.Name, report.Parameters);
            else if (record is EventDataWithProperty property)
                EventLog.Current.SetUserProperty(property.Name, property.Value);
            else if (record is EventDataWitValue { Name: LogName } line)
                EventLog.Current.LogMessage(line.Value);
        }
    }

    // Sends the queued events when the service becomes available.
    private async Task WaitUntilReadyAsync()
    {
        // The flag stays false on this path, so records are only queued and not sent.
        if (await FirebaseInitializer.CheckAndFixDependenciesAsync() != DependencyStatus.Available)
            return;
        // The flag is set only after this call. A report made from within the loop is therefore
        // just queued, and the running loop sends it in its turn instead of a second loop starting
        // inside the first.
        ProcessEvents();
        _isReadyToSend = true;
    }

    /// <summary>
    /// The common base lets one queue hold the three kinds in the order they were reported. The
    /// derived records reuse this Name property and don't declare another.
    /// </summary>
    private record BaseEventData(string Name);

    private sealed record EventDataWitParam(string Name, (string Name, object? Value)[] Parameters) : BaseEventData(Name);

    /// <summary>A queued change of a player property, such as the balance.</summary>
    private sealed record EventDataWithProperty(string Name, string? Value) : BaseEventData(Name);

    /// <summary>A queued event with a single value. The only one is "log", whose message is added to crash reports.</summary>
    private sealed record EventDataWitValue(string Name, object Value) : BaseEventData(Name);
}
