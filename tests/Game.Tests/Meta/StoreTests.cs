// Every purchase is delivered exactly once, even if the game or the store fails.
using Orvel.App.Models;
using Orvel.Engine.Storage;
using Orvel.Meta.Store;
using Orvel.Platform;
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Services.Purchases;
using Orvel.Ui;

namespace Orvel.Game.Tests.Meta;

/// <summary>
/// Buys in a test store and compares the gems, the answers and the orders still pending with what
/// one delivery should leave. A player starts with 1000 gems, so gems_5000 leads to 6000. Most
/// faults are set on TestStore.Current, and a restart then shows whether an order is lost or
/// granted twice. AcceptPurchases answers the store's question without its panel and collects the
/// results, Open shows a menu, and Sell changes the catalogue while the game runs.
/// </summary>
public sealed class StoreTests : RestartableGame
{
    public StoreTests() : base(OrvelApp.Plinko) => Start();

    [Fact]
    public void APurchaseIsAskedForAndBringsItsItemsOnce()
    {
        Open(MenuType.Store);
        Run.Tap("gems_5000/Buy");
        Run.Step(0.3);
        Run.Tap("TestStore/Cancel");
        Run.Step(0.5);
        Assert.Equal(1000, Account.SoftCurrencyBalance);
        Run.Tap("gems_5000/Buy");
        Run.Step(0.3);
        Run.Tap("TestStore/Buy");
        Run.Step(0.5);
        Assert.Equal(6000, Account.SoftCurrencyBalance);
        // A restart would deliver the order again if it had been granted but not settled.
        Restart(3);
        Assert.Equal(6000, Account.SoftCurrencyBalance);
    }

    [Fact]
    public void ADoubleClickNeitherBuysUnseenNorAsksAgain()
    {
        Open(MenuType.Store);
        Run.Tap("gems_5000/Buy");
        Run.Step(0.1);
        // Taps the place rather than the named button, as a hasty second click would. After 0.1
        // seconds the panel has barely appeared and must not take it as consent.
        Run.Tap(Run.Find("TestStore/Buy").WorldRect.Center);
        Run.Step(0.5);
        Assert.Equal(1000, Gems);
        Run.Tap("TestStore/Buy");
        Run.Step(0.1);
        // The same in reverse: the panel is just closing, and the click on the shelf behind it
        // must not bring it back.
        Run.Tap(Run.Find("gems_5000/Buy").WorldRect.Center);
        Run.Step(0.5);
        Assert.Equal((6000, null), (Gems, Scene.Root.Child("TestStore")));
    }

    [Fact]
    public void AnOrderThatTheGameCouldNotTakeComesWithTheNextStart()
    {
        // Puts two paid orders into the preferences, as if an earlier run had ended before taking
        // them.
        Runtime.Get<PreferenceFile>().SetText("test_store_pending", """[{"ProductId":"remove_ads","Receipt":"1"},{"ProductId":"unknown","Receipt":"2"}]""");
        Restart(3);
        // remove_ads also brings 10,000 gems, on top of the first 1000.
        Assert.Equal((11_000, true), (Account.SoftCurrencyBalance, Account.HasRemoveAds));
        // An order for an unknown product stays pending instead of being confirmed, so what was
        // paid isn't forgotten.
        Assert.Equal("unknown", Assert.Single(TestStore.Current.GetPendingOrders()).ProductId);
        Assert.DoesNotContain(StoreItemLoader.GetProducts(ProductPlaces.store, Account.HasRemoveAds), product => product.ProductId == "remove_ads");
    }

