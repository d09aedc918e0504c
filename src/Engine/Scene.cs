// The scene of the running game: its root object, and the components that are called every frame.
namespace Orvel.Engine;

/// <summary>
/// Forwards to the state of Runtime.Current, so its members throw an InvalidOperationException
/// while no game is running.
/// </summary>
public static class Scene
{
    private static SceneState State => Runtime.Current.Scene;

    /// <summary>The root object, which covers the whole game window with its origin in the centre.</summary>
    public static SceneObject Root => State.Root;

    public static bool IsQuitting => State.IsQuitting;

    /// <summary>The first component of this type in an active object, or null.</summary>
    public static T? Find<T>() where T : class => FindAll<T>().FirstOrDefault();

    /// <summary>
    /// A match that isn't a Component passes without the check for an active object.
    /// </summary>
    public static IEnumerable<T> FindAll<T>() where T : class =>
        Root.FindAll<T>().Where(static found => found is not Component component || component.Object.ActiveInTree);

    /// <summary>Raised when <see cref="Root"/> changes its size, because the window's proportions have changed.</summary>
    public static event Action? Resized { add => State.Resized += value; remove => State.Resized -= value; }
}

/// <summary>
/// Runtime.Step drives this once a frame: fixed steps, Update, LateUpdate, then CheckRects.
/// Register puts a component only into the lists of the hooks it overrides, so the others cost
/// nothing per frame.
/// </summary>
public sealed class SceneState
{
    private const double FixedSeconds = 0.02;

    /// <summary>
    /// A null marks a component that has unregistered. CallAll sweeps the nulls out of its lists,
    /// and LateUpdate those of _sized.
    /// </summary>
    private readonly List<Component?> _updated = [], _lateUpdated = [], _fixed = [], _sized = [];
    private readonly List<Component> _starting = [];
    private readonly List<SceneObject> _lifted = [];
    private double _fixedTime;

    public SceneObject Root { get; } = new("Root") { Size = new Vector2(Units.CanvasWidth, Units.CanvasHeight) };

    public bool IsFocused { get; private set; } = true;

    internal bool IsQuitting { get; private set; }

    /// <summary>Objects drawn above the scene, topmost last.</summary>
    internal IReadOnlyList<SceneObject> Lifted => _lifted;

    /// <summary>Components waiting for their OnActivated or OnDeactivated call.</summary>
    internal List<Component> PendingNotifications { get; } = [];

    /// <summary>Pixels per canvas unit.</summary>
    internal float Scale { get; private set; } = 1;

    internal SceneRenderer? Renderer { get; set; }

    internal event Action? Resized;

    internal void Begin() => Root.UpdateActiveInTree();

    /// <summary>Fits the 1080 x 1920 design into the game window, and returns the pixels per canvas unit.</summary>
    public float Fit(float pixelWidth, float pixelHeight)
    {
        // The smaller ratio keeps the whole design visible, and the other side gains canvas units.
        // A window of 540 x 1200 pixels gives min(0.625, 0.5) = 0.5 and a root of 1080 x 2400.
        float scale = Math.Min(pixelHeight / Units.CanvasHeight, pixelWidth / Units.CanvasWidth);
        Scale = scale;
        var size = new Vector2(pixelWidth, pixelHeight) / scale;
        // The distance is squared, so changes of up to 0.1 canvas units don't resize the root.
        if (Vector2.DistanceSquared(size, Root.Size) > 0.01f)
        {
            Root.Size = size;
            Guard.Raise(Resized, "a resize");
            CheckRects();
        }
        return scale;
    }

    public void SetFocus(bool focused)
    {
        if (IsFocused == focused)
            return;
        IsFocused = focused;
        foreach (Component component in AllComponents())
            component.Call(focused ? static one => one.OnFocusChanged(true) : static one => one.OnFocusChanged(false));
    }

    internal void Quit()
    {
        if (IsQuitting)
            return;
        // Set before the calls, so that a handler that calls Quit again returns at once.
        IsQuitting = true;
        foreach (Component component in AllComponents().OrderBy(static one => one.QuitOrder))
            component.Call(static one => one.OnQuitting());
    }

