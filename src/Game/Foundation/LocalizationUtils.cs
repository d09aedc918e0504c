// Looks up the texts that the player reads.
using System.Globalization;
using Newtonsoft.Json;

namespace Orvel.Foundation;

public static partial class LocalizationUtils
{
    /// <summary>Text tag that shows the gem icon, written before an amount.</summary>
    public const string Gem = "<sprite name=\"gem\">";

    /// <summary>Text tag that shows a product's icon.</summary>
    public static string Sign(ProductType type) => type == ProductType.Gem ? Gem : $"<sprite name=\"{type.PictureName()}\">";

    private static Dictionary<string, string> Texts => Runtime.Get<StringTable>().Texts;

    /// <summary>Returns the localized text for a key, with its placeholders filled in, or the key if there's no text.</summary>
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

/// <summary>Imported globally by the project, so that any file can write Text("KEY") for a localized text.</summary>
public static class Texts
{
    /// <inheritdoc cref="LocalizationUtils.GetLocalizedString"/>
    public static string Text(string key, params object[] arguments) => LocalizationUtils.GetLocalizedString(key, arguments);
}

/// <summary>The key of a localized text, and the values for its placeholders.</summary>
public readonly record struct LocalizedString(string Entry, params object[] Arguments)
{
    public override string ToString() => LocalizationUtils.GetLocalizedString(Entry, Arguments);
}
