// Settings shared by all games, such as the player's name and the sound.
using Orvel.Engine.Storage;

namespace Orvel.Platform;

public sealed class PlayerFile : IDisposable
{
    private readonly PreferenceFile _file = new(Path.Combine(DataFolder.Shared, "player.json"), isShared: true);

    public static PreferenceFile Store => Runtime.Get<PlayerFile>()._file;

    public void Dispose() => _file.Dispose();
}
