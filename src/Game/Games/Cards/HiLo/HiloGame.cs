// Defines Hi-Lo: its configuration, expected payouts, sounds and screen.
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Cards.HiLo;

/// <summary>
/// Registers the game and supplies functions for its poster, returns and screen. BuildScreen links
/// the board's machine, the control group and the menu, so that clicks reach the menu and the menu
/// drives the other two.
/// </summary>
[Game(OrvelApp.HiLo)]
public static class HiloGame
{
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.HiLo,
        Title = new LocalizedString("GAME.HILO"),
        Emblem = "HiLo/emblem",
        Poster = static () => HiloPoster.Picture,
        Model = GameModel.Of<HiloModel>(RemoteConfigKeys.HiloModel),
        Sounds = Sounds.In(typeof(HiloSounds)),
        Returns = static model => HiloRules.GetReturns((HiloModel)model),
        Build = static () => MenuTemplates.Add(MenuType.Main, BuildScreen),
    };

    private static SceneObject BuildScreen()
    {
        SceneObject board = HiloBoard.Build().Out(out HiloMachine machine).Out(out RectStater zoom);
        var group = new HiloGameControlGroup();
        var menu = new HiloMainMenu(machine, zoom) { ControlGroups = [group] };
        // The guess buttons call menu.MoveNext, so the menu must exist first. This call also fills
        // the group's history controller, which the menu later passes to the machine.
        machine.Object.With(group.BuildBoardControls(menu.MoveNext));
        SceneObject controls = ControlPanel.Build(group, boards: "HILO.BOARD", buildPlay: width => group.BuildButtons(width, menu.OnCollectButtonClicked));
        HiloTutorials.Add(group, menu);
        return GameScreen.Build(menu, Saloon.Build(), board, [controls]);
    }
}
