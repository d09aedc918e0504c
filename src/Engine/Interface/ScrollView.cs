// Scrolls content that is larger than its viewport: by dragging, flinging or the mouse wheel.
namespace Orvel.Engine.Interface;

public class ScrollView : Component, IDragHandler, IScrollHandler
{
    private const float StopSpeed = 1;

    private Vector2 _velocity, _dragStart, _contentStart, _lastPosition, _wheelDistance;

    // Position and sizes when ValueChanged was last raised, to raise it again only after a change.
    private Vector2 _notifiedPosition, _notifiedContentSize, _notifiedViewSize;
    private bool _hasNotified;

    /// <summary>The object that scrolls, usually a child of the viewport.</summary>
    public SceneObject Content { get; set; } = null!;

    /// <summary>The visible area; by default this object.</summary>
    public SceneObject Viewport { get => field ?? Object; set; }

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>If false, only code and the mouse wheel can scroll.</summary>
    public bool Draggable { get; set; } = true;

    /// <summary>If true, the content keeps moving after a fling.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>Fraction of the speed that is left after one second of inertia.</summary>
    public float SpeedKeptPerSecond { get; set; } = 0.135f;

    /// <summary>If true, the content can be pulled past its ends, and springs back.</summary>
    public bool Elastic { get; set; } = true;

    /// <summary>Distance per notch of the mouse wheel, in canvas units.</summary>
    public float WheelStep { get; set; } = 160;

    public bool IsDragging { get; private set; }

    /// <summary>In canvas units per second.</summary>
    public Vector2 Velocity { get => _velocity; set { _velocity = value; _wheelDistance = Vector2.Zero; } }

    /// <summary>Raised with the new <see cref="NormalizedPosition"/>, also when the content or the viewport changes its size.</summary>
    public Action<Vector2>? ValueChanged { get; set; }

    /// <summary>(0, 0) is the bottom left end of the content, (1, 1) the top right.</summary>
    public Vector2 NormalizedPosition
    {
        get => new(HorizontalPosition, VerticalPosition);
        set { HorizontalPosition = value.X; VerticalPosition = value.Y; }
    }

    public float HorizontalPosition
    {
        get => Travel.X <= 0 ? 0 : (ViewRect.X - ContentRect.X) / Travel.X;
        set => Move(new Vector2(ViewRect.X - ContentRect.X - Math.Max(Travel.X, 0) * value, 0));
    }

    // 0 is the bottom end of the content, 1 the top.
    public float VerticalPosition
    {
        get => Travel.Y <= 0 ? 1 : (ViewRect.Y - ContentRect.Y) / Travel.Y;
        set => Move(new Vector2(0, Travel.Y <= 0 ? ViewRect.Top - ContentRect.Top : ViewRect.Y - ContentRect.Y - Travel.Y * value));
    }

    private Rect ViewRect => Viewport.Rect;

    // Bounds of the content in the viewport's local space, for comparison with ViewRect.
    private Rect ContentRect
    {
        get
        {
            Rect rect = Content.Rect;
            return Rect.FromMinMax(Viewport.ToLocal(Content.ToWorld(rect.Min)), Viewport.ToLocal(Content.ToWorld(rect.Max)));
        }
    }

    private Vector2 Travel => ContentRect.Size - ViewRect.Size;

    public void StopMovement() => Velocity = Vector2.Zero;

    /// <summary>Ends the player's drag, if there's one, and stops the content.</summary>
    public void CancelDrag()
    {
        IsDragging = false;
        StopMovement();
    }

    /// <summary>Moves the content without interrupting a drag or fling: an endless list uses it to wrap around.</summary>
    public void Shift(Vector2 distance)
    {
        _contentStart += distance;
        _lastPosition += distance;
        Move(distance);
    }

    public virtual void OnDragStarted(Pointer pointer)
    {
        if (!Draggable)
            return;
        IsDragging = true;
        StopMovement();
        _dragStart = Viewport.ToLocal(pointer.Position);
        _contentStart = _lastPosition = Content.Position;
    }

    public virtual void OnDragged(Pointer pointer)
    {
        if (!IsDragging)
            return;
        Vector2 target = _contentStart + KeepEnabledAxes(Viewport.ToLocal(pointer.Position) - _dragStart);
        Content.Position = target;
        Vector2 overshoot = GetOvershoot();
        if (Elastic)
            overshoot -= new Vector2(Dampen(overshoot.X, ViewRect.Width), Dampen(overshoot.Y, ViewRect.Height));
        Content.Position = target - overshoot;
    }

