// Measures how long it takes to switch between games, and the memory in use afterwards.
using System.Diagnostics;
using Orvel.Engine.Hosting;

namespace Orvel.Benchmarks;

internal static class TourBench
{
    private const int SkippedFrames = 8;

    public static void Run(string dataFolder, OrvelApp[] apps)
    {
        using IEnumerator<Move?> tour = Tour(apps).GetEnumerator();
        var settings = new RuntimeSettings { DataFolder = dataFolder };
        WindowHost.Run(() => GameStart.Open(apps[0]), settings, new WindowSettings { FrameDone = _ => Step() });

        void Step()
        {
            if (tour.MoveNext())
                tour.Current?.Make();
            else
                Host.Exit();
        }
    }

    // Each yield makes the player's move, if any, and waits for the next frame.
    private static IEnumerable<Move?> Tour(OrvelApp[] apps)
    {
        double slowest = 0;
        var visitor = new Visitor(apps[0]);
        foreach (OrvelApp next in apps[1..].Append(apps[0]))
        {
            // Draws only some frames of the round, or the tour would take minutes.
            while (visitor.Rounds < 1 || !visitor.IsAtRest)
            {
                for (int i = 0; i < SkippedFrames; i++)
                    Runtime.Current.Step(HeadlessHost.FrameSeconds);
                yield return visitor.NextMove(1);
            }
            if (apps.Length == 1)
                break;

            var sinceTap = new Stopwatch();
            while (GameConfigs.Instance.OrvelApp != next)
            {
                Move? move = visitor.NextMoveTo(next);
                if (move != null)
                    sinceTap.Restart();
                yield return move;
            }
            for (visitor = new Visitor(next); !visitor.CanPlay;)
                yield return null;
            slowest = Math.Max(slowest, sinceTap.Elapsed.TotalSeconds);
            Console.Error.WriteLine($"{next}: playable {sinceTap.Elapsed.TotalSeconds:0.00} s after the tap, with {Measures.Megabytes:0} MB.");
        }
        Console.WriteLine($"switch_game_s: {slowest:0.00}");
        Console.WriteLine($"memory_all_games_mb: {Measures.Megabytes:0}");
    }
}
