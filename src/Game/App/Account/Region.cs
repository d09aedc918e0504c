// Finds out the player's country from the settings of their computer.
using Orvel.Engine.Hosting;

namespace Orvel.App.Account;

public static class Region
{
    private const string Unknown = "US";

    /// <summary>The two-letter code of the player's country, such as "GB".</summary>
    public static string Current => field ??= Find(Environment.GetEnvironmentVariable, Host.FindCountry);

    /// <summary>Finds the country in a language setting such as "en_GB.UTF-8", or else asks the system.</summary>
    public static string Find(Func<string, string?> environment, Func<string?> askSystem)
    {
        // RegionInfo can't tell the country, because the game runs without culture data.
        string language = environment("LC_ALL") is { Length: > 0 } all ? all : environment("LANG") ?? "";
        return Letters(language.Split('_').ElementAtOrDefault(1)) ?? Letters(askSystem()) ?? Unknown;
    }

    private static string? Letters(string? text) => string.Concat((text ?? "").TakeWhile(char.IsAsciiLetterUpper)) is { Length: 2 } letters ? letters : null;
}
