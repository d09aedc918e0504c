// The game's log: prints entries to standard error and passes them to listeners.
namespace Orvel.Engine;

public enum LogLevel { Info, Warning, Error, Exception }

public readonly record struct LogEntry(LogLevel Level, string Text, Exception? Error);

public static class Log
{
    /// <summary>Raised for each log entry of any level, on the thread that wrote it. Listeners are removed when the game ends.</summary>
    public static event Action<LogEntry>? Written;

    /// <summary>The lowest level that is printed.</summary>
    public static LogLevel MinimumLevel { get; set; } = LogLevel.Warning;

    public static void Info(string text) => Write(new LogEntry(LogLevel.Info, text, Error: null));

    public static void Warning(string text) => Write(new LogEntry(LogLevel.Warning, text, Error: null));

    public static void Error(string text) => Write(new LogEntry(LogLevel.Error, text, Error: null));

    public static void Exception(Exception error, string context = "") =>
        Write(new LogEntry(LogLevel.Exception, context.Length == 0 ? error.Message : context + ": " + error.Message, error));

    internal static void RemoveListeners() => Written = null;

    public static void Write(LogEntry entry)
    {
        if (entry.Level >= MinimumLevel)
            Print(entry.Error == null ? $"{entry.Level}: {entry.Text}" : $"{entry.Level}: {entry.Text}\n{entry.Error}");
        Written?.Invoke(entry);
    }

    /// <summary>Prints to standard error. If that fails, the text is lost, but the game goes on.</summary>
    internal static void Print(string text)
    {
        try
        {
            Console.Error.WriteLine(text);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Standard error may be a file on a full disk, or a terminal that was closed.
        }
    }
}
