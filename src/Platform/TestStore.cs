// Simulates an app store that charges nothing.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

/// <summary>Delivers a purchase again at each start, until the game has confirmed it.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class TestStore
{
    private const string PendingKey = "test_store_pending";

    private readonly List<StoreProduct> _catalogue = ReadCatalogue();
    private List<StoreProduct> _fetched = [];
    private bool _isSelling;

    // Number of the store session, increased when the store goes down or the account changes, to drop older requests.
    private int _session;

    public event Action<string>? Disconnected, ProductsFetchFailed, PurchasesFetchFailed;
    public event Action? AccountChanged, ProductsFetched;
    public event Action<List<StoreOrder>>? PurchasesFetched;
    public event Action<StoreOrder>? PurchasePending, PurchaseConfirmed;
    public event Action<StoreOrder, PurchaseFailureReason>? PurchaseFailed;

    public static TestStore Current => Runtime.Get<TestStore>();

    public bool IsConnected { get; private set; }

    [JsonProperty] public double ConnectTime { get; set; } = 0.3;
    [JsonProperty] public double FetchTime { get; set; } = 0.1;

    /// <summary>How long the store waits after a payment before it delivers the purchase to the game, in seconds.</summary>
    [JsonProperty] public double DeliveryTime { get; set; }

    /// <summary>If set, connecting fails with this message.</summary>
    [JsonProperty] public string? ConnectError { get; set; }

    /// <summary>Number of times that fetching the products fails before it succeeds.</summary>
    [JsonProperty] public int FailingFetches { get; set; }

    /// <summary>Simulates an error: the game can't load the player's paid but unfinished orders.</summary>
    [JsonProperty] public bool HidesPurchases { get; set; }

    /// <summary>If set, purchases fail with this reason after the player has agreed to pay.</summary>
    [JsonProperty] public PurchaseFailureReason? PurchaseError { get; set; }

    [JsonProperty] public bool LosesConfirmations { get; set; }

    /// <summary>True if the store can restore earlier purchases.</summary>
    [JsonProperty] public bool CanRestore { get; set; } = OperatingSystem.IsMacOS();

    /// <summary>If true, the store can't be reached, and an open connection is cut.</summary>
    [JsonProperty]
    public bool IsDown
    {
        get;
        set
        {
            field = value;
            if (!value || !IsConnected)
                return;
            IsConnected = false;
            _session++;
            Disconnected?.Invoke("The store went down");
        }
    }

    /// <summary>Name of the account that is signed in to the store.</summary>
    [JsonProperty]
    public string? Account
    {
        get;
        set
        {
            bool isChanged = field != value && IsConnected;
            field = value;
            if (!isChanged)
                return;
            _session++;
            AccountChanged?.Invoke();
        }
    }

    /// <summary>Asks the player to confirm a purchase; until the game sets this, every purchase is cancelled.</summary>
    public Func<StoreProduct, Task<StoreAnswer>> Ask { get; set; } = static _ => Task.FromResult(StoreAnswer.Cancelled);

    // The game's own save file, so that a bought item and the confirmation of its purchase are saved together.
    private static PreferenceFile Store => Runtime.Get<PreferenceFile>();

    public async Task ConnectAsync()
    {
        await Frame.DelayReal(ConnectTime);
        IsConnected = ConnectError == null ? !IsDown : throw new IOException(ConnectError);
    }

    public async Task FetchProductsAsync(IReadOnlyList<ProductDefinition> wanted, RetryPolicy retries)
    {
        int session = _session;
        for (int attempt = 1; attempt <= retries.Attempts; attempt++)
        {
            await Frame.DelayReal(FetchTime + (attempt > 1 ? retries.SecondsAfter(attempt - 1) : 0));
            if (session != _session)
                return;
            if (FailingFetches <= 0)
            {
                _fetched = _catalogue.FindAll(product => wanted.Any(definition => definition.Id == product.Id));
                ProductsFetched?.Invoke();
                return;
            }
            FailingFetches--;
        }
        ProductsFetchFailed?.Invoke("no answer");
    }

    /// <summary>Delivers all paid purchases that the game hasn't confirmed yet.</summary>
    public void FetchPurchases()
    {
        if (HidesPurchases)
        {
            PurchasesFetchFailed?.Invoke("no answer");
            return;
        }
        // Leave out orders for products that the game hasn't loaded, because it doesn't know them.
        List<StoreOrder> orders = GetPendingOrders().FindAll(order => Find(order.ProductId) != null);
        PurchasesFetched?.Invoke(orders);
        orders.ForEach(order => PurchasePending?.Invoke(order));
    }

    /// <summary>Restores purchases by delivering unconfirmed orders again; returns false if the store can't be reached.</summary>
    public bool RestoreTransactions()
    {
        if (IsConnected)
            FetchPurchases();
        return IsConnected && !HidesPurchases;
    }

    public StoreProduct? Find(string productId) => _fetched.Find(product => product.Id == productId);

    public async Task PurchaseAsync(StoreProduct product)
    {
        if (!_isSelling && GetPendingOrders().Find(order => order.ProductId == product.Id) is { } open)
        {
            PurchaseFailed?.Invoke(open, PurchaseFailureReason.DuplicateTransaction);
            return;
        }
        if ((_isSelling ? PurchaseFailureReason.ExistingPurchasePending : await AskAsync(product)) is { } failure)
        {
            PurchaseFailed?.Invoke(new StoreOrder(product.Id, ""), failure);
            return;
        }
        var paid = new StoreOrder(product.Id, Guid.NewGuid().ToString("N"));
        // Save the order before delivering it, or a crash could lose a paid purchase.
        Save([.. GetPendingOrders(), paid]);
        Store.Flush();
        if (DeliveryTime > 0)
            await Frame.DelayReal(DeliveryTime);
        // Don't deliver the order again if the game confirmed it during the delay.
        if (GetPendingOrders().Contains(paid))
            PurchasePending?.Invoke(paid);
    }

    /// <summary>Returns the paid orders that the game hasn't confirmed yet.</summary>
    public List<StoreOrder> GetPendingOrders()
    {
        List<StoreOrder?> stored = Store.Has(PendingKey) ? Read(Store.GetText(PendingKey)) : [];
        if (!stored.Contains(null))
            return stored!;
        Store.SetAside(PendingKey, "an order can't be read");
        // The backup may still have the orders that are damaged here.
        List<StoreOrder> orders = [.. stored.Union(Read(Store.GetBackupText(PendingKey))).OfType<StoreOrder>()];
        Save(orders);
        return orders;
    }

    /// <summary>Completes an order, which stays pending if the store can't be reached.</summary>
    public void Confirm(StoreOrder order)
    {
        if (LosesConfirmations || !IsConnected)
            return;
        Save(GetPendingOrders().FindAll(pending => pending != order));
        PurchaseConfirmed?.Invoke(order);
    }

    // Reads a saved list of orders, with null in place of each entry that isn't valid.
    private static List<StoreOrder?> Read(string text)
    {
        try
        {
            return [.. JArray.Parse(text).Select(ReadOrder)];
        }
        catch (JsonException)
        {
            return [null];
        }
    }

    private static StoreOrder? ReadOrder(JToken entry)
    {
        if (entry is not JObject)
            return null;
        if (entry[nameof(StoreOrder.ProductId)] is not JValue { Value: string { Length: > 0 } productId })
            return null;
        return entry[nameof(StoreOrder.Receipt)] is JValue { Value: string receipt } ? new StoreOrder(productId, receipt) : null;
    }

    private static void Save(List<StoreOrder> orders)
    {
        if (orders.Count > 0)
            Store.SetText(PendingKey, JsonConvert.SerializeObject(orders));
        else
            Store.Delete(PendingKey);
    }

    private static List<StoreProduct> ReadCatalogue()
    {
        string path = Path.Combine(AppContext.BaseDirectory, "Assets", "Settings", "TestStore.json");
        return File.Exists(path) ? JsonConvert.DeserializeObject<List<StoreProduct>>(File.ReadAllText(path)) ?? [] : [];
    }

    // Asks the player to pay, and returns null or the reason for a failure.
    private async Task<PurchaseFailureReason?> AskAsync(StoreProduct product)
    {
        _isSelling = true;
        try
        {
            if (await Ask(product) != StoreAnswer.Bought)
                return PurchaseFailureReason.UserCancelled;
            if (IsDown || !Connectivity.IsReachable)
                return PurchaseFailureReason.PurchasingUnavailable;
            return PurchaseError;
        }
        finally
        {
            _isSelling = false;
        }
    }
}
