// The coins land as decided, and quitting pays what the toss would have paid.
using Orvel.Games.Quick.ReziZu;
using static Orvel.Games.Quick.ReziZu.ReziZuGameControlGroup;

namespace Orvel.Game.Tests.Games.Quick.ReziZu;

/// <summary>
/// Plays rounds on roads whose tosses are certain to win or lose, then checks coins, texts and
/// gems. `Road` turns a string of digits into a road, `StartOn` writes it to the remote
/// configuration before the game starts, and `Play` starts a round and taps the named buttons in
/// turn. Tests that crash and restart compare the balance with what the toss already drawn was
/// worth.
/// </summary>
public sealed class ReziZuTests() : RestartableGame(OrvelApp.ReziZu)
{
    private static ReziZuMainMenu Menu => Scene.Find<ReziZuMainMenu>()!;
    private static string Plaque => Menu.Machine.Object.Child("Plaque")!.Find<Label>()!.Text;

    /// <summary>In <c>tosses</c>, each digit is one toss: 1 wins, 0 loses.</summary>
    [Theory]
    [InlineData("1", 25, "Heads", 47)]
    [InlineData("0", 100, "Tails", 0)]
    [InlineData("111", 100, "Heads Tails Take", 380)]
    [InlineData("111", 100, "Tails Tails Heads", 760)]
    [InlineData("101", 100, "Heads Heads", 0)]
    public void ARoundPaysItsLastRightCall(string tosses, long bet, string taps, long paid)
    {
        // Configure a second chance for single tosses: they must ignore it.
        StartOn(Road(tosses), bet, secondChance: tosses.Length == 1 ? 1 : 0);
        // The last multiplier won applies to the whole bet, and fractions are dropped: 25 at 1.9
        // is 47.5 and pays 47. The third right call ends the road, so 760 is paid without a tap on
        // Take.
        Play(taps);
        Assert.Equal(MenuType.Result, CurrentMenu);
        Run.Tap(paid > 0 ? "Collect" : "Continue");
        Run.Step(1);
        Assert.Equal((1000 - bet + paid, GameState.ReadyToPlay), (Gems, Menu.ControlGroup.CurrentState));
    }

