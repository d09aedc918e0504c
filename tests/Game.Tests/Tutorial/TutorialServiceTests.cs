// When a tutorial starts, and every way in which it can end.
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;
using Orvel.Ui.Kit;

namespace Orvel.Game.Tests.Tutorial;

/// <summary>
/// Checks the rules by which the tutorial service starts, queues and ends tutorials. A test adds
/// one with steps of its own, asks for it and ends it as a player, the code or a change of menu
/// would. It then looks at three things: the screen, which must be clear; the tutorial's own
/// completion; and whether the same type may start again, in this session or after a restart. Where
/// the configuration matters, it is written before Start.
/// </summary>
public sealed class TutorialServiceTests : TutorialGame
{
    /// <summary>
    /// A step that never ends by itself, for tutorials that only have to be running.
    /// </summary>
    private static readonly ITutorialAction s_never = new WaitForConditionAction(static () => false);

    /// <summary>
    /// Built anew at each use, because it looks up objects that exist only after the start.
    /// </summary>
    private static TutorialClickStep PressPlay => new()
    {
        ClickTargets = [Screen.Child("Play")!],
        HighlightTargets = [Screen.Child("Board")!],
        Description = "CONTROLS.PLAY",
    };

    /// <summary>
    /// The test asks for Collect, which the entries call 16; an entry for 15 doesn't help it. Of
    /// two entries for the type the first counts, and that one isn't enabled. After one round a
    /// play_count of 1 is met and 2 is not, also when written as text, while a value that can't be
    /// read as a number doesn't hold the tutorial back.
    /// </summary>
    [Theory]
    [InlineData("""{ "tutorial_type": 15, "enabled": true, "auto_show": false }""", false)]
    [InlineData("""{ "tutorial_type": 16, "auto_show": false }, { "tutorial_type": 16, "enabled": true, "auto_show": false }""", false)]
    [InlineData("""{ "tutorial_type": 16, "enabled": true, "auto_show": false }""", true)]
    [InlineData("""{ "tutorial_type": 16, "enabled": true, "auto_show": false, "properties": { "play_count": 1 } }""", true)]
    [InlineData("""{ "tutorial_type": 16, "enabled": true, "auto_show": false, "properties": { "play_count": 2 } }""", false)]
    [InlineData("""{ "tutorial_type": 16, "enabled": true, "auto_show": false, "properties": { "play_count": "2" } }""", false)]
    [InlineData("""{ "tutorial_type": 16, "enabled": true, "auto_show": false, "properties": { "play_count": { "a": "few" } } }""", true)]
    public void TheConfigurationSaysWhetherItStartsAfterOneRound(string entries, bool starts)
    {
        Configure(entries);
        Start(1);
        Add(TutorialType.Collect, s_never);
        PlayRound();
        // A condition of the request itself refuses the start whatever the configuration says, and
        // must not spoil the next request.
        Assert.False(Ask(TutorialType.Collect, static () => false));
        Assert.Equal(starts, Ask(TutorialType.Collect));
    }

    [Fact]
    public void AnotherOneWaitsForTheEndAndIsLookedAtAgainThen()
    {
        Start(1);
        bool isOver = false;
        Teach(new WaitForConditionAction(() => isOver));
        BaseTutorial second = Add(Second, s_never);
        Assert.False(Ask(First));
        // The condition holds now but throws if it is asked after the first tutorial's end. So
        // TryShowTutorial must give up for good, while Ask below puts the tutorial in the queue.
        Assert.False(TutorialUtils.TryShowTutorial(Service, Second, () => isOver ? throw new InvalidOperationException("It was queued.") : true));
        Assert.False(Ask(Second));

        isOver = true;
        Run.Step(1);
        // Nobody asked again: the end of the first one started it.
        Assert.Same(second, Service.CurrentTutorial);
        Assert.True(IsDark);
        Assert.Equal([First], Account.TutorialProgression.CompletedTutorials);
    }

    /// <summary>
    /// The cross and Escape are the player's own choice, so the type is remembered although the
    /// tutorial wasn't completed. An end that comes from the code or from a change of menu isn't
    /// remembered.
    /// </summary>
    [Theory]
    [InlineData("click", true, true)]
    [InlineData("cross", true, false)]
    [InlineData("escape", true, false)]
    [InlineData("stop", false, false)]
    [InlineData("screen", false, false)]
    [InlineData("destroy", false, false)]
    public void HoweverItEndsNothingIsLeftAndOnlyThePlayersEndIsRemembered(string end, bool isRemembered, bool isCompleted)
    {
        Start(1);
        BaseTutorial tutorial = Teach(PressPlay);
        Assert.Equal(["Board", "Play"], Highlighted.Select(static one => one.Name).Order());
        Action act = end switch
        {
            "click" => () => Run.Tap("Play"),
            "cross" => () => Run.Tap("CloseTutorial"),
            "escape" => () => Run.PressKey("Escape"),
            "stop" => () => Service.StopTutorial(tutorial),
            "screen" => () => MenuManager.Navigate(MenuType.Boot),
            _ => () => Screen.Remove(tutorial),
        };
        act();
        Run.Step(0.5);
        AssertNothingIsLeft();
        Assert.Equal(isCompleted, tutorial.IsCompleted);
        // In the same session it doesn't start a second time, however it ended.
        Assert.False(Ask(First));

        // The restart leaves only what was stored. The scene is new as well, so the tutorial has
        // to be added again.
        CrashAndRestart(1);
        Add(First, s_never);
        Assert.Equal(!isRemembered, Ask(First));
    }

