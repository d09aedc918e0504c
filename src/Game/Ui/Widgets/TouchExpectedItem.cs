// Reports when the player ignores a hint and presses something else.
namespace Orvel.Ui.Widgets;

public sealed class TouchExpectedItem : Component
{
    private SceneObject[] _expected = [];
    private Action? _unexpectedTouch;

    /// <summary>Sets the controls that the player should tap, or none to allow any tap.</summary>
    public void SetExpected(IEnumerable<SceneObject?>? rects) =>
        _expected = [.. rects?.OfType<SceneObject>().Where(static rect => rect.IsAlive) ?? []];

    public void SetUnexpectedCallback(Action? callback) => _unexpectedTouch = callback;

    protected override void OnActivated() => Input.AnyPressed += OnPressed;

    protected override void OnDeactivated() => Input.AnyPressed -= OnPressed;

    private void OnPressed(Pointer pointer)
    {
        if (_expected.Length > 0 && !Input.HitAll(pointer.Position).Any(IsExpected))
            _unexpectedTouch?.Invoke();
    }

    // Also accepts a press on a child of an expected control, such as its icon.
    private bool IsExpected(SceneObject? hit) => hit != null && (_expected.Contains(hit) || IsExpected(hit.Parent));
}
