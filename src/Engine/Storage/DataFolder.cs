namespace Orvel.Engine.Storage;

public static class DataFolder
{
    /// <summary>The running game's folder, created if missing.</summary>
    public static string Path => Directory.CreateDirectory(Runtime.Current.Settings.DataFolder).FullName;

    /// <summary>Folder for data that all mini-games share, such as the player's name.</summary>
    public static string Shared => Directory.CreateDirectory(Runtime.Current.Settings.SharedFolder ?? Path).FullName;

    /// <summary>Returns the path of an app's data folder without creating it.</summary>
    public static string ForApp(string app) => System.IO.Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Orvel", app);
}
