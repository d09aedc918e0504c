// Tutorials of Radivavi: starting a round, picking a cup, and choosing more cups or more balls.
using Orvel.App.Models;
using Orvel.Games.Common.Cells;
using Orvel.Tutorial;
using Orvel.Ui.Selection;

namespace Orvel.Games.Quick.Radivavi;

/// <summary>
/// Attaches the tutorials to the control panel's object and points them at the controls and cups
/// they explain. Add needs a finished panel, because it looks up the play button, the board
/// selector and the stepper at once. PickCupTutorial reads the cups only when its steps run.
/// </summary>
internal static class RadivaviTutorials
{
    public static void Add(ThimbleGameControlGroup group, ThimbleMachine machine) => group.Object
        .With(new ClickTutorial
        {
            ButtonToClick = group.Object.Child("Play"),
            HighlightObjects = [machine.Object],
            Description = "RADIVAVI.TUTORIAL.PLAY",
        })
        .With(new PickCupTutorial(machine))
        .With(new ClassicBoardSelectionTutorial
        {
            Selector = (BoardSelector)group.SelectionController.BoardSelector!,
            Machine = machine,
            Description = "RADIVAVI.TUTORIAL.CUPS",
        })
        .With(new RadivaviRiskPagingTutorial
        {
            ClickTarget = group.Pager.Stepper.More.Object,
            Machine = machine,
            Description = "RADIVAVI.TUTORIAL.BALLS",
        });
}

internal sealed class RadivaviRiskPagingTutorial : RiskPagingTutorial
{
    /// <summary>
    /// Paging changes the number of balls, so highlight them too; the cast holds because Add passes
    /// a ThimbleMachine.
    /// </summary>
    protected override IEnumerable<SceneObject> ExtraHighlights => ((ThimbleMachine)Machine).PreviewGemIcons;
}

internal sealed class PickCupTutorial : BaseTutorial
{
    private readonly ThimbleMachine _machine;

    public PickCupTutorial(ThimbleMachine machine) => (_machine, TutorialType) = (machine, TutorialType.FirstStepTutorial);

    protected override IEnumerable<ITutorialAction> Build()
    {
        List<Cell> cups = _machine.ActiveCells;
        ApplyHighlight(_machine.Object);
        SetDescription(Text("RADIVAVI.TUTORIAL.PICK"));
        // Points at the middle cup, or right of the middle in an even row: index 1 of 3, index 2
        // of 4.
        ShowPointer(cups[cups.Count / 2].Object, PointerArgs.Hand);
        // Waits for the machine's state, not for a click on the cup shown, so picking another cup
        // ends the step too.
        yield return new WaitForConditionAction(() => !_machine.IsWaitingForPick);
    }
}
