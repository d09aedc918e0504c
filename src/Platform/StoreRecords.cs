// Products, orders and results that the store and the game exchange.
namespace Orvel.Platform;

public enum PurchaseFailureReason
{
    Unknown,
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    StoreNotConnected,
}

public enum StoreAnswer { Bought, Cancelled }

public sealed record ProductDefinition(string Id, IAP.ProductType Type);

public sealed record StoreProduct(string Id, string Title, decimal Price, string CurrencyCode)
{
    public bool IsAvailable { get; init; } = true;
    public string PriceText => $"{Price:0.00} {CurrencyCode}";
}

/// <summary>A purchase in the store; if it failed, the receipt is empty, or that of an earlier order that is still open.</summary>
public sealed record StoreOrder(string ProductId, string Receipt);

public sealed record RetryPolicy(int Attempts, int FirstDelayMs, double Factor, int LongestDelayMs)
{
    public double SecondsAfter(int attempt) => Math.Min(FirstDelayMs * Math.Pow(Factor, attempt - 1), LongestDelayMs) / 1000;
}
