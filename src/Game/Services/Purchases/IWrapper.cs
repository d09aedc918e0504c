// Wraps the platform's app store, so that the rest of the game doesn't depend on it.
using Orvel.App.Models;

namespace Orvel.Services.Purchases;

public interface IWrapper
{
    event Action<PurchaseCompleteArgs>? OnPurchaseCompleteEvent;
    event Action<LoadStoreCompleteArgs>? OnLoadStoreCompleteEvent;

    bool IsStoreLoadInProgress { get; }
    bool IsStoreLoaded { get; }

    Task Load();

    /// <summary>Loads the store again after the catalogue has changed, and raises OnLoadStoreCompleteEvent.</summary>
    Task Reload();

    void AddProduct(string productId, Platform.IAP.ProductType kind);
    void Purchase(string productId);
    IAPProductTemplate? GetProductByProductId(string productId);
    void RestorePurchases(Action<bool>? onComplete);
    void ConfirmPendingPurchase(string productId);
    void FetchProducts();
}

public sealed record LoadStoreCompleteArgs(bool IsSuccess, string? Error = null, int ErrorCode = -1)
{
    public static string LanguageErrorTitleKey => "CONNECT_ERROR_TITLE";
    public static string LanguageErrorMessageKey => "GOOGLE_PLAY_CONNECTION_ERROR";
}

/// <summary>A store product, as shown to the player.</summary>
public sealed record IAPProductTemplate(
    string Title, string FormatedPrice, string CurrencyCode, string ProductId, double Price, float Tax = 0, string StoreName = "SkyraPurchasing")
{
    public override string ToString() =>
        $"[IAPProductTemplate: Title={Title}, FormatedPrice={FormatedPrice}, CurrencyCode={CurrencyCode}, ProductId={ProductId}, "
            + $"Price={Price}, Tax={Tax}, StoreName={StoreName}]";
}

public static class InAppProductPrices
{
    extension(InAppProduct product)
    {
        /// <summary>The price with its currency, or null while the store doesn't offer the product.</summary>
        public string? Price => IAPManager.Instance.GetProductByProductId(product.ProductId) is { } offered ? $"{offered.Price} {offered.CurrencyCode}" : null;
    }
}
