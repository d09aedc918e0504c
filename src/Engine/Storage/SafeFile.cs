// Saves a file so that an end at any moment loses nothing that was saved before.
namespace Orvel.Engine.Storage;

public static class SafeFile
{
    private const int MostTries = 40, MostTriesForTurn = 20, MillisecondsBetweenTries = 25;

    public static void Write(string path, string text) => Write(path, writer => writer.Write(text));

    /// <summary>Writes a new file, flushes it to the disk and puts it in the place of the old one, which stays as the backup.</summary>
    public static void Write(string path, Action<TextWriter> write, string newEnding = ".new")
    {
        string made = path + newEnding;
        using (var stream = new FileStream(made, FileMode.Create, FileAccess.Write, FileShare.None))
        {
            using (var writer = new StreamWriter(stream, leaveOpen: true))
                write(writer);
            stream.Flush(flushToDisk: true);
        }
        Replace(path, made);
    }

    /// <summary>
    /// Reads the file, or the backup where the file is missing or can't be parsed. What can't be parsed is set aside under
    /// another name, so that no later save destroys it. Null when there is nothing to read.
    /// </summary>
    public static T? Read<T>(string path, Func<string, T> parse, out bool wasDamaged) where T : class
    {
        wasDamaged = false;
        return ReadOne(path, parse, ref wasDamaged) ?? ReadOne(Backup(path), parse, ref wasDamaged);
    }

    /// <summary>What the save before the last one held; null when there was none or it can't be read.</summary>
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

    /// <summary>
    /// Takes the file's lock, so that no other process saves to it until the result is disposed or this process ends. Null when
    /// the lock can't be had. With <paramref name="waits"/> it is tried for half a second.
    /// </summary>
    public static IDisposable? TakeTurn(string path, bool waits = true)
    {
        for (int tries = 1; ; tries++)
        {
            try
            {
                // Only read, because the lock file may have been made by another user.
                return new FileStream(path + ".lock", FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
            }
            catch (IOException) when (waits && tries < MostTriesForTurn)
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

    // Windows refuses it while somebody reads the old file or the backup, as a virus scanner does for a moment.
    private static void Replace(string path, string made)
    {
        for (int tries = 1; ; tries++)
        {
            try
            {
                if (File.Exists(path))
                    File.Replace(made, path, Backup(path));
                else
                    File.Move(made, path);
                return;
            }
            catch (Exception error) when (OperatingSystem.IsWindows() && tries < MostTries && error is IOException or UnauthorizedAccessException)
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
