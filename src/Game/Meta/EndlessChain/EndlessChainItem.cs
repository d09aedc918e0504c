// One card of the reward chain: its reward, its button (free, video or purchase) and its lock.
using Orvel.App.Models;
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Services.Purchases;
using Orvel.Ui.Controls;
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;

namespace Orvel.Meta.EndlessChain;

/// <summary>
/// Shows one step of the chain and tells its owner, through the callback given to Build, when the
/// step is claimed. Setup fills the card and leaves it locked, so the owner must set Locked to
/// false before the player can use it. The free button and a finished video lead straight to Claim,
/// while the purchase button only starts a purchase, whose claim comes later through
/// TryClaimPurchase. _isClaimed lets Claim run once per Setup, and _isBuying marks a purchase under
/// way.
/// </summary>
public sealed class EndlessChainItem : OrvelBehaviour, IEndlessChainItem
{
    public static readonly Vector2 Size = new(280, 380);

    private const float ButtonWidth = 244, ButtonHeight = 88;

    private static readonly Vector2 s_lockPlace = new(104, 160);

    private readonly SceneObject _face = Make.Box(Look.Card, Size.X, Size.Y, "Face");
    private readonly SceneObject _heap = Make.Icon("gem", 220, 184);
    private readonly SceneObject _lock = Make.Icon("lock", 92);
    private readonly SceneObject _highlight, _veil, _buy, _bonus;
    private readonly Label _valueText;
    private readonly BaseRewardedVideoBtn _video;
    private readonly StateBy<ClaimType> _states;
    private readonly Action<EndlessChainItem> _claimed;
    /// <summary>
    /// Null until Setup has run. Step, Index, TotalCount and UpdatePrice read it, so a card must be
    /// set up before their first use.
    /// </summary>
    private ChainStep _step = null!;
    private bool _isClaimed, _isBuying;

    private EndlessChainItem(Action<EndlessChainItem> claimed)
    {
        _claimed = claimed;
        SceneObject free = Footer(Text("MAIN.REWARDED.FREE"), Look.Green, Claim).Named("Claim");
        SceneObject loading = Make.Spinner(60).Left(30, 4);
        _video = new BaseRewardedVideoBtn { AdPlace = AdPlaces.endless_chain_rewarded, LoadingObj = loading, VideoCompleted = _ => Claim() };
        SceneObject video = Footer(Text("ENDLESS_CHAIN.WATCH"), Look.Gold, clicked: null, "video").Named("Video").With(loading).With(_video);
        _buy = Footer("", Look.Gold, OnPurchaseButtonClick).Named("Buy");
        _states = new() { { ClaimType.Free, free }, { ClaimType.RewardedVideo, video }, { ClaimType.Purchase, _buy } };
        _bonus = Make.Box(Look.Danger.Surface with { Radius = 20, Depth = 4 }, 204, 46, "Bonus").Put(-8, -14).With(Make.Text("", 30, weight: 800).Stretch());
        _highlight = Make.Box(ChainArt.Highlight, Size.X + 20, Size.Y + 28, "Highlight").At(0, -4).With(new Breathing());
        _veil = Make.Box(SurfaceLook.Plain(new Color(0x462A1370)) with { Radius = 34 }, Size.X, Size.Y + 8, "Veil").At(0, -4);
        SceneObject value = Make.Text("", 68, weight: 800, outline: 6).Named("Value").At(0, -42).Out(out _valueText);
        (value.Size, _valueText.AutoShrink) = (new Vector2(250, 90), true);
        _face.With(Make.Drawing(GiftArt.Shine).At(0, 64), _heap.At(0, 78), value, free, video, _buy, _bonus);
    }

    public EndlessChainStepModel Step => _step.Step;
    public int Index => _step.Index;
    public int TotalCount => _step.TotalCount;

    public bool CanBeClaimed => Object.Interactable;

    /// <summary>True while the player watches this offer's video or buys it: the chain mustn't restart now.</summary>
    public bool IsWaiting => _isBuying || _video.AdRequestInProgress;