    /// <summary>
    /// The first text can't be read at all, so only the new purchase counts: 1000 + 5000. The
    /// second holds one good order among damaged ones, which is still delivered: 1000 + 12,000 +
    /// 5000 = 18,000.
    /// </summary>
    [Theory]
    [InlineData("[{", 6000)]
    [InlineData("""[null,{"ProductId":[]},{"ProductId":"gems_12000","Receipt":"1"}]""", 18_000)]
    public void DamagedOrdersAreSetAsideAndThePlayerGetsWhatHeBuys(string pending, long gems)
    {
        Runtime.Get<PreferenceFile>().SetText("test_store_pending", pending);
        // The damage is reported as an error, which would otherwise fail the test.
        FailOnErrors = false;
        Restart(3);
        Assert.Equal(LocalizationUtils.GetLocalizedString("SAVE.DAMAGED"), Message);
        TestStore.Current.Ask = static _ => Task.FromResult(StoreAnswer.Bought);
        IAPManager.Instance.Purchase("gems_5000");
        Assert.Equal(gems, Account.SoftCurrencyBalance);
        Assert.Contains("set aside", Assert.Single(Run.Errors));
    }

    [Fact]
    public void AGameThatIsKilledRightAfterAPurchaseBringsItAtTheNextStartAndOnlyOnce()
    {
        Run.Step(3);
        TestStore.Current.Ask = static _ => Task.FromResult(StoreAnswer.Bought);
        // Delays the delivery, so the first snapshot holds an order that is paid but not granted.
        TestStore.Current.DeliveryTime = 0.5;
        IAPManager.Instance.Purchase("gems_5000");
        Assert.Equal(1000, Gems);
        string killed = Snapshot();
        // Loads the store again while the order is under way; by the second snapshot it has been
        // granted.
        IAPManager.Instance.Load(true);
        Run.Step(1);
        string granted = Snapshot();
        // The first folder must bring the gems at the start, the second must not add them again.
        // Both end at 6000 with nothing pending.
        foreach (string folder in new[] { killed, granted })
        {
            Folder = folder;
            Restart(3);
            Assert.Equal((6000, 0), (Account.SoftCurrencyBalance, TestStore.Current.GetPendingOrders().Count));
        }
    }

    [Fact]
    public void AStoreThatIsDownOffersAnotherTryAndNobodyLeavesWithoutEnoughGemsToPlay()
    {
        TestStore.Current.IsDown = true;
        Open(MenuType.Store);
        // The store is back before the tap, so the retry is what loads it.
        TestStore.Current.IsDown = false;
        Run.Tap("RetryButton");
        Run.StepUntil(() => IAPManager.Instance.IsStoreLoaded, 2);
        Run.Find("gems_5000/Buy");

        // Raises the least balance for a game above the player's 1000, so closing the store has to
        // add the missing 60.
        Account.MinBalanceForPlay = 1060;
        Run.Tap("Close");
        Run.Step(0.5);
        Assert.Equal(1060, Account.SoftCurrencyBalance);
    }

    [Fact]
    public void AnOrderWhoseConfirmationIsLostIsNeverGrantedAgain()
    {
        List<PurchaseFailureReason?> results = AcceptPurchases();
        // The gems are granted, but the store doesn't learn of it and keeps the order. The second
        // purchase then meets that order and is answered as a duplicate, and loading again grants
        // nothing either.
        TestStore.Current.LosesConfirmations = true;
        IAPManager.Instance.Purchase("gems_5000");
        IAPManager.Instance.Purchase("gems_5000");
        IAPManager.Instance.Load(true);
        Run.Step(1);
        Assert.Equal([null, PurchaseFailureReason.DuplicateTransaction], results);
        Assert.Single(TestStore.Current.GetPendingOrders());
        CrashAndRestart(3);
        // After the restart the order is settled without being paid out again.
        Assert.Equal((6000, 0), (Gems, TestStore.Current.GetPendingOrders().Count));
    }

    [Fact]
    public void APaidOrderThatHasNotArrivedIsGrantedOnceWhenItIsBoughtAgain()
    {
        List<PurchaseFailureReason?> results = AcceptPurchases();
        // The second purchase follows at once, long before the two seconds are over, and so finds
        // the first order paid but not delivered.
        TestStore.Current.DeliveryTime = 2;
        IAPManager.Instance.Purchase("gems_5000");
        IAPManager.Instance.Purchase("gems_5000");
        // Waits beyond the delivery time, so that the late arrival has its chance to grant the
        // order twice.
        Run.Step(3);
        Assert.Equal([null], results);
        Assert.Equal(6000, Gems);
    }

