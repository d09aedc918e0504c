// Access to a phone's permissions, settings pages, web links and store reviews. On the desktop, `Phone` simulates one.
using Orvel.Engine.Hosting;
using Orvel.Platform;

namespace Orvel.App.NativeTools;

/// <summary>
/// Reads and requests permissions, opens settings and links, and shows store reviews, by way of
/// Phone.Current, Host and stored preferences. INativeUtils is the contract, and AndroidUtils
/// fulfils it. The stored preferences keep the installation's id, whether the notification question
/// was answered and whether the native review was used, so these outlast a restart. PrepareReview
/// may fetch the review ahead of time; OpenReview uses that result or fetches its own, so preparing
/// is optional.
/// </summary>
public enum NOTIFICATION_PERMISSION_STATUS { Denied = 0, Granted = 1, CanAsk = 2 }

public enum MICROPHONE_PERMISSION_RESULT { Denied = 0, Granted = 1, Undetermined = 2 }

public enum IDFA_AUTHORIZATION_STATUS { Unavailable = -1, NotDetermined = 0, Restricted = 1, Denied = 2, Authorized = 3 }

/// <summary>The browser tab or window in which a web page opens; ignored on the desktop.</summary>
public enum OPEN_URL_TYPES { NEW_TAB = 0, SELF = 1, POPUP = 2 }

public interface INativeUtils
{
    MICROPHONE_PERMISSION_RESULT HasMicrophonePermission { get; }
    string DeviceUniqueIdentifier { get; }
    IDFA_AUTHORIZATION_STATUS AppTrackingAuthorizationStatus { get; }
    NOTIFICATION_PERMISSION_STATUS NotificationPermissionStatus { get; }

    void RequestMicrophonePermission();

    void OpenSettings();

    void OpenNotificationSettings();

    void PrepareReview();

    void OpenReview(string? appUrl);

    /// <summary>Opens a web address and returns whether that worked.</summary>
    bool OpenUrl(string url, OPEN_URL_TYPES type);

    bool AppInstalled(string package);

    void RequestTrackingAuthorization(Action<IDFA_AUTHORIZATION_STATUS> callback);

    Task<NOTIFICATION_PERMISSION_STATUS> RequestNotificationPermission();
}

public sealed class AndroidUtils : INativeUtils
{
    /// <summary>
    /// From this API level on, Android requires the player's consent for notifications; below it,
    /// the status is reported as granted without asking.
    /// </summary>
    private const int Android13ApiLevel = 33;
    private const string AskedKey = "orvel.native_tools.notification_permission_asked";
    private const string ReviewUsedKey = "is_native_review_used";
    private const string DeviceIdKey = "device_id";

    /// <summary>
    /// The fetched review, kept from PrepareReview until OpenReview launches it; null if none is
    /// waiting.
    /// </summary>
    private string? _playReviewInfo;

    /// <summary>
    /// The cast carries over only the number, so both enums must give the same number to the same
    /// state.
    /// </summary>
    public MICROPHONE_PERMISSION_RESULT HasMicrophonePermission => (MICROPHONE_PERMISSION_RESULT)Phone.Current.Microphone;
    public IDFA_AUTHORIZATION_STATUS AppTrackingAuthorizationStatus => IDFA_AUTHORIZATION_STATUS.Authorized;

    /// <summary>A random id of this installation, which reveals nothing about the device.</summary>
    public string DeviceUniqueIdentifier
    {
        get
        {
            // The id is created on the first read and stored before it is returned, so later reads
            // give the same one. Losing the stored entry leads to a new id.
            if (!PrefsUtils.Store.Has(DeviceIdKey))
                PrefsUtils.Store.SetText(DeviceIdKey, Guid.NewGuid().ToString("N"));
            return PrefsUtils.Store.GetText(DeviceIdKey);
        }
    }

    public NOTIFICATION_PERMISSION_STATUS NotificationPermissionStatus
    {
        get
        {
            if (Phone.Current.SdkLevel < Android13ApiLevel || Phone.Current.Notifications == Permission.Granted)
                return NOTIFICATION_PERMISSION_STATUS.Granted;
            // A refusal counts as final only if the player has answered before and the system
            // doesn't advise asking again. On level 33 without the permission, a new installation
            // gives CanAsk; after an answer, it gives Denied unless the phone reports ShouldAsk.
            if (!PrefsUtils.GetValue(AskedKey, false) || Phone.Current.Notifications == Permission.ShouldAsk)
                return NOTIFICATION_PERMISSION_STATUS.CanAsk;
            return NOTIFICATION_PERMISSION_STATUS.Denied;
        }
    }

    // The store shows its own review dialog only once per player. Afterwards, open the store's web page instead.
    private static bool UseNative => NativeUtilsFactory.UseNativeDialog && !PrefsUtils.GetValue(ReviewUsedKey, false);

    public void RequestMicrophonePermission() => Phone.Current.AskForMicrophone();

    public void OpenSettings() => Phone.Current.OpenAppSettings();

    public void OpenNotificationSettings() => Phone.Current.OpenNotificationSettings();

    public void PrepareReview()
    {
        if (UseNative)
            FetchReviewAsync().Forget("preparing the store review");
    }

    public void OpenReview(string? appUrl) => OpenReviewAsync(appUrl).Forget("opening the store review");

    public bool OpenUrl(string url, OPEN_URL_TYPES type) => Host.OpenLink(url);

    public bool AppInstalled(string package) => Phone.Current.InstalledApps.Contains(package);

    /// <summary>
    /// Calls back before returning, so the caller must have finished any setup that the callback
    /// relies on.
    /// </summary>
    public void RequestTrackingAuthorization(Action<IDFA_AUTHORIZATION_STATUS> callback) => callback(AppTrackingAuthorizationStatus);

    public Task<NOTIFICATION_PERMISSION_STATUS> RequestNotificationPermission()
    {
        // A dismissed question is not an answer: the flag stays as it was, so a player who has
        // never answered can be asked again.
        if (Phone.Current.AskForNotifications() != PermissionAnswer.Dismissed)
            PrefsUtils.SetValue(AskedKey, true);
        return Task.FromResult(NotificationPermissionStatus);
    }

    /// <summary>
    /// Only a result other than null is kept, so after a null the next call requests the review
    /// again.
    /// </summary>
    private async Task<string?> FetchReviewAsync() => _playReviewInfo ??= await Phone.Current.RequestReviewAsync();

    private async Task OpenReviewAsync(string? appUrl)
    {
        // UseNative is tested first, so no review is requested if the dialog may not be shown. If
        // there is no review either, the link is opened instead.
        if (!UseNative || await FetchReviewAsync() is not { } review)
        {
            Host.OpenLink(appUrl);
            return;
        }
        Phone.Current.LaunchReview(review, appUrl);
        // A launched review is used up, so it is dropped. The flag is stored only after the
        // launch: if that throws, the native dialog remains available for another try.
        _playReviewInfo = null;
        PrefsUtils.SetValue(ReviewUsedKey, true);
    }
}
