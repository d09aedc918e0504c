// Requests that a game can make to the desktop window or test that runs it: quit, start another game, open a link, use the clipboard.
using SDL;

namespace Orvel.Engine.Hosting;

public static class Host
{
    private static HostState State => Runtime.Get<HostState>();

    /// <summary>Ends the program after this frame.</summary>
    public static void Exit() => State.IsExitRequested = true;

    /// <summary>Starts another game in the same window after this frame. The running game saves first, and is then disposed.</summary>
    public static void SwitchGame(Action build, RuntimeSettings settings) => State.NextGame = (build, settings);

    public static void SetTitle(string title) => State.ShowTitle(title);

    /// <summary>Opens a web page in the player's browser. Refuses all other addresses, because they could start a program.</summary>
    public static bool OpenLink(string? address)
    {
        bool isWeb = Uri.TryCreate(address, UriKind.Absolute, out Uri? link)
            && (link.Scheme == Uri.UriSchemeHttp || link.Scheme == Uri.UriSchemeHttps);
        if (!isWeb)
            Log.Warning($"didn't open \"{address}\", as it isn't a web address");
        return isWeb && State.ShowLink(link!.AbsoluteUri);
    }

    /// <summary>The country of the user's preferred language in the system settings, or null. Can be called before the window opens.</summary>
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

/// <summary>Requests of the running game, e.g. to quit. The desktop window or the test that runs it checks them between frames.</summary>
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

    /// <summary>Starts a game. Sets the size of its canvas first, because the game may build its layout for that size.</summary>
    /// <param name="isFocused">False if the player left the window during the previous game.</param>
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
