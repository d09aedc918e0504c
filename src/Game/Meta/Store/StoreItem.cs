// A product in the store: an upright card for gems, a full row for others.
using Orvel.App.Models;
using Orvel.Services.Purchases;
using Orvel.Ui.Effects;

namespace Orvel.Meta.Store;

/// <summary>Picture, title and colour in the store for products that contain at least MinAmount of this type.</summary>
public sealed record StoreProductVisual(ProductType ProductType, long MinAmount, string Picture, string TitleKey, uint Color);

/// <summary>
/// Shows one in-app product and sells it. Build makes an empty item for the pool of
/// StoreItemLoader, and Load fills it, possibly many times with different products, so Load has to
/// set everything that varies. StoreCard holds the visual parts and arranges them as a card or a
/// row. The button only starts a purchase; the gems fly later, when a PurchaseCompletedEvent with
/// the same product arrives.
/// </summary>
public sealed class StoreItem : OrvelBehaviour
{
    private readonly StoreCard _card;
    private readonly SceneObject _more = Make.Badge("+000%").Pin(1, 1, -60, -18).Named("More");
    /// <summary>
    /// Null until the first Load. The purchase button and the purchase event read it without a
    /// check, so Load must come before either.
    /// </summary>
    private InAppProduct _product = null!;

    private StoreItem() => _card = new StoreCard(Make.Button("", Look.Green, OnPurchaseBtnClicked, 264, 92).Named("Buy"));

    public static SceneObject Build()
    {
        var item = new StoreItem();
        return item._card.Object.With(item._more).With(item);
    }

    public void Load(InAppProduct product, StoreProductVisual visual, float rowWidth)
    {
        _product = product;
        Object.Name = product.ProductId;
        // The first item is the product's main content and gives the title; gems in later items
        // count as a bonus. Removal of ads followed by 5,000 gems gives 5,000 here. The product
        // needs at least one item, which GetVisual ensures by returning null for an empty one.
        long extraGems = product.Items.Skip(1).Sum(static item => item.ProductType == ProductType.Gem ? item.Value : 0);
        // Only gems without bonus gems get the upright card; a null width tells Arrange to use it.
        bool isPlainPack = visual.ProductType == ProductType.Gem && extraGems == 0;
        _card.Arrange(visual.Picture, visual.Color, isPlainPack ? null : rowWidth);
        _card.Title.Text = Text(visual.TitleKey, StringUtils.ToDotNumber(product.Items[0].Value));
        _card.Detail.Text = extraGems > 0 ? $"+{LocalizationUtils.Gem}{StringUtils.ToDotNumber(extraGems)}" : "";
        // Set in both directions, because a reused item may still show the badge of its previous
        // product.
        _more.Active = product.MorePercentage > 0;
        _more.Find<Label>()!.Text = Text("STORE.MORE", product.MorePercentage);
        // Without a price the button is blank and can't be pressed. StoreItemLoader calls Load
        // again when the store has loaded, which picks up a price that has arrived since.
        string? price = product.Price;
        _card.Button.Require<ButtonFace>().Text = price ?? "";
        _card.Button.Require<Button>().Interactable = price != null;
    }

    public void OnPurchaseBtnClicked() => IAPManager.Instance.Purchase(_product.ProductId);

    protected override void OnActivated() => ListenWhileActive<PurchaseCompletedEvent>(OnPurchaseCompleted);

    private void OnPurchaseCompleted(PurchaseCompletedEvent purchase)
    {
        // Each active item hears about every purchase, so compare the product first. All its items
        // are searched, so bonus gems fly too.
        if (purchase.ProductId == _product.ProductId && _product.Items.Exists(static item => item.ProductType == ProductType.Gem))
            WinShow.FlyGems(Object, 16);
    }
}

/// <summary>The card or row that shows a product: picture, title, detail and button.</summary>
internal sealed class StoreCard
{
    /// <summary>
    /// Three cards fill a shelf of the store exactly: 3 * 300 plus two gaps of 16 is 932, the row
    /// width that StoreItemLoader computes from 960.
    /// </summary>
    private const float Width = 300, Height = 372, RowHeight = 160;

    private readonly Surface _face = new();
    private readonly SceneObject _light = Make.Drawing(GiftArt.Shine, 0.95f), _picture = Make.Large("gem");

    public StoreCard(SceneObject button)
    {
        Button = button;
        Object = new SceneObject("Product") { Components = { _face } }.With(
            _light, _picture,
            Make.Text("", 56, weight: 800, outline: 6).Named("Title").Out(out Label title),
            Make.Text("", 40, Look.Bright, weight: 800, Align.Left, 4).Named("Detail").Left(224, -34).Out(out Label detail),
            button);
        Title = title;
        Detail = detail;
        title.AutoShrink = true;
    }

    public SceneObject Object { get; }
    public SceneObject Button { get; }
    public Label Title { get; }
    public Label Detail { get; }

    /// <param name="rowWidth">Width of a product that fills a whole row of the store; null for an upright card.</param>
    public void Arrange(string picture, Color color, float? rowWidth)
    {
        ButtonLook look = Look.Accent(color);
        _face.Look = look.Surface with { Radius = 32, Gloss = Gloss.None, Shadow = 0, Depth = 8, RimWidth = 4 };
        _picture.Require<Image>().Picture = Picture.Named(picture);
        Title.OutlineColor = Detail.OutlineColor = look.Outline;
        _light.Active = rowWidth == null;
        // Both layouts set the same sizes, positions and alignment, because a pooled item can
        // change from a card to a row and back. A property set in only one of them would keep its
        // old value.
        if (rowWidth is { } width)
        {
            Object.Size = new(width, RowHeight);
            _picture.Size = new(180, 140);
            // Leaves room for the 224 before the title and the 264 wide button with its margin of
            // 24, with 18 to spare. A row of 932 gives a title of 402.
            Title.Object.Size = new(width - 530, 76);
            Title.Align = Align.Left;
            _picture.Left(24);
            Title.Object.Left(224, 28);
            Button.Right(24, 4);
            return;
        }
        Object.Size = new(Width, Height);
        _picture.Size = new(236, 194);
        Title.Object.Size = new(Width - 24, 76);
        Title.Align = Align.Center;
        _light.Top(0);
        _picture.Top(10);
        Title.Object.Top(190);
        Button.Bottom(22);
    }
}
