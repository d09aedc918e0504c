// The list of games as the player meets it, and while all others are open in windows of their own.
using Orvel.Meta.MoreApps;
using Orvel.Ui;

namespace Orvel.Pages;

internal sealed class MoreAppsPages : IOtherGames
{
    public IEnumerable<GameDefinition> Games => GameStart.Apps.Where(static app => app != GameConfigs.Instance.OrvelApp).Select(static app => GameStart.Find(app)!);

    [GalleryPage("more-games")]
    private static void Real() => MenuManager.Navigate(MenuType.MoreApps);

    [GalleryPage("more-games-all")]
    private static void All()
    {
        MoreAppsMenu.Register(new MoreAppsPages());
        Real();
    }

    // None of them opens: a tap shows what the player is told then.
    public bool IsOpenElsewhere(OrvelApp app) => true;

    public void Open(OrvelApp app) => throw new NotSupportedException();
}
