// Draws a text field with its placeholder and its blinking caret.
namespace Orvel.Ui.Kit;

/// <summary>
/// The field raises `StateChanged`, and `Refresh` then copies its text, caret and focus into the
/// labels and the frame. `OnUpdate` only makes the caret blink.
/// </summary>
public sealed class FieldFace : Component
{
    private readonly TextField _field;
    private readonly Label _text = new() { Size = 44, Weight = 700, Align = Align.Left, IsPlain = true };
    /// <summary>
    /// Measures the text left of the caret, so its size and weight must match those of `_text`.
    /// </summary>
    private readonly Label _textBeforeCaret = new() { Size = 44, Weight = 700, IsPlain = true };
    private readonly SceneObject _caret = Make.Box(SurfaceLook.Plain(Look.Bright, 3), 5, 56, "Caret");

    internal FieldFace(TextField field)
    {
        _field = field;
        field.StateChanged += Refresh;
    }

    /// <summary>
    /// Call it once the component has an object with a `Surface`, since `Refresh` reads both.
    /// </summary>
    internal void Build()
    {
        SceneObject area = new SceneObject("Area") { Clip = true }.Stretch(24, 0, 24, 0);
        area.Add(new SceneObject("Text") { Components = { _text } }.Stretch()).Add(_caret);
        // Inactive because the label serves only for measuring and mustn't be seen.
        area.Add(new SceneObject("Measure") { Components = { _textBeforeCaret }, Active = false });
        Object.Add(area);
        Refresh();
    }

    protected override void OnUpdate()
    {
        // Shown for the first 0.55 of each second.
        if (_field.IsFocused)
            _caret.Alpha = Time.Real % 1 < 0.55f ? 1 : 0;
    }

    private void Refresh()
    {
        bool isEmpty = _field.Text.Length == 0;
        _text.Text = isEmpty ? _field.Placeholder : _field.Text;
        _text.Color = isEmpty ? new Color(0xFF7F6FC4) : SKColors.White;
        _caret.Active = _field.IsFocused;
        _textBeforeCaret.Text = _field.Text[.._field.Caret];
        float caretX = _textBeforeCaret.PreferredSize.X;
        // At width 480, 400 are visible; a caret at 450 scrolls by 50, which puts the text at -44
        // and the caret at 409.
        float visibleWidth = Math.Max(0, Object.Width - 80);
        // A long text scrolls left to keep the caret visible.
        float scroll = Math.Max(0, caretX - visibleWidth);
        _text.Object.Position = new Vector2(6 - scroll, 0);
        _caret.Pin(0, 0.5f, caretX - scroll + 9);
        Surface box = Object.Require<Surface>();
        box.Look = box.Look with { Rim = _field.IsFocused ? Look.Bright : new Color(0x8C7A5CFF) };
    }
}
