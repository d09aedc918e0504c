// Interface of the store that holds the player's gems and other products.
namespace Orvel.App.Account;

public interface IInventoryService
{
    /// <summary>All products the player has ever owned, including used-up ones, as copies that can't change the inventory.</summary>
    IReadOnlyDictionary<ProductType, IProductModel> OwnedProducts { get; }

    /// <summary>True once the saved products are loaded; saving earlier would overwrite them.</summary>
    bool IsLoaded { get; }

    /// <summary>Loads the saved products, and adds what the player has earned while loading.</summary>
    Task InitializeAsync();

    void Save();

    /// <summary>Returns a copy of a product, or null if the player has never owned it.</summary>
    IProductModel? GetProduct(ProductType productType);

    long GetProductValue(ProductType productType);

    InventoryOperationBuilder CreateOperation();

    /// <summary>Applies all transactions or none. Returns false if one deducts a product the player has never owned.</summary>
    bool UpdateInventory(InventoryOperationBuilder operation);
}
