// Starts the game, and prints "ready" as soon as it can be played.
using Orvel.Engine.Hosting;
using Orvel.Ui;

namespace Orvel.Benchmarks;

internal static class StartBench
{
    public static int Run(string dataFolder)
    {
        bool isReady = false;
        var settings = new RuntimeSettings { DataFolder = dataFolder };
        return WindowHost.Run(FullBoard.Build, settings, new WindowSettings { FrameDone = _ => CheckReady() });

        void CheckReady()
        {
            if (isReady || !IsPlayable())
                return;
            isReady = true;
            Console.WriteLine("ready");
            Host.Exit();
        }
    }

    // True once a tap reaches the main menu, so nothing covers it.
    private static bool IsPlayable()
    {
        if (Input.HitTest(new Vector2(0, -Units.CanvasHeight / 4)) is not { } hit)
            return false;
        return hit.FindAbove<BaseMenu>() is { MenuType: MenuType.Main };
    }
}
