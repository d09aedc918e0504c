// Fills the store, or the popup that sells the removal of ads, with the configured products.
using Orvel.App.Models;
using Orvel.Services.Purchases;
using Orvel.Ui.Pooling;

namespace Orvel.Meta.Store;

/// <summary>
/// Chooses the products for one place, fills pooled items with them and lays them out in a
/// scrolling list. Reload does all of this and runs on activation, after the store has loaded and
/// when the inventory update concerns the removal of ads. It first puts the items in order through
/// their sibling index, then FillShelves walks the children of _items in that order and computes
/// their positions. The free rewarded item is kept outside the pool, so Reload shows and hides it
/// itself.
/// </summary>
public sealed class StoreItemLoader : OrvelBehaviour
{
    private const int InitialPoolSize = 3;
    private const float Margin = 14, Gap = 16, PlankHeight = 16, SecondsBetweenItems = 0.035f;

    private static readonly StoreProductVisual[] s_visuals =
    [
        new(ProductType.Gem, 0, "Store/pack-1", "STORE.GEMS", 0xFF10B5A4),
        new(ProductType.Gem, 10_000, "Store/pack-2", "STORE.GEMS", 0xFF1F9BE6),
        new(ProductType.Gem, 25_000, "Store/pack-3", "STORE.GEMS", 0xFF5A6BF5),
        new(ProductType.Gem, 50_000, "Store/pack-4", "STORE.GEMS", 0xFF9A4BF0),
        new(ProductType.Gem, 100_000, "Store/pack-5", "STORE.GEMS", 0xFFE8409C),
        new(ProductType.Gem, 250_000, "Store/pack-6", "STORE.GEMS", 0xFFFF9A12),
        new(ProductType.RemoveAds, 0, "no-ads", "STORE.REMOVE_ADS", 0xFF2F7FE8),
        new(ProductType.SpecialWheel, 0, "ticket", "STORE.SPECIAL_WHEEL", 0xFFE8409C),
    ];

    private readonly ProductPlaces _productPlace;
    private readonly SceneObject _content, _planks = new SceneObject("Planks").Stretch(), _items = new SceneObject("Items").Stretch();
    private readonly ObjectPool<StoreItem> _itemPool;
    private readonly ObjectPool<Surface> _plankPool;
    private readonly float _rowWidth;
    /// <summary>
    /// Created by the first Reload that has a gift to offer, and then reused.
    /// </summary>
    private RewardedStoreItem? _rewardedItem;

    private StoreItemLoader(ProductPlaces place, SceneObject content, float width)
    {
        _productPlace = place;
        _content = content.With(_planks, _items);
        _rowWidth = width - 2 * Margin;
        _itemPool = new(StoreItem.Build, _items, InitialPoolSize, int.MaxValue);
        _plankPool = new(() => Make.Box(StoreArt.Plank, width, PlankHeight, "Plank"), _planks, 0, int.MaxValue);
    }

    public static SceneObject Build(ProductPlaces place, float width, float height)
    {
        SceneObject list = Make.List(width, height, out SceneObject content);
        // FillShelves sets the positions and the content's height itself, and these automatic
        // layouts would overwrite them.
        content.Require<LinearLayout>().Enabled = content.Require<FitContent>().Enabled = false;
        return list.With(new StoreItemLoader(place, content, width));
    }

    /// <summary>Picture, title and colour for a product of this type and amount; null if none are defined.</summary>
    public static StoreProductVisual? GetVisual(InAppProduct product)
    {
        if (product.Items.Count == 0)
            return null;
        ProductItem first = product.Items[0];
        // Takes the highest minimum that the first item's amount reaches, whatever the order of
        // the table: 9,999 gems get pack-1, 10,000 get pack-2 and 30,000 get pack-3. A type
        // without an entry gives null, and Reload then skips the product.
        return s_visuals
            .Where(visual => visual.ProductType == first.ProductType && visual.MinAmount <= first.Value)
            .MaxBy(static visual => visual.MinAmount);
    }

    /// <summary>Leaves out "Remove ads" if the player already owns it.</summary>
    public static List<InAppProduct> GetProducts(ProductPlaces place, bool hasRemoveAds)
    {
        // The sort is stable, so products with the same Order stay as GetProductsByPlace returned
        // them.
        return [.. Configs.ProductList.GetProductsByPlace(place).Where(IsOffered).OrderBy(static product => product.Order)];

        // Looks at all items, so a bundle that merely includes the removal of ads disappears for
        // its owners too.
        bool IsOffered(InAppProduct product) => !hasRemoveAds || !product.Items.Exists(static item => item.ProductType == ProductType.RemoveAds);
    }

