// A progress bar for the gems that chips collect between the pegs. When it's full, it pays rewards.
using Orvel.App.Models;
using Orvel.Ui;
using Orvel.Ui.Effects;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Plinko;

/// <summary>
/// Shows how many gems the player has collected and pays the current bar's gifts once the count
/// reaches its requirement. Progress lives in the saved BonusUsage, not here: OnCollected stores a
/// higher count, and ProcessAsync animates until the shown number has caught up with it. Setup
/// starts the same loop, and a flag keeps two loops from running at once. A full bar leads to
/// PayAsync, which moves the saved index on and subtracts the gems used before the gifts are
/// claimed and shown. BonusItemController calls Setup again when the board or configuration
/// changes.
/// </summary>
public sealed class BonusBar : OrvelBehaviour
{
    private const double SecondsForEachReward = 3;

    // Pause between filling the bar and paying its rewards.
    private const double SecondsBeforePaying = 0.3;

    private static readonly SurfaceLook s_pot = Look.Panel with { Radius = 34, Depth = 8, Base = new(0xFF1C1052), Shadow = 0.3f };

    private DynamicProgressBar _progress = null!;
    private Image _icon = null!;
    private Label _amount = null!, _count = null!;
    private Sequence? _scroll;
    private bool _isProcessingCollects;

    // The number of collected gems that the bar shows; -1 if its reward has to be updated, too.
    private int _shownCount = -1;

    /// <summary>
    /// Looked up on each access, so the configuration can change during any await. Code that
    /// resumes after one has to check IsUsable again before it touches BarModel.
    /// </summary>
    private static BonusModel Model => Configs.Get<BonusModel>();
    private static BonusUsage Usage => Account.BonusUsage;
    /// <summary>
    /// Valid only while Model.IsUsable: without any bar that has gifts, FindBar throws or returns
    /// -1, which BarModel can't use as an index.
    /// </summary>
    private static int BarIndex => Model.FindBar(Usage.BarModelIndex);
    private static BonusBarModel BarModel => Model.BonusBarModels[BarIndex];
    /// <summary>
    /// At least 1, which keeps UpdateBar from dividing by zero. It also makes every payment use up
    /// a gem, so a configured 0 can't pay an empty bar again and again.
    /// </summary>
    private static int Required => Math.Max(1, BarModel.RequiredCollectCount);

    public static SceneObject Build()
    {
        // Created before its widgets, because the Out calls below write them into its fields.
        var bar = new BonusBar();
        SceneObject amount = Make.Text("", 52, Look.Bright, weight: 800, outline: 5).Out(out bar._amount).Named("Amount");
        amount.Size = new Vector2(112, 70);
        bar._amount.AutoShrink = true;
        return Make.Box(s_pot, 228, 136, "BonusBar").With(bar).With(
            Make.Icon("gift", 104).Out(out bar._icon).Put(6, -16).Named("Reward"),
            amount.Put(106, 8),
            DynamicProgressBar.Build(204, 44).Out(out bar._progress).Bottom(12)
                .With(Make.Text("", 28, weight: 800, outline: 4).Out(out bar._count).Named("Count")));
    }

    /// <summary>Creates one action per product type, which gives the player all rewards of that type.</summary>
    public static List<(ProductType Type, Action Claim)> CreateRewardActions(IEnumerable<ProductItem> rewards) =>
        [.. rewards.SumByType().Select(static reward => (reward.ProductType, ClaimOf(reward)))];

    /// <summary>Shows the bar with its saved progress, or hides it if it isn't configured.</summary>
    public void Setup()
    {
        Object.Active = Model.IsUsable;
        if (!Model.IsUsable)
            return;
        // Makes the saved count differ from the shown one, so the loop runs even if no gem was
        // added. A loop that is already running notices the -1 on its next pass and refreshes the
        // reward.
        _shownCount = -1;
        // If the bar was already full when the player closed the game, pay its rewards now.
        if (!_isProcessingCollects)
            ProcessAsync().Forget("the bonus bar");
    }

    protected override void OnActivated() => ListenWhileActive<BonusCollectEvent>(OnCollected);

    /// <summary>
    /// Only builds the action. An unsupported type therefore throws when the reward is claimed, not
    /// when the list of actions is created.
    /// </summary>
    private static Action ClaimOf(ProductItem reward) => reward.ProductType switch
    {
        ProductType.Gem => () => new GemPurchasedEvent([reward], EconomyPlace.BonusBar).Raise(),
        ProductType.RemoveAds => static () => MenuManager.Navigate(MenuType.RemoveAds),
        ProductType.SpecialWheel => OpenWheel,
        ProductType.LuckyChest => static () => MenuManager.Navigate(MenuType.LuckyChest),
        _ => () => throw new NotSupportedException($"Product type '{reward.ProductType}' is not supported as bonus reward"),
    };

    private static void OpenWheel()
    {
        // Comes before the navigation, so that the wheel's menu opens with the run time already
        // reset.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.NextFortuneWheelRunTime, 0).Raise();
        MenuManager.Navigate(MenuType.FortuneWheel);
    }

