// A list of any length made of few rows: a row that leaves the view at one end comes back at the other for another index.
using Orvel.Ui.Layout;

namespace Orvel.Ui.Scrolling;

public enum InfinityType { Vertical, Horizontal }

public enum VerticalType { TopToBottom, BottomToTop }

public enum HorizontalType { LeftToRight, RigthToLeft }

/// <summary>Across the list a row stands where it was built, or where the list says.</summary>
public enum DetemineLocationType { BaseOnObjectCreate, OverrideLocation }

/// <summary>The rows of a grid are filled one after the other, or all about equally.</summary>
public enum ItemOrderType { FIRST_ROW_FIRST, SPLIT_EVENLY }

/// <example><c>new InfinityScrollView { Template = Row, InfinityScrollReloader = this }.Build(900, 1200)</c>, then <c>Setup(count)</c>.</example>
public class InfinityScrollView : Component
{
    // A ring: index i is always shown by the row at i modulo their number, so a step of the list binds one row anew.
    private readonly List<SceneObject> _rows = [];
    private readonly List<int> _bound = [];
    private float _customSize;
    private int _first = -1;
    private Tween? _scrolling;

    public required Func<SceneObject> Template { get; init; }
    public IInfinityScrollReloader? InfinityScrollReloader { get; set; }
    public InfinityType Type { get; init; }
    public VerticalType VerticalType { get; init; }
    public HorizontalType HorizontalType { get; init; }
    public DetemineLocationType LocationType { get; init; } = DetemineLocationType.OverrideLocation;
    public float OverrideX { get; init; }
    public float OverrideY { get; init; }
    public float ExtraContentLength { get; init; }
    public float Spacing { get; init; } = 5;

    /// <summary>Rows are as wide as a vertical list, as high as a horizontal one.</summary>
    public bool IsSameContentSize { get; init; }

    /// <summary>Objects that are not reused, such as headings: each takes a slot before its index. In ascending order.</summary>
    public IReadOnlyList<(int Index, SceneObject Object)> FixedObjects { get; init; } = [];

    public ScrollView ScrollRect { get; init; } = new();
    public SceneObject Content { get; } = new("Content");
    public int TotalNumberItem { get; private set; }

    /// <summary>From the start of one row to the start of the next.</summary>
    public float ItemSize { get; private set; } = 100;

    /// <summary>The cells in each row of a grid.</summary>
    public int ItemPerRow { get; private set; }

    private bool IsVertical => Type == InfinityType.Vertical;

    private Vector2 Direction => IsVertical
        ? new Vector2(0, VerticalType == VerticalType.TopToBottom ? -1 : 1)
        : new Vector2(HorizontalType == HorizontalType.LeftToRight ? 1 : -1, 0);

    // The middle of the edge at which the list begins.
    private Vector2 StartEdge => new Vector2(0.5f) - Direction / 2;

    private float Offset => -Vector2.Dot(Content.Position, Direction);

    /// <summary>The object of the list: the view of this size with the content in it.</summary>
    public SceneObject Build(float width, float height)
    {
        Vector2 across = IsVertical ? new Vector2(0.5f, 0) : new Vector2(0, 0.5f);
        Content.AnchorMin = StartEdge - across;
        Content.AnchorMax = StartEdge + across;
        Content.Pivot = StartEdge;
        ScrollRect.Content = Content;
        ScrollRect.Vertical = IsVertical;
        ScrollRect.Horizontal = !IsVertical;
        ScrollRect.ValueChanged += OnScrollChange;
        return new SceneObject("List") { Size = new Vector2(width, height), Clip = true, CatchesInput = true, Components = { ScrollRect, this }, Children = { Content } };
    }

    /// <summary>Shows so many rows, all filled anew. A size above 0 counts in place of the template's.</summary>
    public void Setup(int numberItem, bool isRestartScroll = true, float itemSize = -1)
    {
        (TotalNumberItem, _customSize) = (Math.Max(numberItem, 0), itemSize);
        if (isRestartScroll)
        {
            StopScrolling();
            Content.Position = Vector2.Zero;
        }
        Setup();
    }

    /// <summary>Shows so many cells in rows of as many as fit; the rows are <see cref="InfinityScrollGridItem{T}"/>s.</summary>
    public void Setup(ItemOrderType orderType, int numberItem, float cellWidth, bool isRestartScroll = true, float itemSize = -1, int minRowCount = -1)
    {
        ItemPerRow = Math.Max(1, (int)(Content.Width / cellWidth));
        int rows = Math.Max(minRowCount, (int)Math.Ceiling(numberItem / (double)ItemPerRow));
        if (orderType == ItemOrderType.SPLIT_EVENLY && numberItem > 0)
            ItemPerRow = (int)Math.Ceiling(numberItem / (double)rows);
        Setup(rows, isRestartScroll, itemSize);
    }

    /// <summary>Measures and lays out everything again.</summary>
    public void Setup()
    {
        if (_rows.Count == 0)
            AddRow();
        ItemSize = Math.Max(1, Spacing + (_customSize > 0 ? _customSize : LengthOf(_rows[0])));
        float length = ExtraContentLength + (int)(ItemSize * (TotalNumberItem + FixedObjects.Count));
        Content.Size = Vector2.Abs(Direction) * length;
        // A list that has become shorter doesn't stay scrolled beyond its end.
        Content.Position = -Direction * Math.Clamp(Offset, 0, Math.Max(0, length - LengthOf(ScrollRect.Viewport)));
        foreach ((int before, (int index, SceneObject one)) in FixedObjects.Index())
        {
            Adopt(one).Active = true;
            Place(one, Math.Min(index, TotalNumberItem) + before);
        }
        InternalReload();
    }

