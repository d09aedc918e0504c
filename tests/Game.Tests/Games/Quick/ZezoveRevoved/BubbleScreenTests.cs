// Each tap on a bubble is paid at once, and the field stays full.
using Orvel.Games.Quick.ZezoveRevoved;
using Orvel.Ui;

namespace Orvel.Game.Tests.Games.Quick.ZezoveRevoved;

/// <summary>
/// Plays the bubble field in the running game and checks payment, movement, layering and the two
/// boosters. StartWithChances sets the popping chances to 0 or 1 where a test needs a certain
/// result, Earn obtains a booster through its menu, and Tap clicks a bubble. Bubbles move and get
/// replaced while Run steps, so a test that follows one keeps it in a variable.
/// </summary>
public sealed class BubbleScreenTests() : RestartableGame(OrvelApp.ZezoveRevoved)
{
    private static ZezoveRevovedMenu Menu => Scene.Find<ZezoveRevovedMenu>()!;
    private static BubbleMachine Machine => Menu.Machine;
    private static BubbleBoardModel Board => ((BubbleModel)GameConfigs.Instance.MachineModel!).Segments[0].ModelsByRisk[0].Boards[0];
    /// <summary>
    /// Picks the frontmost normal bubble whose middle isn't covered. Later bubbles in the list lie
    /// further in front and have the lower multipliers, which is why the tests can expect X1.2. It
    /// throws if there is none.
    /// </summary>
    private static Bubble Front => Machine.Bubbles.Last(static bubble =>
        bubble.Type == BubbleType.Normal && Input.HitTest(bubble.Object.WorldPosition) == bubble.Object);

    /// <summary>
    /// At a bet of 10 a popped X1.2 bubble pays 12, a gain of 2; a wobble loses the 10.
    /// </summary>
    [Theory]
    [InlineData(1, 2, "X1.2 popped!")]
    [InlineData(0, -10, "X1.2 only wobbled")]
    public void ATapIsSettledInItsOwnFrameAndAPoppingBubbleTakesNoSecond(float chance, long gain, string hint)
    {
        StartWithChances(chance, 0);
        Bubble bubble = Front;
        long before = Gems;
        int experience = Account.Experience;
        Tap(bubble);
        // No time passes between the tap and this check. Experience is granted for either result,
        // and only a popped bubble stops taking input.
        Assert.Equal(
            (before + gain, experience + GameConfigs.Instance.BallDropExperience, chance == 0),
            (Gems, Account.Experience, bubble.Object.BlocksInput));
        Assert.Contains(hint, Scene.Find<TapHint>()!.Text);
        Run.Step(0.02);
        // The result must already be stored after 0.02 seconds, without an orderly exit.
        CrashAndRestart();
        Assert.Equal(before + gain, Gems);
    }

    [Fact]
    public void ARefusedTapDecidesNothingAndTheCornerOfABubbleIsNotPartOfIt()
    {
        StartWithChances(1, 1);
        Bubble bubble = Front;
        // The point is 0.45 diameters off in both directions, so it's inside the square around the
        // bubble, but about 0.64 diameters from the middle and thus outside the circle.
        Assert.NotEqual(bubble.Object, Input.HitTest(bubble.Object.ToWorld(new Vector2(0.45f * Bubble.Diameter))));
        // With 5 gems left the bet can't be paid. The bubble would surely pop otherwise, so its
        // Active state proves that nothing was decided.
        new GemSpentEvent(Gems - 5, EconomyPlace.Play).Raise();
        Tap(bubble);
        Assert.Equal((5, BubbleState.Active), (Gems, bubble.State));
    }

    [Fact]
    public void AConfigurationThatWaitedNeverTurnsATapOntoAnotherBubble()
    {
        StartWithChances(0, 0);
        Tap(Front);
        new MachineConfigChangedEvent().Raise();
        Run.Step(0.1);
        long gems = Gems;
        // Nothing pops at a chance of 0, so a tap that counted would cost 10 gems. An unchanged
        // balance means that this one was ignored.
        Tap(Front);
        Assert.Equal(gems, Gems);
    }

