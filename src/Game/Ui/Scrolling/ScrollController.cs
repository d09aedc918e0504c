// Lets the player drag a scroll view to look around, then scrolls it back to where the drag began. Add it to the scroll view's object.
namespace Orvel.Ui.Scrolling;

public sealed class ScrollController(ScrollView scrollRect) : Component, IDragHandler
{
    private Vector2 _startPos;
    private Sequence? _resetSequence;

    public float ResetDuration { get; init; } = 0.5f;

    /// <summary>Seconds from the end of a drag until the view scrolls back. At 0, the player can't drag again before it's back.</summary>
    public float Interval { get; set; }

    /// <summary>True from the start of a drag until the view has scrolled back.</summary>
    public bool IsScrolling { get; private set; }

    public Sequence ResetToStart(bool isImmediate)
    {
        _resetSequence?.Kill();
        Vector2 from = default;
        Vector2 to = IsScrolling ? _startPos : scrollRect.Content.Position;
        _resetSequence = new Sequence()
            .Interval(isImmediate ? 0 : Interval)
            .Call(() =>
            {
                scrollRect.StopMovement();
                from = scrollRect.Content.Position;
            })
            .Append(Tween.Value(0f, 1f, ResetDuration, progress => scrollRect.Content.Position = Vector2.Lerp(from, to, progress)).Ease(Ease.OutCubic))
            .Call(() =>
            {
                scrollRect.Enabled = true;
                IsScrolling = false;
            });
        _resetSequence.For(this);
        return _resetSequence;
    }

    void IDragHandler.OnDragStarted(Pointer pointer)
    {
        if (!scrollRect.Enabled)
            return;
        _resetSequence?.Kill();
        if (IsScrolling)
            return;
        _startPos = scrollRect.Content.Position;
        IsScrolling = true;
    }

    void IDragHandler.OnDragged(Pointer pointer)
    {
    }

    void IDragHandler.OnDragEnded(Pointer pointer)
    {
        if (!scrollRect.Enabled || !IsScrolling)
            return;
        ResetToStart(isImmediate: false);
        scrollRect.Enabled = Interval > 0;
    }
}
