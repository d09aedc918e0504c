// Pictures for the tutorials: the current and the suggested board or risk.
using Orvel.Tutorial;
using Orvel.Ui.Selection;

namespace Orvel.Games.Plinko;

internal static class PlinkoPreviews
{
    /// <summary>
    /// Area in which the pegs are laid out. The picture is 40 units larger both ways, which leaves
    /// a margin of 20 on each side for pegs at the rim.
    /// </summary>
    private static readonly Vector2 s_pegs = new(400, 250);

    public static SceneObject Boards(PlinkoMainMenu menu, BoardSelector selector)
    {
        List<PlinkoBoardModel> boards = ((PlinkoModel)GameConfigs.Instance.MachineModel!).BoardModels;
        // The index that the selector supplies picks from the same list as the model's boards, and
        // the risk is read whenever the lambda runs, so the best win follows the menu's current
        // risk.
        return CrossFade.Compare(selector, index => Board(boards[index], menu.SelectedRiskIndex)).At(0, 20);
    }

    public static SceneObject Risks(PlinkoMainMenu menu, RiskSelector selector) =>
        CrossFade.Compare(selector, index => Risk(menu, index)).At(0, -110);

    private static SceneObject Board(PlinkoBoardModel board, int risk)
    {
        Picture pegs = Picture.From(s_pegs.X + 40, s_pegs.Y + 40, (canvas, width, height) =>
        {
            // Pegs shrink as rows are added so that they don't run into each other: 16 rows give
            // about 10.6 units, while 7 rows or fewer stay at the cap of 24.
            float size = Math.Min(24, 170f / board.RowCount);
            canvas.Scale(width / (s_pegs.X + 40));
            for (int row = 0; row < board.RowCount; row++)
            {
                foreach ((Vector2 position, _) in PegBoardUtils.GetRow(row, board.RowCount, s_pegs))
                {
                    // Undoes the translation after each peg. Without it the offsets would add up
                    // from peg to peg.
                    using var _ = new SKAutoCanvasRestore(canvas);
                    // Positions are relative to the middle of the area with y upwards, hence the
                    // minus sign. Half the peg's size is taken off because it is painted from its
                    // corner.
                    canvas.Translate(20 + (s_pegs.X - size) / 2 + position.X, 20 + (s_pegs.Y - size) / 2 - position.Y);
                    PlinkoArt.Peg.Paint(canvas, size, size);
                }
            }
        });
        return new SceneObject("Board") { Size = new Vector2(500, 410) }.With(
            Make.Well(500, 324).Top(0).With(new SceneObject("Pegs") { Size = pegs.Size, Components = { new Image(pegs) } }),
            BestWinText(Text("PLINKO.TUTORIAL.BOARD", board.RowCount), board, risk));
    }

    private static SceneObject Risk(PlinkoMainMenu menu, int risk)
    {
        PlinkoBoardModel board = menu.CurrentBoardModel;
        SceneObject well = Make.Well(600, 130).Top(0);
        List<float>? thresholds = board.SlotColorThresholds?.ElementAtOrDefault(risk);
        // Five multipliers, from the middle of the board to its edge.
        for (int i = 0; i < 5; i++)
        {
            // Integer steps from the middle slot to the last: 17 slots give indices 8, 10, 12, 14
            // and 16, and 13 slots give 6, 7, 9, 10 and 12.
            float multiplier = board.ChanceItems[(board.ChanceItems.Count - 1) * (4 + i) / 8].SlotModels![risk].Multiplier;
            // Without thresholds the colour simply climbs from 0 to 1 in quarters. With them, the
            // added half aims at the middle of the multiplier's colour band.
            float worth = thresholds == null ? i / 4f : (SlotController.FindBand(multiplier, thresholds) + 0.5f) / Look.Tiles.Length;
            well.Add(Make.Tile(NumberUtils.ToMultiplier(multiplier), worth, 104, 76).At(114 * (i - 2), 0));
        }
        return new SceneObject("Risk") { Size = new Vector2(600, 216) }.With(well, BestWinText(menu.NameOfRisk(risk), board, risk));
    }

    private static SceneObject BestWinText(string name, PlinkoBoardModel board, int risk)
    {
        string best = NumberUtils.ToMultiplier(board.ChanceItems.Max(slot => slot.SlotModels![risk].Multiplier));
        return Make.Text(Text("PLINKO.TUTORIAL.UP_TO", name, best), 48, weight: 800).Bottom(34);
    }
}