    [Fact]
    public void TheFieldStaysFullInOrderAndBetweenItsWallsAlsoAfterAPause()
    {
        StartWithChances(1, 1);
        int count = Machine.Bubbles.Count;
        Machine.SetActiveBubblesState(BubbleState.Paused);
        Tap(Front);
        // Copied into an array, since the bubbles' own positions would change along with them.
        Vector2[] places = [.. Machine.Bubbles.Select(static bubble => bubble.Object.Position)];
        Run.Step(2);
        Assert.Equal(places, Machine.Bubbles.Select(static bubble => bubble.Object.Position));
        Machine.SetActiveBubblesState(BubbleState.Active);
        // The first check comes before any step, the others one second apart.
        for (int second = 0; second < 130; second++, Run.Step(1))
        {
            Assert.Equal(count, Machine.Bubbles.Count);
            IEnumerable<Bubble> bottomUp = Machine.Bubbles.OrderBy(static bubble => bubble.Object.SiblingIndex);
            // The sort is stable, so bubbles with equal multipliers may lie in any order, but a
            // higher one must never lie in front of a lower one.
            Assert.Equal(Machine.Bubbles, bottomUp.OrderByDescending(static bubble => bubble.Kind!.Model.Multiplier));
            Assert.Equal(Machine.Bubbles, bottomUp);
            Assert.All(Machine.Bubbles.CountBy(static bubble => bubble.Kind!.Model), static kind => Assert.InRange(kind.Value, 1, kind.Key.MaxBubbleCount));
            Assert.All(Machine.Bubbles, static bubble => Assert.True(Math.Abs(bubble.Object.Position.X) + bubble.Radius < Machine.Object.Width / 2 + 10));
        }
    }

    /// <summary>
    /// Plain taps can't pop here, so a gain of 2 shows that the pin's own chance was used.
    /// </summary>
    [Fact]
    public void TheGoldenPinPopsFromItsOwnBagCountsDownAndFreesThePanelWhenItEnds()
    {
        StartWithChances(0, 1);
        Earn(MenuType.GoldenPin);
        long before = Gems;
        Tap(Front);
        Assert.Equal(before + 2, Gems);
        Assert.Single(Machine.Object.Children, static child => child is { Name: "Pin", Active: true });
        Run.Step(10);
        Assert.InRange(int.Parse(Scene.Find<CountdownDigitAnimator>()!.Shown), 7, 9);
        Assert.True(Menu.IsGameRunning);
        Run.Step(10);
        Assert.Equal((false, ""), (Menu.IsGameRunning, Scene.Find<CountdownDigitAnimator>()!.Shown));

        // The ended booster's cooldown doesn't count as a running game, even after a restart.
        Restart(0.1);
        Assert.False(Menu.IsGameRunning);
    }

    /// <summary>
    /// The first bubble needs two taps for each growth, from X3 to X6 and on to X12, where further
    /// taps change nothing. The round lasts until no growing bubble is active.
    /// </summary>
    [Fact]
    public void AGrowingBubbleGrowsUpToItsLastStageAndItsEscapeFreesThePanel()
    {
        StartWithChances(0, 0);
        Earn(MenuType.GrowingBubble);
        Assert.Equal(3, Machine.Bubbles.Count(static bubble => bubble.Type == BubbleType.Growing));
        Assert.Equal("ON", Scene.Find<GrowingBubbleButton>()!.TimerText.Text);
        Bubble golden = Machine.Bubbles.First(static bubble => bubble.Type == BubbleType.Growing);
        List<string> shown = [];
        for (int tap = 0; tap < 7; tap++, Run.Step(0.1))
        {
            Tap(golden);
            shown.Add(golden.Object.Find<Label>()!.Text);
        }
        Assert.Equal(["X3", "X6", "X6", "X12", "X12", "X12", "X12"], shown);
        Run.Step(1);
        Assert.True(Menu.IsGameRunning);
        // The game may take up to 125 seconds here, as the bubbles have to leave by themselves.
        Run.StepUntil(static () => !Machine.HasActiveGrowingBubble, 125);
        Run.Step(0.1);
        Assert.False(Menu.IsGameRunning);
        Assert.Contains(":", Scene.Find<GrowingBubbleButton>()!.TimerText.Text);

        // A board without growing bubbles hides the button, although its countdown isn't over.
        List<GrowingBubbleModel> stages = Board.GrowingBubbles;
        foreach (bool hasThem in (bool[])[false, true])
        {
            Board.GrowingBubbles = hasThem ? stages : [];
            new MachineConfigChangedEvent().Raise();
            Run.Step(0.1);
            Assert.Equal(hasThem, Scene.Find<GrowingBubbleButton>()!.Container.Active);
        }
        Assert.Contains(":", Scene.Find<GrowingBubbleButton>()!.TimerText.Text);
    }

