// Base class of the bet selectors (buttons, chips, slider): keeps the bets and the selected one.
namespace Orvel.Ui.Selection;

public abstract class BetControllerBase : OrvelBehaviour
{
    public required PagingController PagingController { get; init; }
    public Button? PrevBetButton { get; init; }
    public Button? NextBetButton { get; init; }

    public IReadOnlyList<long> Bets { get; protected set; } = [];
    public int SelectedBetIndex { get; protected set; }

    public long CurrentBet => SelectedBetIndex >= 0 && SelectedBetIndex < Bets.Count ? Bets[SelectedBetIndex] : 0;

    public SceneObject Root => Object;

    /// <summary>Sets the bets. In some controls, those from <paramref name="rewardedBetStartingIndex"/> on need a rewarded video first.</summary>
    public virtual void Configure(IReadOnlyList<long> bets, int rewardedBetStartingIndex, int selectedIndex)
    {
        Bets = bets;
        int start = Clamped(selectedIndex);
        PrepareItems(start);
        PagingController.Setup(bets.Count, PagingController.TransitionType.Limited, start, notify: true);
    }

    protected override void OnActivated() => PagingController.OnPageChanged += OnBetIndexChanged;

    protected override void OnDeactivated() => PagingController.OnPageChanged -= OnBetIndexChanged;

    protected int Clamped(int index) => Math.Clamp(index, 0, Math.Max(0, Bets.Count - 1));

    /// <summary>Displays a bet without selecting it, such as the running round's.</summary>
    /// <param name="isFree">True for a free round's bet, which the player can't change.</param>
    public virtual void ShowBet(long bet, bool isFree) { }

    /// <summary>Override to build what the control shows for each bet, such as a chip.</summary>
    protected virtual void PrepareItems(int selectedIndex) { }

    protected virtual void OnBetIndexChanged(int index)
    {
        SelectedBetIndex = index;
        ApplyView();
        new BetIndexChangedEvent(index).Raise();
    }

    /// <summary>Updates what the control shows after another bet was selected.</summary>
    protected virtual void ApplyView() => UpdateButtonNavigationState();

    protected virtual void UpdateButtonNavigationState() => SetNavigation(SelectedBetIndex > 0, SelectedBetIndex < Bets.Count - 1);

    protected void SetNavigation(bool canGoBack, bool canGoOn)
    {
        if (PrevBetButton != null)
            PrevBetButton.Interactable = canGoBack;
        if (NextBetButton != null)
            NextBetButton.Interactable = canGoOn;
    }
}
