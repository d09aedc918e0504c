// The player's gems and progress survive restarts, crashes and damaged files.
using Orvel.App.Models;
using Orvel.Engine.Storage;

namespace Orvel.Game.Tests.App.Account;

/// <summary>
/// Drives an AccountViewModel with raised events and compares it before and after a simulated kill.
/// The usual path is Load, events, a Step or SaveData, then CrashAndReopen and Load again. The
/// second Load is needed because reopening only makes a new model, which has not read the stored
/// data yet.
/// </summary>
public sealed class AccountTests : RestartableGame
{
    /// <summary>
    /// Open replaces this on each start. Lambdas that read it go through the field, so after a
    /// restart they see the new model and not the killed one.
    /// </summary>
    private AccountViewModel _account = null!;

    public AccountTests() => Open();

    [Fact]
    public void ANewPlayerGetsTheFirstGemsOnce()
    {
        Load();
        Assert.Equal((1, true, true), (_account.Level, _account.Sound, _account.IsFirstSession));
        // Without a single gem the balance still counts as enough for play, and -1 means that no
        // character is selected.
        Assert.Equal((0, -1, true), (_account.SoftCurrencyBalance, _account.SelectedCharacterIndex, _account.HasEnoughBalanceForPlay));
        Assert.Equal([0], _account.UnlockedRiskFactorByBoard);
        Assert.Equal(-1, _account.DailyRewardUsage.LastClaimedDayIndex);

        // The three subscriptions gather in one list and are told apart by type. The gift must
        // show as one inventory update and one balance change, but not as a purchase.
        var heard = new List<IEvent>();
        Observer.Instance.Get<GemPurchasedEvent>().Subscribe(heard.Add);
        Observer.Instance.Get<InventoryUpdateEvent>().Subscribe(update => heard.Add(update));
        Observer.Instance.Get<BalanceChangedEvent>().Subscribe(change => heard.Add(change));
        _account.TryClaimFirstSessionReward();
        Assert.Equal((1000, 1000), (_account.SoftCurrencyBalance, _account.LeaderboardScore));
        Assert.Equal(EconomyPlace.Welcome, Assert.Single(heard.OfType<InventoryUpdateEvent>()).Place);
        Assert.Equal([new BalanceChangedEvent(1000)], heard.OfType<BalanceChangedEvent>());
        Assert.Empty(heard.OfType<GemPurchasedEvent>());

        // One frame has to be enough to bring the gift and its claim to the disk; the second claim
        // after the crash then adds nothing to the 1000.
        Step();
        CrashAndReopen();
        Load();
        _account.TryClaimFirstSessionReward();
        Assert.Equal((false, 1000), (_account.IsFirstSession, _account.SoftCurrencyBalance));
    }

    /// <summary>
    /// Several values are sent in another form than they are read in: a fraction of a millisecond
    /// is dropped, a lone 4 becomes a list of one, and JSON text becomes a BonusUsage. The score of
    /// 9,000,000,000,000,001 would lose its last digit in a float, and the version text would
    /// change if it were taken for a date. A null country gives a default of two letters.
    /// </summary>
    [Fact]
    public void ValuesOfEveryTypeReadTheSameBeforeAndAfterARestart()
    {
        Load();
        (string Key, object? Value, Func<object> Read, object Expected)[] cases =
        [
            (PlayerDataKeys.Level, 3, () => _account.Level, 3),
            (PlayerDataKeys.BestScore, 12.5f, () => _account.BestScore, 12.5f),
            (PlayerDataKeys.SkinProgressionProgress, 5f, () => _account.SkinProgressionProgress, 5f),
            (PlayerDataKeys.NextFortuneWheelRunTime, 1893456000000.4, () => _account.NextFortuneWheelRunTime, 1893456000000),
            (PlayerDataKeys.LeaderboardScore, 9_000_000_000_000_001, () => _account.LeaderboardScore, 9_000_000_000_000_001),
            (PlayerDataKeys.LastRatedAppVersion, "2030-01-01T00:00:00", () => _account.LastRatedAppVersion!, "2030-01-01T00:00:00"),
            (PlayerDataKeys.SoundSetting, false, () => _account.Sound, false),
            (PlayerDataKeys.LastUnlockedBoardIndexByRisk, new List<int> { 0, 2 }, () => string.Join(",", _account.UnlockedBoardIndexByRisk), "0,2"),
            (PlayerDataKeys.LastUnlockedRiskIndexByBoard, 4, () => string.Join(",", _account.UnlockedRiskFactorByBoard), "4"),
            (PlayerDataKeys.DailyRewardUsage, new DailyRewardUsage(2, 77), () => _account.LastDailyRewardClaimedAt, 77L),
            (PlayerDataKeys.BonusUsage, """{"collected_count":6}""", () => _account.BonusUsage.CollectedCount, 6),
            (PlayerDataKeys.CountryCode, null, () => _account.CountryCode.Length, 2),
        ];
        foreach (var value in cases)
            new PlayerDataUpdateRequestEvent(value.Key, value.Value).Raise();
        // Checked here without a restart first, so a failure tells whether taking the value in or
        // storing it went wrong.
        Assert.All(cases, static value => Assert.Equal(value.Expected, value.Read()));

        // No frame runs between this and the crash, so the data must be on the disk when the call
        // returns.
        _account.SaveData(true);
        CrashAndReopen();
        Load();
        Assert.All(cases, static value => Assert.Equal(value.Expected, value.Read()));
    }