    [Fact]
    public void EscapeLeadsOutWhereThereIsNoCross()
    {
        Configure($$"""{ "tutorial_type": {{(int)First}}, "enabled": true, "auto_show": false, "can_show_close_button": false }""");
        Start(1);
        Teach(s_never);
        // The cross is still in the scene, only not active.
        Assert.False(Scene.Root.Child("CloseTutorial")!.Active);
        Run.PressKey("Escape");
        Run.Step(0.5);
        AssertNothingIsLeft();
    }

    [Fact]
    public void OneWithoutStepsOrWithAFaultLeavesNoDark()
    {
        // This test provokes an error on purpose, which would otherwise fail it.
        FailOnErrors = false;
        Start(1);
        Assert.True(Teach().IsCompleted);
        AssertNothingIsLeft();

        // The fault comes a second later, when the tutorial is well under way and the dark has to
        // be taken down again.
        double soon = Time.Real + 1;
        Add(
            Second,
            new TutorialDelayStep { HighlightTargets = [Screen.Child("Board")!] },
            new WaitForConditionAction(() => Time.Real > soon ? throw new InvalidOperationException() : false));
        Assert.True(Ask(Second));
        Run.Step(2);
        AssertNothingIsLeft();
        // One error and no more: the faulty condition isn't asked again in the following frames.
        Assert.Single(Run.Errors);
        Assert.False(TutorialUtils.IsCompleted(Second));
    }

    [Fact]
    public void WhatWasLitStaysSoWhileTheDarkLeavesAndThenGetsItsOwnPlaceBack()
    {
        Start(1);
        SceneObject board = Screen.Child("Board")!;
        Lift own = board.Lift = new Lift(Layer.Popover, 3);
        // The step has already lit the board, and this lights it a second time. The place to be
        // restored is the one from before the tutorial, not that of the first highlight.
        Teach(PressPlay).ApplyHighlight(board, sortingOrder: TutorialOrder.Focus);
        Run.Tap("Play");
        // The tap has ended the tutorial, but after 0.15 seconds the dark is still fading. Were
        // the board put back now, it would sink under it; after 0.35 seconds it has its own place
        // again.
        Run.Step(0.15);
        Assert.True(IsDark);
        Assert.Contains(board, Highlighted);
        Run.Step(0.2);
        Assert.Equal(own, board.Lift);
    }

    [Fact]
    public void APopupHasTheScreenAndEscapeForItselfAndTheTutorialGoesOnBehindIt()
    {
        Start(1);
        BaseTutorial tutorial = Teach(PressPlay);
        foreach (Action close in (Action[])[() => Run.PressKey("Escape"), () => Run.Tap("Settings/Close")])
        {
            MenuManager.Navigate(MenuType.Settings);
            Run.Step(0.5);
            // Lit objects lie above the dark and would shine through the popup, so they go back
            // while it is open.
            Assert.Empty(Highlighted);
            close();
            Run.Step(0.5);
            // Escape closed the popup alone, and the board and the button are lit again.
            Assert.Equal((MenuType.Main, 2), (CurrentMenu, Highlighted.Count()));
            Assert.Same(tutorial, Service.CurrentTutorial);
        }
        Run.Tap("Play");
        Assert.True(tutorial.IsCompleted);
    }

    [Fact]
    public void TheFirstOfATypePlaysAlsoAfterASecondHasGone()
    {
        Start(1);
        BaseTutorial first = Add(First, s_never);
        // The second one of the type comes and goes. Its removal must not take the first one off
        // the service's books.
        Screen.Remove(Add(First));
        Assert.True(Ask(First));
        Assert.Same(first, Service.CurrentTutorial);
    }

    [Theory]
    [InlineData(true, "through")]
    [InlineData(false, "through")]
    [InlineData(true, "direct")]
    [InlineData(true, "leave")]
    [InlineData(false, "leave")]
    public void AMenuTutorialLeadsIntoAnotherMenuAndEndsWithIt(bool isRoot, string way)
    {
        Start(1);
        // Built here and not in the template, so that the test holds the very button it has to
        // tap.
        SceneObject row = Make.Button("Row", Look.Gold).At(0, 0);
        SceneObject door = Screen.Add(Make.Button("Door", Look.Gold, static () => MenuManager.Navigate(MenuType.Leaderboard)).At(0, 300));
        // The menu brings a sequence of the same type, which carries the lesson on once the menu
        // is open.
        MenuTemplates.Add(MenuType.Leaderboard, () => MenuFrame.Screen(new OtherMenu { IsRoot = isRoot }, Make.Backdrop(), row)
            .With(new TutorialStepSequence { TutorialType = First, Steps = [new TutorialClickStep { ClickTargets = [row] }] }));
        var tutorial = Screen.Add(new MenuTutorial { TutorialType = First, TargetMenu = MenuType.Leaderboard, ClickStep = new() { ClickTargets = [door] } });
        // On the direct way nobody asks for the lesson: the player opens the menu himself, and the
        // sequence there must start all the same.
        if (way != "direct")
            Assert.True(Ask(First));
        Run.Tap(door);
        Run.Step(1);
        // Only the row is lit, so the light on the door went out with the change of menu.
        Assert.Equal([row], Highlighted);

        if (way == "leave")
            MenuManager.ReturnPreviousMenu();
        else
            Run.Tap(row);
        Run.Step(1);
        AssertNothingIsLeft();
        // Leaving the menu ends the lesson without completing it; the tap on the row completes it.
        Assert.Equal(way != "leave", TutorialUtils.IsCompleted(First));
    }

    private sealed class OtherMenu : BaseMenu
    {
        public override MenuType MenuType => MenuType.Leaderboard;
    }
}
