// Buying: what is offered, what a purchase brings, and that it comes once whatever happens.
using Orvel.App;
using Orvel.App.Account;
using Orvel.App.Models;
using Orvel.Engine.Storage;
using Orvel.Meta.Store;
using Orvel.Platform;
using Orvel.Services.Ads;
using Orvel.Services.Purchases;
using Orvel.Ui;

namespace Orvel.Game.Tests.Meta;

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
        Restart(3);
        Assert.Equal(6000, Account.SoftCurrencyBalance);
    }

    [Fact]
    public void ADoubleClickNeitherBuysUnseenNorAsksAgain()
    {
        Open(MenuType.Store);
        Run.Tap("gems_5000/Buy");
        Run.Step(0.1);
        Run.Tap(Run.Find("TestStore/Buy").WorldRect.Center);
        Run.Step(0.5);
        Assert.Equal(1000, Gems);
        Run.Tap("TestStore/Buy");
        Run.Step(0.1);
        Run.Tap(Run.Find("gems_5000/Buy").WorldRect.Center);
        Run.Step(0.5);
        Assert.Equal((6000, null), (Gems, Scene.Root.Child("TestStore")));
    }

    [Fact]
    public void AnOrderThatTheGameCouldNotTakeComesWithTheNextStart()
    {
        Runtime.Get<PreferenceFile>().SetText("test_store_pending", """[{"ProductId":"remove_ads","Receipt":"1"},{"ProductId":"unknown","Receipt":"2"}]""");
        Restart(3);
        Assert.Equal((11_000, true), (Account.SoftCurrencyBalance, Account.HasRemoveAds));
        Assert.Equal("unknown", Assert.Single(TestStore.Current.GetPendingOrders()).ProductId);
        Assert.DoesNotContain(StoreItemLoader.GetProducts(ProductPlaces.store, Account.HasRemoveAds), product => product.ProductId == "remove_ads");
    }

    [Theory]
    [InlineData("[{", 6000)]
    [InlineData("""[null,{"ProductId":[]},{"ProductId":"gems_12000","Receipt":"1"}]""", 18_000)]
    public void DamagedOrdersAreSetAsideAndThePlayerGetsWhatHeBuys(string pending, long gems)
    {
        Runtime.Get<PreferenceFile>().SetText("test_store_pending", pending);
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
        Assert.True(TestStore.Current.PurchaseAsync(TestStore.Current.Find("gems_5000")!).IsCompletedSuccessfully);
        string killed = Snapshot();
        IAPManager.Instance.Load(true);
        Run.Step(1);
        string granted = Snapshot();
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
        TestStore.Current.IsDown = false;
        Run.Tap("RetryButton");
        Run.StepUntil(() => IAPManager.Instance.IsStoreLoaded, 2);
        Run.Find("gems_5000/Buy");

        Account.MinBalanceForPlay = 1060;
        Run.Tap("Close");
        Run.Step(0.5);
        Assert.Equal(1060, Account.SoftCurrencyBalance);
    }

    [Fact]
    public void APlayerWithoutGemsGetsSomeForAVideo()
    {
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

    private void Open(MenuType menu)
    {
        MenuManager.Navigate(menu);
        Run.Step(1);
    }
}
