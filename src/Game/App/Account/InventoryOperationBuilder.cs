// Builds one change of the player's inventory: its transactions, the reason, and the place in the game.
namespace Orvel.App.Account;

/// <summary>
/// Collects transactions through chained calls, each returning the same builder, and changes
/// nothing until Execute hands it to the inventory. The inventory then reads the transactions in
/// the order they were added, and passes the reason and place on to its update event.
/// </summary>
public sealed class InventoryOperationBuilder(IInventoryService inventory)
{
    /// <summary>
    /// Execute doesn't clear this list, so executing the same builder twice applies the change
    /// twice.
    /// </summary>
    private readonly List<InventoryTransaction> _transactions = [];

    public IReadOnlyList<InventoryTransaction> Transactions => _transactions;
    /// <summary>
    /// Null until WithReason is called, so set it before Execute if handlers of the update event
    /// read it.
    /// </summary>
    public IEvent Reason { get; private set; } = null!;
    public EconomyPlace Place { get; private set; }
    /// <summary>
    /// When false, the amounts change without an update event, so AccountViewModel neither marks
    /// them for saving nor announces moved gems.
    /// </summary>
    public bool Notify { get; private set; } = true;

    public InventoryOperationBuilder AddItems(IEnumerable<IProductModel> products) => With(OperationType.Add, products);

    public InventoryOperationBuilder SubtractItems(IEnumerable<IProductModel> products) => With(OperationType.Subtract, products);

    /// <summary>The amount can't be negative: use <see cref="OperationType.Subtract"/> to remove products.</summary>
    public InventoryOperationBuilder WithTransaction(InventoryTransaction transaction)
    {
        // A negative amount would turn an addition into a removal that skips the ownership check.
        ArgumentOutOfRangeException.ThrowIfNegative(transaction.Amount);
        if (transaction.Operation is not (OperationType.Add or OperationType.Subtract))
            throw new ArgumentOutOfRangeException(nameof(transaction.Operation));
        _transactions.Add(transaction);
        return this;
    }

    public InventoryOperationBuilder WithTransactions(IEnumerable<InventoryTransaction> transactions)
    {
        // If one is invalid, the exception leaves those before it in the builder.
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

    /// <summary>Returns false if there was nothing to do, or if the inventory refused the change.</summary>
    public bool Execute() => _transactions.Count > 0 && inventory.UpdateInventory(this);

    private InventoryOperationBuilder With(OperationType operation, IEnumerable<IProductModel> products)
    {
        // Products with a value of zero or less are left out without an error; if none remain,
        // Execute returns false.
        foreach (IProductModel product in products)
            if (product.Value > 0)
                WithTransaction(new InventoryTransaction(operation, product.ProductType, product.Value));
        return this;
    }
}
