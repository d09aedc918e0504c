// The steps of tutorials: what each one waits for, and where pointers and dialogues appear.
using Orvel.Play;
using Orvel.Tutorial;
using Orvel.Ui.Kit;
using Orvel.Ui.Selection;

namespace Orvel.Game.Tests.Tutorial;

/// <summary>
/// Runs single tutorial steps on two buttons and a plain card that are added to the main screen.
/// Teach starts the steps as one tutorial; the tests then tap, drag, raise events or let time pass,
/// and read the result from the tutorial, the pointers, the dialogue's words and the count of
/// clicks. The constructor starts the game and places the three targets, so a test can teach at
/// once. WaitFor pairs a kind of wait with the moves that should end it, and both tests over Waits
/// draw on it: one makes the moves, the other breaks the wait off.
/// </summary>
public sealed class TutorialActionTests : TutorialGame
{
    /// <summary>
    /// The buttons bring a click handler of their own; the card has none, so a wait on it has to
    /// add one and take it away again.
    /// </summary>
    private readonly SceneObject _a, _b, _plain;
    /// <summary>
    /// Counts the presses that reach a button. A tap that the tutorial swallows leaves it as it
    /// was.
    /// </summary>
    private int _clicks;

    public TutorialActionTests()
    {
        Start(1);
        _a = Screen.Add(Make.Button("A", Look.Gold, () => _clicks++, 200, 100).At(-300, 100));
        _b = Screen.Add(Make.Button("B", Look.Gold, () => _clicks++, 200, 100).At(0, 100));
        _plain = Screen.Add(Make.Card(200, 100).At(300, 100));
    }

    /// <summary>
    /// Each name is a case of WaitFor. A new name needs its own case there, because the last one
    /// takes whatever is left and answers with a dialogue.
    /// </summary>
    public static TheoryData<string> Waits => ["click", "plain", "any", "in order", "any order", "tap", "swipe", "event", "dialogue"];

    private static SceneObject[] Pointed => [.. Scene.FindAll<BaseTutorialPointer>().Select(static pointer => pointer.Target!)];

    [Theory]
    [MemberData(nameof(Waits))]
    public void AWaitEndsWithItsLastMoveAndNoOther(string kind)
    {
        (ITutorialAction action, Action[] moves) = WaitFor(kind);
        BaseTutorial tutorial = Teach(action);
        // Completion is denied before each move, so a wait that ends one move too early fails in
        // the next round of the loop.
        foreach (Action move in moves)
        {
            Assert.False(tutorial.IsCompleted);
            move();
            Run.Step(0.4);
        }
        Assert.True(tutorial.IsCompleted);
        AssertNothingIsLeft();
    }

    [Theory]
    [MemberData(nameof(Waits))]
    public void AWaitThatIsBrokenOffListensNoMore(string kind)
    {
        BaseTutorial tutorial = Teach(WaitFor(kind).Action);
        Service.StopTutorial(tutorial);
        Run.Step(0.4);
        AssertNothingIsLeft();
        Assert.Empty(Pointed);
        // The one handler left on each button is that from the constructor. A second one would be
        // the wait's, still listening after its end.
        Assert.All([_a, _b], static button => Assert.Single(button.Require<Button>().Clicked!.GetInvocationList()));
        Assert.Null(_plain.Get<IClickHandler>());
    }

    [Fact]
    public void OnlyWhatIsLitCanBePressedAndATargetThatGoesIsNotWaitedFor()
    {
        BaseTutorial tutorial = Teach(
            new WaitForClickAction(_a),
            new WaitForClicksAction([new(_b, new PointerArgs()), new(_plain, new PointerArgs())], TutorialClickMode.AnyOrder));
        // The first step lights only _a, so this tap on _b is swallowed and the count stays 0.
        Run.Tap(_b.WorldPosition);
        Assert.Equal(0, _clicks);
        // A hidden target can't be clicked. The step has to end by itself, and the next one points
        // at both of its targets.
        _a.Active = false;
        Run.Step();
        Assert.Equal([_b, _plain], Pointed);
        Run.Tap(_b);
        Assert.Equal([_plain], Pointed);
        // The last open target is destroyed, which completes the wait as a click would. The one
        // click counted is that on _b.
        _plain.Destroy();
        Run.Step();
        Assert.Equal((true, 1), (tutorial.IsCompleted, _clicks));
    }

