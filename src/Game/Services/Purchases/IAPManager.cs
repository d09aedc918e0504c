// The one object through which the game buys: it loads the store's products, starts purchases and tells how they ended.
using Orvel.Platform;

namespace Orvel.Services.Purchases;

public sealed record LoadStoreCompleteArgs(bool IsSuccess, string? Error = null)
{
    public static string LanguageErrorTitleKey => "CONNECT_ERROR_TITLE";
    public static string LanguageErrorMessageKey => "GOOGLE_PLAY_CONNECTION_ERROR";
}

public sealed class IAPManager
{
    private readonly List<string> _products = [];
    private readonly TestStore _store = TestStore.Current;
    private bool _isPurchasing;

    private IAPManager()
    {
        _store.Ask = TestStorePanel.Ask;
        GameConfigs.Instance.Loaded += () => GameConfigs.Instance.ProductList.Products.ForEach(product => AddProduct(product.ProductId));
    }

    /// <summary>A purchase ended, well or not.</summary>
    public event Action<PurchaseCompleteArgs>? OnPurchaseCompleteEvent;

    public event Action<LoadStoreCompleteArgs>? OnLoadStoreCompleteEvent;
    public event Action? OnPurchaseStart;

    public static IAPManager Instance => Runtime.Get<Holder>().Manager ?? throw new InvalidOperationException("Call Init function first");

    public bool IsStoreLoaded { get; private set; }
    public bool IsStoreLoadInProgress { get; private set; }

    public static void Init() => Runtime.Get<Holder>().Manager ??= new IAPManager();

    /// <summary>Names a product that the game sells, before the store is loaded.</summary>
    public void AddProduct(string productId)
    {
        if (string.IsNullOrEmpty(productId))
            Log.Error("AddProduct called with empty productId.");
        else if (!_products.Contains(productId))
            _products.Add(productId);
    }

    /// <summary>Connects to the store. Nothing happens when that is done or under way.</summary>
    public void Load(bool useForce)
    {
        if (!IsStoreLoadInProgress && (!IsStoreLoaded || useForce))
            LoadAsync().Forget("loading the store");
    }

    /// <summary>A product that can be bought now, or null.</summary>
    public StoreProduct? GetProductByProductId(string productId) => _products.Contains(productId) ? _store.Find(productId) : null;

    public void Purchase(string productId)
    {
        if (_isPurchasing)
            return;
        OnPurchaseStart.FireEventInTryCatch();
        if (!_store.IsConnected)
        {
            Log.Error("Store is not connected. Product: " + productId);
            Complete(new PurchaseCompleteArgs { ProductId = productId, FailedReason = PurchaseFailureReason.StoreNotConnected });
        }
        else if (GetProductByProductId(productId) is { } product)
        {
            PurchaseAsync(product).Forget("a purchase");
        }
        else
        {
            Complete(new PurchaseCompleteArgs { FailedReason = PurchaseFailureReason.ProductUnavailable });
        }
    }

    // Purchases need not be restored here: none of them is tied to a device.
    public void RestorePurchases(Action<bool>? onComplete = null)
    {
        Log.Error("Restore platform is not supported : Desktop");
        onComplete?.Invoke(false);
    }

    private async Task LoadAsync()
    {
        IsStoreLoadInProgress = true;
        string? error = null;
        try
        {
            if (_products.Count == 0)
                error = "No products registered. Call AddProduct before Initialize.";
            else if (!Connectivity.IsReachable)
                error = "Internet is not reachable";
            else
                await _store.ConnectAsync();
            if (error == null && !_store.IsConnected)
                error = "Connection failed without exception";
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            error = "Connection failed + " + failure.Message;
        }
        IsStoreLoadInProgress = false;
        if (error != null && !IsStoreLoaded)
        {
            Log.Warning("LoadStoreFailed , " + error);
            OnLoadStoreCompleteEvent.FireEventInTryCatch(new LoadStoreCompleteArgs(false, error));
        }
        if (error != null)
            return;
        if (!IsStoreLoaded)
        {
            IsStoreLoaded = true;
            OnLoadStoreCompleteEvent.FireEventInTryCatch(new LoadStoreCompleteArgs(true));
        }
        TakeOrders();
    }

    private async Task PurchaseAsync(StoreProduct product)
    {
        _isPurchasing = true;
        try
        {
            if (await _store.PurchaseAsync(product) == StoreAnswer.Bought)
                TakeOrders();
            else
                Complete(new PurchaseCompleteArgs { ProductId = product.Id, FailedReason = PurchaseFailureReason.UserCancelled });
        }
        finally
        {
            _isPurchasing = false;
        }
    }

    // Taking an order and granting it are saved together: the player gets it once, whenever the game ends.
    private void TakeOrders()
    {
        foreach (StoreOrder order in _store.GetPendingOrders().FindAll(order => _products.Contains(order.ProductId)))
        {
            _store.Confirm(order);
            Complete(new PurchaseCompleteArgs { ProductId = order.ProductId, Receipt = order.Receipt, IsProduction = true });
        }
    }

    private void Complete(PurchaseCompleteArgs result) => OnPurchaseCompleteEvent.FireEventInTryCatch(result);

    private sealed class Holder
    {
        public IAPManager? Manager { get; set; }
    }
}
