// The products for sale in the store.
using Newtonsoft.Json;

namespace Orvel.App.Models;

public enum ProductPlaces { store = 0, remove_ads = 1, special_wheel = 2 }

public sealed class InAppProductList : JsonModel
{
    public List<InAppProduct> Products { get; set; } = [];

    /// <summary>The store's free item, which the player gets for watching a rewarded video.</summary>
    public StoreRewardedItemModel? Rewarded { get; set; }

    public InAppProduct? GetProductById(string productId) => Products.Find(product => product.ProductId == productId);

    public List<InAppProduct> GetProductsByPlace(ProductPlaces place) => Products.FindAll(product => product.Places.Contains(place.ToString()));

    public override void Check() => Require(Products.Count > 0);
}

public sealed class InAppProduct : JsonModel
{
    [JsonProperty("productId")] public string ProductId { get; set; } = "";

    /// <summary>The gems and products that one purchase grants.</summary>
    public List<ProductItem> Items { get; set; } = [];

    public List<string> Places { get; set; } = [];

    /// <summary>The bonus shown on the product's row, in percent; 0 hides it.</summary>
    [JsonProperty("more")] public int MorePercentage { get; set; }

    public int Order { get; set; }

    public override void Check() =>
        Require(ProductId.Length > 0 && Items.Exists(static item => item.Value > 0), "a productId, and an item with a value above 0");
}

public sealed class StoreRewardedItemModel : JsonModel
{
    public int Order { get; set; }
    public ProductItem? Item { get; set; }
}
