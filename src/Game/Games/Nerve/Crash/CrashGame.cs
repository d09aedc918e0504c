// Defines Crash: its configuration, expected payouts, sounds and screen.
using Orvel.Play;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Nerve.Crash;

[Game(OrvelApp.Crash)]
public static class CrashGame
{
    /// <summary>
    /// Poster, Returns and Build are lambdas, so the picture and the screen aren't made until these
    /// are called. Returns can cast because Model is declared with the same FlightModel.
    /// </summary>
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.Crash,
        Title = new LocalizedString("GAME.CRASH"),
        Emblem = "Crash/emblem",
        Poster = static () => CrashPoster.Picture,
        Model = GameModel.Of<FlightModel>(RemoteConfigKeys.FlightModel),
        Sounds = Sounds.In(typeof(CrashSounds)),
        Returns = static model => FlightReturns.Of((FlightModel)model),
        Build = static () => MenuTemplates.Add(MenuType.Main, BuildScreen),
    };

    /// <summary>
    /// The world comes first because the launch site and the flight machine on the board work with
    /// it. The board then yields the machine and the signs that the menu drives.
    /// </summary>
    private static SceneObject BuildScreen()
    {
        SceneObject world = CrashWorld.Build().Out(out CrashWorld sky);
        SceneObject board = CrashBoard.Build(sky).Out(out FlightMachine machine).Out(out CrashSigns signs);
        // Characters get the flying object as their parent, so they move, shrink and tilt with it.
        var characters = new CharacterManager(Crew.Characters) { CharacterParent = machine.FlyingObject, ReorderParentToFront = false };
        SceneObject choice = CharacterSelectionButton.Build(characters);
        var group = new KestivaGameControlGroup();
        var menu = new CrashMainMenu(machine, signs) { ControlGroups = [group], CharacterManager = characters, BlockedPanelsWhilePlaying = [choice] };
        SceneObject controls = ControlPanel.Build(group, boards: "FLIGHT.BOARD", relationship: SelectionRelationship.BoardDependentRisk);
        FlightTutorials.Add(menu, "CRASH.TUTORIAL.PLAY", "CRASH.TUTORIAL.TAKE", machine.MultiplierController.Object, machine.FlyingObject);
        return GameScreen.Build(menu, world, board.With(characters), [controls], buttons: [choice]);
    }
}
