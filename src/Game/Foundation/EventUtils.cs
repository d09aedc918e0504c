// Calls the listeners of a callback without letting their exceptions reach the caller.
using System.Reflection;

namespace Orvel.Foundation;

public static class EventUtils
{
    /// <summary>Calls the listeners without reflection, unlike <see cref="FireEventInTryCatchWithParam"/>. If one throws, logs it and skips the rest.</summary>
    public static void FireEventWithoutReflection<T>(this EventHandler<T>? handler, object? sender, T args) =>
        Guard.Run(() => handler?.Invoke(sender, args), "an event listener");

    public static void FireEventWithoutReflection(this EventHandler? handler, object? sender, EventArgs args) =>
        Guard.Run(() => handler?.Invoke(sender, args), "an event listener");

    /// <summary>Calls every listener, even after one has thrown.</summary>
    public static void FireEventInTryCatch(this Action? callback) => ForEach(callback, static listener => listener());

    public static void FireEventInTryCatch<T>(this Action<T>? callback, T argument) => ForEach(callback, listener => listener(argument));

    public static void FireEventInTryCatch<T>(this EventHandler<T>? handler, object? sender, T args) => ForEach(handler, listener => listener(sender, args));

    public static void FireEventInTryCatch(this EventHandler? handler, object? sender, EventArgs args) => ForEach(handler, listener => listener(sender, args));

    /// <summary>Calls every listener with these arguments, even after one has thrown.</summary>
    public static void FireEventInTryCatchWithParam(this Delegate? callback, params object?[] arguments) =>
        ForEach(callback, listener => listener.GetType().GetMethod(nameof(Action.Invoke))!
            .Invoke(listener, BindingFlags.DoNotWrapExceptions, binder: null, arguments, culture: null));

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
                // The listener belongs to something that has ended.
            }
            catch (Exception error)
            {
                Log.Exception(error, $"an event listener in {listener.Method.DeclaringType?.Name}");
            }
        }
    }
}
