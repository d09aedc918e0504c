// Finds the files shipped with the game. The build copies each code folder's Assets to the same path under Assets, next to the program.
namespace Orvel.Foundation;

public static class AssetFiles
{
    private static readonly string s_root = Path.Combine(AppContext.BaseDirectory, "Assets");

    /// <summary>Returns the path of a shipped file. "Games/Plinko/Data/PathData.br" is the copy of Games/Plinko/Assets/Data/PathData.br.</summary>
    public static string PathOf(string name) => Path.Combine(s_root, name);

    /// <summary>Folders that contain a file of this name, such as "Games/Plinko". Parent folders come first.</summary>
    public static IEnumerable<string> FoldersWith(string fileName) => Directory.EnumerateFiles(s_root, fileName, SearchOption.AllDirectories)
        .Select(static file => Path.GetRelativePath(s_root, Path.GetDirectoryName(file)!).Replace('\\', '/'))
        .Order(StringComparer.Ordinal);
}
