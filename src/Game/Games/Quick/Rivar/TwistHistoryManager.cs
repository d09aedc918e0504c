// Where the rings have stood since the last collect, the newest on top: what a rewind goes back to.
namespace Orvel.Games.Quick.Rivar;

/// <param name="VisitedSteps">For each ring, the steps on which it settled; it rests on the last.</param>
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

    /// <summary>Takes off so many, or all there are, and gives the oldest of them.</summary>
    public TwistHistoryEntry PopMultiple(int count)
    {
        TwistHistoryEntry oldest = TwistHistoryEntry.Empty;
        for (; count > 0 && HasHistory; count--)
            oldest = Pop();
        return oldest;
    }

    public void Clear() => _entries.Clear();
}
