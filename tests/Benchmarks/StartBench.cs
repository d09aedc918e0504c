// Starts the game and reports as soon as the main menu takes taps. The calling process measures the time.
using Orvel.Engine.Hosting;
using Orvel.Ui;

namespace Orvel.Benchmarks;

internal static class StartBench
{
    /// <summary>Opens the game with the data in this folder, prints "ready" once it can be played, and ends.</summary>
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

    // True once a tap in the middle of the lower half reaches the main menu, so nothing covers it any more.
    private static bool IsPlayable()
    {
        if (Input.HitTest(new Vector2(0, -Units.CanvasHeight / 4)) is not { } hit)
            return false;
        return hit.FindAbove<BaseMenu>() is { MenuType: MenuType.Main };
    }
}
