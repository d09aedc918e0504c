/*
 * Attaches the game's tutorials to its control group: starting a round, selling, and choosing a
 * board and a risk. Add wires each tutorial to the button or selector that it explains. The two
 * selection tutorials also show an animation that compares the options, with one preview card from
 * Card for each.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Nerve.DuridEzoroz;

internal static class StockTraderTutorials
{
    private const float PreviewY = 120;

    // Example of a price line, stretched differently for each board and risk.
    private static readonly float[] s_previewHeights = [0, -0.2f, 0.3f, 0.1f, 0.55f, -0.35f, 0.2f, 0.7f, 0.45f, 1];

    public static void Add(GameControlGroup group, StockTraderMachine machine)
    {
        // The casts throw if the control group uses other selector types, so this needs the game's
        // own group.
        var boards = (BoardSelector)group.SelectionController.BoardSelector!;
        var risks = (RiskSelector)group.SelectionController.RiskSelector!;
        // The previews differ in one respect each: a higher board climbs further (40, 105, 170),
        // while a higher risk swings wider (35, 110, 185) without climbing.
        group.Object
            .With(new ClickTutorial
            {
                ButtonToClick = group.Object.Child("Play"),
                HighlightObjects = [machine.Object],
                Description = "STOCK_TRADER.TUTORIAL.PLAY",
            })
            .With(new CollectTutorial
            {
                TutorialType = TutorialType.Collect,
                ButtonToClick = group.Object.Child("Payout"),
                HighlightObjects = [machine.Object],
                Description = "STOCK_TRADER.TUTORIAL.TAKE",
            })
            .With(new ClassicBoardSelectionTutorial
            {
                Selector = boards, Machine = machine, Description = "STOCK_TRADER.TUTORIAL.BOARD",
                Anim = () => CrossFade.Compare(boards, index => Card(boards.DescriptionOf(index), swing: 30, climb: 40 + 65 * index)).At(0, PreviewY),
            })
            .With(new BaseRiskSelectionTutorial
            {
                Selector = risks, Machine = machine, Description = "STOCK_TRADER.TUTORIAL.RISK",
                Anim = () => CrossFade.Compare(risks, index => Card(risks.DescriptionOf(index), swing: 35 + 75 * index, climb: 0)).At(0, PreviewY),
            });
    }

    private static SceneObject Card(string option, float swing, float climb)
    {
        ChartVisual look = ChartVisual.Positive;
        var line = new UILineRenderer { LineThickness = 8, FillArea = true, Color = look.Line, FillColor = look.Fill, BottomFillColor = look.FillBottom };
        // Swing stretches the shape and climb adds a steady rise. With swing 30 and climb 105, the
        // last of the ten points is at 30 + 105 = 135. Climb is a float, so the division keeps its
        // fraction.
        line.SetPoints([.. s_previewHeights.Select((y, i) => new Vector2(66 * i, swing * y + climb * i / (s_previewHeights.Length - 1)))]);
        // The line is 9 * 66 = 594 units wide, so an offset of -297 centres it. It shares its
        // height with the thin bar, which marks the starting price.
        SceneObject chart = Make.Box(SurfaceLook.Plain(TraderArt.Ink, 32), 660, 340, "Chart")
            .With(Make.Box(SurfaceLook.Plain(new(0x80FFFFFF)), 600, 5).At(0, -65), new SceneObject("Line").With(line).At(-297, -65));
        return CrossFade.Named(chart, option);
    }
}
