// Events for gems and other products that the player gains or spends.
namespace Orvel.Foundation;

/// <summary>Base class of events in which the player gains or spends gems or other products.</summary>
public abstract class EconomyEvent : IEvent
{
    protected EconomyEvent() { }

    protected EconomyEvent(IEnumerable<IProductModel> items, EconomyPlace place) => (Items, Place) = ([.. items], place);

    public List<IProductModel> Items { get; init; } = [];
    public EconomyPlace Place { get; init; }
    public abstract string EventName { get; }
}

/// <summary>Raise this event to give the player gems or other products. Despite its name, they may also be free.</summary>
public sealed class GemPurchasedEvent : EconomyEvent
{
    public GemPurchasedEvent() { }

    public GemPurchasedEvent(IEnumerable<IProductModel> items, EconomyPlace place) : base(items, place) { }

    public GemPurchasedEvent(long gems, EconomyPlace place) : base([new ProductItem(ProductType.Gem, gems)], place) { }

    public override string EventName => EventNames.GemPurchased;
}

/// <summary>Raise this to deduct gems or other products from the player's inventory.</summary>
public sealed class GemSpentEvent : EconomyEvent
{
    public GemSpentEvent() { }

    public GemSpentEvent(IEnumerable<IProductModel> items, EconomyPlace place) : base(items, place) { }

    public GemSpentEvent(long gems, EconomyPlace place) : base([new ProductItem(ProductType.Gem, gems)], place) { }

    public override string EventName => EventNames.GemSpent;
}

/// <summary>Raised after the inventory has changed, with the transactions in order.</summary>
public readonly record struct InventoryUpdateEvent(IReadOnlyList<InventoryTransaction> Transactions, IEvent Reason, EconomyPlace Place) : IEvent
{
    public string EventName => EventNames.InventoryUpdate;

    public string ReasonName => Reason.EventName;

    public bool ContainsProduct(ProductType productType)
    {
        foreach (InventoryTransaction transaction in Transactions)
            if (transaction.ProductType == productType)
                return true;
        return false;
    }
}

public readonly record struct FortuneWheelEvent(bool IsRewarded, IProductModel Reward) : IEvent { public string EventName => EventNames.FortuneWheel; }
public readonly record struct LuckyChestEvent(ProductItem Reward) : IEvent { public string EventName => EventNames.LuckyChest; }
