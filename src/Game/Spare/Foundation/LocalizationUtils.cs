// Helpers for localized texts, such as looking one up only when it is shown.
namespace Orvel.Foundation;

public static partial class LocalizationUtils
{
    public static List<string> GetLocalizedStrings(IEnumerable<string> entries) => [.. entries.Select(entry => GetLocalizedString(entry))];

    /// <summary>Key of the text at the given position in the localization table; empty if there is none.</summary>
    public static string GetLocalizationKey(long keyId) => keyId >= 0 && keyId < Texts.Count ? Texts.Keys.ElementAt((int)keyId) : "";

    /// <summary>A localized text that is looked up only when it is shown.</summary>
    public static LocalizedString GetStringReference(string entryReference, params object[] arguments) => new(entryReference, arguments);
}
