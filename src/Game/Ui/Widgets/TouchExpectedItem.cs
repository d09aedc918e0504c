// Watches the presses while the player is asked to tap something, and tells of one that goes elsewhere.
namespace Orvel.Ui.Widgets;

public sealed class TouchExpectedItem : Component
{
    private SceneObject[] _expected = [];
    private Action? _unexpectedTouch;

    /// <summary>While nothing is expected, no press is unexpected.</summary>
    public void SetExpected(IEnumerable<SceneObject?>? rects) => _expected = [.. rects?.OfType<SceneObject>().Where(static rect => rect.IsAlive) ?? []];

    /// <summary>Takes the place of the one before.</summary>
    public void SetUnexpectedCallback(Action? callback) => _unexpectedTouch = callback;

    protected override void OnActivated() => Input.AnyPressed += OnPressed;

    protected override void OnDeactivated() => Input.AnyPressed -= OnPressed;

    private void OnPressed(Pointer pointer)
    {
        if (_expected.Length > 0 && !Input.HitAll(pointer.Position).Any(IsExpected))
            _unexpectedTouch?.Invoke();
    }

    // A control may be made of several objects that take taps.
    private bool IsExpected(SceneObject? hit) => hit != null && (_expected.Contains(hit) || IsExpected(hit.Parent));
}