    public void Reload()
    {
        // Return the items before taking new ones, so that they are reused rather than added to
        // those of the last load.
        _itemPool.ResetPool();
        List<InAppProduct> products = GetProducts(_productPlace, Account.HasRemoveAds);
        int placed = 0;
        foreach (InAppProduct product in products)
        {
            if (GetVisual(product) is not { } visual)
                continue;
            StoreItem item = _itemPool.GetObject()!;
            item.Load(product, visual, _rowWidth);
            // Reused items may come from the pool in any order, so set the position explicitly.
            // Skipped products don't advance the counter.
            item.Object.SiblingIndex = placed++;
        }
        if (_productPlace == ProductPlaces.store && Configs.ProductList.Rewarded is { Item: { } gift } free)
        {
            _rewardedItem ??= _items.Add(RewardedStoreItem.Build(_rowWidth)).Require<RewardedStoreItem>();
            _rewardedItem.Object.Active = true;
            _rewardedItem.Product = gift;
            // Inserts the gift before the first product whose Order is equal or higher. With
            // products of Order 1, 2 and 5 shown, a gift of Order 3 gets index 2. This has to
            // follow the loop, which numbers the products from zero.
            _rewardedItem.Object.SiblingIndex = products.Count(product => product.Order < free.Order);
        }
        else
        {
            _rewardedItem?.Object.Active = false;
        }
        FillShelves();
    }

    protected override void OnActivated()
    {
        ListenWhileActive<InventoryUpdateEvent>(OnInventoryUpdated);
        IAPManager.Instance.OnLoadStoreCompleteEvent += OnStoreLoaded;
        Reload();
        // Set after Reload, which changes the height of the content being scrolled.
        Object.Require<ScrollView>().VerticalPosition = 1;
    }

    protected override void OnDeactivated() => IAPManager.Instance.OnLoadStoreCompleteEvent -= OnStoreLoaded;

    private void OnStoreLoaded(LoadStoreCompleteArgs load)
    {
        Reload();
        // Skip the entrance animation, because most products were already visible before the reload.
        foreach (SceneObject item in _items.Children)
            Tween.Kill(item, complete: true);
    }

    private void OnInventoryUpdated(InventoryUpdateEvent update)
    {
        // Owning the removal of ads changes which products are offered. Other updates are ignored,
        // which also avoids replaying the entrance animation.
        if (update.ContainsProduct(ProductType.RemoveAds))
            Reload();
    }

    // Places the products one by one, because rendering all images in one frame would stutter.
    private void FillShelves()
    {
        _plankPool.ResetPool();
        bool hasPlanks = _productPlace == ProductPlaces.store;
        // Starting with a full row makes the first item open a shelf through the same test as
        // later ones.
        float x = _rowWidth, top = 0, bottom = 0, delay = 0.08f;
        foreach (SceneObject item in _items.Children.Where(static item => item.Active))
        {
            // The extra 1 absorbs rounding. A third card ends at 632 + 300 = 932 and fits; x is
            // then 948, so a fourth starts a new shelf.
            if (x + item.Size.X > _rowWidth + 1)
            {
                x = 0;
                top = bottom + (bottom == 0 && hasPlanks ? 62 : 8);
                // The plank overlaps the item by 4. A first shelf of cards starts at 62, its plank
                // at 430 and its bottom is 446, so the next shelf starts at 454.
                bottom = top + item.Size.Y + PlankHeight - 4;
                if (hasPlanks)
                    _plankPool.GetObject()!.Object.Top(bottom - PlankHeight);
            }
            item.Put(Margin + x, top);
            x += item.Size.X + Gap;
            // Stop animations left from an earlier fill, or they would go on changing the values
            // set below.
            Tween.Kill(item);
            item.Alpha = 0;
            item.Scale = new Vector2(0.8f);
            // The delay grows inside this call and the scale animation reuses it, so both start
            // together: at 0.115 seconds for the first item, 0.15 for the second.
            item.FadeTo(1, 0.08f).Delay(delay += SecondsBetweenItems).Real();
            item.ScaleTo(1, 0.22f).Ease(Ease.OutBack).Delay(delay).Real();
        }
        _content.Size = new Vector2(0, bottom);
    }
}
