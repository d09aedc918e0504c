// Locks a data folder, so that two windows can't overwrite each other's gems.
using Orvel.Engine.Storage;

namespace Orvel.App;

/// <summary>
/// Create the lock before the stores that save to the folder, so that it's released after their last save. The operating system
/// releases it even after a crash.
/// </summary>
internal sealed class FolderLock : IDisposable
{
    private const double SecondsBetweenTries = 0.25;

    private FileStream? _file;

    /// <summary>Whether another window is using a folder.</summary>
    public static bool IsTaken(string folder)
    {
        using var probe = new FolderLock();
        return !probe.TryTake(folder);
    }

    /// <summary>Returns false while another window holds the lock. A folder that can't be written to needs no lock, so it returns true.</summary>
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
