// A list that keeps the player's own row in sight, pinned to an edge.
namespace Orvel.Ui.Scrolling;

public sealed class StickyInfinityScrollView : InfinityScrollView
{
    // Rounding errors up to this many units don't count as the player's row being out of view.
    private const float Tolerance = 0.5f;

    private float _topOffset, _bottomOffset;
    private int _userDataIndex = -1;
    private bool _ascendingIndexTopToBottom = true;
    private SceneObject? _visibleUserRow;

    /// <summary>Copy of the player's row, shown while the row is above the view.</summary>
    public SceneObject? PinnedTopRow { get; init; }

    /// <summary>Copy of the player's row, shown while the row is below the view.</summary>
    public SceneObject? PinnedBottomRow { get; init; }

    /// <summary>Checks in every frame, not only after scrolling, whether the player's row is out of view.</summary>
    public bool UsePolling { get; init; } = true;

    /// <param name="userDataIndex">Index of the player's row; negative if the player isn't in the list.</param>
    /// <param name="topOffset">Pins the player's row to the top while less of its height than this is visible.</param>
    /// <param name="bottomOffset">The same for the bottom edge. Default: <paramref name="topOffset"/>.</param>
    public void Setup(
        int userDataIndex, int itemCount, bool ascendingIndexTopToBottom,
        float? topOffset = null, float? bottomOffset = null, bool isRestartScroll = true, float itemSize = -1)
    {
        _userDataIndex = userDataIndex;
        _ascendingIndexTopToBottom = ascendingIndexTopToBottom;
        _visibleUserRow = null;
        Setup(itemCount, isRestartScroll, itemSize);
        _topOffset = topOffset ?? ItemSize - Spacing;
        _bottomOffset = bottomOffset ?? _topOffset;
        UpdatePinState();
    }

    public void NotifyItemBound(int dataIndex, SceneObject itemRect)
    {
        if (dataIndex == _userDataIndex)
            SetVisibleUserRow(itemRect);
    }

    public void NotifyItemUnbound(int dataIndex, SceneObject itemRect)
    {
        if (dataIndex == _userDataIndex && _visibleUserRow == itemRect)
            SetVisibleUserRow(null);
    }

    /// <summary>Sets the player's own row; while it's out of view or null, the list pins a copy.</summary>
    public void SetVisibleUserRow(SceneObject? row)
    {
        _visibleUserRow = row;
        if (!UsePolling)
            UpdatePinState();
    }

    public void UpdatePinState()
    {
        (bool top, bool bottom) = FindUserRow();
        UpdatePinState(top, bottom);
    }

    public void UpdatePinState(bool top, bool bottom)
    {
        SetTopVisible(top);
        SetBottomVisible(bottom && !top);
    }

    public void SetTopVisible(bool visible)
    {
        if (visible)
            SetBottomVisible(false);
        PinnedTopRow?.Active = visible;
    }

    public void SetBottomVisible(bool visible)
    {
        if (visible)
            SetTopVisible(false);
        PinnedBottomRow?.Active = visible;
    }

    protected override void OnActivated() => UpdatePinState();

    protected override void OnLateUpdate()
    {
        if (UsePolling)
            UpdatePinState();
    }

    protected override void OnScrollChange(Vector2 position)
    {
        base.OnScrollChange(position);
        if (!UsePolling)
            UpdatePinState();
    }

    private (bool IsAbove, bool IsBelow) FindUserRow()
    {
        if (!ValidateIndex(_userDataIndex))
            return (false, false);
        if (_visibleUserRow is not { } row)
        {
            bool isAbove = _userDataIndex < GetCurrentIndex() == _ascendingIndexTopToBottom;
            return (isAbove, !isAbove);
        }
        SceneObject view = ScrollRect.Viewport;
        float low = view.ToLocal(row.ToWorld(row.Rect.Min)).Y;
        return (low > view.Rect.Top - _topOffset + Tolerance, low + row.Height < view.Rect.Y + _bottomOffset - Tolerance);
    }
}

/// <summary>A row that tells its list which entry it shows, so that the player's stays in sight.</summary>
public class StickyInfinityBaseItem : InfinityBaseItem
{
    private int _boundIndex = -1;

    private StickyInfinityScrollView? StickyRow => InfinityScrollView as StickyInfinityScrollView;

    public void Bind(int dataIndex)
    {
        Unbind();
        _boundIndex = dataIndex;
        StickyRow?.NotifyItemBound(dataIndex, Object);
    }

    public void Unbind()
    {
        if (_boundIndex >= 0)
            StickyRow?.NotifyItemUnbound(_boundIndex, Object);
        _boundIndex = -1;
    }
}
