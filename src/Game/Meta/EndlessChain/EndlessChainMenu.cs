// The reward chain's popup, in which only the front card can be claimed.
using Orvel.App.Models;
using Orvel.Play.Popups;
using Orvel.Ui;

namespace Orvel.Meta.EndlessChain;

/// <summary>
/// Keeps a row of cards in step with ChainCycle, which holds the player's progress and the clock.
/// Setup rebuilds the row, and a claim slides it on; both hand their animation to MoveAsync, which
/// sets _isAtRest once it has ended. FollowClock runs every second and around each animation: it
/// updates the texts, unlocks or locks the front card while the row is at rest, and calls Setup
/// when a new cycle is due. Purchases arrive through a static handler, which works without an open
/// popup too.
/// </summary>
public sealed class EndlessChainMenu : BaseMenu
{
    /// <summary>
    /// ClaimSeconds matches the length of the card's claim animation, so the reward popup doesn't
    /// cover it.
    /// </summary>
    private const float ClaimSeconds = 1.6f, RestSeconds = 0.5f;

    private readonly ChainTrack _track;
    private readonly SceneObject _countdownContainer, _retry, _hint, _clockHint, _treasure = ChainArt.Treasure().At(0, 570);
    private readonly Label _countdownText, _hintText;
    private readonly Burst _confetti;
    /// <summary>
    /// Read anew only in Setup, so the cards of a later slide come from the same segment as those
    /// already shown. Null means that there is no chain to show.
    /// </summary>
    private EndlessChainSegmentModel? _currentSegment;
    private CancellationTokenSource _cts = new();
    private bool _isAtRest;

    private EndlessChainMenu()
    {
        _track = new ChainTrack(OnItemClaimed);
        _countdownContainer = ChainArt.Clock(out _countdownText).Top(132);
        _hint = Make.Paragraph("", 920, 70, 44, SKColors.White).Named("Hint").Top(52).Out(out _hintText);
        _clockHint = ChainArt.ClockHint().Top(132);
        _retry = Make.Paragraph(Text("ENDLESS_CHAIN.RETRY"), 700, 200, 52).Named("Retry");
        Make.Confetti(40).Out(out _confetti);
    }

    public override MenuType MenuType => MenuType.EndlessChain;

    public static void Register()
    {
        MenuTemplates.Add(MenuType.EndlessChain, Build);
        ScreenButtons.Add(Offer.EndlessChain, EndlessChainButton.Build);
        Observer.Instance.Get<PurchaseCompletedEvent>().Subscribe(OnPurchaseCompleted);
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        _treasure.Scale = Vector2.Zero;
        _treasure.ScaleTo(1, 0.35f).Ease(Ease.OutBack).Delay(0.15);
        Setup();
    }

    protected override void OnBeforeHide()
    {
        base.OnBeforeHide();
        _cts.Cancel();
        // Keeps the clock's ticks from unlocking a card or restarting the chain until the next
        // Setup has brought the row to rest.
        _isAtRest = false;
    }

    private static SceneObject Build()
    {
        var menu = new EndlessChainMenu();
        SceneObject panel = Make.Popup(Text("ENDLESS_CHAIN.TITLE"), 1032, 1204, ChainArt.Accent, menu.ReturnPreviousMenu).At(0, -130).With(
            menu._hint, menu._clockHint, menu._countdownContainer, menu._track.Object.Bottom(24).With(menu._confetti.Object), menu._retry);
        panel.Require<Surface>().RendersInBackground = true;
        panel.Child("Close")!.Pin(1, 1, -48, -4);
        return MenuFrame.Popup(menu, RoundPopup.Rays().At(0, 640), menu._treasure, panel.With(new EverySecond(menu.FollowClock)));
    }

    // Pay the bought reward at once: saved together with the purchase, it survives a crash.
    // An order can also arrive while this popup is closed, even at the next start of the game.
    private static void OnPurchaseCompleted(PurchaseCompletedEvent purchase)
    {
        EndlessChainMenu? shown = MenuManager.Service.GetMenu(MenuType.EndlessChain) is EndlessChainMenu { IsShowing: true } menu ? menu : null;
        if (shown?._track.Front?.TryClaimPurchase(purchase.ProductId) == true)
            return;
        // A product that lists places may have been bought for one of them, so it pays a step only
        // through the front card. Without any places, ChainCycle looks for the step itself, and an
        // open popup is rebuilt to show the result.
        bool isOnlySoldHere = purchase.Product.Places.Count == 0;
        if (isOnlySoldHere && ChainCycle.PayPurchasedStep(purchase.ProductId))
            shown?.Setup();
    }

    [GalleryPage("chain")]
    private static void Page() => MenuManager.Navigate(MenuType.EndlessChain);

