// The endless chain is a series of rewards, claimed in order and paid once each.
using Orvel.App.Models;
using Orvel.Meta.EndlessChain;
using Orvel.Play.Popups;
using Orvel.Services.Purchases;
using Orvel.Ui;

namespace Orvel.Game.Tests.Meta;

/// <summary>
/// Plays the endless chain in a running game: opens it, claims its front card by tap, video or
/// purchase, and checks the gems and the last claimed step. SetProgress places the player at any
/// step and moment of the period by writing the usage data. Open must follow before OpenCard is
/// used, as it waits until a card can be claimed. Several tests close the chain, end its period or
/// stop the game in mid-claim, and then check that the reward arrives once all the same.
/// </summary>
public sealed class EndlessChainTests : RestartableGame
{
    /// <summary>
    /// Gems after the start. xUnit creates a new instance for each test case, so each one compares
    /// with its own balance.
    /// </summary>
    private readonly long _before;

    public EndlessChainTests() : base(OrvelApp.Dice)
    {
        Start(3);
        _before = Gems;
    }

    private static EndlessChainModel Model => GameConfigs.Instance.EndlessChainModel;
    /// <summary>
    /// Null while no card can be claimed, which Open polls for and the pause tests expect. Two
    /// claimable cards at once make SingleOrDefault throw.
    /// </summary>
    private static EndlessChainItem? OpenCard => Scene.FindAll<EndlessChainItem>().SingleOrDefault(static card => card.CanBeClaimed);
    private static int LastClaimed => Account.EndlessChainUsage.LastClaimedStepIndex;

    /// <summary>
    /// Cards of 200 with gaps of 20 are 220 apart, and a width of 700 holds three (640) but not
    /// four (860). The first row runs left to right at -220, 0 and 220. The second runs back with
    /// its two cards centred, at 110 and then -110.
    /// </summary>
    [Fact]
    public void CardsWindFromTheLowerLeftToTheFront() => Assert.Equal([new(-220, -110), new(0, -110), new(220, -110), new(110, 110), new(-110, 110)],
        ChainPath.CalculateItemPositions(5, 700, new Vector2(200), new Vector2(20), PathFormation.SFormation));

