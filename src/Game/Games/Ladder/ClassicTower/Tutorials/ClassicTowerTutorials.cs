// Tutorials of Classic Tower: the first round, a taller tower and a higher risk.
using Orvel.App.Models;
using Orvel.Games.Common.Cells;
using Orvel.Tutorial;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Ladder.ClassicTower;

internal static class ClassicTowerTutorials
{
    public static void Add(MineGameControlGroup group, ClassicTowerMenu menu)
    {
        var towers = (BoardSelector)group.SelectionController.BoardSelector!;
        var risks = (RiskSelector)group.SelectionController.RiskSelector!;
        group.Object
            .With(new ClassicTowerPlayTutorial(menu.Machine.Object, group.Object.Child("Play")!))
            .With(new ClassicTowerFirstStepTutorial(menu))
            .With(new ClassicBoardSelectionTutorial
            {
                Selector = towers,
                Machine = menu.Machine,
                Description = "CLASSIC_TOWER.TUTORIAL.FLOORS",
                Anim = () => CrossFade.Compare(towers, index => Preview(menu.Boards[index], menu.SelectedRiskIndex)),
            })
            .With(new BaseRiskSelectionTutorial
            {
                Selector = risks,
                Machine = menu.Machine,
                Description = "CLASSIC_TOWER.TUTORIAL.RISK",
                Anim = () => CrossFade.Compare(risks, index => Preview(menu.Machine.BoardModel, index, mostRows: 2)),
            });
    }

    // A small tower with open doors, and its highest multiplier below.
    private static SceneObject Preview(ClassicTowerBoardModel board, int riskIndex, int mostRows = int.MaxValue)
    {
        ClassicTowerRiskModel risk = board.Risks[Math.Min(riskIndex, board.Risks.Count - 1)];
        string[] rows = [.. Enumerable.Range(0, Math.Min(mostRows, board.RowCount)).Select(DoorsOfRow)];
        string prize = Text("CLASSIC_TOWER.TUTORIAL.TOP_PRIZE", NumberUtils.ToMultiplier(risk.ChanceModel.GetMultiplierByRevealCount(board.RowCount)));
        return new SceneObject("Tower") { Size = new Vector2(520, 660) }.With(
            Make.Drawing(KeepArt.Miniature(rows, 520, 584)).Top(0),
            Make.Text(prize, 54, Look.Bright, weight: 800, outline: 4).Pin(0.5f, 0, 0, 28));

        // Shift the dragons by two doors in each row, so they don't line up in columns.
        string DoorsOfRow(int row) => string.Concat(
            Enumerable.Range(2 * row, board.ColumnCount).Select(door => door % board.ColumnCount < risk.MineCountByRow ? 'd' : 'g'));
    }
}

/// <summary>Teaches the play button, and ignores taps on the tower, which would start a round too.</summary>
internal sealed class ClassicTowerPlayTutorial(SceneObject tower, SceneObject play) : BaseTutorial
{
    protected override IEnumerable<ITutorialAction> Build()
    {
        ApplyHighlight(tower, clickable: false);
        SetDescription(Text("CLASSIC_TOWER.TUTORIAL.PLAY"));
        yield return new WaitForClickAction(play, pointerArgs: PointerArgs.Hand);
    }
}

/// <summary>Shows the player where to tap on the first few floors.</summary>
internal sealed class ClassicTowerFirstStepTutorial : BaseTutorial
{
    private readonly ClassicTowerMenu _menu;

    public ClassicTowerFirstStepTutorial(ClassicTowerMenu menu)
    {
        _menu = menu;
        TutorialType = TutorialType.FirstStepTutorial;
    }

    protected override IEnumerable<ITutorialAction> Build()
    {
        ClassicTowerMachine machine = _menu.Machine;
        for (int step = 0; step < _menu.FirstStepTutorialCount && machine.RemainingGems > 0; step++)
        {
            yield return new WaitForConditionAction(() => machine.PlayableCellCount > 0);
            // The player can tap faster than the tutorial, so the round may already be over.
            if (!machine.IsRunning)
                yield break;
            int row = machine.GemReveals;
            List<Cell> doors = machine.PlayableCells;
            ApplyHighlight(machine.Object);
            SetDescriptionWithPosition(Text("CLASSIC_TOWER.FIRST_STEP"), ScreenAnchorPreset.LowerCenter, new Vector2(0, 400));
            ShowPointer(doors[doors.Count / 2].Button.Object, PointerArgs.Hand);
            yield return new WaitForConditionAction(() => machine.PlayableCellCount == 0);
            ClearPointer();
            yield return new WaitForConditionAction(() => machine.GemReveals > row || !machine.IsRunning);
        }
    }
}
