// Texts looked up many at a time, by their place in the table, or when they are shown.
namespace Orvel.Foundation;

public static partial class LocalizationUtils
{
    public static List<string> GetLocalizedStrings(IEnumerable<string> entries) => [.. entries.Select(entry => GetLocalizedString(entry))];

    /// <summary>The key of a text by its place in the table; empty when there is none.</summary>
    public static string GetLocalizationKey(long keyId) => keyId >= 0 && keyId < Texts.Count ? Texts.Keys.ElementAt((int)keyId) : "";

    /// <summary>A text that is looked up when it is shown.</summary>
    public static LocalizedString GetStringReference(string entryReference, params object[] arguments) => new(entryReference, arguments);
}
