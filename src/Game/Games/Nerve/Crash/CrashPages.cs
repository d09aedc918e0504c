/*
 * Registers gallery pages for a rocket's and a plane's flight, the crafts in their paints, and the
 * tutorial. The two flight pages share FlyAsync, which takes the FlightMachine of the open
 * CrashMainMenu through ignition, flight, crash and landing, without the menu's offers and result.
 * It needs that menu and its CrashSigns in the scene.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Games.Nerve.Crash;

internal static class CrashPages
{
    [GalleryPage("crash-rocket", App = OrvelApp.Crash)]
    private static void Rocket() => FlyAsync(0, 9.5f).Forget("a rocket's flight");

    [GalleryPage("crash-plane", App = OrvelApp.Crash)]
    private static void Plane() => FlyAsync(1, 3).Forget("a plane's flight");

    [GalleryPage("crash-crew", App = OrvelApp.Crash)]
    private static void Crafts() => Scene.Root.Add(Make.Scrim(1)).With(
    [
        .. from skin in Enumerable.Range(0, Crew.Paints.Length)
           from craft in new[] { Craft.Rocket, Craft.Plane }
           select Crew.Assemble(craft, skin, craft == Craft.Rocket ? Mood.Calm : Mood.Eager + skin).At(craft == Craft.Rocket ? -330 : 290, 660 - 600 * skin),
    ]);

    [GalleryPage("crash-tutorial", App = OrvelApp.Crash)]
    private static void Tutorial() => TutorialPages.Start(TutorialType.Play);

    private static async Task FlyAsync(int skin, float crashPoint)
    {
        CrashMainMenu menu = Scene.Find<CrashMainMenu>()!;
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.SelectedCharacterIndex, skin).Raise();
        await Frame.Delay(1, menu.Lifetime);
        Scene.Find<CrashSigns>()!.ShowRunning(true);
        await menu.Machine.IgniteAsync(1, menu.Lifetime);
        // Replaces the target of the created flight by the page's crash point. Nothing cashes out
        // here, so the flight lasts until CanCashOut turns false and then ends as a crash.
        menu.Machine.Fly(menu.CurrentModel.CreateFlight(0) with { TargetMultiplier = crashPoint });
        await Frame.Until(() => !menu.Machine.CanCashOut, menu.Lifetime);
        menu.Machine.StopFlight(isTaken: false);
        await Frame.Delay(menu.Machine.Config.CompletionDelay, menu.Lifetime);
        menu.Machine.CompleteFlight();
    }
}
