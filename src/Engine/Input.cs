// One pointer and the keyboard: which object a tap, a drag or the wheel is for.
namespace Orvel.Engine;

/// <summary>Where the pointer is and what it does, in world units.</summary>
public sealed class Pointer
{
    public Vector2 Position { get; internal set; }
    public Vector2 Start { get; internal set; }
    public Vector2 Delta { get; internal set; }
    public bool IsDown { get; internal set; }
    public bool IsDragging { get; internal set; }

    /// <summary>The topmost object at the press.</summary>
    public SceneObject? Hit { get; internal set; }
}

public interface IPressHandler
{
    void OnPressed(Pointer pointer);

    /// <summary>Always follows a press, also when it became a drag or ended elsewhere.</summary>
    void OnReleased(Pointer pointer);
}

public interface IClickHandler
{
    void OnClicked(Pointer pointer);
}

public interface IDragHandler
{
    void OnDragStarted(Pointer pointer);
    void OnDragged(Pointer pointer);
    void OnDragEnded(Pointer pointer);
}

public interface IScrollHandler
{
    /// <summary>The wheel, in notches, up is positive.</summary>
    void OnScrolled(Pointer pointer, float notches);
}

public static class Input
{
    public static InputState State => Runtime.Current.Input;

    public static Pointer Pointer => State.Pointer;

    /// <summary>Escape: what a player means by "back".</summary>
    public static event Action? BackPressed { add => State.BackPressed += value; remove => State.BackPressed -= value; }

    /// <summary>Any other key, by its name: "Space", "Return", "Left", "A".</summary>
    public static event Action<string>? KeyPressed { add => State.KeyPressed += value; remove => State.KeyPressed -= value; }

    /// <summary>Raised at every press, whatever it hits.</summary>
    public static event Action<Pointer>? AnyPressed { add => State.AnyPressed += value; remove => State.AnyPressed -= value; }

    /// <summary>The topmost object at a point that takes taps there, or null.</summary>
    public static SceneObject? HitTest(Vector2 world) => State.HitAll(world).FirstOrDefault();

    /// <summary>Everything at a point that could take taps, the topmost first.</summary>
    public static IEnumerable<SceneObject> HitAll(Vector2 world) => State.HitAll(world);
}

/// <summary>What hosts feed and the scene hears.</summary>
public sealed class InputState
{
    /// <summary>A press that moves further than this is a drag.</summary>
    public const float DragThreshold = 10;

    private IPressHandler? _pressed;
    private IClickHandler? _clicked;
    private IDragHandler? _dragged;

    public Pointer Pointer { get; } = new();

    internal event Action? BackPressed;
    internal event Action<string>? KeyPressed;
    internal event Action<Pointer>? AnyPressed;

    /// <summary>Text typed on the keyboard, for the one field that has the focus.</summary>
    public event Action<string>? TextTyped;

    /// <summary>A host that must be told when text is wanted (an input method) listens here.</summary>
    public event Action<bool>? TextWanted;

    public void WantText(bool wanted) => TextWanted?.Invoke(wanted);

    public void Type(string text) => TextTyped?.Invoke(text);

    public void PressKey(string name)
    {
        if (name == "Escape")
            Guard.Run(() => BackPressed?.Invoke(), "the back key");
        else
            Guard.Run(() => KeyPressed?.Invoke(name), "the key " + name);
    }

    public void PointerDown(Vector2 world)
    {
        if (Pointer.IsDown)
            return;
        Pointer.Position = Pointer.Start = world;
        Pointer.Delta = Vector2.Zero;
        Pointer.IsDown = true;
        Pointer.IsDragging = false;
        Pointer.Hit = HitAll(world).FirstOrDefault();
        Guard.Run(() => AnyPressed?.Invoke(Pointer), "a press");
        if (Pointer.Hit is not { InteractableInTree: true } hit)
            return;
        _pressed = Handler<IPressHandler>(hit);
        _clicked = Handler<IClickHandler>(hit);
        _dragged = Handler<IDragHandler>(hit);
        if (_pressed is { } pressed)
            Guard.Run(() => pressed.OnPressed(Pointer), "the press of " + pressed);
    }

