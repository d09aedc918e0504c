// Pages of the developers' gallery: small widgets in all their states.
using static Orvel.Ui.GallerySheet;
using Orvel.Ui;
using Orvel.Ui.Animations;
using Orvel.Ui.Layout;
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;

namespace Orvel.Pages;

/// <summary>
/// Builds sheets of small widgets: bars, tabs, tooltips, texts by state, distorted pictures and
/// animations. A page creates its widgets, keeps the components it needs in local variables and
/// lays the objects out in sections. Local functions capture these variables and change the widgets
/// later, on a tap or from the start action passed to Build. That action is handed over and not
/// called in the page itself, because the widgets are not yet in the scene while the sections are
/// being put together.
/// </summary>
internal static class WidgetPages
{
    private enum Mood { Calm, Loud }

    [GalleryPage("widgets")]
    public static SceneObject Widgets()
    {
        SceneObject plain = DynamicProgressBar.Build(680).Out(out DynamicProgressBar bar);
        SceneObject stepped = SteppedDynamicProgressBar.Build(900).Out(out SteppedDynamicProgressBar steps);
        // Each tap adds a quarter, and a full bar starts again at 0: from 0.5 the taps give 0.75,
        // 1 and 0. These steps are exact in a float, so the bar does reach 1.
        return Build(Start,
            Section("A BAR", plain, Make.Button("Fill", Look.Green, () => bar.SetProgress(bar.Progress >= 1 ? 0 : bar.Progress + 0.25f), 240, 96)),
            Section("STEPS: PASSED, PRESENT, AHEAD", Area(Width, 170, stepped.Left(10))),
            Section("TABS", TabController.Build(Width, 320, ("Today", Tab("A page")), ("Week", Tab("Another page")), ("Ever", Tab("The last page")))),
            Section("INFLATING AND FILLING", Filling()));

        void Start()
        {
            bar.SetProgress(0.5f);
            // Setup creates the five steps, so it must come before the updates by index. Steps 0
            // and 1 are passed and step 2 is the present one; 3 and 4 are left as Setup made them,
            // to show steps that lie ahead.
            steps.Setup([1.2f, 1.9f, 3.4f, 8, 25]);
            steps.UpdateStep(0, ProgressState.Passed, ProgressBarItem.CoinResultState.Head);
            steps.UpdateStep(1, ProgressState.Passed, ProgressBarItem.CoinResultState.Tail);
            steps.UpdateStep(2, ProgressState.Current);
            steps.SetProgress(0.6f);
        }
    }

    // A button for each side on which a tooltip can open.
    [GalleryPage("tooltips")]
    public static SceneObject Tooltips()
    {
        SceneObject room = Area(Width, 1700);
        foreach (Tooltip.Placement side in Enum.GetValues<Tooltip.Placement>())
        {
            SceneObject button = Make.IconButton("question", Look.Violet).Named(side.ToString());
            // The action captures the button and the side of this pass of the loop, so each button
            // opens its tooltip on its own side.
            button.Require<Button>().Clicked = () => TooltipManager.Instance.ShowTooltip(new Tooltip.Args($"At the {side}", button, side, 4, 20));
            // The value of the side sets the height: 0 is placed at 180, 1 at 376, 2 at 572. A new
            // side with a higher value needs room within the 1700 of the area.
            room.Add(button.Top(180 + 196 * (int)side));
        }
        // Clicks all the buttons at the start, so that the tooltips can be seen without tapping.
        return Build(() => room.FindAll<Button>().ToList().ForEach(static button => button.Click()), Section("TOOLTIPS", room));
    }

