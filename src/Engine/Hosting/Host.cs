// What a game asks of whatever shows it, a window or a test: the end, another game, the clipboard.
using SDL;

namespace Orvel.Engine.Hosting;

public static class Host
{
    private static HostState State => Runtime.Get<HostState>();

    /// <summary>Ends the program after this frame.</summary>
    public static void Exit() => State.ExitAsked = true;

    /// <summary>After this frame the running game ends, saved, and another takes its place in the same window.</summary>
    public static void StartOther(Action build, RuntimeSettings settings) => State.Next = (build, settings);

    /// <summary>The window's title.</summary>
    public static void SetTitle(string title) => State.ShowTitle(title);

    /// <summary>Shows a page in the player's browser. Anything but a web address is refused: it could start a program.</summary>
    public static bool OpenLink(string? address)
    {
        bool isWeb = Uri.TryCreate(address, UriKind.Absolute, out Uri? link) && (link.Scheme == Uri.UriSchemeHttp || link.Scheme == Uri.UriSchemeHttps);
        if (!isWeb)
            Log.Warning($"\"{address}\" is no web address and stays closed.");
        return isWeb && State.ShowLink(link!.AbsoluteUri);
    }

    /// <summary>The country of the first of the user's languages that names one, as the system tells it. Needs no window.</summary>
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

/// <summary>The wishes of one running game; hosts look at them between two frames.</summary>
internal sealed class HostState
{
    private string _clipboard = "";

    public HostState()
    {
        ReadClipboard = () => _clipboard;
        WriteClipboard = text => _clipboard = text;
    }

    public bool ExitAsked { get; set; }
    public (Action Build, RuntimeSettings Settings)? Next { get; set; }
    public Func<string> ReadClipboard { get; set; }
    public Action<string> WriteClipboard { get; set; }
    public Action<string> ShowTitle { get; set; } = static _ => { };
    public Func<string, bool> ShowLink { get; set; } = static _ => true;

    /// <summary>Starts a game, the root of the scene fitted to the window before anything is built.</summary>
    /// <param name="isFocused">The player may have left the window while the game before was going.</param>
    public static void Start(Action? build, RuntimeSettings settings, SceneRenderer renderer, int width, int height, bool isFocused)
    {
        Runtime runtime = Runtime.Start(settings);
        runtime.Scene.Renderer = renderer;
        runtime.Scene.Fit(width, height);
        build?.Invoke();
        runtime.Scene.SetFocus(isFocused);
    }

    /// <summary>Tells the running game of its end and clears it away.</summary>
    public static void End()
    {
        if (!Runtime.IsRunning)
            return;
        Runtime.Current.Quit();
        Runtime.Current.Dispose();
    }
}
