// Stands in for the store of a phone: it has fixed prices, and nothing is charged.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

/// <summary>An order stays with the store until the game has confirmed it, also when the game ends in between.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class TestStore
{
    private const string PendingKey = "test_store_pending";

    private readonly List<StoreProduct> _catalogue = ReadCatalogue();
    private List<StoreProduct> _fetched = [];
    private bool _isSelling;

    // A request isn't answered when its connection has ended meanwhile.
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

    /// <summary>From the payment until the game hears of it.</summary>
    [JsonProperty] public double DeliveryTime { get; set; }

    /// <summary>Connecting throws with this message.</summary>
    [JsonProperty] public string? ConnectError { get; set; }

    /// <summary>So many attempts to fetch the products fail.</summary>
    [JsonProperty] public int FailingFetches { get; set; }

    /// <summary>The open orders can't be fetched.</summary>
    [JsonProperty] public bool HidesPurchases { get; set; }

    /// <summary>What the player agrees to buy fails for this reason.</summary>
    [JsonProperty] public PurchaseFailureReason? PurchaseError { get; set; }

    [JsonProperty] public bool LosesConfirmations { get; set; }

    /// <summary>Only the stores of some systems hand over once more what was bought.</summary>
    [JsonProperty] public bool CanRestore { get; set; } = OperatingSystem.IsMacOS();

    /// <summary>Nobody connects, and who was connected is cut off.</summary>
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

    /// <summary>Who is signed in to the store.</summary>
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

    /// <summary>Asks the player; the game shows its panel here.</summary>
    public Func<StoreProduct, Task<StoreAnswer>> Ask { get; set; } = static _ => Task.FromResult(StoreAnswer.Cancelled);

    // In the file of the game's own values: an order leaves it in the same moment in which the game has what was bought.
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
                _fetched = _catalogue.FindAll(product => wanted.Any(one => one.Id == product.Id));
                ProductsFetched?.Invoke();
                return;
            }
            FailingFetches--;
        }
        ProductsFetchFailed?.Invoke("no answer");
    }

    /// <summary>Delivers the open orders of the fetched products once more.</summary>
    public void FetchPurchases()
    {
        if (HidesPurchases)
        {
            PurchasesFetchFailed?.Invoke("no answer");
            return;
        }
        List<StoreOrder> orders = GetPendingOrders().FindAll(order => Find(order.ProductId) != null);
        PurchasesFetched?.Invoke(orders);
        orders.ForEach(order => PurchasePending?.Invoke(order));
    }

    /// <summary>Nothing here belongs to an account for good, so only open orders come.</summary>
    /// <returns>Whether the store was reached.</returns>
    public bool RestoreTransactions()
    {
        if (IsConnected)
            FetchPurchases();
        return IsConnected && !HidesPurchases;
    }

    public StoreProduct? Find(string productId) => _fetched.Find(product => product.Id == productId);

    /// <summary>What is bought is known to the store before the game hears of it, whatever becomes of the game.</summary>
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
        Save([.. GetPendingOrders(), paid]);
        Store.Flush();
        if (DeliveryTime > 0)
            await Frame.DelayReal(DeliveryTime);
        // It may have come with the open orders meanwhile.
        if (GetPendingOrders().Contains(paid))
            PurchasePending?.Invoke(paid);
    }

    /// <summary>A damaged list is set aside; what can be read of it and of the backup stays pending.</summary>
    public List<StoreOrder> GetPendingOrders()
    {
        List<StoreOrder?> stored = Store.Has(PendingKey) ? Read(Store.GetText(PendingKey)) : [];
        if (!stored.Contains(null))
            return stored!;
        Store.SetAside(PendingKey, "an order can't be read");
        List<StoreOrder> orders = [.. stored.Union(Read(Store.GetBackupText(PendingKey))).OfType<StoreOrder>()];
        Save(orders);
        return orders;
    }

    /// <summary>The game has taken the order: it won't come again, if the store hears that.</summary>
    public void Confirm(StoreOrder order)
    {
        if (LosesConfirmations || !IsConnected)
            return;
        Save(GetPendingOrders().FindAll(one => one != order));
        PurchaseConfirmed?.Invoke(order);
    }

    // Null stands for what is no order.
    private static List<StoreOrder?> Read(string text)
    {
        try
        {
            return [.. JArray.Parse(text).Select(static order =>
                order is JObject && order[nameof(StoreOrder.ProductId)] is JValue { Value: string { Length: > 0 } id } && order[nameof(StoreOrder.Receipt)] is JValue { Value: string receipt }
                    ? new StoreOrder(id, receipt)
                    : null)];
        }
        catch (JsonException)
        {
            return [null];
        }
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

    // Why nothing is sold, or null.
    private async Task<PurchaseFailureReason?> AskAsync(StoreProduct product)
    {
        _isSelling = true;
        try
        {
            return await Ask(product) != StoreAnswer.Bought ? PurchaseFailureReason.UserCancelled
                : IsDown || !Connectivity.IsReachable ? PurchaseFailureReason.PurchasingUnavailable
                : PurchaseError;
        }
        finally
        {
            _isSelling = false;
        }
    }
}
