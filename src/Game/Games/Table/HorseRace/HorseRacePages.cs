// Horse Race in the gallery: a winner that costs nothing, riders of one picture each, and the tutorial.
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

    [GalleryPage("horse-race-plain", App = OrvelApp.HorseRace)]
    private static void PlainRiders()
    {
        foreach ((HorseData horse, Rider rigged) in HorseData.All.Zip(Scene.Find<HorseRaceManager>()!.Riders))
        {
            SceneObject plain = Rider.Build().Out(out Rider rider);
            plain.Scale = rigged.Object.Scale;
            rigged.Object.Parent!.Add(plain.Pin(0.5f, 1, rigged.Object.Position.X, rigged.Object.Position.Y));
            rigged.Object.Active = false;
            rider.SetColor(horse.ColorName, horse.RunnerSprite);
            rider.SetAnimation(horse.Number % 2 == 0);
        }
    }

    [GalleryPage("horse-race-poster", App = OrvelApp.HorseRace)]
    private static void Poster() => Scene.Root.Add(Make.Drawing(RacePoster.Picture, 1.3f)).Lift = new Lift(Layer.Popover);

    [GalleryPage("horse-race-tutorial", App = OrvelApp.HorseRace)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.HabriseBet);
}
