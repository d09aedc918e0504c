// Opens a game, or a page of the developers' gallery, in a window.
using Orvel;
using Orvel.Engine.Hosting;
using Orvel.Pages;

const string Help = """
    Orvel [--app NAME]        Plays a game. Without a name, plays the one chosen in the settings file.
    Orvel --gallery [PAGE]    Shows a gallery page with widgets or screens.
    """;

// Without a terminal, nobody would see the error text of a crash, so show it in a message box.
if (!WindowHost.HasTerminal)
{
    AppDomain.CurrentDomain.UnhandledException += static (_, fault) =>
        WindowHost.ShowError($"The game has to close: {((Exception)fault.ExceptionObject).GetBaseException().Message}");
}

// If the program is opened inside a zip, Windows unpacks nothing else.
if (!Directory.Exists(AssetFiles.PathOf("")))
{
    WindowHost.ShowError("The game's files are missing. Unpack or copy its whole folder, not only the program.");
    return 1;
}

string games = $"Games: {string.Join(" ", GameStart.Apps)}";

switch (args)
{
    case []:
        return GameStart.Run(GameConfigs.LoadOrCreateInstance().OrvelApp);
    case ["--app", var name] when Enum.TryParse(name, ignoreCase: true, out OrvelApp app) && GameStart.Apps.Contains(app):
        return GameStart.Run(app);
    case ["--app", var name]:
        WindowHost.ShowError($"There is no game \"{name}\". {games}");
        return 1;
    case ["--gallery"]:
        return Show(Gallery.First);
    case ["--gallery", var page] when Gallery.Pages.Contains(page, StringComparer.OrdinalIgnoreCase):
        return Show(page);
    case ["--gallery", var page]:
        WindowHost.ShowError($"There is no page \"{page}\".{Pages()}");
        return 1;
    default:
        WindowHost.ShowError($"{Help}\n{games}{Pages()}");
        return 1;
}

// The gallery's pages on a line of their own. Empty if the text is for a message box, where they don't fit.
static string Pages() => WindowHost.HasTerminal ? $"\nPages: {string.Join(" ", Gallery.Pages)}" : "";

static int Show(string page) => WindowHost.Run(() => Gallery.Show(page), Gallery.Settings(page));
