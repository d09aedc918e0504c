// Talks to the store: connects, fetches products and unfinished orders, starts purchases, and grants each order once.
using System.Runtime.InteropServices;
using Orvel.App.Models;
using Orvel.Platform;

namespace Orvel.Services.Purchases;

/// <summary>
/// Drives the store through a chain of callbacks: Load connects if needed, FetchProducts asks for
/// the registered products, and their arrival marks the store as loaded and starts a fetch of
/// purchases. A bought product comes back as a pending order, which Grant marks, confirms to the
/// store and reports through OnPurchaseCompleteEvent; the store's confirmation then removes the
/// mark. Failures go through the same completion events as successes, so callers have to listen to
/// them. The three progress flags keep steps from overlapping, so a flag that stayed set would make
/// later calls of Load return at once.
/// </summary>
public sealed class StoreProxy : IWrapper
{
    public static readonly RetryPolicy FetchProductsRetryPolicy = new(Attempts: 3, FirstDelayMs: 1000, Factor: 2, LongestDelayMs: 30_000);

    private readonly List<ProductDefinition> _productDefinitions = [];
    /// <summary>
    /// Orders by product ID, so a newer order for the same product replaces the earlier one. An
    /// entry stays until the store confirms the order, so that ConfirmPendingPurchase can be called
    /// for it again.
    /// </summary>
    private readonly Dictionary<string, StoreOrder> _pendingOrders = [];
    private readonly TestStore _storeController = TestStore.Current;
    private bool _isConnecting, _isFetchingProducts, _isFetchingPurchases;

    public StoreProxy()
    {
        _storeController.Ask = TestStorePanel.Ask;
        _storeController.Disconnected += OnDisconnected;
        _storeController.AccountChanged += OnAccountChanged;
        _storeController.ProductsFetched += OnProductsFetched;
        _storeController.ProductsFetchFailed += OnProductsFetchFailed;
        _storeController.PurchasesFetched += OnPurchasesFetched;
        _storeController.PurchasesFetchFailed += OnPurchasesFetchFailed;
        _storeController.PurchasePending += OnPurchasePending;
        _storeController.PurchaseConfirmed += OnPurchaseConfirmed;
        _storeController.PurchaseFailed += OnPurchaseFailed;
    }

    public event Action<PurchaseCompleteArgs>? OnPurchaseCompleteEvent;
    public event Action<LoadStoreCompleteArgs>? OnLoadStoreCompleteEvent;
    public event Action<List<StoreOrder>>? PurchasesFetched;
    public event Action<string>? PurchasesFetchFailed, StoreDisconnected;
    public event Action<StoreOrder>? PurchaseConfirmed;
    public event Action? AuthAccountChanged;

    public bool IsStoreLoaded { get; private set; }
    /// <summary>
    /// Stays false while a loaded store fetches its products again, although IsBusy is true then.
    /// </summary>
    public bool IsStoreLoadInProgress => !IsStoreLoaded && (_isConnecting || _isFetchingProducts);
    public bool IsConnected => _storeController.IsConnected;
    public bool IsBusy => _isConnecting || _isFetchingProducts || _isFetchingPurchases;

    private static InAppProductList Catalogue => GameConfigs.Instance.ProductList;

    /// <summary>
    /// The first kind registered for an ID stays: adding the ID again with another kind changes
    /// nothing.
    /// </summary>
    public void AddProduct(string productId, Platform.IAP.ProductType kind)
    {
        if (string.IsNullOrEmpty(productId))
            Log.Error("AddProduct called with empty productId.");
        else if (!_productDefinitions.Exists(one => one.Id == productId))
            _productDefinitions.Add(new ProductDefinition(productId, kind));
    }

    /// <summary>
    /// Does nothing while a step is still running. The product fetch isn't awaited, so a finished
    /// task doesn't mean that the store is loaded; OnLoadStoreCompleteEvent tells that.
    /// </summary>
    public async Task Load()
    {
        if (IsBusy)
            return;
        string? error = null;
        if (_productDefinitions.Count == 0)
            error = "No products registered. Call AddProduct before Initialize.";
        else if (!Connectivity.IsReachable)
            error = "Internet is not reachable";
        else if (!IsConnected)
            error = await ConnectAsync();
        if (error == null)
            FetchProducts();
        else
            LoadStoreFailed(error);
    }

