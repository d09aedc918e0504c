// A log file that never blocks its callers and never exceeds its maximum size.
using System.Text;

namespace Orvel.Platform;

/// <summary>When the file is full, it is renamed to ".old", in place of the previous ".old" file.</summary>
public sealed class LogFile(string path) : IDisposable
{
    public const int MaxBytes = 1 << 20;

    // Maximum characters waiting to be saved; if the disk hangs, further lines are dropped.
    private const int MaxPending = MaxBytes / 4;

    private static readonly TimeSpan s_saveDelay = TimeSpan.FromSeconds(0.5);

    private readonly StringBuilder _pending = new();
    private readonly Lock _disk = new();
    private bool _isClosed;

    /// <summary>Adds a line, which is saved half a second later; thread-safe.</summary>
    public void Add(string line)
    {
        lock (_pending)
        {
            if (_isClosed || _pending.Length + line.Length >= MaxPending)
                return;
            if (_pending.Length == 0)
                Task.Delay(s_saveDelay).ContinueWith(_ => Save(), TaskScheduler.Default);
            _pending.Append(line).Append('\n');
        }
    }

    /// <summary>Waits until the pending lines are on the disk.</summary>
    public void Dispose()
    {
        lock (_pending)
            _isClosed = true;
        Save();
    }

    private void Save()
    {
        lock (_disk)
        {
            byte[] lines = TakePending();
            if (lines.Length == 0)
                return;
            try
            {
                if (new FileInfo(path) is { Exists: true } file && file.Length + lines.Length > MaxBytes)
                    file.MoveTo(path + ".old", overwrite: true);
                File.AppendAllBytes(path, lines);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Info($"\"{path}\" can't be written: {error.Message}");
            }
        }
    }

    private byte[] TakePending()
    {
        lock (_pending)
        {
            byte[] lines = Encoding.UTF8.GetBytes(_pending.ToString());
            _pending.Clear();
            return lines;
        }
    }
}
