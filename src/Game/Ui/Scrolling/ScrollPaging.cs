// A scroll view that always stops on a page.
namespace Orvel.Ui.Scrolling;

public delegate void PageChangedDelegate(int currentPage, int totalPage);

/// <summary>The pages must be evenly spaced, with the first at the left or bottom.</summary>
public sealed class ScrollPaging : ScrollView
{
    /// <summary>Minimum length of a swipe that turns the page, as a fraction of the canvas.</summary>
    private const float SwipeShare = 0.25f;

    private Vector2? _lastContentSize;
    private Tween? _move;
    private float _notches, _dragStart;

    public ScrollPaging()
    {
        Horizontal = true;
        Vertical = false;
        Inertia = false;
    }

    public event PageChangedDelegate? OnPageChanged;

    public float MoveDuration { get; init; } = 0.5f;

    /// <summary>-1 until the first page is shown.</summary>
    public int CurrentPageIndex { get; private set; } = -1;

    public int PageCount { get; private set; }

    private float ScrollPosition
    {
        get => Vertical ? VerticalPosition : HorizontalPosition;
        set
        {
            if (Vertical)
                VerticalPosition = value;
            else
                HorizontalPosition = value;
        }
    }

    public void Setup(IReadOnlyCollection<SceneObject> pages)
    {
        PageCount = pages.Count;
        _lastContentSize = null;
        OnPageChanged?.Invoke(CurrentPageIndex, PageCount);
    }

    public void ChangeCurrentPage(int newPage, bool isQuick = false)
    {
        if (!IsActive)
        {
            Log.Error("ScrollPaging is not enabled !");
            return;
        }
        int old = CurrentPageIndex;
        CurrentPageIndex = Math.Clamp(newPage, 0, Math.Max(0, PageCount - 1));
        float target = PageCount > 1 ? CurrentPageIndex / (PageCount - 1f) : 0;
        _move?.Kill();
        if (isQuick)
            ScrollPosition = target;
        else if (PageCount > 1)
            _move = Tween.Value(ScrollPosition, target, MoveDuration, position => ScrollPosition = position).Ease(Ease.OutCubic).Real().For(this);
        if (CurrentPageIndex != old)
            OnPageChanged?.Invoke(CurrentPageIndex, PageCount);
    }

    /// <summary>Turns one page forward (1) or back (-1), and wraps around at both ends.</summary>
    public void Next(int direction)
    {
        int target = CurrentPageIndex + direction;
        if (target < 0)
            target = PageCount - 1;
        else if (target >= PageCount)
            target = 0;
        ChangeCurrentPage(target);
    }

    public override void OnDragStarted(Pointer pointer)
    {
        _move?.Kill();
        base.OnDragStarted(pointer);
        _dragStart = ScrollPosition;
    }

    // A swipe turns only one page, so don't drag the content further: it would jump back.
    public override void OnDragged(Pointer pointer)
    {
        base.OnDragged(pointer);
        float page = 1f / Math.Max(1, PageCount - 1);
        ScrollPosition = Math.Clamp(ScrollPosition, _dragStart - page, _dragStart + page);
    }

    public override void OnDragEnded(Pointer pointer)
    {
        base.OnDragEnded(pointer);
        // Compare with the canvas, not the window: a wide one would need long swipes.
        Vector2 swipe = (pointer.Position - pointer.Start) / new Vector2(Units.CanvasWidth, Units.CanvasHeight);
        float length = Vertical ? swipe.Y : swipe.X;
        if (IsActive)
            ChangeCurrentPage(CurrentPageIndex - (Math.Abs(length) > SwipeShare ? Math.Sign(length) : 0));
    }

    // Touchpads send fractions of a mouse wheel notch, so add them up to whole pages.
    public override void OnScrolled(Pointer pointer, float notches)
    {
        _notches += notches;
        int pages = (int)_notches;
        _notches -= pages;
        if (pages != 0 && !IsDragging)
            ChangeCurrentPage(CurrentPageIndex + (Vertical ? pages : -pages));
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        if (_lastContentSize == Content.Rect.Size)
            return;
        _lastContentSize = Content.Rect.Size;
        if (CurrentPageIndex >= PageCount)
            ChangeCurrentPage(PageCount);
        else if (CurrentPageIndex == -1 && PageCount > 0)
            ChangeCurrentPage(0, isQuick: true);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        _move?.Kill();
        CurrentPageIndex = -1;
        _lastContentSize = null;
    }
}
