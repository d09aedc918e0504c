// What happens on a Plinko board.
namespace Orvel.Games.Plinko;

/// <summary>A chip has fallen into its slot.</summary>
/// <param name="Bet">The stake that the chip was dropped for, whatever the control panel shows by now.</param>
/// <param name="Promised">What the slot would have paid when the chip was dropped; a boost may have changed it since.</param>
public readonly record struct SlotCollectedChipEvent(Slot Slot, long Bet, long Promised) : IEvent
{
    public string EventName => EventNames.SlotCollectedChip;
}
