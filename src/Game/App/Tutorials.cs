// What the game screens ask of the tutorials: to start one, and to point at the next useful button when the player idles.
using Orvel.App.Models;
using Orvel.Platform;

namespace Orvel.App;

public interface ITutorialService
{
    bool IsTutorialActive { get; }
    ITutorial? CurrentTutorial { get; }

    /// <summary>True when the tutorial started now. While another one runs it may wait behind it.</summary>
    bool StartTutorial(TutorialSettings settings, bool enqueueIfBusy = true);

    /// <summary>Breaks it off: it doesn't count as taught.</summary>
    void StopTutorial(ITutorial tutorial);

    /// <summary>Takes the place of the one before, and begins to wait anew.</summary>
    void EnableClickAssist(BaseClickAssist provider);

    void DisableClickAssist();
}

/// <summary>The wish to start a tutorial.</summary>
public sealed record TutorialSettings(TutorialType Type)
{
    /// <summary>As dark as the screens ask for.</summary>
    public const int FullFade = 253;

    /// <summary>Looked at before it starts, also after waiting.</summary>
    public Func<bool>? Condition { get; init; }

    public bool UseFadeBg { get; init; } = true;

    /// <summary>How dark the background gets, from 0 to 255.</summary>
    public int FadeBgValue { get; init; } = 100;
}

public static class TutorialUtils
{
    private static List<TutorialType> Completed => GameManager.Instance.Account.TutorialProgression.CompletedTutorials;

    /// <summary>It was played to its end or closed, at this start or an earlier one.</summary>
    public static bool IsCompleted(TutorialType type) => Completed.Contains(type) || IsForAllGames(type) && PlayerFile.Store.GetInt(SharedKey(type)) == 1;

    public static void SetCompleted(TutorialType type)
    {
        if (IsCompleted(type))
            return;
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TutorialProgression, new TutorialProgression([.. Completed, type])).Raise();
        if (IsForAllGames(type))
            PlayerFile.Store.SetInt(SharedKey(type), 1);
    }

    /// <summary>Where the player's games tell each other that he knows it.</summary>
    public static string SharedKey(TutorialType type) => $"{PlayerDataKeys.TutorialProgression}{(int)type}";

    /// <summary>Starts a tutorial now or not at all.</summary>
    public static bool TryShowTutorial(ITutorialService service, TutorialType type, Func<bool>? condition = null) =>
        service.StartTutorial(new TutorialSettings(type) { Condition = condition, FadeBgValue = TutorialSettings.FullFade }, enqueueIfBusy: false);

    /// <summary>The configured tutorials that start by themselves, in their order.</summary>
    public static List<TutorialType> GetActiveAutoShowTutorials(TutorialsConfig? config) =>
        [.. (config?.TutorialsData ?? []).Where(static one => one.Enabled && one.AutoShow).Select(static one => one.TutorialType)];

    // Boards and risks are chosen in the same way everywhere.
    private static bool IsForAllGames(TutorialType type) => type is TutorialType.BoardSelection or TutorialType.RiskSelection;
}

/// <summary>One tutorial on its way through its steps, as those see it who hear of it.</summary>
public interface ITutorial
{
    TutorialType TutorialType { get; }

    /// <summary>How many of its actions have begun.</summary>
    int CurrentBuildStep { get; }

    /// <summary>It starts once in a run of the program, unless its game takes this back.</summary>
    bool IsPlayedInSession { get; set; }

    /// <summary>The player asked for the reward at its end.</summary>
    bool IsRewardedRequested { get; }

    /// <summary>False when it was closed before its end.</summary>
    bool IsCompleted { get; }
}

public readonly record struct TutorialStartedEvent(ITutorial Tutorial) : IEvent { public string EventName => EventNames.TutorialStarted; }

/// <summary>A tutorial was finished or closed.</summary>
public readonly record struct TutorialCompletedEvent(ITutorial Tutorial) : IEvent { public string EventName => EventNames.TutorialCompleted; }
