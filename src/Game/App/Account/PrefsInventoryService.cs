// What the player owns. It changes by whole operations only: all of their transactions are applied, or none.
using Newtonsoft.Json.Linq;
using Orvel.App.Models;

namespace Orvel.App.Account;

public sealed class PrefsInventoryService
{
    private const string Key = PrefsKeys.Inventory.OwnedProducts;

    private Dictionary<ProductType, long> _amounts = [];

    /// <summary>Before this there is nothing to save.</summary>
    public bool IsLoaded { get; private set; }

    /// <summary>A damaged product is taken from the backup. What was earned while the stored products are still read is added to them.</summary>
    public async Task InitializeAsync()
    {
        (JObject entries, JObject backup) = await StoredText.Read(Key);
        List<string> damaged = [.. entries.Properties().Select(static entry => entry.Name).Except(Enum.GetNames<ProductType>())];
        foreach (ProductType type in Enum.GetValues<ProductType>())
        {
            string name = type.ToString();
            // A product that was owned once stays in the list.
            if (!entries.ContainsKey(name) && !backup.ContainsKey(name))
                continue;
            long? stored = ReadAmount(entries[name]);
            if (stored == null)
                damaged.Add(name);
            _amounts[type] = Sum(GetProductValue(type), stored ?? ReadAmount(backup[name]) ?? 0);
        }
        IsLoaded = true;
        if (damaged.Count == 0)
            return;
        PrefsUtils.Store.SetAside(Key, $"{string.Join(", ", damaged)} can't be read");
        Save();
    }

    /// <summary>Hands the products to the preference store.</summary>
    public void Save() => PrefsUtils.Save(Key, _amounts.ToDictionary(static one => one.Key, static one => new ProductItem(one.Key, one.Value)));

    /// <summary>A copy; null when the player never owned one.</summary>
    public IProductModel? GetProduct(ProductType productType) => _amounts.TryGetValue(productType, out long amount) ? new ProductItem(productType, amount) : null;

    public long GetProductValue(ProductType productType) => _amounts.GetValueOrDefault(productType);

    public InventoryOperationBuilder CreateOperation() => new(this);

    /// <summary>
    /// Applies the transactions and tells of them before it returns. False, with nothing changed, when one takes a product that
    /// the player never owned. No amount falls below zero: what is there is taken, and that is what the event tells.
    /// </summary>
    internal bool UpdateInventory(InventoryOperationBuilder operation)
    {
        var amounts = new Dictionary<ProductType, long>(_amounts);
        var moved = new List<InventoryTransaction>(operation.Transactions.Count);
        foreach (InventoryTransaction transaction in operation.Transactions)
        {
            ProductType type = transaction.ProductType;
            bool isOwned = amounts.TryGetValue(type, out long owned);
            if (transaction.Operation == OperationType.Add)
            {
                amounts[type] = Sum(owned, transaction.Amount);
                moved.Add(transaction);
                continue;
            }
            if (!isOwned)
            {
                Log.Exception(new InvalidOperationException($"User does not own product {type}"));
                return false;
            }
            long taken = Math.Min(owned, transaction.Amount);
            if (taken < transaction.Amount)
                Log.Error($"{transaction.Amount} of {type} were to be taken, but the player owns {owned}.");
            amounts[type] = owned - taken;
            moved.Add(transaction with { Amount = taken });
        }
        _amounts = amounts;
        if (operation.Notify)
            new InventoryUpdateEvent(moved, operation.Reason, operation.Place).Raise();
        return true;
    }

    private static long Sum(long owned, long added) => owned > long.MaxValue - added ? long.MaxValue : owned + added;

    private static long? ReadAmount(JToken? product) =>
        product is JObject && product["value"] is JValue value && long.TryParse(value.ToString(), out long amount) && amount >= 0 ? amount : null;
}

/// <summary>Collects the transactions of one operation, why it happens and where in the game.</summary>
public sealed class InventoryOperationBuilder(PrefsInventoryService inventory)
{
    private readonly List<InventoryTransaction> _transactions = [];

    public IReadOnlyList<InventoryTransaction> Transactions => _transactions;
    public IEvent Reason { get; private set; } = null!;
    public EconomyPlace Place { get; private set; }
    public bool Notify { get; private set; } = true;

    public InventoryOperationBuilder AddItems(IEnumerable<IProductModel> products) => With(OperationType.Add, products);

    public InventoryOperationBuilder SubtractItems(IEnumerable<IProductModel> products) => With(OperationType.Subtract, products);

    /// <summary>The direction is the operation's: an amount below zero is refused.</summary>
    public InventoryOperationBuilder WithTransaction(InventoryTransaction transaction)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(transaction.Amount);
        if (transaction.Operation is not (OperationType.Add or OperationType.Subtract))
            throw new ArgumentOutOfRangeException(nameof(transaction.Operation));
        _transactions.Add(transaction);
        return this;
    }

    public InventoryOperationBuilder WithTransactions(IEnumerable<InventoryTransaction> transactions)
    {
        foreach (InventoryTransaction transaction in transactions)
            WithTransaction(transaction);
        return this;
    }

    public InventoryOperationBuilder WithReason(IEvent reason)
    {
        Reason = reason;
        return this;
    }

    public InventoryOperationBuilder WithPlace(EconomyPlace place)
    {
        Place = place;
        return this;
    }

    public InventoryOperationBuilder WithNotification(bool notify)
    {
        Notify = notify;
        return this;
    }

    /// <summary>False when there was nothing to do or it was refused.</summary>
    public bool Execute() => _transactions.Count > 0 && inventory.UpdateInventory(this);

    private InventoryOperationBuilder With(OperationType operation, IEnumerable<IProductModel> products)
    {
        foreach (IProductModel product in products)
            if (product.Value > 0)
                WithTransaction(new InventoryTransaction(operation, product.ProductType, product.Value));
        return this;
    }
}
