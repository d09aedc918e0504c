// The two boosters of Penalty Shoot while they are active: the frozen goalkeeper and the golden ball.
using Orvel.Play.Chance;

namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>A booster that runs for a limited time, with a banner that shows the time left.</summary>
public abstract class TimedBoosterController(SceneObject banner) : OrvelBehaviour
{
    private Tween? _time;

    public bool IsOn { get; private set; }

    protected abstract void RaiseEnd();

    protected void Switch(bool isOn, float seconds)
    {
        banner.Active = IsOn = isOn;
        _time?.Kill();
        if (!isOn)
            return;
        ProgressBar fill = banner.Find<ProgressBar>()!;
        _time = Tween.Value(1f, 0f, seconds, left => fill.Value = left).Ease(Ease.Linear).For(this).Done(RaiseEnd);
        banner.ScaleTo(1, 0.25f).From(new Vector2(0.5f)).Ease(Ease.OutBack);
    }

    protected override void OnUpdate() => PauseWhileAway(_time);

    // Ends the booster when the player leaves the screen. Call this before listening for that end, or it would be missed.
    protected override void OnActivated() => WhenDeactivated(() =>
    {
        if (IsOn)
            RaiseEnd();
    });
}

/// <summary>While the goalkeeper is frozen, every shot scores, except at targets covered by the goalkeeper's gloves.</summary>
public sealed class FreezeController(PenaltyGoalkeeperAnimator goalkeeperAnimator, SceneObject banner) : TimedBoosterController(banner)
{
    /// <summary>Ids of the targets where every shot is saved, because the frozen goalkeeper's gloves cover them.</summary>
    public IReadOnlyList<int> ExceptionShootPointIds { get; init; } = [5];

    public bool IsException(int shootPointId) => ExceptionShootPointIds.Contains(shootPointId);

    public bool ResolveIsGoal(ShootPoint point) => !IsException(point.Id);

    public ShootPoint SelectShootPoint(List<ShootPoint> activePoints) =>
        EnumerableUtils.PickRandom(activePoints.Exists(ResolveIsGoal) ? activePoints.Where(ResolveIsGoal) : activePoints);

    protected override void RaiseEnd() => new FreezeStateChangedEvent(false).Raise();

    protected override void OnActivated()
    {
        base.OnActivated();
        // Update IsOn before the menu handles the same event, because the menu reads IsOn.
        ListenWhileActive<FreezeStateChangedEvent>(OnFreezeStateChanged, first: true);
    }

    private void OnFreezeStateChanged(FreezeStateChangedEvent change)
    {
        float seconds = Configs.FreezeModel.DurationMs / 1000f;
        Switch(change.IsActive, seconds);
        goalkeeperAnimator.SetFrozen(IsOn, seconds);
        if (IsOn)
            Sounds.Play(PenaltySounds.Freeze);
    }
}

/// <summary>During this booster, goals pay the targets' higher golden multipliers.</summary>
public sealed class GoldenGoalController(ButtonFace playButton, SceneObject banner) : TimedBoosterController(banner)
{
    protected override void RaiseEnd() => new GoldenGoalStateChangedEvent(false).Raise();

    protected override void OnActivated()
    {
        base.OnActivated();
        ListenWhileActive<GoldenGoalStateChangedEvent>(OnGoldenGoalStateChanged, first: true);
    }

    private void OnGoldenGoalStateChanged(GoldenGoalStateChangedEvent change)
    {
        Switch(change.IsActive, Configs.GoldenGoalModel.DurationMs / 1000f);
        playButton.Look = IsOn ? Look.Gold : Look.Green;
        if (IsOn)
            Sounds.Play(PenaltySounds.Golden);
    }
}
