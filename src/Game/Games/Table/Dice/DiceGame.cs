// Defines Dice: its configuration, expected payouts, sounds and screen.
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Games.Table.Dice;

[Game(OrvelApp.Dice)]
public static class DiceGame
{
    /// <summary>
    /// Poster, Returns and Build are delegates, so creating the definition neither builds the
    /// screen nor calculates the returns.
    /// </summary>
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.Dice,
        Title = new LocalizedString("GAME.DICE"),
        Emblem = "Dice/emblem",
        Poster = static () => DicePoster.Picture,
        Model = GameModel.Of<DiceModel>(RemoteConfigKeys.GameMachineModel),
        Sounds = Sounds.In(typeof(DiceSounds)),
        Returns = static model => DiceRules.GetReturns((DiceModel)model),
        Build = static () => MenuTemplates.Add(MenuType.Main, BuildScreen),
    };

    /// <summary>
    /// The board comes first because it supplies the machine that the menu drives. The menu must
    /// exist before the control panel, whose two side buttons call its click methods. The tutorial
    /// needs both the menu and the group, and goes on top of the finished panel.
    /// </summary>
    private static SceneObject BuildScreen()
    {
        SceneObject board = DiceBoard.Build().Out(out DiceMachine machine);
        var group = new DiceGameControlGroup();
        var menu = new DiceMenu(machine) { ControlGroups = [group] };
        SceneObject controls = ControlPanel.Build(group, risks: null, boards: "DICE.BOARD", betWidth: 450,
            buildPlay: width => group.BuildSides(width, menu.OnUnderClick, menu.OnOverClick));
        controls.Add(DicePlayTutorial.For(menu, group));

        // Exclude free rounds: they would start automatically, but the player has to choose "under" or "over" first.
        return GameScreen.Build(menu, DiceWorld.Build(), board, [controls], without: [Offer.FreePlay]);
    }
}
