// Tutorials of Scratch: scratching the first card, and choosing a larger card or a higher risk.
using Orvel.Tutorial;
using Orvel.Ui.Controls;
using Orvel.Ui.Layout;
using Orvel.Ui.Selection;

namespace Orvel.Games.Quick.Scratch;

internal static class ScratchTutorials
{
    public static void Add(GameControlGroup group, ScratchMachine machine)
    {
        var boards = (BoardSelector)group.SelectionController.BoardSelector!;
        group.Object
            .With(new ScratchPlayTutorial(machine))
            .With(new ClassicBoardSelectionTutorial
            {
                Selector = boards,
                Machine = machine,
                Description = "SCRATCH.TUTORIAL.BOARD",
                Anim = () => Preview(boards, machine),
            })
            .With(new BaseRiskSelectionTutorial
            {
                Selector = (RiskSelector)group.SelectionController.RiskSelector!,
                Machine = machine,
                Description = "SCRATCH.TUTORIAL.RISK",
            });
    }

    // Shows the foils of the different kinds of cards in turn, in the place of the real card's foil.
    private static SceneObject Preview(BoardSelector boards, ScratchMachine machine)
    {
        return CrossFade.Compare(boards, Sample).At(0, TicketFace.FoilY);

        SceneObject Sample(int board)
        {
            (int rows, int columns, _) = RectTransformUtils.CalculateBestDivision(int.Parse(boards.DescriptionOf(board)));
            return Make.Drawing(TicketDesign.For(machine.CurrentCard?.Ticket.SkinKey).Cover(rows, columns), 0.8f);
        }
    }
}

/// <summary>Shows no pointing hand, unlike other tutorials, because the scratch card already shows an animated hand.</summary>
internal sealed class ScratchPlayTutorial(ScratchMachine machine) : BaseTutorial
{
    protected override IEnumerable<ITutorialAction> Build()
    {
        yield return new WaitForConditionAction(() => machine.TutorialHandObject != null);
        ApplyHighlight(machine.Object);
        string description = Text("SCRATCH.TUTORIAL.PLAY", machine.CurrentCard!.Ticket.Kind.WinningItemCount);
        SetDescriptionWithPosition(description, ScreenAnchorPreset.LowerCenter, new Vector2(0, 250));
        yield return new WaitForEventAction<ScratchCardCompletedEvent>(static completed => completed.ProgressedAny);
    }
}
