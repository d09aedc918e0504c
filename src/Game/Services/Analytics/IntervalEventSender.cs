// Passes a value on at most once in an interval; what comes in between is dropped.
namespace Orvel.Services.Analytics;

public sealed class IntervalEventSender<T>(long intervalMs, Action<T>? eventAction)
{
    private long _lastSendMs = -intervalMs;

    public long TimeSinceLastSendMs => Now - _lastSendMs;

    private static long Now => (long)(Time.Real * 1000);

    /// <summary>Whether the value was passed on.</summary>
    public bool Send(T value)
    {
        if (TimeSinceLastSendMs < intervalMs)
            return false;
        _lastSendMs = Now;
        eventAction?.Invoke(value);
        return true;
    }

    /// <summary>Counts as if the last value had been sent at the game's start.</summary>
    public void Reset() => _lastSendMs = 0;
}
