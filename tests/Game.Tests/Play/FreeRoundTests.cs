// A free round is never lost, and never replaces one that the player paid for.
using Orvel.App.Models;
using Orvel.Game.Tests.Tutorial;
using Orvel.Platform;
using Orvel.Tutorial;
using Orvel.Ui;
using Orvel.Ui.Kit;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Earns free rounds through RewardedPlayEarnedEvent and checks when they start and on which bet.
/// One that nothing hinders starts by itself; otherwise it waits behind a paid run, an uncollected
/// result, a tutorial or a machine that isn't ready, and later plays on its own bet instead of the
/// player's 10. Book, the change in gems with the gems owed, shows that a free round takes no
/// stake, and the restarts show that a waiting or undecided one is kept.
/// </summary>
public sealed class FreeRoundTests : ScriptedGame
{
    [Fact]
    public void ItWaitsForTheEndOfAPaidRun()
    {
        // With turns, the round stays open until the test calls Finish.
        Menu.PerTurn = true;
        Menu.Play(false);
        Earn(500);
        // Even asking for the free round directly is refused while the paid one runs.
        Assert.False(Menu.Play(true));
        Run.Step(2);
        Assert.Equal((10, false), (Menu.RoundBet, Menu.IsPlayedWithRewardedAds));
        Assert.StartsWith("Your free play", Message);
        Menu.Finish(0, false);
        Run.Step(2);
        // The free round began by itself with its 500, and the notice about waiting is gone. Once
        // it ends, the panel returns to the player's 10.
        Assert.Equal((500, 10, true, null), (Menu.RoundBet, Menu.ControlGroup.ShownBet, Menu.IsGameRunning, Message));
        Menu.Finish(0, false);
        Run.Step(2);
        Assert.Equal((10, false), (Menu.ControlGroup.ShownBet, Menu.IsGameRunning));
    }

    [Fact]
    public void ItWaitsUntilTheResultBeforeItIsCollected()
    {
        Menu.Claim = MenuType.Result;
        Menu.Rewarded = 2;
        Menu.Play(false);
        Earn(500);
        Menu.Finish(19, true);
        Run.Step(5);
        // The round is over, but its 19 are still only owed. A free round starting now would get
        // in before the result is collected.
        Assert.Equal((false, (-10, 19)), (Menu.IsGameRunning, Book));
        Run.Tap("Collect");
        Run.Step(1);
        // Collecting pays 19 - 10 = 9 and makes way for the free round, which adds no stake of its
        // own.
        Assert.Equal((500, 500, true, (9, 0)), (Menu.RoundBet, Menu.ControlGroup.ShownBet, Menu.IsGameRunning, Book));
    }

    [Theory]
    [InlineData("Play")]
    [InlineData("CloseTutorial")]
    public void DuringATutorialItWaitsForATapOnPlayOrTheTutorialsEnd(string button)
    {
        Menu.Object.Add(new ClickTutorial { ButtonToClick = Scene.Root.Child("Play") });
        TutorialGame.Forget(TutorialType.Play);
        // Holds the first free round back, so it is still waiting when the tutorial opens.
        Menu.Machine.IsReadyToUse = false;
        Earn(500);
        // The free round is about to start by itself when the tutorial begins.
        Menu.Machine.IsReadyToUse = true;
        Assert.True(TutorialUtils.TryShowTutorial(TutorialGame.Service, TutorialType.Play));
        // Another one earned during the tutorial must not start either. The first, with 500, is
        // played first.
        Earn(70);
        Run.Step(2);
        Assert.Equal((true, false), (TutorialGame.Service.IsTutorialActive, Menu.IsGameRunning));
        Run.Tap(button);
        Run.Step(1);
        Assert.Equal((false, 500, true), (TutorialGame.Service.IsTutorialActive, Menu.RoundBet, Menu.IsPlayedWithRewardedAds));
    }

    [Fact]
    public void WhatItHasBuiltIsPaidOnItsBetBeforeAPaidTurn()
    {
        int resets = 0;
        Menu.PerTurn = true;
        Menu.BrokenOff = () => resets++;
        Earn(500);
        Menu.Promise(550);
        Assert.True(Menu.Play(false));
        // The paid turn first settles the free round at its promised 550 and then takes 10,
        // leaving 540 with the new stake owed. The reset callback ran once, for the free round.
        Assert.Equal(((540, 10), 10, 1), (Book, Menu.RoundBet, resets));
    }

    [Fact]
    public void OneThatTheGameRefusedIsTheNextThatThePlayerPlaysAndThePanelSaysSo()
    {
        // However the free round ends, by a loss, a refund or a cancel, it must be used up and
        // give the panel back to the player's own bet.
        foreach (Action end in (Action[])[() => Menu.Finish(0, isWin: false), Menu.RefundRound, Menu.CancelRound])
        {
            // Returning false without calling play is how the game refuses a round.
            Menu.AroundPlay = static _ => false;
            Earn(500);
            Run.Step(1);
            // A changed board reloads the bets.
            Menu.UpdateBoard();
            // While a free round is next, a tap on More must change neither its 500 nor the 10
            // that returns at the end.
            Run.Tap("More");
            Assert.Contains("500 <color=#FFD84D>FREE", ShownBet);
            Menu.AroundPlay = static play => play();
            Run.Tap("Play");
            Assert.Equal((500, (0, 0)), (Menu.RoundBet, Book));
            Assert.Contains("FREE", ShownBet);
            end();
            Run.Step(1);
            Assert.EndsWith(">10", ShownBet);
        }
    }

