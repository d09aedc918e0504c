// However a run ends, Rivar pays what the rings show.
using Orvel.App.Models;
using Orvel.Games.Quick.Rivar;
using Orvel.Play.Chance;
using Orvel.Ui;
using static Orvel.Games.Quick.Rivar.ElementType;

namespace Orvel.Game.Tests.Games.Quick.Rivar;

/// <summary>
/// Runs spins with a known order of elements and checks ring positions, button texts and gems.
/// `Deal` starts the game and calls `Stack`, which writes the wanted results into the stored
/// shuffle bag and sets the machine up again so that it uses them. `Spin` and `Take` then play and
/// collect, each waiting until the result has settled. With the usual bet of 10, Blue moves the
/// first ring, Green the second and Red the third, Black moves them back, and Gray changes nothing.
/// </summary>
public sealed class RivarTests() : RestartableGame(OrvelApp.Rivar)
{
    private static TwistMenu Menu => Scene.Find<TwistMenu>()!;
    private static TwistGameControlGroup Panel => Menu.ControlGroup;
    private static TwistModel Model => (TwistModel)GameConfigs.Instance.MachineModel!;
    /// <summary>
    /// Position 0 lies before the first step, so a ring at 1 is worth the first step's value.
    /// </summary>
    private static int[] Positions => [.. Menu.Machine.Rings.Select(static ring => ring.CurrentStepIdx)];
    private static bool OffersRewind => Menu.Object.Child("Rewind")!.Active;
    private static TutorialType? ActiveTutorial => ServiceManager.Get<ITutorialService>().CurrentTutorial?.TutorialType;

    [Theory]
    [InlineData(2, 2, new[] { 2, 0 })]
    [InlineData(0, 2, new[] { 2, 1 })]
    [InlineData(2, 9, new[] { 3 })]
    [InlineData(2, -1, new[] { 0 })]
    public void ARingStaysWithinItsStepsAndFallsBackFromAnInstantReward(int rewindStepCount, int target, int[] visited)
    {
        // Position 2 is the instant reward, so the ring reaches it and then falls back by the
        // given count, though by at least one step, as the case with 0 shows. Targets outside the
        // ring are cut to its ends: 9 becomes 3 and -1 becomes 0.
        var ring = new RingModel(
            rewindStepCount,
            [new(RingStepType.Regular, 1), new(RingStepType.InstantReward, 3), new(RingStepType.Regular, 5)]);
        Assert.Equal(visited, ring.GetVisitedSteps(target).Select(static step => step.StepIndex));
    }

    [Fact]
    public void TheReelShowsTheDrawnElementAndTheButtonsTellNothingBeforeIt()
    {
        Deal(Blue, Blue, Green, Gray, Red, Black);
        // Taking a part moves each ring back one step and pays the difference: 2.9 less the 1.2
        // that stays gives 1.7. If nothing would stay on the rings, the part shows X0, as after
        // the first Blue.
        foreach ((ElementType element, string all, string part) in (ReadOnlySpan<(ElementType, string, string)>)
            [(Blue, "X1.2", "X0"), (Blue, "X2.9", "X1.7"), (Green, "X4.4", "X3.2"), (Gray, "X4.4", "X3.2"), (Red, "X6.3", "X5.1"), (Black, "X1.2", "X0")])
        {
            string before = Panel.All.MultiplierText;
            long gems = Gems;
            Run.Tap("Play");
            Run.Step(1);
            // The spin is drawn but still turning. A second spin and a collect must be refused,
            // and the button text must not give the result away.
            Assert.False(Menu.Play(false));
            Menu.OnAllPayoutClicked();
            Assert.Equal((before, gems - 10, false), (Panel.All.MultiplierText, Gems, Panel.IsCollectAvailable));
            Run.Step(1.8);
            Assert.Equal(
                (element, all, part),
                (Menu.Machine.Twister.Middle.ElementType, Panel.All.MultiplierText, Panel.Partial.MultiplierText));
        }
        Assert.False(OffersRewind);
    }

