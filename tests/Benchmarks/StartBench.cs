// From the start of the process to a main menu that takes taps.
using Orvel.Engine.Hosting;
using Orvel.Ui;

namespace Orvel.Benchmarks;

internal static class StartBench
{
    /// <summary>Opens the game on this folder's data, says so when it can be played, and ends.</summary>
    public static int Run(string dataFolder)
    {
        bool isReady = false;
        return WindowHost.Run(FullBoard.Build, new RuntimeSettings { DataFolder = dataFolder }, new WindowSettings { FrameDone = _ => Look() });

        void Look()
        {
            if (isReady || !IsPlayable())
                return;
            isReady = true;
            Console.WriteLine("ready");
            Host.Exit();
        }
    }

    // What lies in the middle of the lower half belongs to the main menu, so nothing covers it any more.
    private static bool IsPlayable()
    {
        if (Input.HitTest(new Vector2(0, -Units.CanvasHeight / 4)) is not { } hit)
            return false;
        return hit.FindAbove<BaseMenu>() is { MenuType: MenuType.Main };
    }
}
