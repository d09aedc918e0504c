// Frames of a board with 50 falling chips: their time in the window, what they leave to the garbage collector, and what
// the engine adds to the bare drawing.
using System.Diagnostics;
using Orvel.Engine.Hosting;
using Orvel.Engine.Storage;

namespace Orvel.Benchmarks;

internal static class FrameBench
{
    // The warm-up outlasts the start of the game, which goes on for some seconds behind the first screen.
    private const int Chips = 50, Warmup = 600, Measured = 1200;

    public static void Run(string dataFolder)
    {
        List<double> times = new(Measured), made = new(Measured), steady = new(Measured);
        var player = new Player();
        int frames = 0, falling = 0;
        long before = 0;
        double tapSeconds = 0;
        bool wasFull = false, saved = false;
        WindowHost.Run(Build, new RuntimeSettings { Seed = 1, DataFolder = dataFolder }, new WindowSettings { FrameDone = Note });
        if (times.Count < Measured)
            throw new InvalidOperationException($"The window ended after {times.Count} of {Measured} frames.");
        Console.WriteLine($"frame_p95_ms: {1000 * At(times, 0.95):0.00}");
        Console.WriteLine($"frame_overhead_x: {Overhead():0.00}");
        Console.WriteLine($"frame_alloc_bytes: {steady.Average():0}");
        Console.Error.WriteLine($"The longest frame took {1000 * times.Max():0.0} ms. {steady.Count} of {Measured} frames were steady; with plays, landings and saves a frame made {made.Average():0} bytes.");

        void Build()
        {
            Player.Build();
            Runtime.Get<PreferenceFile>().Saving += () => saved = true;
        }

        // A tap counts for the frame that follows it, as it does in the window. In a steady frame no chip is played, paid or saved.
        void Note(double seconds)
        {
            long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
            if (wasFull && ++frames > Warmup)
            {
                times.Add(seconds + tapSeconds);
                made.Add(bytes);
                if (tapSeconds == 0 && player.Falling == falling && !saved)
                    steady.Add(bytes);
            }
            if (times.Count == Measured)
                Host.Exit();
            (before, falling, saved) = (GC.GetAllocatedBytesForCurrentThread(), player.Falling, false);
            long start = Stopwatch.GetTimestamp();
            wasFull = KeepFull(player);
            tapSeconds = player.Falling == falling ? 0 : Stopwatch.GetElapsedTime(start).TotalSeconds;
        }
    }

    // To be called before each frame: true while the air is full and nothing covers the board.
    private static bool KeepFull(Player player)
    {
        if (!player.MakeWay())
            return false;
        if (player.Falling < Chips)
            player.TapPlay();
        return player.Falling >= Chips - 5;
    }

    // One frame is drawn by the engine, the next one by its drawing calls alone, so that what else the machine does touches both.
    private static double Overhead()
    {
        using var host = new HeadlessHost(Player.Build) { FailOnErrors = true };
        using var bitmap = new SKBitmap(host.Width, host.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        var renderer = new SceneRenderer();
        var player = new Player();
        List<double> engine = [], direct = [];
        while (direct.Count < Measured / 2)
        {
            bool isFull = KeepFull(player);
            long start = Stopwatch.GetTimestamp();
            Runtime.Current.Step(HeadlessHost.FrameSeconds);
            if (engine.Count <= direct.Count)
            {
                renderer.Draw(canvas, host.Width, host.Height);
                if (isFull)
                    engine.Add(Stopwatch.GetElapsedTime(start).TotalSeconds);
                continue;
            }
            using var recorder = new SKPictureRecorder();
            renderer.Draw(recorder.BeginRecording(SKRect.Create(host.Width, host.Height)), host.Width, host.Height);
            using SKPicture picture = recorder.EndRecording();
            start = Stopwatch.GetTimestamp();
            canvas.DrawPicture(picture);
            direct.Add(Stopwatch.GetElapsedTime(start).TotalSeconds);
        }
        return At(engine, 0.5) / At(direct, 0.5);
    }

    private static double At(List<double> values, double part) => values.Order().ElementAt((int)(part * (values.Count - 1)));
}
