// Horse Race in the gallery: a winner that costs nothing, and the tutorial.
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Table.HorseRace;

internal static class HorseRacePages
{
    [GalleryPage("horse-race-won", App = OrvelApp.HorseRace)]
    private static void Won()
    {
        CarRaceMainMenu menu = Scene.Find<CarRaceMainMenu>()!;
        BetsWithOption bet = HorseRaceRules.CreateBets(menu.Race.HorseOdds)[0];
        bet.PlaceBet(100);
        menu.ResultPanel.Show(HorseData.All[0], bet, bet.GetReward(0));
    }

    [GalleryPage("horse-race-tutorial", App = OrvelApp.HorseRace)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.HabriseBet);
}
