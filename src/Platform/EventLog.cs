// Takes what a cloud would get of reports and crashes: the newest stand in memory, and in "events.log" of the data folder.
using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

public enum DependencyStatus { Available = 0, Unavailable = 1 }

[JsonObject(MemberSerialization.OptIn)]
public sealed class EventLog : IDisposable
{
    private const int MostLines = 200;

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

    /// <summary>Seconds until reports are taken, and whether they ever are.</summary>
    [JsonProperty] public double StartTime { get; set; } = 0.1;

    [JsonProperty] public bool IsAvailable { get; set; } = true;

    /// <summary>The newest reports, the oldest of them first.</summary>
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

    /// <summary>Of a token only the length is kept: a log is passed around.</summary>
    public void LogEvent(string name, IEnumerable<(string Name, object? Value)> parameters)
    {
        var line = new StringBuilder(name);
        foreach ((string parameter, object? value) in parameters)
            line.Append(CultureInfo.InvariantCulture, $" {parameter}={(parameter.Contains("token") && value is string secret ? $"({secret.Length} hidden)" : value)}");
        Write(line.ToString());
    }

    public void SetUserProperty(string name, string? value) => Write($"property {name}={value}");

    /// <summary>A line that a crash report would show.</summary>
    public void LogMessage(object message) => Write("log " + message);

    /// <summary>Any thread may report.</summary>
    public void Write(string line)
    {
        lock (_lines)
        {
            if (_lines.Count == MostLines)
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

    // What fails in every frame is told once.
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
