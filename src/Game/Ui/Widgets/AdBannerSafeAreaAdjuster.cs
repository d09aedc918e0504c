// Extends a screen over the ad banner's space after the player has bought the removal of ads.
using Orvel.Ui.Layout;

namespace Orvel.Ui.Widgets;

/// <param name="strip">Fills the banner's space until the first ad has loaded. Hidden after the ads have been removed.</param>
public sealed class AdBannerSafeAreaAdjuster(SceneObject? strip = null) : OrvelBehaviour
{
    public const float BannerSize = 170;

    private float _originalBottom;

    protected override void OnCreated()
    {
        base.OnCreated();
        _originalBottom = Object.GetStretchMargins().Bottom;
    }

    protected override void OnActivated()
    {
        ListenWhileActive<InventoryUpdateEvent>(OnInventoryUpdated);
        Apply();
    }

    private void OnInventoryUpdated(InventoryUpdateEvent update)
    {
        if (update.ContainsProduct(ProductType.RemoveAds))
            Apply();
    }

    private void Apply()
    {
        Object.SetStretchMargins(Object.GetStretchMargins() with { Bottom = _originalBottom - (Account.HasRemoveAds ? BannerSize : 0) });
        if (strip != null)
            strip.Active = !Account.HasRemoveAds;
    }
}
