// Base class of everything that gives a scene object its looks or behaviour.
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Orvel.Engine;

public abstract class Component
{
    private static readonly ConcurrentDictionary<Type, Hooks> s_hooks = new();

    private List<Routine>? _routines;
    private CancellationTokenSource? _lifetime;
    private Action? _whenDeactivated;
    private bool _enabled = true;

    protected Component() => Overridden = s_hooks.GetOrAdd(GetType(), FindHooks);

    [Flags]
    internal enum Hooks { None = 0, Update = 1, LateUpdate = 2, FixedStep = 4, Rect = 8, Start = 16 }

    internal Hooks Overridden { get; }
    internal bool IsCreated { get; private set; }
    internal bool IsActivated { get; private set; }
    internal bool IsStarted { get; set; }
    internal Vector2? LastSize { get; set; }

    public SceneObject Object { get; internal set; } = null!;

    public bool IsAlive { get; private set; } = true;

    /// <summary>True while the object is active in the tree and this component is enabled.</summary>
    public bool IsActive => IsActivated;

    /// <summary>False switches off this component alone, as if its object were inactive.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
                return;
            _enabled = value;
            Object?.Invalidate();
            if (Object is not { ActiveInTree: true })
                return;
            if (value)
                Activate();
            else
                Deactivate();
        }
    }

    /// <summary>Cancelled when the component is destroyed.</summary>
    public CancellationToken Lifetime
    {
        get
        {
            if (_lifetime == null)
            {
                _lifetime = new CancellationTokenSource();
                if (!IsAlive)
                    _lifetime.Cancel();
            }
            return _lifetime.Token;
        }
    }

    /// <summary>Order of the <see cref="OnQuitting"/> calls, lowest first.</summary>
    protected internal virtual int QuitOrder => 0;

    /// <summary>Runs an iterator frame by frame until it ends or this component is deactivated. Its first step runs immediately.</summary>
    public Routine StartRoutine(IEnumerator steps)
    {
        var routine = new Routine(this, steps);
        if (!IsAlive)
            routine.Stop();
        _routines ??= [];
        _routines.RemoveAll(static old => !old.IsRunning);
        _routines.Add(routine);
        routine.Step();
        if (routine.IsRunning)
            Runtime.Current.Loop.Add(routine);
        return routine;
    }

    public override string ToString() => Object == null ? GetType().Name : $"{GetType().Name} of \"{Object.Name}\"";

    /// <summary>Registers an action that runs once, at the next deactivation, before <see cref="OnDeactivated"/>.</summary>
    protected void WhenDeactivated(Action undo) => _whenDeactivated += undo;

    /// <summary>Called once, when the object first becomes active, parents before children.</summary>
    protected internal virtual void OnCreated() { }

    /// <summary>Called once, before the first <see cref="OnUpdate"/>.</summary>
    protected internal virtual void OnStart() { }

    protected internal virtual void OnActivated() { }

    /// <summary>Also called when another screen hides the game for a while; <see cref="SceneObject.Active"/> is then still true.</summary>
    protected internal virtual void OnDeactivated() { }

    protected internal virtual void OnUpdate() { }

    protected internal virtual void OnLateUpdate() { }

    /// <summary>Called every 20 ms of game time.</summary>
    protected internal virtual void OnFixedStep() { }

    protected internal virtual void OnDestroyed() { }

    protected internal virtual void OnQuitting() { }

    protected internal virtual void OnFocusChanged(bool focused) { }

    /// <summary>Called when the object's width or height has changed, and once for its first size.</summary>
    protected internal virtual void OnRectChanged() { }

    internal void Create()
    {
        if (IsCreated || !IsAlive)
            return;
        IsCreated = true;
        Call(static one => one.OnCreated());
    }

    internal void Activate()
    {
        // Make sure that OnCreated runs before OnActivated, even if another component activates this one early.
        Create();
        if (IsActivated || !_enabled || !IsAlive || !Object.ActiveInTree)
            return;
        IsActivated = true;
        Runtime.Current.Scene.Register(this);
        Call(static one => one.OnActivated());
    }

    internal void Deactivate()
    {
        if (!IsActivated)
            return;
        IsActivated = false;
        Runtime.Current.Scene.Unregister(this);
        StopRoutines();
        Call(static one => Interlocked.Exchange(ref one._whenDeactivated, null)?.Invoke());
        Call(static one => one.OnDeactivated());
    }

    internal void End()
    {
        if (!IsAlive)
            return;
        Deactivate();
        IsAlive = false;
        StopRoutines();
        Call(static one => one._lifetime?.Cancel());
        if (IsCreated)
            Call(static one => one.OnDestroyed());
    }

    internal void Call(Action<Component> hook)
    {
        try
        {
            hook(this);
        }
        catch (Exception error)
        {
            Log.Exception(error, ToString());
        }
    }

    private void StopRoutines()
    {
        if (_routines is not { Count: > 0 })
            return;
        Routine[] running = [.. _routines];
        _routines.Clear();
        foreach (Routine routine in running)
            routine.Stop();
    }

    private static Hooks FindHooks(Type type)
    {
        bool Overrides(string name)
        {
            const BindingFlags AnyInstanceMethod = BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public;
            return type.GetMethod(name, AnyInstanceMethod, Type.EmptyTypes)!.DeclaringType != typeof(Component);
        }
        return (Overrides(nameof(OnUpdate)) ? Hooks.Update : 0)
            | (Overrides(nameof(OnLateUpdate)) ? Hooks.LateUpdate : 0)
            | (Overrides(nameof(OnFixedStep)) ? Hooks.FixedStep : 0)
            | (Overrides(nameof(OnRectChanged)) ? Hooks.Rect : 0)
            | (Overrides(nameof(OnStart)) ? Hooks.Start : 0);
    }
}
