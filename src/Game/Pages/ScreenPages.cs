// A game's screen with every button out. Features that aren't there have a stand-in.
using Orvel.Ui;
using Orvel.Ui.Widgets;

namespace Orvel.Pages;

public static class ScreenPages
{
    [GalleryPage("screen-square")]
    public static SceneObject Square() => WithEveryButton(GameConfigs.Instance.Game! with { Build = static () => MenuTemplates.Add(MenuType.Main, BuildSquareScreen) });

    [GalleryPage("screen-plinko")]
    public static SceneObject Plinko() => WithEveryButton(GameConfigs.Instance.Game!);

    /// <summary>Starts a game whose player has played long enough for all offers.</summary>
    public static SceneObject WithEveryButton(GameDefinition game)
    {
        // A feature that exists takes the place of its stand-in.
        ScreenButtons.Add(Offer.FortuneWheel, static () => StandIn("wheel", "02:14:09"));
        ScreenButtons.Add(Offer.EndlessChain, static () => StandIn("gems-2", "FREE"));
        ScreenButtons.Add(Offer.LuckyChest, static () => StandIn("chest", "OPEN"));
        ScreenButtons.Add(MenuEntry.Leaderboard, static () => ScreenButtons.Entry("trophy", "SCREEN.LEADERBOARD"));
        ScreenButtons.Add(MenuEntry.Achievements, static () => ScreenButtons.Entry("medal-1", "SCREEN.ACHIEVEMENTS"));
        GameStart.Build(game.App, game);
        return Sheet.WithAccount(static _ =>
        {
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, 1000L).Raise();
            new GameStateChangedEvent(false).Raise();
        });
    }

    private static SceneObject BuildSquareScreen() =>
        GamePage.BuildScreen(Make.Well(1000, 1000, 48, "Board"), [StandIn("shield", "READY", Look.Violet), StandIn("bolt", "14:59", Look.Violet), StandIn("crown", "READY", Look.Violet)]);

    private static SceneObject StandIn(string icon, string caption, ButtonLook? look = null)
    {
        SceneObject button = SideButton.Build(icon, look).Out(out SideButton side);
        side.Caption.Text = caption;
        return button;
    }
}
