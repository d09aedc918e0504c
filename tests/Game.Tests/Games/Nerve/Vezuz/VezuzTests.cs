// Vezuz pays the multiplier that the player chose, if the ball reaches it.
using Orvel.Games.Nerve.Vezuz;
using Orvel.Ui;
using Orvel.Ui.Kit;

namespace Orvel.Game.Tests.Games.Nerve.Vezuz;

public sealed class VezuzTests() : RestartableGame(OrvelApp.Vezuz)
{
    private static VezuzMenu Menu => Scene.Find<VezuzMenu>()!;

    /// <summary>
    /// Each three numbers are the minimum, maximum and step of a group. The first case shows that
    /// groups are sorted and cut at the top: 2.5 to 5 ends at 3. In the second, 2 and 3 occur in
    /// both groups but appear once, and the last step of 0.5 goes on past 3 to 4, because 4.5 would
    /// exceed 4.2. In the third, groups above the top, without width or with a step of zero add
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData(3, new[] { 2.5f, 5, 0.5f, 1.7f, 2, 0.1f }, new[] { 1.7f, 1.8f, 1.9f, 2, 2.5f, 3 })]
    [InlineData(4.2f, new[] { 1, 3, 1, 2, 3, 0.5f }, new[] { 1, 2, 2.5f, 3, 3.5f, 4 })]
    [InlineData(2, new[] { 1, 2, 1, 5, 9, 1, 3, 3, 1, 1, 2, 0f }, new[] { 1f, 2 })]
    public void TheLadderJoinsItsGroupsAndGoesOnToTheTop(float top, float[] groups, float[] targets) =>
        Assert.Equal(targets, VezuzTargetSelectionController.CreateTargetValues(top, Groups(groups)));

    /// <summary>
    /// A group from 2 to 2 has no width, so no range is valid. A group from 5 to 9 is valid but
    /// lies wholly above the top of 3.
    /// </summary>
    [Theory]
    [InlineData(new[] { 2, 2, 1f }, "At least one valid range")]
    [InlineData(new[] { 5, 9, 1f }, "No target values were produced")]
    public void ALadderWithoutARungIsRefused(float[] groups, string reason) =>
        Assert.Contains(reason, Assert.Throws<InvalidOperationException>(() => VezuzTargetSelectionController.CreateTargetValues(3, Groups(groups))).Message);

    /// <summary>
    /// The target is 1.5. A draw of 1.496 reaches it, as it rounds to 1.5 at two decimals, but 1.49
    /// doesn't. Halves go to the even number: 4.5 pays 4 and 7.5 pays 8. A draw of 90 pays no more
    /// than the target, 15 for a bet of 10.
    /// </summary>
    [Theory]
    [InlineData(1.5f, 3, 4)]
    [InlineData(1.496f, 5, 8)]
    [InlineData(90, 10, 15)]
    [InlineData(1.49f, 10, 0)]
    public void ReachingTheTargetPaysTheTarget(float drawn, long bet, long win) =>
        Assert.Equal(win, VezuzRules.Judge(drawn, 1.5f).IsWin ? VezuzRules.GetWin(bet, 1.5f) : 0);

    [Fact]
    public void TheTargetIsStillChosenAfterALookAtAnotherScreen()
    {
        Start(1);
        Run.Tap("Target/More");
        float target = Menu.ControlGroup.SelectedTarget;
        MenuManager.Navigate(MenuType.Leaderboard);
        Run.Step(1);
        MenuManager.ReturnPreviousMenu();
        Run.Step(1);
        // One tap goes from the first target, 1.1, to 1.2.
        Assert.Equal((1.2f, 1.2f), (target, Menu.ControlGroup.SelectedTarget));
    }

    [Fact]
    public void TheTagTellsTheWinOfTheChosenBet()
    {
        Start(1);
        Visitor.GetRich();
        Run.Tap("Bets/More");
        // 22 is a bet of 20 at the first target, 1.1. The space keeps a number such as 122 from
        // matching.
        Assert.Contains(Scene.Root.Child("tag")!.FindAll<Label>(), static label => label.Text.EndsWith(" 22", StringComparison.Ordinal));
    }

    [Fact]
    public void TheNumberEndsOnTheResultAndTheGarlandTearsOnlyForAWin()
    {
        Start();
        Visitor.GetRich();
        // Nine steps of 0.1 lead from 1.1 to 2.
        for (int step = 0; step < 9; step++)
            Run.Tap("Target/More");
        Assert.Equal(2, Menu.ControlGroup.SelectedTarget);
        List<bool> wins = [];
        // Written when the ball is spun and read when the same round finishes.
        float result = 0;
        Observer.Instance.Get<VezuzSpunEvent>().Subscribe(spun => result = spun.Result);
        Observer.Instance.Get<FinishEvent>().Subscribe(_ =>
        {
            Digits number = Menu.Machine.Object.Find<Digits>()!;
            bool isWin = result >= 2;
            bool isTorn = Menu.Machine.Object.Child("garland-right")!.Rotation != 0;
            Assert.Equal(($"x{result:0.##}", isWin, isWin), (number.Text, isTorn, number.Color.Green > number.Color.Red));
            // Reached only if the assertion above holds, so the count of 16 at the end proves that
            // every round was checked.
            wins.Add(isWin);
        });
        Visitor.Play(Run, 16);
        // Two distinct values mean that both a win and a loss came up. Without that, one half of
        // the check above might never have run.
        Assert.Equal((16, 2, 2), (wins.Count, wins.Distinct().Count(), Menu.ControlGroup.SelectedTarget));
    }

    [Fact]
    public void TheResultAndTheAchievementsGoByTheTargetThatHasPaidAndNotByTheHeight()
    {
        Start();
        float earned = 0;
        Observer.Instance.Get<FinishEvent>().Subscribe(finish => earned = finish.EarnedMultiplier);
        // The ball always reaches 1.57, while four taps set the target to 1.5. A bet of 10 must
        // therefore pay 15, and 1.57 must appear nowhere in the result.
        SetResult(1.57f);
        for (int step = 0; step < 4; step++)
            Run.Tap("Target/More");
        Visitor.Begin(Run);
        Run.StepUntil(static () => CurrentMenu == MenuType.RewardCollect);
        Assert.Equal((15, "x1.5", 1.5f), (Account.OwedGems, ResultNote, earned));
    }

    [Fact]
    public void TheNumberCountsDuringTheLaunchAndNotAfterIt()
    {
        Start();
        double spun = 0, finished = 0;
        Observer.Instance.Get<VezuzSpunEvent>().Subscribe(_ => spun = Time.Game);
        Observer.Instance.Get<FinishEvent>().Subscribe(_ => finished = Time.Game);
        // Below the first target of 1.1, so the round is a loss.
        SetResult(1.05f);
        PlayRound();
        // A second for the flight, and the pause before the result.
        Assert.InRange(finished - spun, 1.2, 1.25);
    }

    [Fact]
    public void TheNextSegmentBringsItsOwnBoardAfterTheRoundThatReachesIt()
    {
        Start();
        var model = (VezuzModel)GameConfigs.Instance.MachineModel!;
        // The new segment starts at two plays and has a single risk, borrowed from the third of
        // the first segment. After one round the target is therefore still 1.1, and after the
        // second it is 5.
        model.Segments.Add(new VezuzSegmentModel { MinPlayCount = 2, ModelsByRisk = [model.Segments[0].ModelsByRisk[2]] });
        new MachineConfigChangedEvent().Raise();
        PlayRound();
        Assert.Equal(1.1f, Menu.ControlGroup.SelectedTarget);
        PlayRound();
        Assert.Equal(5, Menu.ControlGroup.SelectedTarget);
        PlayRound();
        Assert.NotNull(PrefsUtils.Store.GetText("l_s2_r0_b0_t50"));
    }

    /// <summary>
    /// One range with equal ends and a probability of 1 leaves nothing to chance. Only the first
    /// board of the first risk and segment changes, so a test must play on that one.
    /// </summary>
    private static void SetResult(float result)
    {
        ((VezuzModel)GameConfigs.Instance.MachineModel!).Segments[0].ModelsByRisk[0].Boards[0].VezuzData =
            [new() { MinMultiplier = result, MaxMultiplier = result, WinProbability = 1 }];
        // Raised after the edit, so that listeners read the new data.
        new MachineConfigChangedEvent().Raise();
    }

    /// <summary>
    /// The length must be a multiple of three, or reading the last group throws.
    /// </summary>
    private static IEnumerable<VezuzRangeStepModel> Groups(float[] values) =>
        values.Chunk(3).Select(static group => new VezuzRangeStepModel { Min = group[0], Max = group[1], Step = group[2] });
}
