// The country for which the player's machine is set up.
using Orvel.Engine.Hosting;

namespace Orvel.App.Account;

public static class Region
{
    private const string Unknown = "US";

    /// <summary>Two letters.</summary>
    public static string Current => field ??= Find(Environment.GetEnvironmentVariable, Host.FindCountry);

    /// <summary>The game runs without culture data. A language setting such as "en_GB.UTF-8" says it; Windows and macOS seldom have one, and are asked.</summary>
    public static string Find(Func<string, string?> environment, Func<string?> askSystem)
    {
        string language = environment("LC_ALL") is { Length: > 0 } all ? all : environment("LANG") ?? "";
        return Letters(language.Split('_').ElementAtOrDefault(1)) ?? Letters(askSystem()) ?? Unknown;
    }

    private static string? Letters(string? text) => string.Concat((text ?? "").TakeWhile(char.IsAsciiLetterUpper)) is { Length: 2 } letters ? letters : null;
}
