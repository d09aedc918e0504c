// Events raised when a chip lands in a slot, and when a multiply gate adds a chip.
using Orvel.Play;

namespace Orvel.Games.Plinko;

/// <param name="Wager">The chip's bet, which now gets its payout; null in the developers' gallery, which has no bets.</param>
public readonly record struct SlotCollectedChipEvent(Slot Slot, Wager? Wager) : IEvent
{
    public string EventName => EventNames.SlotCollectedChip;
}

/// <summary>Raised for each chip that a gate adds when the source chip falls through it.</summary>
public readonly record struct ChipAddedEvent(PlinkoChip Chip, PlinkoChip Source) : IEvent;
