// A scroll view that always comes to rest on a page. A swipe or a notch of the wheel turns one.
namespace Orvel.Ui.Scrolling;

public delegate void PageChangedDelegate(int currentPage, int totalPage);

/// <summary>The pages stand evenly along the content, the first at its left or lower end.</summary>
public sealed class ScrollPaging : ScrollView
{
    /// <summary>The part of the stage that a swipe must cross.</summary>
    private const float SwipeShare = 0.25f;

    private Vector2? _lastContentSize;
    private Tween? _move;
    private float _notches;

    public ScrollPaging() => (Horizontal, Vertical, Inertia) = (true, false, false);

    public event PageChangedDelegate? OnPageChanged;

    public float MoveDuration { get; init; } = 0.5f;

    /// <summary>-1 while there is none yet.</summary>
    public int CurrentPageIndex { get; private set; } = -1;

    public int PageCount { get; private set; }

    private float Along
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
        (PageCount, _lastContentSize) = (pages.Count, null);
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
            Along = target;
        else if (PageCount > 1)
            _move = Tween.Value(Along, target, MoveDuration, at => Along = at).Ease(Ease.OutCubic).Real().For(this);
        if (CurrentPageIndex != old)
            OnPageChanged?.Invoke(CurrentPageIndex, PageCount);
    }

    /// <summary>Behind the last page comes the first.</summary>
    public void Next(int direction)
    {
        int target = CurrentPageIndex + direction;
        ChangeCurrentPage(target < 0 ? PageCount - 1 : target >= PageCount ? 0 : target);
    }

    public override void OnDragStarted(Pointer pointer)
    {
        _move?.Kill();
        base.OnDragStarted(pointer);
    }

    // Measured on the stage: a wide window asks for no longer swipe. It has room to pull further, and the pages then stay where they were pulled.
    public override void OnDragEnded(Pointer pointer)
    {
        base.OnDragEnded(pointer);
        Vector2 swipe = (pointer.Position - pointer.Start) / new Vector2(Units.CanvasWidth, Units.CanvasHeight);
        float share = Vertical ? swipe.Y : swipe.X;
        int pulled = (int)MathF.Round(Math.Abs(Along * (PageCount - 1) - CurrentPageIndex));
        if (IsActive)
            ChangeCurrentPage(CurrentPageIndex - (Math.Abs(share) > SwipeShare ? Math.Sign(share) * Math.Max(1, pulled) : 0));
    }

    // A touch pad sends parts of a notch.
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
            ChangeCurrentPage(0, true);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        _move?.Kill();
        (CurrentPageIndex, _lastContentSize) = (-1, null);
    }
}
