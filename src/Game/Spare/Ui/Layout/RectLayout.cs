// A snapshot of an object's anchors, pivot, position and size, which can be restored later.
namespace Orvel.Ui.Layout;

public readonly struct RectLayout(SceneObject rect)
{
    private readonly bool _captured = true;
    private readonly Vector2 _anchorMin = rect.AnchorMin;
    private readonly Vector2 _anchorMax = rect.AnchorMax;
    private readonly Vector2 _pivot = rect.Pivot;
    private readonly Vector2 _anchoredPosition = rect.Position;
    private readonly Vector2 _sizeDelta = rect.Size;

    /// <summary>Saves an object's layout; for null, it saves nothing, and ApplyTo has no effect.</summary>
    public static RectLayout Capture(SceneObject? rect) => rect == null ? default : new RectLayout(rect);

    public void ApplyTo(SceneObject? rect)
    {
        if (!_captured || rect == null)
            return;
        rect.AnchorMin = _anchorMin;
        rect.AnchorMax = _anchorMax;
        rect.Pivot = _pivot;
        rect.Position = _anchoredPosition;
        rect.Size = _sizeDelta;
    }
}
