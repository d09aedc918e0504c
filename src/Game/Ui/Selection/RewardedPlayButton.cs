// The side button that offers a free round for a rewarded video.
using Orvel.App.Models;
using Orvel.Services.Ads;
using Orvel.Ui.Controls;
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Selection;

public sealed class RewardedPlayButton : OrvelBehaviour
{
    private readonly SideButton _side;
    private readonly BaseRewardedVideoBtn _video;
    private readonly Timer _cooldownTimer;
    private readonly LayoutItem _place = new();
    private RewardedPlayModel _model = new();
    private int _segmentIndex = -1;

    private RewardedPlayButton(SideButton side, BaseRewardedVideoBtn video)
    {
        _side = side;
        _video = video;
        video.Offer = () => _segmentIndex < 0 ? null : FreeBet;
        side.Object.Add(_place);
        _cooldownTimer = new Timer(ShowCooldown, _ => Refresh());
    }

    private RewardedPlayBalanceSegment Segment => _model.Segments[_segmentIndex];

    /// <summary>Bet of the next free round, in gems; it can change with each round.</summary>
    private long FreeBet => Segment.EntranceFees[IsCoolingDown ? 0 : Math.Max(0, Segment.UsageCount - Account.RewardedPlayUsage.RemainingUsageCount)];

    private bool IsCoolingDown => Account.RewardedPlayUsage.RemainingUsageCount < 1;

    private long CooldownMs => Segment.IntervalMs + Account.RewardedPlayUsage.LastUsageTimestamp - Time.UtcMilliseconds;

    public static SceneObject Build() => SideButton.Build("ticket", AdPlaces.main_lobby_free_play, Look.Violet).Named("FreePlay")
        .Out(out SideButton side).Out(out BaseRewardedVideoBtn video).With(new RewardedPlayButton(side, video));

    protected override void OnActivated()
    {
        _video.VideoCompleted += OnVideoCompleted;
        ListenWhileActive<InventoryUpdateEvent>(OnInventoryUpdated);
        ListenWhileActive<RemoteConfigSyncedEvent>(OnConfigured);
        OnConfigured(default);
    }

    protected override void OnDeactivated()
    {
        _video.VideoCompleted -= OnVideoCompleted;
        _cooldownTimer.Stop();
    }

    private static void SaveUsage(int segmentIndex, int remaining, long usedAt) =>
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.RewardedPlayRemainingUsage, new RewardedPlayUsage(segmentIndex, remaining, usedAt)).Raise();

    private void OnConfigured(RemoteConfigSyncedEvent message)
    {
        _model = RemoteConfigManager.GetConfig(RemoteConfigKeys.RewardedPlayModel, new RewardedPlayModel());
        Refresh();
    }

    private void OnInventoryUpdated(InventoryUpdateEvent update)
    {
        if (update.ContainsProduct(ProductType.Gem))
            Refresh();
    }

    private void OnVideoCompleted(RewardedVideoShowCompleteArgs video)
    {
        if (_video.OfferWhenTapped is not long freeBet)
            return;
        SaveUsage(_segmentIndex, Math.Max(0, Account.RewardedPlayUsage.RemainingUsageCount - 1), Time.UtcMilliseconds);
        new RewardedPlayEarnedEvent(freeBet).Raise();
        Refresh();
    }

    // Shows the next free bet, or the cooldown until there is one.
    private void Refresh()
    {
        _segmentIndex = Math.Min(Account.RewardedPlayUsage.LatestSegmentIndex, _model.Segments.Count - 1);
        // If the system clock was set back, restart the cooldown, which could otherwise last for days.
        if (IsCoolingDown && Account.RewardedPlayUsage.LastUsageTimestamp > Time.UtcMilliseconds)
            SaveUsage(_segmentIndex, 0, Time.UtcMilliseconds);
        // Don't choose again during a cooldown: that would end it, and give new free rounds at once.
        // But a segment whose free rounds were removed from the configuration can't be shown.
        if (_segmentIndex < 0 || Segment.UsageCount == 0 || !IsCoolingDown || CooldownMs <= 0)
            ChooseSegment();
        _place.Ignore = _segmentIndex < 0;
        if (_segmentIndex < 0)
            return;
        _side.Amount = $"{LocalizationUtils.Gem} {FreeBet}";
        _cooldownTimer.Stop();
        _side.Caption.Text = Text("MAIN.REWARDED.FREE");
        _side.SetWaiting(IsCoolingDown);
        if (IsCoolingDown)
            _cooldownTimer.Start(CooldownMs);
    }

    private void ChooseSegment()
    {
        RewardedPlayBalanceSegment? segment = _model.Segments
            .Where(static candidate => candidate.UsageCount > 0)
            .FindSegmentForBalance(Account.SoftCurrencyBalance);
        _segmentIndex = segment == null ? -1 : _model.Segments.IndexOf(segment);
        if (segment != null && (_segmentIndex != Account.RewardedPlayUsage.LatestSegmentIndex || IsCoolingDown))
            SaveUsage(_segmentIndex, segment.UsageCount, 0);
    }

    private void ShowCooldown(Timer timer) => _side.Caption.Text = timer.ToStringHHDDMM();
}
