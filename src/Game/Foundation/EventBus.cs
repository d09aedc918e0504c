// The bus on which the subsystems tell each other what happened: one ordered list of handlers for each type of event.
namespace Orvel.Foundation;

/// <summary>A small record of one happening. The bus goes by its type; the name is for messages only.</summary>
public interface IEvent
{
    /// <summary>ChipAddedEvent is "chip_added". Events with a fixed name have it from <see cref="EventNames"/>.</summary>
    string EventName => StringUtils.ToSnakeCase(GetType().Name.Replace("Event", "", StringComparison.Ordinal));
}

public static class EventExtensions
{
    /// <summary>Tells every handler of this type of event, in order, before it returns.</summary>
    public static void Raise<T>(this T message) where T : IEvent => Observer.Execute(message);
}

/// <summary>The handlers of one type of event, seen from outside: equal handlers (same method, same target) are kept once.</summary>
public interface IEventBinding<T> : IEventBinding where T : IEvent
{
    void Subscribe(Action<T>? handler);

    /// <summary>Puts the handler before all others. One that is subscribed already keeps its place.</summary>
    void SubscribePrimary(Action<T>? handler);

    void Unsubscribe(Action<T> handler);

    /// <summary>Who is removed while this runs is skipped, who is added waits for the next event, who fails is logged.</summary>
    void Execute(T message);
}

public interface IEventBinding
{
    /// <summary>The type of event that is heard here.</summary>
    Type GenericType { get; }
}

/// <summary>The bus of the running game. Main thread only.</summary>
public sealed class Observer
{
    private readonly Dictionary<Type, IEventBinding> _bindings = [];

    public static Observer Instance => Runtime.Get<Observer>();

    /// <summary>The handlers of one type of event. Abstract bases have none: an event is heard by its own type.</summary>
    public IEventBinding<T> Get<T>() where T : IEvent =>
        Find<T>() ?? throw new KeyNotFoundException($"{typeof(T).Name} is no event of its own.");

    public static void Execute<T>(T message) where T : IEvent
    {
        if (Instance.Find<T>() is { } binding)
            binding.Execute(message);
        else
            Log.Error($"Event binding for '{message.EventName}' cannot be found!");
    }

    private EventBinding<T>? Find<T>() where T : IEvent
    {
        if (_bindings.TryGetValue(typeof(T), out IEventBinding? binding))
            return (EventBinding<T>)binding;
        if (typeof(T).IsAbstract)
            return null;
        var made = new EventBinding<T>();
        _bindings.Add(made.GenericType, made);
        return made;
    }
}

/// <inheritdoc cref="IEventBinding{T}"/>
public sealed class EventBinding<T> : IEventBinding<T> where T : IEvent
{
    // Replaced, never changed: a dispatch goes on over the list it began with.
    private Action<T>[] _subscribers = [];

    public Type GenericType => typeof(T);

    public void Subscribe(Action<T>? handler)
    {
        if (handler != null && !IsRegistered(handler))
            _subscribers = [.. _subscribers, handler];
    }

    public void SubscribePrimary(Action<T>? handler)
    {
        if (handler != null && !IsRegistered(handler))
            _subscribers = [handler, .. _subscribers];
    }

    public void Unsubscribe(Action<T> handler)
    {
        int at = Array.IndexOf(_subscribers, handler);
        if (at >= 0)
            _subscribers = [.. _subscribers[..at], .. _subscribers[(at + 1)..]];
    }

    public bool IsRegistered(Action<T> handler) => Array.IndexOf(_subscribers, handler) >= 0;

    public void Clear() => _subscribers = [];

    public void Execute(T message)
    {
        Action<T>[] snapshot = _subscribers;
        foreach (Action<T> handler in snapshot)
        {
            if (_subscribers != snapshot && !IsRegistered(handler))
                continue;
            try
            {
                handler(message);
            }
            catch (Exception error)
            {
                Log.Exception(error, $"a handler of {typeof(T).Name}");
            }
        }
    }
}
