// A round in every game, one after the other in one window and back to the first: how long each change takes, and what stays in memory.
using System.Diagnostics;
using Orvel.Engine.Hosting;

namespace Orvel.Benchmarks;

internal static class TourBench
{
    private const int HurriedFrames = 8;

    public static void Run(string dataFolder, OrvelApp[] apps)
    {
        using IEnumerator<Move?> tour = Tour(apps).GetEnumerator();
        WindowHost.Run(() => GameStart.Open(apps[0]), new RuntimeSettings { DataFolder = dataFolder }, new WindowSettings { FrameDone = _ => Step() });

        void Step()
        {
            if (tour.MoveNext())
                tour.Current?.Make();
            else
                Host.Exit();
        }
    }

    // Goes on after each frame.
    private static IEnumerable<Move?> Tour(OrvelApp[] apps)
    {
        double slowest = 0;
        var visitor = new Visitor(apps[0]);
        foreach (OrvelApp next in apps[1..].Append(apps[0]))
        {
            // Only some frames of the round are drawn, or the tour would take minutes.
            while (visitor.Rounds < 1 || !visitor.IsAtRest)
            {
                for (int i = 0; i < HurriedFrames; i++)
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
        Console.WriteLine($"switch_game_s: {slowest:0.00}\nmemory_all_games_mb: {Measures.Megabytes:0}");
    }
}
