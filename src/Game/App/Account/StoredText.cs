// Reads what an earlier run stored as text.
namespace Orvel.App.Account;

internal static class StoredText
{
    /// <summary>
    /// Parses the text under a key on another thread. What can't be parsed is kept under a key of its own, so that the next save
    /// doesn't destroy it, and the player starts with nothing.
    /// </summary>
    public static async Task<T> Read<T>(string key, Func<string, T> parse) where T : new()
    {
        string text = PrefsUtils.GetValue(key, "");
        if (string.IsNullOrEmpty(text))
            return new T();
        try
        {
            return await Frame.Run(() => parse(text));
        }
        catch (Exception error)
        {
            string aside = $"{key}_damaged_{Time.UtcMilliseconds}";
            PrefsUtils.SetValue(aside, text);
            Log.Exception(error, $"\"{key}\" can't be read and is kept as \"{aside}\"");
            return new T();
        }
    }
}
