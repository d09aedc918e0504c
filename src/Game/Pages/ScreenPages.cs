// Pages of the developers' gallery: game screens with all their side buttons.
using Orvel.App.Models;
using Orvel.Games.Plinko;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;

namespace Orvel.Pages;

/// <summary>
/// Shows game screens and panels with sample data, to check how their parts fit together. Square
/// and Plinko pass a game definition to WithEveryButton, which builds the game and then, inside
/// GallerySheet.WithAccount, completes the tutorials and raises events with a play count and the
/// game state. Parts builds no game; it puts two control panels on a sheet and configures them
/// afterwards.
/// </summary>
public static class ScreenPages
{
    /// <summary>
    /// The with expression copies the definition and replaces Build in the copy, so the shared
    /// configuration keeps its own. The new Build registers BuildSquareScreen as the template of
    /// the main menu.
    /// </summary>
    [GalleryPage("screen-square")]
    public static SceneObject Square() =>
        WithEveryButton(GameConfigs.Instance.Game! with { Build = static () => MenuTemplates.Add(MenuType.Main, BuildSquareScreen) });

    [GalleryPage("screen-plinko")]
    public static SceneObject Plinko() => WithEveryButton(GameConfigs.Instance.Game!, BoosterPages.Buttons);

    [GalleryPage("screen-parts")]
    public static SceneObject Parts() => GallerySheet.WithAccount(static page =>
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.BestScore, 1500f).Raise();
        GameControlGroup[] groups = [new(), new()];
        page.Add(GallerySheet.Build(start: null,
            ControlPanel.Build(groups[0], buildBoards: SteppedBoardSelector.Build),
            ControlPanel.Build(
                groups[1],
                risks: null,
                betWidth: 420,
                buildPlay: static width => Make.Button("ANY OTHER WAY TO PLAY", Look.Gold, width: width))));
        foreach (GameControlGroup group in groups)
        {
            group.UpdateBets(SelectionPage.Bets, SelectionPage.Bets.Length, 3);
            group.SelectionController.ConfigureBoards(4, ["1", "2", "3", "4"]).ConfigureRisks(1, SelectionPage.Risks).SetVisibilities();
        }
    });

    /// <summary>Shows a game with all its side buttons, to check their layout.</summary>
    /// <param name="showGameButtons">Shows the side buttons that only this game has.</param>
    public static SceneObject WithEveryButton(GameDefinition game, Action? showGameButtons = null)
    {
        // Comes before the account is set up, so that the actions below work on a game that is
        // already built.
        GameStart.Build(game.App, game);
        return GallerySheet.WithAccount(_ =>
        {
            // Tutorials are completed first, so that none is still open when the events below are
            // raised.
            foreach (TutorialType type in Enum.GetValues<TutorialType>())
                TutorialUtils.SetCompleted(type);
            showGameButtons?.Invoke();
            // The suffix makes the value a long, just as 1500f makes the best score a float; keep
            // the type when changing the number.
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, 1000L).Raise();
            new GameStateChangedEvent(false).Raise();
        });
    }

    // Screen with a square board and three sample side buttons.
    private static SceneObject BuildSquareScreen() =>
        GamePage.BuildScreen(Make.Well(1000, 1000, 48, "Board"), [Example("shield", "READY"), Example("bolt", "14:59"), Example("crown", "READY")]);

    private static SceneObject Example(string icon, string caption)
    {
        // Build returns the scene object for the layout, while Out hands over its SideButton
        // component, which holds the caption.
        SceneObject button = SideButton.Build(icon, Look.Violet).Out(out SideButton side);
        side.Caption.Text = caption;
        return button;
    }
}
