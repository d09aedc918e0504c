// Defines Forge: its configuration, expected payouts, sounds and screen.
using Orvel.Games.Common.Roads;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Ladder.Forge;

[Game(OrvelApp.Forge)]
public static class ForgeGame
{
    /// <summary>
    /// Returns casts its argument to ForgeModel, so it relies on Model naming that type. It rounds
    /// wins with Gems.WinRounded, as ForgeMenu does for the reward; change both together or the
    /// expected payouts drift from the real ones.
    /// </summary>
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.Forge,
        Title = new LocalizedString("GAME.FORGE"),
        Emblem = "Forge/emblem",
        Poster = static () => ForgePoster.Picture,
        Model = GameModel.Of<ForgeModel>(RemoteConfigKeys.GameMachineModel),
        Sounds = Sounds.In(typeof(ForgeSounds)),
        Returns = static model => RoadReturns.Of(((ForgeModel)model).Roads, ((ForgeModel)model).Bets, Gems.WinRounded),
        Build = static () => MenuTemplates.Add(MenuType.Main, BuildScreen),
    };

    /// <summary>
    /// The order matters: the menu takes the machine and zoom that the board hands out, and the
    /// panel's two buttons call the menu's click handlers. Menu and panel share one group.
    /// </summary>
    private static SceneObject BuildScreen()
    {
        SceneObject board = ForgeBoard.Build().Out(out ForgeMachine machine).Out(out RectStater zoom);
        var group = new LadderControlGroup();
        var menu = new ForgeMenu(machine, zoom) { ControlGroups = [group] };
        SceneObject controls = ControlPanel.Build(group, boards: "FORGE.BOARD",
            buildPlay: width => group.BuildButtons(width, "FORGE.GO", menu.OnForgeButtonClick, menu.OnSellButtonClick));
        ForgeTutorials.Add(group, menu);
        return GameScreen.Build(menu, ForgeWorld.Build(), board, [controls]);
    }
}