    public Task Reload()
    {
        // OnProductsFetched raises the completion event only for a store that isn't marked as
        // loaded, so the mark has to go first.
        IsStoreLoaded = false;
        return Load();
    }

    public void FetchProducts()
    {
        // Products that have left the catalogue also lose their registration: if they return,
        // AddProduct must be called for them again.
        _productDefinitions.RemoveAll(static one => Catalogue.GetProductById(one.Id) == null);
        if (!IsConnected)
            Log.Error("Store is not connected.");
        else if (_productDefinitions.Count == 0)
            Log.Error("No products registered.");
        else if (!_isFetchingProducts)
        {
            // Set before the call, so that an answer arriving during the call can clear it.
            _isFetchingProducts = true;
            _storeController.FetchProductsAsync(_productDefinitions, FetchProductsRetryPolicy).Forget("fetching the products");
        }
    }

    public IAPProductTemplate? GetProductByProductId(string productId) => _storeController.Find(productId) is { IsAvailable: true } product
        ? new IAPProductTemplate(product.Title, product.PriceText, product.CurrencyCode, product.Id, (double)product.Price)
        : null;

    public void Purchase(string productId)
    {
        if (!IsConnected)
        {
            Log.Error("Store is not connected. Product: " + productId);
            // This ends the purchase: connecting again below doesn't repeat it, so the player has
            // to buy once more.
            Fail(productId, PurchaseFailureReason.StoreNotConnected);
            // A lost connection leaves the store marked as loaded, so no other code reconnects it: do it here.
            if (IsStoreLoaded)
                Load().Forget("connecting to the store again");
        }
        else if (Catalogue.GetProductById(productId) != null && _storeController.Find(productId) is { IsAvailable: true } product)
            _storeController.PurchaseAsync(product).Forget("a purchase");
        else
            Fail("", PurchaseFailureReason.ProductUnavailable);
    }

    public void ConfirmPendingPurchase(string productId)
    {
        // The store's own list serves orders that aren't in the dictionary.
        if ((_pendingOrders.GetValueOrDefault(productId) ?? _storeController.GetPendingOrders().Find(one => one.ProductId == productId)) is { } order)
            Grant(order);
        else
            Fail(productId, PurchaseFailureReason.Unknown);
    }

    public void RestorePurchases(Action<bool>? onComplete)
    {
        if (!_storeController.CanRestore)
            Log.Error("Restore platform is not supported : " + RuntimeInformation.RuntimeIdentifier);
        // Without restore support the callback still runs and gets false, and RestoreTransactions
        // isn't called.
        onComplete?.Invoke(_storeController.CanRestore && _storeController.RestoreTransactions());
    }

    // Key under which a granted order is saved, so that its product isn't granted twice.
    private static string GrantedKey(StoreOrder order) => "iap_granted_" + order.Receipt;

    // Connects to the store, and returns the error or null.
    private async Task<string?> ConnectAsync()
    {
        _isConnecting = true;
        try
        {
            await _storeController.ConnectAsync();
            return IsConnected ? null : "Connection failed without exception";
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            // Cancellation isn't turned into a message but passes on to whoever awaits Load.
            return "Connection failed + " + failure.Message;
        }
        finally
        {
            // Must be cleared before Load handles the error, or LoadStoreFailed would take the
            // load as still running and report nothing.
            _isConnecting = false;
        }
    }

    private void LoadStoreFailed(string message)
    {
        // If a loaded store fails to fetch its products again, the load doesn't count as failed,
        // and no event is raised.
        if (IsStoreLoaded || IsStoreLoadInProgress)
            return;
        Log.Warning("LoadStoreFailed , " + message);
        OnLoadStoreCompleteEvent?.Invoke(new LoadStoreCompleteArgs(false, message));
    }

