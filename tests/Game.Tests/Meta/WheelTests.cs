// Each spin of a fortune wheel pays once, and exactly what the pin points at.
using Orvel.App.Models;
using Orvel.Meta.Wheels;
using Orvel.Platform;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Kit;

namespace Orvel.Game.Tests.Meta;

/// <summary>
/// Drives the fortune wheels in a running game by taps, keys, ad events and restarts, and compares
/// gems, owed gems and wheel tickets with the prize that was drawn. The constructor calls Begin,
/// which starts the game, notes the balance and subscribes to the wheel events, so the fields
/// already follow the game when a test body runs. A test then opens the menu, spins, steps game
/// time past the spin and claims in its own way. Where the configured wheel draws at random, the
/// expected sum comes from the recorded draw; other tests install a wheel with a single possible
/// winner.
/// </summary>
public sealed class WheelTests : RestartableGame
{
    /// <summary>
    /// Stepping this long after a tap on Spin brings the wheel to rest with its prize ready to
    /// claim. Tests that want to interrupt a turning wheel step 2 seconds instead.
    /// </summary>
    private const double SpinSeconds = 7.2;

    /// <summary>
    /// Filled when a prize is drawn, not when it is paid. A crash in mid-spin therefore still
    /// leaves the expected amount here.
    /// </summary>
    private readonly List<long> _drawn = [];
    private readonly List<FortuneWheelEvent> _claims = [];
    private long _before;

    public WheelTests() : base(OrvelApp.Dice) => Begin();

    /// <summary>
    /// Looks up the configuration at each use, so after a test has replaced the wheel this returns
    /// the replacement.
    /// </summary>
    private static WheelModel Free => GameConfigs.Instance.FortuneWheel;
    private static long Tickets => Account.GetProductValue(ProductType.SpecialWheel);
    /// <summary>
    /// Also asserts that exactly one wheel is in the scene; a free and a special wheel side by side
    /// would fail here.
    /// </summary>
    private static BaseWheel Shown => Assert.Single(Scene.FindAll<BaseWheel>());

    [Theory]
    [InlineData(3)]
    [InlineData(8)]
    [InlineData(13)]
    public void ThePinStandsOnTheSliceThatIsPaid(int slices)
    {
        // First, middle and last slice, where an angle that is off by one slice or turns the wrong
        // way would show. For 8 slices these are 0, 4 and 7.
        foreach (int winner in (int[])[0, slices / 2, slices - 1])
        {
            // Only the winner has a chance above 0, so the draw is certain. The amounts 10, 11, 12
            // and so on all differ, so an amount identifies its slice: winner 4 pays 14.
            FortuneWheelItemModel[] items = [.. Enumerable.Range(0, slices).Select(i => Slice(10 + i, i == winner ? 1 : 0))];
            GameConfigs.Instance.FortuneWheel = new WheelModel { Items = [.. items] };
            // Taken anew in each pass, because the winner before has already raised the balance.
            long before = Gems;
            Open();
            Run.Tap("FreeWheel/Spin");
            Run.Step(SpinSeconds);
            Vector2 pin = Run.Find("FreeWheel/Pin").WorldPosition;
            // Measures on screen positions, not on the wheel's own idea of its result: the slice
            // whose amount lies nearest to the pin is the one a player would read as won.
            FortuneWheelItem closest = Scene.FindAll<FortuneWheelItem>()
                .MinBy(slice => Vector2.Distance(slice.Object.Child("Amount")!.WorldPosition, pin))!;
            Assert.Equal(10 + winner, closest.Value);
            // Slice sets no video multiplier, so there is nothing to offer for watching an ad.
            Assert.False(Run.Find("FreeWheel").Child("Video")!.Active);
            Run.PressKey("Escape");
            Run.Step(1);
            Assert.Equal(before + 10 + winner, Gems);
        }
    }

