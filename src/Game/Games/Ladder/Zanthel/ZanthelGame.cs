// Defines Zanthel: its configuration, expected payouts, sounds and screen.
using Orvel.Play;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Games.Ladder.Zanthel;

[Game(OrvelApp.Zanthel)]
public static class ZanthelGame
{
    /// <summary>
    /// Returns gets the model as a more general type; its cast holds because Model declares
    /// ZanthelModel.
    /// </summary>
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.Zanthel,
        Title = new LocalizedString("GAME.ZANTHEL"),
        Emblem = "Zanthel/emblem",
        Poster = static () => Canyon.Poster,
        Model = GameModel.Of<ZanthelModel>(RemoteConfigKeys.GameMachineModel),
        Sounds = Sounds.In(typeof(ZanthelSounds)),
        Returns = static model => ZanthelRules.Returns((ZanthelModel)model),
        Build = static () => MenuTemplates.Add(MenuType.Main, BuildScreen),
    };

    /// <summary>
    /// Creates the scene views first, because the machine takes them in its constructor, then the
    /// menu, which takes the machine, and last the buttons, which call the menu.
    /// </summary>
    private static SceneObject BuildScreen()
    {
        var group = new ZanthelControlGroup();
        SceneObject board = new("Board") { Size = new Vector2(1080, 1100) };
        SceneObject runner = new SceneObject("Runner").At(0, Canyon.Feet);
        var track = new SceneObject("Track");
        SceneObject world = Canyon.Build(board, track, out PropSpawner props, out Road road);
        // Runner, boulders and thunder share the track as parent, so the machine's shake of the
        // track after a hit moves them together.
        track.With(Canyon.Boulders().Out(out ObstacleSpawner rocks), runner, Thunder.Build(track).Out(out Thunder thunder));
        board.With(
            track,
            MultiplierBoard.Build().Out(out MultiplierBoard signs),
            LaneSelectionCountdownView.Build().At(0, 180).Out(out LaneSelectionCountdownView countdown));
        var machine = new ZanthelMachine(props, rocks, signs, countdown, road, thunder, track);
        CharacterManager characters = world.Add(new CharacterManager(new BaseCharacterData(0) { Template = ZanthelCharacter.Build })
        {
            CharacterParent = runner,
            ReorderParentToFront = false,
        });
        // The group is handed over before it has lane buttons, since those need the menu's click
        // handler. They must be added before the menu first updates its multiplier texts, which
        // index LaneButtons.
        var menu = new ZanthelMenu(machine, board) { ControlGroups = [group], CharacterManager = characters };
        // Add `machine` to the lane buttons: tutorials highlight the object that has it, and keep their host character off it.
        board.Add(group.BuildLanes(menu.OnLaneButtonClicked).Bottom(14).With(machine));
        // The go action is empty because the lane buttons move the goat on during a round, and
        // SetInGameControls passes canGo as false.
        SceneObject controls = ControlPanel.Build(group, boards: "ZANTHEL.BOARD",
            buildPlay: width => group.BuildButtons(width, "ZANTHEL.GO", static () => { }, menu.OnCollectButtonClicked));
        ZanthelTutorials.Add(group, menu, board);
        return GameScreen.Build(menu, world, board, [controls]);
    }
}
