// Selectors with one pooled item for each option.
using Orvel.Ui.Pooling;

namespace Orvel.Ui.Selection;

public abstract class BasePoolSelector<T> : BaseSelector where T : BaseSelectionItem
{
    private readonly List<T> _items = [];

    public Func<SceneObject> SelectionItemTemplate { get; set; } = null!;

    /// <summary>Its layout places the items.</summary>
    public SceneObject ItemContainer { get; set; } = null!;

    /// <summary>The items stand in their places as soon as they are set up, not only at the end of the frame.</summary>
    public bool ForceLayoutRect { get; init; } = true;

    public ObjectPool<T> Pool => field ??= new ObjectPool<T>(SelectionItemTemplate, ItemContainer, 3, 50);

    /// <summary>In the order of the options.</summary>
    public IReadOnlyList<T> Items => _items;

    // Every choice sets the selector up again. As many items as before stay where they are: one of them is being pressed.
    public override void Setup(int itemCount, IReadOnlyList<string> descriptions, int selectedIndex, int lastUnlockedIndex)
    {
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

/// <summary>Options that share a well, side by side or below each other; a golden piece slides under the chosen one.</summary>
public class ButtonGroupSelector<T> : BasePoolSelector<T> where T : BaseSelectionItem
{
    private float? _letterSize;

    protected SlidingPiece Track { get; private set; } = null!;

    /// <summary>Puts the piece and the place of the items into a well.</summary>
    public SceneObject Fill(SceneObject well, Func<SceneObject> item, bool isVertical = false)
    {
        const float Edge = SlidingPiece.Edge;
        SceneObject track = SlidingPiece.Build(isVertical).Out(out SlidingPiece piece);
        (Track, SelectionItemTemplate) = (piece, item);
        ItemContainer = new SceneObject("Options") { Components = { new LinearLayout { Vertical = isVertical, Fill = true, Stretch = true } } };
        return well.With(track, isVertical ? ItemContainer.Stretch(Edge, Edge - 3, Edge, Edge + 3) : ItemContainer.Stretch(Edge, -2, Edge, 2));
    }

    public override void Setup(int itemCount, IReadOnlyList<string> descriptions, int selectedIndex, int lastUnlockedIndex)
    {
        base.Setup(itemCount, descriptions, selectedIndex, lastUnlockedIndex);
        EvenLetters([.. Items.SelectMany(static item => item.DescriptionTexts.Take(1))]);
    }

    protected override void UpdateSelection(int index)
    {
        base.UpdateSelection(index);
        Track.MoveUnder(index, ItemCount);
    }

    // The longest name decides for all: letters of several sizes in a row look like an accident.
    private void EvenLetters(List<Label> names)
    {
        if (names.Count == 0)
            return;
        float size = _letterSize ??= names[0].Size;
        names.ForEach(name => name.Size = size);
        float fit = names.Min(static name => name.Object.Width > 0 ? name.Object.Width / Math.Max(1, name.PreferredSize.X) : 1);
        if (fit < 1)
            names.ForEach(name => name.Size = MathF.Floor(size * fit));
    }
}