    /// <summary>
    /// The first row has wrong types and a level of 2 to the power of 40, too large for an int. The
    /// second has the right types but values out of range, the third the wrong shapes and a null
    /// product. In all three, exp is sound and must come through as 7.
    /// </summary>
    [Theory]
    [InlineData("""{"fs":"x","lv":1099511627776,"bu":5,"lurfibb":{},"dru":"{","exp":7}""", """{"Gem":{"value":-20}}""")]
    [InlineData(
        """{"lv":0,"lubi":-1,"lurfibb":[-1],"bu":{"collected_count":-3},"dru":{"last_claimed_at":900000000000000},"exp":7}""",
        """{"Gem":{"value":"x"}}""")]
    [InlineData("""{"lv":[],"displayName":[],"id":{},"sck":{},"cc":{},"bu":{"collected_count":"x"},"lurfibb":["x"],"exp":7}""", """{"Gem":null}""")]
    public void AStoredValueThatMakesNoSenseCountsAsMissingAndSparesTheOthers(string properties, string products)
    {
        // Both texts are stored before Load, which is what reads them.
        PrefsUtils.SetValue(PrefsKeys.Account.Properties, properties);
        PrefsUtils.SetValue(PrefsKeys.Inventory.OwnedProducts, products);
        Load();
        // A bad level counts as 1, the level of a new player, and bad gems as 0, while the
        // experience beside them is kept.
        Assert.Equal((0, 1, 7), (_account.SoftCurrencyBalance, _account.Level, _account.Experience));
        Assert.Equal((0, 0), (_account.BonusUsage.CollectedCount, _account.LastDailyRewardClaimedAt));
        Assert.Equal([0], _account.UnlockedRiskFactorByBoard);
        Assert.Equal((0, "", ""), (_account.UnlockedBoardIndex, _account.DisplayName, _account.ID));
        Assert.Equal(("", 2), (_account.SelectedCityKey, _account.CountryCode.Length));
    }

    [Fact]
    public void ABadProductSparesTheOthersNoSecondGiftComesAndNoLevelIsPaidThatWasNotReached()
    {
        // Level 2 is one above the first, so of the 500 stored only 1 level-up may remain pending.
        PrefsUtils.SetValue(PrefsKeys.Account.Properties, """{"lv":2,"pluc":500}""");
        // The broken product stands between sound ones, to show that reading goes on after it.
        // Since the player owns products, this isn't a first session even though the properties
        // don't say so, and the balance stays at 51,000 without the gift of 1000.
        PrefsUtils.SetValue(
            PrefsKeys.Inventory.OwnedProducts,
            """{"Hat":{"value":1},"Gem":{"value":51000},"SpecialWheel":{"value":"x"},"RemoveAds":{"value":1}}""");
        Load();
        _account.TryClaimFirstSessionReward();
        Assert.Equal((51_000, true, false, 1), (_account.SoftCurrencyBalance, _account.HasRemoveAds, _account.IsFirstSession, _account.PendingLevelUpCount));
    }

