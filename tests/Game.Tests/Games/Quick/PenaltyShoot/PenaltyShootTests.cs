// A shot pays what its target showed, whatever happens while the ball flies.
using Newtonsoft.Json.Linq;
using Orvel.App.Models;
using Orvel.Games.Quick.PenaltyShoot;
using Orvel.Ui;

namespace Orvel.Game.Tests.Games.Quick.PenaltyShoot;

/// <summary>
/// Shoots at a goal whose outcome is rigged and checks what is paid, saved and shown, including
/// when boosters, restarts or other screens interrupt the ball. StartRigged writes ten targets with
/// certain results and a single bet of 100, then starts the game; Streak adds the streak bar to
/// that configuration. Shoot taps a target, lets the ball fly and returns the change in gems: 100
/// for a goal at double, 400 for a golden goal at five times, -100 for a miss. Some tests call the
/// machine directly, and the last one uses the shipped configuration.
/// </summary>
public sealed class PenaltyShootTests() : RestartableGame(OrvelApp.PenaltyShoot)
{
    // Targets of the rigged goal: shots at even numbers always score, shots at odd ones never do.
    private const int Scores = 0;
    private const int Fails = 1;

    /// <summary>
    /// The tests below show the effect: the second goal adds 500 gems, and the fourth opens the
    /// Freeze offer.
    /// </summary>
    private const string FourSteps = """[{"type":0},{"type":1,"reward":500},{"type":0},{"type":2,"menu_type":28}]""";

