// Finds the files shipped with the game, which the build copies to the Assets folder.
namespace Orvel.Foundation;

public static class AssetFiles
{
    private static readonly string s_root = Path.Combine(AppContext.BaseDirectory, "Assets");

    /// <summary>Returns the path of a shipped file, such as "Games/Plinko/Data/PathData.br".</summary>
    public static string PathOf(string name) => Path.Combine(s_root, name);

    /// <summary>Folders that contain a file of this name, parent folders first.</summary>
    public static IEnumerable<string> FoldersWith(string fileName) => Directory.EnumerateFiles(s_root, fileName, SearchOption.AllDirectories)
        .Select(static file => Path.GetRelativePath(s_root, Path.GetDirectoryName(file)!).Replace('\\', '/'))
        .Order(StringComparer.Ordinal);
}
