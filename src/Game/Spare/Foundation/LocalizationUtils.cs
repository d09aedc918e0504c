// Gets localized texts: several at once, by their index, or only when they are shown.
namespace Orvel.Foundation;

public static partial class LocalizationUtils
{
    public static List<string> GetLocalizedStrings(IEnumerable<string> entries) => [.. entries.Select(entry => GetLocalizedString(entry))];

    /// <summary>The key of the text at this index of the table. Empty if there is none.</summary>
    public static string GetLocalizationKey(long keyId) => keyId >= 0 && keyId < Texts.Count ? Texts.Keys.ElementAt((int)keyId) : "";

    /// <summary>A text that is looked up only when it's shown.</summary>
    public static LocalizedString GetStringReference(string entryReference, params object[] arguments) => new(entryReference, arguments);
}
