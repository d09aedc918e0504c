// Defines Balloon Crash: its configuration, expected payouts, sounds and screen.
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Nerve.BalloonCrash;

/// <summary>
/// Declares the game as a definition whose functions are called when needed, and builds its screen.
/// Build registers BuildScreen for the main menu. BuildScreen works from the inside out, because
/// each step needs objects from the one before: the countryside goes into the board, the board
/// yields machine and earning panel, and these go into the menu, tutorials and screen.
/// </summary>
[Game(OrvelApp.BalloonCrash)]
public static class BalloonCrashGame
{
    /// <summary>
    /// Model and Returns must name the same model type, since Returns casts to FlightModel.
    /// </summary>
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.BalloonCrash,
        Title = new LocalizedString("GAME.BALLOON_CRASH"),
        Emblem = "BalloonCrash/emblem",
        Poster = static () => BalloonArt.Poster,
        Model = GameModel.Of<FlightModel>(RemoteConfigKeys.FlightModel),
        Sounds = Sounds.In(typeof(BalloonCrashSounds)),
        Returns = static model => FlightReturns.Of((FlightModel)model),
        Build = static () => MenuTemplates.Add(MenuType.Main, BuildScreen),
    };

    private static SceneObject BuildScreen()
    {
        SceneObject world = Countryside.Build().Out(out Countryside countryside);
        SceneObject board = BalloonBoard.Build(countryside).Out(out BalloonCrashMachine machine).Out(out EarningPanel earning);
        // Characters become children of the flying object, so they move along with the balloon.
        var characters = new CharacterManager(BalloonArt.Characters) { CharacterParent = machine.FlyingObject, ReorderParentToFront = false };
        var group = new KestivaGameControlGroup { TakeKey = "BALLOON_CRASH.CATCH" };
        var menu = new BalloonCrashMainMenu(machine, earning) { ControlGroups = [group], CharacterManager = characters };
        SceneObject controls = ControlPanel.Build(group, boards: "FLIGHT.BOARD", relationship: SelectionRelationship.BoardDependentRisk);
        FlightTutorials.Add(menu, "BALLOON_CRASH.TUTORIAL.PLAY", "BALLOON_CRASH.TUTORIAL.CATCH", machine.FlyingObject, machine.MultiplierController.Object);
        return GameScreen.Build(menu, world.With(new StaysAsPlayed()), board.With(characters).With(new StaysAsPlayed()), [controls]);
    }
}