    /// <summary>Fills all rows anew, after their data has changed.</summary>
    public void InternalReload() => FixFastReload(GetIndexRejectSkip(GetCurrentIndex()), true);

    /// <summary>Lets the rows stand for the indices from this one on. True when any was bound anew; by force all are.</summary>
    public bool FixFastReload(int index, bool forceRefresh)
    {
        forceRefresh |= AddMissingRows();
        int first = Math.Clamp(index, 0, Math.Max(0, TotalNumberItem - _rows.Count));
        if (first == _first && !forceRefresh)
            return false;
        _first = first;
        for (int i = first; i < first + _rows.Count; i++)
        {
            int at = i % _rows.Count;
            if (_bound[at] == i && !forceRefresh)
                continue;
            _bound[at] = i;
            if (i < TotalNumberItem)
                Reload(_rows[at], i);
            else
                _rows[at].Active = false;
        }
        return true;
    }

    public bool ValidateIndex(int index) => index >= 0 && index < TotalNumberItem;

    /// <summary>The row that stands for an index now, or null.</summary>
    public SceneObject? GetItem(int index) => ValidateIndex(index) && _bound[index % _rows.Count] == index ? _rows[index % _rows.Count] : null;

    /// <summary>The indices of the rows of which something is seen, ascending.</summary>
    public List<int> GetVisibleIndices() => [.. _bound.Where(index => ValidateIndex(index) && IsSeen(GetLocaltionWithSkip(index))).Order()];

    public float GetContentSize() => Content.Height;

    /// <summary>The first slot that is seen.</summary>
    public int GetCurrentIndex() => Math.Clamp((int)(Offset / ItemSize), 0, Math.Max(0, TotalNumberItem + FixedObjects.Count - 1));

    /// <summary>The slot of an index: the fixed objects before it have theirs.</summary>
    public int GetLocaltionWithSkip(int index)
    {
        int before = 0;
        while (before < FixedObjects.Count && FixedObjects[before].Index <= index)
            before++;
        return index + before;
    }

    /// <summary>Where a row stands in the content when it fills a slot. Across the list it is where the given point says.</summary>
    public Vector2 GetLocationAppear(int slot, Vector2 across) => across * (Vector2.One - Vector2.Abs(Direction)) + Direction * ItemSize * slot;

    /// <summary>The index in a slot, or the one behind the fixed object in it.</summary>
    public int GetIndexRejectSkip(int slot)
    {
        int before = 0;
        while (before < FixedObjects.Count && FixedObjects[before].Index + before < slot)
            before++;
        return slot - before;
    }

    /// <summary>The first index is seen at the list's start, the last at its end, the others evenly in between.</summary>
    public Vector2 GetNormalizedPositionForIndex(int index)
    {
        float share = TotalNumberItem > 1 ? index / (TotalNumberItem - 1f) : 0;
        Vector2 at = StartEdge + Direction * share, now = ScrollRect.NormalizedPosition;
        return IsVertical ? now with { Y = at.Y } : now with { X = at.X };
    }

    public void RestartScroll() => SetScroll(0);

    public void SetScroll(int index)
    {
        if (!ValidateIndex(index))
            return;
        StopScrolling();
        ScrollRect.NormalizedPosition = GetNormalizedPositionForIndex(index);
    }

    /// <summary>Glides to an index, unless the player takes hold of the list.</summary>
    public void SetScrollAnimated(int index, float duration = 0.5f)
    {
        if (!ValidateIndex(index))
            return;
        StopScrolling();
        _scrolling = Tween.Value(ScrollRect.NormalizedPosition, GetNormalizedPositionForIndex(index), Math.Max(0, duration), at =>
        {
            if (ScrollRect.IsDragging)
                _scrolling?.Kill();
            else
                ScrollRect.NormalizedPosition = at;
        }).Ease(Ease.InOutCubic).For(this);
    }

    protected virtual void OnScrollChange(Vector2 position)
    {
        if (_rows.Count > 0)
            FixFastReload(GetIndexRejectSkip(GetCurrentIndex()), false);
    }

    protected virtual void Reload(SceneObject view, int indexReload)
    {
        (view.Name, view.Active) = ($"item_{indexReload}", true);
        Place(view, GetLocaltionWithSkip(indexReload));
        if (view.Get<InfinityBaseItem>() is not { } item)
            return;
        item.Reload(this, indexReload);
        InfinityScrollReloader?.Reload(indexReload, item, this);
    }

    private void StopScrolling()
    {
        _scrolling?.Kill();
        ScrollRect.StopMovement();
    }

    private float LengthOf(SceneObject one) => IsVertical ? one.Height : one.Width;

    private bool IsSeen(int slot) => ItemSize * (slot + 1) - Spacing > Offset && ItemSize * slot < Offset + LengthOf(ScrollRect.Viewport);

    // Also when the window has grown.
    private bool AddMissingRows()
    {
        int had = _rows.Count;
        while (_rows.Count < MathF.Ceiling(LengthOf(ScrollRect.Viewport) / ItemSize) + 2)
            AddRow();
        return _rows.Count > had;
    }

    private void AddRow()
    {
        SceneObject row = Template();
        row.Active = false;
        _rows.Add(Adopt(row));
        _bound.Add(-1);
    }

    private SceneObject Adopt(SceneObject row)
    {
        row.SetPivotAndAnchors(StartEdge);
        if (IsSameContentSize)
            (row.AnchorMin, row.AnchorMax, row.Size) = (Content.AnchorMin, Content.AnchorMax, row.Size * Vector2.Abs(Direction));
        return Content.Add(row);
    }

    private void Place(SceneObject row, int slot) =>
        row.Position = GetLocationAppear(slot, LocationType == DetemineLocationType.OverrideLocation ? new Vector2(OverrideX, OverrideY) : row.Position);
}
