// A long list in which one row never leaves: a copy of it stands at the edge beyond which the real one lies.
namespace Orvel.Ui.Scrolling;

public sealed class StickyInfinityScrollView : InfinityScrollView
{
    // Rounding must not pin a row that stands exactly at the edge.
    private const float Tolerance = 0.5f;

    private float _topOffset, _bottomOffset;
    private int _userDataIndex = -1;
    private bool _ascendingIndexTopToBottom = true;
    private SceneObject? _visibleUserRow;

    /// <summary>The copies are placed and filled by the screen; the list only shows and hides them.</summary>
    public SceneObject? PinnedTopRow { get; init; }

    /// <inheritdoc cref="PinnedTopRow"/>
    public SceneObject? PinnedBottomRow { get; init; }

    /// <summary>Looks in every frame where the row is; otherwise only when the list is scrolled.</summary>
    public bool UsePolling { get; init; } = true;

    /// <param name="userDataIndex">Below 0 nothing is pinned.</param>
    /// <param name="topOffset">A row that lies wholly within so much of the upper edge is pinned; a row's height unless it is given.</param>
    /// <param name="bottomOffset">The same below; the upper one unless it is given.</param>
    public void Setup(int userDataIndex, int itemCount, bool ascendingIndexTopToBottom, float? topOffset = null, float? bottomOffset = null, bool isRestartScroll = true, float itemSize = -1)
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

    /// <summary>The row that stands for the player's entry now.</summary>
    public void SetVisibleUserRow(SceneObject? row)
    {
        _visibleUserRow = row;
        if (!UsePolling)
            UpdatePinState();
    }

    public void UpdatePinState()
    {
        (bool top, bool bottom) = FindUser();
        UpdatePinState(top, bottom);
    }

    public void UpdatePinState(bool top, bool bottom)
    {
        SetTopVisible(top);
        SetBottomVisible(bottom && !top);
    }

    /// <summary>At most one copy is seen at a time.</summary>
    public void SetTopVisible(bool visible)
    {
        if (visible)
            SetBottomVisible(false);
        PinnedTopRow?.Active = visible;
    }

    /// <inheritdoc cref="SetTopVisible"/>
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

    private (bool IsAbove, bool IsBelow) FindUser()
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

/// <summary>A row that tells its list when it stands for the one that is kept in sight.</summary>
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