    public void PointerMove(Vector2 world)
    {
        Pointer.Delta = world - Pointer.Position;
        Pointer.Position = world;
        if (!Pointer.IsDown || _dragged is not { } dragged)
            return;
        if (!Pointer.IsDragging && Vector2.Distance(world, Pointer.Start) > DragThreshold)
        {
            Pointer.IsDragging = true;
            _clicked = null;
            Release();
            Guard.Run(() => dragged.OnDragStarted(Pointer), "the drag of " + dragged);
        }
        if (Pointer.IsDragging)
            Guard.Run(() => dragged.OnDragged(Pointer), "the drag of " + dragged);
    }

    public void PointerUp(Vector2 world)
    {
        if (!Pointer.IsDown)
            return;
        PointerMove(world);
        Pointer.IsDown = false;
        IClickHandler? clicked = _clicked;
        IDragHandler? dragged = _dragged;
        _clicked = null;
        _dragged = null;
        Release();
        if (Pointer.IsDragging)
        {
            Pointer.IsDragging = false;
            Guard.Run(() => dragged?.OnDragEnded(Pointer), "the drag of " + dragged);
        }
        else if (clicked is Component { IsActive: true } component && component.Object.InteractableInTree
            && HitAll(world).FirstOrDefault() is { } hit && Handler<IClickHandler>(hit) == clicked)
        {
            Guard.Run(() => clicked.OnClicked(Pointer), "the click of " + clicked);
        }
    }

    public void Wheel(Vector2 world, float notches)
    {
        Pointer.Position = world;
        if (HitAll(world).FirstOrDefault() is { InteractableInTree: true } hit && Handler<IScrollHandler>(hit) is { } scrolled)
            Guard.Run(() => scrolled.OnScrolled(Pointer, notches), "the wheel on " + scrolled);
    }

    internal IEnumerable<SceneObject> HitAll(Vector2 world)
    {
        SceneState scene = Runtime.Current.Scene;
        for (int i = scene.Lifted.Count - 1; i >= 0; i--)
        {
            SceneObject lifted = scene.Lifted[i];
            if (TakesInput(lifted.Parent))
                foreach (SceneObject hit in Hits(lifted, world, lifted.Lift!.Clickable))
                    yield return hit;
        }
        foreach (SceneObject hit in Hits(scene.Root, world, true))
            yield return hit;
    }

    // The drawing order backwards: the last child is on top, the object itself behind its children.
    private static IEnumerable<SceneObject> Hits(SceneObject at, Vector2 world, bool clickable)
    {
        if (!at.ActiveInTree || !at.BlocksInput)
            yield break;
        bool inside = at.Rect.Contains(at.ToLocal(world));
        if (at.Clip && !inside)
            yield break;
        for (int i = at.Children.Count - 1; i >= 0; i--)
            if (at.Children[i].Lift == null)
                foreach (SceneObject hit in Hits(at.Children[i], world, clickable))
                    yield return hit;
        if (inside && clickable && (at.CatchesInput || HasHandler(at)))
            yield return at;
    }

    private static bool TakesInput(SceneObject? at)
    {
        for (; at != null; at = at.Parent)
            if (!at.BlocksInput)
                return false;
        return true;
    }

    private static bool HasHandler(SceneObject at)
    {
        foreach (Component component in at.Components)
            if (component.IsActive && component is IPressHandler or IClickHandler or IDragHandler or IScrollHandler)
                return true;
        return false;
    }

    private static T? Handler<T>(SceneObject hit) where T : class
    {
        for (SceneObject? at = hit; at != null; at = at.Parent)
            foreach (Component component in at.Components)
                if (component.IsActive && component is T handler)
                    return handler;
        return null;
    }

    private void Release()
    {
        IPressHandler? pressed = _pressed;
        _pressed = null;
        if (pressed != null)
            Guard.Run(() => pressed.OnReleased(Pointer), "the release of " + pressed);
    }
}
