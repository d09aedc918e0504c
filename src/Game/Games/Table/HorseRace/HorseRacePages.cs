/*
 * Brings Horse Race into fixed situations for the gallery, without a race being run. The methods
 * are registered by their attributes and share no state. Two of them look up live objects, so the
 * game's screen must already be in the scene; the others add a drawing to the root or start a
 * tutorial.
 */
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
        // Index 0 stands for the same horse in the bets, in the reward and in HorseData.All, so
        // the panel's values match.
        BetsWithOption bet = HorseRaceRules.CreateBets(menu.Race.HorseOdds)[0];
        bet.PlaceBet(100);
        menu.ResultPanel.Show(HorseData.All[0], bet, bet.GetReward(0), isGain: true);
    }

    [GalleryPage("horse-race-plain", App = OrvelApp.HorseRace)]
    private static void PlainRiders()
    {
        HorseRaceManager manager = Scene.Find<HorseRaceManager>()!;
        manager.Object.Child("BetButtons")!.Active = false;
        SceneObject horses = manager.Riders[0].Object.Parent!;
        foreach ((int lane, HorseData horse) in HorseData.All.Index())
        {
            SceneObject plain = horses.Add(Course.OnGround(Rider.Build().Out(out Rider rider), lane));
            Course.Place(plain, 150);
            rider.SetColor(horse.ColorName, horse.RunnerSprite);
            // Even numbers run and odd ones stand, so that one page shows both poses.
            rider.SetAnimation(horse.Number % 2 == 0);
        }
    }

    [GalleryPage("horse-race-poster", App = OrvelApp.HorseRace)]
    private static void Poster() => Scene.Root.Add(Make.Drawing(RacePoster.Picture, 1.3f)).Lift = new Lift(Layer.Popover);

    [GalleryPage("horse-race-tutorial", App = OrvelApp.HorseRace)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.HabriseBet);
}
