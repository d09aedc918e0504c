// The rows of the store: what is sold at a place, in the configured order.
using Orvel.App.Models;
using Orvel.Services.Ads;
using Orvel.Services.Purchases;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Meta.Store;

/// <summary>How products of a type look from an amount on.</summary>
public sealed record StoreProductVisual(ProductType ProductType, long MinAmount, string Picture, string TitleKey);

public sealed class StoreItemLoader(ProductPlaces place, SceneObject content, float width) : OrvelBehaviour
{
    private const float RowHeight = 172;

    private static readonly StoreProductVisual[] s_visuals =
    [
        new(ProductType.Gem, 0, "gems-1", "STORE.GEMS"),
        new(ProductType.Gem, 10_000, "gems-2", "STORE.GEMS"),
        new(ProductType.Gem, 25_000, "gems-3", "STORE.GEMS"),
        new(ProductType.Gem, 100_000, "gems-4", "STORE.GEMS"),
        new(ProductType.Gem, 250_000, "gems-5", "STORE.GEMS"),
        new(ProductType.RemoveAds, 0, "no-ads", "STORE.REMOVE_ADS"),
        new(ProductType.SpecialWheel, 0, "ticket", "STORE.SPECIAL_WHEEL"),
    ];

    public static SceneObject Build(ProductPlaces place, float width, float height)
    {
        SceneObject list = Make.List(width, height, out SceneObject content, 18, 12);
        list.Add(new StoreItemLoader(place, content, width - 40));
        return list;
    }

    /// <summary>The look with the highest amount that a product reaches, or null.</summary>
    public static StoreProductVisual? GetVisual(InAppProduct product) => product.Items.Count == 0 ? null
        : s_visuals.Where(visual => visual.ProductType == product.Items[0].ProductType && visual.MinAmount <= product.Items[0].Value).MaxBy(static visual => visual.MinAmount);

    /// <summary>What is offered at a place. Who owns "no ads" isn't offered it again.</summary>
    public static List<InAppProduct> GetProducts(ProductPlaces place, bool hasRemoveAds) =>
        [.. Configs.ProductList.GetProductsByPlace(place).Where(product => !hasRemoveAds || !product.Items.Exists(static item => item.ProductType == ProductType.RemoveAds)).OrderBy(static product => product.Order)];

    public void Reload()
    {
        foreach (SceneObject row in content.Children.ToArray())
            row.Destroy();
        List<InAppProduct> products = GetProducts(place, Account.HasRemoveAds);
        StoreRewardedItemModel? free = place == ProductPlaces.store ? Configs.ProductList.Rewarded : null;
        int freeAt = free == null ? -1 : products.Count(product => product.Order < free.Order);
        for (int i = 0; i <= products.Count; i++)
        {
            if (i == freeAt && free!.Item is { } item)
                content.Add(FreeRow(item));
            if (i < products.Count && GetVisual(products[i]) is { } visual)
                content.Add(Row(products[i], visual));
        }
    }

    protected override void OnActivated()
    {
        ListenWhileActive<InventoryUpdateEvent>(OnInventoryUpdated);
        Reload();
        Object.Require<ScrollView>().VerticalPosition = 1;
    }

    private static string Text(string key, params object[] arguments) => LocalizationUtils.GetLocalizedString(key, arguments);

    private void OnInventoryUpdated(InventoryUpdateEvent update)
    {
        if (update.ContainsProduct(ProductType.RemoveAds))
            Reload();
    }

    private SceneObject Row(InAppProduct product, StoreProductVisual visual)
    {
        string price = IAPManager.Instance.GetProductByProductId(product.ProductId) is { } offered ? TestStorePanel.Price(offered) : "";
        SceneObject row = Card(visual.Picture, Text(visual.TitleKey, StringUtils.ToDotNumber(product.Items[0].Value)), product.ProductId)
            .With(Make.Button(price, Look.Green, () => IAPManager.Instance.Purchase(product.ProductId), 270, 104).Right(28, 4).Named("Buy"));
        // What comes along, such as gems with "no ads".
        if (product.Items.Count > 1)
        {
            row.Child("Title")!.Stretch(196, 0, 334, 56);
            row.Add(Make.Text($"+{LocalizationUtils.Gem}{StringUtils.ToDotNumber(product.Items[1].Value)}", 42, Look.Bright, 800, Align.Left).Left(196, -34));
        }
        else if (product.MorePercentage > 0)
            row.Add(Make.Badge(Text("STORE.MORE", product.MorePercentage)).Pin(0, 1, 96, -18));
        return row;
    }

    private SceneObject FreeRow(ProductItem item)
    {
        SceneObject button = Make.Button(Text("STORE.FREE"), Look.Gold, null, 270, 104, "video").Right(28, 4).Named("Free");
        button.Add(new BaseRewardedVideoBtn { AdPlace = AdPlaces.store_rewarded_video });
        SceneObject row = Card("gems-1", "", "FreeGems").Out(out Label title);
        return row.With(button).With(new RewardedStoreItem(title) { Product = item });
    }

    private SceneObject Card(string picture, string title, string name)
    {
        SceneObject text = Make.Text(title, 58, null, 800, Align.Left).Named("Title").Stretch(196, 0, 334, 0).Out(out Label label);
        label.AutoShrink = true;
        return Make.Card(width, RowHeight, name).With(Make.Icon(picture, 140).Left(28, 2), text);
    }
}
