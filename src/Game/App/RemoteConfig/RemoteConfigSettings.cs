// How this build treats its remote configuration, and the defaults that come with it.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Orvel.App.RemoteConfig;

[ScriptablePath("", "RemoteConfigSettings")]
public sealed class RemoteConfigSettings : ScriptableSingletonRuntime<RemoteConfigSettings>
{
    /// <summary>Milliseconds for which fetched values count as fresh.</summary>
    [JsonProperty("cacheExpiration")] public int CacheExpiration { get; set; } = 86_400_000;

    /// <summary>Raised when a build can't use values that were fetched for the one before.</summary>
    [JsonProperty("version")] public int Version { get; set; } = 1;

    /// <summary>The defaults of an app: the common ones, those that features bring, and over them its family's and its own.</summary>
    public static Dictionary<string, JToken> ReadDefaults(OrvelApp app)
    {
        string[] folders = [.. AssetFiles.FoldersWith("Config.json")];
        string own = Array.Find(folders, folder => IsOfGames(folder) && folder.EndsWith($"/{app}", StringComparison.Ordinal)) + "/";
        Dictionary<string, JToken> values = [];
        Read("Config/Common.json", values);
        foreach (string folder in folders.Where(folder => !IsOfGames(folder) || own.StartsWith(folder + "/", StringComparison.Ordinal)).OrderBy(IsOfGames))
            Read($"{folder}/Config.json", values);
        return values;
    }

    private static bool IsOfGames(string folder) => folder.StartsWith("Games/", StringComparison.Ordinal);

    private static void Read(string file, Dictionary<string, JToken> values)
    {
        using var reader = new JsonTextReader(File.OpenText(AssetFiles.PathOf(file))) { DateParseHandling = DateParseHandling.None };
        foreach (JProperty member in JObject.Load(reader).Properties())
            values[member.Name] = member.Value;
    }
}
