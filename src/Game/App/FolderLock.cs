// Marks a data folder as in use, so that two game windows can't overwrite each other's saves.
using Orvel.Engine.Storage;

namespace Orvel.App;

/// <summary>The system frees the lock even after a crash. Create it first: services end in reverse order, and their last saves need it.</summary>
internal sealed class FolderLock : IDisposable
{
    private const double SecondsBetweenTries = 0.25;

    private FileStream? _file;

    /// <summary>Returns true if another game window is using the folder.</summary>
    public static bool IsTaken(string folder)
    {
        using var probe = new FolderLock();
        return !probe.TryTake(folder);
    }

    /// <summary>Returns false if another game window is using the folder.</summary>
    public bool TryTake(string? folder = null)
    {
        string? path = null;
        try
        {
            path = Path.Combine(folder ?? DataFolder.Path, "running.lock");
            _file ??= new FileStream(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Return true for a read-only folder: nothing can be saved there, so it needs no lock.
            return error is UnauthorizedAccessException || !File.Exists(path);
        }
    }

    public async Task TakeAsync()
    {
        while (!TryTake())
            await Frame.DelayReal(SecondsBetweenTries);
    }

    public void Dispose() => _file?.Dispose();
}
