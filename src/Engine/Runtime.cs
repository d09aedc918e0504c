// Everything process-wide of one running game; disposing it and starting another gives a clean one.
namespace Orvel.Engine;

/// <summary>What a game is started with.</summary>
public sealed class RuntimeSettings
{
    /// <summary>The folder of this game's saved data.</summary>
    public string DataFolder { get; init; } = Path.Combine(Path.GetTempPath(), "orvel-" + Guid.NewGuid().ToString("N"));

    /// <summary>The folder of what a player's games share; null for the game's own.</summary>
    public string? SharedFolder { get; init; }

    /// <summary>Set in tests to repeat a round exactly.</summary>
    public int? Seed { get; init; }

    /// <summary>The wall clock at the start, for a game whose time is stepped by hand; null follows the system's.</summary>
    public DateTime? UtcStart { get; init; }
}

public sealed class Runtime : IDisposable
{
    private static Runtime? s_current;

    private readonly Lock _lock = new();
    private readonly List<object> _states = [];
    private readonly List<Action> _emptySlots = [];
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

    public static Runtime Current => s_current ?? throw new InvalidOperationException("No game is running: Runtime.Start comes first.");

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

    /// <summary>The one object of a type that stands behind a static name; made at its first use.</summary>
    public static T Get<T>() where T : class, new() => Slot<T>.State ?? Current.Make<T>();

    /// <summary>One frame: time, tasks, updates, tweens and late updates, in this order.</summary>
    public void Step(double seconds)
    {
        Clock.Advance(seconds);
        Loop.RunPosted();
        Scene.FixedSteps(Clock);
        Scene.Update();
        Loop.Tick();
        Scene.LateUpdate();
        Loop.RunPosted();
        Scene.CheckRects();
        Loop.End();
    }

    /// <summary>Tells every component that the game ends, the application root last, so that what the others credit is saved.</summary>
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
        _emptySlots.ForEach(static empty => empty());
        Log.Forget();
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
            _emptySlots.Add(static () => Slot<T>.State = null);
            return Slot<T>.State = made;
        }
    }

    // Asked for thousands of times in a frame, so that a look at a table would show.
    private static class Slot<T> where T : class
    {
        public static volatile T? State;
    }
}

/// <summary>Runs what may fail without ending the frame: the error is logged with the name of what failed.</summary>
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

    /// <summary>Calls every listener of an event, also behind one that fails.</summary>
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
