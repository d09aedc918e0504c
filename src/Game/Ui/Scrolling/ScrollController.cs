// Lets the player look around in a scroll view, which then returns to where it stood.
namespace Orvel.Ui.Scrolling;

/// <summary>It stands on the object of the view.</summary>
public sealed class ScrollController(ScrollView scrollRect) : Component, IDragHandler
{
    private Vector2 _startPos;
    private Sequence? _resetSequence;

    public float ResetDuration { get; init; } = 0.5f;

    /// <summary>Seconds before the view returns. With none, it can't be taken hold of on its way back.</summary>
    public float Interval { get; set; }

    /// <summary>From the start of a drag until the view is back.</summary>
    public bool IsScrolling { get; private set; }

    public Sequence ResetToStart(bool isImmediate)
    {
        _resetSequence?.Kill();
        Vector2 from = default, to = IsScrolling ? _startPos : scrollRect.Content.Position;
        _resetSequence = new Sequence()
            .Interval(isImmediate ? 0 : Interval)
            .Call(() =>
            {
                scrollRect.StopMovement();
                from = scrollRect.Content.Position;
            })
            .Append(Tween.Value(0f, 1f, ResetDuration, part => scrollRect.Content.Position = Vector2.Lerp(from, to, part)).Ease(Ease.OutCubic))
            .Call(() => (scrollRect.Enabled, IsScrolling) = (true, false));
        _resetSequence.For(this);
        return _resetSequence;
    }

    void IDragHandler.OnDragStarted(Pointer pointer)
    {
        if (!scrollRect.Enabled)
            return;
        _resetSequence?.Kill();
        if (!IsScrolling)
            (_startPos, IsScrolling) = (scrollRect.Content.Position, true);
    }

    void IDragHandler.OnDragged(Pointer pointer)
    {
    }

    void IDragHandler.OnDragEnded(Pointer pointer)
    {
        if (!scrollRect.Enabled || !IsScrolling)
            return;
        ResetToStart(false);
        scrollRect.Enabled = Interval > 0;
    }
}
