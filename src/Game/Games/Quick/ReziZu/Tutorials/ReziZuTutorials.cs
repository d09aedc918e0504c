// Tutorials of the coin toss game Rezi Zu, such as calling heads or tails and taking the win.
using Orvel.App.Models;
using Orvel.Games.Common.Roads;
using Orvel.Tutorial;
using Orvel.Ui.Selection;

namespace Orvel.Games.Quick.ReziZu;

internal static class ReziZuTutorials
{
    /// <summary>
    /// Attaches the tutorials to the control group's object. The group must already have both
    /// selectors, because they are cast here and captured by the animations below.
    /// </summary>
    public static void Add(ReziZuGameControlGroup group, ReziZuMainMenu menu)
    {
        var tosses = (BoardSelector)group.SelectionController.BoardSelector!;
        var coins = (RiskSelector)group.SelectionController.RiskSelector!;
        // The same array is handed to the three click tutorials, so they highlight the same
        // machine object.
        SceneObject[] fountain = [menu.Machine.Object];
        // The `Anim` delegates read the selected index when they run, not when `Add` is called.
        // The board tutorial varies the road and keeps the selected risk, while the risk tutorial
        // varies the risk and keeps the selected road.
        group.Object
            .With(new ClickTutorial { ButtonToClick = group.Play, HighlightObjects = fountain, Description = "REZI_ZU.TUTORIAL.PLAY" })
            .With(new MultiButtonsClickTutorial
            {
                TutorialType = TutorialType.HeadOrTail,
                ButtonsToClick = [group.Heads, group.Tails],
                HighlightObjects = fountain,
                Description = "REZI_ZU.TUTORIAL.CALL",
            })
            .With(new MultiButtonsClickTutorial
            {
                TutorialType = TutorialType.Collect,
                ShowsCurrentWin = true,
                ButtonsToClick = [group.Take.Object, group.Heads, group.Tails],
                PointerTargets = [group.Take.Object],
                HighlightObjects = fountain,
                Description = "REZI_ZU.TUTORIAL.COLLECT",
            })
            .With(new ClassicBoardSelectionTutorial
            {
                Selector = tosses,
                Machine = menu.Machine,
                Description = "REZI_ZU.TUTORIAL.BOARD",
                Anim = () => CrossFade.Compare(tosses, index => Card(menu.Roads[index], coins.SelectedIndex)).At(0, -250),
            })
            .With(new BaseRiskSelectionTutorial
            {
                Selector = coins,
                Machine = menu.Machine,
                Description = "REZI_ZU.TUTORIAL.RISK",
                Anim = () => CrossFade.Compare(coins, index => Card(menu.Roads[tosses.SelectedIndex], index)).At(0, -250),
            });
    }

    // Picture for a tutorial: the coins to toss at the given risk, and the multiplier after each toss.
    private static SceneObject Card(RoadModel road, int risk)
    {
        SceneObject well = Make.Well(700, 210).Top(0);
        // Risk counts from 0, so risk 2 draws three coins, at -200, 0 and 200. Dividing by `2f`
        // keeps an even number centred: risk 1 gives -100 and 100, where integer division would
        // give 0 and 200.
        for (int i = 0; i <= risk; i++)
            well.Add(Make.Drawing(CoinView.Face(isHead: true), 0.42f).At(200 * (i - risk / 2f), 0));
        string prizes = string.Join("   ", road.GetLanes(risk).Select(static lane => NumberUtils.ToMultiplier(lane.Multiplier)));
        // The well takes the top 210 of the height of 296, which leaves 86 below it for the line
        // of multipliers.
        return new SceneObject("Card") { Size = new Vector2(700, 296) }.With(well, Make.Text(prizes, 48, Look.Bright, weight: 800).Bottom(34));
    }
}
