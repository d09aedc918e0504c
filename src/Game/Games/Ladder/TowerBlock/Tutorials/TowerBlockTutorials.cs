// Tutorials of Tower Block: the first drop, taking the win, a taller tower and a higher risk.
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui.Selection;

namespace Orvel.Games.Ladder.TowerBlock;

internal static class TowerBlockTutorials
{
    /// <summary>
    /// The `Anim` callbacks read the menu's selection when they run, not now, so the pictures match
    /// what the player has chosen by then.
    /// </summary>
    public static void Add(LadderControlGroup group, TowerBlockMainMenu menu)
    {
        // The casts throw here, while the screen is built, if the group uses other kinds of
        // selector.
        var boards = (BoardSelector)group.SelectionController.BoardSelector!;
        var risks = (RiskSelector)group.SelectionController.RiskSelector!;
        TowerBlockMachine machine = menu.Machine;
        group.Object
            .With(new ClickTutorial { ButtonToClick = group.Go.Object, HighlightObjects = [machine.Object], Description = "TB.TUTORIAL.PLAY" })
            .With(new CollectTutorial
            {
                TutorialType = TutorialType.Collect,
                ButtonToClick = group.Take.Object,
                HighlightObjects = [machine.Object],
                Description = "TB.TUTORIAL.TAKE",
            })
            .With(new ClassicBoardSelectionTutorial
            {
                Selector = boards,
                Machine = machine,
                Description = "TB.TUTORIAL.FLOORS",
                Anim = () => Compare(menu, BaseSelectionTutorial.OptionToTry(boards)!.Index, menu.SelectedRiskIndex),
            })
            .With(new BaseRiskSelectionTutorial
            {
                Selector = risks,
                Machine = machine,
                Description = "TB.TUTORIAL.RISK",
                Anim = () => Compare(menu, menu.SelectedBoardIndex, BaseSelectionTutorial.OptionToTry(risks)!.Index),
            });
    }

    private static SceneObject Compare(TowerBlockMainMenu menu, int board, int risk)
    {
        // Draw the chosen tower and the suggested one at the same scale, so the player can compare their heights.
        int floors = Math.Max(menu.CurrentModel.ChanceItems.Count, menu.GetMultipliers(board, risk).Count);
        // Keeps floors and roof within 400 units of the 440-unit well, counting the roof as 1.2
        // floors. Up to 5 floors use the full 0.4; 20 floors get 2.5 / 21.2, about 0.12, which
        // makes each floor about 19 units high.
        float scale = Math.Min(0.4f, 2.5f / (floors + 1.2f));
        return CrossFade.Build(
            Card(menu, menu.SelectedBoardIndex, menu.SelectedRiskIndex, scale),
            Card(menu, board, risk, scale),
            followsTap: true).At(0, 130);
    }

    // Builds a card with a small picture of a tower, for comparing two towers.
    private static SceneObject Card(TowerBlockMainMenu menu, int board, int risk, float scale)
    {
        // Must hold at least one floor, because the last multiplier is printed as the tower's top
        // prize.
        List<float> multipliers = menu.GetMultipliers(board, risk);
        float floorHeight = scale * TowerBlock.Height;
        SceneObject well = Make.Well(150, 440).Left(0);
        // Stacks the floors from the bottom, repeating seven pictures. The sine shifts each floor
        // by up to 6 units to either side, so the tower looks hand-stacked, and it gives the same
        // picture each time.
        for (int i = 0; i < multipliers.Count; i++)
            well.Add(Make.Drawing(TowerArt.Floor(i % 7), scale).Bottom(16 + i * floorHeight, 6 * MathF.Sin(2.2f * i)));
        // Sits one unit lower than another floor would, so it overlaps the top floor slightly and
        // leaves no gap.
        well.Add(TowerArt.Part("roof", scale).Bottom(15 + multipliers.Count * floorHeight));
        return new SceneObject("Tower") { Size = new Vector2(480, 440) }.With(
            well,
            Make.Text(Text("TB.TUTORIAL.TOWER", multipliers.Count), 56, weight: 800).At(85, 120),
            Make.Text(menu.NameOfRisk(risk), 44, Look.Quiet).At(85, 50),
            Make.Text(MultiplierItem.Format(multipliers[^1]), 76, Look.Bright, weight: 800, outline: 6).At(85, -80));
    }
}
