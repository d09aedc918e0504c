// Tutorial of the first bets: bet on any horse, then add one more chip.
using Orvel.App.Models;
using Orvel.Tutorial;

namespace Orvel.Games.Table.HorseRace;

internal sealed class HabriseBetTutorial : BaseTutorial
{
    private static readonly Vector2 s_pointerOffset = new(60, -60), s_descriptionOffset = new(100, 350);

    public HabriseBetTutorial() => TutorialType = TutorialType.HabriseBet;

    public required CarRaceMainMenu Menu { get; init; }

    protected override IEnumerable<ITutorialAction> Build()
    {
        SceneObject[] buttons = [.. Menu.BetButtons.Select(static button => button.Object).Where(static button => button.Active)];
        ApplyHighlight(buttons);
        // The hand swipes only along the first row, so that it doesn't cover the text below the cards.
        SceneObject last = buttons[Math.Min(RaceBet.Columns, buttons.Length) - 1];
        ShowPointer(buttons[0], new SwipeArgs(0, Vector2.Distance(buttons[0].WorldRect.Center, last.WorldRect.Center), s_pointerOffset));
        SetDescriptionWithPosition(Text("CAR_RACE.TUTORIAL.BET"), ScreenAnchorPreset.MiddleLeft, s_descriptionOffset);
        yield return new WaitForConditionAction(() => Menu.ControlGroup.IsPlayButtonReady);
        SetDescriptionWithPosition(Text("CAR_RACE.TUTORIAL.MORE"), ScreenAnchorPreset.MiddleLeft, s_descriptionOffset);
        yield return new WaitForAnyTargetClickAction(buttons, autoHighlight: false, autoClearHighlight: false);
    }
}
