// The special wheel, whose spins the player buys in the store.
using System.Collections;
using Orvel.App.Models;
using Orvel.Play.Popups;
using Orvel.Services.Analytics;
using Orvel.Services.Notifications;
using Orvel.Services.Purchases;

namespace Orvel.Meta.Wheels;

/// <summary>
/// Runs a wheel whose spin button either uses a spin the player owns or starts a purchase, and a
/// successful purchase spins at once. Response holds the prize from the spin until ClaimReward pays
/// it, after the collect popup or when the menu closes. Store events lead to UpdateOffer, which
/// redraws the button or reports that no spin can be had. They are followed only while the wheel is
/// active.
/// </summary>
public sealed class SpecialWheel : BaseWheel
{
    private SpecialWheel() : base(WheelTheme.Special, Look.Gold) { }

    public event Action? OnUnavailable;

    /// <summary>True if the player has a spin or can buy one.</summary>
    public static bool IsAvailable =>
        // Before the store has loaded, assume that it sells spins.
        Configs.SpecialWheel != null && (Account.HasSpecialWheel || Product != null && (!Store.IsStoreLoaded || Offered != null));

    public override WheelModel? Model => Configs.SpecialWheel;
    public override WheelType TWheel => WheelType.Special;

    protected override bool HasSpin => Account.HasSpecialWheel;

    private static IAPManager Store => IAPManager.Instance;
    private static InAppProduct? Product => Configs.ProductList.GetProductsByPlace(ProductPlaces.special_wheel).FirstOrDefault();
    /// <summary>
    /// Null while the store is not loaded, if no product is configured for this place, or if the
    /// store does not return it.
    /// </summary>
    private static IAPProductTemplate? Offered =>
        Store.IsStoreLoaded && Product is { } product ? Store.GetProductByProductId(product.ProductId) : null;

    public static SceneObject Build() => new SpecialWheel().BuildPage();

    /// <summary>
    /// Does nothing without a pending response. The response is cleared before the reward is
    /// collected, so a second call, such as the one after the menu has hidden, cannot pay it again.
    /// The parameter has no effect here.
    /// </summary>
    public override void ClaimReward(bool isRewarded)
    {
        if (Response is not var (_, reward))
            return;
        Response = null;
        reward.Collect(false);
        AnalyticFactory.Instance.FortuneWheelRewardClaimed("special", false);
    }

    protected override void OnActivated()
    {
        // Each of these needs its counterpart in OnDeactivated. Otherwise a hidden wheel would
        // react to purchases, and after the next activation an event would be handled twice.
        Store.OnPurchaseStart += OnPurchaseStart;
        Store.OnPurchaseCompleteEvent += OnPurchaseComplete;
        Store.OnLoadStoreCompleteEvent += OnStoreLoaded;
        base.OnActivated();
    }

    protected override void OnDeactivated()
    {
        Store.OnPurchaseStart -= OnPurchaseStart;
        Store.OnPurchaseCompleteEvent -= OnPurchaseComplete;
        Store.OnLoadStoreCompleteEvent -= OnStoreLoaded;
        base.OnDeactivated();
    }

    protected override Color GetColor(int index)
    {
        // MaxBy returns the first of several equal maxima, so with prizes 50, 200, 200 the item
        // compared with is the one at index 1.
        bool isTopPrize = Shown.Items[index] == Shown.Items.MaxBy(static item => item.Reward!.Value);
        return isTopPrize && Shown.MostValuedSliceColor is { } color ? color : base.GetColor(index);
    }

    protected override RewardArgs UseSpin(FortuneWheelItemModel item)
    {
        new SpecialWheelSpanEvent().Raise();
        return new RewardArgs([item.Reward!], adRewards: null, EconomyPlace.SpecialWheel);
    }

    protected override void OnSpinButtonClicked()
    {
        if (HasSpin)
            Spin();
        else if (Product is { } product)
            Store.Purchase(product.ProductId);
    }

    protected override void OnSpinCompleted()
    {
        // A prize that was already claimed has left no response, and then no popup opens.
        if (Response is var (_, reward))
            StartRoutine(Collect(reward));
    }

    protected override void UpdateOffer()
    {
        // Store events can also arrive during a spin or while a prize is shown, when the button
        // must keep its current state.
        if (UiStates.State != SpinState.Start)
            return;
        IAPProductTemplate? offered = Offered;
        string spin = Text("FORTUNE_WHEEL.SPIN");
        SpinButton.Out(out ButtonFace face);
        face.Look = HasSpin ? Look.Green : Look.Gold;
        // The price stands below the word only if a spin has to be bought and the store has
        // supplied the product.
        face.Text = HasSpin || offered == null ? spin : $"<size=84%>{spin}</size>\n<size=50%>{offered.FormatedPrice}</size>";
        face.Face.Find<Label>()!.LineHeight = 0.66f;
        bool canSpin = Shown.CanRun && (HasSpin || offered != null);
        UpdateSpinButton(canSpin ? SpinButtonState.Spin : SpinButtonState.WaitResponse);
        // While the store is still loading, a missing product is not final: OnStoreLoaded calls
        // this method again. Only after that is the player told, and the menu asked to return to
        // the free wheel.
        if (canSpin || Store.IsStoreLoadInProgress)
            return;
        InGameNotification.AddWithLocalizationUnique("NOTIFICATION.NOT_AVAILABLE");
        OnUnavailable?.Invoke();
    }

    private IEnumerator Collect(RewardArgs reward)
    {
        reward.Open(MenuType.RewardCollect, reward);
        // Waits for the popup, then claims and calls Initialize to prepare the wheel for another
        // spin.
        yield return Wait.Until(() => reward.IsCollected);
        ClaimReward(false);
        Initialize();
    }

    private void OnPurchaseStart()
    {
        if (UiStates.State == SpinState.Start)
            UpdateSpinButton(SpinButtonState.Loading);
    }

    private void OnPurchaseComplete(PurchaseCompleteArgs purchase)
    {
        // The order matters: Spin is reached only after a successful purchase of this wheel's
        // product. In the other cases, or if Spin refuses, the offer is redrawn so that the button
        // does not stay in its loading state.
        if (!purchase.IsSuccess || purchase.ProductId != Product?.ProductId || !Spin())
            UpdateOffer();
    }

    private void OnStoreLoaded(LoadStoreCompleteArgs load) => UpdateOffer();
}
