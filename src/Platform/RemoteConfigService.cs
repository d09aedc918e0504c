// The remote configuration of this machine: the file "remote-config.json" in the player's data folder plays the cloud.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

/// <summary>One JSON object, by configuration key; a missing file holds nothing. A file that changes is noticed within a second.</summary>
public sealed class RemoteConfigService
{
    private readonly string _path = Path.Combine(DataFolder.Path, "remote-config.json");
    private DateTime _fetchedVersion;

    public static RemoteConfigService Current => Runtime.Get<RemoteConfigService>();

    /// <summary>The values of the last fetch that succeeded.</summary>
    public IReadOnlyDictionary<string, JToken> Values { get; private set; } = new Dictionary<string, JToken>();

    /// <summary>Reads the file. False, with a warning, when it can't be read.</summary>
    public async Task<bool> FetchAsync()
    {
        _fetchedVersion = File.GetLastWriteTimeUtc(_path);
        try
        {
            Values = await Frame.Run(Read);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning($"\"{_path}\" can't be read: {error.Message}");
            return false;
        }
    }

    /// <summary>Ends when the file is another one than at the last fetch.</summary>
    public async Task WaitForChange(CancellationToken token)
    {
        while (File.GetLastWriteTimeUtc(_path) == _fetchedVersion)
            await Frame.DelayReal(1, token);
    }

    private Dictionary<string, JToken> Read()
    {
        if (!File.Exists(_path))
            return [];
        using var reader = new JsonTextReader(File.OpenText(_path)) { DateParseHandling = DateParseHandling.None };
        return JObject.Load(reader).Properties().ToDictionary(member => member.Name, member => member.Value);
    }
}
