// Defines Blackjack: its configuration, expected payouts, sounds and screen.
using Orvel.Meta.Cities;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>
/// Registers Blackjack with the app and assembles its main screen. Definition names the
/// configuration models and hands over delegates, so the poster, the payout calculation and the
/// menus are created when they are called for. Its Build step registers the menu templates, one of
/// which is BuildScreen. That method creates the board first, then passes the board's parts to the
/// world, the control group and the menu, and connects their events.
/// </summary>
[Game(OrvelApp.Blackjack)]
public static class BlackjackGame
{
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.Blackjack,
        Title = new LocalizedString("GAME.BLACKJACK"),
        Emblem = "Blackjack/emblem",
        Poster = static () => BlackjackPoster.Picture,
        Model = GameModel.Of<BlackjackModel>(RemoteConfigKeys.GameMachineModel),
        MoreModels = [GameModel.Of<SideBetsModel>(RemoteConfigKeys.SideBetsModel)],
        Sounds = Sounds.In(typeof(BlackjackSounds)),
        Returns = static model => BlackjackReturns.Of((BlackjackModel)model, GameConfigs.Instance.Get<SideBetsModel>()),
        Build = static () =>
        {
            // Passes the method itself, so no screen is built at this point.
            MenuTemplates.Add(MenuType.Main, BuildScreen);
            MenuTemplates.Add(MenuType.Result, BlackjackResultMenu.Build);
            ExploreWorldMenu.Register();
        },
    };

    private static SceneObject BuildScreen()
    {
        // The board has to come first: its view supplies the horizon for the world and the bet
        // selection for the control group.
        SceneObject board = BlackjackBoard.Build().Out(out BlackjackBoard view);
        SceneObject world = BlackjackWorld.Build(view.Horizon);
        SceneObject cities = SideButton.Build("globe", Look.Violet).Named("Cities");
        cities.Require<SideButton>().Caption.Text = Text("BLACKJACK.CITIES");
        // The control group gets the board's own bet selection, so taps on the table and the bet
        // slider change the same amounts.
        var group = new BlackjackGameControlGroup(view.BetSelection);
        var menu = new BlackjackMainMenu(view, world.Find<SwapImage>()!)
        {
            ControlGroups = [group],
            BlockedPanelsWhilePlaying = [cities],
        };
        cities.Require<Button>().Clicked += menu.OnWorldButtonClicked;
        // Hit, stand, double, split and swap all reach the menu through this one event.
        group.ActionClicked += menu.OnActionClicked;

        SceneObject controls = ControlPanel.Build(
            group,
            boards: "BLACKJACK.TABLE",
            relationship: SelectionRelationship.RiskDependentBoard,
            buildBets: SnappingSliderBetController.Build);
        BlackjackTutorials.Add(controls, group, view);
        return GameScreen.Build(menu, world, board, [controls], buttons: [cities], isRangeLevelBar: true);
    }
}
