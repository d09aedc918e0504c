// The cities that the player unlocks by levelling up.
using Orvel.App.Models;

namespace Orvel.App.Cities;

public enum CityState { Unlocked = 0, NextToUnlock = 1, Locked = 2 }

/// <summary>City indexes are positions in <see cref="Cities"/>; -1 means that there are no cities.</summary>
public interface ICityService
{
    /// <summary>Sorted by the player level that unlocks them.</summary>
    IReadOnlyList<CityModel> Cities { get; }

    /// <summary>Index of the last city unlocked at the player's current level.</summary>
    int UnlockedIndex { get; }

    int SelectedIndex { get; }
    CityModel? SelectedCity { get; }
    bool IsFinalCityUnlocked { get; }

    /// <summary>True if the player has unlocked a city that hasn't been announced to them yet.</summary>
    bool HasPendingUnlock { get; }

    int FirstPendingUnlockIndex { get; }
    CityModel? Get(int index);
    CityState GetState(int index);

    /// <summary>The player's progress towards unlocking a city, from 0 to 1.</summary>
    float GetRevealProgress(int index);

    /// <summary>Returns false and changes nothing if the city is locked.</summary>
    bool SelectCity(int index);

    /// <summary>Remembers that the player has seen all cities unlocked so far.</summary>
    void MarkUnlocksShown();
}
