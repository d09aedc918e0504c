// Passes on a value at most once per interval, and drops those in between.
namespace Orvel.Services.Analytics;

public sealed class IntervalEventSender<T>(long intervalMs, Action<T>? eventAction)
{
    private long _lastSendMs = -intervalMs;

    public long TimeSinceLastSendMs => Now - _lastSendMs;

    private static long Now => (long)(Time.Real * 1000);

    /// <summary>Calls the constructor's action with this value, or returns false if the interval isn't over.</summary>
    public bool Send(T value)
    {
        if (TimeSinceLastSendMs < intervalMs)
            return false;
        _lastSendMs = Now;
        eventAction?.Invoke(value);
        return true;
    }

    /// <summary>Lets the next value be sent at once, unless the game started less than an interval ago.</summary>
    public void Reset() => _lastSendMs = 0;
}
