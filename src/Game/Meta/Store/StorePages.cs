/*
 * Opens the store and the popup for the removal of ads in the states a gallery page should show.
 * The loading and retry pages first change TestStore, then navigate as usual, so StoreByState
 * reaches the state by its normal path.
 */
using Orvel.Platform;
using Orvel.Services.Purchases;
using Orvel.Ui;

namespace Orvel.Meta.Store;

internal static class StorePages
{
    [GalleryPage("store")]
    private static void Store() => MenuManager.Navigate(MenuType.Store);

    [GalleryPage("store-loading")]
    private static void StoreLoading() => OpenWhileLoading(MenuType.Store);

    [GalleryPage("store-retry")]
    private static void StoreRetry() => OpenWhileUnavailable(MenuType.Store);

    [GalleryPage("store-purchase")]
    private static void Purchase()
    {
        // Subscribe before opening the store, because opening it can start the load that triggers
        // this purchase.
        IAPManager.Instance.OnLoadStoreCompleteEvent += static _ => IAPManager.Instance.Purchase("gems_30000");
        Store();
    }

    [GalleryPage("no-ads")]
    private static void NoAds() => MenuManager.Navigate(MenuType.RemoveAds);

    [GalleryPage("no-ads-loading")]
    private static void NoAdsLoading() => OpenWhileLoading(MenuType.RemoveAds);

    [GalleryPage("no-ads-retry")]
    private static void NoAdsRetry() => OpenWhileUnavailable(MenuType.RemoveAds);

    private static void OpenWhileLoading(MenuType menu)
    {
        // Set before navigating, because the menu may start loading as soon as it opens.
        TestStore.Current.FetchTime = 600;
        MenuManager.Navigate(menu);
    }

    private static void OpenWhileUnavailable(MenuType menu)
    {
        TestStore.Current.IsDown = true;
        MenuManager.Navigate(menu);
    }
}
