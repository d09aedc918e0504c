// A file of lines that never keeps its writer waiting and never grows beyond a limit.
using System.Text;

namespace Orvel.Platform;

/// <summary>A full file becomes the ".old" one; the one before that goes.</summary>
public sealed class LogFile(string path) : IDisposable
{
    public const int LongestFile = 1 << 20;

    // In characters. What a hanging disk leaves no room for is dropped.
    private const int MostWaiting = LongestFile / 4;

    private static readonly TimeSpan s_gathering = TimeSpan.FromSeconds(0.5);

    private readonly StringBuilder _waiting = new();
    private readonly Lock _disk = new();
    private bool _isClosed;

    /// <summary>The line reaches the disk in a moment, with those that follow it. Any thread may call this.</summary>
    public void Add(string line)
    {
        lock (_waiting)
        {
            if (_isClosed || _waiting.Length + line.Length >= MostWaiting)
                return;
            if (_waiting.Length == 0)
                Task.Delay(s_gathering).ContinueWith(_ => Save(), TaskScheduler.Default);
            _waiting.Append(line).Append('\n');
        }
    }

    /// <summary>Waits for the disk; later lines are dropped.</summary>
    public void Dispose()
    {
        lock (_waiting)
            _isClosed = true;
        Save();
    }

    private void Save()
    {
        lock (_disk)
        {
            byte[] lines = TakeWaiting();
            if (lines.Length == 0)
                return;
            try
            {
                if (new FileInfo(path) is { Exists: true } file && file.Length + lines.Length > LongestFile)
                    file.MoveTo(path + ".old", true);
                File.AppendAllBytes(path, lines);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Info($"\"{path}\" can't be written: {error.Message}");
            }
        }
    }

    private byte[] TakeWaiting()
    {
        lock (_waiting)
        {
            byte[] lines = Encoding.UTF8.GetBytes(_waiting.ToString());
            _waiting.Clear();
            return lines;
        }
    }
}
