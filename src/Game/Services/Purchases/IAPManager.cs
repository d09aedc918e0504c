// The game's entry point for purchases: loads the store's products, starts purchases and reports their results.
namespace Orvel.Services.Purchases;

public sealed class IAPManager
{
    private readonly IWrapper _wrapper = new StoreProxy();

    private IAPManager()
    {
        _wrapper.OnPurchaseCompleteEvent += result => OnPurchaseCompleteEvent.FireEventInTryCatch(result);
        _wrapper.OnLoadStoreCompleteEvent += result => OnLoadStoreCompleteEvent.FireEventInTryCatch(result);
        Configs.Loaded += OnConfigsLoaded;
    }

    public event Action<PurchaseCompleteArgs>? OnPurchaseCompleteEvent;

    public event Action<LoadStoreCompleteArgs>? OnLoadStoreCompleteEvent;
    public event Action? OnPurchaseStart;

    public static IAPManager Instance => Runtime.Get<Holder>().Manager ?? throw new InvalidOperationException("Call Init function first");

    public bool IsStoreLoaded => _wrapper.IsStoreLoaded;
    public bool IsStoreLoadInProgress => _wrapper.IsStoreLoadInProgress;

    private static GameConfigs Configs => GameConfigs.Instance;

    public static void Init() => Runtime.Get<Holder>().Manager ??= new IAPManager();

    /// <summary>Registers a product to load from the store.</summary>
    public void AddProduct(string productId, Platform.IAP.ProductType kind) => _wrapper.AddProduct(productId, kind);

    /// <summary>Loads the store's products, unless they are already loaded or loading.</summary>
    /// <param name="useForce">If true, loads them again even if they're already loaded.</param>
    public void Load(bool useForce)
    {
        if (!IsStoreLoadInProgress && (!IsStoreLoaded || useForce))
            _wrapper.Load().Forget("loading the store");
    }

    public void FetchProducts() => _wrapper.FetchProducts();

    /// <summary>Returns null if the product can't be bought.</summary>
    public IAPProductTemplate? GetProductByProductId(string productId) => _wrapper.GetProductByProductId(productId);

    public void Purchase(string productId)
    {
        OnPurchaseStart.FireEventInTryCatch();
        _wrapper.Purchase(productId);
    }

    public void RestorePurchases(Action<bool>? onComplete = null) => _wrapper.RestorePurchases(onComplete);

    private void OnConfigsLoaded()
    {
        Configs.ProductList.Products.ForEach(product => AddProduct(product.ProductId, Platform.IAP.ProductType.Consumable));
        if (IsStoreLoaded)
            _wrapper.Reload().Forget("loading the store for another catalogue");
    }

    private sealed class Holder
    {
        public IAPManager? Manager { get; set; }
    }
}
