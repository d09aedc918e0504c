// Events on the Plinko board.
using Orvel.Play;

namespace Orvel.Games.Plinko;

/// <summary>Raised when a chip lands in its slot.</summary>
/// <param name="Wager">The wager to pay; null on the gallery's board, which takes no bets.</param>
public readonly record struct SlotCollectedChipEvent(Slot Slot, Wager? Wager) : IEvent
{
    public string EventName => EventNames.SlotCollectedChip;
}

/// <summary>Raised when a multiply gate adds a chip because another one passed through.</summary>
public readonly record struct ChipAddedEvent(PlinkoChip Chip, PlinkoChip Source) : IEvent;
