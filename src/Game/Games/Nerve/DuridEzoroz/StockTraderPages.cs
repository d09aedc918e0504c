/*
 * Gallery pages that show a fixed example chart on the scene's machine, and the board and risk
 * tutorials.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Nerve.DuridEzoroz;

internal static class StockTraderPages
{
    [GalleryPage("durid-chart", App = OrvelApp.DuridEzoroz)]
    private static void Chart()
    {
        // The last price lies below -100 %, so the chart ends in a crash.
        float[] percents = [0, -6, -18, -11, -30, -14, 8, 20, 9, 34, 52, 41, 66, 58, 90, 112, 97, 124, -150];
        Vector2[] points = [.. percents.Select(static (percent, i) => new Vector2(34 * i, 4 * percent))];
        // StepSize must equal the 34 units between the points above, because the machine uses it
        // to recognise the last step.
        var raw = new RawChartData([.. points], points.Length, StepSize: 34, ScrollDuration: 0.6f, ChartWindow.Smoothness);
        StockTraderMachine machine = Scene.Find<StockTraderMachine>()!;
        machine.PlayAsync(new ChartPlaybackPlan(raw), machine.Lifetime).Forget("a chart to look at");
    }

    [GalleryPage("durid-tutorial-board", App = OrvelApp.DuridEzoroz)]
    private static void Boards() => TutorialPages.Start(TutorialType.BoardSelection);

    [GalleryPage("durid-tutorial-risk", App = OrvelApp.DuridEzoroz)]
    private static void Risks() => TutorialPages.Start(TutorialType.RiskSelection);
}
