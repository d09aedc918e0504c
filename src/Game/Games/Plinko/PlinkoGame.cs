// Defines Plinko: its configuration, expected payouts, sounds and screen.
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;
using Orvel.Ui.Stating;

namespace Orvel.Games.Plinko;

/// <summary>
/// Describes Plinko to the app and wires up its screen. The definition's Build only registers
/// BuildScreen as the main menu and adds the boosters; the screen itself is made when the menu
/// template is used. BuildScreen then creates the bonus items and boosters first, because the board
/// takes them as layers, and passes the board's machine on to the menu, which drives it. One
/// control group is shared by the control panel, the menu and the tutorials.
/// </summary>
[Game(OrvelApp.Plinko)]
public static class PlinkoGame
{
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.Plinko,
        Title = new LocalizedString("GAME.PLINKO"),
        Emblem = "Plinko/emblem",
        Poster = static () => Picture.Named("Plinko/poster"),
        Model = GameModel.Of<PlinkoModel>(RemoteConfigKeys.PlinkoModel),
        MoreModels =
        [
            GameModel.Of<BonusModel>(RemoteConfigKeys.BonusModel),
            GameModel.Of<ShieldModel>(RemoteConfigKeys.ShieldModel),
            GameModel.Of<JackpotModel>(RemoteConfigKeys.JackpotModel),
            GameModel.Of<MultiplyGateModel>(RemoteConfigKeys.MultiplyGateModel),
            GameModel.Of<FreeBallsModel>(RemoteConfigKeys.FreeBallsModel),
        ],
        Sounds = Sounds.In(typeof(PlinkoSounds)),
        Returns = static model => PlinkoOdds.GetReturns((PlinkoModel)model),
        Build = static () =>
        {
            MenuTemplates.Add(MenuType.Main, BuildScreen);
            PlinkoBoosters.Register();
        },
    };

    private static SceneObject BuildScreen()
    {
        SceneObject bonusBar = BonusBar.Build();
        var bonusItems = new BonusItemController(bonusBar.Require<BonusBar>(), bonusBar.Child("Reward")!);
        // Same size and centre as the peg area, so that places worked out from the peg spacing
        // fall between the pegs.
        SceneObject items = new SceneObject("BonusItems") { Size = PegBoardUtils.BoardSize, Components = { bonusItems } }.At(0, PlinkoBoard.PegsY);
        SceneObject boosters = PlinkoBoosters.BuildLayer();
        SceneObject board = PlinkoBoard.Build(out BasePlinkoMachine machine, items, boosters);
        // Subscribed before the menu exists, so the first board isn't missed. The event comes only
        // when pegs are generated anew, not when a change of risk swaps the multipliers.
        machine.BoardGenerated += (rows, horizontal, vertical) =>
            bonusItems.Setup(PegBoardUtils.StartPegCount, rows, horizontal, vertical, machine.BoardIndex);

        var group = new GameControlGroup();
        SceneObject controls = ControlPanel.Build(group, relationship: SelectionRelationship.BoardDependentRisk);
        // The menu checks these boosters every frame and locks board and risk while one is
        // running.
        var menu = new PlinkoMainMenu(machine)
        {
            ControlGroups = [group],
            ControlGroupRelatedObjects = [BallsOnPlay(controls)],
            BallGlow = board.Child("BallGlow"),
            Sign = board.Child("Sign"),
            Boosters = [.. boosters.FindAll<BoardBooster>()],
        };
        PlinkoTutorials.Add(group, menu);
        return GameScreen.Build(
            menu, PlinkoWorld.Build(), board, [controls],
            buttons: PlinkoBoosters.BuildButtons(), left: bonusBar, right: WinHistory.Build());
    }

    // For an A/B test: only group B sees balls on the play button.
    private static AbTestItem BallsOnPlay(SceneObject controls)
    {
        // Needs the finished control panel: a child named "Play" with a ButtonFace must exist, or
        // building the screen fails.
        SceneObject face = controls.Child("Play")!.Require<ButtonFace>().Face;
        SceneObject balls = face.Add(new SceneObject("Balls").With(Make.Icon("ball", 84).At(-200, 0), Make.Icon("ball", 84).At(200, 0)));
        return face.Add(new AbTestItem(BaseAbTestItem.TimeType.Manual, RemoteConfigKeys.ControlGroupDesign) { States = { { AbTestUiState.B, balls } } });
    }
}