    // A text and a picture whose colours depend on a state; the page's button switches to the next state.
    [GalleryPage("states")]
    public static SceneObject States()
    {
        SceneObject word = Make.Text("Calm", 80).Out(out Label text);
        // Loud has two entries on purpose of the sample: one sets weight and colour, the other the
        // outline, so the collection has to accept a repeated key. Calm sets the outline to 0
        // explicitly; without that, the outline of Loud would have nothing to take it away.
        var moods = new ConfigByState<Mood, Label, TextMeshConfig>
        {
            { Mood.Calm, new(Weight: 600, Color: Look.Quiet, Outline: 0) },
            { Mood.Loud, new(Weight: 800, Color: Look.Bright) },
            { Mood.Loud, new(Outline: 8, OutlineColor: Look.Ink) },
        };
        SceneObject tinted = Make.Icon("gear", 150);
        Image tint = ColorUtils.CreateMaskTintMaterial(Picture.Named("gear"), Picture.Named("stop"), 1, tinted.Require<Image>());
        // Starts at -1 because Next increases it first. The start action thus gives 0 and Calm,
        // the first tap 1 and Loud, the second tap 2 and Calm again.
        int taps = -1;
        return Build(Next,
            Section("A TEXT BY ITS STATE", Area(400, 110, word)),
            Section("A PICTURE, AND ITS PARTS TINTED", Make.Icon("gear", 150), tinted),
            Section("ON A CIRCLE", Circle()),
            Make.Button("Next state", Look.Green, Next, 500, 120));

        void Next()
        {
            var mood = (Mood)(++taps % 2);
            text.Text = mood.ToString();
            moods.UpdateItems(mood, [text]);
            ColorUtils.SetMaskTintColor(tint, mood == Mood.Calm ? Look.Good : Look.Bad);
        }
    }

    // Pictures distorted in perspective; the first one reacts only to taps inside its distorted outline.
    [GalleryPage("perspective")]
    public static SceneObject Perspective()
    {
        PerspectiveImage card = Tilted();
        PerspectiveImage leaning = Tilted();
        PerspectiveImage filled = Tilted();
        PerspectiveImage tiled = Tilted("gem");
        PerspectiveImage folded = Tilted();
        // Corners are fractions of the picture's rectangle, from (0, 0) at the bottom left to (1,
        // 1) at the top right. Corners that a sample does not set keep their defaults.
        leaning.BottomLeft = new(0, 0);
        leaning.TopLeft = new(0.3f, 0.8f);
        leaning.TopRight = new(1, 1);
        leaning.BottomRight = new(0.7f, 0.2f);
        // Moves just the upper corners inwards, which leaves a top edge of 0.4 of the width, like
        // a surface seen from the front. The radial fill then shows 0.7 of this distorted picture.
        filled.TopLeft = new(0.3f, 0.8f);
        filled.TopRight = new(0.7f, 0.8f);
        filled.Fill = ImageFill.Radial;
        filled.FillAmount = 0.7f;
        tiled.TopLeft = new(0.35f, 0.7f);
        tiled.TopRight = new(0.65f, 0.7f);
        tiled.Tiled = true;
        // Test a shape that no tilted card can have, with one corner folded to the centre.
        folded.TopRight = new(0.5f, 0.5f);
        card.Object.With(new Button { Clicked = () => card.Object.PunchScale(0.15f, 0.3f) });
        // Sway gets values that run from -1 to 1 and back. For(card) ties the motion to the card,
        // the one picture that Sway changes.
        return Build(() => Tween.Value(-1f, 1f, 2, Sway).Ease(Ease.InOutSine).Loops(-1, LoopMode.Yoyo).For(card),
            Section("SWAYING; TAP IT", card.Object),
            Section("LEANING, AND PARTLY SHOWN", leaning.Object, filled.Object),
            Section("MANY GEMS ON A FLOOR, AND A FOLD", tiled.Object, folded.Object));

        void Sway(float side)
        {
            // Max lets at most one of the two be above 0. At side 1, near is 0.16 and far is 0, so
            // the right edge shrinks to the heights from 0.16 to 0.84 while the left edge keeps
            // its full height. At side -1 the left edge shrinks instead, and at 0 both are full.
            float near = 0.16f * Math.Max(side, 0), far = 0.16f * Math.Max(-side, 0);
            card.BottomLeft = new(0.1f * near, far);
            card.TopLeft = new(0.1f * near, 1 - far);
            card.BottomRight = new(1 - far, near);
            card.TopRight = new(1 - far, 1 - near);
        }
    }

