// What happens on a Plinko board.
using Orvel.Play;

namespace Orvel.Games.Plinko;

/// <summary>A chip has fallen into its slot.</summary>
/// <param name="Wager">What the chip carried; none on a board that is only watched.</param>
public readonly record struct SlotCollectedChipEvent(Slot Slot, Wager? Wager) : IEvent
{
    public string EventName => EventNames.SlotCollectedChip;
}

/// <summary>A gate has made one more chip out of one that passed it.</summary>
public readonly record struct ChipAddedEvent(PlinkoChip Chip, PlinkoChip Source) : IEvent;
