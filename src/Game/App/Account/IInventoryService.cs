// What the account model needs of a store of the player's gems and products, whatever keeps them.
namespace Orvel.App.Account;

public interface IInventoryService
{
    /// <summary>A copy. A product that was owned once stays in it.</summary>
    IReadOnlyDictionary<ProductType, IProductModel> OwnedProducts { get; }

    /// <summary>Before this there is nothing to save.</summary>
    bool IsLoaded { get; }

    /// <summary>What was earned while the stored products are still read is added to them.</summary>
    Task InitializeAsync();

    void Save();

    /// <summary>A copy; null when the player never owned one.</summary>
    IProductModel? GetProduct(ProductType productType);

    long GetProductValue(ProductType productType);

    InventoryOperationBuilder CreateOperation();

    /// <summary>
    /// Applies the transactions and tells of them before it returns. False, with nothing changed, when one takes a product that
    /// the player never owned. No amount falls below zero: what is there is taken, and that is what the event tells.
    /// </summary>
    bool UpdateInventory(InventoryOperationBuilder operation);
}
