// Scrolls a view back to where it was before the player dragged it.
namespace Orvel.Ui.Scrolling;

public sealed class ScrollController(ScrollView scrollRect) : Component, IDragHandler
{
    private Vector2 _startPos;
    private Sequence? _resetSequence;

    public float ResetDuration { get; init; } = 0.5f;

    /// <summary>Seconds after a drag until the view returns to where the drag started.</summary>
    public float Interval { get; set; }

    /// <summary>True from a drag's start until the view has automatically scrolled back to its old position.</summary>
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
        // With no `Interval`, the view already scrolls back to its old position: block drags meanwhile.
        scrollRect.Enabled = Interval > 0;
    }
}
