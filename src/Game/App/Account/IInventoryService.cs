// Interface of the store that holds the player's gems and other products.
namespace Orvel.App.Account;

public interface IInventoryService
{
    /// <summary>Copies of all products the player has ever owned. Used-up products have an amount of 0.</summary>
    IReadOnlyDictionary<ProductType, IProductModel> OwnedProducts { get; }

    /// <summary>False until the saved products are loaded. Saving before that would lose them.</summary>
    bool IsLoaded { get; }

    /// <summary>Loads the saved products, and adds what the player has earned while loading.</summary>
    Task InitializeAsync();

    void Save();

    /// <summary>Returns a copy of a product, or null if the player has never owned it.</summary>
    IProductModel? GetProduct(ProductType productType);

    long GetProductValue(ProductType productType);

    InventoryOperationBuilder CreateOperation();

    /// <summary>
    /// Applies all transactions. If one takes a product that the player has never owned, applies none and returns false. Taking more than
    /// the player has leaves 0, and InventoryUpdateEvent reports the amount that was really taken.
    /// </summary>
    bool UpdateInventory(InventoryOperationBuilder operation);
}
