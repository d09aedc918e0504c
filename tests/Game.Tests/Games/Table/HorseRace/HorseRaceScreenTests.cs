// Horse Race rounds: the horse that leads in the photo finish is the one that pays.
using Orvel.Games.Table;
using Orvel.Games.Table.HorseRace;
using Orvel.Ui;

namespace Orvel.Game.Tests.Games.Table.HorseRace;

/// <summary>
/// Plays races on the screen and compares the photo finish, the bet panel and the gems with the
/// winner, which can be read from Menu.Race before any chip is placed. Back taps the bet buttons,
/// 10 gems a tap, so a test can choose to back the winner or another horse. The checks follow a
/// race through its stages, or leave for another screen at one of them and look at what is paid and
/// reset on return.
/// </summary>
public sealed class HorseRaceScreenTests() : RestartableGame(OrvelApp.HorseRace)
{
    private static CarRaceMainMenu Menu => Scene.Find<CarRaceMainMenu>()!;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ThePhotoThePanelAndTheGemsAgreeWithTheDraw(bool backsWinner)
    {
        Start(1);
        int winner = Menu.Race.WinnerHorseId;
        long before = Gems;
        // The remainder wraps around the six horses, so winner 5 makes this horse 0.
        int backed = backsWinner ? winner : (winner + 1) % 6;
        // Two chips lie on the backed horse, and the stack of 20 is rounded up once.
        long win = backsWinner ? (long)Math.Ceiling(20 * (decimal)Menu.Race.HorseOdds[winner]) : 0;
        // No chip is on the table yet, so this tap must bring only a notice and leave betting
        // open.
        Run.Tap("Play");
        Run.Step(0.5);
        Assert.Equal((true, "Place a bet first"), (Menu.CanMakeBet, Message));
        Back(backed, backed, (winner + 2) % 6);
        Run.Step(0.6);
        Assert.Null(Message);
        float multiplier = 0;
        Observer.Instance.Get<FinishEvent>().Subscribe(finish => multiplier = finish.WinAmount > 0 ? finish.EarnedMultiplier : 0);
        Run.Tap("Play");
        // The race has started, so this late chip on the winner must not be taken: the stake stays
        // at 30.
        Back(winner);
        Assert.Equal((before - 30, 20, win), (Gems, Menu.BetButtons[backed].MyBet, Account.OwedGems));

        Run.StepUntil(static () => Menu.Machine.State == RaceState.PHOTO_FINISH, 15);
        float line = Menu.Machine.Course.FinishLine;
        Assert.All(Menu.Machine.Riders.Index(), rider =>
        {
            float toLine = line - PlaceOf(rider.Item);
            // The winner must be on the line in the photo, while the others are clearly behind it
            // but still close enough to be seen.
            if (rider.Index == winner)
                Assert.InRange(toLine, -0.5, 0.5);
            else
                Assert.InRange(toLine, 20, 400);
        });
        Assert.All(Menu.BetButtons.Index(), button =>
        {
            bool hasWon = button.Index == winner;
            Assert.Equal((hasWon, hasWon ? Mood.Win : Mood.Lose), (button.Item.IsHighlighted, button.Item.ProfileView.Mood));
        });

        Run.StepUntil(static () => Menu.CanMakeBet, 10);
        Assert.Equal(backsWinner ? $"<sprite name=\"gem\">{win}" : "Better luck next race!", Menu.ResultPanel.RewardText);
        Assert.Equal(backsWinner, MenuManager.Service.CurrentMenu == MenuType.RewardCollect);
        Assert.Equal((before - 30 + win, 0, false), (Gems + Account.OwedGems, Menu.TotalBet, Menu.IsGameRunning));
        // The multiplier is measured against all 30 gems staked, not only the 20 on the winner.
        Assert.Equal(win / 30f, multiplier);
    }

    // One row per stage: betting, start lamps, race, photo finish and winner.
    [Theory]
    [InlineData(null)]
    [InlineData(0.5)]
    [InlineData(5.0)]
    [InlineData(12.0)]
    [InlineData(13.7)]
    public void AnotherScreenGivesUnplayedChipsBackAndPaysARaceThatHasBegun(double? seconds)
    {
        Start(1);
        int winner = Menu.Race.WinnerHorseId;
        long before = Gems;
        // Before the race both chips come back. Once it has begun the stake of 20 is gone, and the
        // 10 on the winner pays at its odds, whatever the stage.
        long expected = seconds == null ? before : before - 20 + (long)Math.Ceiling(10 * (decimal)Menu.Race.HorseOdds[winner]);
        Back(winner, (winner + 1) % 6);
        if (seconds != null)
        {
            Run.Tap("Play");
            Run.Step(seconds.Value);
        }
        MenuManager.Navigate(MenuType.Boot);
        Run.Step(1);
        MenuManager.Navigate(MenuType.Main);
        // Long enough for a race that was still running to show itself in the checks below.
        Run.Step(15);
        Assert.Equal(
            (expected, 0, MultiBetMenuStates.InBet, false),
            (Gems, Menu.TotalBet, Menu.CurrentState, Menu.IsGameRunning));
        // All riders must stand level with the first one, as before a race.
        Assert.All(Menu.Machine.Riders, static rider => Assert.Equal((true, PlaceOf(Menu.Machine.Riders[0])), (rider.IsActive, PlaceOf(rider))));
        // The zoom, the faded controls and the blocked input of a race must not outlast it.
        Assert.Equal(
            (Vector2.One, 1, true),
            (Menu.Machine.Course.Object.Parent!.Scale, Menu.ControlGroup.Object.Alpha, Menu.ControlGroup.Object.BlocksInput));
    }

    [Fact]
    public void ATapOnAHorsesHeadBacksThatHorse()
    {
        Start(1);
        foreach (RaceBet button in Menu.BetButtons)
            Run.Tap(button.Object.WorldPosition + new Vector2(50, 160));
        Assert.All(Menu.BetButtons, static button => Assert.Equal(10, button.MyBet));
    }

    // Near lanes are drawn larger: divide by the scale to compare riders.
    private static float PlaceOf(Rider rider) => MathF.Round(rider.Object.Position.X / rider.Object.Scale.X, 1);

    /// <summary>
    /// Naming a horse twice puts two chips on it.
    /// </summary>
    private void Back(params int[] horses)
    {
        foreach (int horse in horses)
            Run.Tap(Menu.BetButtons[horse].Object.WorldPosition);
    }
}
