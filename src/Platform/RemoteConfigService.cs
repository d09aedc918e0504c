// The remote configuration of this machine: the file "remote-config.json" in the player's data folder plays the cloud.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

public enum LastFetchStatus { Pending, Success, Failure }

/// <summary>
/// One JSON object, by configuration key; a missing file holds nothing. A copy of the last good one is kept, as a phone keeps what it
/// has fetched: it answers when the game starts on a broken file.
/// </summary>
public sealed class RemoteConfigService
{
    private Dictionary<string, JToken>? _fetched;
    private DateTime _fetchedVersion, _fetchedAt;
    private string? _lastWarning;

    public static RemoteConfigService Current => Runtime.Get<RemoteConfigService>();

    public string FilePath { get; } = Path.Combine(DataFolder.Path, "remote-config.json");

    /// <summary>The values of the last activation.</summary>
    public IReadOnlyDictionary<string, JToken> AllValues { get; private set; } = new Dictionary<string, JToken>();

    public LastFetchStatus LastFetchStatus { get; private set; }

    /// <summary>When the file was last written.</summary>
    public DateTime Version => File.GetLastWriteTimeUtc(FilePath);

    private string KeptPath => FilePath + ".fetched";

    /// <summary>Reads the file, unless the last fetch got this very one less long ago. One that can't be read gives a warning, however often it is tried.</summary>
    public async Task FetchAsync(TimeSpan cacheExpiration)
    {
        if (LastFetchStatus == LastFetchStatus.Success && Version == _fetchedVersion && Time.UtcNow - _fetchedAt < cacheExpiration)
            return;
        (_fetchedVersion, _fetchedAt) = (Version, Time.UtcNow);
        Dictionary<string, JToken>? values = await Frame.Run(ReadAndKeep);
        LastFetchStatus = values != null ? LastFetchStatus.Success : LastFetchStatus.Failure;
        _fetched = values ?? _fetched;
    }

    /// <summary>Puts the newest values to use. The file is at hand, so the first call already has what it holds now.</summary>
    public async Task ActivateAsync()
    {
        if (LastFetchStatus == LastFetchStatus.Pending)
            await FetchAsync(TimeSpan.Zero);
        AllValues = _fetched ??= await Frame.Run(() => Read(KeptPath) ?? []);
    }

    /// <summary>Ends within a second of a change. Each who waits says which version he knows: another may have fetched a newer one.</summary>
    public async Task<DateTime> WaitForOther(DateTime known, CancellationToken token)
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
