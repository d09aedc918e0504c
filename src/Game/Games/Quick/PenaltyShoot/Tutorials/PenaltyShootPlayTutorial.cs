// Tutorial of the first two shots: one by tapping a target, one with the play button.
using Orvel.Tutorial;

namespace Orvel.Games.Quick.PenaltyShoot;

internal sealed class PenaltyShootPlayTutorial(PenaltyShootMachine machine) : ClickTutorial
{
    private Tween? _pulse;

    public override void StopTutorial()
    {
        base.StopTutorial();
        StopPulse();
        machine.SetTargetsTappable(!machine.IsRunning);
    }

    protected override IEnumerable<ITutorialAction> Build()
    {
        ApplyHighlight(machine.Object);
        SetDescriptionWithPosition(Text("PENALTY_SHOOT.PLAY_TUTORIAL.SHOOT_POINT"), ScreenAnchorPreset.LowerCenter, new Vector2(0, 300));
        // Make the targets blink, so that the player notices them.
        _pulse = new Sequence().Interval(0.5f).Append(machine.ShootPointsGroup.FadeTo(0.5f, 0.25f)).Loops(-1, LoopMode.Yoyo);
        // Poll the machine, because not every tap starts a shot and interrupted shots raise no event.
        yield return new WaitForConditionAction(() => machine.IsRunning);

        StopPulse();
        Service.BackgroundFadeOut(immediate: true);
        ClearAllHighlights();
        HideDescription();
        yield return new WaitForConditionAction(() => !machine.IsRunning);

        Service.BackgroundFadeIn(253);
        machine.SetTargetsTappable(false);
        foreach (ITutorialAction action in base.Build())
            yield return action;
    }

    private void StopPulse()
    {
        _pulse?.Kill();
        _pulse = null;
        machine.ShootPointsGroup.Alpha = 1;
    }
}
