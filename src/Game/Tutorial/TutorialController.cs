// Runs the tutorials, and saves which ones were completed.
using Orvel.App.Models;

namespace Orvel.Tutorial;

public sealed partial class TutorialController : OrvelBehaviour, ITutorialService
{
    private static readonly TotalPlayCountPropertyValidator s_playCount = new();

    private static readonly Dictionary<TutorialType, ITutorialPropertyValidator> s_validators = new()
    {
        [TutorialType.BoardSelection] = s_playCount,
        [TutorialType.RiskSelection] = s_playCount,
        [TutorialType.PartialCollect] = s_playCount,
        [TutorialType.Collect] = s_playCount,
        [TutorialType.FreePlay] = s_playCount,
    };

    private readonly Dictionary<TutorialType, BaseTutorial> _tutorials = [];
    private readonly Dictionary<TutorialType, List<ITutorialAction>> _steps = [];
    private readonly Queue<TutorialSettings> _queue = new();
    private readonly ClickAssist _clickAssist;

    public BaseTutorial? CurrentTutorial { get; private set; }
    public new bool IsTutorialActive => CurrentTutorial != null;

    ITutorial? ITutorialService.CurrentTutorial => CurrentTutorial;

    /// <summary>Makes a tutorial available; of several tutorials of the same type, only the first is used.</summary>
    public void RegisterTutorial(BaseTutorial tutorial) => _tutorials.TryAdd(tutorial.TutorialType, tutorial);

    public void UnregisterTutorial(BaseTutorial tutorial)
    {
        if (_tutorials.GetValueOrDefault(tutorial.TutorialType) == tutorial)
            _tutorials.Remove(tutorial.TutorialType);
    }

    public bool StartTutorial(TutorialSettings settings, bool enqueueIfBusy = true)
    {
        TutorialData? entry = Configs.TutorialsConfig?.TutorialsData?.Find(data => data.TutorialType == settings.Type);
        if (entry is not { Enabled: true } || !_tutorials.TryGetValue(settings.Type, out BaseTutorial? tutorial))
            return false;
        if (!IsPlayable(entry) || settings.Condition?.Invoke() == false)
            return false;
        if (CurrentTutorial != null && CurrentTutorial.TutorialType != settings.Type && enqueueIfBusy)
            _queue.Enqueue(settings);
        if (CurrentTutorial != null || tutorial.IsPlayedInSession)
            return false;

        CurrentTutorial = tutorial;
        tutorial.IsPlayedInSession = true;
        OpenOverlay(tutorial, settings, entry.CanShowCloseButton);
        // Report the start first: a tutorial without steps ends during the call of StartTutorial, and reports its end there.
        new TutorialStartedEvent(tutorial).Raise();
        if (CurrentTutorial == tutorial)
            tutorial.StartTutorial(new TutorialContext(tutorial, this));
        return true;
    }

    public void StopTutorial(ITutorial tutorial)
    {
        if (CurrentTutorial is not { } running || running != tutorial)
            return;
        CurrentTutorial = null;
        // Close the overlay even if the game's own cleanup fails.
        Guard.Run(running.StopTutorial, $"stopping {running}");
        CloseOverlay();
    }

    /// <summary>Closes the tutorial and marks it as completed, after a tap on the close button or the Escape key.</summary>
    public void OnCloseButtonClicked()
    {
        if (CurrentTutorial != null)
            new TutorialCompletedEvent(CurrentTutorial).Raise();
    }

    public void RegisterStepSequence(TutorialStepSequence sequence) =>
        _steps[sequence.TutorialType] = [.. GetSteps(sequence.TutorialType).Union(sequence.Steps)];

    public void UnregisterStepSequence(TutorialStepSequence sequence) => _steps.GetValueOrDefault(sequence.TutorialType)?.RemoveAll(sequence.Steps.Contains);

    /// <summary>The steps that an open menu has added to this type of tutorial.</summary>
    public IReadOnlyList<ITutorialAction> GetSteps(TutorialType type) => [.. _steps.GetValueOrDefault(type) ?? []];

    public void EnableClickAssist(BaseClickAssist provider) => _clickAssist.Begin(provider);

    public void DisableClickAssist() => _clickAssist.Begin(null);

    /// <summary>Hides the current hint and restarts the wait for the next one.</summary>
    public void ResetClickAssist() => _clickAssist.Wait();

    /// <summary>Hides the current hint, and waits longer than usual before the next one.</summary>
    public void ConsumeAssist() => _clickAssist.Consume();

    protected override void OnCreated()
    {
        base.OnCreated();
        ServiceManager.Register<ITutorialService>(this);
        ServiceManager.Register(this);
    }

    protected override void OnActivated() => ListenWhileActive<TutorialCompletedEvent>(OnTutorialCompleted, first: true);

    protected override void OnLateUpdate()
    {
        if (CurrentTutorial is { IsAbandoned: true })
            StopTutorial(CurrentTutorial);
        UpdateOverlay();
    }

    private static bool IsPlayable(TutorialData entry)
    {
        if (TutorialUtils.IsCompleted(entry.TutorialType))
            return false;
        return entry.Properties == null
            || !s_validators.TryGetValue(entry.TutorialType, out ITutorialPropertyValidator? validator)
            || validator.Validate(entry.Properties);
    }

    private void OnTutorialCompleted(TutorialCompletedEvent completed)
    {
        StopTutorial(completed.Tutorial);
        TutorialUtils.SetCompleted(completed.Tutorial.TutorialType);
        Account.SaveData(isSync: false);
        if (_queue.TryDequeue(out TutorialSettings? next))
            StartTutorial(next);
    }
}
