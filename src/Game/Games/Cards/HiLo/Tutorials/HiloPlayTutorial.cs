// Tutorial of the first round: press PLAY, guess "higher", then "lower".
using Orvel.Tutorial;

namespace Orvel.Games.Cards.HiLo;

internal sealed class HiloPlayTutorial(HiloMachine machine, HiloGameControlGroup group) : ClickTutorial
{
    private const int ThreeOfClubs = 28, QueenOfHearts = 11, FiveOfHearts = 4;

    public override void StopTutorial()
    {
        machine.PreferredCardIds = [];
        base.StopTutorial();
    }

    protected override IEnumerable<ITutorialAction> Build()
    {
        // Start on a three, because the tutorial tells the player to guess "higher".
        machine.ResetMachine(ThreeOfClubs);
        ApplyHighlight(HighlightObjects);
        yield return new WaitForConditionAction(() => machine.CurrentBetModel != null);
        foreach (ITutorialAction action in base.Build())
            yield return action;

        (float Pause, GuessButton Button, string Text, int NextCardId)[] guesses =
        [
            (0.3f, group.High, "HILO.TUTORIAL_HIGHER_OR_SAME", QueenOfHearts),
            (1, group.Low, "HILO.TUTORIAL_LOWER_OR_SAME", FiveOfHearts),
        ];
        foreach ((float pause, GuessButton button, string text, int nextCardId) in guesses)
        {
            HideDescription();
            yield return new WaitForSecondsAction(pause);
            yield return new WaitForConditionAction(() => group.CanGuess || !machine.IsRunning);
            // Stop if the round is over or never started, because the guess buttons are disabled then.
            if (!machine.IsRunning)
                yield break;
            machine.PreferredCardIds = [nextCardId];
            SetDescriptionWithPosition(Text(text), ScreenAnchorPreset.LowerCenter, new Vector2(0, 300));
            yield return new WaitForClickAction(button.Object, pointerArgs: PointerArgs.Hand);
            machine.PreferredCardIds = [];
        }
    }
}