    [Fact]
    public void GrowingBubblesKeepTheirStagesBehindAnotherScreen()
    {
        StartWithChances(0, 0);
        Earn(MenuType.GrowingBubble);
        Bubble golden = Machine.Bubbles.First(static bubble => bubble.Type == BubbleType.Growing);
        for (int tap = 0; tap < 2; tap++, Run.Step(0.1))
            Tap(golden);
        MenuManager.Navigate(MenuType.Leaderboard);
        Run.Step(2);
        Move.Escape.Make();
        Run.Step(1);
        // The bubbles are looked up again, and sorted by name, because their order after the
        // return doesn't matter.
        IEnumerable<Bubble> growing = Machine.Bubbles.Where(static bubble => bubble.Type == BubbleType.Growing);
        Assert.Equal(["X6", "X3", "X3"], growing.Select(static bubble => bubble.Kind!.Name).OrderDescending());
        Assert.Equal((true, "ON"), (Menu.IsGameRunning, Scene.Find<GrowingBubbleButton>()!.TimerText.Text));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void GrowingBubblesAreOfferedOnlyOnABoardThatHasThem(bool hasThem)
    {
        WriteFile("remote-config.json", """{ "auto_lb": [{ "reason": "GrowingBubble", "type": "PlayCount", "interval": 1 }] }""");
        Start();
        new PlayerDataUpdateRequestEvent(GameConfigs.Instance.GrowingBubbleModel.Key, 1L).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, 100L).Raise();
        // Emptied before the event, which makes the game take over the changed board.
        if (!hasThem)
            Board.GrowingBubbles.Clear();
        new MachineConfigChangedEvent().Raise();
        Run.Step(1);
        Assert.Equal(
            (hasThem, hasThem ? MenuType.GrowingBubble : MenuType.Main),
            (Scene.Find<GrowingBubbleButton>()!.Container.Active, CurrentMenu));
    }

    /// <summary>
    /// Once a second each visible bubble counts as one sample, and at most 3 percent of all samples
    /// may have a covered number.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(2, 2)]
    public void HardlyANumberIsEverHidden(int risk, int board)
    {
        Start(1);
        var model = (BubbleModel)GameConfigs.Instance.MachineModel!;
        Machine.Setup(model, model.Segments[0], risk, board);
        List<bool> hidden = [];
        for (int second = 0; second < 60; second++, Run.Step(1))
        {
            Machine.ActivateGrowingBubble();
            Bubble[] seen = [.. Machine.Bubbles.Where(static bubble => bubble.Object.BlocksInput)];
            // Only bubbles later in the list can cover this one, since the list runs from back to
            // front.
            hidden.AddRange(seen.Select((bubble, layer) => seen.Skip(layer + 1).Any(front => HidesNumber(front, bubble))));
        }
        Assert.InRange(hidden.Average(static isHidden => isHidden ? 1.0 : 0), 0, 0.03);

        // With both radii at 50, the number counts as hidden when the middles are less than 80
        // apart.
        static bool HidesNumber(Bubble front, Bubble bubble) =>
            Vector2.Distance(front.Object.Position, bubble.Object.Position) < front.Radius + 0.6f * bubble.Radius;
    }

    /// <summary>
    /// The lesson is already running after 0.7 seconds but pauses the bubbles only later, so it's
    /// closed once before and once after that pause.
    /// </summary>
    [Theory]
    [InlineData(0.7, BubbleState.Active)]
    [InlineData(3, BubbleState.Paused)]
    public void AFirstLessonThatIsClosedLeavesEveryBubbleMovingAndTappable(double seconds, BubbleState meanwhile)
    {
        Tutorials = true;
        Start(seconds);
        Assert.True(Visitor.IsInTutorial);
        Assert.All(Machine.Bubbles, bubble => Assert.Equal(meanwhile, bubble.State));
        Move.Escape.Make();
        Run.Step(0.5);
        Assert.All(Machine.Bubbles, static bubble => Assert.True(bubble.State == BubbleState.Active && bubble.Object.Require<Button>().Interactable));
    }

    /// <summary>
    /// Clicks the button directly instead of through the pointer, so it also reaches a bubble that
    /// another one covers.
    /// </summary>
    private static void Tap(Bubble bubble) => bubble.Object.Require<Button>().Click();

    private void StartWithChances(float plain, float withPin)
    {
        // The chances are written into the loaded configuration, so the game has to be started
        // first.
        Start(1);
        foreach (BubblePopModel kind in Board.Bubbles.Concat(Board.GrowingBubbles))
        {
            kind.PopProbability = plain;
            kind.GoldenPinProbability = withPin;
        }
    }

    private void Earn(MenuType booster)
    {
        MenuManager.Navigate(booster);
        Run.Step(1);
        // The path is built from the name of the menu type, such as GoldenPin/Video.
        WatchVideo($"{booster}/Video");
        Run.Step(0.5);
    }
}
