// Tutorials of Forge: the first strike, selling the sword, more strikes and a rarer metal.
using Orvel.App.Models;
using Orvel.Games.Common.Roads;
using Orvel.Tutorial;
using Orvel.Ui.Selection;

namespace Orvel.Games.Ladder.Forge;

/// <summary>
/// Attaches four tutorials to the control group's object, each tied to the buttons or selector it
/// teaches. The two selection tutorials animate cards that compare options. BoardCard and RiskCard
/// both end in Card: one varies the board, the other the risk, and each takes the remaining choice
/// from the menu.
/// </summary>
internal static class ForgeTutorials
{
    public static void Add(LadderControlGroup group, ForgeMenu menu)
    {
        // These casts need selectors of these types; a selector of another type throws here,
        // before any tutorial is attached.
        var boards = (BoardSelector)group.SelectionController.BoardSelector!;
        var risks = (RiskSelector)group.SelectionController.RiskSelector!;
        SceneObject board = menu.Machine.Object;
        group.Object
            .With(new ClickTutorial { ButtonToClick = group.Go.Object, HighlightObjects = [board], Description = "FORGE.TUTORIAL.PLAY" })
            // Selling the sword and striking again are both good choices, so either button ends this tutorial.
            .With(new MultiButtonsClickTutorial
            {
                TutorialType = TutorialType.Collect,
                ShowsCurrentWin = true,
                ButtonsToClick = [group.Take.Object, group.Go.Object],
                HighlightObjects = [board],
                Description = "FORGE.TUTORIAL.COLLECT",
            })
            .With(new ClassicBoardSelectionTutorial
            {
                Selector = boards,
                Machine = menu.Machine,
                Description = "FORGE.TUTORIAL.BOARD",
                Anim = () => CrossFade.Compare(boards, index => BoardCard(menu, index)).At(0, -250),
            })
            .With(new BaseRiskSelectionTutorial
            {
                Selector = risks,
                Machine = menu.Machine,
                Description = "FORGE.TUTORIAL.RISK",
                Anim = () => CrossFade.Compare(risks, index => RiskCard(menu, index)).At(0, -250),
            });
    }

    /// <summary>
    /// The selected risk is read when a card is built, which happens inside Anim, so the card
    /// follows the selection at that time and not the one at the time of Add.
    /// </summary>
    private static SceneObject BoardCard(ForgeMenu menu, int board) =>
        Card(Text("FORGE.TUTORIAL.STRIKES", menu.BoardOptionDescriptions[board]), menu.Roads[board], menu.SelectedRiskIndex);

    private static SceneObject RiskCard(ForgeMenu menu, int risk) => Card(menu.NameOfRisk(risk), menu.Roads[menu.SelectedBoardIndex], risk);

    // Tutorial picture of a strike count or risk level: its finished sword and highest multiplier.
    private static SceneObject Card(string name, RoadModel road, int risk)
    {
        // The last lane's multiplier counts as the highest, which relies on multipliers growing
        // along the road. An empty list of lanes would throw.
        string highest = NumberUtils.ToMultiplier(road.GetLanes(risk)[^1].Multiplier);
        // PictureOf caps the step at 5, so a road of 8 strikes at risk 1 shows "sword-gold-5".
        return new SceneObject("Card") { Size = new Vector2(700, 296) }.With(
            Make.Well(700, 210).Top(0).With(Make.Drawing(Sword.PictureOf(risk, road.ChanceItems.Count), 0.8f)),
            Make.Text(Text("FORGE.TUTORIAL.UP_TO", name, highest), 48, weight: 800).Bottom(34));
    }
}
