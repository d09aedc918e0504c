// Passes a value on at most once in an interval; what comes in between is dropped.
namespace Orvel.Services.Analytics;

public sealed class IntervalEventSender<T>(long intervalMs, Action<T> send)
{
    private double _lastSentMs = double.NegativeInfinity;

    public bool Send(T value)
    {
        double now = Time.Real * 1000;
        if (now - _lastSentMs < intervalMs)
            return false;
        _lastSentMs = now;
        send(value);
        return true;
    }
}
