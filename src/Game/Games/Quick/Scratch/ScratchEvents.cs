// Events of Scratch, such as a card that was bought or removed.
namespace Orvel.Games.Quick.Scratch;

/// <summary>Raised when the play button has bought the card, so that an animated hand scratches it.</summary>
public readonly record struct ScratchRequestEvent : IEvent { public string EventName => EventNames.ScratchRequested; }

/// <summary>Raised when the player touches the foil, which buys the card.</summary>
public readonly record struct ScratchStartEvent : IEvent { public string EventName => EventNames.ScratchStart; }

/// <summary>Raised for the tests when the player has bought a card.</summary>
public readonly record struct ScratchCardBoughtEvent : IEvent;

/// <summary>Raised when a scratch card has left the screen, whether it was played or not.</summary>
/// <param name="ProgressedAny">False if the card was removed without being played.</param>
public readonly record struct ScratchCardCompletedEvent(
    OrvelScratchCard Card, ProductItem Reward, ProductItem AdReward, bool IsWin, bool ProgressedAny) : IEvent
{
    public string EventName => EventNames.ScratchCardCompleted;
}

public readonly record struct ScratchSegmentChangeEvent(SegmentedScratchCardModel Segment) : IEvent
{
    public string EventName => EventNames.ScratchSegmentChanged;
}
