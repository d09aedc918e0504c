// What card, machine and screen tell each other.
namespace Orvel.Games.Quick.Scratch;

/// <summary>The play button has bought the card: the hand is to scratch it.</summary>
public readonly record struct ScratchRequestEvent : IEvent { public string EventName => EventNames.ScratchRequested; }

/// <summary>The player has touched the foil.</summary>
public readonly record struct ScratchStartEvent : IEvent { public string EventName => EventNames.ScratchStart; }

/// <summary>The card is paid and its win promised; nothing of it is uncovered yet. The players of the tests keep their book by it.</summary>
public readonly record struct ScratchCardBoughtEvent : IEvent;

/// <summary>A card has left the counter.</summary>
/// <param name="ProgressedAny">False for one that was put away unplayed.</param>
public readonly record struct ScratchCardCompletedEvent(OrvelScratchCard Card, ProductItem Reward, ProductItem AdReward, bool IsWin, bool ProgressedAny) : IEvent
{
    public string EventName => EventNames.ScratchCardCompleted;
}

public readonly record struct ScratchSegmentChangeEvent(SegmentedScratchCardModel Segment) : IEvent { public string EventName => EventNames.ScratchSegmentChanged; }