    private static void Store(BonusUsage usage) => new PlayerDataUpdateRequestEvent(PlayerDataKeys.BonusUsage, usage).Raise();

    private static string PictureOf(ProductType type) => type == ProductType.Gem ? "gems-2" : type.PictureName();

    // Counts each collected gem at once, even while the full bar is paying.
    private void OnCollected(BonusCollectEvent collect)
    {
        // Stored before the flag is checked: a running loop doesn't get told about the gem but
        // finds it by comparing counts.
        Store(Usage.CopyWith(collectedCount: Usage.CollectedCount + 1));
        if (!_isProcessingCollects)
            ProcessAsync().Forget("the bonus bar");
    }

    private async Task ProcessAsync()
    {
        _isProcessingCollects = true;
        try
        {
            // Gems can arrive during the awaits below, so the count is compared again after each
            // pass. If 3 is being animated and two more gems come in, the next pass goes straight
            // to 5.
            while (Model.IsUsable && _shownCount != Usage.CollectedCount)
            {
                if (_shownCount < 0)
                    UpdateReward();
                _shownCount = Usage.CollectedCount;
                await UpdateBar(_shownCount, immediate: false);
                if (Model.IsUsable && _shownCount >= Required)
                {
                    await PayAsync();
                    _shownCount = -1;
                }
            }
        }
        finally
        {
            // Also reset when a delay or a payment throws; otherwise no later gem could start the
            // loop again.
            _isProcessingCollects = false;
        }
    }

    private Task UpdateBar(int collected, bool immediate)
    {
        // The text stops at the requirement: 7 gems for a bar of 5 read "5/5", and the other 2
        // stay in the saved count.
        _count.Text = $"{Math.Min(collected, Required)}/{Required}";
        return _progress.SetProgressAsync(collected / (float)Required, !immediate);
    }

    private async Task PayAsync()
    {
        // Gifts and requirement are copied now, because both depend on the saved bar index, which
        // Store changes below.
        List<ProductItem> rewards = [.. BarModel.Gifts];
        int used = Required;
        // The last bar repeats: with 3 bars, index 2 stays 2.
        int next = Math.Min(BarIndex + 1, Model.BonusBarModels.Count - 1);
        if (rewards.Exists(static reward => reward.ProductType != ProductType.LuckyChest))
            await Frame.Delay(SecondsBeforePaying, Lifetime);
        // Store and pay in the same frame, or closing the game could lose rewards.
        Store(Usage.CopyWith(barModelIndex: next, collectedCount: Usage.CollectedCount - used));
        foreach ((_, Action claim) in CreateRewardActions(rewards))
            Guard.Run(claim, "a reward of the bonus bar");
        _scroll?.Kill();
        // Display only, as everything has been claimed above. Two gifts keep the loop busy for 2.1
        // seconds, during which new gems are just counted.
        foreach (ProductItem reward in rewards)
        {
            Vector2 position = Object.WorldPosition - new Vector2(0, 90) + new Vector2(200, 0);
            WinShow.Spawn<GemVFX>()?
                .SetupRewardPopup(
                    Picture.Named(PictureOf(reward.ProductType)), $"{reward.Value}",
                    SKColors.White, position, scale: 1.8f, upMove: 58, downMove: 0)
                .Play();
            if (reward.ProductType == ProductType.Gem)
                WinShow.FlyGems(_icon.Object, 5);
            await Frame.Delay(1.05, Lifetime);
        }
        // The saved index has moved on, so this already shows the next bar's requirement. The
        // caller then sets -1, and leftover gems fill the bar from zero.
        if (Model.IsUsable)
            await UpdateBar(0, immediate: true);
    }

    private void UpdateReward()
    {
        _scroll?.Kill();
        List<ProductItem> rewards = BarModel.Gifts.SumByType();
        if (rewards.Count == 0)
            return;
        // The scroll just killed may have stopped while the icon and amount were shrunk.
        _icon.Object.Scale = _amount.Object.Scale = Vector2.One;
        ShowReward(rewards[0]);
        if (rewards.Count == 1)
            return;
        var scroll = new Sequence();
        // Starts at 1 because the first reward is already visible, and wraps at the end: three
        // rewards follow as 1, 2, 0, so the endless loop continues without a jump.
        for (int i = 1; i <= rewards.Count; i++)
        {
            ProductItem next = rewards[i % rewards.Count];
            scroll.Interval(SecondsForEachReward)
                .Append(_icon.Object.ScaleTo(0, 0.25f))
                .Join(_amount.Object.ScaleTo(0, 0.2f))
                .Call(() => ShowReward(next))
                .Append(_icon.Object.ScaleTo(1, 0.25f).Ease(Ease.OutBack))
                .Join(_amount.Object.ScaleTo(1, 0.2f));
        }
        _scroll = scroll;
        scroll.Loops(-1).For(this);
    }

    private void ShowReward(ProductItem reward)
    {
        _icon.Picture = Picture.Named(PictureOf(reward.ProductType));
        bool isSurprise = reward.ProductType is ProductType.SpecialWheel or ProductType.LuckyChest;
        _amount.Text = isSurprise ? "???" : NumberUtils.ToAbbreviatedValue(reward.Value);
    }
}
