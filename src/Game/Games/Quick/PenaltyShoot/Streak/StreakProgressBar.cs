// The streak bar above the goal, where goals in a row earn gems and boosters.
using Orvel.App.Models;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>Counts shots only while it is shown. During a booster, the menu hides it.</summary>
public sealed class StreakProgressBar : DynamicProgressBar
{
    private const float TrackWidth = 680;

    private StreakBarModel _model = new();
    private StreakStep[] _steps = [];
    private int _completedStepCount;

    public required SceneObject ItemContainer { get; init; }
    public required Label Caption { get; init; }

    /// <summary>Index of the last step reached, or -1 for none.</summary>
    public int CurrentStep { get; private set; } = -1;

    /// <summary>True while the bar fills up to a step where a popup offers the player a booster.</summary>
    public bool IsAboutToOffer { get; private set; }

    private bool IsConfigured => _model is { Enabled: true, Steps.Count: > 0 };
    private float FillProgress => CurrentStep <= 0 ? 0 : (float)CurrentStep / (_steps.Length - 1);

    public static SceneObject Build()
    {
        SceneObject steps = new SceneObject("Steps") { Size = new Vector2(TrackWidth, 0) }.At(0, 12);
        return Make.Box(PenaltyArt.Scoreboard, TrackWidth + 130, 132, "Streak").With(
            Make.Progress(0, TrackWidth, 24, Look.Green).At(0, 12).Out(out ProgressBar fill),
            Make.Text("", 26, PenaltyArt.Pale, align: Align.Left).Left(34, -44).Out(out Label caption),
            steps).With(new StreakProgressBar { Fill = fill, ItemContainer = steps, Caption = caption });
    }

    public void Setup(StreakBarModel model)
    {
        if (model != _model)
            BuildSteps(model);
        UpdateVisibility(true);
        // Clamp the saved streak, because a new configuration may have made the bar shorter.
        CurrentStep = Math.Min(Account.LastStreak, _steps.Length - 1);
        SetProgress(FillProgress, animated: false);
        UpdateStepStates();
    }

    public void UpdateVisibility(bool isActive) => Object.Active = isActive && IsConfigured;

    /// <summary>Saves a miss as soon as it's decided, so quitting early can't rescue the streak.</summary>
    public void StoreMiss()
    {
        if (IsActive && _model.IsStreak)
            Store(-1);
    }

    protected override void OnActivated() => ListenWhileActive<StreakUpdateEvent>(update => UpdateStreak(update.IsSuccess));

    private static void Store(int step) => new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastStreak, step).Raise();

    private void BuildSteps(StreakBarModel model)
    {
        _model = model;
        Caption.Text = Text(model.IsStreak ? "PENALTY_SHOOT.STREAK" : "PENALTY_SHOOT.GOALS");
        foreach (StreakStep step in _steps)
            step.Object.Destroy();
        float gaps = Math.Max(1, model.Steps.Count - 1);
        // Hide the caption if one of the first steps has a label, because they would overlap.
        Caption.Object.Active = !model.Steps.Where((_, i) => i / gaps < 0.4f).Any(static step => step.Type != StreakRewardType.Step);
        _steps = [.. model.Steps.Select((step, i) => ItemContainer.Add(StreakStep.Build(i + 1, step).Pin(i / gaps, 0.5f)).Require<StreakStep>())];
    }

    private void UpdateStreak(bool isSuccess)
    {
        bool isAtEnd = CurrentStep >= _steps.Length - 1;
        bool isBroken = !isSuccess && _model.IsStreak;
        if (isAtEnd)
            _completedStepCount++;
        else if (isSuccess)
            CurrentStep++;
        else if (!isBroken)
            return;
        if (isBroken || _completedStepCount >= _model.CompletionResetCount)
        {
            CurrentStep = isSuccess ? 0 : -1;
            _completedStepCount = 0;
        }

        Store(CurrentStep);
        StreakStep? reached = _steps.ElementAtOrDefault(CurrentStep);
        // Pay together with storing the step, before the animation: quitting then can't lose the gems.
        reached?.Pay();
        AnimateStepProgress(reached).Forget("the streak bar");
    }

    private async Task AnimateStepProgress(StreakStep? reached)
    {
        IsAboutToOffer = reached is { Data.Type: StreakRewardType.Popup };
        await SetProgressAsync(FillProgress, animated: CurrentStep > 1);
        IsAboutToOffer = false;
        UpdateStepStates();
        if (reached is { IsActive: true })
            reached.ApplyResult(CurrentStep);
    }

    private void UpdateStepStates()
    {
        for (int i = 0; i < _steps.Length; i++)
        {
            _steps[i].State = i.CompareTo(CurrentStep) switch
            {
                < 0 => ProgressState.Passed,
                0 => ProgressState.Current,
                _ => ProgressState.NotPassed,
            };
        }
    }
}