    [Fact]
    public void ATapShowsTheWholeTextAndTheNextOneTurnsThePage()
    {
        string longer = new('o', 91);
        BaseTutorial tutorial = Teach(new ShowDialogueAction(
            [new(longer), new("Short", TutorialHost.PointingDown)],
            DialoguePlacement.At(ScreenAnchorPreset.LowerLeft)));
        DialogueController dialogue = tutorial.TutorialContext.CurrentDialogue!;
        // Teach has let 0.3 seconds pass, in which 10 to 13 of the 91 letters are typed. The text
        // is still running, so the next tap completes it instead of turning the page.
        Assert.InRange(Words!.VisibleCharacters, 10, 13);
        Assert.Equal(DialogueBubbleType.Long, dialogue.CurrentType);
        Assert.Null(Scene.Find<TutorialHost>());
        TapTheDark();
        Assert.Equal((longer, true), (Words.Text, Words.VisibleCharacters >= 91));

        Run.Tap("Dialogue/Bubble");
        // A second is ample for the five letters of the new page.
        Run.Step(1);
        Assert.Equal(("Short", DialogueBubbleType.Standard, DialogueBubbleSide.Left), (Words.Text, dialogue.CurrentType, dialogue.CurrentSide));
        Assert.NotNull(Scene.Find<TutorialHost>());
        // The text is typed to its end, so the first tap already closes the dialogue.
        TapTheDark();
        Assert.True(tutorial.IsCompleted);
    }

    [Fact]
    public void ADialogueThatIsNotWaitedForKeepsBesideItsButtonAndGoesWithTheClick()
    {
        var above = new Vector2(0, 300);
        // The dialogue doesn't hold up the sequence, so the wait for the click runs beside it. The
        // nine seconds at the end keep the tutorial alive, so that it is the click and not the end
        // that removes the words.
        Teach(
            new ShowDialogueAction([new("Press it")], DialoguePlacement.RelativeTo(_b, above), waitForCompletion: false),
            new WaitForClickAction(_b),
            new WaitForSecondsAction(9));
        // The button goes from (0, 100) to (200, 50) while the dialogue is open, and the dialogue
        // has to follow and stay 300 above it.
        _b.Position += new Vector2(200, -50);
        Run.Step();
        Assert.Equal(_b.WorldPosition + above, Words!.Object.Parent!.WorldPosition);
        // Taps beside the button must not close its instructions.
        for (int tap = 0; tap < 3; tap++)
            TapTheDark();
        Assert.Equal("Press it", Words?.Text);
        Run.Tap(_b);
        Assert.Null(Words);
    }

    [Fact]
    public void PagesThatTurnWithTheClicksCloseAfterTheLastAndNoStrayTapClosesThem()
    {
        Teach(
            new ShowDialogueAction([new("This one"), new("And this")], DialoguePlacement.At(ScreenAnchorPreset.LowerLeft), waitForCompletion: false),
            new WaitForClicksAction([new(_a, PointerArgs.Hand), new(_b, PointerArgs.Hand)], TutorialClickMode.InOrder, advanceOnEachClick: true),
            new WaitForSecondsAction(9));
        Run.Step(1);
        Run.Tap(_a);
        // The pause lets the page be typed out, when a tap would otherwise close it. Here only
        // clicks on the targets may turn pages, so all six stray taps must do nothing.
        for (int tap = 0; tap < 3; tap++)
        {
            Run.Step(1);
            TapTheDark();
            Run.Tap("Dialogue/Bubble");
        }
        Assert.Equal("And this", Words?.Text);
        Run.Tap(_b);
        Assert.Null(Words);
    }

