// Definition of Rivar: its configuration, its return to player and its screen.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Games.Quick.Rivar;

/// <summary>
/// Ties the game to the app through one definition, whose delegates do their work only when called:
/// the poster, the return and the menus are not made along with the definition itself.
/// </summary>
[Game(OrvelApp.Rivar)]
public static class RivarGame
{
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.Rivar,
        Title = new LocalizedString("GAME.RIVAR"),
        Emblem = "Rivar/emblem",
        Poster = static () => RivarPoster.Picture,
        Model = GameModel.Of<TwistModel>(RemoteConfigKeys.TwistModel),
        MoreModels = [GameModel.Of<HyperDriveModel>(RemoteConfigKeys.HyperDriveModel)],
        Sounds = Sounds.In(typeof(RivarSounds)),
        Returns = static model => TwistRules.GetReturns((TwistModel)model),
        Build = static () =>
        {
            // Registers how to build the menus, without building them here. The timed offer leads
            // to the hyper drive menu and reads the player's last use of the booster.
            MenuTemplates.Add(MenuType.Main, BuildScreen);
            MenuTemplates.Add(MenuType.HyperDrive, HyperDriveMenu.Build);
            TimedOffers.Add<HyperDriveModel>(AutoLBReason.HyperDrive, MenuType.HyperDrive, static player => player.LastHyperDriveUsageTime);
        },
    };

    /// <summary>
    /// The order matters: the board yields the machine and the rewind button that the menu needs,
    /// and the menu must exist before the controls can pass payout clicks to it. The same control
    /// group goes to the menu, the panel and the tutorials, so that all act on the same controls.
    /// </summary>
    private static SceneObject BuildScreen()
    {
        SceneObject board = Orrery.Build(out SceneObject rewindButton).Out(out TwistMachine machine);
        var group = new TwistGameControlGroup();
        var menu = new TwistMenu(machine, rewindButton) { ControlGroups = [group] };
        SceneObject controls = ControlPanel.Build(
            group,
            boards: "TWIST.BOARD",
            buildPlay: width => group.BuildRow(width, menu.OnAllPayoutClicked, menu.OnPartialPayoutClicked));
        RivarTutorials.Add(group, menu, rewindButton);
        return GameScreen.Build(menu, Observatory.Build(), board, [controls], buttons: [HyperDriveButton.Build()]);
    }
}
