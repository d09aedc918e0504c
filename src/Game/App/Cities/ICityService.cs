// Where the player is on the way through the cities.
using Orvel.App.Models;

namespace Orvel.App.Cities;

public enum CityState { Unlocked = 0, NextToUnlock = 1, Locked = 2 }

/// <summary>Indexes follow <see cref="Cities"/>; without cities they are -1.</summary>
public interface ICityService
{
    /// <summary>In the order in which they open.</summary>
    IReadOnlyList<CityModel> Cities { get; }

    /// <summary>The last city that the player's level opens.</summary>
    int UnlockedIndex { get; }

    int SelectedIndex { get; }
    CityModel? SelectedCity { get; }
    bool IsFinalCityUnlocked { get; }

    /// <summary>A city was unlocked that the player hasn't been told of.</summary>
    bool HasPendingUnlock { get; }

    int FirstPendingUnlockIndex { get; }
    CityModel? Get(int index);
    CityState GetState(int index);

    /// <summary>How far the player is on the way to a city, from 0 to 1.</summary>
    float GetRevealProgress(int index);

    /// <summary>False, and nothing changes, when the city is locked.</summary>
    bool SelectCity(int index);

    /// <summary>The player has been told of every city that is open now.</summary>
    void MarkUnlocksShown();
}
