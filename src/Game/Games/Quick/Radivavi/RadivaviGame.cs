// Defines Radivavi: its configuration, expected payouts, sounds and screen.
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Quick.Radivavi;

[Game(OrvelApp.Radivavi)]
public static class RadivaviGame
{
    /// <summary>
    /// The model is tied to ThimbleModel here, which the cast in Returns depends on; change both
    /// together.
    /// </summary>
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.Radivavi,
        Title = new LocalizedString("GAME.RADIVAVI"),
        Emblem = "Radivavi/emblem",
        Poster = static () => RadivaviPoster.Picture,
        Model = GameModel.Of<ThimbleModel>(RemoteConfigKeys.ThimbleModel),
        Sounds = Sounds.In(typeof(RadivaviSounds)),
        Returns = static model => ((ThimbleModel)model).GetReturns(),
        Build = static () =>
        {
            // Registers the methods that build the menus, not finished menus. Each booster's key
            // must equal the MenuType of its class.
            MenuTemplates.Add(MenuType.Main, BuildScreen);
            MenuTemplates.Add(MenuType.RewardCollect, MineRewardCollect.Build);
            MenuTemplates.Add(MenuType.RemoveCup, RemoveCupMenu.Build);
            MenuTemplates.Add(MenuType.MultiSelect, MultiSelectMenu.Build);
        },
    };

    private static SceneObject BuildScreen()
    {
        // The skin indexes run from 0 to Cup.Skins - 1 and become the characters' order.
        var characters = new CharacterManager([.. Enumerable.Range(0, Cup.Skins).Select(Cup.Character)]);
        // Stall.Build creates the machine and the RectStater inside the board; Out fetches them
        // here, so the board must exist before the menu.
        SceneObject board = Stall.Build(out Label info).With(characters).Out(out ThimbleMachine machine).Out(out RectStater rectStater);
        var group = new ThimbleGameControlGroup { HasMultiplierRow = false };
        // The menu connects the machine, the controls, the two row positions and the payout label.
        // It must share the group with the control panel and the characters with the board, so
        // pass the same instances.
        var menu = new ThimbleMenu(machine, group, rectStater, info) { ControlGroups = [group], CharacterManager = characters };
        SceneObject controls = ControlPanel.Build(group, "RADIVAVI.BALLS", "RADIVAVI.CUPS", buildRisks: RiskPagingSelector.Build);
        RadivaviTutorials.Add(group, machine);
        return GameScreen.Build(menu, Bazaar.Build(), board.With(new StaysAsPlayed()), [controls], isRangeLevelBar: true);
    }
}
