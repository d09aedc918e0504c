// The store of the player's gems and products, as the account uses it.
namespace Orvel.App.Account;

public interface IInventoryService
{
    /// <summary>A copy. Products that the player has used up are still listed, with an amount of 0.</summary>
    IReadOnlyDictionary<ProductType, IProductModel> OwnedProducts { get; }

    /// <summary>False until the saved products are loaded. Saving before that would lose them.</summary>
    bool IsLoaded { get; }

    /// <summary>Loads the saved products and adds them to what was earned while loading.</summary>
    Task InitializeAsync();

    void Save();

    /// <summary>A copy, or null if the player has never owned the product.</summary>
    IProductModel? GetProduct(ProductType productType);

    long GetProductValue(ProductType productType);

    InventoryOperationBuilder CreateOperation();

    /// <summary>
    /// Applies all transactions and raises <see cref="InventoryUpdateEvent"/> before it returns. Returns false and changes nothing
    /// if one takes a product that the player has never owned. If one takes more than there is, the amount stops at 0, and
    /// the event reports what was actually taken.
    /// </summary>
    bool UpdateInventory(InventoryOperationBuilder operation);
}
