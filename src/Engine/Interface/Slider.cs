// A value chosen by dragging a handle along a track.
namespace Orvel.Engine.Interface;

public enum SliderDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom }

public class Slider : Control, IDragHandler
{
    private float _min, _max = 1, _value;
    private bool _wholeNumbers;
    private Vector2 _gripOffset;

    public float Min { get => _min; set { _min = value; SetSilently(_value); } }
    public float Max { get => _max; set { _max = value; SetSilently(_value); } }
    public bool WholeNumbers { get => _wholeNumbers; set { _wholeNumbers = value; SetSilently(_value); } }
    public SliderDirection Direction { get; set; }

    /// <summary>The knob that the player drags, which must be a child of the track.</summary>
    public SceneObject? Handle { get; set; }

    /// <summary>The coloured part of the track up to the value; must be a child of the track.</summary>
    public SceneObject? Filled { get; set; }

    public Action<float>? ValueChanged { get; set; }

    public float Value
    {
        get => _value;
        set
        {
            float before = _value;
            SetSilently(value);
            if (_value != before)
                ValueChanged?.Invoke(_value);
        }
    }

    /// <summary>The value as a fraction of the range, 0 to 1.</summary>
    public float Normalized
    {
        get => _max == _min ? 0 : (_value - _min) / (_max - _min);
        set => Value = _min + value * (_max - _min);
    }

    private bool IsHorizontal => Direction is SliderDirection.LeftToRight or SliderDirection.RightToLeft;
    private bool IsReversed => Direction is SliderDirection.RightToLeft or SliderDirection.TopToBottom;

    /// <summary>Sets the value without raising <see cref="ValueChanged"/>.</summary>
    public void SetSilently(float value)
    {
        value = Math.Clamp(value, Math.Min(_min, _max), Math.Max(_min, _max));
        _value = _wholeNumbers ? MathF.Round(value) : value;
        UpdateParts();
    }

    protected internal override void OnCreated() => UpdateParts();

    protected override void OnPressed(Pointer pointer)
    {
        // Keep the grabbed point of the handle under the pointer, so that the handle doesn't jump.
        bool isOnHandle = Handle != null && Handle.Contains(pointer.Position);
        _gripOffset = isOnHandle ? pointer.Position - Handle!.ToWorld(Handle.Rect.Center) : Vector2.Zero;
        base.OnPressed(pointer);
        FollowPointer(pointer);
    }

    void IDragHandler.OnDragStarted(Pointer pointer) { }

    void IDragHandler.OnDragged(Pointer pointer) => FollowPointer(pointer);

    void IDragHandler.OnDragEnded(Pointer pointer) { }

    private void FollowPointer(Pointer pointer)
    {
        if (!IsPressed)
            return;
        SceneObject track = Handle?.Parent ?? Object;
        Rect rect = track.Rect;
        Vector2 point = track.ToLocal(pointer.Position - _gripOffset);
        float length = IsHorizontal ? rect.Width : rect.Height;
        if (length <= 0)
            return;
        float fraction = Math.Clamp((IsHorizontal ? point.X - rect.X : point.Y - rect.Y) / length, 0, 1);
        Normalized = IsReversed ? 1 - fraction : fraction;
    }

    private void UpdateParts()
    {
        float fraction = IsReversed ? 1 - Normalized : Normalized;
        if (Handle != null)
        {
            Handle.AnchorMin = IsHorizontal ? new Vector2(fraction, Handle.AnchorMin.Y) : new Vector2(Handle.AnchorMin.X, fraction);
            Handle.AnchorMax = IsHorizontal ? new Vector2(fraction, Handle.AnchorMax.Y) : new Vector2(Handle.AnchorMax.X, fraction);
        }
        if (Filled == null)
            return;
        if (IsReversed)
        {
            Filled.AnchorMin = IsHorizontal ? new Vector2(fraction, 0) : new Vector2(0, fraction);
            Filled.AnchorMax = Vector2.One;
        }
        else
        {
            Filled.AnchorMin = Vector2.Zero;
            Filled.AnchorMax = IsHorizontal ? new Vector2(fraction, 1) : new Vector2(1, fraction);
        }
    }
}
