// The widgets of this folder, each in all its states.
using Orvel.Ui.Animations;
using Orvel.Ui.Controls;
using Orvel.Ui.Stating;

namespace Orvel.Ui.Widgets;

/// <summary>
/// Builds demo pages that show the game's widgets, each page being a static method marked with
/// GalleryPage that returns a finished tree of scene objects. A page starts from the shared Page
/// helper, creates its widgets, keeps references to their components in locals and hands those to
/// button callbacks. The state of a demo, such as a tap counter, therefore lives in captured locals
/// and starts afresh with each built page. Calls that should wait until the tree exists go into a
/// Started component, which runs them from its OnStart.
/// </summary>
internal static class WidgetPages
{
    [GalleryPage("widgets")]
    public static SceneObject Widgets()
    {
        SceneObject plain = DynamicProgressBar.Build(900).Out(out DynamicProgressBar bar);
        SceneObject stepped = SteppedDynamicProgressBar.Build(900).Out(out SteppedDynamicProgressBar steps);
        // Adds a quarter per press and goes back to 0 from a full bar: after the initial 0.5 the
        // targets are 0.75, 1, 0, 0.25.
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
            // Only steps 0 to 2 of the five get a state here; steps 3 and 4 keep what Setup gave
            // them.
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
            // The copy belongs to one pass of the loop, so each click handler keeps its own side.
            // A handler that captured i would read 5 after the loop, past the end of the array.
            Tooltip.Placement side = sides[i].Side;
            SceneObject button = Make.IconButton(sides[i].Icon, Look.Violet, null, 100, 96).Named(side.ToString());
            // Set after the button is built, because the tooltip needs the button itself as an
            // argument. The side is part of the message, and TooltipManager ignores a message that
            // is still active: different buttons can show bubbles together, while a second press
            // on the same one does nothing until its bubble is gone.
            button.Require<Button>().Clicked = () => TooltipManager.Instance.ShowTooltip(new Tooltip.Args($"Shown at the {side}", button, side, 3, 20));
            // Five buttons of width 100 at steps of 200 end at 800 + 100 = 900, the width of the
            // row.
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
        SceneObject minePanel = ControlPanel.Build(mines, null, null).Top(200), crashPanel = ControlPanel.Build(crash, null, null).Top(1060);
        int taps = 0;
        SceneObject next = Make.Button("Next state", Look.Violet, Next, 400, 96).Top(800);
        SceneObject page = Page().With(minePanel, next, crashPanel);
        page.Add(new Started(() =>
        {
            mines.UpdateBets([10, 20, 50], 3, 0);
            crash.UpdateBets([10, 20, 50], 3, 0);
            mines.UpdateBoardInfo(22, 3);
            // Next wraps its index at 9, the number of multipliers here, so change both together.
            mines.HitController.CreateItems(new([1.09f, 1.25f, 1.43f, 1.66f, 1.94f, 2.29f, 2.73f, 3.28f, 4]));
        }));
        return page;

        void Next()
        {
            // Passes the old count and then raises it, so the first tap tries item 0 while the
            // lines below already see 1. Moving this line would shift them against each other.
            mines.HitController.TryNext(taps++ % 9, default);
            mines.KeyIconTransform.Active = taps % 2 == 1;
            // Reads the last achieved item after TryNext, so that it reflects this tap; without
            // such an item the multiplier is null. The two flags cycle through true/false,
            // true/true and false/false.
            mines.UpdatePayoutButton(taps % 3 > 0, taps % 3 == 2, mines.HitController.LastAchievedItem?.Multiplier);
            // The cast doesn't check that the enum has such a value. The first tap gives 1, and 0
            // comes only with the fourth.
            crash.UpdatePlayButton((KestivaButtonState)(taps % 4));
        }
    }

    /// <summary>
    /// Next casts taps % 2 to this enum, so the order matters: 0 is Calm and 1 is Loud.
    /// </summary>
    private enum Mood { Calm, Loud }

    // One button changes all: pictures as a group, a text by its state, and the copy that follows the text.
    [GalleryPage("states")]
    public static SceneObject States()
    {
        SceneObject[] icons = [.. Enumerable.Range(0, 3).Select(static i => Make.Icon("star", 150).Top(260, 260 * (i - 1)))];
        var group = new UIImageGroup([.. icons.Select(static icon => new UIImageGroup.Element(icon.Require<Image>(), Picture.Named("star"), Picture.Named("gem"), Picture.Named("crown")))]);
        SceneObject guide = Make.Text("0", 90).Top(520).Out(out Label text), follower = Make.Text("", 60, Look.Quiet).Top(660).Out(out Label copy);
        follower.Add(new TextReplicator(text));
        // Loud is spread over two entries. The initializer calls Add for each, so ConfigByState
        // has to accept a repeated state.
        var moods = new ConfigByState<Mood, Label, TextMeshConfig>
        {
            { Mood.Calm, new(Weight: 600, Color: Look.Quiet, Outline: 0) },
            { Mood.Loud, new(Weight: 800, Color: Look.Bright) },
            { Mood.Loud, new(Outline: 10, OutlineColor: Look.Ink) },
        };
        SceneObject road = new SceneObject("Road") { Size = new Vector2(900, 120), Clip = true, Components = { new Image(Picture.Named("ball")) { Tiled = true } } }.Top(820);
        var scroll = new UVScrollController(road.Require<Image>(), new Vector2(-1, 0));
        int taps = 0;
        SceneObject next = Make.Button("Next state", Look.Violet, Next, 400, 96).Top(1040);
        return Page().With(icons).With(guide, follower, road.With(scroll), next);

        void Next()
        {
            taps++;
            // The remainder matches the three pictures of each element: taps 1, 2 and 3 select
            // states 1, 2 and 0.
            group.State = taps % 3;
            text.Text = taps.ToString();
            moods.UpdateItems((Mood)(taps % 2), [text, copy]);
            // Odd taps stop the road and even ones start it, so it scrolls in the Calm mood and
            // stands still in the Loud one.
            if (taps % 2 == 0)
                scroll.PlayScroll();
            else
                scroll.StopScroll();
        }
    }

