// The hand that shows an idle player which button to press: when it appears, and where it points.
using Orvel.Games.Table.Keno;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Game.Tests.Tutorial;

/// <summary>
/// Lets a player idle for some seconds and checks whether the hint hand is there and what it points
/// at. The times are chosen just before and just after the hand is due, so changing its delays in
/// the game means changing them here. The nested classes repeat this in games where something else
/// comes before Play or beside it.
/// </summary>
public sealed class ClickAssistTests() : RestartableGame(OrvelApp.Plinko)
{
    /// <summary>
    /// SingleOrDefault throws if two hands are active, so each use also checks that there is at
    /// most one. Without a hand, the result is null.
    /// </summary>
    private static SceneObject? Hinted => Scene.FindAll<TutorialHandPointer>().SingleOrDefault(static hand => hand.IsActive)?.Target;

    [Fact]
    public void TheHandComesAfterAWhileStaysAtATapOnNothingAndRestsLongerAfterAnotherButton()
    {
        Start(7);
        Assert.Null(Hinted);
        Run.Step(1.5);
        // The hand has come between 7 and 8.5 seconds after the start. A tap on an empty spot must
        // not send it away.
        Run.Tap(new Vector2(0, 300));
        Run.Step(0.1);
        Assert.Equal("Play", Hinted?.Name);
        Run.Tap("More");
        // Another button makes the hand rest much longer than at the start: it is still away after
        // 22 seconds and back by 23.5.
        Run.Step(22);
        Assert.Null(Hinted);
        Run.Step(1.5);
        Assert.Equal("Play", Hinted?.Name);
        Run.Tap("Play");
        // There is no step after the tap, so the hand must be gone at once.
        Assert.Null(Hinted);
    }

    [Fact]
    public void ItNeverPointsThroughAPopupAndShowsTheDayThatCanBeClaimed()
    {
        Start(9);
        Assert.NotNull(Hinted);
        MenuManager.Navigate(MenuType.Settings);
        // Looks every second rather than once at the end, so a hand that comes and goes behind the
        // popup is noticed too.
        for (int second = 0; second < 20; second++)
        {
            Run.Step(1);
            Assert.Null(Hinted);
        }
        MenuManager.ReturnPreviousMenu();
        Run.Step(0.5);
        MenuManager.Navigate(MenuType.DailyReward);
        Run.Step(6);
        // If there is no hand, or it points at something other than a day, the result is null and
        // the comparison with 0 fails.
        Assert.Equal(0, Hinted?.Get<Orvel.Meta.DailyReward.DailyRewardItem>()?.DayIndex);
        MenuManager.ReturnPreviousMenu();
        Run.Step(9);
        Assert.Equal("Play", Hinted?.Name);
    }

    public sealed class Before_a_bet() : RestartableGame(OrvelApp.Keno)
    {
        [Fact]
        public void TheHandShowsWhatPlayStillNeeds()
        {
            Start(9);
            KenoMachine machine = Scene.Find<KenoMachine>()!;
            // Play needs a number first, so the hand starts at the first cell and moves on to Play
            // once that is chosen.
            Assert.Same(machine.NumberCells[0].Object, Hinted);
            Run.Tap(Hinted!);
            Run.Step(9);
            Assert.Equal("Play", Hinted?.Name);
        }
    }

    public sealed class Beside_a_bet_slider() : RestartableGame(OrvelApp.Blackjack)
    {
        [Fact]
        public void TheHandStaysWhileThePlayerChoosesABet()
        {
            Start(9);
            SceneObject hinted = Hinted!;
            // Unlike a tap on another button, dragging the slider must not make the hand rest.
            Run.Drag("Bets/Slider", new Vector2(90, 0));
            Run.Step(0.1);
            Assert.Same(hinted, Hinted);
        }
    }
}
