// A scrolling list of any length that reuses the rows that leave the view.
using Orvel.Ui.Layout;

namespace Orvel.Ui.Scrolling;

public enum InfinityType { Vertical, Horizontal }

public enum VerticalType { TopToBottom, BottomToTop }

public enum HorizontalType { LeftToRight, RigthToLeft }

/// <summary>Whether rows keep their own position perpendicular to the scroll direction, or the list overrides it.</summary>
public enum DetemineLocationType { BaseOnObjectCreate, OverrideLocation }

/// <summary>Whether a grid fills one row after another, or spreads the cells evenly over all rows.</summary>
public enum ItemOrderType { FIRST_ROW_FIRST, SPLIT_EVENLY }

/// <example><c>new InfinityScrollView { Template = Row, InfinityScrollReloader = this }.Build(900, 1200)</c>, then <c>Setup(count)</c>.</example>
public class InfinityScrollView : Component
{
    // Rows are reused while scrolling: with 10 rows, row 3 shows entry 3, then 13.
    private readonly List<SceneObject> _rows = [];
    private readonly List<int> _shownIndices = [];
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

    /// <summary>True makes the rows as wide as the list, or as high if it scrolls horizontally.</summary>
    public bool IsSameContentSize { get; init; }

    /// <summary>Headings between the rows, sorted by the index of the row that follows.</summary>
    public IReadOnlyList<(int Index, SceneObject Object)> InsertedObjects { get; init; } = [];

    public ScrollView ScrollRect { get; init; } = new();
    public SceneObject Content { get; } = new("Content");
    public int TotalNumberItem { get; private set; }

    /// <summary>Distance from the start of one row to the start of the next.</summary>
    public float ItemSize { get; private set; } = 100;

    public int ItemPerRow { get; private set; }

    private bool IsVertical => Type == InfinityType.Vertical;

    private Vector2 Direction => IsVertical
        ? new Vector2(0, VerticalType == VerticalType.TopToBottom ? -1 : 1)
        : new Vector2(HorizontalType == HorizontalType.LeftToRight ? 1 : -1, 0);

    // Centre of the edge where the list starts, as an anchor (0 to 1).
    private Vector2 StartEdge => new Vector2(0.5f) - Direction / 2;

    private float Offset => -Vector2.Dot(Content.Position, Direction);

