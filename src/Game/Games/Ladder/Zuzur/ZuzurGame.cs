// Defines Zuzur: its configuration, expected payouts, sounds and screen.
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Games.Ladder.Zuzur;

[Game(OrvelApp.Zuzur)]
public static class ZuzurGame
{
    /// <summary>
    /// The poster, returns and screen are given as functions, so creating the definition builds
    /// none of them. Build only registers templates, and the main menu's template leads to
    /// BuildScreen.
    /// </summary>
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.Zuzur,
        Title = new LocalizedString("GAME.ZUZUR"),
        Emblem = "Zuzur/emblem",
        Poster = static () => ZuzurPoster.Picture,
        Model = GameModel.Of<MineModel>(RemoteConfigKeys.MineModel),
        Sounds = Sounds.In(typeof(ZuzurSounds)),
        Returns = static model => ((MineModel)model).GetReturns(),
        Build = static () =>
        {
            MenuTemplates.Add(MenuType.Main, BuildScreen);
            MenuTemplates.Add(MenuType.RewardCollect, MineRewardCollect.Build);
        },
    };

    private static SceneObject BuildScreen()
    {
        var characters = new CharacterManager(new BaseCharacterData(0) { Template = Stone.Build, FinishTemplate = Mole.BuildForResult });
        // The labels shown on the board are the ones given to the control group below, so the
        // menu's count updates appear there.
        SceneObject board = ZuzurBoard.Build(out Label gems, out Label mines)
            .With(characters)
            .Out(out MineMachine machine)
            .Out(out MineKeyManager keys);
        var group = new MineGameControlGroup { GemCountText = gems, MineCountText = mines };
        var menu = new MineMenu(machine, keys) { ControlGroups = [group], CharacterManager = characters };
        SceneObject controls = ControlPanel.Build(group, risks: "CONTROLS.BOARD", boards: "ZUZUR.MINES", areChoicesSwapped: true);
        // Must follow ControlPanel.Build, because the tutorials look up the group's selectors and
        // its Play button.
        ZuzurTutorials.Add(group, menu);
        return GameScreen.Build(menu, Cave.Build(), board.With(new StaysAsPlayed()), [controls]);
    }
}
