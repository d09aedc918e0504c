// Tutorials of Arrow Rush: shoot an arrow, choose a target with more rings, and choose more risk.
using Orvel.Tutorial;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Nerve.ArrowRush;

/// <summary>
/// Attaches three tutorials to the control group's object, for playing, choosing rings and choosing
/// risk. The last two compare cards built by OfBoard and OfRisk, which vary one selection and take
/// the other from the menu at the time of the call, so the cards follow what the player has chosen.
/// </summary>
internal static class ArrowRushTutorials
{
    public static void Add(GameControlGroup group, ArrowRushMenu menu)
    {
        // The group needs its selectors before this runs, and the casts fail if they are of
        // another type.
        var boards = (BoardSelector)group.SelectionController.BoardSelector!;
        var risks = (RiskSelector)group.SelectionController.RiskSelector!;
        group.Object
            .With(new ClickTutorial
            {
                ButtonToClick = group.Object.Child("Play"),
                HighlightObjects = [menu.Machine.Object],
                Description = "ARROW_RUSH.TUTORIAL.PLAY",
            })
            .With(new ClassicBoardSelectionTutorial
            {
                Selector = boards,
                Machine = menu.Machine,
                Description = "ARROW_RUSH.TUTORIAL.RINGS",
                Anim = () => CrossFade.Compare(boards, OfBoard).At(0, 50),
            })
            .With(new BaseRiskSelectionTutorial
            {
                Selector = risks,
                Machine = menu.Machine,
                Anim = () => CrossFade.Compare(risks, OfRisk).At(0, 50),
            });

        SceneObject OfBoard(int board)
        {
            RiskModel target = menu.GetTarget(board, menu.SelectedRiskIndex);
            return Card(target, Text("ARROW_RUSH.TUTORIAL.BOARD", target.Rings.Count));
        }

        SceneObject OfRisk(int risk) => Card(menu.GetTarget(menu.SelectedBoardIndex, risk), menu.NameOfRisk(risk));
    }

    /// <summary>
    /// The sample fills the card's width of 560 and sits 36 higher, which leaves room for the text
    /// below. NoModifier makes it show multipliers without a booster.
    /// </summary>
    private static SceneObject Card(RiskModel target, string name) => new SceneObject("Card") { Size = new Vector2(560, 620), Cached = true }.With(
        Board.BuildSample(target, 560, NoModifier.Instance).At(0, 36),
        Make.Text(Text("ARROW_RUSH.TUTORIAL.UP_TO", name, RingLabel.FormatMultiplier(target.TopMultiplier)), 48, weight: 800).Bottom(30));
}
