// Definition of Vezuz: its configuration, its return to player, its screen and its tutorials.
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Nerve.Vezuz;

/// <summary>
/// Connects the game to the app. The definition holds functions for the poster, the returns and the
/// screen, so that these are made on demand.
/// </summary>
[Game(OrvelApp.Vezuz)]
public static class VezuzGame
{
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.Vezuz,
        Title = new LocalizedString("GAME.VEZUZ"),
        Emblem = "Vezuz/emblem",
        Poster = static () => VezuzPoster.Picture,
        Model = GameModel.Of<VezuzModel>(RemoteConfigKeys.VezuzModel),
        Sounds = Sounds.In(typeof(VezuzSounds)),
        Returns = static model => VezuzRules.GetReturns((VezuzModel)model),
        Build = static () => MenuTemplates.Add(MenuType.Main, BuildScreen),
    };

    private static SceneObject BuildScreen()
    {
        SceneObject board = VezuzMachine.Build().Out(out VezuzMachine machine);
        // Menu, control panel and tutorials must share this one group, since it holds the chosen
        // target.
        var group = new VezuzGameControlGroup();
        var menu = new VezuzMenu(machine) { ControlGroups = [group] };
        // The panel gets BuildTargetAndPlay as its way to make the bottom row. That method also
        // fills the group's TargetSelection and PlayButton, which the menu and the group rely on
        // later.
        SceneObject controls = ControlPanel.Build(group, boards: "VEZUZ.BOARD",
            relationship: SelectionRelationship.RiskDependentBoard, buildPlay: group.BuildTargetAndPlay);
        controls.Add(new VezuzPlayTutorial(machine, group));
        FlightTutorials.AddChoices(group, machine, "VEZUZ.BOARD", "VEZUZ.TUTORIAL.BOARD", "VEZUZ.TUTORIAL.RISK", cardX: 200);
        return GameScreen.Build(menu, ToyRoom.Build(), board, [controls]);
    }
}
