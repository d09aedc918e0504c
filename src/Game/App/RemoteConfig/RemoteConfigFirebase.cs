// Answers from the remote configuration, and from the defaults for every key that it doesn't hold.
using Orvel.Platform;

namespace Orvel.App.RemoteConfig;

public sealed class RemoteConfigFirebase : RemoteConfigEmbedded
{
    public const string FirebaseRemoteConfigVersionKey = "firebase_remote_config_version";

    private const int Attempts = 3;

    private readonly TaskCompletionSource _activated = new();
    private bool _isUsable;

    public override Task Activated => _activated.Task;
    public override Provider Provider => Provider.Firebase;

    public override T GetConfigValue<T>(string key, T defaultVal)
    {
        try
        {
            if (_isUsable && RemoteConfigService.Current.Values.TryGetValue(key, out var value))
                return ConvertTo(value, defaultVal);
        }
        catch (Exception error) when (error is not NotSupportedException)
        {
            Log.Exception(error, $"the remote value of \"{key}\" is left out");
        }
        return base.GetConfigValue(key, defaultVal);
    }

    public override async Task<bool> ForceFetchAsync()
    {
        await Activated;
        return await FetchAsync();
    }

    protected override async Task InitializeInternalAsync()
    {
        try
        {
            await base.InitializeInternalAsync();
            double wait = 2.5;
            for (int attempt = 0; attempt < Attempts && !await FetchAsync(); attempt++, wait *= 2)
            {
                _activated.TrySetResult();
                await Frame.DelayReal(wait);
            }
        }
        catch (Exception error)
        {
            Log.Exception(error, "the remote configuration");
        }
        _activated.TrySetResult();
    }

    private async Task<bool> FetchAsync()
    {
        if (!await RemoteConfigService.Current.FetchAsync())
            return false;
        _isUsable = true;
        PrefsUtils.Store.SetInt(FirebaseRemoteConfigVersionKey, RemoteConfigSettings.Instance.Version);
        OnConfigChanged?.Invoke();
        return true;
    }
}