    public bool Locked
    {
        get;
        set
        {
            // Each assignment resets the lock and brings back the veil, even if the value stays
            // the same. Assigning false again would replay the opening, so callers should compare
            // first.
            field = value;
            Object.Interactable = _highlight.Active = !value;
            Object.Name = value ? "Card" : "OpenCard";
            Tween.Kill(_lock);
            _veil.Active = true;
            _lock.Position = s_lockPlace;
            _lock.Scale = Vector2.One;
            _lock.Rotation = 0;
            if (!value)
                LockAnimation.Open(_lock, OnLockOpened);
        }
    }

    /// <param name="claimed">Called when the player claims the card's reward.</param>
    public static SceneObject Build(Action<EndlessChainItem> claimed)
    {
        var item = new EndlessChainItem(claimed);
        return new SceneObject("Card") { Size = Size }.With(item._highlight, item._face, item._veil, item._lock).With(item);
    }

    /// <param name="worth">Size of the pile of gems in the card's picture, 0 to 1.</param>
    public EndlessChainItem Setup(ChainStep step, float worth)
    {
        // Stops a claim animation left from the card's last use, which would otherwise go on
        // shrinking the card and finally hide its new step.
        Tween.Kill(Object);
        _step = step;
        _isClaimed = false;
        _isBuying = false;
        Locked = true;
        Object.Scale = Vector2.One;
        Object.Rotation = 0;
        Object.Alpha = 1;
        ButtonLook look = ChainArt.Card(Step.ClaimType);
        _face.Require<Surface>().Look = look.Surface with { Radius = 34, Depth = 8, GlossAlpha = 0.12f, RimWidth = 4 };
        // Picks gems-1 to gems-5: worth 0.5 gives 1 + (int)2.495 = 3, and 1 gives 1 + (int)4.99 =
        // 5. A factor of 5 would ask for gems-6 at worth 1.
        _heap.Require<Image>().Picture = Picture.Named($"gems-{1 + (int)(4.99f * worth)}");
        _valueText.Text = NumberUtils.ToAbbreviatedValue(BaseRewardedFeatureMenu.GetRewardValue(Step.Rewards));
        _valueText.OutlineColor = look.Outline;
        _states.State = Step.ClaimType;
        UpdatePrice();
        return this;
    }

    /// <summary>Claims the reward if this card sells the product.</summary>
    public bool TryClaimPurchase(string productId)
    {
        // A purchase counts even if the chain's time ran out in the meantime.
        if (_isClaimed || Step.ClaimType != ClaimType.Purchase || Step.ProductId != productId || !_isBuying && !CanBeClaimed)
            return false;
        // Reached by a card with a purchase under way, even if it is locked by now, or by an
        // unlocked card selling the product. Claim sets _isClaimed, so a repeated call returns
        // false.
        Claim();
        return true;
    }

    /// <summary>
    /// Moves the card along interpolated points. The time depends on the points per waypoint, not
    /// on the path's length: 16 points for 8 waypoints take 0.1 * 16 / 8 = 0.2 seconds.
    /// </summary>
    public Task MoveAlong(List<Vector2> path, CancellationToken token)
    {
        List<Vector2> points = UILineRenderer.InterpolatePoints(path, 2 * path.Count);
        Object.Position = points[0];
        float seconds = 0.1f * points.Count / path.Count;
        return Tween.Value(0, points.Count - 1, seconds, Follow).Ease(Ease.OutSine).For(Object).Wait(token);

        void Follow(float progress)
        {
            // The whole part of progress picks the segment and the fraction the place in it: 2.25
            // lies a quarter of the way from points[2] to points[3]. At the last point, Min keeps
            // the index in range.
            int from = (int)progress;
            int to = Math.Min(from + 1, points.Count - 1);
            Object.Position = Vector2.Lerp(points[from], points[to], progress % 1);
        }
    }

    protected override void OnActivated()
    {
        IAPManager.Instance.OnPurchaseCompleteEvent += OnPurchaseComplete;
        IAPManager.Instance.OnLoadStoreCompleteEvent += OnStoreLoaded;
    }

    protected override void OnDeactivated()
    {
        IAPManager.Instance.OnPurchaseCompleteEvent -= OnPurchaseComplete;
        IAPManager.Instance.OnLoadStoreCompleteEvent -= OnStoreLoaded;
        Tween.Kill(_lock);
    }

