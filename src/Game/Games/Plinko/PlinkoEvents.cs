// Events raised when a chip lands in a slot, and when a multiply gate adds a chip.
using Orvel.Play;

namespace Orvel.Games.Plinko;

/// <summary>Raised when a chip lands in its slot.</summary>
/// <param name="Wager">The wager to pay; null in the developers' gallery, where chips fall without bets.</param>
public readonly record struct SlotCollectedChipEvent(Slot Slot, Wager? Wager) : IEvent
{
    public string EventName => EventNames.SlotCollectedChip;
}

/// <summary>Raised for each chip that a multiply gate adds when another chip, the source, falls through the gate.</summary>
public readonly record struct ChipAddedEvent(PlinkoChip Chip, PlinkoChip Source) : IEvent;
