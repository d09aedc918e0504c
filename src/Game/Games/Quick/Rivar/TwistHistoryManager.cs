// The rings' positions after each spin since the last collect, so that the player can rewind.
namespace Orvel.Games.Quick.Rivar;

/// <param name="VisitedSteps">For each ring, the steps visited in this spin, ending with the ring's new position.</param>
public readonly record struct TwistHistoryEntry(ElementType ElementType, List<RingStep>[] VisitedSteps)
{
    public static TwistHistoryEntry Empty => new(ElementType.Gray, []);

    public bool IsEmpty => VisitedSteps is not { Length: > 0 };
}

public sealed class TwistHistoryManager
{
    private readonly Stack<TwistHistoryEntry> _entries = new();

    public int Count => _entries.Count;
    public bool HasHistory => Count > 0;

    public void Push(ElementType elementType, List<RingStep>[] visitedSteps) => _entries.Push(new TwistHistoryEntry(elementType, visitedSteps));

    public TwistHistoryEntry Pop() => HasHistory ? _entries.Pop() : TwistHistoryEntry.Empty;

    /// <summary>Removes up to <paramref name="count"/> of the newest entries, and returns the oldest of them, the state to restore.</summary>
    public TwistHistoryEntry PopMultiple(int count)
    {
        TwistHistoryEntry oldest = TwistHistoryEntry.Empty;
        for (; count > 0 && HasHistory; count--)
            oldest = Pop();
        return oldest;
    }

    public void Clear() => _entries.Clear();
}
