// This build's settings for the remote configuration, and the values shipped with the game.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Orvel.App.RemoteConfig;

[ScriptablePath("", "RemoteConfigSettings")]
public sealed class RemoteConfigSettings : ScriptableSingletonRuntime<RemoteConfigSettings>
{
    /// <summary>Milliseconds for which fetched values count as up to date.</summary>
    [JsonProperty("cacheExpiration")] public int CacheExpiration { get; set; } = 86_400_000;

    /// <summary>Increase this if a new build can't use values that were fetched by the previous one.</summary>
    [JsonProperty("version")] public int Version { get; set; } = 1;

    /// <summary>Returns the values shipped for a game: those shared by all games, overridden by the game's own Config.json.</summary>
    public static Dictionary<string, JToken> ReadDefaults(OrvelApp app)
    {
        string[] folders = [.. AssetFiles.FoldersWith("Config.json")];
        string gameFolder = Array.Find(folders, folder => IsOfGames(folder) && folder.EndsWith($"/{app}", StringComparison.Ordinal)) + "/";
        Dictionary<string, JToken> values = [];
        Read("Config/Common.json", values);
        foreach (string folder in folders.Where(IsNeeded).OrderBy(IsOfGames))
            Read($"{folder}/Config.json", values);
        return values;

        bool IsNeeded(string folder) => !IsOfGames(folder) || gameFolder.StartsWith(folder + "/", StringComparison.Ordinal);
    }

    private static bool IsOfGames(string folder) => folder.StartsWith("Games/", StringComparison.Ordinal);

    private static void Read(string file, Dictionary<string, JToken> values)
    {
        using var reader = new JsonTextReader(File.OpenText(AssetFiles.PathOf(file))) { DateParseHandling = DateParseHandling.None };
        foreach (JProperty member in JObject.Load(reader).Properties())
            values[member.Name] = member.Value;
    }
}
