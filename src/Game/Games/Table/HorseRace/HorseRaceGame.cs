// Definition of Horse Race: its configuration, its return to player and its screen.
using Orvel.Play.Popups;
using Orvel.Tutorial;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Table.HorseRace;

[Game(OrvelApp.HorseRace)]
public static class HorseRaceGame
{
    /// <summary>
    /// The lambdas defer their work: creating the definition doesn't build the screen, and even
    /// Build only passes BuildScreen on as a method. The cast in Returns relies on Model naming the
    /// same type.
    /// </summary>
    public static readonly GameDefinition Definition = new()
    {
        App = OrvelApp.HorseRace,
        Title = new LocalizedString("GAME.HORSE_RACE"),
        Emblem = "HorseRace/emblem",
        Poster = static () => RacePoster.Picture,
        Model = GameModel.Of<HorseRaceModel>(RemoteConfigKeys.HorseRaceModel),
        Sounds = [.. Sounds.In(typeof(HorseRaceSounds)), .. Sounds.In(typeof(TableSounds))],
        Returns = static model => HorseRaceRules.GetReturns((HorseRaceModel)model),
        Build = static () => MenuTemplates.Add(MenuType.Main, BuildScreen),
    };

    private static SceneObject BuildScreen()
    {
        // The board comes first because the manager, the result panel and the bet buttons are all
        // taken from it.
        SceneObject board = RaceBoard.Build().Out(out HorseRaceManager manager).Out(out WinnerPanel result);
        // The board must hold at least one RaceBet, as the next line reads the first element.
        RaceBet[] buttons = [.. board.FindAll<RaceBet>()];
        var group = new HorseRaceGameControlGroup { ClickAssistProvider = new MainMenuClickAssistProvider(buttons[0].Object) };
        var menu = new CarRaceMainMenu(manager) { ControlGroups = [group], BetButtons = buttons, ResultPanel = result };
        // PlayButton is null until the group's Customize has run, so the tutorial that reads it
        // has to be created after the panel.
        SceneObject controls = ControlPanel.Build(group, risks: null, boards: null, buildBets: CarouselBetController.Build);
        controls.Add(new HabriseBetTutorial { Menu = menu });
        controls.Add(new ClickTutorial
        {
            ButtonToClick = group.PlayButton.Object,
            HighlightObjects = [board.Child("BetButtons")!],
            Description = "CAR_RACE.TUTORIAL.PLAY",
        });
        return GameScreen.Build(menu, RaceBoard.BuildSky(), board.With(new StaysAsPlayed()), [controls]);
    }
}
