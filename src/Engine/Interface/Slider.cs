// A value chosen by dragging a handle along a track.
namespace Orvel.Engine.Interface;

public enum SliderDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom }

public class Slider : Control, IDragHandler
{
    private float _min, _max = 1, _value;
    private bool _wholeNumbers;
    private Vector2 _grip;

    public float Min { get => _min; set { _min = value; SetQuietly(_value); } }
    public float Max { get => _max; set { _max = value; SetQuietly(_value); } }
    public bool WholeNumbers { get => _wholeNumbers; set { _wholeNumbers = value; SetQuietly(_value); } }
    public SliderDirection Direction { get; set; }

    /// <summary>Moves along its parent's rect, by its anchors.</summary>
    public SceneObject? Handle { get; set; }

    /// <summary>Reaches from the track's start to the value, by its anchors.</summary>
    public SceneObject? Filled { get; set; }

    public Action<float>? ValueChanged { get; set; }

    public float Value
    {
        get => _value;
        set
        {
            float before = _value;
            SetQuietly(value);
            if (_value != before)
                ValueChanged?.Invoke(_value);
        }
    }

    /// <summary>The value from 0 to 1.</summary>
    public float Normalized
    {
        get => _max == _min ? 0 : (_value - _min) / (_max - _min);
        set => Value = _min + value * (_max - _min);
    }

    private bool IsHorizontal => Direction is SliderDirection.LeftToRight or SliderDirection.RightToLeft;
    private bool IsReversed => Direction is SliderDirection.RightToLeft or SliderDirection.TopToBottom;

    /// <summary>Sets the value without telling the listeners.</summary>
    public void SetQuietly(float value)
    {
        value = Math.Clamp(value, Math.Min(_min, _max), Math.Max(_min, _max));
        _value = _wholeNumbers ? MathF.Round(value) : value;
        Place();
    }

    protected internal override void OnCreated() => Place();

    protected override void OnPressed(Pointer pointer)
    {
        // A press on the handle holds it where it was taken; one beside it brings it there.
        _grip = Handle != null && Handle.Contains(pointer.Position) ? pointer.Position - Handle.ToWorld(Handle.Rect.Center) : Vector2.Zero;
        base.OnPressed(pointer);
        Follow(pointer);
    }

    void IDragHandler.OnDragStarted(Pointer pointer) { }

    void IDragHandler.OnDragged(Pointer pointer) => Follow(pointer);

    void IDragHandler.OnDragEnded(Pointer pointer) { }

    private void Follow(Pointer pointer)
    {
        if (!IsPressed)
            return;
        SceneObject track = Handle?.Parent ?? Object;
        Rect rect = track.Rect;
        Vector2 at = track.ToLocal(pointer.Position - _grip);
        float length = IsHorizontal ? rect.Width : rect.Height;
        if (length <= 0)
            return;
        float part = Math.Clamp((IsHorizontal ? at.X - rect.X : at.Y - rect.Y) / length, 0, 1);
        Normalized = IsReversed ? 1 - part : part;
    }

    private void Place()
    {
        float part = IsReversed ? 1 - Normalized : Normalized;
        if (Handle != null)
        {
            Handle.AnchorMin = IsHorizontal ? new Vector2(part, Handle.AnchorMin.Y) : new Vector2(Handle.AnchorMin.X, part);
            Handle.AnchorMax = IsHorizontal ? new Vector2(part, Handle.AnchorMax.Y) : new Vector2(Handle.AnchorMax.X, part);
        }
        if (Filled != null)
        {
            Filled.AnchorMin = IsReversed ? IsHorizontal ? new Vector2(part, 0) : new Vector2(0, part) : Vector2.Zero;
            Filled.AnchorMax = IsReversed ? Vector2.One : IsHorizontal ? new Vector2(part, 1) : new Vector2(1, part);
        }
    }
}
