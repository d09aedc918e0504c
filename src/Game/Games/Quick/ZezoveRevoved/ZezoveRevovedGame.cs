// Definition of Zezove Revoved: its configuration, its return to player and its screen.
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Quick.ZezoveRevoved;

[Game(OrvelApp.ZezoveRevoved)]
public static class ZezoveRevovedGame
{
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.ZezoveRevoved,
        Title = new LocalizedString("GAME.ZEZOVE_REVOVED"),
        Emblem = "ZezoveRevoved/emblem",
        Poster = static () => ReefPoster.Picture,
        Model = GameModel.Of<BubbleModel>(RemoteConfigKeys.GameMachineModel),
        MoreModels =
        [
            GameModel.Of<GoldenPinModel>(RemoteConfigKeys.GoldenPinModel),
            GameModel.Of<GrowingBubbleFeatureModel>(RemoteConfigKeys.GrowingBubbleModel),
        ],
        Sounds = Sounds.In(typeof(BubbleSounds)),
        Returns = static model => BubbleRules.GetReturns((BubbleModel)model),
        Build = static () =>
        {
            // Registers the method without calling it, so the screen isn't built at this point.
            MenuTemplates.Add(MenuType.Main, BuildScreen);
            BubbleBoosters.Register();
        },
    };

    /// <summary>
    /// Builds the parts in the order they need each other: the board supplies the machine, pins and
    /// lagoon, and the panel supplies the hint, all of which the menu takes. The tutorials follow
    /// because they read both the menu and the group's selectors.
    /// </summary>
    private static SceneObject BuildScreen()
    {
        SceneObject board = Lagoon.Build().Out(out Lagoon lagoon).Out(out BubbleMachine machine).Out(out GoldenPinController pins);
        var group = new GameControlGroup { ClickAssistProvider = new BubbleClickAssist(machine) };
        // The menu looks up its boards by risk, so their number can differ from one risk to the
        // next. BubbleTutorials.Add casts the board selector to SteppedBoardSelector, so building
        // another kind here would make that cast fail.
        SceneObject controls = ControlPanel.Build(
            group,
            boards: "ZEZOVE_REVOVED.BOARD",
            relationship: SelectionRelationship.RiskDependentBoard,
            buildBoards: SteppedBoardSelector.Build,
            buildPlay: TapHint.Build).Out(out TapHint hint);
        var menu = new ZezoveRevovedMenu(machine, pins, lagoon, hint) { ControlGroups = [group] };
        BubbleTutorials.Add(group, menu);

        // No free rounds: they start automatically, but here the player has to choose a bubble.
        return GameScreen.Build(
            menu, Reef.Build(), board, [controls], buttons: BubbleBoosters.BuildButtons(machine), without: [Offer.FreePlay]);
    }
}
