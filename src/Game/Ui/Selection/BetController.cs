// Selects the bet with two buttons; rewarded videos unlock the last bets.
using System.Globalization;

namespace Orvel.Ui.Selection;

public sealed class BetController : BetControllerBase
{
    private const long AbbreviationThreshold = 10_000;

    private int _rewardedBetStartingIndex;

    public required Stepper Stepper { get; init; }

    /// <summary>Offers a video that unlocks the selected bet. Without it, the first locked bet can be selected like the others.</summary>
    public RewardedBetPopover? RewardedBetPopover { get; init; }

    // Index of the first locked bet. The first bet is never locked, because a declined offer returns to the previous one.
    private int FirstLockedIndex => Account.UnlockedBetIndex + Math.Max(1, Math.Min(_rewardedBetStartingIndex, Bets.Count));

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
        Bets = bets;
        _rewardedBetStartingIndex = rewardedBetStartingIndex;
        // Don't start on a locked bet: the offer to unlock it would open together with the screen.
        int start = RewardedBetPopover == null ? selectedIndex : Math.Min(selectedIndex, FirstLockedIndex - 1);
        base.Configure(bets, rewardedBetStartingIndex, start);
    }

    public override void ShowBet(long bet, bool isFree)
    {
        string text = Bets.Count == 0 ? "" : LocalizationUtils.Gem + NumberUtils.ToAbbreviatedValue(bet, AbbreviationThreshold);
        if (isFree)
            Stepper.Show(Text("CONTROLS.FREE_BET", text), canGoDown: false, canGoUp: false);
        else
            Stepper.Show(text, SelectedBetIndex > 0, SelectedBetIndex < Math.Min(FirstLockedIndex, Bets.Count - 1));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Stepper.Stepped = direction =>
        {
            if (direction < 0)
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
        // Return to the previous bet, so that the player can't play the locked one.
        if (RewardedBetPopover is not null && SelectedBetIndex >= FirstLockedIndex)
            PagingController.Previous();
        base.OnDeactivated();
    }

    protected override void OnBetIndexChanged(int index)
    {
        base.OnBetIndexChanged(index);
        if (index < FirstLockedIndex || index >= Bets.Count)
            RewardedBetPopover?.Hide();
        // The tutorial's overlay would cover the offer to unlock this bet, so return to the previous one.
        else if (RewardedBetPopover != null && IsTutorialActive)
            PagingController.Previous();
        else
            RewardedBetPopover?.Setup(new(
                UnlockBet, PagingController.Previous, "KESTIVA.REWARDED_BET", CurrentBet.ToString(CultureInfo.InvariantCulture),
                [Object], Layer.Popover, SortingOrder: 5));
    }

    protected override void ApplyView() => ShowBet(CurrentBet, isFree: false);

    private static void UnlockBet() =>
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBetIndex, Account.UnlockedBetIndex + 1).Raise();

    private void OnPlayerDataUpdated(PlayerDataUpdateRequestEvent update)
    {
        if (update.Key == PlayerDataKeys.LastUnlockedBetIndex)
            ApplyView();
    }
}
