/*
 * Checks the reusable parts of the interface one by one: state switches, pools, animations, pages,
 * tabs and the game controls. A test builds a widget, usually adds it to the scene root, drives it
 * by its own methods or by taps, and reads back the state that a player would see. Time passes
 * only through the host's steps, so a check without a step before it demands an immediate effect.
 * Several tests interrupt a widget halfway, because leftovers of the earlier run are the likeliest
 * thing to break.
 */
using Orvel.Engine.Hosting;
using Orvel.Ui;
using Orvel.Ui.Animations;
using Orvel.Ui.Controls;
using Orvel.Ui.Kit;
using Orvel.Ui.Pooling;
using Orvel.Ui.Selection;
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;

namespace Orvel.Game.Tests.Ui;

public sealed class WidgetTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test, so no test inherits another's host,
    /// and Dispose ends it even after a failure.
    /// </summary>
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    private static SceneObject Show(SceneObject shown) => Scene.Root.Add(shown);

    private enum Light { Red, Yellow, Green }

    [Fact]
    public void AStateShowsItsOwnObjectsAndKeepsSharedOnes()
    {
        SceneObject stop = Show(new("stop")), shared = Show(new("shared")), go = Show(new("go"));
        // Red has two entries on purpose: choosing a state by its value must show the objects of
        // both, while "shared" must survive the change to Yellow, which lists it too.
        var light = new StateBy<Light> { { Light.Red, stop, shared }, { Light.Yellow, shared }, { Light.Red, go } };
        light.State = Light.Red;
        Assert.Equal([true, true, true], new[] { stop.Active, shared.Active, go.Active });
        light.State = Light.Yellow;
        Assert.Equal([false, true, false], new[] { stop.Active, shared.Active, go.Active });

        // A negative index hides everything but leaves State at the last real value.
        light.IntState = -1;
        Assert.Equal((false, -1, Light.Yellow), (shared.Active, light.IntState, light.State));
        // IntState counts entries, not enum values: 2 is the third entry, the second one for Red,
        // so only "go" shows. With three entries, 3 is out of range.
        light.IntState = 2;
        Assert.Equal([false, false, true], new[] { stop.Active, shared.Active, go.Active });
        Assert.Throws<IndexOutOfRangeException>(() => light.IntState = 3);
    }

    [Fact]
    public void WhatATakeButtonPaysStandsOnItAsSoonAsItCanBePressed()
    {
        var take = Show(TakeButton.Build(400)).Require<TakeButton>();
        _host.Step();
        // No step follows the change, so the text must be right at once and not count up to the
        // amount. The last amount is smaller than the one before, which covers the way down. The
        // ">" closes the sprite tag, so 124 can't pass for 24.
        foreach (long amount in (long[])[24, 36, 12])
        {
            take.Amount = amount;
            take.IsInteractable = true;
            Assert.EndsWith($">{amount}", take.Object.Find<Label>()!.Text);
        }
    }

    [Fact]
    public void APoolShrinksByWhatLiesBeyondItsInitialSize()
    {
        var pool = new ObjectPool<Button>(() => new SceneObject { Components = { new Button() } }, Scene.Root, 2, 5);
        List<Button?> copies = pool.GetObjects(4);
        // Four copies are out and the initial size is 2, so the last two go, even though they are
        // in use.
        pool.Shrink();
        Assert.Equal(copies.Take(2), pool.GetActiveObjects());

        pool.ResetPool();
        // The pool must notice a copy destroyed from outside and skip it. One live copy is then
        // within the initial size, so shrinking again must spare it.
        copies[0]!.Object.Destroy();
        Assert.Same(copies[1], pool.GetObject());
        pool.Shrink();
        Assert.True(copies[1]!.IsAlive);
    }

    [Fact]
    public void APoolHandsOutWhatIsFreeAndThenItsOldest()
    {
        var pool = new ObjectPool<Button>(() => new SceneObject { Components = { new Button() } }, Scene.Root, 1, 2);
        Button first = pool.GetObject()!, second = pool.GetObject()!;
        // Both places are taken, so the copy handed out longest ago comes back. That makes
        // "second" the oldest, and it is next.
        Assert.Same(first, pool.GetObject());
        Assert.Same(second, pool.GetObject());
        first.Object.Destroy();
        // Destroying "first" frees a place below the maximum of 2, so a new copy is made instead
        // of taking "second" from its user.
        Assert.NotSame(second, pool.GetObject());
        pool.ResetPool();
        Assert.Empty(pool.GetActiveObjects());

        // Without reuse, a full pool answers null. A pool with a maximum of 0 does so even with
        // reuse, as it has nothing to take back.
        var strict = new ObjectPool<Button>(() => new SceneObject { Components = { new Button() } }, Scene.Root, 0, 1, reuseFromHead: false);
        Assert.NotNull(strict.GetObject());
        Assert.Null(strict.GetObject());
        Assert.Null(new ObjectPool<Button>(() => new SceneObject { Components = { new Button() } }, Scene.Root, 0, 0).GetObject());
    }

    [Fact]
    public void ABalloonGrowsTallerBeforeItGrowsWiderAndStandsOnItsLowerEdge()
    {
        SceneObject ball = Show(Make.Icon("ball", 100).At(0, 20));
        ball.Scale = new Vector2(0.82f, 0.9f);
        // Measured before the balloon component is added, because adding it changes the scale at
        // once.
        float edge = ball.ToWorld(ball.Rect.Min).Y;
        BalloonInflateImage balloon = ball.Add(new BalloonInflateImage(ball.Require<Image>()));
        Assert.Equal((1.05f, 1.16f), (ball.Scale.X, ball.Scale.Y));
        balloon.SetInflation(0.5f);
        // At half inflation the height is halfway from 0.9 to 1.16, but the width has covered only
        // about 0.036 of the 0.23 between 0.82 and 1.05.
        Assert.Equal(0.8559f, ball.Scale.X, 0.001f);
        Assert.Equal(1.03f, ball.Scale.Y, 0.001f);
        Assert.Equal(edge, ball.ToWorld(ball.Rect.Min).Y, 0.01f);
    }

    [Fact]
    public void ATimerBarDrainsAndCallsOnce()
    {
        int ended = 0;
        SceneObject shown = Show(TimerBar.Build()).Out(out TimerBar bar).Out(out ProgressBar fill);
        bar.StartTimer(900, 1800, () => ended++);
        // The times are in milliseconds: 900 of 1800 is half. After 0.45 seconds 450 are left, a
        // quarter.
        Assert.Equal(0.5f, fill.Value);
        // An ad doesn't drain it.
        Time.Frozen = true;
        _host.Step(5);
        Time.Frozen = false;
        _host.Step(0.45);
        Assert.Equal((0.25f, 1f), (MathF.Round(fill.Value, 2), shown.Alpha));
        // Restarting must drop the first callback: a total of 10, not 11, shows that it never ran
        // and that the second ran once.
        bar.StartTimer(900, 1800, () => ended += 10, isCountingDown: false);
        _host.Step(2);
        Assert.Equal((10, 0f), (ended, shown.Alpha));
    }

    [Fact]
    public void PraiseSaidAgainBeginsAnewAndLeaves()
    {
        SceneObject word = Show(PerfectTextAnim.Build().At(0, 50)).Out(out PerfectTextAnim praise);
        praise.Play("Nice");
        _host.Step(0.5);
        praise.Play("Great");
        // "Nice" would be 1.1 seconds old now, an age at which the word is already hidden, as the
        // last check shows for "Great". Still being visible proves that the second call started
        // afresh, and a height of 80 that it rose from 50 and not from where "Nice" had got to.
        _host.Step(0.6);
        Assert.Equal((true, 80f, "Great"), (word.Active, word.Position.Y, word.Require<Label>().Text));
        _host.Step(0.5);
        Assert.Equal((false, 50f), (word.Active, word.Position.Y));
    }

    [Fact]
    public void PagesEndOrGoRound()
    {
        List<int> changes = [];
        PagingController pages = Show(new()).Add(new PagingController());
        pages.OnPageChanged += changes.Add;
        // The start index 7 is clamped to the last page, 2, so Next changes nothing and Previous
        // leads to 1. Likewise -4 becomes 0, where Previous has no effect. Only real changes raise
        // the event.
        pages.Setup(3, PagingController.TransitionType.Limited, 7, notify: false);
        pages.Next();
        pages.Previous();
        pages.SetIndex(-4);
        pages.Previous();
        Assert.Equal([1, 0], changes);

        pages.Setup(3, PagingController.TransitionType.Looped, 0, notify: false);
        pages.Previous();
        pages.Next();
        Assert.Equal([1, 0, 2, 0], changes);
    }

    [Fact]
    public void OfQuickTapsOnTabsTheLastOneCounts()
    {
        List<int> changes = [];
        (string, SceneObject)[] content = [("A", new("page A")), ("B", new("page B")), ("C", new("page C"))];
        SceneObject view = Show(TabController.Build(600, 600, content)).Out(out TabController tabs);
        tabs.TabIndexChange += changes.Add;
        foreach (BaseTab page in view.FindAll<BaseTab>().ToList())
            page.OutAnimation = page.Object.Add(new FadeAnimation { Duration = 0.2f, FromOpacity = 1, ToOpacity = 1 });
        _host.Tap("B");
        _host.Step(0.06);
        _host.Tap("C");
        _host.Tap("B");
        _host.Step(0.5);
        Assert.Equal(["page B"], view.FindAll<BaseTab>().Where(page => page.IsShowing).Select(page => page.Object.Name));
        Assert.Equal((1, 1), (tabs.CurrentSelectedIndex, changes[^1]));
    }

    [Fact]
    public void ARectMovesToTheLatestLayoutOnly()
    {
        SceneObject target = Show(new() { Size = new(10, 10) });
        SceneObject small = Show(new() { Size = new(100, 50) });
        SceneObject large = Show(new() { Size = new(300, 200), Position = new(0, 90) });
        RectStater stater = target.Add(new RectStater { States = [small, large] });
        List<string> ended = [];
        stater.SetState(1, () => ended.Add("large"));
        _host.Step(0.1);
        stater.SetState(0, () => ended.Add("small"));
        // The first move was cut short after 0.1 seconds, so its callback must never run, or code
        // waiting for "large" would go on with the wrong layout.
        _host.Step(0.3);
        Assert.Equal(["small"], ended);
        Assert.Equal(new Vector2(100, 50), target.Size);
        Assert.Null(stater.SetState(1, () => ended.Add("at once"), isImmediate: true));
        Assert.Equal((new Vector2(0, 90), "at once"), (target.Position, ended[^1]));
        // There are only two layouts, so index 2 is refused with null and no exception.
        Assert.Null(stater.SetState(2));
    }

    [Fact]
    public void ThePayoutButtonTellsWhatCanBeTaken()
    {
        var group = new MineGameControlGroup();
        Show(ControlPanel.Build(group, risks: null, boards: null));
        group.UpdateBets([5, 10], 9, 0);
        group.UpdatePayoutButton(gameInProgress: true, canPayout: true, 2.5f);
        // Reads the labels anew at each call and skips hidden ones, since the button's other
        // captions may remain in the tree.
        string[] Texts() => [.. group.Object.FindAll<Label>().Where(label => label.Object.ActiveInTree).Select(label => label.Text)];
        // Halves are rounded to the even number: 5 × 2.5 = 12.5 gives 12, and below 10 × 1.15 =
        // 11.5 also gives 12, while 50 × 1.09 = 54.5 gives 54. Always rounding down or always up
        // would fail one of them.
        Assert.Contains("TAKE <sprite name=\"gem\">12", Texts());
        Assert.DoesNotContain("PLAY", Texts());
        group.ShowBet(10);
        group.UpdatePayoutButton(gameInProgress: true, canPayout: true, 1.15f);
        Assert.Contains("TAKE <sprite name=\"gem\">12", Texts());
        group.ShowBet(50);
        group.UpdatePayoutButton(gameInProgress: true, canPayout: true, 1.09f);
        Assert.Contains("TAKE <sprite name=\"gem\">54", Texts());
        group.UpdatePayoutButton(false, false);
        Assert.Contains("PLAY", Texts());
    }

    [Fact]
    public void TheLadderLightsTheStepReachedAndLeavesOutWhatPaysNothing()
    {
        HitController ladder = Show(HitController.Build(600)).Require<HitController>();
        ladder.CreateItems(new([0, 0, 1.2f, 1.5f]));
        HitItem[] boxes = [.. ladder.Object.FindAll<HitItem>().Where(static box => box.Object.Active)];
        Assert.Equal([1.2f, 1.5f], boxes.Select(static box => box.Multiplier));
        // An arrow points on to the next box, so the last box has none.
        Assert.Equal([true, false], boxes.Select(static box => box.ArrowRoot.Active));
        // Steps are indexes into the full list of multipliers, including those that pay nothing.
        // Step 0 has no box, and step 2 is the first box, 1.2.
        ladder.TryNext(0, default);
        Assert.Null(ladder.LastAchievedItem);
        ladder.TryNext(2, default);
        Assert.Same(boxes[0], ladder.LastAchievedItem);
        ladder.CreateItems(new([2]));
        Assert.Null(ladder.LastAchievedItem);
    }

    [Fact]
    public void StylesFollowTheirState()
    {
        Label text = Show(new()).Add(new Label("A") { Weight = 600 });
        var styles = new ConfigByState<Light, Label, TextMeshConfig>
        {
            { Light.Green, new(Weight: 800) },
            { Light.Green, new(Outline: 4) },
            { Light.Red, new(Weight: 700) },
        };
        styles.UpdateItems(Light.Green, [text]);
        Assert.Equal((800, 4), (text.Weight, text.Outline));
        // Yellow has no entry, so the label keeps its look, but the state still changes.
        styles.UpdateItems(Light.Yellow, [text]);
        Assert.Equal((800, Light.Yellow), (text.Weight, styles.State));
    }

    [Fact]
    public void TheCrashButtonShowsItsPresentStateWhateverCameBefore()
    {
        var group = new KestivaGameControlGroup();
        Scene.Root.Add(ControlPanel.Build(group, risks: null, boards: null));
        foreach (KestivaButtonState state in new[] { KestivaButtonState.Hold, KestivaButtonState.Payout, KestivaButtonState.FlyAway, KestivaButtonState.Hold })
        {
            group.UpdatePlayButton(state);
            _host.Step(0.2);
            // Earlier images may still be visible underneath, but any later in the list than the
            // state's own must have faded out within 0.2 seconds.
            Assert.Same(group.ButtonStateImages[(int)state], group.ButtonStateImages.Last(static image => image.Alpha > 0));
        }
    }

    [Fact]
    public void ATintColoursWhatItsMaskCoversButNotWhatIsExcluded()
    {
        Image image = Scene.Root.Add(new SceneObject("Plane") { Size = new(600, 600) }).Add(new Image(WhiteUpTo(1)));
        // The mask covers the left two thirds and the exclusion the left third, so only the middle
        // third turns red. The three pixels lie in one third each.
        ColorUtils.SetMaskTintColor(ColorUtils.CreateMaskTintMaterial(WhiteUpTo(2 / 3f), WhiteUpTo(1 / 3f), 1, image), SKColors.Red);
        using var picture = new SKBitmap(540, 960);
        _host.Draw(picture);
        Assert.Equal([SKColors.White, SKColors.Red, SKColors.White], [picture.GetPixel(170, 480), picture.GetPixel(270, 480), picture.GetPixel(370, 480)]);

        static Picture WhiteUpTo(float share) => Picture.From(100, 100, (canvas, width, height) =>
            canvas.DrawRect(0, 0, share * width, height, new SKPaint { Color = SKColors.White }));
    }

    [Fact]
    public void AWheelTurnsAsLongAsItIsShown()
    {
        var turn = new LoopedRotateAnimation { To = 90, Duration = 1, PlayOnEnable = true };
        SceneObject wheel = Scene.Root.Add(new SceneObject("Wheel") { Components = { turn } });
        // Each turn of 90 degrees goes on from where the last one ended: 3.25 × 90 = 292.5.
        // Jumping back to 0 would give 22.5.
        _host.Step(3.25);
        Assert.Equal(292.5f, wheel.Rotation, 2f);
        wheel.Active = false;
        _host.Step(1);
        Assert.Equal(292.5f, wheel.Rotation, 2f);
    }
}