    private static SceneObject Footer(string text, ButtonLook look, Action? clicked, string? icon = null) =>
        Make.Button(text, look, clicked, ButtonWidth, ButtonHeight, icon).Bottom(22);

    /// <summary>
    /// Sets _isClaimed before it calls the owner, so a second click or a late event can't claim the
    /// step twice. It also clears the veil and lock of a card that was locked during its purchase.
    /// </summary>
    private void Claim()
    {
        if (_isClaimed)
            return;
        _isClaimed = true;
        Object.Interactable = false;
        _veil.Active = false;
        Tween.Kill(_lock);
        _lock.Scale = Vector2.Zero;
        PlayClaimAnimation();
        _claimed(this);
    }

    /// <summary>
    /// Takes 1.6 seconds: a flicker until 0.6, a shake until 1, then a flight upwards while the
    /// card shrinks and fades. The yoyo's six loops are an even number, so the flicker ends at the
    /// alpha it began with.
    /// </summary>
    private void PlayClaimAnimation()
    {
        Object.MoveToFront();
        new Sequence()
            .Insert(0, Object.ScaleTo(1.1f, 0.2f).Ease(Ease.OutBack))
            .Insert(0, Object.FadeTo(0.85f, 0.1f).Loops(6, LoopMode.Yoyo))
            .Insert(0.6, Object.PunchRotation(8, 0.4f, 10, 1))
            .Insert(1, Object.MoveYTo(Object.Position.Y + 50, 0.6f).Ease(Ease.OutQuint))
            .Insert(1, Object.ScaleTo(0.2f, 0.6f).Ease(Ease.InBack))
            .Insert(1.2, Object.FadeTo(0, 0.4f))
            .Done(() => Object.Active = false)
            .For(Object);
    }

    private void OnLockOpened()
    {
        _veil.Active = false;
        Sounds.Play(Sounds.BonusReveal);
    }

    /// <summary>
    /// Runs in Setup and again when the store has loaded, because the product or its price may be
    /// missing before. Without a product, the bonus is 0 and its badge hidden.
    /// </summary>
    private void UpdatePrice()
    {
        bool isSold = Step.ClaimType == ClaimType.Purchase;
        InAppProduct? product = isSold ? Configs.ProductList.GetProductById(Step.ProductId) : null;
        // Gems in the sold product come on top of the card's reward.
        long bonus = product?.Items.Sum(static item => item.ProductType == ProductType.Gem ? item.Value : 0) ?? 0;
        _bonus.Active = bonus > 0;
        _bonus.Find<Label>()!.Text = Text("ENDLESS_CHAIN.BONUS", NumberUtils.ToAbbreviatedValue(bonus));
        if (isSold)
            _buy.Require<ButtonFace>().Text = product?.Price ?? Text("ENDLESS_CHAIN.NO_PRICE");
    }

    private void OnPurchaseButtonClick()
    {
        if (_isBuying)
            return;
        _isBuying = true;
        IAPManager.Instance.Purchase(Step.ProductId);
    }

    /// <summary>
    /// Ends the wait after success and failure alike. Only a card that was buying reports a
    /// failure, and the player's own cancellation stays silent.
    /// </summary>
    private void OnPurchaseComplete(PurchaseCompleteArgs purchase)
    {
        if (_isBuying && purchase.FailedReason is not (null or Platform.PurchaseFailureReason.UserCancelled))
            Services.Notifications.InGameNotification.AddWithLocalizationUnique("NOTIFICATION.NOT_AVAILABLE");
        _isBuying = false;
    }

    private void OnStoreLoaded(LoadStoreCompleteArgs load) => UpdatePrice();

    private sealed class Breathing : Component
    {
        /// <summary>
        /// Alpha swings between 0.76 and 1 about every 1.26 seconds. Taking the remainder in double
        /// keeps the float precise after a long run, and sin(5x) has five whole waves in Tau, so
        /// the wrap causes no jump.
        /// </summary>
        protected override void OnUpdate() => Object.Alpha = 0.88f + 0.12f * MathF.Sin(5 * (float)(Time.Real % Math.Tau));
    }
}
