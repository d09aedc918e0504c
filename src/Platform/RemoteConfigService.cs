// Simulates the remote configuration service with the file "remote-config.json".
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

public enum LastFetchStatus { Pending, Success, Failure }

/// <summary>If "remote-config.json" is damaged when the game starts, the last valid copy is used.</summary>
public sealed class RemoteConfigService
{
    private Dictionary<string, JToken>? _fetched;
    private DateTime _fetchedVersion, _fetchedAt;
    private string? _lastWarning;

    public static RemoteConfigService Current => Runtime.Get<RemoteConfigService>();

    public string FilePath { get; } = Path.Combine(DataFolder.Path, "remote-config.json");

    /// <summary>The settings in use, as of the last <see cref="ActivateAsync"/>.</summary>
    public IReadOnlyDictionary<string, JToken> AllValues { get; private set; } = new Dictionary<string, JToken>();

    public LastFetchStatus LastFetchStatus { get; private set; }

    /// <summary>Time at which "remote-config.json" was last changed; a new time means a new version of the configuration.</summary>
    public DateTime Version => File.GetLastWriteTimeUtc(FilePath);

    private string KeptPath => FilePath + ".fetched";

    /// <summary>Reads "remote-config.json" instead of a download, unless it is unchanged and was read recently.</summary>
    public async Task FetchAsync(TimeSpan cacheExpiration)
    {
        if (LastFetchStatus == LastFetchStatus.Success && Version == _fetchedVersion && Time.UtcNow - _fetchedAt < cacheExpiration)
            return;
        _fetchedVersion = Version;
        _fetchedAt = Time.UtcNow;
        Dictionary<string, JToken>? values = await Frame.Run(ReadAndKeep);
        LastFetchStatus = values != null ? LastFetchStatus.Success : LastFetchStatus.Failure;
        _fetched = values ?? _fetched;
    }

    /// <summary>Makes the settings from the last <see cref="FetchAsync"/> available in <see cref="AllValues"/>.</summary>
    public async Task ActivateAsync()
    {
        if (LastFetchStatus == LastFetchStatus.Pending)
            await FetchAsync(TimeSpan.Zero);
        AllValues = _fetched ??= await Frame.Run(() => Read(KeptPath) ?? []);
    }

    /// <summary>Waits until "remote-config.json" has changed since the known time, and returns the time of that change.</summary>
    public async Task<DateTime> WaitForChange(DateTime known, CancellationToken token)
    {
        while (Version == known)
            await Frame.DelayReal(1, token);
        return Version;
    }

    private Dictionary<string, JToken>? Read(string path)
    {
        if (!File.Exists(path))
            return [];
        try
        {
            using var reader = new JsonTextReader(File.OpenText(path)) { DateParseHandling = DateParseHandling.None };
            return JObject.Load(reader).Properties().ToDictionary(member => member.Name, member => member.Value);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            string warning = $"\"{path}\" can't be read: {error.Message}";
            if (warning != _lastWarning)
                Log.Warning(warning);
            _lastWarning = warning;
            return null;
        }
    }

    private Dictionary<string, JToken>? ReadAndKeep()
    {
        if (Read(FilePath) is not { } values)
            return null;
        _lastWarning = null;
        try
        {
            if (values.Count == 0)
                File.Delete(KeptPath);
            else
                File.WriteAllText(KeptPath, JsonConvert.SerializeObject(values));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"\"{KeptPath}\" can't be written: {error.Message}");
        }
        return values;
    }
}