    [GalleryPage("chain-pause")]
    private static void PausePage()
    {
        long began = Time.UtcMilliseconds - Configs.EndlessChainModel.DurationMs;
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.EndlessChainUsage, new EndlessChainUsage(4, began, began)).Raise();
        Page();
    }

    private void Setup()
    {
        // Stops the animation of an earlier Setup or slide before its cards are reused. The new
        // source is needed because a cancelled one can't be used again.
        _cts.Cancel();
        _cts = new CancellationTokenSource();
        // Must come before Segment is read, or the row would be filled from the cycle that has
        // just ended.
        ChainCycle.CheckReset();
        _currentSegment = ChainCycle.Segment;
        if (_currentSegment == null && EndlessChainModel.IsActive)
            Log.Error("Current segment or steps are null or empty");
        _track.Object.Active = _hint.Active = _currentSegment != null;
        _retry.Active = _currentSegment == null;
        // A configured count of 0 or 1 still gives two cards, so a next step can be seen behind
        // the front one.
        _track.Reset(Math.Clamp(Configs.EndlessChainModel.ShownItemCount, 2, ChainTrack.MaxCards));
        MoveAsync(_currentSegment == null ? Task.CompletedTask : _track.FillAsync(SetupCard, _cts.Token)).Forget("the chain's cards");
    }

    private void SetupCard(EndlessChainItem card, int ahead)
    {
        ChainStep step = ChainCycle.StepAhead(_currentSegment!, ahead);
        long gems = BaseRewardedFeatureMenu.GetRewardValue(step.Step.Rewards);
        // Ranks the step by reward: if 4 of 10 steps give less, worth is 0.4 and the card shows 1
        // + (int)(4.99 * 0.4) = 2, the picture gems-2. Steps with equal rewards share a rank.
        int cheaperSteps = _currentSegment!.Steps.Count(other => BaseRewardedFeatureMenu.GetRewardValue(other.Rewards) < gems);
        card.Setup(step, cheaperSteps / (float)step.TotalCount);
    }

    // Waits for the cards' animation, and keeps all cards locked until it has ended.
    private async Task MoveAsync(Task motion)
    {
        _isAtRest = false;
        FollowClock();
        await motion;
        _isAtRest = true;
        FollowClock();
    }

    private void FollowClock()
    {
        (ChainPhase phase, long remaining) = ChainCycle.Now;
        _countdownContainer.Active = phase != ChainPhase.Fresh && _currentSegment != null;
        _clockHint.Active = phase == ChainPhase.Fresh && _currentSegment != null;
        _countdownText.Text = DateUtils.ToStringHHDDMM(phase == ChainPhase.Period ? remaining : 0);
        _countdownContainer.Find<ClockAnimation>()!.Enabled = phase == ChainPhase.Period;
        _hintText.Text = phase == ChainPhase.Interval
            ? Text("ENDLESS_CHAIN.PAUSE", DateUtils.ToStringHHDDMM(remaining))
            : Text("ENDLESS_CHAIN.TEXT");
        if (!_isAtRest || _track.Front is not { } front)
            return;
        bool isOver = phase is ChainPhase.Interval or ChainPhase.DueForReset;
        // A card whose video or purchase is still open delays the restart; it is only locked, and
        // a later tick tries again. The comparison with isOver below keeps the lock's animation
        // from starting anew every second.
        if (phase == ChainPhase.DueForReset && !front.IsWaiting)
            Setup();
        else if (front.Locked != isOver)
            front.Locked = isOver;
    }

    private void OnItemClaimed(EndlessChainItem card)
    {
        // Books the claim before the slide begins, because SetupCard asks ChainCycle which steps
        // lie ahead.
        RewardArgs reward = ChainCycle.Claim(card);
        Sounds.Play(Sounds.GemReveal);
        _confetti.Play(_confetti.Object.ToLocal(card.Object.WorldPosition));
        ShowRewardAsync(reward).Forget("the chain's reward");
        MoveAsync(_track.SlideAsync(SetupCard, _cts.Token)).Forget("the chain's slide");
    }

    // If the player has closed the chain meanwhile, the popup opens on the game's screen. It would cover the board there, so it waits
    // for the end of a round that began after the claim. It doesn't wait for an older one: the player may need the gems to go on.
    private async Task ShowRewardAsync(RewardArgs reward)
    {
        bool isDuringRound = IsRoundRunning;
        // Waits with Lifetime, not with the token of _cts, so closing the popup doesn't cancel the
        // reward's display.
        await Frame.Delay(ClaimSeconds, Lifetime);
        // The state can change during the short rest, for example when a new round starts, so it
        // is checked again and the wait repeated if needed.
        do
        {
            await Frame.Until(CanShow, Lifetime);
            await Frame.Delay(RestSeconds, Lifetime);
        }
        while (!CanShow());
        reward.Open(MenuType.RewardCollect, reward);

        bool CanShow() => !IsPlayerAwayFrom(MenuType.EndlessChain) || IsBetweenRounds || isDuringRound && !IsPlayerAway;
    }
}
