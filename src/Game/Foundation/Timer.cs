// A timer that counts milliseconds up or down, with callbacks at an interval and at the end.
namespace Orvel.Foundation;

public enum TimeMode { Realtime, GameTime }

public sealed partial class Timer : IDisposable
{
    /// <summary>Times count as equal if they differ by less than this, in milliseconds, because added-up frame times are inexact.</summary>
    private const double Tolerance = Clock.Tolerance * 1000;

    private readonly TimeMode _mode;
    private double _startTime;
    private double _targetTime;
    private double _clockAtStart;
    private bool _disposed;

    /// <summary>Creates a countdown to 0, whose duration is passed to <see cref="Start(double)"/>.</summary>
    public Timer(Action<Timer>? onTimeElapsed = null, Action<Timer>? onTimeOver = null)
        : this(0, 0, onTimeElapsed, onTimeOver)
    {
    }

    public Timer(
        double startTime, double targetTime,
        Action<Timer>? onTimeElapsed = null, Action<Timer>? onTimeOver = null,
        TimeMode timeMode = TimeMode.Realtime)
    {
        _mode = timeMode;
        WaitsForPlayer = timeMode == TimeMode.GameTime;
        _startTime = CurrentTime = LastElapsedTime = startTime;
        _targetTime = targetTime;
        UpdateDirection();
        OnElapsed = onTimeElapsed;
        OnTimeOver = onTimeOver;
    }

    public Action<Timer>? OnElapsed { get; set; }
    public Action<Timer>? OnTimeOver { get; set; }

    /// <summary>Pauses the timer while a popup, a tutorial, an ad or another program covers the game.</summary>
    public bool WaitsForPlayer { get; init; }

    /// <summary>Milliseconds between two calls of <see cref="OnElapsed"/>.</summary>
    public double ElapsedInterval { get; set; } = 1000;

    public double CurrentTime { get; private set; }
    public double LastElapsedTime { get; private set; }

    /// <summary>The counting direction: 1 is up, -1 is down.</summary>
    public int TimeWay { get; private set; }

    public bool IsRunning { get; private set; }

    public double StartTime
    {
        get => _startTime;
        set
        {
            _startTime = CurrentTime = LastElapsedTime = value;
            UpdateDirection();
            OnElapsed?.Invoke(this);
        }
    }

    public double TargetTime
    {
        get => _targetTime;
        set
        {
            _targetTime = value;
            LastElapsedTime = CurrentTime;
            UpdateDirection();
        }
    }

    public bool IsTimeover => (_targetTime - CurrentTime) * TimeWay <= 0;

    /// <summary>0 at the start time, 1 at the target.</summary>
    public float Progress => _targetTime == _startTime ? 1 : (float)Math.Clamp((CurrentTime - _startTime) / (_targetTime - _startTime), 0, 1);

    public double CurrentTimeBySecond => CurrentTime / 1000;

    private double Now => 1000 * (_mode == TimeMode.Realtime ? Time.Real : Time.Game);

    public TimeSpan ToTimeSpan() => DateUtils.FromMilliseconds(CurrentTime);

    public string ToStringHHDDMM() => DateUtils.ToStringHHDDMM(ToTimeSpan());

    public void Start(double startTime)
    {
        StartTime = startTime;
        Start();
    }

    /// <summary>Starts the timer, or continues it after a pause.</summary>
    public void Start()
    {
        if (_disposed)
            return;
        if (IsRunning)
        {
            Log.Warning("Time is continue.You have to stop first for start it !");
            return;
        }
        IsRunning = true;
        TimerManager.InstanceOrNone?.Add(this);
        _clockAtStart = Now;
        _startTime = CurrentTime = LastElapsedTime;
        UpdateDirection();
        OnElapsed?.Invoke(this);
        CompleteIfOver();
    }

    /// <summary>Pauses the timer; <see cref="Start()"/> continues from its value at the last <see cref="OnElapsed"/> call.</summary>
    public void Stop() => IsRunning = false;

    public void Dispose()
    {
        Stop();
        OnElapsed = OnTimeOver = null;
        _disposed = true;
    }

    internal void Step(bool isPlayerAway)
    {
        if (isPlayerAway && WaitsForPlayer)
        {
            _clockAtStart = Now - (CurrentTime - _startTime) * TimeWay;
            return;
        }
        CurrentTime = _startTime + (Now - _clockAtStart) * TimeWay;
        if ((CurrentTime - LastElapsedTime) * TimeWay >= ElapsedInterval - Tolerance)
        {
            LastElapsedTime = CurrentTime;
            OnElapsed?.Invoke(this);
        }
        CompleteIfOver();
    }

    // Stops the timer if it has reached its target, unless OnElapsed has already stopped it.
    private void CompleteIfOver()
    {
        if (!IsRunning || (_targetTime - CurrentTime) * TimeWay > Tolerance)
            return;
        IsRunning = false;
        CurrentTime = _targetTime;
        OnElapsed?.Invoke(this);
        OnTimeOver?.Invoke(this);
    }

    private void UpdateDirection() => TimeWay = _targetTime < _startTime ? -1 : 1;
}

/// <summary>Updates every running timer once a frame.</summary>
public sealed class TimerManager : SingletonBehaviour<TimerManager>
{
    private readonly List<Timer> _running = [];
    private readonly long _start = Time.UtcMilliseconds;
    private double _playedMs;

    /// <summary>Returns true while a popup, a tutorial or another program covers the board. Timers with WaitsForPlayer then pause.</summary>
    public Func<bool> IsPlayerAway { get; set; } = static () => false;

    /// <summary>
    /// Total milliseconds since the start that weren't spent at the game board, but in a popup, a tutorial, an ad or another program.
    /// If the system clock is set, this total jumps with it, so that a booster's age minus the absences stays right.
    /// </summary>
    public long AwayMs => Time.UtcMilliseconds - _start - (long)_playedMs;

    internal void Add(Timer timer)
    {
        if (!_running.Contains(timer))
            _running.Add(timer);
    }

    protected override void OnUpdate()
    {
        int count = _running.Count;
        // Ads freeze the game time.
        bool isPlayerAway = Time.Frozen || IsPlayerAway();
        if (!isPlayerAway)
            _playedMs += 1000 * Time.RealDelta;
        for (int i = 0; i < count; i++)
        {
            if (_running[i].IsRunning)
                Guard.Run((Timer: _running[i], isPlayerAway), static step => step.Timer.Step(step.isPlayerAway), "a timer");
        }
        _running.RemoveAll(static timer => !timer.IsRunning);
    }
}
