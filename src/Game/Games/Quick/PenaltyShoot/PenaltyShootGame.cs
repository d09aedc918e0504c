// Definition of Penalty Shoot: its configuration, its return to player, its screen and its tutorials.
using Orvel.Tutorial;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Quick.PenaltyShoot;

[Game(OrvelApp.PenaltyShoot)]
public static class PenaltyShootGame
{
    /// <summary>
    /// Returns casts the model, so Model must stay a PenaltyShootModel.
    /// </summary>
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.PenaltyShoot,
        Title = new LocalizedString("GAME.PENALTY_SHOOT"),
        Emblem = "PenaltyShoot/emblem",
        Poster = static () => PenaltyPoster.Picture,
        Model = GameModel.Of<PenaltyShootModel>(RemoteConfigKeys.PenaltyShootModel),
        MoreModels = [GameModel.Of<FreezeModel>(RemoteConfigKeys.FreezeModel), GameModel.Of<GoldenGoalModel>(RemoteConfigKeys.GoldenGoalModel)],
        Sounds = Sounds.In(typeof(PenaltySounds)),
        Returns = static model => ((PenaltyShootModel)model).GetReturns(),
        Build = static () =>
        {
            // Hands over the methods themselves, not finished menus. The two booster entries
            // belong to the menu types that the gallery's offer pages navigate to.
            MenuTemplates.Add(MenuType.Main, BuildScreen);
            MenuTemplates.Add(MenuType.Freeze, FreezeMenu.Build);
            MenuTemplates.Add(MenuType.GoldenGoal, GoldenGoalMenu.Build);
        },
    };

    /// <summary>
    /// The order follows from what each part needs: the board takes the face of the Play button,
    /// the menu takes the machine and the streak bar found in the board, and the stadium follows
    /// the board's goal line.
    /// </summary>
    private static SceneObject BuildScreen()
    {
        var group = new GameControlGroup();
        SceneObject controls = ControlPanel.Build(group, boards: "PENALTY_SHOOT.BOARD", relationship: SelectionRelationship.BoardDependentRisk);
        // Found by name, as is "GoalLine" below; renaming either object breaks the screen.
        SceneObject play = controls.Child("Play")!;
        SceneObject board = PenaltyBoard.Build(play.Require<ButtonFace>()).Out(out PenaltyShootMachine machine).Out(out StreakProgressBar streak);
        var menu = new PenaltyShootMenu(machine, streak) { ControlGroups = [group], PlayButton = play.Require<Button>() };
        // Read after ControlPanel.Build has received the group, because the tutorials need its
        // selectors. The casts throw if the panel uses other kinds of selector.
        SelectionController selection = group.SelectionController;
        controls
            .With(new PenaltyShootPlayTutorial(machine)
            {
                ButtonToClick = play,
                HighlightObjects = [board],
                Description = "PENALTY_SHOOT.PLAY_TUTORIAL.RANDOM_SHOOT",
            })
            .With(new ClassicBoardSelectionTutorial
            {
                Selector = (BoardSelector)selection.BoardSelector!,
                Machine = machine,
                Description = "PENALTY_SHOOT.TUTORIAL.BOARD",
            })
            .With(new BaseRiskSelectionTutorial
            {
                Selector = (RiskSelector)selection.RiskSelector!,
                Machine = machine,
                Description = "PENALTY_SHOOT.TUTORIAL.RISK",
            });
        return GameScreen.Build(menu, Stadium.Build(board.Child("GoalLine")!), board, [controls]);
    }
}