    internal void Register(Component component)
    {
        if (component.Overridden.HasFlag(Component.Hooks.Update)) _updated.Add(component);
        if (component.Overridden.HasFlag(Component.Hooks.LateUpdate)) _lateUpdated.Add(component);
        if (component.Overridden.HasFlag(Component.Hooks.FixedStep)) _fixed.Add(component);
        if (component.Overridden.HasFlag(Component.Hooks.Rect)) _sized.Add(component);
        // IsStarted keeps a component that registers again from getting a second OnStart.
        if (component.Overridden.HasFlag(Component.Hooks.Start) && !component.IsStarted) _starting.Add(component);
    }

    internal void Unregister(Component component)
    {
        if (component.Overridden.HasFlag(Component.Hooks.Update)) Forget(_updated, component);
        if (component.Overridden.HasFlag(Component.Hooks.LateUpdate)) Forget(_lateUpdated, component);
        if (component.Overridden.HasFlag(Component.Hooks.FixedStep)) Forget(_fixed, component);
        if (component.Overridden.HasFlag(Component.Hooks.Rect)) Forget(_sized, component);
        // Can be removed outright, because Update only ever takes the first entry and holds no
        // index across a call.
        _starting.Remove(component);
    }

    internal void SetLifted(SceneObject lifted, bool on)
    {
        // Removing it first lets a repeated call move the object to a changed layer or order.
        _lifted.Remove(lifted);
        if (!on)
            return;
        Lift lift = lifted.Lift!;
        // Finds the first object that sorts higher, by layer and then order. Among equals the
        // newcomer goes last, so it is drawn on top: a new 2 in 1, 2, 3 lands just before the 3.
        int above = _lifted.FindIndex(other => (other.Lift!.Layer, other.Lift.Order).CompareTo((lift.Layer, lift.Order)) > 0);
        _lifted.Insert(above < 0 ? _lifted.Count : above, lifted);
    }

    internal void RunFixedSteps(Clock clock)
    {
        _fixedTime += clock.Delta;
        // The remainder carries over to the next frame: 0.05 seconds run two steps and leave 0.01.
        // The small tolerance keeps rounding errors from delaying a step that is due.
        for (; _fixedTime >= FixedSeconds - 1e-9; _fixedTime -= FixedSeconds)
            CallAll(_fixed, static one => one.OnFixedStep());
    }

    internal void Update()
    {
        // Components that register during an OnStart are started in this loop too, before the
        // updates begin.
        while (_starting.Count > 0)
        {
            Component component = _starting[0];
            _starting.RemoveAt(0);
            component.IsStarted = true;
            component.Call(static one => one.OnStart());
        }
        CallAll(_updated, static one => one.OnUpdate());
    }

    internal void LateUpdate()
    {
        CallAll(_lateUpdated, static one => one.OnLateUpdate());
        // CallAll never gets this list, so its nulls are removed here, outside the index loop of
        // CheckRects.
        _sized.RemoveAll(static one => one == null);
    }

    // Calls OnRectChanged wherever a size has changed. This can change further sizes, so it repeats up to five times.
    internal void CheckRects()
    {
        for (int round = 0, changed = 1; round < 5 && changed > 0; round++)
        {
            changed = 0;
            for (int i = 0; i < _sized.Count; i++)
            {
                if (_sized[i] is not { } component)
                    continue;
                var size = new Vector2(component.Object.Width, component.Object.Height);
                if (component.LastSize == size)
                    continue;
                // Stored before the call, so that a size changed by the handler itself is noticed
                // in the next round.
                component.LastSize = size;
                changed++;
                component.Call(static one => one.OnRectChanged());
            }
        }
    }

    private static void Forget(List<Component?> list, Component component)
    {
        int index = list.IndexOf(component);
        if (index >= 0)
            list[index] = null;
    }

    // Components that unregister during the loop leave a null, so that the indexes stay valid.
    private static void CallAll(List<Component?> list, Action<Component> hook)
    {
        // Components added during the loop lie beyond this count and wait for the next call.
        int count = list.Count;
        bool hasNulls = false;
        for (int i = 0; i < count; i++)
        {
            if (list[i] is { } component)
                component.Call(hook);
            else
                hasNulls = true;
        }
        // A null left at an index already passed may stay until the next call, which skips it and
        // sweeps it out.
        if (hasNulls)
            list.RemoveAll(static one => one == null);
    }

    /// <summary>
    /// Copied into an array, so that handlers can add or destroy objects while the callers loop
    /// over it.
    /// </summary>
    private Component[] AllComponents() => [.. Root.FindAll<Component>().Where(static one => one.IsCreated)];
}
