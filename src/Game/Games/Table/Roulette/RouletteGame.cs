// Defines Roulette: its configuration, expected payouts, sounds and screens.
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Table.Roulette;

/// <summary>
/// Ties the parts of Roulette together: Definition describes the game, and its Build function
/// registers the menus. BuildScreen then creates the board and hands its machine, badge and layouts
/// to the menu.
/// </summary>
[Game(OrvelApp.Roulette)]
public static class RouletteGame
{
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.Roulette,
        Title = new LocalizedString("GAME.ROULETTE"),
        Emblem = "Roulette/emblem",
        Poster = static () => RoulettePoster.Picture,
        Model = GameModel.Of<RouletteModel>(RemoteConfigKeys.GameMachineModel),
        Sounds = [.. Sounds.In(typeof(TableSounds)), .. Sounds.In(typeof(RouletteSounds))],
        Returns = static model => RouletteRules.GetReturns((RouletteModel)model),
        Build = static () =>
        {
            // Only the functions are registered here, so this step doesn't build the screen
            // itself.
            MenuTemplates.Add(MenuType.Main, BuildScreen);
            MenuTemplates.Add(MenuType.Result, RouletteResultMenu.Build);
        },
    };

    private static SceneObject BuildScreen()
    {
        SceneObject board = RouletteBoard.Build(out RouletteMachine machine, out WinBadge badge, out RectStater layouts);
        // The spots are looked up by name, so Red and Black must remain the names of those
        // children of the table. The null-forgiving operator means that a renamed spot would go
        // unnoticed by the compiler.
        SceneObject table = machine.Table.Object, red = table.Child("Red")!;
        var group = new RouletteControlGroup();
        // The menu gets the same control group that builds the panel below, so its control state
        // reaches the panel that the player sees.
        var menu = new RouletteMenu(machine, badge)
        {
            ControlGroups = [group],
            BetButtons = machine.Table.Buttons,
            RectStater = layouts,
            WinSound = RouletteSounds.Win,
            LoseSound = RouletteSounds.Lose,
        };
        // The red spot is passed as the first spot and is also where the tutorial's hand points.
        // The tutorial is added to the resulting panel, so this comes before it.
        SceneObject controls = group.Build(firstSpot: red);
        // The tutorial doesn't explain how to choose a chip, because one is always selected.
        controls.Add(new GenericStepTutorial
        {
            TutorialType = TutorialType.Play,
            Steps =
            [
                new TutorialClickStep
                {
                    // A click on either red or black completes this step, although the hand points
                    // only at red. The next step keeps the table highlighted but waits for the
                    // play button.
                    Description = "ROULETTE.TUTORIAL.SPOT",
                    HighlightTargets = [table],
                    ClickTargets = [red, table.Child("Black")!],
                    PointerTargets = [red],
                    PointerArgs = PointerArgs.Hand,
                },
                new TutorialClickStep
                {
                    Description = "ROULETTE.TUTORIAL.PLAY",
                    HighlightTargets = [table],
                    ClickTargets = [group.PlayButton],
                    PointerArgs = PointerArgs.Hand,
                },
            ],
        });
        return GameScreen.Build(menu, RouletteWorld.Build(), board, [controls]);
    }
}
