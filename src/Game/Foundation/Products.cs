// The products that a player can own, such as gems.
using Newtonsoft.Json;

namespace Orvel.Foundation;

public enum ProductType { Gem = 0, RemoveAds = 1, SpecialWheel = 2, LuckyChest = 3 }

public static class ProductTypes
{
    /// <summary>Adds up items of the same type, in order of first appearance.</summary>
    public static List<ProductItem> SumByType(this IEnumerable<ProductItem> items) =>
        [.. items.GroupBy(static item => item.ProductType).Select(static kind => new ProductItem(kind.Key, kind.Sum(static item => item.Value)))];

    /// <summary>The name of a product's picture, which is also its sprite tag in texts.</summary>
    public static string PictureName(this ProductType type) => type switch
    {
        ProductType.RemoveAds => "no-ads",
        ProductType.SpecialWheel => "wheel",
        ProductType.LuckyChest => "chest",
        _ => "gem",
    };
}

/// <summary>Place in the game where products are gained or spent, as reported to analytics.</summary>
public enum EconomyPlace
{
    None = -1,
    Play = 0,
    Purchase = 1,
    FortuneWheel = 2,
    Rewarded = 3,
    BonusBar = 4,
    LevelUp = 5,
    Welcome = 6,
    Insurance = 7,
    InsufficientBonusStore = 8,
    InsufficientBalance = 9,
    LuckyChest = 10,
    EndlessChain = 11,
    SpecialWheel = 12,
    DailyReward = 13,
    StreakReward = 14,
}

public interface IProductModel
{
    ProductType ProductType { get; }
    long Value { get; set; }
}

/// <summary>An amount of one product: a reward, part of a purchase, or what the player owns.</summary>
public sealed class ProductItem(ProductType productType, long value) : IProductModel
{
    public ProductItem() : this(ProductType.Gem, 0) { }

    [JsonProperty("product_type")] public ProductType ProductType { get; set; } = productType;
    [JsonProperty("value")] public long Value { get; set; } = value;
}

public enum OperationType { Add = 0, Subtract = 1 }

public readonly record struct InventoryTransaction(OperationType Operation, ProductType ProductType, long Amount)
{
    public long UnixTimestamp { get; } = Time.UtcMilliseconds / 1000;
}
