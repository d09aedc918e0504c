// Where a game keeps what it saves: one folder for each app.
namespace Orvel.Engine.Storage;

public static class DataFolder
{
    /// <summary>The folder of the running game.</summary>
    public static string Path => Directory.CreateDirectory(Runtime.Current.Settings.DataFolder).FullName;

    /// <summary>The folder of what all games of the player share.</summary>
    public static string Shared => Directory.CreateDirectory(Runtime.Current.Settings.SharedFolder ?? Path).FullName;

    /// <summary>The folder of an app among the user's data. It is made when it is first used, where a failure can be told.</summary>
    public static string Of(string app) => System.IO.Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Orvel", app);
}