    [Fact]
    public void APartAndTheRestAreTheWholeAndTheRestWaitsForASpinThatCanBePaid()
    {
        Deal(Blue, Blue, Blue, Green, Gray);
        Spin(4);
        // Three Blue and one Green are worth 4.8 + 1.5 = 6.3 times the bet, or 63 gems. The rings
        // fall back to 2.9, so 34 are paid now and 29 stay owed.
        Assert.Equal(34, Take("TakePart"));
        Assert.Equal([2, 0, 0], Positions);
        Assert.Equal((PayoutButtonState.Awaiting, 29, true), (Panel.PayoutState, Account.OwedGems, Menu.IsGameRunning));

        // Leaves 9 gems, one less than a spin costs, so the rest can be taken without another
        // spin.
        new GemSpentEvent(Gems - 9, EconomyPlace.None).Raise();
        Assert.Equal(29, Take("TakeAll"));
        Assert.Equal((0, false), (Account.OwedGems, Menu.IsGameRunning));
    }

    [Theory]
    [InlineData("quit")]
    [InlineData("kill")]
    [InlineData("screen")]
    public void ABreakOffPaysTheRingsAndTheInstantRewardOfTheSpinThatIsDrawn(string how)
    {
        Deal(Green, Blue, Blue, Blue, Blue, Blue, Blue);
        Spin(6);
        Run.Tap("Play");
        Run.Step(0.5);
        // Green is worth 15. The sixth Blue reaches the instant reward of 60, and its ring falls
        // back to the third step, worth 48. `Gems` is read after the tap on Play, so the bet is
        // already gone from it.
        long expected = Gems + 15 + 60 + 48;
        if (how == "quit")
            Restart();
        else if (how == "kill")
            CrashAndRestart();
        else
            MenuManager.Navigate(MenuType.Boot);
        Run.Step(4);
        Assert.Equal((expected, 0), (Gems, Account.OwedGems));
    }

    [Fact]
    public void ARunKeepsItsBoardAndAFreeSpinsRingsArePaidOnTheirOwnBet()
    {
        Deal(Red, Blue);
        new RewardedPlayEarnedEvent(100).Raise();
        Run.Step(3);
        long gems = Gems;
        // Neither change may touch the running free spin, which is worth 1.9 times its own bet of
        // 100.
        new RiskFactorChangedEvent(0).Raise();
        new BoardIndexChangedEvent(0).Raise();
        Assert.Equal(190, Account.OwedGems);
        Assert.EndsWith("190", Panel.All.AmountText);

        Spin();
        // The next spin costs the normal 10, so the 190 must be paid out first. Blue then counts
        // from empty rings, giving 12 and not a win on the old bet.
        Assert.Equal((gems + 190 - 10, 12), (Gems, Account.OwedGems));
        Assert.Equal([1, 0, 0], Positions);
    }

    [Fact]
    public void ARewindUndoesTheBlackHoleAlsoBehindACollectAndBehindAnotherRewind()
    {
        Deal(Red, Red, Red, Red, Black, Black, Black, Gray);
        Spin(4);
        // Moves the Red ring from its fourth step to its third, worth 83. Each Black then takes it
        // to 48, and the video must bring back exactly 83, both after this collect and after an
        // earlier rewind.
        Take("TakePart");
        for (int i = 0; i < 2; i++)
        {
            Spin();
            Assert.Equal((48, true), (Account.OwedGems, OffersRewind));
            WatchVideo("Rewind");
            Assert.Equal(
                (83, "X8.3", false, true),
                (Account.OwedGems, Panel.All.MultiplierText, OffersRewind, Panel.IsCollectAvailable));
            Run.Step(2);
        }
        // Plays the last Black and then Gray. The offer belongs to the spin just lost, so it must
        // be gone after another one.
        Spin(2);
        Assert.False(OffersRewind);
    }

