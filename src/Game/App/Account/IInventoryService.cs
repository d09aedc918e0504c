// Interface of the player's inventory, which holds gems and all other products.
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

    /// <summary>Adds and removes products. If the player owns fewer than are to be removed, removes all of them.</summary>
    /// <returns>False if the player has never owned a product that is to be removed. Nothing is changed then.</returns>
    bool UpdateInventory(InventoryOperationBuilder operation);
}
