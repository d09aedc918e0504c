// The first round: play, guess higher, guess lower.
using Orvel.Tutorial;

namespace Orvel.Games.Cards.HiLo;

internal sealed class HiloPlayTutorial(HiloMachine machine, HiloGameControlGroup group) : ClickTutorial
{
    private const int ThreeOfClubs = 28, QueenOfHearts = 11, FiveOfHearts = 4;

    public override void StopTutorial()
    {
        machine.FavouredCardIds = [];
        base.StopTutorial();
    }

    protected override IEnumerable<ITutorialAction> Build()
    {
        // The host is about to say "higher" and then "lower", which has to be good advice.
        machine.ResetMachine(ThreeOfClubs);
        ApplyHighlight(HighlightObjects);
        yield return new WaitForConditionAction(() => machine.CurrentBetModel != null);
        foreach (ITutorialAction action in base.Build())
            yield return action;

        foreach ((float pause, GuessButton button, string text, int next) in new[] { (0.3f, group.High, "HILO.TUTORIAL_HIGHER_OR_SAME", QueenOfHearts), (1, group.Low, "HILO.TUTORIAL_LOWER_OR_SAME", FiveOfHearts) })
        {
            HideDescription();
            yield return new WaitForSecondsAction(pause);
            yield return new WaitForConditionAction(() => group.IsInGameEnabled || !machine.IsRunning);
            // A round that is over, or never began, has no button left to press.
            if (!machine.IsRunning)
                yield break;
            machine.FavouredCardIds = [next];
            SetDescriptionWithPosition(Text(text), ScreenAnchorPreset.LowerCenter, new Vector2(0, 300));
            yield return new WaitForClickAction(button.Object, pointerArgs: PointerArgs.Hand);
            machine.FavouredCardIds = [];
        }
    }
}
