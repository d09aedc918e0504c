// The texts of the game against the code that asks for them.
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Orvel.Game.Tests.App;

public partial class TextTests
{
    /// <summary>Written like keys, but names of the system's settings.</summary>
    private static readonly string[] s_others = ["LC_ALL", "REGEX_DEFAULT_MATCH_TIMEOUT"];

    /// <summary>What the code calls a text by: "SETTINGS.TITLE", "NOTIFICATION_TITLE".</summary>
    [GeneratedRegex(@"^[A-Z][A-Z0-9]*([._][A-Z0-9]+)+$")]
    private static partial Regex Key { get; }

    [Fact]
    public void EveryKeyInTheCodeHasExactlyOneTextAndEveryTextIsAskedFor()
    {
        var once = new JsonLoadSettings { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error };
        Dictionary<string, string> texts = [];
        foreach (string folder in AssetFiles.FoldersWith("en.json"))
            foreach (JProperty text in JObject.Parse(File.ReadAllText(AssetFiles.PathOf($"{folder}/en.json")), once).Properties())
                Assert.True(texts.TryAdd(text.Name, folder), $"\"{text.Name}\" stands in {texts[text.Name]} and in {folder}.");
        HashSet<string> code = [.. TextsInCode(typeof(GameStart).Assembly.Location)];
        Assert.All(code.Where(text => Key.IsMatch(text)).Except(s_others), key => Assert.True(texts.ContainsKey(key), $"\"{key}\" has no text."));
        // Achievements are declared beside the code, by the keys of their names.
        foreach (string file in (string[])["AchievementsConfig.json", "Achievements.json"])
            foreach (string folder in AssetFiles.FoldersWith(file))
                code.UnionWith(JObject.Parse(File.ReadAllText(AssetFiles.PathOf($"{folder}/{file}"))).Descendants().OfType<JValue>().Select(static value => $"{value}"));
        Assert.All(texts.Keys, key => Assert.True(IsAskedFor(key, code), $"Nobody asks for \"{key}\"."));
    }

    // Some keys are put together: "CAR_RACE.HORSE_" and a number, "SAMPLE_AD.", a name and ".TITLE".
    private static bool IsAskedFor(string key, HashSet<string> code)
    {
        int dot = key.LastIndexOf('.');
        return code.Contains(key) || code.Contains(key[..(key.LastIndexOfAny(['.', '_']) + 1)]) || (dot > 0 && code.Contains(key[dot..]) && IsAskedFor(key[..dot], code));
    }

    // Every literal text of an assembly stands once in its heap of user strings.
    private static List<string> TextsInCode(string assembly)
    {
        using var file = new PEReader(File.OpenRead(assembly));
        MetadataReader metadata = file.GetMetadataReader();
        List<string> found = [];
        UserStringHandle handle = default;
        do
        {
            found.Add(metadata.GetUserString(handle));
            handle = metadata.GetNextHandle(handle);
        }
        while (!handle.IsNil);
        return found;
    }
}