    // Saves the purchased items together with the order's "granted" mark, so that the player gets them exactly once.
    private bool Grant(StoreOrder order)
    {
        // A mark that is still there means that the order went through here before, but its
        // confirmation hasn't come back. Such an order is only confirmed again, without a second
        // event, even if its product has left the catalogue.
        bool isNew = !PrefsUtils.Store.Has(GrantedKey(order));
        InAppProduct? product = Catalogue.GetProductById(order.ProductId);
        if (isNew && product == null)
        {
            Log.Warning($"\"{order.ProductId}\" was bought, but is no longer in the catalogue. The order stays open until the product returns.");
            Fail(order.ProductId, PurchaseFailureReason.ExistingPurchasePending);
            return false;
        }
        // Written before Confirm because OnPurchaseConfirmed deletes the mark: written afterwards,
        // it could outlast the order.
        PrefsUtils.Store.SetText(GrantedKey(order), order.ProductId);
        _storeController.Confirm(order);
        if (isNew)
        {
            OnPurchaseCompleteEvent?.Invoke(new PurchaseCompleteArgs
            {
                ProductId = order.ProductId,
                Product = product,
                Receipt = order.Receipt,
                IsProduction = true,
            });
        }
        // False tells OnPurchaseFailed that nothing new was granted, so it still reports the
        // failure.
        return isNew;
    }

    private void Fail(string productId, PurchaseFailureReason reason) =>
        OnPurchaseCompleteEvent?.Invoke(new PurchaseCompleteArgs { ProductId = productId, FailedReason = reason });

    private void OnProductsFetched()
    {
        _isFetchingProducts = false;
        // Fetching the products of a loaded store again raises no event, but goes on to fetch the
        // purchases.
        if (!IsStoreLoaded)
        {
            IsStoreLoaded = true;
            OnLoadStoreCompleteEvent?.Invoke(new LoadStoreCompleteArgs(true));
        }
        if (!IsConnected || _isFetchingPurchases)
            return;
        _isFetchingPurchases = true;
        _storeController.FetchPurchases();
    }

    private void OnProductsFetchFailed(string reason)
    {
        _isFetchingProducts = false;
        LoadStoreFailed("FetchProduct is failed with " + reason);
    }

    private void OnPurchasesFetched(List<StoreOrder> orders)
    {
        _isFetchingPurchases = false;
        // Only passes the list on: no order is granted here.
        PurchasesFetched?.Invoke(orders);
    }

    private void OnPurchasesFetchFailed(string reason)
    {
        _isFetchingPurchases = false;
        PurchasesFetchFailed?.Invoke(reason);
    }

    private void OnDisconnected(string reason)
    {
        // Read before the flags are cleared, because a fetch that is cut off must still be
        // reported as a failed load. IsStoreLoaded keeps its value, which Purchase uses to decide
        // whether to connect again.
        bool wasFetching = _isFetchingProducts;
        _isConnecting = _isFetchingProducts = _isFetchingPurchases = false;
        StoreDisconnected?.Invoke(reason);
        if (wasFetching)
            OnProductsFetchFailed(reason);
    }

    private void OnAccountChanged()
    {
        // With the fetch flags cleared, Load gets past its IsBusy check, unless a connection
        // attempt is still running.
        IsStoreLoaded = _isFetchingProducts = _isFetchingPurchases = false;
        AuthAccountChanged?.Invoke();
        Load().Forget("loading the store for another account");
    }

    private void OnPurchasePending(StoreOrder order)
    {
        // Stored first, because ConfirmPendingPurchase looks the order up by its product ID.
        _pendingOrders[order.ProductId] = order;
        ConfirmPendingPurchase(order.ProductId);
    }

    private void OnPurchaseConfirmed(StoreOrder order)
    {
        _pendingOrders.Remove(order.ProductId);
        PrefsUtils.Store.Delete(GrantedKey(order));
        PurchaseConfirmed?.Invoke(order);
    }

    // Report every failure, so that the buy button doesn't stay locked.
    private void OnPurchaseFailed(StoreOrder order, PurchaseFailureReason reason)
    {
        // If the store refuses a duplicate, the first order is paid but perhaps not delivered: deliver it now.
        bool isPaid = reason == PurchaseFailureReason.DuplicateTransaction && order.Receipt.Length > 0;
        if (!isPaid || !Grant(order))
            Fail(order.ProductId, reason);
    }
}