    /// <summary>
    /// A negative chance counts as 0 and equal rewards are added up. The total is 0 + 2 + 1 + 1 + 2
    /// = 6, so 90 gets 3/6, 50 gets 2/6, 20 gets 1/6 and 10 gets nothing, listed from the likeliest
    /// down.
    /// </summary>
    [Fact]
    public void TheChancesShownAreThoseOfThePick() => Assert.Equal(["50%", "33.3%", "16.7%", "0%"],
        BaseWheel.Chances(new WheelModel { Items = [Slice(10, -4), Slice(50, 2), Slice(90, 1), Slice(20, 1), Slice(90, 2)] }).Values);

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 3)]
    public void AFreeSpinIsClaimedOnceAndLeadsToTheSpecialWheel(bool watches, int times)
    {
        Open();
        // The second tap lands while the wheel turns and must not draw again; Assert.Single on the
        // draws below proves it.
        DoubleClick(Run.Find("FreeWheel/Spin"));
        // Escape during the spin must neither close the menu nor pay early, which the next
        // assertion checks once the wheel has stopped.
        Run.PressKey("Escape");
        Run.Step(SpinSeconds);
        Assert.Equal((MenuType.FortuneWheel, _before), (CurrentMenu, Gems));
        if (watches)
            WatchVideo("FreeWheel/Video");
        else
            DoubleClick(Run.Find("FreeWheel/Claim"));
        // Reports a completed ad after the prize has been claimed. Whether the claim was plain or
        // by video, this late report must not pay a second time.
        new RewardedVideoCompleteEvent(new RewardedVideoShowCompleteArgs(StatusCode.Success, nameof(AdPlaces.fortune_wheel_rewarded))).Raise();
        Run.Step(1);

        long won = times * Assert.Single(_drawn);
        Assert.Equal((_before + won, 0), (Gems, Account.OwedGems));
        Assert.Equal((watches, won), (Assert.Single(_claims).IsRewarded, _claims[0].Reward.Value));
        // The wait has to be almost whole after the claim; 3 seconds are allowed for the time that
        // passes until it is read.
        Assert.InRange(Account.FortuneWheelRemainingTimeMs, Free.IntervalMs - 3000, Free.IntervalMs);
        Assert.Equal((WheelType.Special, null), (Shown.TWheel, Scene.Root.Child("TestStore")));
    }

    /// <summary>
    /// Two seconds is in mid-spin and SpinSeconds is after the stop but before the claim. Either
    /// way the prize is already drawn, so it has to be paid.
    /// </summary>
    [Theory]
    [InlineData(false, 2, "quit")]
    [InlineData(false, 2, "kill")]
    [InlineData(false, 2, "another screen")]
    [InlineData(false, SpinSeconds, "escape")]
    [InlineData(false, SpinSeconds, "kill")]
    [InlineData(true, 2, "quit")]
    [InlineData(true, 2, "kill")]
    [InlineData(true, 2, "another screen")]
    [InlineData(true, SpinSeconds, "escape")]
    [InlineData(true, SpinSeconds, "quit")]
    [InlineData(true, SpinSeconds, "kill")]
    public void ASpinPaysOnceAndIsUsedUpHoweverItEnds(bool isSpecial, double after, string end)
    {
        Open();
        if (isSpecial)
            BuySpin("Buy");
        else
            Run.Tap("FreeWheel/Spin");
        Run.Step(after);
        switch (end)
        {
            case "escape": Run.PressKey("Escape"); break;
            case "another screen": MenuManager.Navigate(MenuType.Leaderboard); break;
            case "quit": Quit(); break;
            default: CrashAndRestart(); break;
        }
        // If the program survived the ending, the prize must arrive within a second, without help
        // from a restart. Otherwise the balance is read only after Restart.
        if (Runtime.IsRunning)
        {
            Run.Step(1);
            Assert.Equal(_before + _drawn[0], Gems);
        }
        Restart(1);
        // A bought spin uses up its ticket but leaves the free spin available, while a free spin
        // uses up the free one; hence isSpecial is also the expected availability.
        Assert.Equal((_before + Assert.Single(_drawn), 0, 0, isSpecial), (Gems, Account.OwedGems, Tickets, FortuneWheelMenu.IsFreeAvailable));
    }

    [Theory]
    [InlineData("FreeWheel/Claim", 1)]
    [InlineData("FreeWheel/Video", 3)]
    [InlineData("escape", 1)]
    [InlineData("kill", 1)]
    public void APrizeThatIsNoGemsIsGivenAsWhatItIs(string end, long spins)
    {
        // The initializer reads Free.IntervalMs before the assignment takes effect, so the new
        // wheel keeps the configured wait. Its only slice makes the draw certain.
        GameConfigs.Instance.FortuneWheel = new WheelModel
        {
            IntervalMs = Free.IntervalMs,
            Items = [new() { Reward = new ProductItem(ProductType.SpecialWheel, 1), Chance = 1, RewardedVideoMultiplier = 3 }],
        };
        Open();
        Run.Tap("FreeWheel/Spin");
        Run.Step(SpinSeconds);
        Assert.EndsWith("<sprite name=\"wheel\"> 1", Run.Find("FreeWheel/Claim").Require<ButtonFace>().Text);
        // Only the video multiplies the ticket by 3. Escape and a crash give it once, and so does
        // the claim button in spite of its second tap.
        if (end == "escape")
            Run.PressKey("Escape");
        else if (end == "kill")
            CrashAndRestart();
        else if (spins > 1)
            WatchVideo(end);
        else
            DoubleClick(Run.Find(end));
        Run.Step(1);
        Assert.Equal((_before, spins, 0), (Gems, Tickets, Account.OwedGems));
    }

    [Fact]
    public void TheSpecialWheelSpinsOnlyForWhatIsBought()
    {
        Open();
        // Turning the purchase down in the store must not start a spin.
        BuySpin("Cancel");
        Run.Step(1);
        Assert.Empty(_drawn);
        for (int spin = 1; spin <= 2; spin++)
        {
            BuySpin("Buy");
            // The extra 1.5 seconds let the reward screen open, whose Collect button is tapped
            // next.
            Run.Step(SpinSeconds + 1.5);
            Run.Tap("RewardCollect/Collect");
            Run.Step(1);
            Assert.Equal((spin, _before + _drawn.Sum(), 0, MenuType.FortuneWheel), (_drawn.Count, Gems, Tickets, CurrentMenu));
        }
        // FortuneWheelEvent reports claims of the free wheel, so bought spins must leave the list
        // empty.
        Assert.Empty(_claims);
    }

    [Fact]
    public void WithoutAStoreTheFreeWheelShowsItsWaitAndAnOwnedSpinStillTurns()
    {
        Launch();
        TestStore.Current.IsDown = true;
        Run.Step(4);
        // 90 minutes, of which Open uses up a second; that's why the countdown below starts with
        // 01:29.
        WaitFor(90 * 60_000);
        Open();
        Assert.Equal((WheelType.Free, "Not available right now"), (Shown.TWheel, Message));
        Assert.StartsWith("01:29:", Run.Find("FreeWheel/Countdown").Require<Label>().Text);
        Assert.False(Shown.Spin());

        // Gives the player a ticket while the store is down. The spin must then use it without
        // asking the store, so BuySpin gets no answer to tap.
        new GemPurchasedEvent([new ProductItem(ProductType.SpecialWheel, 1)], EconomyPlace.Purchase).Raise();
        BuySpin(null);
        Assert.True(Shown is SpecialWheel { IsSpinning: true });
    }

    [Fact]
    public void AloneTheFreeWheelHasNoTabsAndClosesWhenItIsUsed()
    {
        // Without a special wheel there is nothing to switch to: the tabs are hidden, and the
        // claim at the end leads back to the main screen.
        GameConfigs.Instance.SpecialWheel = null;
        WaitFor(3000);
        Open();
        Assert.False(Run.Find("FortuneWheel").Child("Tabs")!.Active);
        Assert.StartsWith("00:0", Run.Find("FreeWheel/Countdown").Require<Label>().Text);
        // Outlasts the 3 second wait while the menu is open, so the countdown has to turn into a
        // usable Spin button by itself.
        Run.Step(3.1);
        Run.Tap("FreeWheel/Spin");
        Run.Step(SpinSeconds);
        Run.Tap("FreeWheel/Claim");
        Run.Step(1);
        Assert.Equal((MenuType.Main, _before + _drawn[0]), (CurrentMenu, Gems));
    }

    [Fact]
    public void AWheelWithoutChancesDoesNotTrapThePlayer()
    {
        // A wheel without items can't draw. The tap must end in a message and not in a spin that
        // never stops, since Escape doesn't close the menu during a spin.
        GameConfigs.Instance.FortuneWheel = new WheelModel();
        Open();
        Run.Tap("FreeWheel/Spin");
        Run.PressKey("Escape");
        Run.Step(1);
        Assert.Equal((MenuType.Main, "Not available right now"), (CurrentMenu, Message));
    }

    [Fact]
    public void TheButtonWaitsNoLongerThanAnIntervalWhenTheClockWasSetBack()
    {
        SceneObject button = Scene.Root.Child("WheelButton")!;
        Assert.Equal(("SPIN", Look.Gold), (button.Child("Caption")!.Require<Label>().Text, button.Require<ButtonFace>().Look));
        // A next spin 1000 intervals away is cut to one interval. After about 2 seconds the button
        // therefore shows a little less than 4 hours.
        WaitFor(1000 * Free.IntervalMs);
        Run.Step(2.1);
        Assert.StartsWith("03:59:5", button.Child("Caption")!.Require<Label>().Text);
        Assert.Equal(Look.Violet, button.Require<ButtonFace>().Look);
    }

    [Fact]
    public void AClockSetBackAfterASpinBringsNoSecondOne()
    {
        // The spin is a full interval away, and moving the clock two days ahead makes it
        // available. Setting the clock back in mid-spin must neither lose the prize nor leave the
        // next spin free.
        WaitFor(Free.IntervalMs);
        Runtime.Current.Clock.SkipUtc(TimeSpan.FromDays(2));
        Open();
        Run.Tap("FreeWheel/Spin");
        Runtime.Current.Clock.SkipUtc(TimeSpan.FromDays(-2));
        Run.Step(SpinSeconds);
        Run.Tap("FreeWheel/Claim");
        Restart(1);
        Assert.Equal(_before + Assert.Single(_drawn), Gems);
        Assert.InRange(FortuneWheel.RemainingMs, Free.IntervalMs - 5000, Free.IntervalMs);
    }

    [Fact]
    public void TheHintingHandComesBackAfterTheChances()
    {
        Open();
        // Opens the chances over the wheel. After they close, the hand must return on its own and
        // point at Spin, and there must be just one.
        Run.Tap("FortuneWheel/Info");
        Run.Step(1);
        Run.PressKey("Escape");
        Run.Step(5);
        Assert.Same(Run.Find("FreeWheel/Spin"), Assert.Single(Scene.FindAll<Orvel.Tutorial.BaseTutorialPointer>()).Target);
    }

    private static FortuneWheelItemModel Slice(long gems, int chance) => new() { Reward = new ProductItem(ProductType.Gem, gems), Chance = chance };

    /// <summary>
    /// Sets when the next free spin is due, as an absolute UTC time in milliseconds. A wait of 3000
    /// means three seconds from now.
    /// </summary>
    private static void WaitFor(long ms) => new PlayerDataUpdateRequestEvent(PlayerDataKeys.NextFortuneWheelRunTime, Time.UtcMilliseconds + ms).Raise();

    /// <summary>
    /// The balance is read after Start, so that the first state of the game counts as the base for
    /// later sums.
    /// </summary>
    private void Begin()
    {
        Start(3);
        _before = Gems;
        Observer.Instance.Get<WheelDrawnEvent>().Subscribe(drawn => _drawn.Add(drawn.Item.Reward!.Value));
        Observer.Instance.Get<FortuneWheelEvent>().Subscribe(_claims.Add);
    }

    private void Open()
    {
        MenuManager.Navigate(MenuType.FortuneWheel);
        Run.Step(1);
    }

    /// <summary>
    /// Keeps the point of the first tap, because the button may be hidden or moved by the time of
    /// the second. The second tap hits whatever is there 0.15 seconds later.
    /// </summary>
    private void DoubleClick(SceneObject button)
    {
        Vector2 point = button.WorldPosition;
        Run.Tap(point);
        Run.Step(0.15);
        Run.Tap(point);
    }

    /// <summary>
    /// Spins the special wheel from its tab. The answer names the store button to tap, "Buy" or
    /// "Cancel"; null means that no store is expected, as with a ticket already owned.
    /// </summary>
    private void BuySpin(string? answer)
    {
        Run.Tap("Tabs/SPECIAL");
        Run.Step(0.5);
        Run.Tap("SpecialWheel/Spin");
        Run.Step(1);
        if (answer != null)
            Run.Tap($"TestStore/{answer}");
    }
}
