// Zanthel's tutorials: start the run, pick a lane, and choose the run's length and its risk.
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui.Selection;

namespace Orvel.Games.Ladder.Zanthel;

/// <summary>
/// Attaches the four tutorials to the control group's object and builds the pictures for two of
/// them. The board and risk tutorials compare cards, which Card makes from the menu's models for
/// one pairing of board and risk.
/// </summary>
internal static class ZanthelTutorials
{
    public static void Add(ZanthelControlGroup group, ZanthelMenu menu, SceneObject board)
    {
        // The casts throw if the group uses other kinds of selector.
        var boards = (BoardSelector)group.SelectionController.BoardSelector!;
        var risks = (RiskSelector)group.SelectionController.RiskSelector!;
        SceneObject[] lanes = [.. group.LaneButtons.Select(static lane => lane.Object)];
        // A click on any lane will do, but the pointer shows the first, so there must be at least
        // one lane button.
        var pick = new TutorialClickStep
        {
            ClickTargets = lanes,
            PointerTargets = [lanes[0]],
            HighlightTargets = [board],
            Description = "ZANTHEL.TUTORIAL.LANE",
        };
        // The Anim lambdas read the menu's selection when they are called, not when the tutorials
        // are added.
        group.Object
            .With(new ClickTutorial { ButtonToClick = group.Go.Object, HighlightObjects = [board], Description = "ZANTHEL.TUTORIAL.PLAY" })
            .With(new GenericStepTutorial { TutorialType = TutorialType.FirstStepTutorial, Steps = [pick] })
            .With(new ClassicBoardSelectionTutorial
            {
                Selector = boards,
                Machine = menu.Machine,
                Description = "ZANTHEL.TUTORIAL.BOARD",
                Anim = () => CrossFade.Compare(boards, index => Card(menu, index, menu.SelectedRiskIndex)).At(0, 300),
            })
            .With(new BaseRiskSelectionTutorial
            {
                Selector = risks,
                Machine = menu.Machine,
                Description = "ZANTHEL.TUTORIAL.RISK",
                Anim = () => CrossFade.Compare(risks, index => Card(menu, menu.SelectedBoardIndex, index)).At(0, 300),
            });
    }

    // Tutorial picture of a run's length and risk: boulders to dodge, and the highest multiplier.
    private static SceneObject Card(ZanthelMenu menu, int board, int risk)
    {
        List<ZanthelRiskModel> risks = menu.Boards[board].ModelsByRisk;
        // Boards may have fewer risks than asked for; the last one then stands in.
        List<ZanthelChanceItemModel> steps = risks[Math.Min(risk, risks.Count - 1)].ChanceItems;
        // Takes the best lane at each step and feeds its target into the next. Without steps the
        // result is 0.
        float best = steps.Aggregate(0f, static (current, step) => step.LaneOptions.Max(lane => ZanthelRules.Target(current, lane)));
        SceneObject well = Make.Well(700, 210).Top(0);
        // Spreads one boulder per step evenly around the centre: four steps give -240, -80, 80 and
        // 240. Higher risks draw larger boulders.
        for (int i = 0; i < steps.Count; i++)
            well.Add(Make.Drawing(Boulder.Picture, 0.38f + 0.11f * risk).At(640f / steps.Count * (i - (steps.Count - 1) / 2f), 0));
        return new SceneObject("Card") { Size = new Vector2(700, 296) }.With(
            well, Make.Text(Text("ZANTHEL.TUTORIAL.UP_TO", steps.Count, LaneButtonView.Format(best)), 48, weight: 800).Bottom(34));
    }
}
