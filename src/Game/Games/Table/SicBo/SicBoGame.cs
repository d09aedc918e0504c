// Definition of Sic Bo: its configuration, its return to player and its screen.
using Orvel.Tutorial;
using Orvel.Ui;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Table.SicBo;

/// <summary>
/// Describes Sic Bo to the rest of the app and assembles its screen. The definition holds functions
/// for the poster, the returns and the screen, so that these are made on demand. BuildScreen
/// connects the parts: the stall supplies the board, the machine and the layouts, the menu runs
/// rounds with them, and the control group supplies the betting controls.
/// </summary>
[Game(OrvelApp.SicBo)]
public static class SicBoGame
{
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.SicBo,
        Title = new LocalizedString("GAME.SIC_BO"),
        Emblem = "SicBo/emblem",
        Poster = static () => SicBoPoster.Picture,
        Model = GameModel.Of<SicBoModel>(RemoteConfigKeys.GameMachineModel),
        Sounds = [.. Sounds.In(typeof(TableSounds)), .. Sounds.In(typeof(SicBoSounds))],
        Returns = static model => SicBoRules.GetReturns((SicBoModel)model),
        Build = static () => MenuTemplates.Add(MenuType.Main, BuildScreen),
    };

    private static SceneObject BuildScreen()
    {
        SceneObject board = Stall.Build(out SicBoMachine machine, out RectStater layouts).Out(out Stall stall);
        // Finds the spots by object name, which has to match the name of the bet type.
        SceneObject small = board.Child(nameof(SicBoBetType.Small))!;
        SceneObject big = board.Child(nameof(SicBoBetType.Big))!;
        var group = new BetGameControlGroup();
        // The buttons follow the order of stall.Spots, and so that of SicBoRules.BetTypes, by
        // which the menu indexes them.
        var menu = new SicBoMenu(machine, stall)
        {
            ControlGroups = [group],
            BetButtons = [.. stall.Spots.Select(static spot => spot.Bet)],
            RectStater = layouts,
            WinSound = SicBoSounds.Win,
            LoseSound = SicBoSounds.Lose,
        };
        // The group is built before the tutorial reads its carousel and play button.
        SceneObject controls = group.Build(firstSpot: small).With(new AndarBaharBetTutorial
        {
            BetController = group.Carousel,
            CarouselTargetIndex = 1,
            BetAmountStep = "SIC_BO.TUTORIAL.CHIP",
            TutorialSteps =
            [
                new() { Description = "SIC_BO.TUTORIAL.SPOT", ClickTargets = [small, big], PointerTargets = [big], PointerArgs = PointerArgs.Hand },
                new() { Description = "SIC_BO.TUTORIAL.PLAY", ClickTargets = [group.PlayButton], PointerArgs = PointerArgs.Hand },
            ],
        });
        return GameScreen.Build(menu, Market.Build(), board, [controls]);
    }
}
