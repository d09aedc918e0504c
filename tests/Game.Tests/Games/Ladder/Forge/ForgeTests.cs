// Forge pays what the sword is worth, even if the game is closed.
using Orvel.App.Models;
using Orvel.Game.Tests.Tutorial;
using Orvel.Games.Ladder.Forge;

namespace Orvel.Game.Tests.Games.Ladder.Forge;

/// <summary>
/// Tests play whole rounds through the buttons, on roads written into the config file, so the
/// balances below start from 1000 gems.
/// </summary>
public sealed class ForgeTests() : RestartableGame(OrvelApp.Forge)
{
    private static ForgeMachine Machine => Scene.Find<ForgeMachine>()!;

    /// <summary>The three strikes pay x1.5, x3 and x6. "101" stands for a second strike that breaks the sword.</summary>
    [Theory]
    [InlineData("111", 100, "Play Play Take", 300)]
    [InlineData("111", 100, "Play Play Play", 600)]
    [InlineData("101", 100, "Play Play", 0)]
    [InlineData("111", 3, "Play Take", 4)]
    [InlineData("111", 5, "Play Take", 8)]
    public void ARoundPaysWhatItsLastStrikeMadeOfTheSword(string strikes, long bet, string taps, long paid)
    {
        // A strike's chance is 0 or 1, so the road alone decides the round and no luck is
        // involved.
        StartOn(Road(strikes), bet);
        // The third strike ends the round by itself, which is why "Play Play Play" has no "Take"
        // after it.
        foreach (string tap in taps.Split(' '))
            TapAndWait(tap);
        Run.Step(1);
        Assert.Equal(MenuType.Result, CurrentMenu);
        Assert.Equal(paid == 0, Machine.Sword.IsBroken);

        Run.Tap(paid > 0 ? "Collect" : "Continue");
        Run.Step(1);
        // Half gems go to the even number: 3 x 1.5 = 4.5 pays 4, but 5 x 1.5 = 7.5 pays 8.
        Assert.Equal(1000 - bet + paid, Gems);
        // Closing the result must also bring back a whole sword with its first picture, or the
        // next round would start with the old one.
        Assert.Equal((false, Sword.PictureOf(0, 0)), (Machine.Sword.IsBroken, Machine.Sword.Picture));
    }

    [Fact]
    public void TapsDuringAStrikeDoNothingAndTheAmountWaitsForTheHammer()
    {
        StartOn(Road("111"), 100);
        var take = Scene.Find<Orvel.Ui.Controls.TakeButton>()!;
        TapAndWait("Play");
        ForgeMenu menu = Scene.Find<ForgeMenu>()!;
        // Calling the handlers directly goes past the buttons, so the menu itself has to refuse a
        // second strike or a sale while the hammer moves.
        menu.OnForgeButtonClick();
        Run.Step(0.3);
        menu.OnForgeButtonClick();
        menu.OnSellButtonClick();
        // The strike to 300 has begun, but the button keeps 150 until the hammer has landed.
        Assert.Equal(150, take.Amount);
        Run.Step(4);
        // Step 2 and not 3 proves that the extra strike was dropped and not queued.
        Assert.Equal((ForgeGameState.Playing, 2, 300), (Machine.State, Machine.StepIndex, take.Amount));
        // Sorting by x gives the road from left to right, whatever order the scene finds the items
        // in.
        IEnumerable<MultiplierItemState> states = Scene.FindAll<MultiplierItem>()
            .Where(static item => item.Object.Active)
            .OrderBy(static item => item.Object.Position.X)
            .Select(static item => item.State);
        Assert.Equal([MultiplierItemState.Passed, MultiplierItemState.Current, MultiplierItemState.Upcoming], states);
    }

    [Theory]
    [InlineData("111", 1200)]
    [InlineData("101", 900)]
    public void AStrikeCountsFromTheMomentTheHammerRises(string strikes, long gems)
    {
        StartOn(Road(strikes), 100);
        TapAndWait("Play");
        // Here the test doesn't wait for the strike to end, so the crash comes while the hammer is
        // still moving.
        Run.Tap("Play");
        Run.Step(0.1);
        CrashAndRestart(2);
        // The second strike counts already: 1000 - 100 + 300 = 1200 if it holds, or 900 if it
        // breaks the sword.
        Assert.Equal(gems, Gems);
    }

    [Fact]
    public void AFreeRoundThatBeginsDuringTheBoardTutorialCanBePlayedToItsEnd()
    {
        // Both roads are the same, so the payout doesn't depend on which one the free round gets.
        StartOn($"{Road("111")}, {Road("111")}", 100);
        GameConfigs.Instance.TutorialsConfig = new TutorialsConfig([new TutorialData(TutorialType.BoardSelection, true)]);
        // Play and Collect are marked as done, which leaves the board tutorial as the one to show.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TutorialProgression, new TutorialProgression([TutorialType.Play, TutorialType.Collect])).Raise();
        TutorialUtils.TryShowTutorial(TutorialGame.Service, TutorialType.BoardSelection);
        Run.Step(1);
        Assert.True(TutorialGame.Service.IsTutorialActive);
        new RewardedPlayEarnedEvent(100).Raise();
        TapAndWait("Play");
        Assert.False(TutorialGame.Service.IsTutorialActive);
        TapAndWait("Take");
        // No bet is taken: 1000 + 150. The win isn't collected here, so it may still be among the
        // owed gems.
        Assert.Equal(1150, Gems + Account.OwedGems);
    }

    [Theory]
    [InlineData("")]
    [InlineData("""{ "chance_items": [] }""")]
    [InlineData("""{ "chance_items": [{ "lane_by_risk": [{ "multiplier": 2, "probability": 1.5 }] }] }""")]
    [InlineData("""{ "chance_items": [{ "lane_by_risk": [{ "multiplier": 0.01, "probability": 1 }] }] }""")]
    [InlineData("""{ "chance_items": [{ "lane_by_risk": [{ "multiplier": 2, "probability": 1 }] }, { "lane_by_risk": [] }] }""")]
    public void ARoadThatCannotBePlayedGivesWayToTheShippedOnes(string road)
    {
        // A bad road is expected to report errors, which must not fail the test.
        FailOnErrors = false;
        StartOn(road, 20);
        Assert.Equal(3, Scene.Find<ForgeMenu>()!.Roads.Count);
    }

    private static string Road(string strikes)
    {
        // The digits go into the JSON as probabilities: "101" gives steps with chances 1, 0 and 1.
        IEnumerable<string> steps = strikes.Zip(["1.5", "3", "6"], static (probability, multiplier) =>
            $$"""{ "lane_by_risk": [{ "multiplier": {{multiplier}}, "probability": {{probability}} }] }""");
        return $$"""{ "chance_items": [{{string.Join(", ", steps)}}] }""";
    }

    private void StartOn(string road, long bet)
    {
        // The file has to be there before the start. It offers a single bet, and an empty road
        // leaves an empty list.
        WriteFile("remote-config.json", $$"""{ "game_machine_model": { "bets": [{{bet}}], "roads": [{{road}}] } }""");
        Start(3);
    }

    private void TapAndWait(string button)
    {
        Run.Tap(button);
        // Without this short step the state might not be Forging yet, and the wait below would end
        // at once.
        Run.Step(0.1);
        Run.StepUntil(static () => Machine.State != ForgeGameState.Forging, 5);
    }
}
