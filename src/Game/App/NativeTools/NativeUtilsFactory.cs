// Static access to the device's permissions, settings pages, web links and store reviews.
namespace Orvel.App.NativeTools;

/// <summary>
/// Forwards static calls to one INativeUtils object and reports changes of the microphone
/// permission. The singleton instance holds that object, the subscribers, the settings and the last
/// known microphone status. CheckMicrophone compares this status with the current one and raises
/// the event if they differ. It runs when the game regains focus and right after a system request,
/// so a change is noticed at those moments, not continuously.
/// </summary>
public sealed class NativeUtilsFactory : SingletonBehaviour<NativeUtilsFactory>
{
    private readonly INativeUtils _instanceUtil = new AndroidUtils();
    private MICROPHONE_PERMISSION_RESULT _currentMicStatus;
    private Action<MICROPHONE_PERMISSION_RESULT>? _onPermissionUpdate;
    private Action? _askInGamePermission;
    private bool _useNativeDialog;

    /// <summary>Raised when the player changes the microphone permission, for example in the system's settings.</summary>
    public static event Action<MICROPHONE_PERMISSION_RESULT>? OnPermissionUpdate
    {
        add => Instance._onPermissionUpdate += value;
        // Unlike adding, removing goes through InstanceOrNone: without an instance there is
        // nothing to unsubscribe from, and the call does nothing.
        remove => InstanceOrNone?._onPermissionUpdate -= value;
    }

    public static INativeUtils InstanceUtil => Instance._instanceUtil;

    /// <summary>True if the game may ask for a rating in the store's own review dialog.</summary>
    public static bool UseNativeDialog { get => Instance._useNativeDialog; set => Instance._useNativeDialog = value; }

    /// <summary>No game uses the microphone yet: this opens our own request once the system stops asking.</summary>
    public static Action? AskInGamePermission { get => Instance._askInGamePermission; set => Instance._askInGamePermission = value; }

    public static string DeviceUniqueIdentifier => InstanceUtil.DeviceUniqueIdentifier;
    public static IDFA_AUTHORIZATION_STATUS AppTrackingAuthorizationStatus => InstanceUtil.AppTrackingAuthorizationStatus;
    public static MICROPHONE_PERMISSION_RESULT HasMicrophonePermission => InstanceUtil.HasMicrophonePermission;
    public static NOTIFICATION_PERMISSION_STATUS NotificationPermissionStatus => InstanceUtil.NotificationPermissionStatus;

    public static Task<NOTIFICATION_PERMISSION_STATUS> RequestNotificationPermission() => InstanceUtil.RequestNotificationPermission();

    public static void RequestTrackingAuthorization(Action<IDFA_AUTHORIZATION_STATUS> callback) => InstanceUtil.RequestTrackingAuthorization(callback);

    public static void OpenSettings() => InstanceUtil.OpenSettings();

    public static void OpenNotificationSettings() => InstanceUtil.OpenNotificationSettings();

    public static void PrepareReview() => InstanceUtil.PrepareReview();

    public static void OpenReview(string? appUrl) => InstanceUtil.OpenReview(appUrl);

    /// <inheritdoc cref="INativeUtils.OpenUrl"/>
    public static bool OpenUrl(string? url, OPEN_URL_TYPES type = OPEN_URL_TYPES.NEW_TAB) =>
        InstanceUtil.OpenUrl(string.IsNullOrEmpty(url) ? throw new ArgumentException("url can not null or empty") : url, type);

    public static bool AppInstalled(string package) => InstanceUtil.AppInstalled(package);

    public static void RequestMicrophonePermission()
    {
        // Only Undetermined leads to the system's request. Granted and Denied both invoke
        // AskInGamePermission, which must therefore be set beforehand, or this throws.
        if (HasMicrophonePermission != MICROPHONE_PERMISSION_RESULT.Undetermined)
        {
            (AskInGamePermission ?? throw new InvalidOperationException("OnAskInGamePermission must be set."))();
            return;
        }
        InstanceUtil.RequestMicrophonePermission();
        // Reports the answer at once if the status has already changed; otherwise the check on the
        // next focus picks it up.
        Instance.CheckMicrophone();
    }

    public void GameFocused(bool hasFocus)
    {
        // The player may have changed the permission in the system's settings while the game was
        // in the background, so only gaining focus matters.
        if (hasFocus)
            CheckMicrophone();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Records the starting point for later comparisons. Without it the field would hold
        // Denied, the enum's 0, and the first check with a granted permission would report a
        // change that never happened.
        _currentMicStatus = _instanceUtil.HasMicrophonePermission;
    }

    protected override void OnFocusChanged(bool focused) => GameFocused(focused);

    private void CheckMicrophone()
    {
        if (_instanceUtil.HasMicrophonePermission == _currentMicStatus)
            return;
        // The new status is stored before the event is raised, so a handler that triggers another
        // check finds no difference and doesn't raise the event again.
        _currentMicStatus = _instanceUtil.HasMicrophonePermission;
        _onPermissionUpdate?.Invoke(_currentMicStatus);
    }
}
