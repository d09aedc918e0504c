// Hi-Lo's tutorials: the first round, collecting, the number of guesses, and the risk.
using Orvel.App.Models;
using Orvel.Games.Common.Cards;
using Orvel.Tutorial;
using Orvel.Ui.Selection;

namespace Orvel.Games.Cards.HiLo;

/// <summary>
/// Attaches Hi-Lo's tutorials to the control group's object and gives each the buttons, selectors
/// and texts it works with. The board and risk tutorials also get a function that compares the
/// choices in pictures: Board or Risk draws one choice, and both use Card for the common frame. Add
/// needs a group whose selection controller already has its two selectors.
/// </summary>
internal static class HiloTutorials
{
    /// <summary>
    /// Serves both as the card's id in HiloRules and as its index in `CardArt.Faces`.
    /// </summary>
    private const int SevenOfHearts = 6;

    public static void Add(HiloGameControlGroup group, HiloMainMenu menu)
    {
        var boards = (BoardSelector)group.SelectionController.BoardSelector!;
        var risks = (RiskSelector)group.SelectionController.RiskSelector!;
        // The objects that the first three tutorials highlight.
        SceneObject[] table = [menu.Machine.Table.Object, group.HistoryController.Object, group.HistoryController.Plaque];
        group.Object
            .With(new HiloPlayTutorial(menu.Machine, group) { ButtonToClick = group.Play.Object, HighlightObjects = table, Description = "HILO.TUTORIAL.PLAY" })
            .With(new HiloFirstStepTutorial(menu, group, table) { TutorialType = TutorialType.FirstStepTutorial })
            .With(new CollectTutorial
            {
                TutorialType = TutorialType.Collect,
                ButtonToClick = group.Take.Object,
                HighlightObjects = table,
                Description = "HILO.TUTORIAL.COLLECT",
            })
            .With(new ClassicBoardSelectionTutorial
            {
                Selector = boards,
                Machine = menu.Machine,
                Description = "HILO.TUTORIAL.BOARD",
                Anim = () => CrossFade.Compare(boards, index => Board(menu.Boards[index])).At(0, -290),
            })
            .With(new BaseRiskSelectionTutorial
            {
                Selector = risks,
                Machine = menu.Machine,
                Description = "HILO.TUTORIAL.RISK",
                Anim = () => CrossFade.Compare(risks, index => Risk(menu, index)).At(0, -290),
            });
    }

    private static SceneObject Board(HiloBoardModel board)
    {
        // Cards lie 70 apart while they fit and move together from eight on: 12 cards get 540 / 12
        // = 45, and their centres run from -247.5 to 247.5.
        float spacing = Math.Min(70, 540f / board.CardCount);
        return Card(
            Text("HILO.TUTORIAL.GUESSES", board.CardCount),
            [.. Enumerable.Range(0, board.CardCount).Select(i => Make.Drawing(CardArt.Back, 0.9f).At((i - (board.CardCount - 1) / 2f) * spacing, 0))]);
    }

    private static SceneObject Risk(HiloMainMenu menu, int risk)
    {
        // Read when the picture is built, so the factor belongs to the board selected at that
        // moment.
        float factor = menu.Machine.CurrentBoardModel.Risks[risk].MultiplierFactor;
        // Calculated by the game's own rules, so that the example changes along with them. The
        // percentage below comes from the same multiplier and therefore agrees with it.
        float multiplier = HiloRules.CalculateBet(SevenOfHearts, factor, previousMultiplier: 0).Multipliers[HiloMachine.BetType.HigherOrSame];
        return Card(
            Text("HILO.TUTORIAL.CHANCE", menu.NameOfRisk(risk), HiloRules.PassPercent(menu.Model, 0, multiplier)),
            Make.Drawing(CardArt.Faces[SevenOfHearts], 0.9f).At(-210, 0),
            Make.Icon("HiLo/higher", 100).At(-80, 0),
            Make.Text(HiloArt.FormatMultiplier(multiplier), 96, Look.Bright, weight: 800).At(130, 0));
    }

    private static SceneObject Card(string text, params SceneObject[] picture) =>
        new SceneObject("Card") { Size = new Vector2(700, 296) }.With(Make.Well(700, 210).Top(0).With(picture), Make.Text(text, 48, weight: 800).Bottom(34));
}
