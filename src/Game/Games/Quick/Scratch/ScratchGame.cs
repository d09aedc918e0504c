// The scratch cards as a game of the collection: its configuration, what it pays back, its screen and its lessons.
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Games.Quick.Scratch;

[Game(OrvelApp.Scratch)]
public static class ScratchGame
{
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

    private static SceneObject BuildScreen()
    {
        SceneObject board = Kiosk.Build().Out(out ScratchMachine machine);
        var group = new GameControlGroup();
        SceneObject controls = ControlPanel.Build(group, boards: "SCRATCH.BOARD");
        var menu = new ScratchMenu(machine) { ControlGroups = [group], PlayButton = controls.Child("Play")!.Require<Button>() };
        // An idle player is shown the way by the card's own hand.
        group.ClickAssistProvider = null;
        ScratchTutorials.Add(group, machine);
        return GameScreen.Build(menu, Street.Build(), board, [controls]);
    }
}
