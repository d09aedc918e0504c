// The widgets of this folder, each in all its states.
using Orvel.Ui.Animations;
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

    [GalleryPage("motions")]
    public static SceneObject Motions()
    {
        SceneObject sky = Make.Well(960, 360, 60, "Sky").Top(120), left = new SceneObject("Start").At(-560, 0), right = new SceneObject("End").At(560, 0);
        SceneObject[] stars = [.. Enumerable.Range(0, 4).Select(static _ => Make.Icon("star", 72).At(0, 0))];
        sky.Clip = true;
        sky.With(left, right).With(new LoopedGroupMoveAnimation { Items = stars, StartReference = left, EndReference = right, CrossRange = (-130, 130), MoveDurationRange = (3, 5) });
        sky.Children.Add(stars);

        SceneObject swing = Make.Icon("bell", 160).Top(560, -300).With(new LoopedLocalZOscillationAnimation { HalfAmplitudeDegrees = 12, Duration = 0.7f });
        SceneObject hover = Make.Well(420, 260, 40, "Room").Top(520, 180).With(Make.Icon("gem", 90).At(0, 0).With(new HoverInsideRectAnimation { EdgePadding = 60 }));

        SceneObject small = Placeholder(300, 120, -300), large = Placeholder(460, 260, 240);
        SceneObject card = Make.Card(300, 120, "Moved").Pin(0.5f, 1, -300, -1010);
        card.Add(new RectStater { States = [small, large], AnimationDuration = 0.4f, AnimationEase = Ease.OutBack }).Object.With(Make.Text("Tap", 44).Stretch());
        int state = 0;
        card.Add(new Button { Clicked = () => card.Require<RectStater>().SetState(state = 1 - state) });

        SceneObject hand = Make.Icon("hand", 150), play = Make.Button("PLAY", Look.Green, null, 420, 120).Top(1400, -240), knob = Make.Well(420, 120, 60, "Track").Top(1400, 260);
        SceneObject praise = PerfectTextAnim.Build().Top(1190, 240).Out(out PerfectTextAnim word), timer = TimerBar.Build(400).Top(1290, 240).Out(out TimerBar bar);
        SceneObject nice = Make.Button("Nice", Look.Violet, () => { word.Play("PERFECT!"); bar.StartTimer(4000, 5000); }, 260, 96).Top(1230, -240);
        SceneObject page = Page().With(sky, swing, hover, small, large, card, praise, timer, nice, play, knob, hand);
        page.Add(new Started(Hint));
        return page;

        void Hint()
        {
            Vector2 from = knob.WorldPosition - new Vector2(160, 60), to = knob.WorldPosition + new Vector2(160, -60);
            HandAnimationUtils.Animate(HandAnimationUtils.AnimType.Click, hand, default, play.WorldPosition - new Vector2(0, 60), 0, 0.5f, willBeClosed: true)
                .Done(() => HandAnimationUtils.Animate(HandAnimationUtils.AnimType.Slide, hand, from, to, 3.7f, 0.5f, willBeClosed: true).Done(Hint));
        }
    }

    private static SceneObject Placeholder(float width, float height, float x) =>
        new SceneObject("Place") { Size = new Vector2(width, height) }.Pin(0.5f, 1, x, -1010);

    private static SceneObject Page() => new SceneObject("Page").Stretch().With(Make.Backdrop());

    private static SceneObject Tab(string text) => Make.Card(0, 0).With(Make.Text(text, 56).Stretch());

    private sealed class Started(Action start) : Component
    {
        protected override void OnStart() => start();
    }
}
