// Routes the pointer and the keyboard to the scene objects they are meant for.
namespace Orvel.Engine;

/// <summary>The mouse pointer and its current press, in world coordinates.</summary>
public sealed class Pointer
{
    public Vector2 Position { get; internal set; }
    public Vector2 Start { get; internal set; }
    public Vector2 Delta { get; internal set; }
    public bool IsDown { get; internal set; }
    public bool IsDragging { get; internal set; }

    /// <summary>The topmost object under the pointer when the button was pressed.</summary>
    public SceneObject? Hit { get; internal set; }
}

public interface IPressHandler
{
    void OnPressed(Pointer pointer);

    /// <summary>Called when the press ends anywhere, or becomes a drag of another object.</summary>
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
    /// <param name="notches">Steps of the mouse wheel; positive is up.</param>
    void OnScrolled(Pointer pointer, float notches);
}

/// <summary>A component whose tappable area differs from its object's rect.</summary>
internal interface IHitShape
{
    /// <param name="local">A point in the object's own space.</param>
    bool IsHitAt(Vector2 local);
}

/// <summary>A text field, which receives typing while it has the focus.</summary>
public interface ITextHandler
{
    void OnTyped(string text);

    /// <summary>Called for a key that types no character, or a shortcut, with its name: "Backspace", "Ctrl+V".</summary>
    void OnKey(string name);

    void OnFocusLost();
}

public static class Input
{
    public static InputState State => Runtime.Current.Input;

    public static Pointer Pointer => State.Pointer;

    /// <summary>Raised by the Escape key.</summary>
    public static event Action? BackPressed { add => State.BackPressed += value; remove => State.BackPressed -= value; }

    /// <summary>Raised by any key except Escape, with the key's name: "Space", "Return", "Left", "A".</summary>
    public static event Action<string>? KeyPressed { add => State.KeyPressed += value; remove => State.KeyPressed -= value; }

    /// <summary>Raised at every press, whatever it hits.</summary>
    public static event Action<Pointer>? AnyPressed { add => State.AnyPressed += value; remove => State.AnyPressed -= value; }

    /// <summary>The topmost object that takes taps at a point, or null.</summary>
    public static SceneObject? HitTest(Vector2 world) => State.HitTest(world);

    /// <summary>All objects that take taps at a point, topmost first.</summary>
    public static IReadOnlyList<SceneObject> HitAll(Vector2 world) => [.. State.HitAll(world)];
}

/// <summary>Passes mouse and keyboard input from the window or a test to the scene.</summary>
public sealed class InputState
{
    /// <summary>Canvas units that a pressed pointer has to move before the press becomes a drag.</summary>
    public const float DragThreshold = 10;

    private readonly List<SceneObject> _hits = [];

    // The objects that handle the current press, its click and its drag.
    private SceneObject? _pressed, _clicked, _dragged;
    private ITextHandler? _focused;

    public Pointer Pointer { get; } = new();

    internal event Action? BackPressed;
    internal event Action<string>? KeyPressed;
    internal event Action<Pointer>? AnyPressed;

    /// <summary>Raised with true when a text field gets the focus, and with false when none has it any more.</summary>
    public event Action<bool>? TextWanted;

    /// <summary>Sends typed text to this field from now on; null for no field.</summary>
    public void Focus(ITextHandler? field)
    {
        ITextHandler? before = _focused;
        if (before == field)
            return;
        _focused = field;
        if (before != null)
            Guard.Run(before, static one => one.OnFocusLost(), "the end of typing");
        TextWanted?.Invoke(_focused != null);
    }

    public void Type(string text)
    {
        if (_focused is { } field)
            Guard.Run(() => field.OnTyped(text), "the typing in " + field);
    }

    /// <summary>Passes a key to the focused text field, or else to the game.</summary>
    public void PressKey(string name)
    {
        if (_focused is { } field)
            Guard.Run(() => field.OnKey(name), "the typing in " + field);
        else if (name == "Escape")
            Guard.Raise(BackPressed, "the back key");
        else
            Guard.Raise(KeyPressed, name, "the key " + name);
    }

