// What the game screens ask of the tutorials: to start one, and to point at the next useful button when the player idles.
using Orvel.App.Models;

namespace Orvel.App;

public interface ITutorialService
{
    bool IsTutorialActive { get; }

    /// <summary>True when the tutorial started now. While another one runs it may wait behind it.</summary>
    bool StartTutorial(TutorialSettings settings, bool enqueueIfBusy = true);

    void EnableClickAssist(object provider);

    void DisableClickAssist();
}

/// <summary>The wish to start a tutorial.</summary>
public sealed record TutorialSettings(TutorialType Type)
{
    /// <summary>The screen in which it plays.</summary>
    public SceneObject? Root { get; init; }

    /// <summary>Looked at before it starts, also after waiting.</summary>
    public Func<bool>? Condition { get; init; }

    public bool FadesBackground { get; init; } = true;

    /// <summary>How dark the background gets, from 0 to 255.</summary>
    public int FadeValue { get; init; } = 100;

    /// <summary>The highlighted part stands above the dark background.</summary>
    public bool ChangesParent { get; init; }
}

public static class TutorialUtils
{
    /// <summary>The configured tutorials that start by themselves, in their order.</summary>
    public static List<TutorialType> GetActiveAutoShowTutorials(TutorialsConfig? config) =>
        [.. (config?.TutorialsData ?? []).Where(static one => one.Enabled && one.AutoShow).Select(static one => one.TutorialType)];
}

/// <summary>One tutorial on its way through its steps, as those see it who hear of it.</summary>
public interface ITutorial
{
    TutorialType TutorialType { get; }
    int CurrentBuildStep { get; }

    /// <summary>The player asked for the reward at its end.</summary>
    bool IsRewardedRequested { get; }

    /// <summary>False when it was closed before its end.</summary>
    bool IsCompleted { get; }
}

public readonly record struct TutorialStartedEvent(ITutorial Tutorial) : IEvent { public string EventName => EventNames.TutorialStarted; }

/// <summary>A tutorial was finished or closed.</summary>
public readonly record struct TutorialCompletedEvent(ITutorial Tutorial) : IEvent { public string EventName => EventNames.TutorialCompleted; }
