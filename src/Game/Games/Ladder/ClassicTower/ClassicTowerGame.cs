// Defines Classic Tower: its configuration, expected payouts, sounds and screen.
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Games.Ladder.ClassicTower;

/// <summary>
/// Describes the game in one static definition whose lambdas build nothing until they are invoked.
/// `Build` only adds two menu templates, and the screen itself is put together when `BuildScreen`
/// runs. That method creates the board first, because the menu needs the board's machine, and the
/// tutorials in turn need the menu.
/// </summary>
[Game(OrvelApp.ClassicTower)]
public static class ClassicTowerGame
{
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.ClassicTower,
        Title = new LocalizedString("GAME.CLASSIC_TOWER"),
        Emblem = "ClassicTower/emblem",
        Poster = static () => KeepArt.Poster,
        Model = GameModel.Of<ClassicTowerModel>(RemoteConfigKeys.ClassicTowerModel),
        Sounds = Sounds.In(typeof(ClassicTowerSounds)),
        Returns = static model => ((ClassicTowerModel)model).GetReturns(),
        Build = static () =>
        {
            MenuTemplates.Add(MenuType.Main, BuildScreen);
            MenuTemplates.Add(MenuType.RewardCollect, MineRewardCollect.Build);
        },
    };

    private static SceneObject BuildScreen()
    {
        var characters = new CharacterManager(new BaseCharacterData(0)
        {
            Template = Door.Build,
            FinishTemplate = Knight.BuildForResult,
        });
        // `Out` hands back the machine that belongs to this board, so the menu and `Dawn` work
        // with the same `Keep` as the board on screen.
        SceneObject board = Keep.Build().With(characters).Out(out ClassicTowerMachine machine);
        var group = new MineGameControlGroup();
        var menu = new ClassicTowerMenu(machine) { ControlGroups = [group], CharacterManager = characters };
        SceneObject controls = ControlPanel.Build(group, boards: "CLASSIC_TOWER.FLOORS", riskWidth: 680);
        ClassicTowerTutorials.Add(group, menu);
        return GameScreen.Build(menu, Dawn.Build(machine.Keep), board.With(new StaysAsPlayed()), [controls]);
    }
}
