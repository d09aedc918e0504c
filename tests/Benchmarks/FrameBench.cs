// Frames of a board with 50 falling chips: their time in the window, what they leave to the garbage collector, and what
// the engine adds to the bare drawing.
using System.Diagnostics;
using Orvel.Engine.Hosting;
using Orvel.Engine.Storage;

namespace Orvel.Benchmarks;

internal static class FrameBench
{
    // The warm-up outlasts the start of the game, which goes on for some seconds behind the first screen.
    private const int Warmup = 600, Measured = 1200;

    public static void Run(string dataFolder)
    {
        List<double> times = new(Measured), made = new(Measured), steady = new(Measured);
        FullBoard board = null!;
        int frames = 0, falling = 0;
        long before = 0;
        double tapSeconds = 0;
        bool wasFull = false, saved = false;
        WindowHost.Run(Build, new RuntimeSettings { Seed = 1, DataFolder = dataFolder }, new WindowSettings { FrameDone = Note });
        if (times.Count < Measured)
            throw new InvalidOperationException($"The window ended after {times.Count} of {Measured} frames.");
        Console.WriteLine($"frame_p95_ms: {1000 * times.Percentile(0.95):0.00}");
        Console.WriteLine($"frame_overhead_x: {Overhead():0.00}");
        Console.WriteLine($"frame_alloc_bytes: {steady.Average():0}");
        Console.Error.WriteLine($"The longest frame took {1000 * times.Max():0.0} ms. {steady.Count} of {Measured} frames were steady; with plays, landings and saves a frame made {made.Average():0} bytes.");

        void Build()
        {
            FullBoard.Build();
            board = new FullBoard();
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
                if (tapSeconds == 0 && board.Falling == falling && !saved)
                    steady.Add(bytes);
            }
            if (times.Count == Measured)
                Host.Exit();
            before = GC.GetAllocatedBytesForCurrentThread();
            falling = board.Falling;
            saved = false;
            long start = Stopwatch.GetTimestamp();
            wasFull = board.Keep();
            tapSeconds = board.Falling == falling ? 0 : Stopwatch.GetElapsedTime(start).TotalSeconds;
        }
    }

    // One frame is drawn by the engine, the next one by its drawing calls alone, so that what else the machine does touches both.
    private static double Overhead()
    {
        using var host = new HeadlessHost(FullBoard.Build) { FailOnErrors = true };
        using var bitmap = new SKBitmap(host.Width, host.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        var renderer = new SceneRenderer();
        var board = new FullBoard();
        List<double> engine = [], direct = [];
        while (direct.Count < Measured / 2)
        {
            bool isFull = board.Keep();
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
        return engine.Percentile(0.5) / direct.Percentile(0.5);
    }
}
