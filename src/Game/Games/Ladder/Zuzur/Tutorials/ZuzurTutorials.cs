// Tutorials of Zuzur: the first round, opening a stone, more mines and a larger board.
using Orvel.App.Models;
using Orvel.Games.Common.Cells;
using Orvel.Tutorial;
using Orvel.Ui.Controls;
using Orvel.Ui.Layout;
using Orvel.Ui.Selection;

namespace Orvel.Games.Ladder.Zuzur;

internal static class ZuzurTutorials
{
    private const float PreviewSide = 540;

    public static void Add(MineGameControlGroup group, MineMenu menu)
    {
        // Needs a finished control panel whose selectors have exactly these kinds, or the casts
        // throw. ZuzurGame therefore builds the panel before it calls Add.
        var boards = (BoardSelector)group.SelectionController.BoardSelector!;
        var risks = (RiskSelector)group.SelectionController.RiskSelector!;
        // Each Anim is a function, so its previews use the choices selected when it runs, not
        // those at startup. The tutorial on mines varies the board and keeps the size; the one on
        // size does the reverse.
        group.Object
            .With(new ClickTutorial
            {
                ButtonToClick = group.Object.Child("Play"),
                HighlightObjects = [menu.Machine.Object],
                Description = "ZUZUR.TUTORIAL.PLAY",
            })
            .With(new MineFirstStepTutorial(menu.Machine))
            .With(new ClassicBoardSelectionTutorial
            {
                Selector = boards,
                Machine = menu.Machine,
                Description = "ZUZUR.TUTORIAL.MINES",
                Anim = () => CrossFade.Compare(boards, index => Preview(menu.Risks[menu.SelectedRiskIndex], index)).At(0, -70),
            })
            .With(new BaseRiskSelectionTutorial
            {
                Selector = risks,
                Machine = menu.Machine,
                Description = "ZUZUR.TUTORIAL.SIZE",
                Anim = () => CrossFade.Compare(risks, index => Preview(menu.Risks[index], menu.SelectedBoardIndex)).At(0, -70),
            });
    }

    // A small board with all gems and mines uncovered, and the highest multiplier below.
    private static SceneObject Preview(MineRiskModel risk, int boardIndex)
    {
        // Sizes can offer different numbers of boards, so a selected index may be too high for
        // this one: index 4 among 3 boards becomes 2, the last.
        MineBoard board = risk.Boards[Math.Min(boardIndex, risk.Boards.Count - 1)];
        var grid = new GridLayout { Columns = RectTransformUtils.CalculateBestDivision(risk.CellCount).Columns, Spacing = new Vector2(4) };
        SceneObject wall = new SceneObject("Wall") { Size = new Vector2(PreviewSide) }.With(grid);
        // Comes before the loop, because the icons take their width from the grid's cell size.
        grid.FitCells(wall, risk.CellCount, keepSquare: true);
        for (int i = 0; i < risk.CellCount; i++)
        {
            // Spreads exactly MineCount mines evenly, without chance, so a preview looks the same
            // each time. With 9 cells and 2 mines, (i + 2) * 2 % 9 is below 2 only for i = 3,
            // giving 1, and i = 7, giving 0. This relies on fewer mines than cells, which
            // MineRiskModel checks.
            bool isMine = (i + 2) * board.MineCount % risk.CellCount < board.MineCount;
            wall.Add(ZuzurArt.Part(isMine ? "socket-dark" : "socket").With(Make.Icon(isMine ? "Zuzur/mine" : "gem", 0.75f * grid.CellSize.X)));
        }
        string prize = Text("ZUZUR.TUTORIAL.TOP_PRIZE", NumberUtils.ToMultiplier(board.ChanceModel.Multipliers.Max()));
        SceneObject label = Make.Text(prize, 54, Look.Bright, weight: 800, outline: 4);
        return new SceneObject("Board") { Size = new Vector2(PreviewSide, PreviewSide + 76) }
            .With(wall.Top(0), label.Pin(0.5f, 0, 0, 28));
    }
}

/// <summary>
/// Build is an iterator, so it picks its stone when the tutorial's actions are first requested, not
/// when the tutorial is created.
/// </summary>
internal sealed class MineFirstStepTutorial : BaseTutorial
{
    private readonly MineMachine _machine;

    public MineFirstStepTutorial(MineMachine machine) => (_machine, TutorialType) = (machine, TutorialType.FirstStepTutorial);

    protected override IEnumerable<ITutorialAction> Build()
    {
        List<Cell> cells = _machine.ActiveCells;
        // Prefers a stone already known to hide a gem, so that the first tap succeeds. If none has
        // that result, it takes the middle of the list, index 12 of 25; an empty list would throw.
        Cell target = cells.Find(static cell => cell.CellResult == Cell.Result.Gem) ?? cells[cells.Count / 2];
        // Highlight the stone to tap, because the pointing hand also covers a neighbour.
        ApplyHighlight(target.Object);
        SetDescriptionWithPosition(Text("ZUZUR.TUTORIAL.FIRST_STEP"), ScreenAnchorPreset.LowerCenter, new Vector2(0, 400));
        ShowPointer(target.Object, PointerArgs.Hand);
        // Also ends when the round stops, or the tutorial would wait for a stone that can no
        // longer be opened.
        yield return new WaitForConditionAction(() => target.IsRevealed || !_machine.IsRunning);
    }
}
