namespace Orvel.Foundation;

/// <summary>An event on the event bus, where handlers subscribe to its type.</summary>
public interface IEvent
{
    /// <summary>The event's name in logs and reports, by default from the type: ChipAddedEvent becomes "chip_added".</summary>
    string EventName => StringUtils.ToSnakeCase(GetType().Name.Replace("Event", "", StringComparison.Ordinal));
}

public static class EventExtensions
{
    /// <summary>Calls all handlers of this event type, in order, before returning.</summary>
    public static void Raise<T>(this T message) where T : IEvent => Observer.Execute(message);
}

/// <summary>The handlers of one event type, each subscribed only once.</summary>
public interface IEventBinding<T> : IEventBinding where T : IEvent
{
    void Subscribe(Action<T>? handler);

    /// <summary>Adds the handler in front of all others, unless it's already subscribed.</summary>
    void SubscribePrimary(Action<T>? handler);

    void Unsubscribe(Action<T> handler);

    /// <summary>Calls the handlers, skipping any that are removed during the call.</summary>
    void Execute(T message);
}

public interface IEventBinding
{
    Type GenericType { get; }
}

/// <summary>The event bus, despite its name. Use it only on the main thread.</summary>
public sealed class Observer
{
    private readonly Dictionary<Type, IEventBinding> _bindings = [];

    public static Observer Instance => Runtime.Get<Observer>();

    /// <summary>Returns the handlers of an event type, or throws if the type is abstract.</summary>
    public IEventBinding<T> Get<T>() where T : IEvent =>
        Find<T>() ?? throw new KeyNotFoundException($"{typeof(T).Name} is abstract: subscribe to the events derived from it.");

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
        var created = new EventBinding<T>();
        _bindings.Add(created.GenericType, created);
        return created;
    }
}

/// <inheritdoc cref="IEventBinding{T}"/>
public sealed class EventBinding<T> : IEventBinding<T> where T : IEvent
{
    // Replace this array instead of modifying it, because a running event may be iterating over it.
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
        int index = Array.IndexOf(_subscribers, handler);
        if (index >= 0)
            _subscribers = [.. _subscribers[..index], .. _subscribers[(index + 1)..]];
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
