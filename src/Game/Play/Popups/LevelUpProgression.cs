// Progress towards the next reward for levelling up: a city or a character's skin.
using Orvel.App.Cities;
using Orvel.App.Models;

namespace Orvel.Play.Popups;

/// <summary>Progress towards the next city or skin, whose picture fills up.</summary>
public sealed class LevelUpProgressionData
{
    private LevelUpProgressionData(float from, float to, bool isCompleted, bool showPercent) =>
        (From, To, IsCompleted, ShowPercent) = (Math.Clamp(from, 0, 1), Math.Clamp(to, 0, 1), isCompleted, showPercent);

    public Picture? Icon { get; private init; }
    public Picture? Shadow { get; private init; }

    /// <summary>Picture key, if the next reward is a city; a character's skin has an <see cref="Icon"/> instead.</summary>
    public string? RemoteAssetKey { get; private init; }

    public float From { get; }
    public float To { get; }
    public bool IsCompleted { get; }
    public bool ShowPercent { get; }

    public static LevelUpProgressionData FromSprites(Picture? icon, Picture? shadow, float from, float to, bool isCompleted, bool showPercent) =>
        new(from, to, isCompleted, showPercent) { Icon = icon, Shadow = shadow };

    public static LevelUpProgressionData FromRemoteAsset(string key, float from, float to, bool isCompleted, bool showPercent) =>
        new(from, to, isCompleted, showPercent) { RemoteAssetKey = key };
}

public interface ILevelUpProgression
{
    /// <summary>Returns these levels' progress towards the next city or skin; null if all are unlocked.</summary>
    LevelUpProgressionData? Prepare(int gainedLevels);

    /// <summary>True if a video can double the progress towards the next city or skin.</summary>
    bool CanApplyRewarded { get; }

    LevelUpProgressionData? ApplyRewarded();
}

/// <summary>Progress towards the next city on the map.</summary>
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
        return LevelUpProgressionData.FromRemoteAsset(cities.Cities[index].RemoteAssetKey, Math.Min(start, end), end, isCompleted, showPercent: false);
    }

    private float ProgressAt(int index, int level)
    {
        if (index < 1)
            return 0;
        int from = cities!.Cities[index - 1].UnlockLevel, levels = cities.Cities[index].UnlockLevel - from;
        return levels < 1 ? 0 : Math.Clamp((level - from) / (float)levels, 0, 1);
    }
}

/// <summary>Progress towards the next skin of the player's character.</summary>
public sealed class SkinLevelUpProgression(SkinProgressionModel model, AccountViewModel account, ICharacterService characters) : ILevelUpProgression
{
    private int _gainedLevels;
    private bool _isActive;

    private int ActiveSkinId => Math.Max(0, account.SkinProgressionActiveSkinId);

    public bool CanApplyRewarded => _isActive && FindNext(ActiveSkinId) is { } next && characters.GetCharacterData(next.SkinId) != null;

    /// <summary>Adds the gained levels to the skin's progress and saves it, before the popup shows it.</summary>
    public LevelUpProgressionData? Prepare(int gainedLevels)
    {
        _gainedLevels = gainedLevels;
        LevelUpProgressionData? data = gainedLevels > 0 && model.Enabled && model.GetSkinById(ActiveSkinId) != null ? Apply() : null;
        _isActive = data != null;
        return data;
    }

    public LevelUpProgressionData? ApplyRewarded() => CanApplyRewarded ? Apply() : null;

    private SkinProgressionItemModel? FindNext(int skinId) => model.GetSkinById(skinId + 1);

    private LevelUpProgressionData? Apply()
    {
        int skin = ActiveSkinId;
        float before = account.SkinProgressionProgress;
        if (FindNext(skin) is not { } next)
            return null;
        if (characters.GetCharacterData(next.SkinId) is not { } character)
        {
            Log.Error($"Character data could not be found for skin id {next.SkinId}.");
            return null;
        }
        (int reached, float progress) = SkinProgressionCalculator.Calculate(model, skin, before, _gainedLevels);
        bool isCompleted = reached != skin;
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.SkinProgressionActiveSkinId, reached).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.SkinProgressionProgress, progress).Raise();
        if (isCompleted)
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.SelectedCharacterIndex, reached).Raise();
        return LevelUpProgressionData.FromSprites(
            character.SkinProgressIcon, character.SkinProgressIcon,
            before, isCompleted ? 1 : progress,
            isCompleted, showPercent: true);
    }
}

public readonly record struct SkinProgressionCalculationResult(int ActiveSkinId, float Progress);

/// <summary>Calculates the progress towards the next skin: each level on the way there adds the same share.</summary>
public static class SkinProgressionCalculator
{
    // Full progress, slightly below 1 because seven steps of 1/7 can add up to less.
    private const float Whole = 0.9999f;

    public static SkinProgressionCalculationResult Calculate(SkinProgressionModel model, int activeSkinId, float currentProgress, int gainedLevelCount)
    {
        if (model.GetSkinById(activeSkinId) is not { } skin)
            return new(activeSkinId, currentProgress);
        float progress = currentProgress;
        for (int level = 0; level < gainedLevelCount && model.GetSkinById(skin.SkinId + 1) is { } next; level++)
        {
            progress += 1f / Math.Max(1, next.TargetUnlockLevel - skin.TargetUnlockLevel);
            if (progress < Whole)
                continue;
            skin = next;
            progress = Math.Max(0, progress - 1);
        }
        return new(skin.SkinId, model.GetSkinById(skin.SkinId + 1) == null ? 0 : progress);
    }
}
