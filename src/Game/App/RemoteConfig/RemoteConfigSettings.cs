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

    /// <summary>The defaults of an app: what all apps share, and over it what the app has for itself.</summary>
    public static Dictionary<string, JToken> ReadDefaults(OrvelApp app)
    {
        Dictionary<string, JToken> values = Read("Common");
        if (File.Exists(PathOf(app.ToString())))
        {
            foreach ((string key, JToken value) in Read(app.ToString()))
                values[key] = value;
        }
        return values;
    }

    private static string PathOf(string name) => Path.Combine(AppContext.BaseDirectory, "Assets", "Config", name + ".json");

    private static Dictionary<string, JToken> Read(string name)
    {
        using var reader = new JsonTextReader(File.OpenText(PathOf(name))) { DateParseHandling = DateParseHandling.None };
        return JObject.Load(reader).Properties().ToDictionary(member => member.Name, member => member.Value);
    }
}
