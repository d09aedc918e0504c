// Interface of the player's inventory, which holds gems and all other products.
namespace Orvel.App.Account;

public interface IInventoryService
{
    /// <summary>All products the player has ever owned, including used-up ones, as copies that can't change the inventory.</summary>
    IReadOnlyDictionary<ProductType, IProductModel> OwnedProducts { get; }

    /// <summary>True once the saved products are loaded; saving earlier would overwrite them.</summary>
    bool IsLoaded { get; }

    /// <summary>Loads the saved products. Any granted in the meantime are added to them.</summary>
    Task InitializeAsync();

    void Save();

    /// <summary>Returns a copy of a product, or null if the player has never owned it.</summary>
    IProductModel? GetProduct(ProductType productType);

    long GetProductValue(ProductType productType);

    InventoryOperationBuilder CreateOperation();

    /// <summary>Removes no more than the player owns. Returns false, and changes nothing, if a product to remove was never owned.</summary>
    bool UpdateInventory(InventoryOperationBuilder operation);
}
