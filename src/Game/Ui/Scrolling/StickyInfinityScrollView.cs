// A long list that keeps one row in view, e.g. the player's own: when it's scrolled out, a copy is shown at that edge.
namespace Orvel.Ui.Scrolling;

public sealed class StickyInfinityScrollView : InfinityScrollView
{
    // Without this tolerance, a row exactly at the edge could be pinned because of rounding errors.
    private const float Tolerance = 0.5f;

    private float _topOffset, _bottomOffset;
    private int _userDataIndex = -1;
    private bool _ascendingIndexTopToBottom = true;
    private SceneObject? _visibleUserRow;

    /// <summary>A copy of the row at the top edge. The screen places and fills it; the list only shows and hides it.</summary>
    public SceneObject? PinnedTopRow { get; init; }

    /// <summary>A copy of the row at the bottom edge, like <see cref="PinnedTopRow"/>.</summary>
    public SceneObject? PinnedBottomRow { get; init; }

    /// <summary>Checks the row's position every frame, not only when the list is scrolled.</summary>
    public bool UsePolling { get; init; } = true;

    /// <param name="userDataIndex">Index of the row to keep in view. Below 0, there is none.</param>
    /// <param name="topOffset">The copy appears when the whole row is within this distance of the top edge. Default: the row's height.</param>
    /// <param name="bottomOffset">The same distance for the bottom edge. Default: <paramref name="topOffset"/>.</param>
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

    /// <summary>Sets the row that currently shows the player's entry, or null if none does.</summary>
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

    /// <summary>Shows or hides the upper copy. Showing it hides the lower one.</summary>
    public void SetTopVisible(bool visible)
    {
        if (visible)
            SetBottomVisible(false);
        PinnedTopRow?.Active = visible;
    }

    /// <summary>Shows or hides the lower copy. Showing it hides the upper one.</summary>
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

/// <summary>A list row that reports when it shows the entry that is kept in view.</summary>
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