    /// <summary>Builds the list's object: a viewport of this size, with the scrolling content in it.</summary>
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
        return new SceneObject("List")
        {
            Size = new Vector2(width, height),
            Clip = true,
            CatchesInput = true,
            Components = { ScrollRect, this },
            Children = { Content },
        };
    }

    /// <summary>Sets the number of rows and refills them all.</summary>
    /// <param name="itemSize">Length of a row in the scroll direction; 0 or less keeps the length of <see cref="Template"/>.</param>
    public void Setup(int numberItem, bool isRestartScroll = true, float itemSize = -1)
    {
        TotalNumberItem = Math.Max(numberItem, 0);
        _customSize = itemSize;
        if (isRestartScroll)
        {
            StopScrolling();
            Content.Position = Vector2.Zero;
        }
        Setup();
    }

    /// <summary>Sets up a grid of <see cref="InfinityScrollGridItem{T}"/> rows, with as many columns as fit.</summary>
    public void Setup(ItemOrderType orderType, int numberItem, float cellWidth, bool isRestartScroll = true, float itemSize = -1, int minRowCount = -1)
    {
        ItemPerRow = Math.Max(1, (int)(Content.Width / cellWidth));
        int rows = Math.Max(minRowCount, (int)Math.Ceiling(numberItem / (double)ItemPerRow));
        if (orderType == ItemOrderType.SPLIT_EVENLY && numberItem > 0)
            ItemPerRow = (int)Math.Ceiling(numberItem / (double)rows);
        Setup(rows, isRestartScroll, itemSize);
    }

    /// <summary>Recalculates the layout and refills all rows.</summary>
    public void Setup()
    {
        if (_rows.Count == 0)
            AddRow();
        ItemSize = Math.Max(1, Spacing + (_customSize > 0 ? _customSize : LengthOf(_rows[0])));
        float length = ExtraContentLength + (int)(ItemSize * (TotalNumberItem + InsertedObjects.Count));
        Content.Size = Vector2.Abs(Direction) * length;
        // If the list has become shorter, scroll back to its new end.
        Content.Position = -Direction * Math.Clamp(Offset, 0, Math.Max(0, length - LengthOf(ScrollRect.Viewport)));
        foreach ((int insertedBefore, (int index, SceneObject insertedObject)) in InsertedObjects.Index())
        {
            AddToContent(insertedObject).Active = true;
            Place(insertedObject, Math.Min(index, TotalNumberItem) + insertedBefore);
        }
        InternalReload();
    }

    /// <summary>Refills all rows after their data has changed.</summary>
    public void InternalReload() => FixFastReload(GetIndexRejectSkip(GetCurrentIndex()), forceRefresh: true);

    /// <summary>Updates the rows after scrolling, to show entries from this index on; false if nothing changed.</summary>
    /// <param name="forceRefresh">Refills all rows, even those that already show the right entry.</param>
    public bool FixFastReload(int index, bool forceRefresh)
    {
        forceRefresh |= AddMissingRows();
        int first = Math.Clamp(index, 0, Math.Max(0, TotalNumberItem - _rows.Count));
        if (first == _first && !forceRefresh)
            return false;
        _first = first;
        for (int i = first; i < first + _rows.Count; i++)
        {
            int row = i % _rows.Count;
            if (_shownIndices[row] == i && !forceRefresh)
                continue;
            _shownIndices[row] = i;
            if (i < TotalNumberItem)
                Reload(_rows[row], i);
            else
                _rows[row].Active = false;
        }
        return true;
    }

    public bool ValidateIndex(int index) => index >= 0 && index < TotalNumberItem;

    /// <summary>The row object that currently shows the entry with this index, or null if none does.</summary>
    public SceneObject? GetItem(int index) =>
        ValidateIndex(index) && _shownIndices[index % _rows.Count] == index ? _rows[index % _rows.Count] : null;

    /// <summary>Indices of the rows that are at least partly in view, in ascending order.</summary>
    public List<int> GetVisibleIndices() =>
        [.. _shownIndices.Where(index => ValidateIndex(index) && IsSeen(GetLocaltionWithSkip(index))).Order()];

    public float GetContentSize() => Content.Height;

    /// <summary>List position of the first visible object, counting both rows and headings.</summary>
    public int GetCurrentIndex() => Math.Clamp((int)(Offset / ItemSize), 0, Math.Max(0, TotalNumberItem + InsertedObjects.Count - 1));

    /// <summary>Converts a row's index to its position in the list, by adding the number of headings before it.</summary>
    public int GetLocaltionWithSkip(int index)
    {
        int insertedBefore = 0;
        while (insertedBefore < InsertedObjects.Count && InsertedObjects[insertedBefore].Index <= index)
            insertedBefore++;
        return index + insertedBefore;
    }

    /// <summary>Coordinates at which a row appears in the scrolling content.</summary>
    /// <param name="slot">Number of rows and headings before it.</param>
    /// <param name="across">Coordinates, of which only the one perpendicular to the scroll direction is used.</param>
    public Vector2 GetLocationAppear(int slot, Vector2 across) => across * (Vector2.One - Vector2.Abs(Direction)) + Direction * ItemSize * slot;

    /// <summary>Row index at a list position that also counts headings; for a heading, the next row's.</summary>
    public int GetIndexRejectSkip(int slot)
    {
        int insertedBefore = 0;
        while (insertedBefore < InsertedObjects.Count && InsertedObjects[insertedBefore].Index + insertedBefore < slot)
            insertedBefore++;
        return slot - insertedBefore;
    }

    /// <summary>Scroll position that brings a row into view.</summary>
    public Vector2 GetNormalizedPositionForIndex(int index)
    {
        float share = TotalNumberItem > 1 ? index / (TotalNumberItem - 1f) : 0;
        Vector2 target = StartEdge + Direction * share;
        Vector2 current = ScrollRect.NormalizedPosition;
        return IsVertical ? current with { Y = target.Y } : current with { X = target.X };
    }

    public void RestartScroll() => SetScroll(0);

    public void SetScroll(int index)
    {
        if (!ValidateIndex(index))
            return;
        StopScrolling();
        ScrollRect.NormalizedPosition = GetNormalizedPositionForIndex(index);
    }

    /// <summary>Scrolls smoothly to the row, and stops if the player drags the list.</summary>
    public void SetScrollAnimated(int index, float duration = 0.5f)
    {
        if (!ValidateIndex(index))
            return;
        StopScrolling();
        _scrolling = Tween.Value(ScrollRect.NormalizedPosition, GetNormalizedPositionForIndex(index), Math.Max(0, duration), position =>
        {
            if (ScrollRect.IsDragging)
                _scrolling?.Kill();
            else
                ScrollRect.NormalizedPosition = position;
        }).Ease(Ease.InOutCubic).For(this);
    }

    protected virtual void OnScrollChange(Vector2 position)
    {
        if (_rows.Count > 0)
            FixFastReload(GetIndexRejectSkip(GetCurrentIndex()), forceRefresh: false);
    }

    protected virtual void Reload(SceneObject view, int indexReload)
    {
        view.Name = $"item_{indexReload}";
        view.Active = true;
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

    private float LengthOf(SceneObject item) => IsVertical ? item.Height : item.Width;

    private bool IsSeen(int slot) => ItemSize * (slot + 1) - Spacing > Offset && ItemSize * slot < Offset + LengthOf(ScrollRect.Viewport);

    // Adds rows if the window has become larger, because it then shows more of them.
    private bool AddMissingRows()
    {
        int previousCount = _rows.Count;
        while (_rows.Count < MathF.Ceiling(LengthOf(ScrollRect.Viewport) / ItemSize) + 2)
            AddRow();
        return _rows.Count > previousCount;
    }

    private void AddRow()
    {
        SceneObject row = Template();
        row.Active = false;
        _rows.Add(AddToContent(row));
        _shownIndices.Add(-1);
    }

    private SceneObject AddToContent(SceneObject row)
    {
        row.SetPivotAndAnchors(StartEdge);
        if (IsSameContentSize)
        {
            row.AnchorMin = Content.AnchorMin;
            row.AnchorMax = Content.AnchorMax;
            row.Size *= Vector2.Abs(Direction);
        }
        return Content.Add(row);
    }

    private void Place(SceneObject row, int slot)
    {
        Vector2 across = LocationType == DetemineLocationType.OverrideLocation ? new Vector2(OverrideX, OverrideY) : row.Position;
        row.Position = GetLocationAppear(slot, across);
    }
}
