// Chooses the bet step by step. The bets behind the unlocked ones open one after the other, each for a video.
using System.Globalization;

namespace Orvel.Ui.Selection;

public sealed class BetController : BetControllerBase
{
    private const long AbbreviationThreshold = 10_000;

    private int _rewardedBetStartingIndex;

    public required Stepper Stepper { get; init; }

    /// <summary>Offers the video. Without it the first locked bet can be chosen like the others.</summary>
    public RewardedBetPopover? RewardedBetPopover { get; init; }

    // The lowest bet is always open: a refused offer needs a bet to go back to.
    private int FirstLockedIndex => Account.UnlockedBetIndex + Math.Max(1, Math.Min(_rewardedBetStartingIndex, Bets.Count));

    /// <summary>A bet in a stepper, with its offer.</summary>
    public static SceneObject Build(float width = 968)
    {
        var paging = new PagingController();
        SceneObject popover = Selection.RewardedBetPopover.Build().Out(out RewardedBetPopover offer);
        return Make.Stepper("", width).Named("Bets").Out(out Stepper stepper)
            .With(paging)
            .With(new BetController { PagingController = paging, Stepper = stepper, RewardedBetPopover = offer })
            .With(popover);
    }

    public override void Configure(IReadOnlyList<long> bets, int rewardedBetStartingIndex, int selectedIndex)
    {
        (Bets, _rewardedBetStartingIndex) = (bets, rewardedBetStartingIndex);
        // An offer opens when the player asks for it, never with the screen.
        int start = RewardedBetPopover == null ? selectedIndex : Math.Min(selectedIndex, FirstLockedIndex - 1);
        base.Configure(bets, rewardedBetStartingIndex, start);
    }

    public override void ShowBet(long bet)
    {
        string text = Bets.Count == 0 ? "" : LocalizationUtils.Gem + NumberUtils.ToAbbreviatedValue(bet, AbbreviationThreshold);
        Stepper.Show(text, SelectedBetIndex > 0, SelectedBetIndex < Math.Min(FirstLockedIndex, Bets.Count - 1));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Stepper.Stepped = by =>
        {
            if (by < 0)
                PagingController.Previous();
            else
                PagingController.Next();
        };
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        ListenWhileActive<PlayerDataUpdateRequestEvent>(OnPlayerDataUpdated);
    }

    protected override void OnDeactivated()
    {
        // A locked bet is chosen only as long as its offer is open.
        if (RewardedBetPopover is not null && SelectedBetIndex >= FirstLockedIndex)
            PagingController.Previous();
        base.OnDeactivated();
    }

    protected override void OnBetIndexChanged(int index)
    {
        base.OnBetIndexChanged(index);
        if (index < FirstLockedIndex || index >= Bets.Count)
            RewardedBetPopover?.Hide();
        // The offer would lie under the lesson's dark, and the locked bet could be played.
        else if (RewardedBetPopover != null && IsTutorialActive)
            PagingController.Previous();
        else
            RewardedBetPopover?.Setup(new(UnlockBet, PagingController.Previous, "KESTIVA.REWARDED_BET", CurrentBet.ToString(CultureInfo.InvariantCulture), [Object], Layer.Popover, 5));
    }

    protected override void ApplyView() => ShowBet(CurrentBet);

    private static void UnlockBet() =>
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBetIndex, Account.UnlockedBetIndex + 1).Raise();

    private void OnPlayerDataUpdated(PlayerDataUpdateRequestEvent update)
    {
        if (update.Key == PlayerDataKeys.LastUnlockedBetIndex)
            ApplyView();
    }
}