    [GalleryPage("motions")]
    public static SceneObject Motions()
    {
        SceneObject swing = Make.Icon("bell", 140).With(new LoopedLocalZOscillationAnimation { HalfAmplitudeDegrees = 12, Duration = 0.7f });
        SceneObject turning = Make.Icon("wheel", 140).With(new LoopedRotateAnimation { To = -360, Duration = 4, PlayOnEnable = true });
        SceneObject hover = Make.Well(300, 180, 40).With(Make.Icon("gem", 80).At(0, 0).With(new HoverInsideRectAnimation { EdgePadding = 50 }));
        SceneObject shaken = Make.Button("Shake", Look.Danger, Shake, 260, 96).At(0, 0);
        SceneObject praise = PerfectTextAnim.Build().At(0, 0).Out(out PerfectTextAnim word);
        SceneObject timer = TimerBar.Build(400).Bottom(0).Out(out TimerBar bar);
        SceneObject hand = Make.Icon("hand", 150);
        SceneObject play = Make.Button("PLAY", Look.Green, width: 420, height: 120);
        SceneObject track = Make.Well(420, 120, 60, "Track");
        // The hand is added to the whole section and not to the button or the track, because it
        // moves between the two.
        return Build(Start,
            Section("PASSING BY", Sky()),
            Section("SWINGING, TURNING, HOVERING", swing, turning, hover),
            Section("BETWEEN TWO LAYOUTS, AND SHAKEN", Layouts(), Area(260, 96, shaken.With(new ShakeController(shaken)))),
            Section("PRAISE, AND TIME THAT RUNS OUT", Make.Button("Nice", Look.Violet, Praise, 260, 96), Area(600, 150, praise, timer)),
            Section("THE HINTING HAND", play, track).With(hand));

        void Start()
        {
            Praise();
            Hint();
        }

        // Serves as both the start action's first step and the button's action, so each tap plays
        // the word and starts the timer again.
        void Praise()
        {
            word.Play("PERFECT!");
            bar.StartTimer(4000, 5000);
        }

        // Has no reference to the button: it raises an event, and the ShakeController added to the
        // button above is there to respond. That is why it can be static.
        static void Shake() => new ShakeRequestEvent(new() { IsActive = true, Duration = 0.5f, Strength = 24 }).Raise();

        // Hint and HintSlide start each other through Done, so the hand goes on clicking and
        // sliding by turns. The positions are read anew in each turn, so the hand follows if the
        // layout has changed.
        void Hint()
        {
            Vector2 target = play.WorldPosition - new Vector2(0, 60);
            HandAnimationUtils.Animate(HandAnimationUtils.AnimType.Click, hand, default, target, 0, 0.5f, willBeClosed: true).Done(HintSlide);
        }

        void HintSlide()
        {
            // Both ends lie 60 below the middle of the track and 160 to either side of it. The
            // track is 420 wide, so the slide stays 50 inside its edges.
            Vector2 from = track.WorldPosition - new Vector2(160, 60);
            Vector2 to = track.WorldPosition + new Vector2(160, -60);
            HandAnimationUtils.Animate(HandAnimationUtils.AnimType.Slide, hand, from, to, 3.7f, 0.5f, willBeClosed: true).Done(Hint);
        }
    }

    /// <summary>
    /// Returns the image component, so that the caller can set its corners; the scene object around
    /// it is reached through Object. KeepAspect is off so that the picture fills the 440 by 300
    /// rectangle whatever its own shape.
    /// </summary>
    private static PerspectiveImage Tilted(string picture = "Radivavi/carpet")
    {
        var image = new PerspectiveImage(Picture.Named(picture)) { KeepAspect = false };
        new SceneObject("Tilted") { Size = new Vector2(440, 300) }.With(image);
        return image;
    }

    private static SceneObject Tab(string text) => Make.Card(0, 0).With(Make.Text(text, 56).Stretch());

