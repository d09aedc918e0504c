/*
 * Gallery pages that show Balloon Crash without playing a real round. One drives the menu's
 * machine by hand through prime, flight, pop and reset, and the other starts the tutorial.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Nerve.BalloonCrash;

internal static class BalloonCrashPages
{
    [GalleryPage("balloon-pop", App = OrvelApp.BalloonCrash)]
    private static void Pop() => FlyAsync(4.5f).Forget("a balloon's flight");

    [GalleryPage("balloon-tutorial", App = OrvelApp.BalloonCrash)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);

    private static async Task FlyAsync(float crashPoint)
    {
        BalloonCrashMainMenu menu = Scene.Find<BalloonCrashMainMenu>()!;
        await menu.Machine.PrimeAsync(1, menu.Lifetime);
        // Replaces the flight's target, so the balloon climbs to the given crash point.
        menu.Machine.StartFlight(menu.CurrentModel.CreateFlight(0) with { TargetMultiplier = crashPoint });
        await Frame.Until(() => !menu.Machine.CanCashOut, menu.Lifetime);
        await menu.Machine.PopAsync(menu.Lifetime);
        menu.Machine.ResetRound();
    }
}
