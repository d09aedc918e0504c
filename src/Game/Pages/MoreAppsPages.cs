// Pages of the developers' gallery: the menu that lists the games.
using Orvel.Meta.MoreApps;
using Orvel.Ui;

namespace Orvel.Pages;

internal sealed class MoreAppsPages : IOtherGames
{
    public IEnumerable<GameDefinition> Games => OtherGames.For(GameConfigs.Instance.OrvelApp).Games;

    [GalleryPage("more-games")]
    private static void Real() => MenuManager.Navigate(MenuType.MoreApps);

    [GalleryPage("more-games-all")]
    private static void All()
    {
        MoreAppsMenu.Register(new MoreAppsPages());
        Real();
    }

    // Reports all games as open elsewhere, because this test page can't really switch games.
    public bool IsOpenElsewhere(OrvelApp app) => true;

    public void Open(OrvelApp app) => throw new NotSupportedException();
}
