// Calls the listeners of a plain callback so that one that fails does no harm to the caller.
using System.Reflection;

namespace Orvel.Foundation;

public static class EventUtils
{
    /// <summary>One call for all: the listeners behind one that fails hear nothing.</summary>
    public static void FireEventWithoutReflection<T>(this EventHandler<T>? handler, object? sender, T args) =>
        Guard.Run(() => handler?.Invoke(sender, args), "a listener");

    public static void FireEventWithoutReflection(this EventHandler? handler, object? sender, EventArgs args) =>
        Guard.Run(() => handler?.Invoke(sender, args), "a listener");

    /// <summary>Every listener hears, whatever those before it did. One that belongs to something disposed is passed over.</summary>
    public static void FireEventInTryCatch(this Action? callback) => ForEach(callback, static listener => listener());

    public static void FireEventInTryCatch<T>(this Action<T>? callback, T argument) => ForEach(callback, listener => listener(argument));

    public static void FireEventInTryCatch<T>(this EventHandler<T>? handler, object? sender, T args) => ForEach(handler, listener => listener(sender, args));

    public static void FireEventInTryCatch(this EventHandler? handler, object? sender, EventArgs args) => ForEach(handler, listener => listener(sender, args));

    /// <summary>The same for a callback of any shape.</summary>
    public static void FireEventInTryCatchWithParam(this Delegate? callback, params object?[] arguments) =>
        ForEach(callback, listener => listener.GetType().GetMethod(nameof(Action.Invoke))!.Invoke(listener, BindingFlags.DoNotWrapExceptions, null, arguments, null));

    public static bool IsEventHandlerRegistered<T>(this T? callback, T candidate) where T : Delegate
    {
        foreach (T listener in Delegate.EnumerateInvocationList(callback))
            if (listener.Equals(candidate))
                return true;
        return false;
    }

    private static void ForEach<T>(T? callback, Action<T> call) where T : Delegate
    {
        foreach (T listener in Delegate.EnumerateInvocationList(callback))
        {
            try
            {
                call(listener);
            }
            catch (ObjectDisposedException)
            {
            }
            catch (Exception error)
            {
                Log.Exception(error, $"a listener in {listener.Method.DeclaringType?.Name}");
            }
        }
    }
}
