// Remote configuration values, with the shipped ones as a fallback.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.App.Models;
using Orvel.Platform;

namespace Orvel.App.RemoteConfig;

public sealed class RemoteConfigFirebase : RemoteConfigEmbedded
{
    public const string FirebaseRemoteConfigVersionKey = "firebase_remote_config_version";

    private const int Attempts = 3;
    private const int MaxLoggedLength = 100;

    // Seconds before the first retry; the delay doubles after each attempt.
    private const double FirstRetryDelay = 2.5;

    private readonly TaskCompletionSource<bool> _activated = new();
    private bool _isUsable;

    /// <summary>Completes after loading the last session's remote configuration, with false if that can't be used.</summary>
    public override Task<bool> Activated => _activated.Task;

    public override Provider Provider => Provider.Firebase;

    private static RemoteConfigService Service => RemoteConfigService.Current;

    /// <summary>Converts a remote value, and throws if the <paramref name="check"/> function (by default ModelCheck) rejects it.</summary>
    public static T ConvertAndCheck<T>(JToken remote, T defaultVal = default!, Action<T>? check = null)
    {
        T value = ConvertTo(remote, defaultVal);
        if (check != null)
            check(value);
        // Any positive number is valid: a huge interval, for example, means "never".
        else if (value is not (null or long and > 0))
            ModelCheck.Run(value);
        return value;
    }

    /// <summary>If the remote value is unreadable or invalid, logs that and returns the shipped value.</summary>
    public override T GetConfigValue<T>(string key, T defaultVal, Action<T>? check = null)
    {
        if (!_isUsable || Service.AllValues.GetValueOrDefault(key) is not { Type: not JTokenType.Null } remote)
            return base.GetConfigValue(key, defaultVal);
        try
        {
            return ConvertAndCheck(remote, defaultVal, check);
        }
        catch (Exception error) when (error is not NotSupportedException)
        {
            string value = remote.ToString(Formatting.None);
            string shown = value[..Math.Min(value.Length, MaxLoggedLength)];
            SkyraMainThreadDispatcher.Enqueue(() =>
                Log.Error($"the remote value of \"{key}\" is left out. \"{Service.FilePath}\" says {shown}: {error.Message}"));
        }
        return base.GetConfigValue(key, defaultVal);
    }

    public override async Task<bool> ForceFetchAsync()
    {
        await Activated;
        return await FetchAsync(TimeSpan.Zero);
    }

    protected override async Task InitializeInternalAsync()
    {
        SkyraMainThreadDispatcher.Instance.Touch();
        try
        {
            await base.InitializeInternalAsync();
            // If the stored values were fetched for another configuration version, ignore them and fetch new ones at once.
            bool forceUpdate = PrefsUtils.Store.GetInt(FirebaseRemoteConfigVersionKey, Settings.Version) != Settings.Version;
            _activated.SetResult(!forceUpdate && await TryActivateAsync());
            TimeSpan cacheExpiration = TimeSpan.FromMilliseconds(forceUpdate ? 0 : Settings.CacheExpiration);
            for (int attempt = 0; attempt < Attempts && !await FetchAsync(cacheExpiration); attempt++)
                await Frame.DelayReal(FirstRetryDelay * (1 << attempt));
        }
        catch (Exception error)
        {
            LogException(error, "loading the remote configuration");
            _activated.TrySetResult(false);
        }
    }

    // Logs on the main thread, where the log's listeners expect to be called.
    private static void LogException(Exception error, string context) => SkyraMainThreadDispatcher.Enqueue(() => Log.Exception(error, context));

    private async Task<bool> TryActivateAsync()
    {
        try
        {
            await Service.ActivateAsync();
            UseService();
            return true;
        }
        catch (Exception error)
        {
            LogException(error, "loading the remote configuration of the last session");
            return false;
        }
    }

    // Fetches new values, and returns false if the caller should try again later.
    private async Task<bool> FetchAsync(TimeSpan cacheExpiration)
    {
        try
        {
            await Service.FetchAsync(cacheExpiration);
            await Service.ActivateAsync();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
        if (Service.LastFetchStatus != LastFetchStatus.Success)
            return false;
        PrefsUtils.Store.SetInt(FirebaseRemoteConfigVersionKey, Settings.Version);
        UseService();
        return true;
    }

    private void UseService()
    {
        _isUsable = true;
        OnConfigChanged?.Invoke();
    }
}
