// Shows a part of a larger content that the player drags, throws and wheels.
namespace Orvel.Engine.Interface;

public class ScrollView : Component, IDragHandler, IScrollHandler
{
    private const float StopSpeed = 1;

    private Vector2 _velocity, _dragStart, _contentStart, _before, _wheelLeft, _toldPosition;
    private Vector2 _toldContent, _toldView;
    private bool _told;

    /// <summary>What moves; usually the child of the viewport.</summary>
    public SceneObject Content { get; set; } = null!;

    /// <summary>What it is seen through; without one this object's own rect.</summary>
    public SceneObject Viewport { get => field ?? Object; set; }

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>False: only code and the wheel move the content.</summary>
    public bool Draggable { get; set; } = true;

    /// <summary>The content goes on after it was let go.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>What of the speed is left after a second.</summary>
    public float Slowing { get; set; } = 0.135f;

    /// <summary>The content can be pulled over its ends and springs back.</summary>
    public bool Elastic { get; set; } = true;

    /// <summary>How far one notch of the wheel goes.</summary>
    public float WheelStep { get; set; } = 160;

    public bool IsDragging { get; private set; }

    /// <summary>Units a second.</summary>
    public Vector2 Velocity { get => _velocity; set { _velocity = value; _wheelLeft = Vector2.Zero; } }

    /// <summary>The normalised position, after each change of it or of the sizes.</summary>
    public Action<Vector2>? ValueChanged { get; set; }

    /// <summary>For each axis 0 at the left or bottom end of the content, 1 at the right or top end.</summary>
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

    public float VerticalPosition
    {
        get => Travel.Y <= 0 ? 1 : (ViewRect.Y - ContentRect.Y) / Travel.Y;
        set => Move(new Vector2(0, Travel.Y <= 0 ? ViewRect.Top - ContentRect.Top : ViewRect.Y - ContentRect.Y - Travel.Y * value));
    }

    // Both in the viewport's own space.
    private Rect ViewRect => Viewport.Rect;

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

    /// <summary>Stops the content, also under a pointer that still holds it.</summary>
    public void LetGo()
    {
        IsDragging = false;
        StopMovement();
    }

    /// <summary>Moves the content without disturbing a drag or a throw: an endless list goes round with it.</summary>
    public void Shift(Vector2 by)
    {
        _contentStart += by;
        _before += by;
        Move(by);
    }

    public virtual void OnDragStarted(Pointer pointer)
    {
        if (!Draggable)
            return;
        IsDragging = true;
        StopMovement();
        _dragStart = Viewport.ToLocal(pointer.Position);
        _contentStart = _before = Content.Position;
    }

    public virtual void OnDragged(Pointer pointer)
    {
        if (!IsDragging)
            return;
        Vector2 to = _contentStart + OnAxes(Viewport.ToLocal(pointer.Position) - _dragStart);
        Content.Position = to;
        Vector2 over = Overshoot();
        if (Elastic)
            over -= new Vector2(Stretch(over.X, ViewRect.Width), Stretch(over.Y, ViewRect.Height));
        Content.Position = to - over;
    }

    public virtual void OnDragEnded(Pointer pointer) => IsDragging = false;

    public virtual void OnScrolled(Pointer pointer, float notches)
    {
        _velocity = Vector2.Zero;
        _wheelLeft += Vertical ? new Vector2(0, -notches * WheelStep) : new Vector2(notches * WheelStep, 0);
    }

    protected internal override void OnDeactivated() => LetGo();

    protected internal override void OnLateUpdate()
    {
        float seconds = Time.RealDelta;
        if (Content == null || seconds <= 0)
            return;
        if (IsDragging)
            _velocity = Inertia ? Vector2.Lerp(_velocity, (Content.Position - _before) / seconds, Math.Min(1, seconds * 15)) : Vector2.Zero;
        else
            Glide(seconds);
        _before = Content.Position;
        Tell();
    }

    private void Glide(float seconds)
    {
        Vector2 over = Overshoot();
        if (over == Vector2.Zero && _velocity == Vector2.Zero && _wheelLeft == Vector2.Zero)
            return;
        Vector2 wheel = _wheelLeft.Length() < 1 ? _wheelLeft : _wheelLeft * (1 - MathF.Exp(-18 * seconds));
        _wheelLeft -= wheel;
        if (wheel != Vector2.Zero)
        {
            Content.Position += wheel;
            Content.Position -= Overshoot();
            return;
        }
        _velocity = Inertia ? _velocity * MathF.Pow(Slowing, seconds) : Vector2.Zero;
        if (over != Vector2.Zero)
        {
            // Past an end the speed dies quickly and the content is drawn back.
            float back = Elastic ? 1 - MathF.Exp(-12 * seconds) : 1;
            if (over.X != 0) _velocity.X *= MathF.Exp(-20 * seconds);
            if (over.Y != 0) _velocity.Y *= MathF.Exp(-20 * seconds);
            Content.Position -= over.Length() < 0.5f ? over : over * back;
        }
        if (_velocity.Length() < StopSpeed)
            _velocity = Vector2.Zero;
        Content.Position += _velocity * seconds;
        if (!Elastic && Overshoot() is var past && past != Vector2.Zero)
        {
            Content.Position -= past;
            _velocity = Vector2.Zero;
        }
    }

    // How far the content's end stands inside the view where it should reach its edge.
    private Vector2 Overshoot()
    {
        Rect view = ViewRect, content = ContentRect;
        Vector2 over = Vector2.Zero;
        if (Horizontal)
            over.X = content.Width <= view.Width || content.X > view.X ? content.X - view.X : Math.Min(0, content.Right - view.Right);
        if (Vertical)
            over.Y = content.Height <= view.Height || content.Top < view.Top ? content.Top - view.Top : Math.Max(0, content.Y - view.Y);
        return over.LengthSquared() < 0.0001f ? Vector2.Zero : over;
    }

    // The further it is pulled, the less it follows.
    private static float Stretch(float over, float length) =>
        length <= 0 ? 0 : MathF.CopySign((1 - 1 / (MathF.Abs(over) * 0.55f / length + 1)) * length, over);

    private Vector2 OnAxes(Vector2 by) => new(Horizontal ? by.X : 0, Vertical ? by.Y : 0);

    private void Move(Vector2 by)
    {
        if (by == Vector2.Zero)
            return;
        Content.Position += by;
        Tell();
    }

    private void Tell()
    {
        Vector2 content = ContentRect.Size, view = ViewRect.Size;
        if (_told && _toldPosition == Content.Position && _toldContent == content && _toldView == view)
            return;
        _told = true;
        _toldPosition = Content.Position;
        _toldContent = content;
        _toldView = view;
        ValueChanged?.Invoke(NormalizedPosition);
    }
}
