// Opens a game, or a page of the gallery, in a window.
using Orvel;
using Orvel.Engine.Hosting;
using Orvel.Pages;

const string Help = """
    Orvel [--app NAME]        plays a game (without a name the one of the settings)
    Orvel --gallery [PAGE]    shows a page of widgets or screens
    """;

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
        Console.Error.WriteLine($"{Help}\nGames: {string.Join(" ", GameStart.Apps)}\nPages: {string.Join(" ", Gallery.Pages)}");
        return 1;
}

static int Show(string page) => WindowHost.Run(() => Gallery.Show(page), Gallery.Settings(page));