    [GalleryPage("motions")]
    public static SceneObject Motions()
    {
        // Start and end lie 560 from the middle, 80 beyond the edges of the 960 wide sky. A star
        // of 72 reaches 36 inwards, to 524, so with clipping it is out of sight at both ends.
        SceneObject sky = Make.Well(960, 360, 60, "Sky").Top(120), left = new SceneObject("Start").At(-560, 0), right = new SceneObject("End").At(560, 0);
        SceneObject[] stars = [.. Enumerable.Range(0, 4).Select(static _ => Make.Icon("star", 72).At(0, 0))];
        sky.Clip = true;
        sky.With(left, right).With(new LoopedGroupMoveAnimation { Items = stars, StartReference = left, EndReference = right, VerticalRange = (-130, 130), MoveDurationRange = (3, 5) });
        sky.Children.Add(stars);

        SceneObject swing = Make.Icon("bell", 160).Top(560, -300).With(new LoopedLocalZOscillationAnimation { HalfAmplitudeDegrees = 12, Duration = 0.7f });
        SceneObject hover = Make.Well(420, 260, 40, "Room").Top(520, 180).With(Make.Icon("gem", 90).At(0, 0).With(new HoverInsideRectAnimation { EdgePadding = 60 }));

        SceneObject small = Placeholder(300, 120, -300), large = Placeholder(460, 260, 240);
        // Has the size and position of the small placeholder, so the card already matches state 0
        // before the first tap.
        SceneObject card = Make.Card(300, 120, "Moved").Pin(0.5f, 1, -300, -1010);
        card.Add(new RectStater { States = [small, large], AnimationDuration = 0.4f, AnimationEase = Ease.OutBack }).Object.With(Make.Text("Tap", 44).Stretch());
        int state = 0;
        // The assignment flips state between 0 and 1 and passes on the new value, so the first tap
        // selects the large placeholder.
        card.Add(new Button { Clicked = () => card.Require<RectStater>().SetState(state = 1 - state) });

        SceneObject hand = Make.Icon("hand", 150), play = Make.Button("PLAY", Look.Green, null, 420, 120).Top(1400, -240), knob = Make.Well(420, 120, 60, "Track").Top(1400, 260);
        SceneObject praise = PerfectTextAnim.Build().Top(1190, 240).Out(out PerfectTextAnim word), timer = TimerBar.Build(400).Top(1290, 240).Out(out TimerBar bar);
        SceneObject nice = Make.Button("Nice", Look.Violet, () => { word.Play("PERFECT!"); bar.StartTimer(4000, 5000); }, 260, 96).Top(1230, -240);
        SceneObject page = Page().With(sky, swing, hover, small, large, card, praise, timer, nice, play, knob, hand);
        // Hint reads world positions, so it waits for OnStart instead of running before the caller
        // has even received the page.
        page.Add(new Started(Hint));
        return page;

        void Hint()
        {
            // Both ends are 60 below the middle of the track and 160 to either side, which makes a
            // level slide of 320 that stops 50 short of each end of the 420 wide track.
            Vector2 from = knob.WorldPosition - new Vector2(160, 60), to = knob.WorldPosition + new Vector2(160, -60);
            // The click's Done starts the slide, whose Done calls Hint again, so the hint repeats
            // and reads the positions anew each round.
            HandAnimationUtils.Animate(HandAnimationUtils.AnimType.Click, hand, default, play.WorldPosition - new Vector2(0, 60), 0, 0.5f, willBeClosed: true)
                .Done(() => HandAnimationUtils.Animate(HandAnimationUtils.AnimType.Slide, hand, from, to, 3.7f, 0.5f, willBeClosed: true).Done(Hint));
        }
    }

    /// <summary>
    /// Has no picture or other component: it only supplies a size and position for RectStater. It
    /// uses the same pin and height offset as the card, so keep the two in step.
    /// </summary>
    private static SceneObject Placeholder(float width, float height, float x) =>
        new SceneObject("Place") { Size = new Vector2(width, height) }.Pin(0.5f, 1, x, -1010);

    private static SceneObject Page() => new SceneObject("Page").Stretch().With(Make.Backdrop());

    /// <summary>
    /// The card is created with size 0 by 0 and its text stretches with it, so whoever takes the
    /// tab has to size it.
    /// </summary>
    private static SceneObject Tab(string text) => Make.Card(0, 0).With(Make.Text(text, 56).Stretch());

    /// <summary>
    /// Turns a lambda into a component, so that a page can put off work to OnStart without a class
    /// of its own.
    /// </summary>
    private sealed class Started(Action start) : Component
    {
        protected override void OnStart() => start();
    }
}
