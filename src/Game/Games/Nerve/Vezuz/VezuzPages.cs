// Vezuz in the gallery: a won and a lost flight that cost nothing.
using Orvel.Ui;

namespace Orvel.Games.Nerve.Vezuz;

internal static class VezuzPages
{
    [GalleryPage("vezuz-won", App = OrvelApp.Vezuz)]
    private static void Won() => FlyAsync(4.42f).Forget("a won flight");

    [GalleryPage("vezuz-lost", App = OrvelApp.Vezuz)]
    private static void Lost() => FlyAsync(2.87f).Forget("a lost flight");

    private static async Task FlyAsync(float result)
    {
        VezuzMachine machine = Scene.Find<VezuzMachine>()!;
        machine.ShowTarget(3, 300);
        await machine.PlayLaunchAsync(machine.Lifetime);
        await machine.ClimbAsync(result, 1.3f, machine.Lifetime);
        machine.ShowResult(result >= 3);
    }
}
