// The store: packs of gems, a free one for a video, and no more ads.
using Orvel.App.Models;
using Orvel.Services.Analytics;
using Orvel.Services.Purchases;
using Orvel.Ui;
using Orvel.Ui.Selection;

namespace Orvel.Meta.Store;

public class StoreMenu : BaseMenu
{
    public override MenuType MenuType => MenuType.Store;

    public static SceneObject Build()
    {
        var menu = new StoreMenu();
        SceneObject balance = GemDisplay.Build().Put(28, 36);
        balance.Child("AddGems")!.Active = false;
        return MenuFrame.Popup(menu, balance, Make.Popup(Text("STORE.TITLE"), 980, 1400, Look.Violet, menu.ReturnPreviousMenu).At(0, -50)
            .With(StoreByState.Build(ProductPlaces.store, 900, 1316).Top(56)));
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        AnalyticFactory.Instance.StoreOpen(StorePaths.GAME_TABLE);
    }

    // Nobody leaves the store with too few gems for a round.
    protected override void OnBeforeHide()
    {
        base.OnBeforeHide();
        if (!Account.HasEnoughBalanceForPlay)
            new GemPurchasedEvent(Account.MinBalanceForPlay - Account.SoftCurrencyBalance, EconomyPlace.InsufficientBonusStore).Raise();
    }

    protected static string Text(string key) => LocalizationUtils.GetLocalizedString(key);
}

/// <summary>The offer to remove the ads. It closes when something was bought.</summary>
public sealed class RemoveAdsMenu : StoreMenu
{
    public override MenuType MenuType => MenuType.RemoveAds;

    public static new SceneObject Build()
    {
        var menu = new RemoveAdsMenu();
        return MenuFrame.Popup(menu, Make.Popup(Text("REMOVE_ADS.TITLE"), 940, 830, Look.Danger, menu.ReturnPreviousMenu).With(
            Make.Icon("no-ads", 300).Top(70),
            Make.Paragraph(Text("REMOVE_ADS.TEXT"), 760, 130, 44, SKColors.White).Top(390),
            StoreByState.Build(ProductPlaces.remove_ads, 860, 250).Top(560)));
    }

    protected override void OnAfterShow(object? param)
    {
        Subscribe<PurchaseCompletedEvent>(OnPurchaseComplete);
        base.OnAfterShow(param);
    }

    protected override void OnAfterHide()
    {
        Unsubscribe<PurchaseCompletedEvent>(OnPurchaseComplete);
        base.OnAfterHide();
    }

    private void OnPurchaseComplete(PurchaseCompletedEvent purchase) => ReturnPreviousMenu();
}