    public virtual void OnDragEnded(Pointer pointer) => IsDragging = false;

    public virtual void OnScrolled(Pointer pointer, float notches)
    {
        _velocity = Vector2.Zero;
        _wheelDistance += Vertical ? new Vector2(0, -notches * WheelStep) : new Vector2(notches * WheelStep, 0);
    }

    // Raise ValueChanged again when the list reappears, because listeners that were hidden with it may have missed a change.
    protected internal override void OnActivated() => _hasNotified = false;

    protected internal override void OnDeactivated() => CancelDrag();

    protected internal override void OnLateUpdate()
    {
        float seconds = Time.RealDelta;
        if (Content == null || seconds <= 0)
            return;
        if (!IsDragging)
            Glide(seconds);
        else if (Inertia)
            _velocity = Vector2.Lerp(_velocity, (Content.Position - _lastPosition) / seconds, Math.Min(1, seconds * 15));
        else
            _velocity = Vector2.Zero;
        _lastPosition = Content.Position;
        NotifyIfChanged();
    }

    private void Glide(float seconds)
    {
        Vector2 overshoot = GetOvershoot();
        if (overshoot == Vector2.Zero && _velocity == Vector2.Zero && _wheelDistance == Vector2.Zero)
            return;
        Vector2 wheel = _wheelDistance.Length() < 1 ? _wheelDistance : _wheelDistance * (1 - MathF.Exp(-18 * seconds));
        _wheelDistance -= wheel;
        if (wheel != Vector2.Zero)
        {
            Content.Position += wheel;
            Content.Position -= GetOvershoot();
            return;
        }
        _velocity = Inertia ? _velocity * MathF.Pow(SpeedKeptPerSecond, seconds) : Vector2.Zero;
        if (overshoot != Vector2.Zero)
        {
            // If the content has moved past an end, slow it down quickly and pull it back.
            float pull = Elastic ? 1 - MathF.Exp(-12 * seconds) : 1;
            if (overshoot.X != 0) _velocity.X *= MathF.Exp(-20 * seconds);
            if (overshoot.Y != 0) _velocity.Y *= MathF.Exp(-20 * seconds);
            Content.Position -= overshoot.Length() < 0.5f ? overshoot : overshoot * pull;
        }
        if (_velocity.Length() < StopSpeed)
            _velocity = Vector2.Zero;
        Content.Position += _velocity * seconds;
        if (Elastic)
            return;
        overshoot = GetOvershoot();
        if (overshoot != Vector2.Zero)
        {
            Content.Position -= overshoot;
            _velocity = Vector2.Zero;
        }
    }

    // Distance that the content is scrolled past its ends.
    private Vector2 GetOvershoot()
    {
        Rect view = ViewRect, content = ContentRect;
        Vector2 overshoot = Vector2.Zero;
        if (Horizontal)
            overshoot.X = content.Width <= view.Width || content.X > view.X ? content.X - view.X : Math.Min(0, content.Right - view.Right);
        if (Vertical)
            overshoot.Y = content.Height <= view.Height || content.Top < view.Top ? content.Top - view.Top : Math.Max(0, content.Y - view.Y);
        return overshoot.LengthSquared() < 0.0001f ? Vector2.Zero : overshoot;
    }

    // The further the content is pulled past its end, the less it follows the pointer.
    private static float Dampen(float overshoot, float length) =>
        length <= 0 ? 0 : MathF.CopySign((1 - 1 / (MathF.Abs(overshoot) * 0.55f / length + 1)) * length, overshoot);

    private Vector2 KeepEnabledAxes(Vector2 distance) => new(Horizontal ? distance.X : 0, Vertical ? distance.Y : 0);

    private void Move(Vector2 distance)
    {
        if (distance == Vector2.Zero)
            return;
        Content.Position += distance;
        NotifyIfChanged();
    }

    private void NotifyIfChanged()
    {
        Vector2 contentSize = ContentRect.Size, viewSize = ViewRect.Size;
        if (_hasNotified && _notifiedPosition == Content.Position && _notifiedContentSize == contentSize && _notifiedViewSize == viewSize)
            return;
        _hasNotified = true;
        _notifiedPosition = Content.Position;
        _notifiedContentSize = contentSize;
        _notifiedViewSize = viewSize;
        ValueChanged?.Invoke(NormalizedPosition);
    }
}