    [Theory]
    [InlineData("TakeAll")]
    [InlineData("TakePart")]
    [InlineData("quit")]
    [InlineData("kill")]
    public void ARewindThatIsStillShownPaysItsWinOnceAndLetsNoSpinBegin(string then)
    {
        Deal(Red, Red, Red, Black, Green);
        Spin(4);
        WatchVideo("Rewind");
        long gems = Gems;
        Assert.False(Menu.Play(false));
        if (then == "quit")
            Restart();
        else if (then == "kill")
            CrashAndRestart();
        else
            Take(then);
        Run.Step(4);
        // The sum of balance and debt holds for each way out: a part leaves some of the 83 owed,
        // while the others pay it in full. A win paid twice or lost would change it.
        Assert.Equal(gems + 83, Gems + Account.OwedGems);
        if (then is "quit" or "kill")
            return;
        Spin();
        Assert.Equal((Green, true), (Menu.Machine.Twister.Middle.ElementType, Panel.IsCollectAvailable));
    }

    [Fact]
    public void AChainRewardClaimedDuringARunIsPaidBeforeItsEnd()
    {
        Deal(Red);
        Spin();
        long gems = Gems;
        MenuManager.Navigate(MenuType.EndlessChain);
        Run.Step(3);
        Run.Tap("OpenCard/Claim");
        Run.PressKey("Escape");
        Run.Step(4);
        Run.Tap("RewardCollect/Collect");
        Run.Step(0.5);
        Assert.Equal((gems + 100, true), (Gems, Menu.IsGameRunning));
    }

    [Fact]
    public void TheHyperDriveLastsItsSpinsOrUntilACollect()
    {
        Deal(Blue, Green, Red, Blue, Blue);
        new HyperDriveEarnedEvent(2).Raise();
        // Opening the leaderboard would end the hyper drive, so its button must do nothing.
        Menu.OnLeaderboardButtonClicked();
        Run.Step(1);
        Assert.Equal(MenuType.Main, CurrentMenu);
        Spin(3);
        // The two boosted spins move Blue and Green by two steps each, and Red moves by one again.
        Assert.Equal([2, 2, 1], Positions);
        new HyperDriveEarnedEvent(5).Raise();
        Take("TakeAll");
        Spin();
        // Four boosted spins were still left, so a Blue that moves by just one step shows that the
        // collect ended them.
        Assert.Equal([1, 0, 0], Positions);
    }

    [Fact]
    public void AnotherSegmentKeepsThePositionsAndPaysWhatTheyAreWorthLess()
    {
        Start(1);
        // A ring with a single step of 0.5, worth 5 gems, so the second Blue can't keep its place
        // at step 2.
        RingModel small = new(1, [new(RingStepType.Regular, 0.5f)]);
        Model.Segments.Add(new TwistSegmentModel(2, [new([new([1, 0, 0, 0, 0], [small, small, small], 2)])]));
        new MachineConfigChangedEvent().Raise();
        Stack(Blue, Blue);
        Spin(2);
        Assert.Equal([1, 0, 0], Positions);
        // Two Blue were worth 29 on the old rings. The new position is worth only 5, and the other
        // 24 are owed as a reward, so the player loses nothing.
        Assert.Equal((MenuType.RewardCollect, 29), (CurrentMenu, Account.OwedGems));
    }

    [Fact]
    public void AnInstantRewardWaitsForEveryLessonAndIsPaidOnce()
    {
        Tutorials = true;
        Start(1);
        // Must come before `Stack`, which sets the machine up from this model. The first Red step,
        // worth 19, now pays at once.
        Model.Segments[0].Boards[0].Risks[0].Rings[2].Steps[0].Type = RingStepType.InstantReward;
        Stack(Red);
        long gems = Gems;
        Spin();
        foreach (TutorialType tutorial in (TutorialType[])[TutorialType.MarsTwistElement, TutorialType.InstantRewardAndMoveBack])
        {
            Run.Step(2);
            // The menu must still be the main one during each lesson, since a reward popup would
            // cover what is being explained.
            Assert.Equal((tutorial, MenuType.Main), (ActiveTutorial, CurrentMenu));
            Run.Tap(Vector2.Zero);
        }
        Run.Step(1);
        Move.Escape.Make();
        Run.Step(1);
        Assert.Equal((gems - 10 + 19, 0), (Gems, Account.OwedGems));
    }

