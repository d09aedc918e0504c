// Holds all global state, so that a restart or test begins afresh.
namespace Orvel.Engine;

public sealed class RuntimeSettings
{
    /// <summary>Folder for this game's saved data, by default a new temporary one.</summary>
    public string DataFolder { get; init; } = Path.Combine(Path.GetTempPath(), "orvel-" + Guid.NewGuid().ToString("N"));

    /// <summary>Folder for data that all mini-games share, such as the player's name; null to keep it in <see cref="DataFolder"/>.</summary>
    public string? SharedFolder { get; init; }

    /// <summary>Random seed, set by tests to repeat a round exactly.</summary>
    public int? Seed { get; init; }

    /// <summary>Start date for a clock controlled by a test, or null for the system clock.</summary>
    public DateTime? UtcStart { get; init; }
}

public sealed class Runtime : IDisposable
{
    private static Runtime? s_current;

    private readonly Lock _lock = new();
    private readonly List<object> _states = [];
    private readonly List<Action> _clearSlots = [];
    private readonly SynchronizationContext? _outerContext = SynchronizationContext.Current;

    private Runtime(RuntimeSettings settings)
    {
        Settings = settings;
        Clock = new Clock(settings.UtcStart);
        Random = settings.Seed is { } seed ? new Random(seed) : new Random();
        Loop = new FrameLoop(Clock);
        Scene = new SceneState();
        Input = new InputState();
    }

    public static Runtime Current => s_current ?? throw new InvalidOperationException("No game is running. Call Runtime.Start first.");

    public static bool IsRunning => s_current != null;

    public RuntimeSettings Settings { get; }
    public Clock Clock { get; }
    public Random Random { get; }
    public FrameLoop Loop { get; }
    public SceneState Scene { get; }
    public InputState Input { get; }

    public static Runtime Start(RuntimeSettings? settings = null)
    {
        s_current?.Dispose();
        var runtime = new Runtime(settings ?? new RuntimeSettings());
        s_current = runtime;
        SynchronizationContext.SetSynchronizationContext(runtime.Loop.Context);
        runtime.Scene.Begin();
        return runtime;
    }

    /// <summary>Returns the running game's only instance of a class, created at first use.</summary>
    public static T Get<T>() where T : class, new() => Slot<T>.State ?? Current.Make<T>();

    /// <summary>Runs one frame: clock, posted actions, fixed steps, updates, waiting tasks, tweens, late updates.</summary>
    public void Step(double seconds)
    {
        Clock.Advance(seconds);
        Loop.RunPosted();
        Scene.RunFixedSteps(Clock);
        Scene.Update();
        Loop.Tick();
        Scene.LateUpdate();
        Loop.RunPosted();
        Scene.CheckRects();
        Loop.End();
    }

    /// <summary>Notifies all components that the game is ending, the application root last because it saves.</summary>
    public void Quit() => Scene.Quit();

    public void Dispose()
    {
        if (s_current != this)
            return;
        Loop.WaitForOtherThreads();
        Scene.Root.Destroy();
        Loop.Clear();
        for (int i = _states.Count - 1; i >= 0; i--)
            Guard.Run(_states[i] as IDisposable, static state => state?.Dispose(), "the end of the game");
        _clearSlots.ForEach(static clear => clear());
        Log.RemoveListeners();
        SynchronizationContext.SetSynchronizationContext(_outerContext);
        s_current = null;
    }

    private T Make<T>() where T : class, new()
    {
        lock (_lock)
        {
            if (Slot<T>.State is { } state)
                return state;
            var made = new T();
            _states.Add(made);
            _clearSlots.Add(static () => Slot<T>.State = null);
            return Slot<T>.State = made;
        }
    }

    // Keeps the only instance of a class in a static field, because a dictionary lookup would be too slow.
    private static class Slot<T> where T : class
    {
        public static volatile T? State;
    }
}

/// <summary>Runs code and logs its errors, so that they don't end the frame.</summary>
public static class Guard
{
    public static void Run<T>(T argument, Action<T> action, string name)
    {
        try
        {
            action(argument);
        }
        catch (Exception error)
        {
            Log.Exception(error, name);
        }
    }

    public static void Run(Action action, string name) => Run(action, static run => run(), name);

    /// <summary>Calls every listener of an event, even after one has failed.</summary>
    public static void Raise(Action? listeners, string name)
    {
        foreach (Action listener in Delegate.EnumerateInvocationList(listeners))
            Run(listener, name);
    }

    public static void Raise<T>(Action<T>? listeners, T argument, string name)
    {
        foreach (Action<T> listener in Delegate.EnumerateInvocationList(listeners))
            Run(argument, listener, name);
    }
}
