// Finds out the player's country from the settings of their computer.
using Orvel.Engine.Hosting;

namespace Orvel.App.Account;

public static class Region
{
    private const string Unknown = "US";

    /// <summary>A country code of two letters, such as "GB".</summary>
    public static string Current => field ??= Find(Environment.GetEnvironmentVariable, Host.FindCountry);

    /// <summary>
    /// Reads a language setting such as "en_GB.UTF-8". Windows and macOS seldom have one, so the system is asked next.
    /// .NET's own region data can't be used: the game runs without it.
    /// </summary>
    public static string Find(Func<string, string?> environment, Func<string?> askSystem)
    {
        string language = environment("LC_ALL") is { Length: > 0 } all ? all : environment("LANG") ?? "";
        return Letters(language.Split('_').ElementAtOrDefault(1)) ?? Letters(askSystem()) ?? Unknown;
    }

    private static string? Letters(string? text) => string.Concat((text ?? "").TakeWhile(char.IsAsciiLetterUpper)) is { Length: 2 } letters ? letters : null;
}