    /// <summary>
    /// The first text has no d entry. The second has one, but the JSON inside it holds a score that
    /// is no number and a negative level.
    /// </summary>
    [Theory]
    [InlineData("""{"x":"d"}""")]
    [InlineData("""{"d":"{\"bs\":\"x\",\"lv\":-4}"}""")]
    public void WhatTheBackupRestoresSurvivesAKillButOwedGemsAreNotPaidASecondTime(string damaged)
    {
        // The first Flush writes the good values and the second the damaged ones, which leaves the
        // good ones in the backup.
        PrefsUtils.SetValue(PrefsKeys.Account.Properties, """{"lv":7,"bs":2.5,"owed":300}""");
        PrefsUtils.Store.Flush();
        PrefsUtils.Store.SetText(PrefsKeys.Account.Properties, damaged);
        PrefsUtils.Store.Flush();
        CrashAndReopen();
        Load();
        // A little more than a second lets the restored values be saved. The crash after it shows
        // that they are on the disk and not only in memory.
        Step(1.1);
        CrashAndReopen();
        Load();
        // Level and score come back from the backup, but the 300 owed gems do not, as they may
        // have been paid after it was written. The last value shows that this start found no
        // damage any more.
        Assert.Equal((7, 2.5f, 0, false), (_account.Level, _account.BestScore, _account.OwedGems, PrefsUtils.Store.DamageFound.IsCompleted));
    }

