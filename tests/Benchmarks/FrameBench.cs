// Frames of a board with 50 falling chips: their time in the window, what they leave to the garbage collector, and what
// the engine adds to the bare drawing.
using System.Diagnostics;
using Orvel.Engine.Hosting;

namespace Orvel.Benchmarks;

internal static class FrameBench
{
    private const int Warmup = 300, Measured = 1200;

    public static int Run()
    {
        // Chips without a bet are no round to the menu.
        Log.Printed = LogLevel.Error;
        List<double> times = [], made = [];
        var board = new Board();
        int frame = 0;
        long before = 0;
        WindowHost.Run(Board.Build, new RuntimeSettings { Seed = 1 }, new WindowSettings { Paced = false, FrameDone = Note });
        Console.WriteLine($"frame_p95_ms: {1000 * At(times, 0.95):0.00}");
        Console.WriteLine($"frame_overhead_x: {Overhead():0.00}");
        Console.WriteLine($"frame_alloc_bytes: {At(made, 0.5):0}");
        return 0;

        void Note(double seconds)
        {
            if (frame > Warmup)
            {
                times.Add(seconds);
                made.Add(GC.GetAllocatedBytesForCurrentThread() - before);
            }
            if (board.KeepFull())
                frame++;
            if (frame == Warmup + Measured)
                Host.Exit();
            before = GC.GetAllocatedBytesForCurrentThread();
        }
    }

    // One frame is drawn by the engine, the next one by its drawing calls alone, so that what else the machine does touches both.
    private static double Overhead()
    {
        using var host = new HeadlessHost(Board.Build);
        using var bitmap = new SKBitmap(host.Width, host.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        var renderer = new SceneRenderer();
        var board = new Board();
        List<double> engine = [], direct = [];
        while (direct.Count < Measured / 2)
        {
            bool isFull = board.KeepFull();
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

    private static double At(List<double> values, double part)
    {
        values.Sort();
        return values[(int)(part * (values.Count - 1))];
    }
}
