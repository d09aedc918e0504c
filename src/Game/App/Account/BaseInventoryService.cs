// Holds the player's gems and products, and applies each operation completely or not at all.
namespace Orvel.App.Account;

/// <summary>
/// Keeps one amount per product and leaves loading and saving to the derived class. A change starts
/// with CreateOperation, whose builder passes itself back to UpdateInventory when executed; that
/// works out the new amounts on a copy, swaps it in, and then raises an update event with what was
/// really moved.
/// </summary>
public abstract class BaseInventoryService : IInventoryService
{
    /// <summary>
    /// A used-up product stays here with 0, which is how GetProduct tells it from one never owned.
    /// </summary>
    private Dictionary<ProductType, long> _amounts = [];

    public IReadOnlyDictionary<ProductType, IProductModel> OwnedProducts => ToProducts(_amounts);
    public bool IsLoaded { get; private set; }

    public async Task InitializeAsync()
    {
        // Adds to what was granted during loading: 1000 granted and 500 saved give 1500. A second
        // call would therefore count the saved amounts twice.
        foreach ((ProductType type, long amount) in await LoadAsync())
            _amounts[type] = Sum(GetProductValue(type), amount);
        IsLoaded = true;
    }

    public abstract void Save();

    public IProductModel? GetProduct(ProductType productType) =>
        _amounts.TryGetValue(productType, out long amount) ? new ProductItem(productType, amount) : null;

    public long GetProductValue(ProductType productType) => _amounts.GetValueOrDefault(productType);

    public InventoryOperationBuilder CreateOperation() => new(this);

    public bool UpdateInventory(InventoryOperationBuilder operation)
    {
        // Working on a copy lets a refusal halfway through leave the inventory untouched, while
        // later transactions still see the effect of earlier ones.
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
            // With 100 owned and 300 requested, 100 are taken and the operation still succeeds.
            long taken = Math.Min(owned, transaction.Amount);
            if (taken < transaction.Amount)
                Log.Error($"Tried to take {transaction.Amount} of {type}, but the player owns only {owned}.");
            amounts[type] = owned - taken;
            moved.Add(transaction with { Amount = taken });
        }
        // Swap before raising the event, so that its handlers read the new amounts.
        _amounts = amounts;
        if (operation.Notify)
            new InventoryUpdateEvent(moved, operation.Reason, operation.Place).Raise();
        return true;
    }

    protected abstract Task<IReadOnlyDictionary<ProductType, long>> LoadAsync();

    protected static IReadOnlyDictionary<ProductType, IProductModel> ToProducts(IReadOnlyDictionary<ProductType, long> amounts) =>
        amounts.ToDictionary(static entry => entry.Key, static entry => (IProductModel)new ProductItem(entry.Key, entry.Value));

    /// <summary>
    /// Stops at the largest long instead of wrapping to a negative amount. Comparing by subtraction
    /// can't itself overflow as long as the added amount isn't negative, which WithTransaction
    /// ensures for operations.
    /// </summary>
    private static long Sum(long owned, long added) => owned > long.MaxValue - added ? long.MaxValue : owned + added;
}
