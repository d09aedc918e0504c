// The en.json files contain exactly the texts that the code asks for.
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Orvel.Game.Tests.App;

public partial class TextTests
{
    /// <summary>Names of system settings, which only look like text keys.</summary>
    private static readonly string[] s_others = ["LC_ALL", "REGEX_DEFAULT_MATCH_TIMEOUT"];

    /// <summary>Matches text keys, such as "SETTINGS.TITLE" or "NOTIFICATION_TITLE".</summary>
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
        // Achievements are declared in JSON files, which contain the keys of their names.
        foreach (string file in (string[])["AchievementsConfig.json", "Achievements.json"])
        {
            foreach (string folder in AssetFiles.FoldersWith(file))
            {
                var achievements = JObject.Parse(File.ReadAllText(AssetFiles.PathOf($"{folder}/{file}")));
                code.UnionWith(achievements.Descendants().OfType<JValue>().Select(static value => $"{value}"));
            }
        }
        Assert.All(texts.Keys, key => Assert.True(IsAskedFor(key, code), $"Nobody asks for \"{key}\"."));
    }

    // The code composes some keys: "CAR_RACE.HORSE_" with a number, or "SAMPLE_AD." with a name and ".TITLE".
    private static bool IsAskedFor(string key, HashSet<string> code)
    {
        int dot = key.LastIndexOf('.');
        int lastWord = key.LastIndexOfAny(['.', '_']) + 1;
        return code.Contains(key)
            || code.Contains(key[..lastWord])
            || (dot > 0 && code.Contains(key[dot..]) && IsAskedFor(key[..dot], code));
    }

    // Reads the string literals of an assembly from its metadata, which holds each text once.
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
