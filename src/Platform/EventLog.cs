// Simulates analytics and crash reports, written to "events.log" in the data folder.
using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

public enum DependencyStatus { Available = 0, Unavailable = 1 }

[JsonObject(MemberSerialization.OptIn)]
public sealed class EventLog : IDisposable
{
    private const int MaxLines = 200;

    private readonly Queue<string> _lines = new();
    private readonly LogFile _file = new(Path.Combine(DataFolder.Path, "events.log"));
    private readonly Clock _clock = Runtime.Current.Clock;
    private string? _lastCrash;

    public EventLog()
    {
        Log.Written += OnLogged;
        AppDomain.CurrentDomain.UnhandledException += OnFatal;
    }

    public static EventLog Current => Runtime.Get<EventLog>();

    /// <summary>How long the simulated analytics service takes to start, in seconds.</summary>
    [JsonProperty] public double StartTime { get; set; } = 0.1;

    /// <summary>If false, the simulated analytics service never starts, so the game sends it nothing.</summary>
    [JsonProperty] public bool IsAvailable { get; set; } = true;

    /// <summary>The newest entries, oldest first.</summary>
    public IReadOnlyCollection<string> Lines
    {
        get
        {
            lock (_lines)
                return _lines.ToArray();
        }
    }

    public async Task<DependencyStatus> CheckAndFixDependenciesAsync()
    {
        await Frame.DelayReal(StartTime);
        return IsAvailable ? DependencyStatus.Available : DependencyStatus.Unavailable;
    }

    /// <summary>Logs an event, but hides any token among its parameters, because players may send their logs to others.</summary>
    public void LogEvent(string name, IEnumerable<(string Name, object? Value)> parameters)
    {
        var line = new StringBuilder(name);
        foreach ((string parameter, object? value) in parameters)
        {
            object? shown = parameter.Contains("token") && value is string token ? $"({token.Length} hidden)" : value;
            line.Append(CultureInfo.InvariantCulture, $" {parameter}={shown}");
        }
        Write(line.ToString());
    }

    public void SetUserProperty(string name, string? value) => Write($"property {name}={value}");

    /// <summary>Adds a message that helps to understand a later crash report.</summary>
    public void LogMessage(object message) => Write("log " + message);

    /// <summary>Thread-safe.</summary>
    public void Write(string line)
    {
        lock (_lines)
        {
            if (_lines.Count == MaxLines)
                _lines.Dequeue();
            _lines.Enqueue(line);
        }
        _file.Add(string.Create(CultureInfo.InvariantCulture, $"{_clock.UtcNow:yyyy-MM-ddTHH:mm:ss} {line.ReplaceLineEndings("\n    ")}"));
    }

    public void Dispose()
    {
        Log.Written -= OnLogged;
        AppDomain.CurrentDomain.UnhandledException -= OnFatal;
        _file.Dispose();
    }

    // Skips a repeated exception, which may be thrown in every frame.
    private void OnLogged(LogEntry entry)
    {
        if (entry.Error != null && Interlocked.Exchange(ref _lastCrash, entry.Text) != entry.Text)
            Write($"exception {entry.Text}\n{entry.Error}");
    }

    private void OnFatal(object sender, UnhandledExceptionEventArgs fatal)
    {
        Write("crash " + fatal.ExceptionObject);
        _file.Dispose();
    }
}
