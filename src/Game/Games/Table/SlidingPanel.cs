// Slides the control panel out of sight during a round, to give the board its space.
namespace Orvel.Games.Table;

public sealed class SlidingPanel : Component
{
    private const float HideOffsetY = -250, HideDuration = 0.25f, ShowDuration = 0.4f;

    /// <summary>
    /// Resting height, read at the first call of SetHidden, so the panel must be in its final place
    /// by then. Later calls reuse it, even in the middle of a slide.
    /// </summary>
    private float? _shownY;
    private bool _isHidden;

    public void SetHidden(bool isHidden)
    {
        float shown = _shownY ??= Object.Position.Y;
        if (isHidden == _isHidden)
            return;
        _isHidden = isHidden;
        // Stops an opposite slide, along with its pending callback. BlocksInput then stays false
        // until the panel is fully shown again.
        Tween.Kill(this);
        Object.BlocksInput = false;
        Sequence slide = isHidden
            ? new Sequence()
                .Join(Object.MoveYTo(shown + HideOffsetY, HideDuration).Ease(Ease.InBack))
                .Join(Object.FadeTo(0, HideDuration))
            : new Sequence()
                .Join(Object.MoveYTo(shown, ShowDuration).Ease(Ease.OutBack))
                .Join(Object.FadeTo(1, 0.6f * ShowDuration))
                .Call(() => Object.BlocksInput = true);
        slide.For(this);
    }
}