    [Fact]
    public void ThePanelSaysThatTheNextOfSeveralRoundsIsFree()
    {
        Menu.Parallel = true;
        Menu.Play(false);
        // Refuses both free rounds when they are earned, so they queue up behind each other.
        Menu.AroundPlay = static _ => false;
        Earn(500);
        Earn(70);
        Menu.AroundPlay = static play => play();
        Menu.Script = static () =>
        {
            Menu.Promise(0);
            return Task.CompletedTask;
        };
        // Free rounds go in the order they were earned, then the paid bet follows. Two paid rounds
        // took 20, and the first of them is still open with its 10 owed.
        foreach (string bet in (string[])["500 <", "70 <", ">10"])
        {
            Assert.Contains(bet, ShownBet);
            Run.Tap("Play");
        }
        Assert.Equal((-20, 10), Book);
    }

    [Fact]
    public void OneThatTheGameStartsLateIsStillPlayedOnceAndOnItsBet()
    {
        Func<bool> late = null!;
        // Stores the play function and returns false, since what was just stored isn't null. The
        // game thus refuses now but can start the round later through late.
        Menu.AroundPlay = play => (late = play) == null;
        Earn(500);
        Assert.True(late());
        Menu.Promise(0);
        // Nothing may be left waiting, or the same round would be played twice.
        Assert.Equal((500, 0), (Menu.RoundBet, Account.WaitingFreeRounds.Count));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATableDoesNotOfferOne(bool isTable)
    {
        var menu = new ScriptedMenu { ControlGroups = [], Table = isTable };
        SceneObject screen = GameScreen.Build(menu, new SceneObject("World"), new SceneObject("Board"), []);
        // A table keeps the offer of free gems but not that of a free round.
        Assert.Equal((true, !isTable), (screen.Child("FreeGems") != null, screen.Child("FreePlay") != null));
    }

    [Fact]
    public void ATableNeverStartsByItself()
    {
        Menu.Table = true;
        Earn(500);
        Assert.False(Menu.IsGameRunning);
        // Even with a chip placed, the earned round must not start. The player's own Play then
        // uses the chip's 10 and not the 500.
        Menu.PlaceChip();
        Earn(500);
        Run.Step(2);
        Assert.True(Menu.Play(false));
        Assert.Equal(10, Menu.RoundBet);
    }

    [Fact]
    public void ItOutlastsTheProgramUntilSomethingIsDecidedInIt()
    {
        Menu.Play(false);
        Earn(500);
        // Nothing has been promised yet, so after two orderly restarts and a crash the round
        // begins anew each time, without costing or paying anything.
        foreach (Action<double> end in (Action<double>[])[Restart, Restart, CrashAndRestart])
        {
            end(1);
            Assert.Equal((500, true, (0, 0)), (Menu.RoundBet, Menu.IsGameRunning, Book));
        }
        // A promise decides the round. After the next crash it is paid its 700 and not played
        // again.
        Menu.Promise(700);
        Run.Step(0.1);
        CrashAndRestart(1);
        Assert.Equal((false, (700, 0)), (Menu.IsGameRunning, Book));
    }

    [Fact]
    public void ItWaitsForTheMachineAndOneThatFailsIsNotTriedForEver()
    {
        Run.FailOnErrors = false;
        Menu.Script = static () => throw new InvalidOperationException("The coin stuck.");
        Menu.Machine.IsReadyToUse = false;
        Earn(500);
        Run.Step(1);
        // The script would throw at once, so no error means that the round really hasn't started.
        Assert.Empty(Run.Errors);
        Menu.Machine.IsReadyToUse = true;
        Run.Step(3);
        // Three seconds leave room for many attempts; a single error shows there was only one.
        Assert.Single(Run.Errors);
    }

    [Fact]
    public void BothItsReportsCarryItsBet()
    {
        // The 50 differs from the player's bet of 10, so a report with the wrong bet would be
        // noticed.
        Earn(50);
        Menu.Finish(0, false);
        Run.Step(1);
        string[] reports = [.. EventLog.Current.Lines.Where(static line => line.StartsWith("game_", StringComparison.Ordinal))];
        Assert.Equal(2, reports.Length);
        Assert.All(reports, static line => Assert.Contains("bet_amount=50", line));
    }

    /// <summary>
    /// Holds the markup too: a free bet reads "500 &lt;color=...&gt;FREE", while the player's own
    /// ends with "&gt;10" after a tag.
    /// </summary>
    private static string ShownBet => Menu.ControlGroup.BetController.Object.Require<Stepper>().Value.Text;

    /// <summary>
    /// Stands in for a watched ad by raising the event directly. The round may start within this
    /// call, before any frame is stepped.
    /// </summary>
    private static void Earn(long bet) => new RewardedPlayEarnedEvent(bet).Raise();
}
