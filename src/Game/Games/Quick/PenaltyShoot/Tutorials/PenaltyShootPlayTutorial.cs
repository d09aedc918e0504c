// The first two shots: one at a target of the player's choice, watched in full light, and one with the play button.
using Orvel.Tutorial;

namespace Orvel.Games.Quick.PenaltyShoot;

internal sealed class PenaltyShootPlayTutorial(PenaltyShootMachine machine) : ClickTutorial
{
    private Tween? _pulse;

    public override void StopTutorial()
    {
        base.StopTutorial();
        StopPulse();
        machine.OfferTargets(!machine.IsRunning);
    }

    protected override IEnumerable<ITutorialAction> Build()
    {
        ApplyHighlight(machine.Object);
        SetDescriptionWithPosition(Text("PENALTY_SHOOT.PLAY_TUTORIAL.SHOOT_POINT"), ScreenAnchorPreset.LowerCenter, new Vector2(0, 300));
        // They rest in full light between two blinks.
        _pulse = new Sequence().Interval(0.5f).Append(machine.ShootPointsGroup.FadeTo(0.5f, 0.25f)).Loops(-1, LoopMode.Yoyo);
        // It goes by the machine: a tap that is refused starts no shot, and one that is broken off has no finish.
        yield return new WaitForConditionAction(() => machine.IsRunning);

        StopPulse();
        Service.BackgroundFadeOut(immediate: true);
        ClearAllHighlights();
        HideDescription();
        yield return new WaitForConditionAction(() => !machine.IsRunning);

        Service.BackgroundFadeIn(253);
        machine.OfferTargets(false);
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
