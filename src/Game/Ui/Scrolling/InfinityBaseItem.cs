// A row of a long list, and whoever fills it with the data that it stands for.
namespace Orvel.Ui.Scrolling;

public interface IInfinityScrollReloader
{
    /// <summary>Fills a row with the data of an index. The same row comes again for other indices.</summary>
    void Reload(int index, InfinityBaseItem baseItem, InfinityScrollView infinity);
}

public class InfinityBaseItem : Component
{
    /// <summary>The list that bound it last.</summary>
    public InfinityScrollView? InfinityScrollView { get; private set; }

    public int Index { get; private set; } = int.MinValue;

    public virtual void Reload(InfinityScrollView infinity, int idx) => (InfinityScrollView, Index) = (infinity, idx);
}
