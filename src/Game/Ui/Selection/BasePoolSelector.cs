// Base of selectors that show one item for each option, taken from an object pool.
using Orvel.Ui.Pooling;

namespace Orvel.Ui.Selection;

public abstract class BasePoolSelector<T> : BaseSelector where T : BaseSelectionItem
{
    private readonly List<T> _items = [];

    public Func<SceneObject> SelectionItemTemplate { get; set; } = null!;

    /// <summary>Parent of the items, with a layout component that positions them.</summary>
    public SceneObject ItemContainer { get; set; } = null!;

    /// <summary>Positions new items immediately instead of at the end of the frame.</summary>
    public bool ForceLayoutRect { get; init; } = true;

    public ObjectPool<T> Pool => field ??= new ObjectPool<T>(SelectionItemTemplate, ItemContainer, 3, 50);

    public IReadOnlyList<T> Items => _items;

    public override void Setup(int itemCount, IReadOnlyList<string> descriptions, int selectedIndex, int lastUnlockedIndex)
    {
        // Replace the items only if their number changes, so that a press on one isn't cancelled.
        if (itemCount != _items.Count)
        {
            Pool.ResetPool();
            _items.Clear();
            _items.AddRange(Pool.GetObjects(itemCount, concrete: false)!);
        }
        base.Setup(itemCount, descriptions, selectedIndex, lastUnlockedIndex);
        for (int i = 0; i < _items.Count; i++)
            SetItem(_items[i], i, selectedIndex);
        Select(selectedIndex);
        if (ForceLayoutRect)
            ItemContainer.Get<Engine.Interface.Layout>()?.Rebuild();
    }

    protected virtual T SetItem(T item, int index, int selectedIndex)
    {
        item.Index = index;
        item.Description = DescriptionOf(index);
        item.Deselect();
        return item;
    }
}

/// <summary>Options in a row or column, with a golden highlight that slides under the selected one.</summary>
public class ButtonGroupSelector<T> : BasePoolSelector<T> where T : BaseSelectionItem
{
    private float? _fullTextSize;

    protected SlidingPiece Highlight { get; private set; } = null!;

    /// <summary>Lays out the options on a background, with a highlight for the selected one.</summary>
    public SceneObject Fill(SceneObject background, Func<SceneObject> item, bool isVertical = false)
    {
        const float Padding = SlidingPiece.Padding;
        SceneObject track = SlidingPiece.Build(isVertical).Out(out SlidingPiece highlight);
        Highlight = highlight;
        SelectionItemTemplate = item;
        ItemContainer = new SceneObject("Options") { Components = { new LinearLayout { Vertical = isVertical, Fill = true, Stretch = true } } };
        if (isVertical)
            ItemContainer.Stretch(Padding, Padding - 3, Padding, Padding + 3);
        else
            ItemContainer.Stretch(Padding, -2, Padding, 2);
        return background.With(track, ItemContainer);
    }

    public override void Setup(int itemCount, IReadOnlyList<string> descriptions, int selectedIndex, int lastUnlockedIndex)
    {
        base.Setup(itemCount, descriptions, selectedIndex, lastUnlockedIndex);
        UseSameTextSize([.. Items.SelectMany(static item => item.DescriptionTexts.Take(1))]);
    }

    protected override void UpdateSelection(int index)
    {
        base.UpdateSelection(index);
        Highlight.MoveUnder(index, ItemCount);
    }

    // Shrinks all names as much as the longest one needs, so that they match.
    private void UseSameTextSize(List<Label> names)
    {
        if (names.Count == 0)
            return;
        float size = _fullTextSize ??= names[0].Size;
        names.ForEach(name => name.Size = size);
        float fit = names.Min(static name => name.Object.Width > 0 ? name.Object.Width / Math.Max(1, name.PreferredSize.X) : 1);
        if (fit < 1)
            names.ForEach(name => name.Size = MathF.Floor(size * fit));
    }
}
