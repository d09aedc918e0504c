// The two boosters while they run: a keeper in the ice, and a golden ball.
using Orvel.Play.Chance;

namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>On from its event until its time is over or the screen is left. Its banner drains meanwhile.</summary>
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

    protected override void OnUpdate() => WaitForPlayer(_time);

    // First in line, so that it still hears its own end.
    protected override void OnActivated() => WhenDeactivated(() =>
    {
        if (IsOn)
            RaiseEnd();
    });
}

/// <summary>Every shot scores, but for that into the frozen gloves.</summary>
public sealed class FreezeController(PenaltyGoalkeeperAnimator goalkeeperAnimator, SceneObject banner) : TimedBoosterController(banner)
{
    /// <summary>The targets behind the gloves.</summary>
    public IReadOnlyList<int> ExceptionShootPointIds { get; init; } = [5];

    public bool IsException(int shootPointId) => ExceptionShootPointIds.Contains(shootPointId);

    public bool ResolveIsGoal(ShootPoint point) => !IsException(point.Id);

    public ShootPoint SelectShootPoint(List<ShootPoint> activePoints) =>
        EnumerableUtils.PickRandom(activePoints.Exists(ResolveIsGoal) ? activePoints.Where(ResolveIsGoal) : activePoints);

    protected override void RaiseEnd() => new FreezeStateChangedEvent(false).Raise();

    protected override void OnActivated()
    {
        base.OnActivated();
        // Before the screen, which asks whether it is on.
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

/// <summary>Targets pay their golden multipliers.</summary>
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
