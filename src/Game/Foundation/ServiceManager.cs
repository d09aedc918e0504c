// Looks up the object that currently provides a service, by the service's interface.
using System.Diagnostics.CodeAnalysis;

namespace Orvel.Foundation;

public static class ServiceManager
{
    private static Dictionary<Type, object> Services => Runtime.Get<Table>().Services;

    /// <summary>Replaces any earlier provider of this service.</summary>
    public static void Register<T>(T service) where T : class => Register([new(typeof(T), service)]);

    /// <summary>Registers several services, each under its interface.</summary>
    public static void Register(IEnumerable<KeyValuePair<Type, object>> services)
    {
        foreach ((Type type, object service) in services)
            Services[type] = service;
    }

    public static T Get<T>() where T : class =>
        TryGet(out T? service) ? service : throw new InvalidOperationException($"Service of type {typeof(T).FullName} not resolved.");

    public static bool TryGet<T>([NotNullWhen(true)] out T? service) where T : class
    {
        service = Services.TryGetValue(typeof(T), out object? found) ? (T)found : null;
        return service != null;
    }

    /// <summary>Removes a service, unless another object has already replaced it.</summary>
    public static void Unregister<T>(T service) where T : class
    {
        if (Services.TryGetValue(typeof(T), out object? found) && ReferenceEquals(found, service))
            Services.Remove(typeof(T));
    }

    /// <summary>Removes the current provider of a service, whichever object it is.</summary>
    public static void Unregister<T>() where T : class => Services.Remove(typeof(T));

    public static void ClearServices() => Services.Clear();

    private sealed class Table
    {
        public Dictionary<Type, object> Services { get; } = [];
    }
}
