// The three bet spots on the table: the main bet and two side bets.
namespace Orvel.Games.Cards.Blackjack;

/// <summary>
/// Keeps an amount for each bet slot, the set of side bets in play and the selected slot, and
/// mirrors them onto the table's items. Init gives the side bets their first amounts and takes them
/// off the table; RefreshAvailability later does the same for those still hidden. A tap goes
/// through OnItemClicked, which updates the placed set and then calls Select, and Select tells
/// listeners through SelectedSlotChanged. An amount alone doesn't put a side bet in play: SetBet
/// stores it, while SetPlaced decides whether it counts.
/// </summary>
public sealed class BetSelectionGroup(MainBetSelectionItem mainItem, IReadOnlyList<SideBetSelectionItem> sideBetItems) : OrvelBehaviour
{
    /// <summary>
    /// Amounts outlive placement: a side bet of 50 that is taken off the table keeps its 50 here,
    /// so totals must go through PlacedSideBets.
    /// </summary>
    private readonly Dictionary<BetSlot, long> _bets = [];
    private readonly SortedSet<BetSlot> _placedSideBets = [];

    public event Action<BetSlot>? SelectedSlotChanged;

    public BetSlot SelectedSlot { get; private set; }
    public IReadOnlySet<BetSlot> PlacedSideBets => _placedSideBets;
    public IReadOnlyList<IBetSelectionItem> Items { get; } = [mainItem, .. sideBetItems];
    public IReadOnlyList<SideBetSelectionItem> SideBetItems => sideBetItems;
    public bool HasAnyVisibleSideBet => sideBetItems.Any(static item => item.Object.ActiveInTree);

    private static SideBetsModel Model => Configs.Get<SideBetsModel>();

    /// <summary>Removes all side bets and selects the main bet.</summary>
    public void Init()
    {
        foreach (SideBetSelectionItem item in sideBetItems)
            InitItem(item);
        Select(BetSlot.Main, notify: false);
    }

    /// <summary>Shows side bets that have become available because the player has now played enough rounds.</summary>
    public void RefreshAvailability()
    {
        // Skip the items already shown, because InitItem would take their bets off the table and
        // reset their amounts to the first option.
        foreach (SideBetSelectionItem item in sideBetItems.Where(static item => !item.Object.Active))
            InitItem(item);
    }

    public void Select(BetSlot slot, bool notify)
    {
        foreach (IBetSelectionItem item in Items)
            item.SetSelected(item.Slot == slot);
        // Remove side bets without an amount, except the newly selected one, which gets its amount next.
        foreach (SideBetSelectionItem item in sideBetItems.Where(item => item.Slot != slot && GetBet(item.Slot) <= 0))
            SetPlaced(item, placed: false);
        // Compare before SelectedSlot is overwritten; selecting the current slot again raises no
        // event.
        bool isNew = slot != SelectedSlot;
        SelectedSlot = slot;
        if (isNew && notify)
            SelectedSlotChanged?.Invoke(slot);
    }

    public long GetBet(BetSlot slot) => _bets.GetValueOrDefault(slot);

    public void SetBet(BetSlot slot, long bet)
    {
        _bets[slot] = bet;
        GetItem(slot)?.SetBet(bet);
    }

    public IBetSelectionItem? GetItem(BetSlot slot)
    {
        IBetSelectionItem? found = Items.FirstOrDefault(item => item.Slot == slot);
        if (found == null)
            Log.Error($"[BetSelectionGroup] No item for {slot}");
        return found;
    }

    public bool IsPlaced(BetSlot slot) => _placedSideBets.Contains(slot);

    /// <summary>The amounts that the player can choose for a side bet; empty for the main bet.</summary>
    public List<long> GetBetOptions(BetSlot slot) => Model.GetModel(slot)?.Bets ?? [];

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (IBetSelectionItem item in Items)
            item.Clicked += OnItemClicked;
        foreach (SideBetSelectionItem item in sideBetItems)
            item.RewardedButton.VideoCompleted = _ => OnSideBetVideoCompleted(item);
    }

    /// <summary>
    /// A slot without a model counts as disabled, because the property pattern doesn't match null.
    /// </summary>
    private static bool IsEnabled(BetSlot slot) => Model.Enabled
        && Account.TotalPlayCount >= Model.PlayCountThreshold
        && Model.GetModel(slot) is { Enabled: true };

    private static bool IsUnlocked(BetSlot slot) => slot == BetSlot.PerfectPairs
        ? Account.SideBetPerfectPairsUnlocked
        : Account.SideBetTwentyOnePlusThreeUnlocked;

    private void InitItem(SideBetSelectionItem item)
    {
        item.Object.Active = IsEnabled(item.Slot);
        item.SetLocked(!IsUnlocked(item.Slot));
        item.ShowOdds(Model);
        SetPlaced(item, placed: false);
        // Without options the amount is 0, and Select then takes the bet off the table as soon as
        // another slot is selected.
        SetBet(item.Slot, GetBetOptions(item.Slot).FirstOrDefault());
    }

    /// <summary>
    /// Tapping the selected side bet removes it and returns to the main bet. Tapping one that is
    /// placed but not selected just selects it, so removing it takes a second tap.
    /// </summary>
    private void OnItemClicked(IBetSelectionItem item)
    {
        bool wasSelected = item.Slot == SelectedSlot;
        Sounds.Play(BlackjackSounds.Chips);
        if (item is SideBetSelectionItem side)
            SetPlaced(side, placed: !wasSelected);
        Select(wasSelected ? BetSlot.Main : item.Slot, notify: true);
    }

    private void OnSideBetVideoCompleted(SideBetSelectionItem item)
    {
        // Unlock before selecting: the item ignores SetSelected while it is locked, so Select
        // below couldn't highlight it.
        item.SetLocked(false);
        string unlockedKey = item.Slot == BetSlot.PerfectPairs
            ? PlayerDataKeys.SideBetPerfectPairsUnlocked
            : PlayerDataKeys.SideBetTwentyOnePlusThreeUnlocked;
        new PlayerDataUpdateRequestEvent(unlockedKey, true).Raise();
        SetPlaced(item, placed: true);
        Select(item.Slot, notify: true);
    }

    /// <summary>
    /// Changes the set and the item together; go through here, or the chips on the table and the
    /// total stake drift apart.
    /// </summary>
    private void SetPlaced(SideBetSelectionItem item, bool placed)
    {
        if (placed)
            _placedSideBets.Add(item.Slot);
        else
            _placedSideBets.Remove(item.Slot);
        item.SetPlaced(placed);
    }
}
