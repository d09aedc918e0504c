// Stands in for the store of a phone: it has fixed prices, and nothing is charged.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

public sealed record StoreProduct(string Id, double Price, string CurrencyCode);

/// <summary>Something was bought and not handed over yet.</summary>
public sealed record StoreOrder(string ProductId, string Receipt);

public enum StoreAnswer { Bought, Cancelled }

/// <summary>An order stays with the store until the game has taken it, also when the game ends in between.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class TestStore
{
    private const string PendingKey = "test_store_pending";

    private readonly Dictionary<string, double> _prices = ReadPrices();

    public static TestStore Current => Runtime.Get<TestStore>();

    public bool IsConnected { get; private set; }

    /// <summary>Seconds until the store answers.</summary>
    [JsonProperty] public double ConnectTime { get; set; } = 0.4;

    /// <summary>Set to see how the game takes it.</summary>
    [JsonProperty] public bool IsDown { get; set; }

    /// <summary>Asks the player; the game shows its panel here.</summary>
    public Func<StoreProduct, Task<StoreAnswer>> Ask { get; set; } = static _ => Task.FromResult(StoreAnswer.Cancelled);

    // In the file of the game's own values: an order leaves it in the same moment in which the game has what was bought.
    private static PreferenceFile Store => Runtime.Get<PreferenceFile>();

    public async Task ConnectAsync()
    {
        await Frame.DelayReal(ConnectTime);
        IsConnected = !IsDown;
    }

    public StoreProduct? Find(string productId) =>
        IsConnected && _prices.TryGetValue(productId, out double price) ? new StoreProduct(productId, price, "USD") : null;

    /// <summary>What is bought is known to the store when it answers, whatever becomes of the game.</summary>
    public async Task<StoreAnswer> PurchaseAsync(StoreProduct product)
    {
        StoreAnswer answer = await Ask(product);
        if (answer != StoreAnswer.Bought)
            return answer;
        Save([.. GetPendingOrders(), new StoreOrder(product.Id, Guid.NewGuid().ToString("N"))]);
        Store.Flush();
        return answer;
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

    /// <summary>The game has taken the order: it won't come again.</summary>
    public void Confirm(StoreOrder order) => Save(GetPendingOrders().FindAll(one => one != order));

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

    private static Dictionary<string, double> ReadPrices()
    {
        string path = Path.Combine(AppContext.BaseDirectory, "Assets", "Settings", "TestStore.json");
        return File.Exists(path) ? JsonConvert.DeserializeObject<Dictionary<string, double>>(File.ReadAllText(path)) ?? [] : [];
    }
}
