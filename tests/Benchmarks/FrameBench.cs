// Measures frame times, allocated memory and engine overhead while 50 chips fall in Plinko.
using System.Diagnostics;
using Orvel.Engine.Hosting;
using Orvel.Engine.Storage;

namespace Orvel.Benchmarks;

internal static class FrameBench
{
    // Frames to skip: the game keeps loading for some seconds after its first screen.
    private const int Warmup = 600;
    private const int Measured = 1200;

    public static void Run(string dataFolder)
    {
        var times = new List<double>(Measured);
        var allocated = new List<double>(Measured);
        var steadyAllocated = new List<double>(Measured);
        FullBoard board = null!;
        int frames = 0, falling = 0;
        long allocatedBefore = 0;
        double tapSeconds = 0;
        bool wasFull = false, wasSaved = false;
        WindowHost.Run(Build, new RuntimeSettings { Seed = 1, DataFolder = dataFolder }, new WindowSettings { FrameDone = AfterFrame });
        if (times.Count < Measured)
            throw new InvalidOperationException($"The window ended after {times.Count} of {Measured} frames.");
        Console.WriteLine($"frame_p95_ms: {1000 * times.Percentile(0.95):0.00}");
        Console.WriteLine($"frame_overhead_x: {Overhead():0.00}");
        Console.WriteLine($"frame_alloc_bytes: {steadyAllocated.Average():0}");
        Console.Error.WriteLine($"The longest frame took {1000 * times.Max():0.0} ms. {steadyAllocated.Count} of {Measured} frames were steady; "
            + $"with plays, landings and saves, a frame allocated {allocated.Average():0} bytes.");

        void Build()
        {
            FullBoard.Build();
            board = new FullBoard();
            Runtime.Get<PreferenceFile>().Saving += () => wasSaved = true;
        }

        void AfterFrame(double seconds)
        {
            long bytes = GC.GetAllocatedBytesForCurrentThread() - allocatedBefore;
            if (wasFull && ++frames > Warmup)
            {
                // In real play, the tap would be part of this frame.
                times.Add(seconds + tapSeconds);
                allocated.Add(bytes);
                // A steady frame: no chip started or landed, and nothing was saved.
                if (tapSeconds == 0 && board.Falling == falling && !wasSaved)
                    steadyAllocated.Add(bytes);
            }
            if (times.Count == Measured)
                Host.Exit();
            allocatedBefore = GC.GetAllocatedBytesForCurrentThread();
            falling = board.Falling;
            wasSaved = false;
            long start = Stopwatch.GetTimestamp();
            wasFull = board.Refill();
            tapSeconds = board.Falling == falling ? 0 : Stopwatch.GetElapsedTime(start).TotalSeconds;
        }
    }

    // The engine's time for a frame, divided by that of its drawing calls alone.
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
            bool isFull = board.Refill();
            long start = Stopwatch.GetTimestamp();
            Runtime.Current.Step(HeadlessHost.FrameSeconds);
            // Measures engine frames and plain drawing calls in turn, so that other load slows both.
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