    [Fact]
    public void ARestoreBringsAPaidOrderThatHasNotArrivedOnce()
    {
        List<PurchaseFailureReason?> results = AcceptPurchases();
        TestStore.Current.CanRestore = true;
        TestStore.Current.DeliveryTime = 2;
        IAPManager.Instance.Purchase("gems_5000");
        // Null means no answer yet, which a plain false would hide. The check follows without a
        // step in time, so the restore has to answer and grant within the call.
        bool? isRestored = null;
        IAPManager.Instance.RestorePurchases(success => isRestored = success);
        Assert.Equal((true, 6000), (isRestored, Gems));
        Run.Step(3);
        Assert.Equal([null], results);
        Assert.Equal(6000, Gems);
    }

    [Fact]
    public void WhatIsPaidAsItsProductLeavesTheCatalogueComesOnceItIsBack()
    {
        Open(MenuType.Store);
        Run.Tap("gems_5000/Buy");
        Run.Step(0.5);
        // The product leaves the catalogue while the panel still asks about it, so the payment
        // goes through for something the game no longer knows.
        Sell("gems_12000");
        Run.Tap("TestStore/Buy");
        Run.Step(0.5);
        Assert.Equal((1000, "Your purchase is on its way", 1), (Gems, Message, TestStore.Current.GetPendingOrders().Count));
        CrashAndRestart(3);
        Assert.Equal(1000, Gems);
        // The order is granted as soon as the product is back, without another start.
        Sell("gems_12000", "gems_5000");
        Assert.Equal((6000, 0), (Gems, TestStore.Current.GetPendingOrders().Count));
        CrashAndRestart(3);
        Assert.Equal(6000, Gems);
    }

    [Fact]
    public void TheShelvesFollowAChangedCatalogueAndSellNothingThatLeftIt()
    {
        List<PurchaseFailureReason?> results = AcceptPurchases();
        Open(MenuType.Store);
        Sell("gems_12000");
        Assert.Equal(["gems_12000"], Shelves());
        // Calls the manager directly, since the shelf no longer has a button to tap.
        IAPManager.Instance.Purchase("gems_5000");
        Assert.Equal([PurchaseFailureReason.ProductUnavailable], results);
        Assert.Empty(TestStore.Current.GetPendingOrders());

        // Restart with one product on sale, to test that players can buy another added later.
        Restart(3);
        // Ask is set on the current store, so it has to be set again after the restart.
        AcceptPurchases();
        Open(MenuType.Store);
        Sell("gems_30000", "gems_12000");
        Assert.Equal(["gems_30000", "gems_12000"], Shelves());
        Run.Tap("gems_30000/Buy");
        Run.Step(0.5);
        Assert.Equal(31_000, Gems);

        // Counts active rows only, as rows that are not in use may stay in the list.
        string[] Shelves() => [.. Run.Find("Store/Items").Children.Where(static row => row.Active).Select(static row => row.Name)];
    }

    [Fact]
    public void EveryPurchaseThatFailsSaysWhyAndBringsNothing()
    {
        FailOnErrors = false;
        Restart();
        List<PurchaseFailureReason?> results = AcceptPurchases();
        Open(MenuType.Store);
        TestStore.Current.PurchaseError = PurchaseFailureReason.PaymentDeclined;
        Run.Tap("gems_5000/Buy");
        Run.Step(0.5);
        Assert.Equal("The purchase didn't go through", Message);
        IAPManager.Instance.Purchase("unknown");
        // Going down and up at once breaks the connection. The purchase right after it comes
        // before the game has connected again; the second that follows gives it time to do so.
        TestStore.Current.IsDown = true;
        TestStore.Current.IsDown = false;
        IAPManager.Instance.Purchase("gems_5000");
        Run.Step(1);
        // The panel waits for a tap that never comes. The first purchase therefore stays open
        // without a result, and the second is refused because of it.
        TestStore.Current.Ask = TestStorePanel.Ask;
        IAPManager.Instance.Purchase("gems_5000");
        IAPManager.Instance.Purchase("gems_12000");
        PurchaseFailureReason?[] expected =
        [
            PurchaseFailureReason.PaymentDeclined,
            PurchaseFailureReason.ProductUnavailable,
            PurchaseFailureReason.StoreNotConnected,
            PurchaseFailureReason.ExistingPurchasePending,
        ];
        Assert.Equal(expected, results);
        Assert.Equal(1000, Gems);
    }

