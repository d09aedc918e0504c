// Reads values saved by earlier versions, which used a different format for each type.
using System.Globalization;
using Orvel.Engine.Storage;

namespace Orvel.Foundation;

/// <summary>
/// Reads and writes preferences in a plain format for each type: bools as 0 or 1, and longs, dates
/// and lists as text. PrefsUtils.GetValue turns to GetValue here when a saved text isn't readable
/// as its JSON format, then saves the result as JSON if it differs from the default. Both classes
/// share one PreferenceFile, so a key means the same entry in both.
/// </summary>
public static class PrefsUtilsLegacy
{
    private const char Splitter = ',';

    // Keep the wrong "hh", a 12-hour clock without AM or PM: old files are written this way.
    private const string DateForm = "yyyy-MM-ddThh:mm:ssZ";

    private static PreferenceFile Store => PrefsUtils.Store;

    /// <summary>
    /// Picks the format by the default's runtime type. A null default matches no type pattern, so
    /// strings and lists are recognized by T instead. The cast to object gives the whole switch
    /// that type, which keeps an int from being widened to a float.
    /// </summary>
    public static T GetValue<T>(string key, T defaultValue) => (T)(defaultValue switch
    {
        int number => Store.GetInt(key, number),
        float number => Store.GetFloat(key, number),
        long number => GetLong(key, number),
        bool flag => GetBool(key, flag),
        DateTime date => GetDate(key, date),
        _ when typeof(T) == typeof(string) => Store.GetText(key, (defaultValue as string)!),
        _ when typeof(T) == typeof(List<int>) => (object)GetIntList(key),
        _ => throw Unsupported<T>(),
    });

    /// <summary>
    /// Only 1 counts as true; a saved 2 reads as false.
    /// </summary>
    public static bool GetBool(string key, bool defaultVal) => Store.GetInt(key, defaultVal ? 1 : 0) == 1;

    /// <summary>Throws if the saved text isn't a number.</summary>
    public static long GetLong(string key, long defaultVal) => long.Parse(Store.GetText(key, defaultVal.ToString()));

    public static DateTime GetDate(string key, DateTime defaultVal) =>
        DateTime.TryParse(Store.GetText(key), CultureInfo.InvariantCulture, out DateTime date) ? date : defaultVal;

    /// <summary>Reads a saved list of integers, and skips entries that aren't numbers.</summary>
    public static List<int> GetIntList(string key)
    {
        // Empty text splits into one empty entry, which is skipped, so the list is empty; "1,x,3"
        // gives 1 and 3.
        var numbers = new List<int>();
        foreach (string entry in Store.GetText(key).Split(Splitter))
            if (int.TryParse(entry, out int number))
                numbers.Add(number);
        return numbers;
    }

    public static void SetValue<T>(string key, T value)
    {
        switch (value)
        {
            case int number: Store.SetInt(key, number); break;
            case float number: Store.SetFloat(key, number); break;
            case long number: SetLong(key, number); break;
            case string text: Store.SetText(key, text); break;
            case bool flag: SetBool(key, flag); break;
            case DateTime date: SetDate(key, date); break;
            // Tests T because a null list matches no type pattern.
            case var _ when typeof(T) == typeof(List<int>): SetIntList(key, value as List<int>); break;
            default: throw Unsupported<T>();
        }
    }

    public static void SetBool(string key, bool value) => Store.SetInt(key, value ? 1 : 0);

    public static void SetLong(string key, long value) => Store.SetText(key, value.ToString());

    public static void SetDate(string key, DateTime value) => Store.SetText(key, value.ToString(DateForm, CultureInfo.InvariantCulture));

    public static void SetIntList(string key, List<int>? value)
    {
        // A null list leaves the saved text untouched, while an empty one overwrites it with empty
        // text.
        if (value != null)
            Store.SetText(key, string.Join(Splitter, value));
    }

    /// <summary>
    /// PrefsUtils catches this exception type and returns the default instead.
    /// </summary>
    private static InvalidOperationException Unsupported<T>() => new($"{typeof(T).FullName} is not supported.");
}
