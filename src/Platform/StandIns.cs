// Lets a developer set the stand-ins without a build: "stand-ins.json" in the data folder, also while the game runs.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

/// <summary>Each object of the file sets those properties of a stand-in that are marked with <see cref="JsonPropertyAttribute"/>.</summary>
public sealed class StandIns
{
    // A new stand-in gets its line here and in the README.
    private static readonly Dictionary<string, Func<object>> s_byName = new()
    {
        ["network"] = static () => Connectivity.Current,
        ["ads"] = static () => AdNetwork.Current,
        ["signIn"] = static () => CloudAuthentication.Current,
        ["gameServices"] = static () => GameServices.Current,
        ["leaderboards"] = static () => CloudLeaderboards.Current,
        ["store"] = static () => TestStore.Current,
        ["reports"] = static () => EventLog.Current,
        ["attribution"] = static () => Attribution.Current,
        ["push"] = static () => PushMessaging.Current,
        ["phone"] = static () => Phone.Current,
    };

    private readonly string _path = Path.Combine(DataFolder.Path, "stand-ins.json");

    // What each stand-in was like before the file changed it.
    private readonly Dictionary<object, string> _before = [];

    private StandIns()
    {
    }

    /// <summary>Takes the file before it returns, and again within a second of each change.</summary>
    public static void Follow() => new StandIns().FollowAsync().Forget("the settings of the stand-ins");

    private async Task FollowAsync()
    {
        while (true)
        {
            DateTime version = File.GetLastWriteTimeUtc(_path);
            Apply();
            while (File.GetLastWriteTimeUtc(_path) == version)
                await Frame.DelayReal(1);
        }
    }

    private void Apply()
    {
        foreach ((object standIn, string before) in _before)
            JsonConvert.PopulateObject(before, standIn);
        if (!File.Exists(_path))
            return;
        try
        {
            foreach (JProperty section in JObject.Parse(File.ReadAllText(_path)).Properties())
                Set(section);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning($"\"{_path}\" is not taken to its end: {error.Message}");
        }
    }

    private void Set(JProperty section)
    {
        if (!s_byName.TryGetValue(section.Name, out Func<object>? find))
            throw new JsonException($"\"{section.Name}\" is none of {string.Join(", ", s_byName.Keys)}.");
        object standIn = find();
        _before.TryAdd(standIn, JsonConvert.SerializeObject(standIn));
        JsonConvert.PopulateObject(section.Value.ToString(Formatting.None), standIn, new JsonSerializerSettings { MissingMemberHandling = MissingMemberHandling.Error });
    }
}
