// Settings that a player makes once for all games, such as the name and the sound. Saved next to the games' own folders.
using Orvel.Engine.Storage;

namespace Orvel.Platform;

public sealed class PlayerFile : IDisposable
{
    private readonly PreferenceFile _file = new(Path.Combine(DataFolder.Shared, "player.json"), isShared: true);

    public static PreferenceFile Store => Runtime.Get<PlayerFile>()._file;

    public void Dispose() => _file.Dispose();
}
