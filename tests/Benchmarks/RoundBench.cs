// Whole rounds without a window: how much faster than life they run, and what the process holds after a hundred.
using System.Diagnostics;
using Orvel.Engine.Hosting;
using Orvel.Games.Plinko;

namespace Orvel.Benchmarks;

internal static class RoundBench
{
    private const int Warmup = 10, Rounds = 100;

    public static int Run()
    {
        using var host = new HeadlessHost(Board.Build);
        using var bitmap = new SKBitmap(host.Width, host.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        host.StepUntil(static () => Scene.Find<BasePlinkoMachine>() is { IsReadyToUse: true });
        BasePlinkoMachine machine = Scene.Find<BasePlinkoMachine>()!;
        host.Step(1);
        SceneObject play = host.Find("Play");
        double played = 0, needed = 0;
        for (int round = 0; round < Rounds; round++)
        {
            // What celebrates or offers something between two rounds is sent away.
            for (int i = 0; i < 20 && Input.HitTest(play.WorldRect.Center) != play; i++)
            {
                host.PressKey("Escape");
                host.Step(0.5);
            }
            double start = Time.Real;
            var clock = Stopwatch.StartNew();
            host.Tap(play);
            host.StepUntil(() => machine.IsRunning);
            host.StepUntil(() => !machine.IsRunning);
            if (round >= Warmup)
            {
                needed += clock.Elapsed.TotalSeconds;
                played += Time.Real - start;
            }
            host.Draw(bitmap);
        }
        Console.WriteLine($"headless_speed_x: {played / needed:0}");
        Console.WriteLine($"memory_mb: {Environment.WorkingSet / 1048576.0:0}");
        return 0;
    }
}
