// Measures the speed of rounds without a window, and the memory in use afterwards.
using System.Diagnostics;
using Orvel.Engine.Hosting;

namespace Orvel.Benchmarks;

/// <summary>
/// Plays 100 rounds of Plinko through one visitor and divides the game time that passed by the real
/// time it took.
/// </summary>
internal static class RoundBench
{
    private const int Warmup = 10, Rounds = 100;

    public static void Run()
    {
        using var host = new HeadlessHost(FullBoard.Build) { FailOnErrors = true };
        using var bitmap = new SKBitmap(host.Width, host.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        var visitor = new Visitor(OrvelApp.Plinko);
        visitor.Play(host, 0);
        Visitor.GetRich();
        double played = 0, elapsed = 0;
        for (int round = 0; round < Rounds; round++)
        {
            double start = Time.Real;
            var clock = Stopwatch.StartNew();
            visitor.Play(host);
            // Leaves out the first 10 rounds, so 90 count: if they last 900 s in the game and take
            // 9 s, the speed is 100.
            if (round >= Warmup)
            {
                elapsed += clock.Elapsed.TotalSeconds;
                played += Time.Real - start;
            }
            // Comes after the clock was read, so drawing doesn't count.
            host.Draw(bitmap);
        }
        Console.WriteLine($"headless_speed_x: {played / elapsed:0}");
        Console.WriteLine($"memory_mb: {Measures.Megabytes:0}");
    }
}
