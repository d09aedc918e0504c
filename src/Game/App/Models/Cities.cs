// The cities the player travels through, each unlocked at a level.
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Orvel.App.Models;

public sealed class CityModel : JsonModel
{
    /// <summary>Name of the city's picture, which also identifies the city in saved accounts.</summary>
    public string RemoteAssetKey { get; set; } = "";

    public int UnlockLevel { get; set; }
    public string Name { get; set; } = "";

    /// <summary>The bets to choose from while the city is selected.</summary>
    public List<long> Bets { get; set; } = [];

    public override void Check()
    {
        if (Bets.Count > 0)
            RequireBets(Bets);
    }
}

public sealed class CityListModel : JsonModel
{
    private IReadOnlyList<CityModel>? _sorted;

    [JsonProperty("cities")] public List<CityModel> RawCities { get; set; } = [];

    /// <summary>Sorted by the player level that unlocks them.</summary>
    [JsonIgnore] public IReadOnlyList<CityModel> Cities => _sorted ??= [.. RawCities.OrderBy(static city => city.UnlockLevel)];

    [JsonIgnore] public int Count => Cities.Count;
    [JsonIgnore] public int LastIndex => Count - 1;

    public CityModel? Get(int index) => index >= 0 && index < Count ? Cities[index] : null;

    /// <summary>Index of the last city unlocked at this player level; 0 if only the first one is.</summary>
    public int GetHighestUnlockableIndex(int level)
    {
        int index = 1;
        while (index < Count && Cities[index].UnlockLevel <= level)
            index++;
        return index - 1;
    }

    public int IndexOf(string remoteAssetKey)
    {
        for (int i = 0; i < Count; i++)
        {
            if (Cities[i].RemoteAssetKey == remoteAssetKey)
                return i;
        }
        return -1;
    }

    // Drop empty entries here, because ModelCheck would refuse the whole list for one of them.
    [OnDeserialized]
    private void DropEmptyEntries(StreamingContext context) => RawCities.RemoveAll(static city => city == null);
}
