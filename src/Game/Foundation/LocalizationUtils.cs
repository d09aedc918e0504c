// The texts of the game: every text that a player reads is looked up here by its key.
using System.Globalization;
using Newtonsoft.Json;

namespace Orvel.Foundation;

public static partial class LocalizationUtils
{
    /// <summary>Shows the gem within a text; amounts are written behind it.</summary>
    public const string Gem = "<sprite name=\"gem\">";

    /// <summary>The same for any product.</summary>
    public static string Sign(ProductType type) => type == ProductType.Gem ? Gem : $"<sprite name=\"{type.PictureName()}\">";

    private static Dictionary<string, string> Texts => Runtime.Get<StringTable>().Texts;

    /// <summary>The text of a key with its {0}, {1}... filled in. A key without a text shows itself.</summary>
    public static string GetLocalizedString(string entry, params object[] arguments)
    {
        if (!Texts.TryGetValue(entry, out string? text))
        {
            Log.Warning($"There is no text for \"{entry}\".");
            Texts[entry] = text = entry;
        }
        return arguments.Length == 0 ? text : string.Format(CultureInfo.InvariantCulture, text, arguments);
    }

    public static string GetLocalizedSuffix(string key) => GetLocalizedString(key);

    private sealed class StringTable
    {
        public StringTable()
        {
            foreach (string folder in AssetFiles.FoldersWith("en.json"))
                JsonConvert.PopulateObject(File.ReadAllText(AssetFiles.PathOf($"{folder}/en.json")), Texts);
        }

        public Dictionary<string, string> Texts { get; } = [];
    }
}

/// <summary>Imported everywhere in the game, so that a screen says Text("KEY").</summary>
public static class Texts
{
    /// <inheritdoc cref="LocalizationUtils.GetLocalizedString"/>
    public static string Text(string key, params object[] arguments) => LocalizationUtils.GetLocalizedString(key, arguments);
}

/// <summary>The key of a text with what fills its places.</summary>
public readonly record struct LocalizedString(string Entry, params object[] Arguments)
{
    public override string ToString() => LocalizationUtils.GetLocalizedString(Entry, Arguments);
}