    [Theory]
    [InlineData("1", "Heads", "H")]
    [InlineData("0", "Heads", "T")]
    [InlineData("1", "Tails", "TT")]
    [InlineData("0", "Heads", "TH")]
    [InlineData("0", "Tails", "HTT")]
    public void TheCoinsComeToRestOnWhatWasDrawn(string toss, string call, string faces)
    {
        StartOn(Road(toss), 100);
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedRiskIndex, 2).Raise();
        // The risk index is the number of coins less one, so index 2 is unlocked first to allow
        // three coins.
        new RiskFactorChangedEvent(faces.Length - 1).Raise();
        Play(call);
        // Tails rests after five full turns, 1800 degrees, and heads half a turn later, at 1980.
        // One coin that differs from the call is enough to lose.
        Assert.Equal(faces.Select(static face => face == 'H' ? 1980f : 1800), Menu.Machine.Coins.Select(static coin => coin.Angle));
        Assert.Equal(faces, string.Concat(Menu.Machine.Coins.Select(static coin => coin.ShowsHeads ? 'H' : 'T')));
    }

    [Theory]
    [InlineData("Heads Take", true)]
    [InlineData("Heads Tails Take", false)]
    public void AfterTakeTheCoinRestsOnTheLastCallUntilTheWinIsCollected(string taps, bool isHeads)
    {
        StartOn(Road("111"), 100);
        Play(taps);
        float angle = Menu.Machine.Coins[0].Angle;
        Run.Step(0.3);
        Assert.Equal((angle, isHeads), (Menu.Machine.Coins[0].Angle, Menu.Machine.Coins[0].ShowsHeads));
        Assert.StartsWith("You took", Plaque);
        Run.Tap("Collect");
        Run.Step(1);
        // Collecting sets the coin moving again, so another angle shows that the machine has gone
        // back to waiting for a round.
        Assert.NotEqual(angle, Menu.Machine.Coins[0].Angle);
        Assert.StartsWith("Call the side", Plaque);
    }

    [Theory]
    [InlineData("011", "Heads", 1000)]
    [InlineData("101", "Heads Heads", 1090)]
    public void AVideoRestoresTheStepBeforeTheLostToss(string tosses, string taps, long gems)
    {
        StartOn(Road(tosses), 100, secondChance: 1);
        Play(taps);
        Assert.Equal(MenuType.Finish, CurrentMenu);
        WatchVideo("Panel/Video");
        Run.StepUntil(static () => Menu.ControlGroup.CurrentState == GameState.PickingGuess, 15);
        // Take is offered only when a step has been won. After a lost first toss just the stake is
        // restored, so the balance returns to 1000; after one win it is 1000 - 100 + 190 = 1090.
        Assert.Equal(gems > 1000, Menu.ControlGroup.Take.Object.ActiveInTree);
        CrashAndRestart(2);
        Assert.Equal(gems, Gems);
    }

    [Theory]
    [InlineData(false, 100)]
    [InlineData(true, 0)]
    public void ASecondChanceForTheFirstTossIsWorthOnlyTheStake(bool isFree, long worth)
    {
        // Win a round first: its multiplier mustn't count in the next.
        StartOn(Road("11"), 100, secondChance: 1);
        Play("Heads Take");
        Run.Tap("Collect");
        Run.Step(1);
        // From now on, the first toss loses.
        Menu.CurrentChanceItems[0].LaneModels[0] = new() { Multiplier = 1.9f, Probability = 0 };
        if (isFree)
            new RewardedPlayEarnedEvent(100).Raise();
        else
            Run.Tap("Play");
        Run.Step(0.3);
        Run.Tap("Heads");
        Run.Step(4.5);
        WatchVideo("Panel/Video");
        // A paid round is owed its stake of 100, and a free one nothing. The 190 from the round
        // before must not show up in either.
        Assert.Equal((GameState.PickingGuess, worth), (Menu.ControlGroup.CurrentState, Account.OwedGems));
    }

    [Theory]
    [InlineData("111", 1280)]
    [InlineData("101", 900)]
    public void ATossCountsFromItsCallAndTapsDuringItDoNothing(string tosses, long gems)
    {
        StartOn(Road(tosses), 100);
        Play("Heads");
        Run.Tap("Tails");
        Run.Step(0.1);
        // The second toss is already in the air, so these direct calls must be ignored. If the
        // collect counted, both cases would end at 1090 from the first win instead of 1280 or 900.
        Menu.OnSelectedGuess(true);
        Menu.OnCollectSelected();
        CrashAndRestart(2);
        Assert.Equal(gems, Gems);
    }

    [Theory]
    [InlineData("")]
    [InlineData("""{ "chance_items": [] }""")]
    [InlineData("""{ "chance_items": [{ "lane_by_risk": [{ "multiplier": 0.04, "probability": 1 }] }] }""")]
    public void ARoadThatCannotBePlayedGivesWayToTheShippedOnes(string road)
    {
        // Has to be set before the start, because the road is read and turned down there. The last
        // road would pay less than one gem: 20 times 0.04 is 0.8.
        FailOnErrors = false;
        StartOn(road, 20);
        Assert.Equal(2, Menu.Roads.Count);
    }

    private static string Road(string tosses)
    {
        // The digit itself becomes the probability, so 1 always wins and 0 always loses. `Zip`
        // stops at the shorter input, so a road has at most three steps.
        IEnumerable<string> lanes = tosses.Zip(["1.9", "3.8", "7.6"], static (probability, multiplier) =>
            $$"""{ "multiplier": {{multiplier}}, "probability": {{probability}} }""");
        // The same lane is repeated for all three risks, so the number of coins changes neither
        // odds nor pay.
        IEnumerable<string> steps = lanes.Select(static lane => $$"""{ "lane_by_risk": [{{lane}}, {{lane}}, {{lane}}] }""");
        return $$"""{ "chance_items": [{{string.Join(", ", steps)}}] }""";
    }

    private void StartOn(string road, long bet, int secondChance = 0)
    {
        WriteFile("remote-config.json", $$"""{ "rezi_zu_model": { "bets": [{{bet}}], "finish_show_chance": {{secondChance}}, "roads": [{{road}}] } }""");
        Start(3);
    }

    private void Play(string taps)
    {
        Run.Tap("Play");
        Run.Step(0.3);
        foreach (string tap in taps.Split(' '))
        {
            Run.Tap(tap);
            Run.Step(4.5);
        }
    }
}
