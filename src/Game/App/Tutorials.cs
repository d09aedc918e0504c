// The interface through which game screens start tutorials, and turn on the hint for an idle player.
using Orvel.App.Models;
using Orvel.Platform;

namespace Orvel.App;

public interface ITutorialService
{
    bool IsTutorialActive { get; }
    ITutorial? CurrentTutorial { get; }

    /// <summary>Starts or queues a tutorial, and returns whether it has started.</summary>
    bool StartTutorial(TutorialSettings settings, bool enqueueIfBusy = true);

    /// <summary>Stops a tutorial without marking it as completed.</summary>
    void StopTutorial(ITutorial tutorial);

    /// <summary>Turns on hints for an idle player, at targets that the provider chooses.</summary>
    void EnableClickAssist(BaseClickAssist provider);

    void DisableClickAssist();
}

public sealed record TutorialSettings(TutorialType Type)
{
    /// <summary>Opacity of the dark overlay behind tutorials, from 0 to 255.</summary>
    public const int FullFade = 253;

    /// <summary>Returning false skips the tutorial, even if it already waits in the queue.</summary>
    public Func<bool>? Condition { get; init; }

    public bool UseFadeBg { get; init; } = true;

    /// <summary>Opacity of the dark overlay between the tutorial and the game, from 0 to 255.</summary>
    public int FadeBgValue { get; init; } = 100;
}

public static class TutorialUtils
{
    private static List<TutorialType> Completed => GameManager.Instance.Account.TutorialProgression.CompletedTutorials;

    /// <summary>True if the player has ever finished or closed the tutorial.</summary>
    public static bool IsCompleted(TutorialType type) => Completed.Contains(type) || IsForAllGames(type) && PlayerFile.Store.GetInt(SharedKey(type)) == 1;

    public static void SetCompleted(TutorialType type)
    {
        if (IsCompleted(type))
            return;
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TutorialProgression, new TutorialProgression([.. Completed, type])).Raise();
        if (IsForAllGames(type))
            PlayerFile.Store.SetInt(SharedKey(type), 1);
    }

    /// <summary>Key that marks a tutorial as completed in the file shared by all games.</summary>
    public static string SharedKey(TutorialType type) => $"{PlayerDataKeys.TutorialProgression}{(int)type}";

    /// <summary>Starts a tutorial if that's possible now, without queueing it.</summary>
    public static bool TryShowTutorial(ITutorialService service, TutorialType type, Func<bool>? condition = null) =>
        service.StartTutorial(new TutorialSettings(type) { Condition = condition, FadeBgValue = TutorialSettings.FullFade }, enqueueIfBusy: false);

    /// <summary>The configured tutorials that start automatically, in order.</summary>
    public static List<TutorialType> GetActiveAutoShowTutorials(TutorialsConfig? config) =>
        [.. (config?.TutorialsData ?? []).Where(static entry => entry.Enabled && entry.AutoShow).Select(static entry => entry.TutorialType)];

    // Boards and risk levels are selected the same way in all games, so one game's tutorial counts for all.
    private static bool IsForAllGames(TutorialType type) => type is TutorialType.BoardSelection or TutorialType.RiskSelection;
}

/// <summary>A tutorial that is running or has just ended, as passed to the tutorial events.</summary>
public interface ITutorial
{
    TutorialType TutorialType { get; }

    /// <summary>Number of the current step, from 1, among those that the tutorial's <c>Build</c> returns.</summary>
    int CurrentBuildStep { get; }

    /// <summary>Set when the tutorial starts, so that it runs only once per session.</summary>
    bool IsPlayedInSession { get; set; }

    /// <summary>True once the player has requested a rewarded video during the tutorial.</summary>
    bool IsRewardedRequested { get; }

    /// <summary>True if the player finished the tutorial, false if they closed it early.</summary>
    bool IsCompleted { get; }
}

public readonly record struct TutorialStartedEvent(ITutorial Tutorial) : IEvent { public string EventName => EventNames.TutorialStarted; }

/// <summary>Raised when a tutorial was finished or closed.</summary>
public readonly record struct TutorialCompletedEvent(ITutorial Tutorial) : IEvent { public string EventName => EventNames.TutorialCompleted; }
