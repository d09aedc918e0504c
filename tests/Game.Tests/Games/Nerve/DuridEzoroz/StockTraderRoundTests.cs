// Selling a stock pays its current price, but nothing once the market has crashed.
using Orvel.Games.Nerve.DuridEzoroz;
using Orvel.Ui.Kit;

namespace Orvel.Game.Tests.Games.Nerve.DuridEzoroz;

/// <summary>
/// Begin returns the balance after the bet has been taken, so Gems minus that value is the whole
/// payout, stake included, and an unchanged balance means a total loss.
/// </summary>
public sealed class StockTraderRoundTests() : RestartableGame(OrvelApp.DuridEzoroz)
{
    /// <summary>
    /// Filled by the subscription in Begin. xUnit makes a new instance for each test, so no test
    /// sees the finishes of another.
    /// </summary>
    private readonly List<FinishEvent> _finishes = [];

    /// <summary>
    /// Looked up again at each use, so no test holds on to a menu from before a Restart.
    /// </summary>
    private static StockTraderMainMenu Menu => Scene.Find<StockTraderMainMenu>()!;
    /// <summary>
    /// Items with an empty label are left out, so an empty array means that no sale was recorded.
    /// </summary>
    private static string[] History =>
    [
        .. Scene.FindAll<StockTraderHistoryItem>().Select(static item => item.Object.Find<Label>()!.Text).Where(static text => text != ""),
    ];

    [Fact]
    public void TakingPaysOnceWhatTheButtonShowedAndTheHistoryAndTheResultAgree()
    {
        long left = Begin();
        Run.Step(1.5);
        SceneObject take = Menu.Object.Child("Payout")!.Find<Label>()!.Object;
        Assert.True(take.Scale.X > 1);
        // With a fraction above 0.6, rounding and cutting give different whole numbers: 12.7
        // becomes 13 or 12. A button and a payout that disagreed on this would show here. Abs
        // covers a point below zero, whose remainder is negative too.
        Run.StepUntil(static () => Math.Abs(Menu.Machine.CurrentPoint % 1) > 0.6f);
        string button = Menu.Object.Child("Payout")!.Find<Digits>()!.Text;
        string percent = Menu.Object.Child("Percent")!.Require<Digits>().Text;
        Menu.OnPayoutButtonClick();
        // The second click must add neither a payout nor a line in the history.
        Menu.OnPayoutButtonClick();
        Run.StepUntil(static () => CurrentMenu == MenuType.Result);
        // Dropping the last character leaves a whole number: 12 gives 1 + 0.12, shown as x1.12.
        Assert.Equal($"x{1 + int.Parse(percent[..^1]) / 100m:0.##}", ResultNote);
        Visitor.Play(Run, 0);
        Assert.Equal($"{Gems - left}", button);
        Assert.Equal(Gems - left, Assert.Single(_finishes).WinAmount);
        Assert.Equal([percent], History);
        Assert.Equal(Vector2.One, take.Scale);
    }

    [Fact]
    public void ASaleWhileTheBellRingsIsPaidTheOpeningPriceAndCostsALittle()
    {
        long left = Begin();
        long bet = Menu.CurrentBet;
        Menu.OnPayoutButtonClick();
        Visitor.Play(Run, 0);
        Assert.Equal(Gems - left, Assert.Single(_finishes).WinAmount);
        // For a bet of 100, an immediate sale must return between 94 and 96.
        Assert.InRange(Gems - left, (long)(0.94 * bet), (long)(0.96 * bet));
    }

    [Fact]
    public void UntilTheChartHasRunOutTakeIsOpenAndAfterTheCrashItSellsForNothing()
    {
        long left = Begin();
        Run.StepUntil(static () => Menu.Machine.Desk.Market == Market.Crashed, 60);
        Run.Tap("Payout");
        Run.Step();
        string percent = Menu.Object.Child("Percent")!.Require<Digits>().Text;
        Assert.False(Menu.CanTake);
        Visitor.Play(Run, 0);
        Assert.Equal((left, 0), (Gems, Assert.Single(_finishes).WinAmount));
        // A sale after the crash pays nothing but is still recorded, unlike a chart that runs out
        // with nothing sold.
        Assert.Equal([percent], History);
    }

    [Fact]
    public void TheSecondHalfOfADoubleClickOnPlayTakesNothingAndLaterTheSamePlaceTakes()
    {
        Start(1);
        SceneObject play = Menu.Object.Child("Play")!;
        Vector2 place = play.WorldPosition + new Vector2(play.Width / 4, 0);
        // Each pause counts from the tap before. The first tap starts the round, the one 0.3
        // seconds later must be ignored, and the one 0.6 seconds after that must sell.
        foreach ((double pause, bool isOpen) in ((double, bool)[])[(0, true), (0.3, true), (0.6, false)])
        {
            Run.Step(pause);
            Run.Tap(place);
            Assert.Equal(isOpen, Menu.CanTake);
        }
    }

    [Fact]
    public void AChartThatRunsOutIsLostAndALatePressTakesNothing()
    {
        long left = Begin();
        Run.StepUntil(static () => !Menu.CanTake, 60);
        Assert.Equal(0, Account.OwedGems);
        Menu.OnPayoutButtonClick();
        Visitor.Play(Run, 0);
        Assert.Equal((left, 0, 0), (Gems, Assert.Single(_finishes).WinAmount, _finishes[0].EarnedMultiplier));
        Assert.Empty(History);
    }

    [Fact]
    public void QuittingPaysTheValueUnderThePointer()
    {
        long left = Begin();
        Run.Step(2.1);
        // Read before Restart, which ends this round and its machine.
        long worth = StockTraderRules.GetReward(Menu.RoundBet, Menu.Machine.CurrentPoint);
        Restart();
        Assert.Equal(left + worth, Gems);
    }

    [Fact]
    public void TheChartWaitsBehindAPopup()
    {
        Begin();
        Run.Step(1);
        Orvel.Ui.MenuManager.Navigate(MenuType.Settings);
        Run.Step(0.5);
        // Read half a second after the popup is called, so what moves while it opens doesn't
        // count.
        float point = Menu.Machine.CurrentPoint;
        Run.Step(5);
        Assert.Equal(point, Menu.Machine.CurrentPoint);
        Orvel.Ui.MenuManager.Service.GetMenu(MenuType.Settings)!.ReturnPreviousMenu();
        Run.Step(1);
        Assert.NotEqual(point, Menu.Machine.CurrentPoint);
    }

    private long Begin()
    {
        Start(1);
        // Subscribed before the round begins, so its finish can't be missed.
        Observer.Instance.Get<FinishEvent>().Subscribe(_finishes.Add);
        Visitor.Begin(Run);
        return Gems;
    }
}
