// Defines Scratch: its configuration, expected payouts, sounds and screen.
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Games.Quick.Scratch;

/// <summary>
/// Describes the game as data and delegates, so creating the definition neither fetches the poster,
/// computes returns nor builds the screen. Build registers BuildScreen as the main menu's template,
/// and BuildScreen joins the board, the controls and the menu around one shared ScratchMachine.
/// </summary>
[Game(OrvelApp.Scratch)]
public static class ScratchGame
{
    /// <summary>
    /// The cast in Returns relies on Model naming the same type, ScratchModel.
    /// </summary>
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.Scratch,
        Title = new LocalizedString("GAME.SCRATCH"),
        Emblem = "Scratch/emblem",
        Poster = static () => ScratchPoster.Picture,
        Model = GameModel.Of<ScratchModel>(RemoteConfigKeys.ScratchModel),
        Sounds = Sounds.In(typeof(ScratchSounds)),
        Returns = static model => ScratchRules.GetReturns((ScratchModel)model),
        Build = static () => MenuTemplates.Add(MenuType.Main, BuildScreen),
    };

    /// <summary>
    /// The board comes first, because the menu and the tutorials need its machine.
    /// </summary>
    private static SceneObject BuildScreen()
    {
        SceneObject board = Kiosk.Build().Out(out ScratchMachine machine);
        var group = new GameControlGroup();
        SceneObject controls = ControlPanel.Build(group, boards: "SCRATCH.BOARD");
        Button playButton = controls.Child("Play")!.Require<Button>();
        var menu = new ScratchMenu(machine) { ControlGroups = [group], PlayButton = playButton };
        // No idle hint on PLAY, because a hand on the card already shows what to do.
        group.ClickAssistProvider = null;
        ScratchTutorials.Add(group, machine);
        return GameScreen.Build(menu, Street.Build(), board, [controls]);
    }
}
