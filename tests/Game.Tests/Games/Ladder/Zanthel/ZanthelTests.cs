// A Zanthel run pays for the lanes passed, even if the game is closed.
using Orvel.Games.Ladder.Zanthel;
using Orvel.Services.Feedbacks;
using Orvel.Ui;

namespace Orvel.Game.Tests.Games.Ladder.Zanthel;

public sealed class ZanthelTests() : RestartableGame(OrvelApp.Zanthel)
{
    private static ZanthelMenu Menu => Scene.Find<ZanthelMenu>()!;

    [Theory]
    [InlineData("Lane0 Take", 150)]
    [InlineData("Lane0 Lane0", 150)]
    [InlineData("Lane1 Lane2", 0)]
    public void ARunPaysTheLanesThatItPassed(string taps, long paid)
    {
        // The lanes pay x1.5, x2 and x999 of the bet of 100, and the run has two steps.
        Begin();
        foreach (string tap in taps.Split(' '))
        {
            Run.Tap(tap);
            Run.Step(3);
        }
        Assert.Equal(MenuType.Result, CurrentMenu);
        Run.Tap(paid > 0 ? "Collect" : "Continue");
        Run.Step(12);
        // Two steps at x1.5 pay 150 and not 225: a lane's multiplier is the total for the run, not
        // a factor on the step before.
        Assert.Equal((900 + paid, 0), (Gems, Menu.Machine.StepIndex));
    }

    [Fact]
    public void TheTakeButtonIsEmptyOnceTheGoatIsHit()
    {
        Begin();
        Run.Tap("Lane1");
        Run.Step(3);
        Run.Tap("Lane2");
        Run.Step(1);
        // One second into the lost step the button still shows the 200 of the first lane, so it
        // doesn't give the hit away.
        Assert.Equal(200, Menu.ControlGroup.Take.Amount);
        Run.Step(0.6);
        // The goat is hit by now, but the result isn't open yet. The button must be empty in this
        // gap too.
        Assert.Equal((MenuType.Main, 0), (CurrentMenu, Menu.ControlGroup.Take.Amount));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3000)]
    public void WithoutAChoiceTheGoatKeepsHisLane(int milliseconds)
    {
        Begin(milliseconds);
        // Nobody picks a lane, so both steps have to run by themselves, with or without time to
        // choose.
        Run.StepUntil(static () => CurrentMenu == MenuType.Result, 15);
        Run.Step(1);
        Run.Tap("Collect");
        Run.Step(1);
        // The payout shows which lane he keeps: 900 + 200 is the middle one at x2.
        Assert.Equal(1100, Gems);
    }

    [Fact]
    public void TheTimeToChooseWaitsBehindAPopupAndInABackgroundWindow()
    {
        // Of the three seconds, Begin uses 0.5 and the two steps of one second below use 2. The 20
        // seconds behind the popup and in the background must not count.
        Begin(3000);
        MenuManager.Navigate(MenuType.Settings);
        Run.Step(20);
        MenuManager.ReturnPreviousMenu();
        Run.Step(1);
        Runtime.Current.Scene.SetFocus(false);
        Run.Step(20);
        Runtime.Current.Scene.SetFocus(true);
        Run.Step(1);
        Assert.True(Menu.IsChoosing);
        // Now 3.5 seconds have passed, and the choice is over.
        Run.Step(1);
        Assert.False(Menu.IsChoosing);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheBouldersRumbleOnlyWhileTheyRoll(bool leaves)
    {
        Begin();
        Run.Tap("Lane0");
        Run.Step(0.5);
        Assert.Contains(ZanthelSounds.Rumble, Scene.Find<FeedbackManager>()!.AudibleLoops);
        // The sound must stop both when the boulders come to rest and when the player leaves the
        // screen in the middle of the roll.
        if (leaves)
        {
            MenuManager.Navigate(MenuType.Leaderboard);
            Run.Step(0.5);
            MenuManager.ReturnPreviousMenu();
            Run.Step(0.5);
        }
        else
        {
            Run.Step(1.5);
        }
        Assert.DoesNotContain(ZanthelSounds.Rumble, Scene.Find<FeedbackManager>()!.AudibleLoops);
    }

    [Theory]
    [InlineData("", 1000)]
    [InlineData("Lane1", 1100)]
    [InlineData("Lane2", 900)]
    public void QuittingReturnsTheStakeOrPaysTheChosenLane(string tap, long gems)
    {
        Begin();
        if (tap != "")
            Run.Tap(tap);
        // The step is still running when the game closes. Lane1 already pays 900 + 200, Lane2
        // nothing, and without a choice the stake of 100 comes back.
        Run.Step(0.2);
        Restart(3);
        Assert.Equal(gems, Gems);
    }

    /// <summary>
    /// The first step uses the Rtp: 0.96 / 1.2 = 80 percent. Later ones compare the two
    /// multipliers: 1.2 / 1.5 is 80 percent, and 2 / 3 = 66.7 is cut to 66. The last row would be
    /// 99 and stops at the maximum of 95.
    /// </summary>
    [Theory]
    [InlineData(0, 1.2f, 80)]
    [InlineData(1.2f, 1.5f, 80)]
    [InlineData(2, 3, 66)]
    [InlineData(10, 10.1f, 95)]
    public void TheChanceIsCutToWholePercents(float current, float target, int percent) =>
        Assert.Equal(percent, ZanthelRules.PassPercent(new ZanthelModel { Rtp = 0.96f, MaxProbability = 0.95f }, current, target));

    // Starts a round with two steps, in which only choosing the third lane loses.
    private void Begin(int milliseconds = 10_000)
    {
        const string Step = """{ "lane_options": [{ "multiplier": 1.5 }, { "multiplier": 2 }, { "multiplier": 999, "add_multiplier": 999 }] }""";
        // An rtp of 2 makes x1.5 and x2 certain on the first step, while 2 / 999 is cut to 0
        // percent. On the second step, 1.5 / 999 and 2 / 999 are cut to 0 as well.
        WriteFile("remote-config.json", $$"""
            { "game_machine_model": { "rtp": 2, "max_probability": 1, "lane_selection_duration_ms": {{milliseconds}}, "bets": [100],
              "segments": [{ "boards": [{ "models_by_risk": [{ "chance_items": [{{Step}}, {{Step}}] }] }] }] } }
            """);
        Start(3);
        Run.Tap("Play");
        Run.Step(0.5);
    }
}
