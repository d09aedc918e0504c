// Defines Tower Block: its configuration, expected payouts, sounds and screen.
using Orvel.Games.Common.Roads;
using Orvel.Play.Popups;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Games.Ladder.TowerBlock;

/// <summary>
/// The screen's parts depend on one another: `BuildScreen` creates the machine first, then the menu
/// that drives it, then the buttons that call the menu.
/// </summary>
[Game(OrvelApp.TowerBlock)]
public static class TowerBlockGame
{
    /// <summary>
    /// `Returns` rounds with `Gems.WinRounded`, as the menu does for its payouts. A change of
    /// rounding must reach both, or the expected returns no longer match what a round pays.
    /// </summary>
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.TowerBlock,
        Title = new LocalizedString("GAME.TOWER_BLOCK"),
        Emblem = "TowerBlock/emblem",
        Poster = static () => TowerBlockPoster.Picture,
        Model = GameModel.Of<TowerBlockModel>(RemoteConfigKeys.TowerBlockModel),
        Sounds = Sounds.In(typeof(TowerBlockSounds)),
        Returns = static model => RoadReturns.Of(((TowerBlockModel)model).Towers, ((TowerBlockModel)model).Bets, Gems.WinRounded),
        Build = static () => MenuTemplates.Add(MenuType.Main, BuildScreen),
    };

    private static SceneObject BuildScreen()
    {
        var harbour = new Harbour();
        // The site takes the harbour as an object, but `harbour.Build` runs only at the end,
        // because it needs the machine that this line hands out.
        SceneObject board = BuildingSite.Build(harbour).Out(out TowerBlockMachine machine).Out(out Ui.Widgets.RectStater layouts);
        var group = new LadderControlGroup();
        var menu = new TowerBlockMainMenu(machine, layouts) { ControlGroups = [group] };
        SceneObject controls = ControlPanel.Build(group, boards: "TB.FLOORS",
            buildPlay: width => group.BuildButtons(width, "TB.DROP", menu.OnDropButtonClick, menu.OnCollectButtonClick));
        TowerBlockTutorials.Add(group, menu);
        return GameScreen.Build(menu, harbour.Build(machine.Object).With(new StaysAsPlayed()), board.With(new StaysAsPlayed()), [controls]);
    }
}
