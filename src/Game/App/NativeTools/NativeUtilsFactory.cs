// The one way to the device's services. It also notices when the microphone was allowed or forbidden while the game was away.
namespace Orvel.App.NativeTools;

public sealed class NativeUtilsFactory : SingletonBehaviour<NativeUtilsFactory>
{
    private readonly INativeUtils _instanceUtil = new AndroidUtils();
    private MICROPHONE_PERMISSION_RESULT _currentMicStatus;
    private Action<MICROPHONE_PERMISSION_RESULT>? _onPermissionUpdate;
    private Action? _askInGamePermission;
    private bool _useNativeDialog;

    /// <summary>The microphone was allowed or forbidden since the last look.</summary>
    public static event Action<MICROPHONE_PERMISSION_RESULT>? OnPermissionUpdate
    {
        add => Instance._onPermissionUpdate += value;
        remove => InstanceOrNone?._onPermissionUpdate -= value;
    }

    public static INativeUtils InstanceUtil => Instance._instanceUtil;

    /// <summary>Whether the store's own review dialog may be used.</summary>
    public static bool UseNativeDialog { get => Instance._useNativeDialog; set => Instance._useNativeDialog = value; }

    /// <summary>The game's own request, for when the system asks for the microphone no more.</summary>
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
        if (HasMicrophonePermission != MICROPHONE_PERMISSION_RESULT.Undetermined)
        {
            (AskInGamePermission ?? throw new InvalidOperationException("OnAskInGamePermission must be set."))();
            return;
        }
        InstanceUtil.RequestMicrophonePermission();
        Instance.WatchMicrophone();
    }

    /// <summary>Also for a host that reports the focus itself.</summary>
    public void GameFocused(bool hasFocus)
    {
        if (hasFocus)
            WatchMicrophone();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _currentMicStatus = _instanceUtil.HasMicrophonePermission;
    }

    protected override void OnFocusChanged(bool focused) => GameFocused(focused);

    private void WatchMicrophone()
    {
        if (_instanceUtil.HasMicrophonePermission == _currentMicStatus)
            return;
        _currentMicStatus = _instanceUtil.HasMicrophonePermission;
        _onPermissionUpdate?.Invoke(_currentMicStatus);
    }
}
