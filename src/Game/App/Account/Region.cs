// The country for which the player's machine is set up.
namespace Orvel.App.Account;

internal static class Region
{
    private const string Unknown = "US";

    /// <summary>Two letters. The game runs without culture data, so the system's language setting is asked: "en_GB.UTF-8".</summary>
    public static string Current { get; } =
        Find(Environment.GetEnvironmentVariable("LC_ALL") is { Length: > 0 } all ? all : Environment.GetEnvironmentVariable("LANG") ?? "");

    public static string Find(string language)
    {
        int at = language.IndexOf('_');
        string region = at < 0 ? "" : new string([.. language.Skip(at + 1).TakeWhile(char.IsAsciiLetterUpper)]);
        return region.Length == 2 ? region : Unknown;
    }
}
