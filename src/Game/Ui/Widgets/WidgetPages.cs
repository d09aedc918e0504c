// The widgets of this folder, each in all its states.
using Orvel.Ui.Controls;

namespace Orvel.Ui.Widgets;

internal static class WidgetPages
{
    [GalleryPage("widgets")]
    public static SceneObject Widgets()
    {
        SceneObject plain = DynamicProgressBar.Build(900).Out(out DynamicProgressBar bar);
        SceneObject stepped = SteppedDynamicProgressBar.Build(900).Out(out SteppedDynamicProgressBar steps);
        SceneObject fill = Make.Button("Fill", Look.Green, () => bar.SetProgress(bar.Progress >= 1 ? 0 : bar.Progress + 0.25f), 260, 96);
        SceneObject shake = Make.Button("Shake", Look.Danger, static () => new ShakeRequestEvent(new() { IsActive = true, Duration = 0.5f, Strength = 24 }).Raise(), 260, 96);
        SceneObject page = Page().With(
            Tooltips().Top(200), plain.Top(560), fill.Top(640, -150), shake.Top(640, 150), stepped.Top(880),
            TabController.Build(900, 500, ("Today", Tab("A page")), ("Week", Tab("Another page")), ("Ever", Tab("The last page"))).Top(1080),
            Filling().Top(1650));
        page.Add(new ShakeController(plain));
        page.Add(new Started(() =>
        {
            bar.SetProgress(0.5f);
            steps.Setup([1.2f, 1.9f, 3.4f, 8, 25]);
            steps.UpdateStep(0, ProgressState.Passed, ProgressBarItem.CoinResultState.Head);
            steps.UpdateStep(1, ProgressState.Passed, ProgressBarItem.CoinResultState.Tail);
            steps.UpdateStep(2, ProgressState.Current);
            steps.SetProgress(0.6f);
        }));
        return page;
    }

    // Each button shows its bubble at the side that its arrow names.
    private static SceneObject Tooltips()
    {
        var row = new SceneObject("Tooltips") { Size = new Vector2(900, 96) };
        (string Icon, Tooltip.Placement Side)[] sides =
            [("arrow-left", Tooltip.Placement.Right), ("arrow-up", Tooltip.Placement.Top), ("question", Tooltip.Placement.BottomLeft), ("arrow-down", Tooltip.Placement.Bottom), ("arrow-right", Tooltip.Placement.Left)];
        for (int i = 0; i < sides.Length; i++)
        {
            Tooltip.Placement side = sides[i].Side;
            SceneObject button = Make.IconButton(sides[i].Icon, Look.Violet, null, 100, 96).Named(side.ToString());
            button.Require<Button>().Clicked = () => TooltipManager.Instance.ShowTooltip(new Tooltip.Args($"Shown at the {side}", button, side, 3, 20));
            row.Add(button.Put(200 * i, 0));
        }
        return row;
    }

    // The slider fills the ring and blows up the ball.
    private static SceneObject Filling()
    {
        SceneObject ball = Make.Icon("ball", 150).Left(0), ring = Make.Icon("wheel", 150).Right(0), hand = Make.Icon("arrow-up", 60).At(0, 0), tip = Make.Icon("star", 40).At(0, 0);
        var balloon = new BalloonInflateImage(ball.Require<Image>());
        var circle = new CircleFillHandler(ring.Require<Image>(), hand, tip);
        ring.Require<Image>().Fill = ImageFill.Radial;
        return new SceneObject("Filling") { Size = new Vector2(900, 180) }.With(ball.With(balloon), ring.With(hand, tip).With(circle), Make.Slider(1, Fill, 480).At(0, 0));

        void Fill(float value)
        {
            balloon.SetInflation(value);
            circle.FillCircle(value);
        }
    }

    [GalleryPage("panels")]
    public static SceneObject Panels()
    {
        var mines = new MineGameControlGroup();
        var crash = new KestivaGameControlGroup();
        SceneObject minePanel = ControlPanel.Build(mines, null, null).Top(200), crashPanel = ControlPanel.Build(crash, null, null).Top(980);
        int taps = 0;
        SceneObject next = Make.Button("Next state", Look.Violet, Next, 400, 96).Top(680);
        SceneObject page = Page().With(minePanel, next, crashPanel);
        page.Add(new Started(() =>
        {
            mines.UpdateBets([10, 20, 50], 3, 0);
            crash.UpdateBets([10, 20, 50], 3, 0);
            mines.UpdateBoardInfo(22, 3);
        }));
        return page;

        void Next()
        {
            taps++;
            mines.UpdatePayoutButton(taps % 3 > 0, taps % 3 == 2, 2.5f);
            crash.UpdatePlayButton((KestivaButtonState)(taps % 4));
        }
    }

    private static SceneObject Page() => new SceneObject("Page").Stretch().With(Make.Backdrop());

    private static SceneObject Tab(string text) => Make.Card(0, 0).With(Make.Text(text, 56).Stretch());

    private sealed class Started(Action start) : Component
    {
        protected override void OnStart() => start();
    }
}
