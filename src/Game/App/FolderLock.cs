// Keeps two windows from playing on one data folder: each would save its own gems over those of the other.
using Orvel.Engine.Storage;

namespace Orvel.App;

/// <summary>The system lets go of the lock however the program ends. Made before the stores, it ends after their last save.</summary>
internal sealed class FolderLock : IDisposable
{
    private const double SecondsBetweenTries = 0.25;

    private FileStream? _file;

    /// <summary>Whether another window plays on a folder.</summary>
    public static bool IsTaken(string folder)
    {
        using var probe = new FolderLock();
        return !probe.TryTake(folder);
    }

    /// <summary>False while another game has the folder. A folder that takes no file can't be saved to, and so needs no lock.</summary>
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
