// What a player decides once for all his games, as his name and whether there is sound. It lies beside the folders of the games.
using Orvel.Engine.Storage;

namespace Orvel.Platform;

public sealed class PlayerFile : IDisposable
{
    private readonly PreferenceFile _file = new(Path.Combine(DataFolder.Shared, "player.json"), isShared: true);

    public static PreferenceFile Store => Runtime.Get<PlayerFile>()._file;

    public void Dispose() => _file.Dispose();
}
