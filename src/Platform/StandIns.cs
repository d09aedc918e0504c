/*
 * Polls a JSON file's write time and, at the start and after each change, rebuilds the simulated
 * services' settings from it. Each pass first puts back the saved originals, then handles the file
 * section by section: the section's name picks a live service, whose current settings are saved
 * once before the section's values overwrite them. Follow starts this loop without waiting for it.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

/// <summary>Applies a developer's settings in "stand-ins.json" to the simulated services, such as the store.</summary>
public sealed class StandIns
{
    // The simulated services by their name in "stand-ins.json"; add each new one here and in the README.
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

    // The services' original settings, restored when "stand-ins.json" no longer changes them.
    private readonly Dictionary<object, string> _originals = [];

    private StandIns()
    {
    }

    /// <summary>Applies "stand-ins.json" now, and within a second of each change.</summary>
    public static void Follow() => new StandIns().FollowAsync().Forget("the settings of the stand-ins");

    private async Task FollowAsync()
    {
        while (true)
        {
            // Read before applying, so that an edit made meanwhile still differs from this time
            // and triggers another pass. A missing file gives a fixed time, so creating or
            // deleting it counts as a change too.
            DateTime version = File.GetLastWriteTimeUtc(_path);
            Apply();
            while (File.GetLastWriteTimeUtc(_path) == version)
                await Frame.DelayReal(1);
        }
    }

    private void Apply()
    {
        // Without this, a setting removed from the file would keep its last value: an AnswerTime
        // changed from 0.1 to 5 returns to 0.1 here.
        foreach ((object standIn, string original) in _originals)
            JsonConvert.PopulateObject(original, standIn);
        if (!File.Exists(_path))
            return;
        try
        {
            // Invalid JSON fails before any section is applied, but a bad section leaves the
            // earlier ones in force.
            foreach (JProperty section in JObject.Parse(File.ReadAllText(_path)).Properties())
                Set(section);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warning($"\"{_path}\" has an error, and the rest of it is ignored: {error.Message}");
        }
    }

    private void Set(JProperty section)
    {
        if (!s_byName.TryGetValue(section.Name, out Func<object>? find))
            throw new JsonException($"There is no service \"{section.Name}\", only {string.Join(", ", s_byName.Keys)}.");
        object standIn = find();
        // TryAdd keeps the first snapshot, so later passes can't replace it with changed values.
        _originals.TryAdd(standIn, JsonConvert.SerializeObject(standIn));
        // Makes a misspelled setting throw a JsonException, which Apply logs, instead of being
        // skipped silently.
        var settings = new JsonSerializerSettings { MissingMemberHandling = MissingMemberHandling.Error };
        JsonConvert.PopulateObject(section.Value.ToString(Formatting.None), standIn, settings);
    }
}
