// Definition of Durid Ezoroz: its configuration, its return to player and its screen.
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Nerve.DuridEzoroz;

/// <summary>
/// Registers the game and wires its parts together. Definition holds the settings and the
/// factories, and BuildScreen joins the board, control group, menu, tutorials and background into
/// one screen.
/// </summary>
[Game(OrvelApp.DuridEzoroz)]
public static class StockTraderGame
{
    /// <summary>
    /// The poster and the screen are given as delegates, so creating the definition builds neither.
    /// The cast in Returns relies on Model being declared with the same type.
    /// </summary>
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.DuridEzoroz,
        Title = new LocalizedString("GAME.DURID_EZOROZ"),
        Emblem = "DuridEzoroz/emblem",
        Poster = static () => TraderPoster.Picture,
        Model = GameModel.Of<StockTraderModel>(RemoteConfigKeys.StockTraderModel),
        Sounds = Sounds.In(typeof(StockTraderSounds)),
        Returns = static model => StockTraderRules.GetReturns((StockTraderModel)model),
        Build = static () => MenuTemplates.Add(MenuType.Main, BuildScreen),
    };

    private static SceneObject BuildScreen()
    {
        SceneObject board = TradingDesk.Build().Out(out StockTraderMachine machine).Out(out StockTraderHistoryController history);
        var group = new StockTraderGameControlGroup { HistoryController = history, Screen = machine.Screen };
        var menu = new StockTraderMainMenu(machine) { ControlGroups = [group] };
        // The group's buttons need the menu's payout handler, and the menu needs the group, so the
        // buttons are built only once both exist.
        SceneObject controls = ControlPanel.Build(group, boards: "STOCK_TRADER.BOARD", buildBoards: BoardSelector.BuildLarge,
            buildPlay: width => group.BuildButtons(width, menu.OnPayoutButtonClick));
        StockTraderTutorials.Add(group, machine);
        return GameScreen.Build(menu, RainyCity.Build(), board, [controls]);
    }
}
