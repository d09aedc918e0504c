// Definition of Keno: its configuration, its return to player and its screen.
using Orvel.App.Models;
using Orvel.Play.Popups;
using Orvel.Tutorial;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Table.Keno;

/// <summary>
/// Describes Keno to the app and assembles its screen. The definition's Build only registers the
/// main and result menus; the screen is made when the template calls BuildScreen. That method
/// creates the board and its machine, connects them to the controls and menu, and attaches the
/// tutorials to the control group.
/// </summary>
[Game(OrvelApp.Keno)]
public static class KenoGame
{
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.Keno,
        Title = new LocalizedString("GAME.KENO"),
        Emblem = "Keno/emblem",
        Poster = static () => KenoPoster.Picture,
        Model = GameModel.Of<KenoModel>(RemoteConfigKeys.GameMachineModel),
        Sounds = Sounds.In(typeof(KenoSounds)),
        Returns = static model => KenoRules.GetReturns((KenoModel)model),
        Build = static () =>
        {
            MenuTemplates.Add(MenuType.Main, BuildScreen);
            MenuTemplates.Add(MenuType.Result, KenoResultMenu.Build);
        },
    };

    /// <summary>
    /// Creates the parts in the order of their needs: the board yields the machine, and the control
    /// panel sets up the group that the menu and tutorials use.
    /// </summary>
    private static SceneObject BuildScreen()
    {
        SceneObject board = KenoBoard.Build().Out(out KenoMachine machine);
        var group = new GameControlGroup();
        SceneObject controls = ControlPanel.Build(group, boards: "KENO.BOARD");
        // Found by name, so renaming this child in the panel breaks the click assist, the blocked
        // panel and the tutorial's play step.
        SceneObject play = controls.Child("Play")!;
        // Points the player to the first number while the machine can't play; null means that no
        // number needs pointing out.
        group.ClickAssistProvider = new MainMenuClickAssistProvider(play.Find<Button>()!.Object, () => machine.CanPlay ? null : machine.NumberCells[0].Object);
        var menu = new KenoMainMenu(machine) { ControlGroups = [group], BlockedPanelsWhilePlaying = [play] };
        // Must follow the building of the control panel, because the tutorials look up its play
        // button and its selectors straight away. The names of the board's children must match as
        // well; KenoHitController gives its table the name used here.
        AddTutorials(group, machine, board.Child("Numbers")!, board.Child("HitTable")!);
        return GameScreen.Build(menu, KenoStudio.Build(), board.With(new StaysAsPlayed()), [controls]);
    }

    /// <summary>
    /// Attaches three separate tutorials: one for picking numbers and playing, one for the board
    /// and one for the risk. Both casts need the group's selection controller to hold exactly these
    /// kinds of selector.
    /// </summary>
    private static void AddTutorials(GameControlGroup group, KenoMachine machine, SceneObject numbers, SceneObject table) => group.Object
        .With(new GenericStepTutorial
        {
            TutorialType = TutorialType.Play,
            Steps =
            [
                new KenoPickNumberStep(machine, numbers)
                {
                    HighlightedCellIndex = 2,
                    RequiredClickCount = 3,
                    PointerArgs = new(ArrowPointerColor: ArrowPointerColor.Yellow),
                    Description = "KENO.TUTORIAL.PICK",
                },
                new TutorialClickStep
                {
                    ClickTargets = [group.Object.Child("Play")!],
                    HighlightTargets = [numbers, table],
                    PointerArgs = PointerArgs.Hand,
                    Description = "KENO.TUTORIAL.PLAY",
                },
            ],
        })
        .With(new ClassicBoardSelectionTutorial
        {
            Selector = (BoardSelector)group.SelectionController.BoardSelector!,
            Machine = machine,
            Description = "KENO.TUTORIAL.BOARD",
        })
        .With(new BaseRiskSelectionTutorial
        {
            Selector = (RiskSelector)group.SelectionController.RiskSelector!,
            Machine = machine,
            Description = "KENO.TUTORIAL.RISK",
        });
}