    [Fact]
    public void ASaveThatIsWaitedForAlsoWritesARecordThatWasChangedInPlace()
    {
        Load();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TutorialProgression, new TutorialProgression()).Raise();
        // This writes the change that the event announced, so nothing is left pending when the
        // list is altered next.
        _account.SaveData(true);
        // The list is changed directly and no event tells of it. Only a save that looks at the
        // record again can notice.
        _account.TutorialProgression.CompletedTutorials.Add(TutorialType.Collect);
        _account.SaveData(true);
        CrashAndReopen();
        Load();
        Assert.Equal([TutorialType.Collect], _account.TutorialProgression.CompletedTutorials);
    }

    /// <summary>
    /// The language setting wins if it names a country, as en_GB does. C.UTF-8 names none, and 419
    /// is a number for a region and not a two-letter country, so that row ends at the default US,
    /// like the row without either.
    /// </summary>
    [Theory]
    [InlineData("en_GB.UTF-8", "DE", "GB")]
    [InlineData(null, "DE", "DE")]
    [InlineData("C.UTF-8", "419", "US")]
    [InlineData(null, null, "US")]
    public void TheCountryIsThatOfTheLanguageSettingOrElseOfTheSystem(string? language, string? system, string country) =>
        Assert.Equal(country, Region.Find(name => name == "LANG" ? language : null, () => system));

    [Fact]
    public void TransactionsOfBothKindsGoTogetherOrNotAtAll()
    {
        var inventory = new PrefsInventoryService();
        int updates = 0;
        Observer.Instance.Get<InventoryUpdateEvent>().Subscribe(_ => updates++);
        InventoryTransaction gems = new(OperationType.Add, ProductType.Gem, 50);
        InventoryTransaction spin = new(OperationType.Subtract, ProductType.SpecialWheel, 1);
        // The gems come first and could be added, but there is no spin to take away. The operation
        // must refuse as a whole, and the gems don't even leave a product of value 0 behind.
        Assert.False(inventory.CreateOperation().WithTransactions([gems, spin]).Execute());
        Assert.Null(inventory.GetProduct(ProductType.Gem));
        // Transactions count in their order: the spin is added, then the gems, then the same spin
        // is taken, so its value goes from 0 to 1 and back. With notification switched off,
        // updates stays 0.
        Assert.True(inventory.CreateOperation().WithTransactions([spin with { Operation = OperationType.Add }, gems, spin]).WithNotification(false).Execute());
        Assert.Equal((50, 0, 0), (inventory.GetProductValue(ProductType.Gem), inventory.GetProduct(ProductType.SpecialWheel)!.Value, updates));
        // A negative amount is refused while the operation is being put together; Execute isn't
        // needed for it.
        Assert.Throws<ArgumentOutOfRangeException>(() => inventory.CreateOperation().WithTransaction(gems with { Amount = -1 }));
    }

    [Fact]
    public void AnOperationIsAppliedWholeOrNotAtAllAndTakesNoMoreThanThereIs()
    {
        Load();
        var changes = new List<long>();
        Observer.Instance.Get<BalanceChangedEvent>().Subscribe(change => changes.Add(change.Amount));
        // After this, 100 more gems would overflow a long. The balance stops at the largest value
        // instead of turning negative.
        new GemPurchasedEvent(long.MaxValue - 5, EconomyPlace.Play).Raise();
        new GemPurchasedEvent(100, EconomyPlace.Play).Raise();
        Assert.Equal(long.MaxValue, _account.SoftCurrencyBalance);
        new GemSpentEvent(long.MaxValue - 30, EconomyPlace.Play).Raise();
        // Forgets the changes that only served to bring the balance to 30.
        changes.Clear();

        // None of the next three may change anything: there is no wheel spin to use, no chest to
        // go with the 10 gems, and a purchase of 0 adds nothing.
        new SpecialWheelSpanEvent().Raise();
        new GemSpentEvent([new ProductItem(ProductType.Gem, 10), new ProductItem(ProductType.LuckyChest, 1)], EconomyPlace.Play).Raise();
        new GemPurchasedEvent(0, EconomyPlace.Play).Raise();
        Assert.Equal(30, _account.SoftCurrencyBalance);
        Assert.Empty(changes);

        // Spending gems alone takes what is there: 50 from 30 leaves 0, and the event reports the
        // 30 really taken.
        new GemSpentEvent(50, EconomyPlace.Play).Raise();
        Assert.Equal(0, _account.SoftCurrencyBalance);
        Assert.Equal([-30], changes);
    }

    [Fact]
    public void WhatIsCreditedIsOnTheDiskWithItsClaimWhenTheGameIsKilledInTheNextFrame()
    {
        Load();
        // The credit and its claim are raised in the same frame and must be saved together. If
        // only one reached the disk, a kill would lose the reward or let it be claimed twice.
        new GemPurchasedEvent(700, EconomyPlace.DailyReward).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.DailyRewardUsage, new DailyRewardUsage(0, 5)).Raise();
        // A single frame and no call to SaveData, so the credit itself has to bring about the
        // early save.
        Step();
        new GemSpentEvent(200, EconomyPlace.Play).Raise();
        Step();
        CrashAndReopen();
        Load();
        Assert.Equal((500, 5), (_account.SoftCurrencyBalance, _account.LastDailyRewardClaimedAt));
    }

    [Fact]
    public void ABoughtProductIsSavedBeforeTheStoreHearsOfIt()
    {
        Load();
        var heard = new List<string>();
        Observer.Instance.Get<PurchaseCompletedEvent>().Subscribe(purchase => heard.Add(purchase.ProductId));
        var pack = new InAppProduct { ProductId = "pack", Items = [new ProductItem(ProductType.Gem, 5000), new ProductItem(ProductType.RemoveAds, 1)] };
        // A failed purchase must neither announce nor give anything; heard would otherwise contain
        // the pack twice.
        _account.OnPurchaseComplete(new PurchaseCompleteArgs { ProductId = "pack", FailedReason = Orvel.Platform.PurchaseFailureReason.UserCancelled });
        // The crash follows without a frame or a save in between, so the products have to be on
        // the disk by the time this call returns.
        _account.OnPurchaseComplete(new PurchaseCompleteArgs { ProductId = "pack", Product = pack });
        Assert.Equal(["pack"], heard);
        CrashAndReopen();
        Load();
        Assert.Equal((5000, true), (_account.SoftCurrencyBalance, _account.HasRemoveAds));
    }

    [Fact]
    public void ASaveBeforeTheLoadHasEndedDestroysNothingAndEarlyChangesStay()
    {
        Load();
        new GemPurchasedEvent(700, EconomyPlace.Play).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.Level, 9).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.Experience, 4).Raise();
        _account.SaveData(true);
        CrashAndReopen();

        // The loop doesn't run after this, so the load stays unfinished. The save below meets a
        // model that doesn't know the 700 gems yet and must not write its empty state over them.
        Task loading = Task.WhenAll(_account.InitializeAccountAsync(), _account.InitializeInventoryAsync());
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.Level, 10).Raise();
        _account.SaveData(true);
        CrashAndReopen();
        // Confirms that the load was really still under way when the save came.
        Assert.False(loading.IsCompleted);

        loading = Task.WhenAll(_account.InitializeAccountAsync(), _account.InitializeInventoryAsync());
        // This change comes before the stored data is in. The load must then fill in the gems and
        // the experience but leave the newer level of 11 alone.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.Level, 11).Raise();
        Runtime.Current.Loop.FinishWork();
        Assert.True(loading.IsCompletedSuccessfully);
        Assert.Equal((700, 11, 4), (_account.SoftCurrencyBalance, _account.Level, _account.Experience));
    }

    [Fact]
    public void UnreadableDataIsKeptAside()
    {
        // The text breaks off after the 5, so the balance can't be read and starts at 0.
        PrefsUtils.SetValue(PrefsKeys.Inventory.OwnedProducts, """{"Gem":{"value":5""");
        Load();
        Assert.Equal(0, _account.SoftCurrencyBalance);
        // A new balance makes the save write the same key again, which would wipe out the
        // unreadable text if it weren't kept under another one.
        new GemPurchasedEvent(1, EconomyPlace.Play).Raise();
        _account.SaveData(true);
        string saved = File.ReadAllText(Path.Combine(DataFolder.Path, "preferences.json"));
        Assert.Matches("""owned_products_damaged_\d+": .*value.*:5""", saved);
    }

    [Fact]
    public void RequestsAreSavedWithinFiveSecondsAndOnlyThen()
    {
        Load();
        string file = Path.Combine(DataFolder.Path, "preferences.json");
        // Six seconds without a change must not even create the file. The same span after a
        // request covers the five seconds with a margin.
        Step(6);
        Assert.False(File.Exists(file));
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.Level, 2).Raise();
        Step(6);
        Assert.Contains("lv", File.ReadAllText(file));
    }

    [Fact]
    public void SignInKeepsThePreviousTimeAndALinkedAccountKeepsItsIdentity()
    {
        Load();
        // A login that carries an error text leaves the identity empty.
        new LoginCompletedEvent(AuthenticationType.Guest, "ann", IsAccountLinking: false, "no network").Raise();
        Assert.Equal("", _account.ID);
        new LoginCompletedEvent(AuthenticationType.Guest, "ann", IsAccountLinking: false, "").Raise();
        // Linking marks the account as linked but keeps the id ann; taking over bob would cut the
        // player off from the earlier identity.
        new LoginCompletedEvent(AuthenticationType.Google, "bob", IsAccountLinking: true, "").Raise();
        Assert.Equal(("ann", true), (_account.ID, _account.IsPlayGamesLinked));
        // No step has run since the login, so this is its exact time.
        DateTime signedIn = Time.UtcNow;

        _account.SaveData(true);
        CrashAndReopen();
        Load();
        // Lets the clock move on, as otherwise the old and the new sign-in time couldn't be told
        // apart.
        Step(100);
        new LoginCompletedEvent(AuthenticationType.Guest, "ann", IsAccountLinking: false, "").Raise();
        Assert.Equal(signedIn, _account.LastLoginDateTime);
    }

    [Fact]
    public void ALeaderboardResetClearsTheScoreOfAnEarlierVersionOnly()
    {
        Load();
        new GemPurchasedEvent(50, EconomyPlace.Play).Raise();
        // The first version heard of is only remembered, as there is no earlier one whose score
        // could be cleared. Two differs from one, so the 50 goes to 0.
        new LeaderboardResetEvent("one").Raise();
        Assert.Equal(50, _account.LeaderboardScore);
        new LeaderboardResetEvent("two").Raise();
        Assert.Equal((0, "two"), (_account.LeaderboardScore, _account.LeaderboardVersionID));
    }

    /// <summary>
    /// Runs frames of 0.05 seconds and finishes the queued work after each. The loop includes its
    /// end point, so the default of 0 seconds still gives one frame.
    /// </summary>
    private static void Step(double seconds = 0)
    {
        for (double time = 0; time <= seconds; time += 0.05)
        {
            Runtime.Current.Step(0.05);
            Runtime.Current.Loop.FinishWork();
        }
    }

    /// <summary>
    /// Starts both loads together and lets the loop finish them. The assertion stops a test at once
    /// if either failed or still waits, instead of letting it go on with half a model.
    /// </summary>
    private void Load()
    {
        Task loading = Task.WhenAll(_account.InitializeAccountAsync(), _account.InitializeInventoryAsync());
        Runtime.Current.Loop.FinishWork();
        Assert.True(loading.IsCompletedSuccessfully);
    }

    // Starts the game again with what is on the disk now, without letting it save first.
    private void CrashAndReopen()
    {
        Folder = Snapshot();
        Open();
    }

    /// <summary>
    /// Leaves the new model without its stored data until Load is called. The test of early saves
    /// depends on that gap.
    /// </summary>
    private void Open()
    {
        Launch();
        _account = new AccountViewModel();
    }
}
