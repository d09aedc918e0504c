// The longer goals towards which every new level is a step: the next city, the next skin.
using Orvel.App.Account;
using Orvel.App.Cities;
using Orvel.App.Models;

namespace Orvel.Play.Popups;

/// <summary>One step towards a goal, as the popup shows it: its picture fills from one share to another.</summary>
public sealed record LevelUpProgressionData(Picture? Icon, Picture? Shadow, bool IsCompleted, bool ShowPercent)
{
    private readonly float _from, _to;

    public required float From { get => _from; init => _from = Math.Clamp(value, 0, 1); }
    public required float To { get => _to; init => _to = Math.Clamp(value, 0, 1); }
}

public interface ILevelUpProgression
{
    /// <summary>What the gained levels do for the goal; null when there is none.</summary>
    LevelUpProgressionData? Prepare(int gainedLevels);

    /// <summary>A video may count the levels a second time.</summary>
    bool CanApplyRewarded { get; }

    LevelUpProgressionData? ApplyRewarded();
}

/// <summary>The way to the next city of the map.</summary>
public sealed class CityLevelUpProgression(ICityService? cities, AccountViewModel account) : ILevelUpProgression
{
    public bool CanApplyRewarded => false;

    public LevelUpProgressionData? ApplyRewarded() => null;

    public LevelUpProgressionData? Prepare(int gainedLevels)
    {
        if (cities is not { Cities.Count: > 0 } || cities is { HasPendingUnlock: false, IsFinalCityUnlocked: true })
            return null;
        bool isCompleted = cities.HasPendingUnlock;
        int index = isCompleted ? cities.UnlockedIndex : cities.UnlockedIndex + 1;
        float end = isCompleted ? 1 : cities.GetRevealProgress(index);
        float start = ProgressAt(index, account.Level - Math.Max(1, gainedLevels));
        Picture picture = Picture.Named(cities.Cities[index].RemoteAssetKey);
        return new LevelUpProgressionData(picture, picture, isCompleted, false) { From = Math.Min(start, end), To = end };
    }

    private float ProgressAt(int index, int level)
    {
        if (index < 1)
            return 0;
        int from = cities!.Cities[index - 1].UnlockLevel, levels = cities.Cities[index].UnlockLevel - from;
        return levels < 1 ? 0 : Math.Clamp((level - from) / (float)levels, 0, 1);
    }
}
