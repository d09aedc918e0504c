// Prints how fast the game is, a line "name: value" for each measure. Every measure runs in a process of its own.
using System.Diagnostics;
using Orvel.Benchmarks;

switch (args)
{
    case ["frames"]:
        return FrameBench.Run();
    case []:
        Measure("frames");
        return 0;
    default:
        Console.Error.WriteLine("Without arguments all is measured; \"frames\" measures one thing.");
        return 1;
}

// An invisible window, drawn by the processor through the same graphics interface that a card would use.
static void Measure(string name)
{
    var start = new ProcessStartInfo(Environment.ProcessPath!, name);
    start.Environment["SDL_VIDEO_DRIVER"] = "offscreen";
    start.Environment["LIBGL_ALWAYS_SOFTWARE"] = "1";
    using Process process = Process.Start(start)!;
    if (!process.WaitForExit(TimeSpan.FromMinutes(2)))
        process.Kill();
}
