// Defines Ziridur Uzov: its configuration, expected payouts, sounds and screen.
using Orvel.Games.Common.Roads;
using Orvel.Play;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Ladder.ZiridurUzov;

[Game(OrvelApp.ZiridurUzov)]
public static class ZiridurUzovGame
{
    /// <summary>
    /// The members given as lambdas run only when asked for, so creating the definition builds no
    /// screen and reads no configuration.
    /// </summary>
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.ZiridurUzov,
        Title = new LocalizedString("GAME.ZIRIDUR_UZOV"),
        Emblem = "ZiridurUzov/emblem",
        Poster = static () => RoadPoster.Picture,
        Model = GameModel.Of<ZiridurUzovModel>(RemoteConfigKeys.ZiridurUzovModel),
        Sounds = Sounds.In(typeof(ZiridurUzovSounds)),
        Returns = static model => RoadReturns.Of(((ZiridurUzovModel)model).Roads, ((ZiridurUzovModel)model).Bets, Gems.Win),
        Build = static () => MenuTemplates.Add(MenuType.Main, BuildScreen),
    };

    /// <summary>
    /// The order follows the dependencies: the world yields the machine, the menu needs the machine
    /// and its stater, and the buttons call the menu. The tutorials come after the control panel
    /// because they read the group's Go button and selectors.
    /// </summary>
    private static SceneObject BuildScreen()
    {
        SceneObject world = RoadWorld.Build(out SceneObject board, out ZiridurUzovMachine machine, out RectStater stater);
        // Characters live under the machine's RunnerParent, so the tutorials can highlight
        // whichever one is active through that single parent.
        CharacterManager characters = world.Add(new CharacterManager(Animals.All)
        {
            CharacterParent = machine.RunnerParent,
            ReorderParentToFront = false,
        });
        SceneObject choice = CharacterSelectionButton.Build(characters);
        var group = new LadderControlGroup();
        // Character choice is blocked during a round because the machine builds its lanes from the
        // active animal.
        var menu = new ZiridurUzovMainMenu(machine, stater)
        {
            ControlGroups = [group],
            CharacterManager = characters,
            BlockedPanelsWhilePlaying = [choice],
        };
        SceneObject controls = ControlPanel.Build(group, boards: "CR.BOARD",
            buildPlay: width => group.BuildButtons(width, "CR.GO", menu.OnMoveButtonClick, menu.OnCollectButtonClick));
        RoadTutorials.Add(group, machine);
        return GameScreen.Build(menu, world, board, [controls], buttons: [choice]);
    }
}
