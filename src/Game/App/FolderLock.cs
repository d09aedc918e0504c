// Locks a data folder, so that two windows can't overwrite each other's gems.
using Orvel.Engine.Storage;

namespace Orvel.App;

/// <summary>
/// The operating system releases the lock even after a crash. Create it before the stores that save to the folder:
/// it's then disposed after their last save.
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

    /// <summary>False while another window has the folder. True if the folder can't be written to: it then needs no lock.</summary>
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
