// Opens a game, or a page of the gallery, in a window.
using Orvel;
using Orvel.Engine.Hosting;
using Orvel.Pages;

const string Help = """
    Orvel [--app NAME]        plays a game (without a name the one of the settings)
    Orvel --gallery [PAGE]    shows a page of widgets or screens
    """;

if (!WindowHost.HasTerminal)
    AppDomain.CurrentDomain.UnhandledException += static (_, fault) => WindowHost.Refuse($"The game has to close: {((Exception)fault.ExceptionObject).GetBaseException().Message}");

switch (args)
{
    case []:
        return GameStart.Run(GameConfigs.LoadOrCreateInstance().OrvelApp);
    case ["--app", var name] when Enum.TryParse(name, ignoreCase: true, out OrvelApp app) && GameStart.Apps.Contains(app):
        return GameStart.Run(app);
    case ["--gallery"]:
        return Show(Gallery.First);
    case ["--gallery", var page] when Gallery.Pages.Contains(page, StringComparer.OrdinalIgnoreCase):
        return Show(page);
    default:
        // A box has no room for the pages, and no player needs them.
        string pages = WindowHost.HasTerminal ? $"\nPages: {string.Join(" ", Gallery.Pages)}" : "";
        WindowHost.Refuse($"{Help}\nGames: {string.Join(" ", GameStart.Apps)}{pages}");
        return 1;
}

static int Show(string page) => WindowHost.Run(() => Gallery.Show(page), Gallery.Settings(page));
