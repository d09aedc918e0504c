// Where the shipped files lie: those of a folder of the code stand under the same path in Assets beside the program.
namespace Orvel.Foundation;

public static class AssetFiles
{
    private static readonly string s_root = Path.Combine(AppContext.BaseDirectory, "Assets");

    /// <summary>"Games/Plinko/Data/PathData.br" is the file Assets/Data/PathData.br of the folder Games/Plinko.</summary>
    public static string PathOf(string name) => Path.Combine(s_root, name);

    /// <summary>The folders that have a file of this name, written as "Games/Plinko", each before those inside it.</summary>
    public static IEnumerable<string> FoldersWith(string fileName) => Directory.EnumerateFiles(s_root, fileName, SearchOption.AllDirectories)
        .Select(static file => Path.GetRelativePath(s_root, Path.GetDirectoryName(file)!).Replace('\\', '/'))
        .Order(StringComparer.Ordinal);
}
