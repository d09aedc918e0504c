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

/// <summary>A component that is hit elsewhere than in its object's rect.</summary>
internal interface IHitShape
{
    /// <param name="local">A point of the object's own space.</param>
    bool IsHitAt(Vector2 local);
}

/// <summary>The one field that is typed in.</summary>
public interface ITextHandler
{
    void OnTyped(string text);

    /// <summary>A key without a character, or one held with Ctrl: "Backspace", "Ctrl+V".</summary>
    void OnKey(string name);

    void OnFocusLost();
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
    public static SceneObject? HitTest(Vector2 world) => State.HitTest(world);

    /// <summary>Everything at a point that could take taps, the topmost first.</summary>
    public static IReadOnlyList<SceneObject> HitAll(Vector2 world) => [.. State.HitAll(world)];
}

/// <summary>What hosts feed and the scene hears.</summary>
public sealed class InputState
{
    /// <summary>A press that moves further than this is a drag.</summary>
    public const float DragThreshold = 10;

    private readonly List<SceneObject> _hits = [];

    // The objects whose components hear of the running press.
    private SceneObject? _pressed, _clicked, _dragged;
    private ITextHandler? _typedIn;

    public Pointer Pointer { get; } = new();

    internal event Action? BackPressed;
    internal event Action<string>? KeyPressed;
    internal event Action<Pointer>? AnyPressed;

    /// <summary>A host that must be told when text is wanted (an input method) listens here.</summary>
    public event Action<bool>? TextWanted;

    /// <summary>The keyboard writes into this field from now on; null ends it.</summary>
    public void Focus(ITextHandler? field)
    {
        ITextHandler? before = _typedIn;
        if (before == field)
            return;
        _typedIn = field;
        if (before != null)
            Guard.Run(before, static one => one.OnFocusLost(), "the end of typing");
        TextWanted?.Invoke(_typedIn != null);
    }

    public void Type(string text)
    {
        if (_typedIn is { } field)
            Guard.Run(() => field.OnTyped(text), "the typing in " + field);
    }

    /// <summary>A key went down. While text is typed only its field hears of it.</summary>
    public void PressKey(string name)
    {
        if (_typedIn is { } field)
            Guard.Run(() => field.OnKey(name), "the typing in " + field);
        else if (name == "Escape")
            Guard.Raise(BackPressed, "the back key");
        else
            Guard.Raise(KeyPressed, name, "the key " + name);
    }

    public void PointerDown(Vector2 world)
    {
        // The system may keep a release from a window that has lost the mouse.
        _clicked = null;
        PointerUp(Pointer.Position);
        Pointer.Position = Pointer.Start = world;
        Pointer.Delta = Vector2.Zero;
        Pointer.IsDown = true;
        Pointer.IsDragging = false;
        Pointer.Hit = HitTest(world);
        if (_typedIn is Component field && field.Object != Pointer.Hit)
            Focus(null);
        Guard.Raise(AnyPressed, Pointer, "a press");
        if (Pointer.Hit is not { InteractableInTree: true } hit)
            return;
        _pressed = Handling<IPressHandler>(hit);
        _clicked = Handling<IClickHandler>(hit);
        _dragged = Handling<IDragHandler>(hit);
        Tell<IPressHandler>(_pressed, static (one, pointer) => one.OnPressed(pointer), "the press of ");
    }

    public void PointerMove(Vector2 world)
    {
        Pointer.Delta = world - Pointer.Position;
        Pointer.Position = world;
        if (!Pointer.IsDown || _dragged == null)
            return;
        if (!Pointer.IsDragging && Vector2.Distance(world, Pointer.Start) > DragThreshold)
        {
            Pointer.IsDragging = true;
            _clicked = null;
            // A button in a list lets go when the list takes over; a slider's handle stays held.
            if (_pressed != _dragged)
                Release();
            Tell<IDragHandler>(_dragged, static (one, pointer) => one.OnDragStarted(pointer), "the drag of ");
        }
        if (Pointer.IsDragging)
            Tell<IDragHandler>(_dragged, static (one, pointer) => one.OnDragged(pointer), "the drag of ");
    }

    public void PointerUp(Vector2 world)
    {
        if (!Pointer.IsDown)
            return;
        PointerMove(world);
        Pointer.IsDown = false;
        SceneObject? clicked = _clicked, dragged = _dragged;
        _clicked = _dragged = null;
        Release();
        if (Pointer.IsDragging)
        {
            Pointer.IsDragging = false;
            Tell<IDragHandler>(dragged, static (one, pointer) => one.OnDragEnded(pointer), "the drag of ");
        }
        else if (clicked is { ActiveInTree: true, InteractableInTree: true }
            && HitTest(world) is { } hit && Handling<IClickHandler>(hit) == clicked)
        {
            Tell<IClickHandler>(clicked, static (one, pointer) => one.OnClicked(pointer), "the click of ");
        }
    }

    public void Wheel(Vector2 world, float notches)
    {
        Pointer.Position = world;
        if (HitTest(world) is { InteractableInTree: true } hit && Handling<IScrollHandler>(hit) is { } scrolled)
            Tell<IScrollHandler>(scrolled, (one, pointer) => one.OnScrolled(pointer, notches), "the wheel on ");
    }

    /// <summary>A press where the pointer is now would be answered by a control.</summary>
    internal bool IsOverControl =>
        HitTest(Pointer.Position) is { InteractableInTree: true } hit && Handling<IPressHandler>(hit)?.Get<Control>() is { Interactable: true };

    internal SceneObject? HitTest(Vector2 world) => HitAll(world) is [var top, ..] ? top : null;

    // The answer holds until the next question.
    internal List<SceneObject> HitAll(Vector2 world)
    {
        _hits.Clear();
        SceneState scene = Runtime.Current.Scene;
        for (int i = scene.Lifted.Count - 1; i >= 0; i--)
            if (scene.Lifted[i].Lift!.Clickable && TakesInput(scene.Lifted[i].Parent))
                AddHits(scene.Lifted[i], world);
        AddHits(scene.Root, world);
        return _hits;
    }

    // The drawing order backwards: the last child is on top, the object itself behind its children.
    private void AddHits(SceneObject at, Vector2 world)
    {
        if (!at.ActiveInTree || !at.BlocksInput || at.Clip && !at.Contains(world))
            return;
        for (int i = at.Children.Count - 1; i >= 0; i--)
            if (at.Children[i].Lift == null)
                AddHits(at.Children[i], world);
        if ((at.CatchesInput || HasHandler(at)) && at.IsHitAt(world))
            _hits.Add(at);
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

    /// <summary>The nearest object with a component of this kind.</summary>
    private static SceneObject? Handling<T>(SceneObject hit) where T : class
    {
        for (SceneObject? at = hit; at != null; at = at.Parent)
            foreach (Component component in at.Components)
                if (component.IsActive && component is T)
                    return at;
        return null;
    }

    private void Tell<T>(SceneObject? at, Action<T, Pointer> action, string what) where T : class
    {
        for (int i = 0; i < at?.Components.Count; i++)
        {
            Component component = at.Components[i];
            // Who was switched off in the middle must still hear of the end.
            if (component is not T handler || !component.IsAlive)
                continue;
            try
            {
                action(handler, Pointer);
            }
            catch (Exception error)
            {
                Log.Exception(error, what + component);
            }
        }
    }

    private void Release()
    {
        SceneObject? pressed = _pressed;
        _pressed = null;
        Tell<IPressHandler>(pressed, static (one, pointer) => one.OnReleased(pointer), "the release of ");
    }
}