    /// <summary>
    /// A load survives two failed fetches and gives up at the third. A null error stands for
    /// success.
    /// </summary>
    [Theory]
    [InlineData("two fetches fail", null)]
    [InlineData("three fetches fail", "FetchProduct is failed with no answer")]
    [InlineData("cut off", "FetchProduct is failed with The store went down")]
    [InlineData("throws", "Connection failed + timeout")]
    [InlineData("offline", "Internet is not reachable")]
    public void ALoadForAnotherAccountEndsWithOneAnswer(string fault, string? error)
    {
        Run.Step(3);
        TestStore store = TestStore.Current;
        List<string?> answers = [];
        IAPManager.Instance.OnLoadStoreCompleteEvent += load => answers.Add(load.Error);
        IAPManager.Instance.Load(true);
        Run.Step(1);
        store.FailingFetches = fault switch { "two fetches fail" => 2, "three fetches fail" => 3, _ => 0 };
        Connectivity.IsReachable = fault != "offline";
        // No call to Load follows in most cases: the change of account itself starts the new load,
        // with the fault already set or, for a store that goes down, set right after it.
        store.Account = "another";
        store.IsDown = fault is "cut off" or "throws";
        if (fault == "throws")
        {
            // Drops the answer of the load that was cut off, so that only the failed connection is
            // counted.
            answers.Clear();
            store.ConnectError = "timeout";
            IAPManager.Instance.Load(false);
        }
        Run.Step(4);
        Assert.Equal([error], answers);
        // Whatever the end, no load may remain in progress.
        Assert.Equal((error == null, false), (IAPManager.Instance.IsStoreLoaded, IAPManager.Instance.IsStoreLoadInProgress));
    }

    [Fact]
    public void EveryProductHasAPriceAndNoLabelPromisesMoreThanItGives()
    {
        Run.Step(3);
        List<InAppProduct> products = GameConfigs.Instance.ProductList.Products;
        Assert.All(products, static product => Assert.NotNull(product.Price));
        // The real advantage over the first product may exceed the label by up to five points but
        // never fall short of it. If a product gives 1.25 times as many gems for the price, that
        // is 25 percent more, and a label from 20 to 25 passes.
        Assert.All(products.Where(static product => product.ProductId.StartsWith("gems_")),
            product => Assert.InRange(100 * (Rate(product) / Rate(products[0]) - 1) - product.MorePercentage, 0, 5));

        static double Rate(InAppProduct product) => product.Items[0].Value / IAPManager.Instance.GetProductByProductId(product.ProductId)!.Price;
    }

    [Fact]
    public void NoAdsLeavesTheShelvesAsItIsBoughtAndTheRestKeepsItsOrder()
    {
        // Gives the free gift a place among the products, to see that it keeps it when remove_ads
        // disappears from the shelves.
        GameConfigs.Instance.ProductList.Rewarded!.Order = 2;
        AcceptPurchases();
        Open(MenuType.Store);
        IAPManager.Instance.Purchase("remove_ads");
        Run.Step(1);
        Assert.Equal(["gems_5000", "FreeGems", "gems_12000", "gems_30000", "gems_75000", "gems_180000", "gems_500000"],
            Run.Find("Store/Items").Children.Where(static row => row.Active).Select(static row => row.Name));
        Assert.Equal((11_000, true), (Gems, Account.HasRemoveAds));
    }

