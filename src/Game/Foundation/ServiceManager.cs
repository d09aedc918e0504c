// Finds the object that provides a service at the moment, by the service's interface.
using System.Diagnostics.CodeAnalysis;

namespace Orvel.Foundation;

public static class ServiceManager
{
    private static Dictionary<Type, object> Services => Runtime.Get<Table>().Services;

    /// <summary>Replaces an earlier provider of the same service.</summary>
    public static void Register<T>(T service) where T : class => Register([new(typeof(T), service)]);

    /// <summary>Registers several at once, each under the interface that it provides.</summary>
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

    /// <summary>Removes the provider. One that has a successor already leaves it in its place.</summary>
    public static void Unregister<T>(T service) where T : class
    {
        if (Services.TryGetValue(typeof(T), out object? found) && ReferenceEquals(found, service))
            Services.Remove(typeof(T));
    }

    /// <summary>Leaves the service without a provider, whoever that is.</summary>
    public static void Unregister<T>() where T : class => Services.Remove(typeof(T));

    public static void ClearServices() => Services.Clear();

    private sealed class Table
    {
        public Dictionary<Type, object> Services { get; } = [];
    }
}