    public void PointerDown(Vector2 world)
    {
        // If the game window missed the release of an earlier press, end that press without a click.
        _clicked = null;
        PointerUp(Pointer.Position);
        Pointer.Position = Pointer.Start = world;
        Pointer.Delta = Vector2.Zero;
        Pointer.IsDown = true;
        Pointer.IsDragging = false;
        Pointer.Hit = HitTest(world);
        if (_focused is Component field && field.Object != Pointer.Hit)
            Focus(null);
        Guard.Raise(AnyPressed, Pointer, "a press");
        if (Pointer.Hit is not { InteractableInTree: true } hit)
            return;
        _pressed = FindHandler<IPressHandler>(hit);
        _clicked = FindHandler<IClickHandler>(hit);
        _dragged = FindHandler<IDragHandler>(hit);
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
            // Release a button when the list around it is dragged; a slider stays pressed.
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
        SceneObject? clicked = _clicked;
        SceneObject? dragged = _dragged;
        _clicked = _dragged = null;
        Release();
        if (Pointer.IsDragging)
        {
            Pointer.IsDragging = false;
            Tell<IDragHandler>(dragged, static (one, pointer) => one.OnDragEnded(pointer), "the drag of ");
        }
        else if (clicked is { ActiveInTree: true, InteractableInTree: true }
            && HitTest(world) is { } hit && FindHandler<IClickHandler>(hit) == clicked)
        {
            Tell<IClickHandler>(clicked, static (one, pointer) => one.OnClicked(pointer), "the click of ");
        }
    }

    public void Wheel(Vector2 world, float notches)
    {
        Pointer.Position = world;
        if (HitTest(world) is { InteractableInTree: true } hit && FindHandler<IScrollHandler>(hit) is { } scrolled)
            Tell<IScrollHandler>(scrolled, (one, pointer) => one.OnScrolled(pointer, notches), "the wheel on ");
    }

    /// <summary>True if the mouse pointer should be shown as a hand.</summary>
    internal bool IsOverControl =>
        HitTest(Pointer.Position) is { InteractableInTree: true } hit
        && FindHandler<IPressHandler>(hit)?.Get<Control>() is { Interactable: true };

    internal SceneObject? HitTest(Vector2 world) => HitAll(world) is [var top, ..] ? top : null;

    // Returns a shared list, which the next call overwrites.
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

    // Adds the objects of this subtree that take taps at a point to the list of hits, topmost first.
    private void AddHits(SceneObject node, Vector2 world)
    {
        if (!node.ActiveInTree || !node.BlocksInput || node.Clip && !node.Contains(world))
            return;
        for (int i = node.Children.Count - 1; i >= 0; i--)
            if (node.Children[i].Lift == null)
                AddHits(node.Children[i], world);
        if ((node.CatchesInput || HasHandler(node)) && node.IsHitAt(world))
            _hits.Add(node);
    }

    private static bool TakesInput(SceneObject? node)
    {
        for (; node != null; node = node.Parent)
            if (!node.BlocksInput)
                return false;
        return true;
    }

    private static bool HasHandler(SceneObject node)
    {
        foreach (Component component in node.Components)
            if (component.IsActive && component is IPressHandler or IClickHandler or IDragHandler or IScrollHandler)
                return true;
        return false;
    }

    /// <summary>The hit object or its nearest ancestor with an active component of this type.</summary>
    private static SceneObject? FindHandler<T>(SceneObject hit) where T : class
    {
        for (SceneObject? node = hit; node != null; node = node.Parent)
            foreach (Component component in node.Components)
                if (component.IsActive && component is T)
                    return node;
        return null;
    }

    private void Tell<T>(SceneObject? target, Action<T, Pointer> action, string what) where T : class
    {
        for (int i = 0; i < target?.Components.Count; i++)
        {
            Component component = target.Components[i];
            // Skip only destroyed components: one that was switched off during a press must still be notified of the release.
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
