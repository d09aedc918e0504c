// Answers from the remote configuration, and from the defaults for every key that it doesn't hold.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.App.Models;
using Orvel.Platform;

namespace Orvel.App.RemoteConfig;

public sealed class RemoteConfigFirebase : RemoteConfigEmbedded
{
    public const string FirebaseRemoteConfigVersionKey = "firebase_remote_config_version";

    private const int Attempts = 3, MostShown = 100;
    private const double FirstWait = 2.5;

    private readonly TaskCompletionSource<bool> _activated = new();
    private bool _isUsable;

    /// <summary>True when the service's values are in use from the start.</summary>
    public override Task<bool> Activated => _activated.Task;

    public override Provider Provider => Provider.Firebase;

    private static RemoteConfigService Service => RemoteConfigService.Current;

    /// <summary>A remote value as the game takes it; throws when it can't be read or played.</summary>
    public static T Accept<T>(JToken remote, Action<T>? check = null)
    {
        T value = ConvertTo<T>(remote, default!) ?? throw new InvalidDataException("it holds nothing");
        if (check != null)
            check(value);
        // An amount that stands alone may be as large as it likes: the largest interval means "never".
        else if (value is not (long and > 0))
            ModelCheck.Run(value);
        return value;
    }

    /// <summary>A remote value that can't be read or played is logged, and the shipped one answers in its place.</summary>
    public override T GetConfigValue<T>(string key, T defaultVal, Action<T>? check = null)
    {
        if (!_isUsable || Service.AllValues.GetValueOrDefault(key) is not { Type: not JTokenType.Null } remote)
            return base.GetConfigValue(key, defaultVal);
        try
        {
            return Accept(remote, check);
        }
        catch (Exception error) when (error is not NotSupportedException)
        {
            // Whoever wrote the file looks for his mistake there, not in our code.
            string value = remote.ToString(Formatting.None), shown = value[..Math.Min(value.Length, MostShown)];
            SkyraMainThreadDispatcher.Enqueue(() => Log.Error($"the remote value of \"{key}\" is left out. \"{Service.FilePath}\" says {shown}: {error.Message}"));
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
            // What was fetched for another version of the configuration may not fit this one.
            bool forceUpdate = PrefsUtils.Store.GetInt(FirebaseRemoteConfigVersionKey, Settings.Version) != Settings.Version;
            _activated.SetResult(!forceUpdate && await TryActivateAsync());
            TimeSpan cacheExpiration = TimeSpan.FromMilliseconds(forceUpdate ? 0 : Settings.CacheExpiration);
            for (int attempt = 0; attempt < Attempts && !await FetchAsync(cacheExpiration); attempt++)
                await Frame.DelayReal(FirstWait * (1 << attempt));
        }
        catch (Exception error)
        {
            LogException(error, "the remote configuration");
            _activated.TrySetResult(false);
        }
    }

    // Values are asked for on any thread; those who listen to the log live on the main one.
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
            LogException(error, "the remote configuration of the last run");
            return false;
        }
    }

    // A service that can't be reached now may answer the next attempt.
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
