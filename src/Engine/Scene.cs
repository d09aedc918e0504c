// The scene of the running game: its root and what is called every frame.
namespace Orvel.Engine;

public static class Scene
{
    private static SceneState State => Runtime.Current.Scene;

    /// <summary>The whole canvas, the origin in its middle.</summary>
    public static SceneObject Root => State.Root;

    /// <summary>From the first notice of the end on.</summary>
    public static bool IsQuitting => State.IsQuitting;

    /// <summary>The first component of a type in active objects.</summary>
    public static T? Find<T>() where T : class => FindAll<T>().FirstOrDefault();

    public static IEnumerable<T> FindAll<T>() where T : class =>
        Root.FindAll<T>().Where(static one => one is not Component component || component.Object.ActiveInTree);

    /// <summary>Raised when the canvas has another size.</summary>
    public static event Action? Resized { add => State.Resized += value; remove => State.Resized -= value; }
}

public sealed class SceneState
{
    private const double FixedSeconds = 0.02;

    private readonly List<Component?> _updated = [], _lateUpdated = [], _fixed = [], _sized = [];
    private readonly List<Component> _starting = [];
    private readonly List<SceneObject> _lifted = [];
    private double _fixedTime;

    public SceneObject Root { get; } = new("Root") { Size = new Vector2(Units.CanvasWidth, Units.CanvasHeight) };

    public bool IsFocused { get; private set; } = true;

    internal bool IsQuitting { get; private set; }

    /// <summary>Lifted objects, the topmost last.</summary>
    internal IReadOnlyList<SceneObject> Lifted => _lifted;

    /// <summary>Components that are about to hear that they are switched on or off; a change within a hook adds its own behind them.</summary>
    internal List<Component> PendingNotifications { get; } = [];

    /// <summary>Pixels of one canvas unit.</summary>
    internal float Scale { get; private set; } = 1;

    internal SceneRenderer? Renderer { get; set; }

    internal event Action? Resized;

    internal void Begin() => Root.Awaken();

    /// <summary>
    /// Fits the canvas to a window: the design's height fills it; a window narrower than the design keeps the design's
    /// width and shows more above and below. Returns the pixels of one canvas unit.
    /// </summary>
    public float Fit(float pixelWidth, float pixelHeight)
    {
        float scale = Math.Min(pixelHeight / Units.CanvasHeight, pixelWidth / Units.CanvasWidth);
        Scale = scale;
        var size = new Vector2(pixelWidth, pixelHeight) / scale;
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
        foreach (Component component in Everyone())
            component.Call(focused ? static one => one.OnFocusChanged(true) : static one => one.OnFocusChanged(false));
    }

    internal void Quit()
    {
        if (IsQuitting)
            return;
        IsQuitting = true;
        foreach (Component component in Everyone().OrderBy(static one => one.QuitOrder))
            component.Call(static one => one.OnQuitting());
    }

    internal void Register(Component component)
    {
        if (component.Has.HasFlag(Component.Hooks.Update)) _updated.Add(component);
        if (component.Has.HasFlag(Component.Hooks.LateUpdate)) _lateUpdated.Add(component);
        if (component.Has.HasFlag(Component.Hooks.FixedStep)) _fixed.Add(component);
        if (component.Has.HasFlag(Component.Hooks.Rect)) _sized.Add(component);
        if (component.Has.HasFlag(Component.Hooks.Start) && !component.IsStarted) _starting.Add(component);
    }

    internal void Unregister(Component component)
    {
        if (component.Has.HasFlag(Component.Hooks.Update)) Forget(_updated, component);
        if (component.Has.HasFlag(Component.Hooks.LateUpdate)) Forget(_lateUpdated, component);
        if (component.Has.HasFlag(Component.Hooks.FixedStep)) Forget(_fixed, component);
        if (component.Has.HasFlag(Component.Hooks.Rect)) Forget(_sized, component);
        _starting.Remove(component);
    }

    internal void SetLifted(SceneObject lifted, bool on)
    {
        _lifted.Remove(lifted);
        if (!on)
            return;
        Lift lift = lifted.Lift!;
        int at = _lifted.FindIndex(other => (other.Lift!.Layer, other.Lift.Order).CompareTo((lift.Layer, lift.Order)) > 0);
        _lifted.Insert(at < 0 ? _lifted.Count : at, lifted);
    }

    internal void FixedSteps(Clock clock)
    {
        _fixedTime += clock.Delta;
        for (; _fixedTime >= FixedSeconds - 1e-9; _fixedTime -= FixedSeconds)
            Each(_fixed, static one => one.OnFixedStep());
    }

    internal void Update()
    {
        while (_starting.Count > 0)
        {
            Component component = _starting[0];
            _starting.RemoveAt(0);
            component.IsStarted = true;
            component.Call(static one => one.OnStart());
        }
        Each(_updated, static one => one.OnUpdate());
    }

    internal void LateUpdate()
    {
        Each(_lateUpdated, static one => one.OnLateUpdate());
        _sized.RemoveAll(static one => one == null);
    }

    // A layout that sizes its children may cause another change; a few rounds settle every sound tree.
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
                if (component.SeenSize == size)
                    continue;
                component.SeenSize = size;
                changed++;
                component.Call(static one => one.OnRectChanged());
            }
        }
    }

    private static void Forget(List<Component?> list, Component component)
    {
        int at = list.IndexOf(component);
        if (at >= 0)
            list[at] = null;
    }

    // What leaves the list during the walk becomes an empty place, cleared at the end.
    private static void Each(List<Component?> list, Action<Component> hook)
    {
        int count = list.Count;
        bool holes = false;
        for (int i = 0; i < count; i++)
        {
            if (list[i] is { } component)
                component.Call(hook);
            else
                holes = true;
        }
        if (holes)
            list.RemoveAll(static one => one == null);
    }

    private Component[] Everyone() => [.. Root.FindAll<Component>().Where(static one => one.IsCreated)];
}
