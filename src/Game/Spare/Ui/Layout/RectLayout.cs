// A snapshot of how a rect lies in its parent, to be put back later.
namespace Orvel.Ui.Layout;

public readonly struct RectLayout(SceneObject rect)
{
    private readonly bool _captured = true;
    private readonly Vector2 _anchorMin = rect.AnchorMin, _anchorMax = rect.AnchorMax, _pivot = rect.Pivot, _anchoredPosition = rect.Position, _sizeDelta = rect.Size;

    /// <summary>Of nothing it is an empty snapshot, which changes nothing.</summary>
    public static RectLayout Capture(SceneObject? rect) => rect == null ? default : new RectLayout(rect);

    public void ApplyTo(SceneObject? rect)
    {
        if (!_captured || rect == null)
            return;
        rect.AnchorMin = _anchorMin;
        rect.AnchorMax = _anchorMax;
        rect.Pivot = _pivot;
        (rect.Position, rect.Size) = (_anchoredPosition, _sizeDelta);
    }
}