    // A slider that inflates a ball and fills a ring, to try both widgets.
    private static SceneObject Filling()
    {
        SceneObject ball = Make.Icon("ball", 140).Top(20, -240);
        SceneObject ring = Make.Icon("wheel", 150).Top(10, 240);
        SceneObject hand = new SceneObject("Handle");
        SceneObject tip = Make.Icon("star", 48).At(0, 75);
        var balloon = new BalloonInflateImage(ball.Require<Image>());
        var circle = new CircleFillHandler(ring.Require<Image>(), hand, tip);
        // The ring must be in radial mode for a part of it to be shown as an arc, so this is set
        // before the first Fill.
        ring.Require<Image>().Fill = ImageFill.Radial;
        // Uses the same 0.8 as the slider below. If the two differed, the ball and the ring would
        // not match the slider until it is moved.
        Fill(0.8f);
        return Area(Width, 270, ball.With(balloon), ring.With(hand.With(tip)).With(circle), Make.Slider(0.8f, Fill, Width).Bottom(0));

        void Fill(float value)
        {
            balloon.SetInflation(value);
            circle.FillCircle(value);
        }
    }

    private static SceneObject Circle()
    {
        SceneObject ring = Make.Well(340, 340, 170);
        for (int i = 0; i < 8; i++)
        {
            // Asks for place i of 8 on a circle of radius 124, which keeps the texts inside the
            // well, whose radius is 170. The texts run from x2 to x9, and their rotation is worked
            // out from the angle so that they stay readable.
            CircularLayoutLocation place = CircularLayoutUtils.GetLocation(i, 8, 124, 0.5f, 0);
            ring.Add(Make.Text($"x{i + 2}", 40, Look.Bright, weight: 800)).ApplyTo(place, CircularLayoutUtils.GetReadableRotation(place.Angle));
        }
        return ring;
    }

    private static SceneObject Sky()
    {
        SceneObject sky = Make.Well(Width, 220, 40, "Sky");
        // Start and End are empty objects that just mark where the stars' path begins and ends,
        // 540 to either side of the middle.
        SceneObject left = new SceneObject("Start").At(-540, 0);
        SceneObject right = new SceneObject("End").At(540, 0);
        SceneObject[] stars = [.. Enumerable.Range(0, 4).Select(static _ => Make.Icon("star", 64).At(0, 0))];
        // Stars are cut off at the edge of the well, and the radius repeats the 40 of its corners
        // so that they do not show there either.
        sky.Clip = true;
        sky.ClipRadius = 40;
        return sky.With(left, right).With(stars).With(new LoopedGroupMoveAnimation
        {
            Items = stars,
            StartReference = left,
            EndReference = right,
            VerticalRange = (-60, 60),
            MoveDurationRange = (3, 5),
        });
    }

    // Sample of RectStater: a tap switches the box between two layouts.
    private static SceneObject Layouts()
    {
        // The two areas show nothing; they are the layouts between which the card moves. The card
        // is created with the size and position of the small one, so that it matches state 0
        // before the first tap.
        SceneObject small = Area(220, 100).At(-200, 0);
        SceneObject large = Area(400, 180).At(110, 0);
        SceneObject text = Make.Text("Tap", 48, weight: 800);
        // The text gets the size of the small layout before ScalerByRectChange is created for it,
        // so the scaler starts from a text that fits the card.
        text.Size = small.Size;
        SceneObject card = Make.Card(220, 100, "Moved").At(-200, 0).With(text).With(new ScalerByRectChange(text));
        RectStater layouts = card.Add(new RectStater { States = [small, large], AnimationDuration = 0.4f, AnimationEase = Ease.OutBack });
        int state = 0;
        // The assignment inside the call flips the index between 0 and 1 and passes the new value,
        // so the first tap moves the card to the large layout. Both areas are added here too, so
        // that they share the card's parent and its coordinates.
        return Area(640, 180, small, large, card.With(new Button { Clicked = () => layouts.SetState(state = 1 - state) }));
    }
}
