// Passes on a value at most once per interval, and drops those in between.
namespace Orvel.Services.Analytics;

public sealed class IntervalEventSender<T>(long intervalMs, Action<T>? eventAction)
{
    private long _lastSendMs = -intervalMs;

    public long TimeSinceLastSendMs => Now - _lastSendMs;

    private static long Now => (long)(Time.Real * 1000);

    /// <summary>Returns true if the value was passed on, false if it was dropped.</summary>
    public bool Send(T value)
    {
        if (TimeSinceLastSendMs < intervalMs)
            return false;
        _lastSendMs = Now;
        eventAction?.Invoke(value);
        return true;
    }

    /// <summary>Lets the next value through at once, except during the first interval after the game's start.</summary>
    public void Reset() => _lastSendMs = 0;
}
