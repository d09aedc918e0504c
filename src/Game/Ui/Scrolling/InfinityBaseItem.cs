// A reusable row of a long scrolling list, and the interface that fills it with data.
namespace Orvel.Ui.Scrolling;

public interface IInfinityScrollReloader
{
    /// <summary>Fills a reused row with the data at an index.</summary>
    void Reload(int index, InfinityBaseItem baseItem, InfinityScrollView infinity);
}

public class InfinityBaseItem : Component
{
    /// <summary>The list that last filled this row.</summary>
    public InfinityScrollView? InfinityScrollView { get; private set; }

    public int Index { get; private set; } = int.MinValue;

    public virtual void Reload(InfinityScrollView infinity, int idx)
    {
        InfinityScrollView = infinity;
        Index = idx;
    }
}
