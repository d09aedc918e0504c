// Buying: what is offered, what a purchase brings, and that it comes once whatever happens.
using Orvel.App;
using Orvel.App.Account;
using Orvel.App.Models;
using Orvel.Engine.Hosting;
using Orvel.Engine.Storage;
using Orvel.Meta.Store;
using Orvel.Platform;
using Orvel.Services.Ads;
using Orvel.Services.Purchases;
using Orvel.Ui;

namespace Orvel.Game.Tests.Meta;

public sealed class StoreTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("orvel-store-").FullName;
    private HeadlessHost _host;

    public StoreTests() => _host = Start();

    private static AccountViewModel Account => GameManager.Instance.Account;

    public void Dispose()
    {
        _host.Dispose();
        Directory.Delete(_folder, true);
    }

    [Fact]
    public void APurchaseIsAskedForAndBringsItsItemsOnce()
    {
        Open(MenuType.Store);
        _host.Tap("gems_5000/Buy");
        _host.Tap("TestStore/Cancel");
        _host.Step(0.5);
        Assert.Equal(1000, Account.SoftCurrencyBalance);
        _host.Tap("gems_5000/Buy");
        _host.Tap("TestStore/Buy");
        _host.Step(0.5);
        Assert.Equal(6000, Account.SoftCurrencyBalance);
        _host.Dispose();
        _host = Start();
        _host.Step(3);
        Assert.Equal(6000, Account.SoftCurrencyBalance);
    }

    [Fact]
    public void AnOrderThatTheGameCouldNotTakeComesWithTheNextStart()
    {
        Runtime.Get<PreferenceFile>().SetText("test_store_pending", """[{"ProductId":"remove_ads","Receipt":"1"},{"ProductId":"unknown","Receipt":"2"}]""");
        _host.Dispose();
        _host = Start();
        _host.Step(3);
        Assert.Equal((11_000, true), (Account.SoftCurrencyBalance, Account.HasRemoveAds));
        Assert.Equal("unknown", Assert.Single(TestStore.Current.GetPendingOrders()).ProductId);
        Assert.DoesNotContain(StoreItemLoader.GetProducts(ProductPlaces.store, Account.HasRemoveAds), product => product.ProductId == "remove_ads");
    }

    [Fact]
    public void AGameThatIsKilledRightAfterAPurchaseBringsItAtTheNextStartAndOnlyOnce()
    {
        _host.Step(3);
        TestStore.Current.Ask = static _ => Task.FromResult(StoreAnswer.Bought);
        Assert.True(TestStore.Current.PurchaseAsync(TestStore.Current.Find("gems_5000")!).IsCompletedSuccessfully);
        string killed = Copy();
        IAPManager.Instance.Load(true);
        _host.Step(1);
        string granted = Copy();
        foreach (string folder in new[] { killed, granted })
        {
            _host.Dispose();
            _host = Start(folder);
            _host.Step(3);
            Assert.Equal((6000, 0), (Account.SoftCurrencyBalance, TestStore.Current.GetPendingOrders().Count));
        }
    }

    [Fact]
    public void AStoreThatIsDownOffersAnotherTryAndNobodyLeavesWithoutEnoughGemsToPlay()
    {
        TestStore.Current.IsDown = true;
        Open(MenuType.Store);
        TestStore.Current.IsDown = false;
        _host.Tap("RetryButton");
        _host.StepUntil(() => IAPManager.Instance.IsStoreLoaded, 2);
        _host.Find("gems_5000/Buy");

        Account.MinBalanceForPlay = 1060;
        _host.Tap("Close");
        _host.Step(0.5);
        Assert.Equal(1060, Account.SoftCurrencyBalance);
    }

    [Fact]
    public void APlayerWithoutGemsGetsSomeForAVideo()
    {
        new GemSpentEvent(997, EconomyPlace.Play).Raise();
        _host.StepUntil(static () => ReVedudu.Instance.IsInit);
        _host.Tap("Play");
        _host.Step(0.5);
        Assert.Equal(MenuType.InsufficientBalance, MenuManager.Service.CurrentMenu);
        _host.Tap("InsufficientBalance/Video");
        _host.Step(4);
        _host.Tap("SampleAd/Continue");
        _host.Step(1);
        Assert.Equal((503, MenuType.Main), (Account.SoftCurrencyBalance, MenuManager.Service.CurrentMenu));
    }

    private void Open(MenuType menu)
    {
        MenuManager.Navigate(menu);
        _host.Step(1);
    }

    // What a process that ends at this moment leaves on the disk.
    private string Copy()
    {
        string copy = Directory.CreateDirectory(Path.Combine(_folder, Guid.NewGuid().ToString("N"))).FullName;
        foreach (string file in Directory.GetFiles(_folder))
            File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        return copy;
    }

    private HeadlessHost Start(string? folder = null)
    {
        var host = new HeadlessHost(() => GameStart.Build(OrvelApp.Plinko), new RuntimeSettings { DataFolder = folder ?? _folder, Seed = 1 });
        host.StepUntil(() => MenuManager.Service is { IsNavigating: false, CurrentMenu: MenuType.Main }, 2);
        return host;
    }
}
