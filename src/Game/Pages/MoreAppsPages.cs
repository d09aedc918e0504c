// The list of games as the player meets it, and with all 27 others: a game that isn't there yet has a stand-in.
using Orvel.Meta.MoreApps;
using Orvel.Ui;

namespace Orvel.Pages;

internal sealed class MoreAppsPages : IOtherGames
{
    private static readonly string[] s_emblems =
    [
        "ball", "bomb", "key", "bolt", "shield", "crown", "chest", "bell", "heart", "clock", "gift", "coin", "star", "ticket", "wheel", "gems-3", "medal-1", "chest-open", "hand",
    ];

    public IEnumerable<GameDefinition> Games => Enum.GetValues<OrvelApp>().Where(static app => app != GameConfigs.Instance.OrvelApp).Select(static app => GameStart.Find(app) ?? StandIn(app));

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

    private static GameDefinition StandIn(OrvelApp app)
    {
        string emblem = s_emblems[(int)app % s_emblems.Length];
        return GameConfigs.Instance.Game! with
        {
            App = app,
            Title = new LocalizedString("GALLERY.STAND_IN", string.Concat(app.ToString().Select(static letter => char.IsUpper(letter) ? $" {letter}" : $"{letter}")).Trim()),
            Emblem = emblem,
            Poster = () => Poster((int)app * 137.5f % 360, Picture.Named(emblem)),
        };
    }

    private static Picture Poster(float hue, Picture hero) => Picture.From(800, 1000, (canvas, width, height) =>
    {
        canvas.Scale(width / 800, height / 1000);
        Landscape.Sky(canvas, 800, 1000, [0, 0.7f], Color.FromHsl(hue, 70, 36), Color.FromHsl((hue + 40) % 360, 85, 70));
        Landscape.Glow(canvas, 400, 420, 420, new(0xB3FFFFFF));
        Landscape.Hills(canvas, 800, 700, 1000, 50, 700, Color.FromHsl(hue, 50, 34), hue);
        Landscape.Hills(canvas, 800, 800, 1000, 36, 520, Color.FromHsl(hue, 55, 20), -hue);
        Vector2 size = hero.Size * 480 / Math.Max(hero.Size.X, hero.Size.Y);
        canvas.Translate(400 - size.X / 2, 420 - size.Y / 2);
        hero.Paint(canvas, size.X, size.Y);
    });
}
