// Takes what a cloud would get of reports and crashes: the newest stand in memory, all in a file of the data folder.
using System.Globalization;
using System.Text;
using Orvel.Engine.Storage;

namespace Orvel.Platform;

public enum DependencyStatus { Available = 0, Unavailable = 1 }

public sealed class EventLog : IDisposable
{
    private const int MostLines = 200;
    private const long LongestFile = 1 << 20;

    private readonly Queue<string> _lines = new();
    private readonly Lock _lock = new();
    private readonly string _path = Path.Combine(DataFolder.Path, "events.log");
    private StreamWriter? _file;
    private bool _isBroken;

    public static EventLog Current => Runtime.Get<EventLog>();

    /// <summary>Seconds until reports are taken, and whether they ever are.</summary>
    public double StartTime { get; set; } = 0.1;

    public bool IsAvailable { get; set; } = true;

    /// <summary>The newest reports, the oldest of them first.</summary>
    public IReadOnlyCollection<string> Lines => _lines;

    public async Task<DependencyStatus> CheckAndFixDependenciesAsync()
    {
        await Frame.DelayReal(StartTime);
        return IsAvailable ? DependencyStatus.Available : DependencyStatus.Unavailable;
    }

    public void LogEvent(string name, IEnumerable<(string Name, object? Value)> parameters)
    {
        var line = new StringBuilder(name);
        foreach ((string parameter, object? value) in parameters)
            line.Append(CultureInfo.InvariantCulture, $" {parameter}={value}");
        Write(line.ToString());
    }

    public void SetUserProperty(string name, string? value) => Write($"property {name}={value}");

    /// <summary>A line that a crash report would show.</summary>
    public void LogMessage(object message) => Write("log " + message);

    /// <summary>Any thread may report.</summary>
    public void Write(string line)
    {
        lock (_lock)
        {
            if (_lines.Count == MostLines)
                _lines.Dequeue();
            _lines.Enqueue(line);
            if (_isBroken)
                return;
            try
            {
                _file ??= Open();
                _file.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{Time.UtcNow:yyyy-MM-ddTHH:mm:ss} {line}"));
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                _isBroken = true;
                Log.Info($"\"{_path}\" can't be written: {error.Message}");
            }
        }
    }

    public void Dispose()
    {
        lock (_lock)
        {
            _isBroken = true;
            _file?.Dispose();
        }
    }

    // A file that grew long becomes the one before; the one before that goes.
    private StreamWriter Open()
    {
        Directory.CreateDirectory(DataFolder.Path);
        if (File.Exists(_path) && new FileInfo(_path).Length > LongestFile)
            File.Move(_path, _path + ".old", true);
        return new StreamWriter(_path, true);
    }
}
