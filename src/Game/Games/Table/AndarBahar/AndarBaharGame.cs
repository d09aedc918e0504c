// Definition of Andar Bahar: its configuration, its return to player and its screen.
using Orvel.Play.Popups;
using Orvel.Tutorial;
using Orvel.Ui;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Table.AndarBahar;

[Game(OrvelApp.AndarBahar)]
public static class AndarBaharGame
{
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.AndarBahar,
        Title = new LocalizedString("GAME.ANDAR_BAHAR"),
        Emblem = "AndarBahar/emblem",
        Poster = static () => TerracePoster.Picture,
        Model = GameModel.Of<AndarBaharModel>(RemoteConfigKeys.GameMachineModel),
        Sounds = [.. Sounds.In(typeof(TableSounds)), .. Sounds.In(typeof(AndarBaharSounds))],
        Returns = static model => AndarBaharRules.GetReturns((AndarBaharModel)model),
        Build = static () => MenuTemplates.Add(MenuType.Main, BuildScreen),
    };

    /// <summary>
    /// Creates the board first, because the menu takes its machine, spots and plaque, and the group
    /// before the menu that lists it.
    /// </summary>
    private static SceneObject BuildScreen()
    {
        SceneObject board = TerraceBoard.Build();
        // The order matters: the first spot is used as Andar and the second as Bahar, like 0 and 1
        // in the machine's TurnIndex. With fewer than two spots, the indexing below would throw.
        Spot[] spots = [.. board.FindAll<Spot>()];
        var group = new AndarBaharControlGroup();
        // BetButtons is made from the spots in their order, so an index means the same side in
        // both.
        var menu = new AndarBaharMenu(board.Require<AndarBaharMachine>(), spots, board.Find<Plaque>()!)
        {
            ControlGroups = [group],
            BetButtons = [.. spots.Select(static spot => spot.Bet)],
            RectStater = board.Find<RectStater>()!,
            WinSound = AndarBaharSounds.Win,
            LoseSound = AndarBaharSounds.Lose,
        };
        // Has to run before the tutorial is created, because the initialiser below reads the
        // group's carousel and play button right away.
        SceneObject controls = group.Build(firstSpot: spots[0].Object);
        SceneObject mat = menu.Machine.Mat.Object;
        SceneObject andar = spots[0].Object;
        SceneObject bahar = spots[1].Object;
        // The first step accepts a click on either side, though the hand points only at Andar. The
        // second accepts only the play button, while the mat and both sides are highlighted.
        controls.Add(new AndarBaharBetTutorial
        {
            BetController = group.Carousel,
            CarouselTargetIndex = 1,
            BetAmountStep = "ANDAR_BAHAR.TUTORIAL.CHIP",
            TutorialSteps =
            [
                new()
                {
                    Description = "ANDAR_BAHAR.TUTORIAL.SIDE",
                    HighlightTargets = [mat],
                    ClickTargets = [andar, bahar],
                    PointerTargets = [andar],
                    PointerArgs = PointerArgs.Hand,
                },
                new()
                {
                    Description = "ANDAR_BAHAR.TUTORIAL.PLAY",
                    HighlightTargets = [mat, andar, bahar],
                    ClickTargets = [group.PlayButton],
                    PointerArgs = PointerArgs.Hand,
                },
            ],
        });
        return GameScreen.Build(menu, TerraceWorld.Build(), board.With(new StaysAsPlayed()), [controls]);
    }
}