    /// <summary>
    /// The angle runs clockwise from the top, and the distance to the middle of the target is 100
    /// plus the offset: 90 degrees with 20 gives 120 to the right, and -90 with -40 gives 60 to the
    /// left. The last number is the turn of the figure, which points up when it isn't turned.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 100, 180)]
    [InlineData(90, 20, 120, 0, 90)]
    [InlineData(-90, -40, -60, 0, -90)]
    [InlineData(180, 0, 0, -100, 0)]
    public void APointerKeepsToItsSideOfTheTargetAndFacesIt(float angle, float radiusOffset, float x, float y, float turn)
    {
        BaseTutorialPointer pointer = Service.AcquirePointer(TutorialPointerType.Arrow)!;
        pointer.Show(_a, new PointerArgs(Angle: angle, RadiusOffset: radiusOffset));
        // Moved and resized only after Show, so the pointer must follow its target and not keep
        // the place it was given first.
        _a.Pin(0, 1, 300, -400);
        Run.Resize(1600, 700);
        Run.Step(0.5);
        Assert.True(Vector2.Distance(_a.WorldPosition + new Vector2(x, y), pointer.Object.WorldPosition) < 0.1f);
        // Compares the angles on a circle: -180 and 180 differ by 360, which leaves a remainder of
        // 0.
        Assert.Equal(0, MathF.IEEERemainder(pointer.Object.Child("Figure")!.Rotation - turn, 360), 0.1f);
    }

    [Fact]
    public void StepsWrittenAsRecordsWaitForTheirConditionsAndKeepWhatWasLit()
    {
        var tutorial = Screen.Add(new Listed(
            new TutorialStepArgs("CONTROLS.BET", _a)
            {
                Highlights = [_a],
                Pointer = PointerArgs.Hand,
                AdvanceCondition = () => _clicks == 2,
                ClearPointerAfterStep = true,
            },
            new TutorialStepArgs("PLINKO.TUTORIAL.BOARD", _b) { Highlights = [_b], PreCondition = () => _clicks == 3, DescriptionArguments = () => [_clicks] })
        { TutorialType = First });
        Ask(First);
        Run.Tap(_a);
        // One click is not yet the two that the condition asks for, so the pointer stays.
        Assert.Equal([_a], Pointed);
        Run.Tap(_a);
        Assert.Empty(Pointed);
        // The first step is over, but the second waits for a third click. The button has to stay
        // lit meanwhile, or that click could not be made.
        Assert.Equal([_a], Highlighted);
        Run.Tap(_a);
        // The arguments are a function, so they are read when the text is shown: by then there are
        // 3 clicks.
        Assert.Equal("3 rows", Words!.Text);
        Assert.Equal([_a, _b], Highlighted);
        Run.Tap(_b);
        Assert.True(tutorial.IsCompleted);
    }

    /// <summary>
    /// From the first board the hand leads to the second, from the last one back, and from the
    /// middle one forward. The flag chooses between the two forms of the lesson, a step in a
    /// sequence or a tutorial of its own.
    /// </summary>
    [Theory]
    [InlineData(0, 1, false)]
    [InlineData(2, 1, false)]
    [InlineData(1, 2, true)]
    public void TheSwipeThatIsShownTakesAnotherBoard(int chosen, int next, bool asStep)
    {
        Screen.Add(SteppedBoardSelector.Build().At(0, 500).Out(out SteppedBoardSelector selector));
        selector.Setup(3, ["8", "12", "16"], chosen, 2);
        // The slider only reports the wish for another board; this handler grants it, without
        // which the selected index would not change.
        Observer.Instance.Get<BoardIndexChangedEvent>().Subscribe(change => selector.Select(change.Index));
        BaseMachine machine = Scene.Find<BaseMachine>()!;
        BaseTutorial tutorial = asStep
            ? Add(First, new SlidingBoardSelectionStep { Slider = selector, Machine = machine })
            : Screen.Add(new SlidingBoardSelectionTutorial { TutorialType = First, Slider = selector, Machine = machine });
        Ask(First);
        Run.Step(1);
        TutorialSwipePointer hand = Scene.Find<TutorialSwipePointer>()!;
        // The player copies the shown swipe exactly, so a hand that pointed the wrong way would
        // choose the wrong board or none.
        Run.Drag(hand.From, hand.To);
        Run.Step(0.4);
        Assert.Equal((true, next), (tutorial.IsCompleted, selector.SelectedIndex));
        AssertNothingIsLeft();
    }