    [Theory]
    [InlineData(2)]
    [InlineData(6)]
    [InlineData(12)]
    public void TheStepsComeInTheirOrderAndThenAgain(int shown)
    {
        Model.ShownItemCount = shown;
        List<int> heard = [];
        Observer.Instance.Get<EndlessChainItemClaimEvent>().Subscribe(claim => heard.Add(claim.Item.Index));
        List<EndlessChainStepModel> steps = Model.Segments[0].Steps;
        Open();
        Vector2 front = OpenCard!.Object.Position;
        // Runs one pass more than there are steps, so the last claim is step 0 again.
        for (int i = 0; i <= steps.Count; i++)
        {
            ClaimFront();
            Run.Step(4);
            Run.Tap("RewardCollect/Collect");
            Run.Step(0.5);
            Run.StepUntil(static () => OpenCard != null);
            int places = Scene.FindAll<EndlessChainItem>().Select(static card => card.Object.Position).Distinct().Count();
            // The claimable card must stand at the front place again after each claim, and no two
            // cards may share a position.
            Assert.Equal((front, shown), (OpenCard.Object.Position, places));
        }
        // The stored index keeps counting where the step wraps: from -1, steps.Count + 1 claims
        // end at steps.Count, while the last step heard is 0. Its reward is in the sum twice.
        Assert.Equal([.. Enumerable.Range(0, steps.Count), 0], heard);
        // Two steps are purchases, and their products bring gems as well.
        Assert.Equal((_before + heard.Sum(step => steps[step].Rewards[0].Value) + 1000 + 2500, steps.Count), (Gems, LastClaimed));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ACardPaysOnceIfTheGameEndsDuringItsClaim(bool isCrash)
    {
        Open();
        // The position is read once, so the second tap hits the same spot whatever the first one
        // has changed.
        Vector2 button = Run.Find("OpenCard/Claim").WorldPosition;
        Run.Tap(button);
        Run.Tap(button);
        Run.Step(0.3);
        if (isCrash)
            CrashAndRestart(1);
        else
            Restart(1);
        Open();
        Run.Step(3);
        // The 100 gems have come once, nothing is still owed, and the chain stands at its second
        // step with six cards.
        Assert.Equal((_before + 100, 0, 1, 6), (Gems, Account.OwedGems, OpenCard!.Index, Scene.FindAll<EndlessChainItem>().Count()));
        Assert.Equal(MenuType.EndlessChain, CurrentMenu);
    }

    [Theory]
    [InlineData(MenuType.Main)]
    [InlineData(MenuType.Settings)]
    [InlineData(MenuType.RewardCollect)]
    [InlineData(MenuType.Leaderboard)]
    public void ARewardWhoseChainIsClosedGetsItsPopupOnceTheGameIsInSight(MenuType meanwhile)
    {
        ClaimAndClose();
        if (meanwhile != MenuType.Main)
        {
            // The gift goes along as the parameters of whichever menu is opened. Comparing
            // LatestParams later shows that the chain's own popup hasn't taken that menu's place.
            // In the RewardCollect case the gift is paid too, hence 107 gems.
            var gift = new RewardArgs([new(ProductType.Gem, 7)], adRewards: null, EconomyPlace.Rewarded);
            MenuManager.Navigate(meanwhile, gift);
            Run.Step(4);
            Assert.Equal((meanwhile, gift), (CurrentMenu, MenuManager.Service.GetMenu(meanwhile)!.LatestParams));
            Run.PressKey("Escape");
        }
        CollectFromPopup(100);
        Assert.Equal(_before + (meanwhile == MenuType.RewardCollect ? 107 : 100), Gems);
    }

    [Fact]
    public void TheRewardsPopupWaitsForTheEndOfARound()
    {
        ClaimAndClose();
        Visitor.Begin(Run);
        // Stops at whichever comes first, the popup or the end of the round. A popup in mid-round
        // would therefore fail the next line.
        Run.StepUntil(static () => CurrentMenu == MenuType.RewardCollect || !Visitor.IsInRound);
        Assert.NotEqual(MenuType.RewardCollect, CurrentMenu);
        CollectFromPopup(100);
    }

    [Fact]
    public void TwoRewardsClaimedInAHurryGetOnePopupEach()
    {
        Model.ShownItemCount = 2;
        ClaimAndClose();
        Open();
        Run.Tap("OpenCard/Claim");
        // CollectFromPopup checks each popup's exact amount, so a single popup with both rewards
        // would fail here.
        CollectFromPopup(100);
        CollectFromPopup(Model.Segments[0].Steps[1].Rewards[0].Value);
        Assert.Equal(1, LastClaimed);
    }

    [Theory]
    [InlineData(2, "Video", "SampleAd/Continue", 400)]
    [InlineData(5, "Buy", "TestStore/Buy", 7000)]
    public void WhatBeganInThePeriodIsPaidAfterItsEnd(int step, string button, string finish, long gems)
    {
        // Leaves 6 seconds of the period. The 8 seconds after the tap pass its end, so the chain
        // has no open card by the time the video or purchase is finished.
        SetProgress(step, Model.DurationMs - 6000);
        Open();
        Run.Tap($"OpenCard/{button}");
        Run.Step(8);
        Assert.Null(OpenCard);
        Run.Tap(finish);
        Run.Step(5);
        Run.PressKey("Escape");
        Run.Step(3);
        Assert.Equal((_before + gems, step, null), (Gems, LastClaimed, OpenCard));
    }

    [Fact]
    public void OnlyItsOwnProductClaimsAPurchaseStepEvenWithTheChainClosed()
    {
        SetProgress(5, 0);
        Open();
        // Neither a cancelled purchase nor one of another product moves the chain: gems_5000 pays
        // its gems while the last claimed step stays 4.
        Buy(() => Run.Tap("OpenCard/Buy"), "Cancel");
        Buy(static () => IAPManager.Instance.Purchase("gems_5000"), "Buy");
        Assert.Equal((_before + 5000, 4), (Gems, LastClaimed));
        Run.PressKey("Escape");
        Buy(static () => IAPManager.Instance.Purchase("chain_1"), "Buy");
        // The chain is closed, and the step's 7000 gems still arrive on top of the 5000. The step
        // itself is checked after the crash, so it must have been saved.
        Assert.Equal((_before + 12_000, 0), (Gems, Account.OwedGems));
        CrashAndRestart(3);
        Assert.Equal((_before + 12_000, 5), (Gems, LastClaimed));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ABoughtStepIsPaidInFullAlsoWhenTheChainHasBegunAnewMeanwhile(bool isOpen)
    {
        SetProgress(5, 0);
        Open();
        // The delivery takes 10 seconds, long enough for the new chain to begin first. The waits
        // after the purchase add up to at least 10.5: 1 in Buy, 1 after Escape, 0.5 in Open and 8
        // below.
        Platform.TestStore.Current.DeliveryTime = 10;
        Buy(() => Run.Tap("OpenCard/Buy"), "Buy");
        Run.PressKey("Escape");
        Run.Step(1);
        SetProgress(5, Model.DurationMs + Model.IntervalMs);
        Open();
        Assert.Equal((0, -1), (OpenCard!.Index, LastClaimed));
        if (!isOpen)
            Run.PressKey("Escape");
        Run.Step(8);
        // The old step is paid in full but doesn't count in the new chain, which stays at -1. The
        // check after the crash shows that it is neither paid again nor counted late.
        Assert.Equal((_before + 7000, -1), (Gems, LastClaimed));
        CrashAndRestart(3);
        Assert.Equal((_before + 7000, -1), (Gems, LastClaimed));
    }

    [Fact]
    public void AfterItsPeriodTheChainPausesAndThenBeginsAnew()
    {
        Model.DurationMs = 20_000;
        Model.IntervalMs = 10_000;
        GameConfigs.Instance.AutoLB!.Clear();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, 100L).Raise();
        new GameStateChangedEvent(false).Raise();
        SceneObject button = Run.Find("ChainButton");
        Label caption = button.Child("Caption")!.Require<Label>();
        Open();
        ClaimFront();
        Run.Step(4);
        Run.PressKey("Escape");
        Run.Step(2);
        // At least 6.5 seconds after the opening, ten-odd of the 20 remain. With 16 more the
        // period is over and the button hidden, and 13 more pass the pause of 10, so the chain is
        // back at step 0.
        Assert.Equal((1, true), (OpenCard!.Index, caption.Text.StartsWith("00:00:1", StringComparison.Ordinal)));
        Run.Step(16);
        Assert.Equal((null, false), (OpenCard, button.Active));
        Run.Step(13);
        Assert.Equal((0, -1, true, "FREE"), (OpenCard!.Index, LastClaimed, button.Active, caption.Text));
    }

    [Fact]
    public void AClockSetBackNeitherRepeatsAStepNorStretchesThePeriod()
    {
        // A negative time into the period puts its start 100 periods in the future, as if the
        // clock had been set back. The step is kept, and the countdown shows no more than one full
        // period.
        SetProgress(3, -100 * Model.DurationMs);
        Open();
        Assert.Equal(3, OpenCard!.Index);
        Assert.StartsWith("23:59:5", Run.Find("Countdown/Time").Require<Label>().Text);
    }

    [Fact]
    public void WithoutStepsItAsksToComeBack()
    {
        Model.Segments = [];
        // Navigates directly, since Open would wait for a claimable card and there is none without
        // steps.
        MenuManager.Navigate(MenuType.EndlessChain);
        Run.Step(2);
        Assert.True(Run.Find("EndlessChain/Retry").ActiveInTree);
        Assert.Empty(Scene.FindAll<EndlessChainItem>());
    }

    /// <summary>
    /// Makes the given step the next one to claim by storing the one before it as the last. For
    /// example, step 5 and 0 ms store index 4 and a period that starts now.
    /// </summary>
    private static void SetProgress(int step, long msIntoPeriod)
    {
        var usage = new EndlessChainUsage(step - 1, 1, Time.UtcMilliseconds - msIntoPeriod);
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.EndlessChainUsage, usage).Raise();
    }

