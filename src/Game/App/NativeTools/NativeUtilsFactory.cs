// The one way to the device's services. It also notices when the microphone was allowed or forbidden while the game was away.
namespace Orvel.App.NativeTools;

public sealed class NativeUtilsFactory : SingletonBehaviour<NativeUtilsFactory>
{
    private readonly INativeUtils _instanceUtil = new AndroidUtils();
    private MICROPHONE_PERMISSION_RESULT _currentMicStatus;
    private bool _useNativeDialog;

    public event Action<MICROPHONE_PERMISSION_RESULT>? OnPermissionUpdate;

    public static INativeUtils InstanceUtil => Instance._instanceUtil;

    /// <summary>Whether the store's own review dialog may be used.</summary>
    public static bool UseNativeDialog { get => Instance._useNativeDialog; set => Instance._useNativeDialog = value; }

    /// <summary>The game's own request, for when the system asks for the microphone no more.</summary>
    public Action? AskInGamePermission { get; set; }

    /// <inheritdoc cref="INativeUtils.OpenUrl"/>
    public static bool OpenUrl(string? url) => InstanceUtil.OpenUrl(string.IsNullOrEmpty(url) ? throw new ArgumentException("url can not null or empty") : url);

    public void RequestMicrophonePermission()
    {
        if (_instanceUtil.HasMicrophonePermission != MICROPHONE_PERMISSION_RESULT.Undetermined)
        {
            (AskInGamePermission ?? throw new InvalidOperationException("OnAskInGamePermission must be set."))();
            return;
        }
        _instanceUtil.RequestMicrophonePermission();
        WatchMicrophone();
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
        OnPermissionUpdate?.Invoke(_currentMicStatus);
    }
}