    [Fact]
    public void TheGiftForAVideoIsPaidOnceAndDoesNotLookReadyWhileItRests()
    {
        // Ads have to be ready first, or there is no video to watch.
        Run.StepUntil(static () => ReVedudu.Instance.IsInit);
        Open(MenuType.Store);
        SceneObject free = Run.Find("FreeGems/Free");
        Run.Tap("FreeGems/Free");
        Run.Step(4);
        Run.Tap("SampleAd/Continue");
        Run.Step(1);
        Run.PressKey("Escape");
        Run.Step(1);
        // The video pays 250 gems. Pressing Escape after it must not pay them again.
        Assert.Equal(1250, Gems);
        Open(MenuType.Store);
        Assert.False(free.ActiveInTree);
        // The countdown still has twenty-odd seconds to go, so skipping 30 seconds of wall clock
        // ends it.
        Assert.StartsWith("00:2", Run.Find("FreeGems/Rest").Find<Label>()!.Text);
        // Simulates a sleeping computer: only the wall clock advances.
        Runtime.Current.Clock.SkipUtc(TimeSpan.FromSeconds(30));
        Run.Step(0.1);
        Assert.True(free.ActiveInTree);
    }

    [Fact]
    public void APlayerWithoutGemsGetsSomeForAVideo()
    {
        // Leaves 3 of the 1000 gems, too few to play. The video adds 500, hence 503 at the end.
        new GemSpentEvent(997, EconomyPlace.Play).Raise();
        Run.StepUntil(static () => ReVedudu.Instance.IsInit);
        Run.Tap("Play");
        Run.Step(0.5);
        Assert.Equal(MenuType.InsufficientBalance, MenuManager.Service.CurrentMenu);
        Run.Tap("InsufficientBalance/Video");
        Run.Step(4);
        Run.Tap("SampleAd/Continue");
        Run.Step(1);
        Assert.Equal((503, MenuType.Main), (Account.SoftCurrencyBalance, MenuManager.Service.CurrentMenu));
    }

    [Fact]
    public void TheVideoForAnEmptyPurseNamesWhatItPaysNowAlsoAfterAChangeOfTheConfiguration()
    {
        MenuManager.Navigate(MenuType.InsufficientBalance, new BaseRewardedFeatureMenu.Args(null, null));
        Run.Step(1);
        // Written while the menu is open: both labels that name the amount have to change in
        // place.
        WriteFile("remote-config.json", """{"insuffient_balance":{"redirect":1,"rewarded_video_reward":750}}""");
        Run.Step(2);
        IEnumerable<string> texts = Run.Find("InsufficientBalance").FindAll<Label>().Select(static label => label.Text);
        string[] amounts = [.. texts.Where(static text => text.Any(char.IsDigit))];
        Assert.Equal(2, amounts.Count(static text => text.Contains("750")));
    }

    // Confirms every purchase. The list collects each one's error, or null for a success.
    private List<PurchaseFailureReason?> AcceptPurchases()
    {
        // Gives the store time to load, as a purchase before that would be refused.
        Run.Step(3);
        List<PurchaseFailureReason?> results = [];
        TestStore.Current.Ask = static _ => Task.FromResult(StoreAnswer.Bought);
        // The caller gets the same list that this handler fills, so results keep appearing in it
        // after the method has returned.
        IAPManager.Instance.OnPurchaseCompleteEvent += purchase => results.Add(purchase.FailedReason);
        return results;
    }

    private void Open(MenuType menu)
    {
        MenuManager.Navigate(menu);
        Run.Step(1);
    }

    // Replaces the product catalogue of the running game.
    private void Sell(params string[] products)
    {
        // Takes the number of gems from the name: "gems_12000" gives 12000. The ids must therefore
        // have a prefix of five characters and a number after it.
        IEnumerable<string> entries = products.Select(static id =>
            $$"""{ "productId": "{{id}}", "items": [{ "product_type": 0, "value": {{id[5..]}} }], "places": ["store"] }""");
        WriteFile("remote-config.json", $$"""{ "iap_products": { "products": [{{string.Join(",", entries)}}] } }""");
        // Gives the running game time to notice the file and to load the store with the new
        // products.
        Run.Step(4);
    }
}
