/*
 * Gallery pages that play sample flights on the scene's machine with fixed multipliers instead of
 * drawn ones. FlyAsync shows the target, runs launch and climb together, then shows the result
 * before the machine returns to idle.
 */
using Orvel.Ui;

namespace Orvel.Games.Nerve.Vezuz;

internal static class VezuzPages
{
    [GalleryPage("vezuz-won", App = OrvelApp.Vezuz)]
    private static void Won() => FlyAsync(4.42f).Forget("a won flight");

    [GalleryPage("vezuz-lost", App = OrvelApp.Vezuz)]
    private static void Lost() => FlyAsync(2.87f).Forget("a lost flight");

    [GalleryPage("vezuz-high", App = OrvelApp.Vezuz)]
    private static void High()
    {
        Scene.Find<HeightChart>()!.Setup(100);
        FlyAsync(98.76f, 100).Forget("a high flight");
    }

    private static async Task FlyAsync(float result, float target = 3)
    {
        VezuzMachine machine = Scene.Find<VezuzMachine>()!;
        machine.ShowTarget(target, VezuzRules.GetWin(10_000, target));
        await Task.WhenAll(machine.PlayLaunchAsync(machine.Lifetime), machine.Climb(result, 1).Wait(machine.Lifetime));
        // Against the default target of 3, 4.42 wins and 2.87 loses; 98.76 against 100 loses too.
        machine.ShowResult(result >= target);
        await Frame.Delay(2, machine.Lifetime);
        await machine.PlayExitAndReturnToIdleAsync(machine.Lifetime);
    }
}
