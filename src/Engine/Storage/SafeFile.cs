// Saves files safely: a crash at any moment leaves the last saved state intact.
namespace Orvel.Engine.Storage;

public static class SafeFile
{
    private const int MaxTries = 40;
    private const int MaxLockTries = 20;
    private const int MillisecondsBetweenTries = 25;

    public static void Write(string path, string text) => Write(path, writer => writer.Write(text));

    /// <summary>Replaces a file only when the new one is on the disk, and keeps a backup.</summary>
    public static void Write(string path, Action<TextWriter> write, string newEnding = ".new")
    {
        string newPath = path + newEnding;
        using (var stream = new FileStream(newPath, FileMode.Create, FileAccess.Write, FileShare.None))
        {
            using (var writer = new StreamWriter(stream, leaveOpen: true))
                write(writer);
            stream.Flush(flushToDisk: true);
        }
        Replace(path, newPath);
    }

    /// <summary>Reads the file or its backup, and renames a damaged file so that no save overwrites it.</summary>
    public static T? Read<T>(string path, Func<string, T> parse, out bool wasDamaged) where T : class
    {
        wasDamaged = false;
        return ReadOne(path, parse, ref wasDamaged) ?? ReadOne(Backup(path), parse, ref wasDamaged);
    }

    /// <summary>Reads the save before the last one, or returns null if it's missing or damaged.</summary>
    public static T? ReadBackup<T>(string path, Func<string, T> parse) where T : class
    {
        try
        {
            return File.Exists(Backup(path)) ? parse(File.ReadAllText(Backup(path))) : null;
        }
        catch (Exception error)
        {
            Log.Warning($"\"{Backup(path)}\" can't be read: {error.Message}");
            return null;
        }
    }

    /// <summary>Keeps other processes from saving to the file until the result is disposed; returns null if that fails.</summary>
    public static IDisposable? TryLock(string path, bool waits = true)
    {
        for (int tries = 1; ; tries++)
        {
            try
            {
                // Open the lock file for reading only, which works even if another user created it.
                return new FileStream(path + ".lock", FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
            }
            catch (IOException) when (waits && tries < MaxLockTries)
            {
                Thread.Sleep(MillisecondsBetweenTries);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                return null;
            }
        }
    }

    private static string Backup(string path) => path + ".old";

    // Keeps trying for a second, because a virus scanner can block the file on Windows.
    private static void Replace(string path, string newPath)
    {
        for (int tries = 1; ; tries++)
        {
            try
            {
                if (File.Exists(path))
                    File.Replace(newPath, path, Backup(path));
                else
                    File.Move(newPath, path);
                return;
            }
            catch (Exception error) when (OperatingSystem.IsWindows()
                && tries < MaxTries
                && error is IOException or UnauthorizedAccessException)
            {
                Thread.Sleep(MillisecondsBetweenTries);
            }
        }
    }

    private static T? ReadOne<T>(string path, Func<string, T> parse, ref bool wasDamaged) where T : class
    {
        if (!File.Exists(path))
            return null;
        string text = File.ReadAllText(path);
        try
        {
            return parse(text);
        }
        catch (Exception error)
        {
            string aside = $"{path}.damaged-{Guid.NewGuid():N}";
            File.Move(path, aside);
            wasDamaged = true;
            Log.Exception(error, $"\"{path}\" can't be read and was set aside as \"{aside}\"");
            return null;
        }
    }
}
