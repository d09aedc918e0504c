// The store: packs of gems, a free one for a video, and the removal of ads.
using Orvel.App.Models;
using Orvel.Platform;
using Orvel.Services.Analytics;
using Orvel.Services.Notifications;
using Orvel.Services.Purchases;
using Orvel.Ui;
using Orvel.Ui.Selection;

namespace Orvel.Meta.Store;

/// <summary>
/// Provides the full store and, derived from it, the smaller popup for the removal of ads. Each has
/// its own Build, which places a StoreByState for its products in a popup frame. While a menu is
/// shown, ShowResult turns the outcome of a purchase into confetti or a notification. RemoveAdsMenu
/// inherits this and also listens for PurchaseCompletedEvent, so that it can thank the player and
/// close.
/// </summary>
public class StoreMenu : BaseMenu
{
    /// <summary>
    /// Assigned only in StoreMenu.Build. They stay null in RemoveAdsMenu, which shares the methods
    /// below, so every use needs a null check.
    /// </summary>
    private SceneObject? _restoreButton, _confetti;

    public override MenuType MenuType => MenuType.Store;

    public static SceneObject Build()
    {
        var menu = new StoreMenu();
        SceneObject balance = GemDisplay.Build().Put(28, 36);
        balance.Child("AddGems")!.Active = false;
        return MenuFrame.Popup(menu,
            StoreArt.Stall(StoreByState.Build(ProductPlaces.store, 960, 1200)),
            balance,
            Make.IconButton("close", Look.Violet, menu.ReturnPreviousMenu, 96, 96).Pin(1, 1, -76, -80).Named("Close"),
            menu._restoreButton = Make.Button(Text("STORE.RESTORE"), Look.Violet, OnRestoreBtnClicked, 300, 84).Bottom(60).Named("Restore"),
            menu._confetti = Make.Confetti(60).At(0, 300));
    }

    public static void OnRestoreBtnClicked() => IAPManager.Instance.RestorePurchases();

    protected override void OnAfterShow(object? param)
    {
        _restoreButton?.Active = false;
        base.OnAfterShow(param);
        AnalyticFactory.Instance.StoreOpen(StorePaths.GAME_TABLE);
        // Paired with the removal in OnBeforeHide; without it, each further opening would add
        // another handler and show results repeatedly.
        IAPManager.Instance.OnPurchaseCompleteEvent += ShowResult;
    }

    // A player who leaves without enough gems for a round gets the missing ones.
    protected override void OnBeforeHide()
    {
        base.OnBeforeHide();
        IAPManager.Instance.OnPurchaseCompleteEvent -= ShowResult;
        // With a minimum of 500 and a balance of 120, this raises the event for 380 gems.
        // RemoveAdsMenu inherits the method, so closing that popup does the same.
        if (!Account.HasEnoughBalanceForPlay)
            new GemPurchasedEvent(Account.MinBalanceForPlay - Account.SoftCurrencyBalance, EconomyPlace.InsufficientBonusStore).Raise();
    }

    private void ShowResult(PurchaseCompleteArgs purchase)
    {
        // A cancelled purchase shows nothing, because the player chose it. A pending one gets its
        // own message, since it hasn't failed, and other reasons share the general failure
        // message.
        if (purchase.IsSuccess)
            _confetti?.Require<Burst>().Play();
        else if (purchase.FailedReason == PurchaseFailureReason.ExistingPurchasePending)
            InGameNotification.AddWithLocalizationUnique("STORE.PENDING");
        else if (purchase.FailedReason != PurchaseFailureReason.UserCancelled)
            InGameNotification.AddWithLocalizationUnique("STORE.FAILED");
    }
}

/// <summary>Popup that sells the removal of ads, and closes after the purchase.</summary>
public sealed class RemoveAdsMenu : StoreMenu
{
    public override MenuType MenuType => MenuType.RemoveAds;

    /// <summary>
    /// Hides the base's static Build, which can't be overridden. StoreMenus therefore registers
    /// each Build under its own menu type.
    /// </summary>
    public static new SceneObject Build()
    {
        var menu = new RemoveAdsMenu();
        return MenuFrame.Popup(menu,
            Make.Rays().At(0, 200),
            Make.Popup(Text("REMOVE_ADS.TITLE"), 960, 1130, Look.Danger, menu.ReturnPreviousMenu).At(0, -20).With(
                StoreArt.Holiday().Top(62),
                Benefit("REMOVE_ADS.BANNERS").Top(560),
                Benefit("REMOVE_ADS.BREAKS").Top(644),
                Benefit("REMOVE_ADS.VIDEOS").Top(728),
                StoreByState.Build(ProductPlaces.remove_ads, 908, 190).Top(836),
                StoreArt.Note(Look.Quiet).Bottom(62)));
    }

    protected override void OnAfterShow(object? param)
    {
        // This is a different event from the one behind ShowResult: it carries the product, which
        // the thanks below depend on. It stays subscribed until OnAfterHide, while ShowResult is
        // removed before hiding begins.
        Subscribe<PurchaseCompletedEvent>(OnPurchaseComplete);
        base.OnAfterShow(param);
    }

    protected override void OnAfterHide()
    {
        Unsubscribe<PurchaseCompletedEvent>(OnPurchaseComplete);
        base.OnAfterHide();
    }

    private static SceneObject Benefit(string key) => new SceneObject("Benefit") { Size = new Vector2(780, 72) }.With(
        Make.Icon("Store/tick", 68).Left(0), Make.Text(Text(key), 46, weight: 700, align: Align.Left).Left(92));

    private void OnPurchaseComplete(PurchaseCompletedEvent purchase)
    {
        // Only the thanks depend on the product's items; the popup closes after any completed
        // purchase.
        if (purchase.Product.Items.Exists(static item => item.ProductType == ProductType.RemoveAds))
            InGameNotification.AddWithLocalizationUnique("REMOVE_ADS.THANKS");
        ReturnPreviousMenu();
    }
}
