// Requests from a game to its window, such as quitting or opening a link.
using SDL;

namespace Orvel.Engine.Hosting;

public static class Host
{
    private static HostState State => Runtime.Get<HostState>();

    /// <summary>Ends the program after this frame.</summary>
    public static void Exit() => State.IsExitRequested = true;

    /// <summary>Starts another game in the same window after this frame, once the running one has saved.</summary>
    public static void SwitchGame(Action build, RuntimeSettings settings) => State.NextGame = (build, settings);

    public static void SetTitle(string title) => State.ShowTitle(title);

    /// <summary>Opens only web pages, because other addresses could start a program.</summary>
    public static bool OpenLink(string? address)
    {
        bool isWeb = Uri.TryCreate(address, UriKind.Absolute, out Uri? link)
            && (link.Scheme == Uri.UriSchemeHttp || link.Scheme == Uri.UriSchemeHttps);
        if (!isWeb)
            Log.Warning($"didn't open \"{address}\", as it isn't a web address");
        return isWeb && State.ShowLink(link!.AbsoluteUri);
    }

    /// <summary>The country of the user's preferred language in the system settings, or null.</summary>
    public static string? FindCountry()
    {
        using SDLPointerArray<SDL_Locale>? locales = SDL3.SDL_GetPreferredLocales();
        for (int i = 0; i < locales?.Count; i++)
        {
            unsafe
            {
                if (SDL3.PtrToStringUTF8(locales[i].country) is { Length: > 0 } country)
                    return country;
            }
        }
        return null;
    }

    public static string Clipboard
    {
        get => State.ReadClipboard();
        set => State.WriteClipboard(value);
    }
}

/// <summary>The game's requests to its window: exit or switch the game, use the clipboard, the title or the browser.</summary>
internal sealed class HostState
{
    private string _clipboard = "";

    public HostState()
    {
        ReadClipboard = () => _clipboard;
        WriteClipboard = text => _clipboard = text;
    }

    public bool IsExitRequested { get; set; }
    public (Action Build, RuntimeSettings Settings)? NextGame { get; set; }
    public Func<string> ReadClipboard { get; set; }
    public Action<string> WriteClipboard { get; set; }
    public Action<string> ShowTitle { get; set; } = static _ => { };
    public Func<string, bool> ShowLink { get; set; } = static _ => true;

    /// <summary>Starts a game. Sets the canvas size before building it, because layouts may depend on the size.</summary>
    public static void Start(Action? build, RuntimeSettings settings, SceneRenderer renderer, int width, int height, bool isFocused)
    {
        Runtime runtime = Runtime.Start(settings);
        runtime.Scene.Renderer = renderer;
        runtime.Scene.Fit(width, height);
        build?.Invoke();
        runtime.Scene.SetFocus(isFocused);
    }

    /// <summary>Lets the running game save, then disposes it.</summary>
    public static void End()
    {
        if (!Runtime.IsRunning)
            return;
        Runtime.Current.Quit();
        Runtime.Current.Dispose();
    }
}