    private void Open()
    {
        MenuManager.Navigate(MenuType.EndlessChain);
        Run.Step(0.5);
        Run.StepUntil(static () => OpenCard != null);
    }

    private void ClaimAndClose()
    {
        Open();
        Run.Tap("OpenCard/Claim");
        // Escape follows the tap with no step between, so the chain closes while the claim is
        // still under way.
        Run.PressKey("Escape");
        Run.Step(0.2);
    }

    private void CollectFromPopup(long gems)
    {
        Run.StepUntil(static () => CurrentMenu == MenuType.RewardCollect);
        Run.Step(1);
        // Read with the popup already open, so the difference is what Collect itself adds.
        long before = Gems;
        Run.Tap("RewardCollect/Collect");
        Run.Step(0.5);
        Assert.Equal(before + gems, Gems);
    }

    /// <summary>
    /// Calls ask to bring up the test store and then taps the button named by answer, so the same
    /// path serves both buying and cancelling.
    /// </summary>
    private void Buy(Action ask, string answer)
    {
        ask();
        Run.Step(1);
        Run.Tap($"TestStore/{answer}");
        Run.Step(1);
    }

    private void ClaimFront()
    {
        switch (OpenCard!.Step.ClaimType)
        {
            case ClaimType.Free: Run.Tap("OpenCard/Claim"); break;
            case ClaimType.RewardedVideo: WatchVideo("OpenCard/Video"); break;
            default: Buy(() => Run.Tap("OpenCard/Buy"), "Buy"); break;
        }
    }
}
