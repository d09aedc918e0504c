// Fills with every collected gem; full, it pays its rewards and begins anew.
using Orvel.App.Models;
using Orvel.Ui;
using Orvel.Ui.Effects;
using Orvel.Ui.Kit;

namespace Orvel.Games.Plinko.Bonus;

public sealed class BonusBar : OrvelBehaviour
{
    private const double SecondsForEachReward = 3;

    private static readonly SurfaceLook s_pot = Look.Panel with { Radius = 44, Depth = 8, Base = new(0xFF1C1052), Shadow = 0.3f };

    private readonly VFXSpawner _effects;
    private ProgressBar _progress = null!;
    private Image _icon = null!;
    private Label _amount = null!;
    private Sequence? _scroll;
    private int _pendingCollects;
    private bool _isProcessingCollects;

    private BonusBar(VFXSpawner effects) => _effects = effects;

    private static BonusModel Model => Configs.Get<BonusModel>();
    private static BonusUsage Usage => Account.BonusUsage;
    private static BonusBarModel BarModel => Model.BonusBarModels[Math.Clamp(Usage.BarModelIndex, 0, Model.BonusBarModels.Count - 1)];

    public static SceneObject Build(VFXSpawner effects)
    {
        var bar = new BonusBar(effects);
        return Make.Box(s_pot, 196, 216, "BonusBar").With(bar).With(
            Make.Icon("gift", 150).Out(out bar._icon).Top(-4).Named("Reward"),
            Make.Text("", 46, null, 800, outline: 6).Out(out bar._amount).Top(124).Named("Amount"),
            Make.Progress(0, 168, 40).Out(out bar._progress).Bottom(14));
    }

    /// <summary>One claim for each kind of product, in the order in which they first come.</summary>
    public static List<(ProductType Type, Action Claim)> CreateRewardActions(IEnumerable<ProductItem> rewards) =>
        [.. Sum(rewards).Select(static reward => (reward.ProductType, ClaimOf(reward)))];

    protected override void OnActivated()
    {
        Subscribe<BonusCollectEvent>(OnCollected);
        if (!Model.Enabled)
            return;
        UpdateReward();
        _progress.Value = Usage.CollectedCount / (float)BarModel.RequiredCollectCount;
        // The game ended when the bar was full and not paid yet.
        if (Usage.CollectedCount >= BarModel.RequiredCollectCount)
            ProcessAsync().Forget("the bonus bar");
    }

    protected override void OnDeactivated()
    {
        Unsubscribe<BonusCollectEvent>(OnCollected);
        _scroll?.Kill();
    }

    private static List<ProductItem> Sum(IEnumerable<ProductItem> rewards) =>
        [.. rewards.GroupBy(static reward => reward.ProductType).Select(static kind => new ProductItem(kind.Key, kind.Sum(static reward => reward.Value)))];

    private static Action ClaimOf(ProductItem reward) => reward.ProductType switch
    {
        ProductType.Gem => () => new GemPurchasedEvent([reward], EconomyPlace.BonusBar).Raise(),
        ProductType.RemoveAds => static () => MenuManager.Navigate(MenuType.RemoveAds),
        ProductType.SpecialWheel => static () =>
        {
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.NextFortuneWheelRunTime, 0).Raise();
            MenuManager.Navigate(MenuType.FortuneWheel);
        }
        ,
        ProductType.LuckyChest => static () => MenuManager.Navigate(MenuType.LuckyChest),
        _ => throw new NotSupportedException($"Product type '{reward.ProductType}' is not supported as bonus reward"),
    };

    private static void Store(BonusUsage usage) => new PlayerDataUpdateRequestEvent(PlayerDataKeys.BonusUsage, usage).Raise();

    private static string PictureOf(ProductType type) => type switch
    {
        ProductType.RemoveAds => "no-ads",
        ProductType.SpecialWheel => "wheel",
        ProductType.LuckyChest => "chest",
        _ => "gems-2",
    };

    private void OnCollected(BonusCollectEvent collect)
    {
        _pendingCollects++;
        if (!_isProcessingCollects)
            ProcessAsync().Forget("the bonus bar");
    }

    private async Task ProcessAsync()
    {
        _isProcessingCollects = true;
        try
        {
            do
            {
                if (_pendingCollects > 0)
                {
                    _pendingCollects--;
                    Store(Usage.CopyWith(collectedCount: Usage.CollectedCount + 1));
                }
                await _progress.MoveTo(Usage.CollectedCount / (float)BarModel.RequiredCollectCount);
                if (Usage.CollectedCount >= BarModel.RequiredCollectCount)
                    await PayAsync(BarModel);
            }
            while (_pendingCollects > 0);
        }
        finally
        {
            _isProcessingCollects = false;
        }
    }

    // The rewards and the new bar are stored together: whenever the game ends, they were paid once.
    private async Task PayAsync(BonusBarModel full)
    {
        await Frame.Delay(0.3, Lifetime);
        Store(Usage.CopyWith(barModelIndex: Math.Clamp(Usage.BarModelIndex + 1, 0, Model.BonusBarModels.Count - 1), collectedCount: 0));
        foreach ((_, Action claim) in CreateRewardActions(full.Rewards))
            claim();
        _scroll?.Kill();
        _amount.Text = "";
        foreach (ProductItem reward in full.Rewards)
        {
            _effects.Spawn<GemVFX>().SetupRewardPopup(Picture.Named(PictureOf(reward.ProductType)), $"{reward.Value}", Look.Bright, _icon.Object.WorldPosition, upMove: 30, downMove: -60).Play();
            await Frame.Delay(0.8, Lifetime);
        }
        _progress.Value = 0;
        UpdateReward();
        await Frame.Delay(0.2, Lifetime);
    }

    private void UpdateReward()
    {
        _scroll?.Kill();
        List<ProductItem> rewards = Sum(BarModel.Rewards);
        if (rewards.Count == 0)
            return;
        ShowReward(rewards[0]);
        if (rewards.Count == 1)
            return;
        var scroll = new Sequence();
        for (int i = 1; i <= rewards.Count; i++)
        {
            ProductItem next = rewards[i % rewards.Count];
            scroll.Interval(SecondsForEachReward)
                .Append(_icon.Object.ScaleTo(0, 0.25f)).Join(_amount.Object.ScaleTo(0, 0.2f))
                .Call(() => ShowReward(next))
                .Append(_icon.Object.ScaleTo(1, 0.25f).Ease(Ease.OutBack)).Join(_amount.Object.ScaleTo(1, 0.2f));
        }
        _scroll = scroll;
        scroll.Loops(-1).For(this);
    }

    private void ShowReward(ProductItem reward)
    {
        _icon.Picture = Picture.Named(PictureOf(reward.ProductType));
        _amount.Text = reward.ProductType is ProductType.SpecialWheel or ProductType.LuckyChest ? "???" : NumberUtils.ToAbbreviatedValue(reward.Value);
    }
}