    [Fact]
    public void APagerIsLitWholeAndItsArrowEndsTheTutorial()
    {
        SceneObject pager = Screen.Add(RiskPagingSelector.Build().At(0, 500).Out(out RiskPagingSelector selector));
        selector.Setup(3, ["Low", "Medium", "High"], 0, 2);
        var tutorial = Screen.Add(new RiskPagingTutorial { TutorialType = First, ClickTarget = pager.Child("More")!, Machine = Scene.Find<BaseMachine>()! });
        Ask(First);
        Run.Step(1);
        // ClickTarget is only the arrow, yet the whole pager must be lit, so that the choice can
        // be seen with it.
        Assert.Contains(pager, Highlighted);
        Run.Tap(Pointed.Single());
        Assert.True(tutorial.IsCompleted);
    }

    [Fact]
    public void TheWayOfTheHandKeepsToItsEdgesAndSlowsAtTheWaypoints()
    {
        IReadOnlyList<Vector2> way = SwipePathHelper.GenerateBezierPath([Vector2.Zero, new(100, 0), new(100, 100)], 20);
        // Two legs of 20 steps and the starting point make 41 points. Index 20 is the corner and
        // index 40 the end, so the path meets its waypoints exactly.
        Assert.Equal((41, new Vector2(100, 0), new Vector2(100, 100)), (way.Count, way[20], way[40]));
        // The first step is shorter than one in the middle of the leg, so the hand starts slowly.
        // A height of 0 halfway shows that the curve doesn't cut the corner.
        Assert.True(way[1].X < way[10].X - way[9].X && way[10].Y == 0);
    }

    // Returns a tutorial action and the player's moves; only the last move completes it.
    private (ITutorialAction Action, Action[] Moves) WaitFor(string kind)
    {
        Action a = () => Run.Tap(_a.WorldPosition);
        Action b = () => Run.Tap(_b.WorldPosition);
        Action plain = () => Run.Tap(_plain.WorldPosition);
        ClickableTargetModel[] both = [new(_a, PointerArgs.Hand), new(_plain, new MoveAndClickArgs())];
        // The moves before the last are the wrong ones or not yet enough. In order: the card comes
        // too early, the button counts, its second click doesn't, and the card ends it. In any
        // order: _b isn't a target, the card counts once, its second click adds nothing, and _a
        // ends it. The swipe has to go up, so the one to the right is ignored.
        return kind switch
        {
            "click" => (new WaitForClickAction(_a, pointerArgs: PointerArgs.Hand), [TapTheDark, a]),
            "plain" => (new WaitForClickAction(_plain), [a, plain]),
            "any" => (new WaitForAnyTargetClickAction([_a, _b]), [plain, b]),
            "in order" => (new WaitForClicksAction(both, TutorialClickMode.InOrder), [plain, a, a, plain]),
            "any order" => (new WaitForClicksAction(both, TutorialClickMode.AnyOrder), [b, plain, plain, a]),
            "tap" => (new TutorialTapAnywhereStep { HighlightTargets = [_a] }, [() => Run.PressKey("Space"), a]),
            "swipe" => (
                new WaitForSwipeAction(_plain, new SwipeArgs(90, 200)),
                [() => Run.Drag(Vector2.Zero, new(200, 0)), () => Run.Drag(Vector2.Zero, new(0, 200))]),
            "event" => (
                new WaitForEventAction<BoardIndexChangedEvent>(static change => change.Index == 1),
                [() => new BoardIndexChangedEvent(0).Raise(), () => new BoardIndexChangedEvent(1).Raise()]),
            _ => (new ShowDialogueAction([new("One"), new("Two")], avatarIndex: TutorialHost.PointingRight), [TapTheDark, TapTheDark]),
        };
    }

    private sealed class Listed(params TutorialStepArgs[] steps) : BaseStepTutorial
    {
        protected override IEnumerable<TutorialStepArgs> BuildSteps() => steps;
    }
}
