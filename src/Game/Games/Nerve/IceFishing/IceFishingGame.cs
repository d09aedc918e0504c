// Definition of Ice Fishing: its configuration, its return to player and its screen.
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Nerve.IceFishing;

[Game(OrvelApp.IceFishing)]
public static class IceFishingGame
{
    /// <summary>
    /// The cast in Returns relies on Model being declared with FlightModel, so change both
    /// together. The poster and the screen are lambdas, which run only when called.
    /// </summary>
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.IceFishing,
        Title = new LocalizedString("GAME.ICE_FISHING"),
        Emblem = "IceFishing/emblem",
        Poster = static () => FishingPoster.Picture,
        Model = GameModel.Of<FlightModel>(RemoteConfigKeys.FlightModel),
        Sounds = [.. Sounds.In(typeof(FishingSounds)), Sounds.FishingThrowRod, Sounds.FishingRodReeling, Sounds.FishingWaterSplash],
        Returns = static model => FlightReturns.Of((FlightModel)model),
        Build = static () => MenuTemplates.Add(MenuType.Main, BuildScreen),
    };

    private static SceneObject BuildScreen()
    {
        SceneObject board = FishingSpot.Build()
            .Out(out FishingMachine machine).Out(out FishingSigns signs).Out(out RectStater panel).Out(out IceHole hole);
        var group = new KestivaGameControlGroup { PlayKey = "ICE_FISHING.FISH", TakeKey = "ICE_FISHING.CATCH", FlyAwayKey = "ICE_FISHING.GOT_AWAY" };
        var menu = new FishingMainMenu(machine, signs, panel) { ControlGroups = [group] };
        SceneObject controls = ControlPanel.Build(group, boards: "FLIGHT.BOARD", relationship: SelectionRelationship.BoardDependentRisk);
        // Comes after the control panel is built and the menu has its group: Add looks up the Play
        // button under the group's object and casts its board and risk selectors, which must exist
        // by then.
        FlightTutorials.Add(menu, "ICE_FISHING.TUTORIAL.PLAY", "ICE_FISHING.TUTORIAL.TAKE", board);
        // The lake gets the same hole and phase controller that the machine uses, so the scenery
        // follows the flight's own phases.
        return GameScreen.Build(menu, FrozenLake.Build(hole.Object, machine.Phases), board, [controls]);
    }
}
