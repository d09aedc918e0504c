// Definition of Rezi Zu: its configuration, its return to player and its screen.
using Orvel.Games.Common.Roads;
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Quick.ReziZu;

/// <summary>
/// Connects the parts of the game for the app. Definition holds the configuration, and its Build
/// registers the functions that make the main and finish menus. Returns uses Gems.Win, as
/// ReziZuMainMenu does for its rewards, so both follow the same calculation.
/// </summary>
[Game(OrvelApp.ReziZu)]
public static class ReziZuGame
{
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.ReziZu,
        Title = new LocalizedString("GAME.REZI_ZU"),
        Emblem = "ReziZu/emblem",
        Poster = static () => Square.Poster,
        Model = GameModel.Of<ReziZuModel>(RemoteConfigKeys.ReziZuModel),
        Sounds = Sounds.In(typeof(ReziZuSounds)),
        Returns = static model => RoadReturns.Of(((ReziZuModel)model).Roads, ((ReziZuModel)model).Bets, Gems.Win),
        Build = static () =>
        {
            MenuTemplates.Add(MenuType.Main, BuildScreen);
            MenuTemplates.Add(MenuType.Finish, static () => FinishMenu.Build(AdPlaces.rezi_zu_revive_rewarded));
        },
    };

    private static SceneObject BuildScreen()
    {
        // The fountain comes first, because the menu's constructor needs the machine and the coin
        // row it hands out.
        SceneObject board = Fountain.Build().Out(out ReziZuMachine machine).Out(out RectStater coinRow);
        var group = new ReziZuGameControlGroup();
        var menu = new ReziZuMainMenu(machine, coinRow) { ControlGroups = [group] };
        SceneObject controls = ControlPanel.Build(group, "REZI_ZU.COINS", "REZI_ZU.TOSSES", buildRisks: RiskSelector.BuildLabeled);
        // The menu needs the group and the group calls the menu, so the callbacks are joined last.
        // Take is null until the panel has been customized, so this must stay below
        // ControlPanel.Build.
        group.Called = menu.OnSelectedGuess;
        group.Take.Clicked = menu.OnCollectSelected;
        ReziZuTutorials.Add(group, menu);
        return GameScreen.Build(menu, Square.Build(), board, [controls]);
    }
}
