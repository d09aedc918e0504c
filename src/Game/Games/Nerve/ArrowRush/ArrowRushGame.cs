// Defines Arrow Rush: its configuration, expected payouts, sounds, boosters and screen.
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Games.Nerve.ArrowRush;

[Game(OrvelApp.ArrowRush)]
public static class ArrowRushGame
{
    /// <summary>
    /// Returns casts the model it is given to ArrowRushModel, so the cast and the type named in
    /// Model have to change together.
    /// </summary>
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.ArrowRush,
        Title = new LocalizedString("GAME.ARROW_RUSH"),
        Emblem = "ArrowRush/emblem",
        Poster = static () => ArrowRushPoster.Picture,
        Model = GameModel.Of<ArrowRushModel>(RemoteConfigKeys.GameMachineModel),
        MoreModels =
        [
            GameModel.Of<TwinArrowModel>(RemoteConfigKeys.TwinArrowModel),
            GameModel.Of<NoLossModel>(RemoteConfigKeys.NoLossModel),
        ],
        Sounds = Sounds.In(typeof(ArrowRushSounds)),
        Returns = static model => ArrowRushRules.GetReturns((ArrowRushModel)model),
        Build = static () =>
        {
            // Hands over BuildScreen itself, not a finished screen.
            MenuTemplates.Add(MenuType.Main, BuildScreen);
            ArrowRushBoosters.Register();
        },
    };

    /// <summary>
    /// The range is built first because the menu's constructor takes its machine and sign, and
    /// subscribes to the machine's OnCompleted. The menu, the control panel and the tutorials share
    /// one control group, so they work on the same controls; a second group would separate them.
    /// </summary>
    private static SceneObject BuildScreen()
    {
        SceneObject range = ShootingRange.Build().Out(out ArrowMachine machine).Out(out Signpost sign);
        var group = new GameControlGroup();
        var menu = new ArrowRushMenu(machine, sign) { ControlGroups = [group] };
        SceneObject controls = ControlPanel.Build(group, boards: "ARROW_RUSH.BOARD");
        ArrowRushTutorials.Add(group, menu);
        return GameScreen.Build(menu, Glade.Build(), range, [controls], buttons: ArrowRushBoosters.BuildButtons());
    }
}
