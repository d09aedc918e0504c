// Events that report the results of purchases in the store.
using Orvel.App.Models;
using Orvel.Platform;

namespace Orvel.App;

public sealed class PurchaseCompleteArgs : EventArgs
{
    /// <summary>Null when the purchase succeeded.</summary>
    public PurchaseFailureReason? FailedReason { get; init; }

    public string ProductId { get; init; } = "";

    /// <summary>The product that was bought, or null if the purchase failed.</summary>
    public InAppProduct? Product { get; init; }

    public bool IsProduction { get; init; }
    public string? Receipt { get; init; }
    public bool IsSuccess => FailedReason == null;

    public override string ToString() => $"ProductId = {ProductId}, IsSuccess = {IsSuccess}, FailedReason = {FailedReason}";
}

/// <summary>Raised when a purchase has succeeded, right before its gems and products are added to the inventory.</summary>
public readonly record struct PurchaseCompletedEvent(PurchaseCompleteArgs Args) : IEvent
{
    public string EventName => EventNames.PurchaseCompleted;
    public string ProductId => Args.ProductId;
    public InAppProduct Product => Args.Product!;
    public bool IsSuccess => Args.IsSuccess;
    public PurchaseFailureReason? FailedReason => Args.FailedReason;
    public bool IsProduction => Args.IsProduction;
}