    [Fact]
    public void EachThingIsTaughtWhenItFirstComesAndTakingLightsWhatItPays()
    {
        Tutorials = true;
        List<TutorialType> taught = [];
        Start(1);
        // Subscribed after the start, when the Play lesson is already open, which is why that
        // lesson is missing from `order`.
        Observer.Instance.Get<TutorialStartedEvent>().Subscribe(started => taught.Add(started.Tutorial.TutorialType));
        Stack(Blue, Blue, Gray, Black, Green, Green);
        Assert.Equal(TutorialType.Play, ActiveTutorial);
        Spin();
        TapTheElementAway();
        Spin();
        Assert.Equal(TutorialType.PartialCollect, ActiveTutorial);
        Take("TakePart");
        Spin();
        TapTheElementAway();
        Assert.Equal((TutorialType.Collect, 1), (ActiveTutorial, Prizes));
        Spin();
        TapTheElementAway();
        Spin();
        TapTheElementAway();
        Spin();
        // The last Green brings no new lesson, so no prize is lit until the pointer rests on a
        // collect button.
        Assert.Equal(0, Prizes);
        Input.State.PointerMove(Scene.Root.Child("TakeAll")!.WorldPosition);
        Run.Step(0.5);
        Assert.Equal(1, Prizes);
        TutorialType[] order =
        [
            TutorialType.EarthTwistElement, TutorialType.PartialCollect, TutorialType.RocketTwistElement,
            TutorialType.Collect, TutorialType.BlackHoleTwistElement, TutorialType.SaturnTwistElement,
        ];
        Assert.Equal(order, taught);

        void TapTheElementAway()
        {
            Run.Tap(Vector2.Zero);
            Run.Step(1);
        }
    }

    private static int Prizes => Menu.Object.FindAll<PrizeLight>().Count(static light => light.Object.Alpha > 0.5f);

    private void Deal(params ElementType[] results)
    {
        Start(1);
        Stack(results);
    }

    // Moves these results to the front of the stored shuffle bag.
    private static void Stack(params ElementType[] results)
    {
        TwistRiskModel risk = Model.Segments[0].Boards[0].Risks[0];
        // The shuffle bag must still hold exactly the configured results, or the game rejects it.
        List<int> rest = [.. risk.WinPercentages.SelectMany(static (weight, result) => Enumerable.Repeat(result, 10 * (int)weight))];
        // `Remove` takes out one match for each result, so the bag keeps its make-up. It does
        // nothing when no match is left, so a test can't ask for more of an element than the bag
        // holds.
        foreach (ElementType result in results.Prepend(Gray))
            rest.Remove((int)result);
        PrefsUtils.Store.SetText("t_s0_b0_r0", CachedRandomDistribution.Encode([(int)Gray, .. results.Select(static result => (int)result), .. rest]));
        // Index 0 stands on the extra Gray, and the first spin draws the item behind it, which is
        // the first wanted result.
        PrefsUtils.SetValue("t_s0_b0_r0_index", 0);
        // Must follow both writes, so that the machine picks up the new bag. Without progress
        // kept, the rings start at 0.
        Menu.Machine.Setup(Model, Model.Segments[0], 0, 0, keepProgress: false);
    }

    private void Spin(int count = 1)
    {
        for (int i = 0; i < count; i++)
        {
            Run.Tap("Play");
            Run.Step(3.6);
        }
    }

    /// <summary>
    /// Returns what reached the balance, not what the button promised. Escape closes the popup that
    /// holds the win back.
    /// </summary>
    private long Take(string button)
    {
        long gems = Gems;
        Run.Tap(button);
        Run.Step(1);
        Move.Escape.Make();
        Run.Step(0.35);
        return Gems - gems;
    }
}