    /// <summary>
    /// Looked up at each use, because a restart replaces the menu and all that hangs on it.
    /// </summary>
    private static PenaltyShootMenu Menu => (PenaltyShootMenu)MenuManager.Service.GetMenu(MenuType.Main)!;
    private static PenaltyShootMachine Machine => Menu.Machine;
    private static SceneObject Ball => Machine.PenaltyShootExecutor.Ball.Object;
    private static Goalkeeper Keeper => Machine.Object.Find<Goalkeeper>()!;
    private static GoalNetSimulation Net => Machine.Object.Find<GoalNetSimulation>()!;

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(7, false)]
    public void TheBallReachesItsTargetAndTheGlovesAreThereOnlyForASave(int kickerType, bool hasKicker)
    {
        StartRigged(new JObject { [RemoteConfigKeys.KickerType] = kickerType });
        Assert.Equal(hasKicker, Machine.Object.Find<Kicker>()!.Object.Active);
        bool hasArrived = false;
        // A goal and a save raise different events, and either one marks the ball's arrival.
        Observer.Instance.Get<PenaltyShootGoalEvent>().Subscribe(_ => hasArrived = true);
        Observer.Instance.Get<PenaltyShootSavedEvent>().Subscribe(_ => hasArrived = true);
        foreach (ShootPoint point in Machine.ShootPoints)
        {
            foreach (bool isGoal in (bool[])[true, false])
            {
                hasArrived = false;
                // Shoots past the menu, so no stake is taken and the test sets the outcome itself.
                Machine.ShootAsync(new Shot(point, isGoal, 2, 200, IsKeeperFrozen: false), default).Forget();
                Run.StepUntil(() => hasArrived);
                Assert.InRange(Vector2.Distance(Ball.WorldPosition, point.Object.WorldPosition), 0, 8);
                // For a save the gloves must be within 50 of the ball; for a goal they must be at
                // least 150 away, so that the ball doesn't seem to pass through them.
                Assert.InRange(Vector2.Distance(Ball.WorldPosition, Keeper.Grip), isGoal ? 150 : 0, isGoal ? 1000 : 50);
                // The keeper's state is the dive towards this point for a save, and anything else
                // for a goal.
                Assert.Equal(isGoal, Keeper.State != PenaltyGoalkeeperAnimator.FindTriggerIdBy(point));
                double arrival = Time.Game;
                Run.StepUntil(static () => Machine.IsReadyToUse);
                Assert.InRange(Time.Game - arrival, 1.4, 2.2);
            }
        }
    }

    [Fact]
    public void AShotCostsOneBetWhateverIsTappedAndBringsExperienceEitherWay()
    {
        StartRigged();
        List<FinishEvent> finishes = [];
        Observer.Instance.Get<FinishEvent>().Subscribe(finishes.Add);
        long before = Gems;
        Run.Tap("Target0");
        Run.Step(0.3);
        // The ball is already flying, so neither this tap nor the request below may take a second
        // stake or start another shot.
        Run.Tap("Play");
        new PenaltyShootRequestEvent(Machine.ShootPoints[2]).Raise();
        Run.Step(6);
        Shoot(Fails);
        Assert.Equal([(200, 2), (0, 2)], finishes.Select(static finish => (finish.WinAmount, finish.EarnedMultiplier)));
        // The goal wins 100 net and the miss loses 100, which leaves the balance unchanged, while
        // both shots together bring 10 experience.
        Assert.Equal((before, 10), (Gems, Account.Experience));
    }

    [Fact]
    public void TheNetBulgesAroundTheBallHoldsAtItsFrameAndSettlesAtAnyFrameRate()
    {
        StartRigged();
        foreach (float frame in (float[])[1 / 144f, 1 / 60f, 0.05f])
        {
            Net.ApplyBallImpact(Vector2.Zero);
            float most = 0;
            for (float time = 0; time < 3; time += frame)
            {
                Runtime.Current.Step(frame);
                most = Math.Max(most, Net.GetDeformationAt(new Vector2(170, 0)));
                // A point on the frame must not move in any step, however hard the net beside it
                // swings.
                Assert.Equal(0, Net.GetDeformationAt(new Vector2(0, 500)));
            }
            // The greatest bulge is taken over the whole run, so it is found at a coarse frame of
            // 0.05 seconds too; after 3 seconds the net must be almost flat.
            Assert.InRange(most, 50, 170);
            Assert.InRange(Net.GetDeformationAt(new Vector2(170, 0)), 0, 5);
        }
    }

    [Fact]
    public void TheStreakPaysOffersAndCountsAtItsLastStep()
    {
        // Without the streak rule a miss costs its stake but keeps the step, as the third shot
        // shows. The bar may be completed twice; the miss after that finds it started over and
        // reports -1, no step reached.
        StartRigged(Streak(isStreak: false, resetCount: 2));
        (int Target, int Step, long Gain, bool Offers)[] shots =
            [
                (Scores, 0, 100, false),
                (Scores, 1, 600, false),
                (Fails, 1, -100, false),
                (Scores, 2, 100, false),
                (Scores, 3, 100, true),
                (Scores, 3, 100, true),
                (Fails, -1, -100, false),
            ];
        foreach ((int target, int step, long gain, bool offers) in shots)
        {
            // Values of a tuple are worked out from left to right, so the shot is over before the
            // step and the menu are read.
            Assert.Equal((gain, step, offers), (Shoot(target), Account.LastStreak, CurrentMenu == MenuType.Freeze));
            // The offer covers the targets and must be closed before the next shot.
            if (offers)
                Run.Tap("Freeze/Reject");
            Run.Step(0.5);
        }
    }

    [Fact]
    public void AStreakOutlivesARestartButNotAMissThatIsQuitAndAStepBeyondTheBarIsItsLast()
    {
        StartRigged(Streak(isStreak: true, resetCount: 1));
        Shoot(Scores);
        Restart(1);
        // 600 is the goal's 100 plus the 500 of the second step, so the first goal was remembered
        // across the restart.
        Assert.Equal(600, Shoot(Scores));
        // The game is quit right after the tap. The miss was decided by then and must end the
        // streak.
        Run.Tap($"Target{Fails}");
        Restart(1);
        Assert.Equal(-1, Account.LastStreak);

        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastStreak, 9).Raise();
        Restart(1);
        // Step 9 lies beyond the four steps and counts as a finished bar, so the goal starts again
        // at step 0 and pays no reward.
        Assert.Equal((100, 0), (Shoot(Scores), Account.LastStreak));
    }

    [Fact]
    public void AFrozenKeeperSavesOnlyTheMiddleAndNothingCanBeChangedUntilHeThaws()
    {
        JObject config = Streak(isStreak: true, resetCount: 1);
        config[RemoteConfigKeys.FreezeModel] = new JObject { ["duration_ms"] = 200_000 };
        StartRigged(config);
        MenuManager.Navigate(MenuType.Freeze);
        Run.Step(0.6);
        WatchVideo("Freeze/Video");
        // Target 1 has no chance of its own, yet scores against the frozen keeper; target 5 is the
        // one he still saves, which also ends the streak.
        Assert.Equal((100, -100), (Shoot(Fails), Shoot(5)));
        Assert.All(Enumerable.Range(0, 60), _ => Assert.True(Machine.Draw(100, null).IsGoal));
        Assert.Equal((Goalkeeper.Freeze, true, -1), (Keeper.State, Menu.IsGameRunning, Account.LastStreak));

        // The configured 200,000 milliseconds run out, and target 1 fails again afterwards.
        Run.Step(200);
        Assert.Equal((Goalkeeper.Idle, false, true), (Keeper.State, Menu.IsGameRunning, Run.Find("Streak").Active));
        Assert.Equal(-100, Shoot(Fails));
    }

    [Theory]
    [InlineData(true, 400, 100)]
    [InlineData(false, 100, 400)]
    public void AShotPaysWhatItsTargetShowedWhenGoldenGoalEndsOrBeginsUnderIt(bool isGoldenAtFirst, long first, long second)
    {
        StartRigged();
        new GoldenGoalStateChangedEvent(isGoldenAtFirst).Raise();
        // The change comes 1.6 seconds after the tap, with the ball under way. The shot keeps the
        // multiplier of its start, 5 x 100 - 100 = 400 or 2 x 100 - 100 = 100, and the next one
        // uses the new state.
        Assert.Equal(first, Shoot(Scores, () => new GoldenGoalStateChangedEvent(!isGoldenAtFirst).Raise()));
        Assert.Equal(second, Shoot(Scores));
    }

    [Fact]
    public void LeavingTheScreenPaysTheShotEndsTheBoostersAndLeavesTheBallOnItsSpot()
    {
        StartRigged();
        new GoldenGoalStateChangedEvent(true).Raise();
        new FreezeStateChangedEvent(true).Raise();
        long before = Gems;
        Run.Tap("Target0");
        Run.Step(2.4);
        // Leaves in mid-shot. The golden win of 400 must still be paid, and the plain 100 of the
        // last shot shows that the booster did not outlast the visit.
        MenuManager.Navigate(MenuType.Leaderboard);
        Run.Step(0.6);
        Move.Escape.Make();
        Run.Step(2);
        Assert.Equal(
            (before + 400, Football.Spot, Goalkeeper.Idle, false),
            (Gems, Ball.Position, Keeper.State, Menu.IsGameRunning));
        Assert.Equal(100, Shoot(Scores));
    }

    [Fact]
    public void TheLessonWaitsForAShotThatReallyStartsAndLeavesTheTargetsFree()
    {
        // Set before StartRigged, which switches the automatic offers off unless tutorials are on.
        Tutorials = true;
        StartRigged();
        // Without gems the tap can't start a shot, so the lesson must still be waiting once the
        // player has gems again.
        new GemSpentEvent(Gems, EconomyPlace.Play).Raise();
        Run.Tap("Target0");
        Run.Step(1);
        Move.Escape.Make();
        Visitor.GetRich();
        Run.Step(1);
        Assert.True(Run.Find("TutorialDim").Active);

        Shoot(Scores);
        // After the first shot the lesson turns to Play and holds the targets back until that has
        // been tapped.
        Assert.False(Machine.ShootPointsGroup.Interactable);
        Run.Tap("Play");
        Run.Step(6);
        Assert.Equal((false, true, 1), (Visitor.IsInTutorial, Machine.ShootPointsGroup.Interactable, Machine.ShootPointsGroup.Alpha));
    }

    [Fact]
    public void NoShippedTargetPassesTheRangeWithTheGemsOfTheStreak()
    {
        Start();
        var model = (PenaltyShootModel)GameConfigs.Instance.MachineModel!;
        List<StreakBarStepModel> steps = GameConfigs.Instance.StreakBarModel.Steps;
        Assert.True(GameConfigs.Instance.StreakBarModel is { IsStreak: true, CompletionResetCount: 1 });
        IEnumerable<ShootPointModel> points = model.Segments
            .SelectMany(static segment => segment.Boards)
            .SelectMany(static board => board.Risks)
            .SelectMany(static risk => risk.ShootPoints);
        Assert.All(points, point =>
        {
            double chance = point.WinProbability;
            // Share of shots taken with an empty bar. A shot with i goals behind it is chance^i
            // times as frequent, and all shares add up to 1. With a chance of 0.5 and 4 steps it
            // is 0.5 / 0.9375 = 0.533. The chance must be below 1, which would give 0 / 0.
            double startShare = (1 - chance) / (1 - Math.Pow(chance, steps.Count));
            // Gems per shot from the bar: a step is reached by i + 1 goals in a row. A reward of
            // 500 on the second step would add 500 x 0.533 x 0.25, about 67.
            double gift = steps.Select((step, i) => step.Reward * startShare * Math.Pow(chance, i + 1)).Sum();
            // The streak's fixed reward raises the return most for the smallest bet.
            Assert.InRange(point.GetReturn(model.Bets[0]) + gift / model.Bets[0], 0.91, 0.97);
        });
    }

    private static JObject Streak(bool isStreak, int resetCount) => new()
    {
        [RemoteConfigKeys.StreakBarModel] = new JObject
        {
            ["enabled"] = true,
            ["is_streak"] = isStreak,
            ["completion_reset_count"] = resetCount,
            ["steps"] = JArray.Parse(FourSteps),
        },
    };

    private void StartRigged(JObject? config = null)
    {
        // Even ids get a chance of 1 and odd ids 0, so target 4 scores and target 5 fails without
        // any luck.
        IEnumerable<string> points = Enumerable.Range(0, 10).Select(static id =>
            $$"""{ "id": {{id}}, "multiplier": 2, "golden_goal_multiplier": 5, "win_probability": {{1 - id % 2}} }""");
        config ??= [];
        // Added to the caller's own object, so its streak or booster settings are written along
        // with the rigged goal.
        config[RemoteConfigKeys.PenaltyShootModel] = JObject.Parse($$"""
            {
              "bets": [100],
              "segments": [{ "min_play_count": 0, "boards": [{ "risks": [{ "shoot_points": [{{string.Join(',', points)}}] }] }] }]
            }
            """);
        if (!Tutorials)
            config[RemoteConfigKeys.AutoLB] = new JArray();
        WriteFile("remote-config.json", config.ToString());
        Start(1.5);
    }

    // Returns the gems that the shot won, less its stake.
    private long Shoot(int target, Action? meanwhile = null)
    {
        long before = Gems;
        Run.Tap($"Target{target}");
        // Long enough for the shot to be drawn and the ball to fly, so that the callback meets it
        // under way.
        Run.Step(1.6);
        meanwhile?.Invoke();
        Run.StepUntil(static () => Machine.IsReadyToUse);
        // Leaves time after the machine is ready for the win to reach the balance and for an offer
        // to open.
        Run.Step(0.8);
        return Gems - before;
    }
}
