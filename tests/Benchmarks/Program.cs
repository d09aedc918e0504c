// Prints how fast the game is, a line "name: value" for each measure. Every measure runs in a process of its own.
using System.Diagnostics;
using Orvel.Benchmarks;

switch (args)
{
    case ["frames"]:
        return FrameBench.Run();
    case ["rounds"]:
        return RoundBench.Run();
    case ["start", var folder]:
        return StartBench.Run(folder);
    case []:
        MeasureStart();
        Measure("frames");
        Measure("rounds");
        return 0;
    default:
        Console.Error.WriteLine("Without arguments all is measured, with \"frames\" or \"rounds\" a part of it.");
        return 1;
}

// The second start is what players know: the data is there and the system has the files at hand.
static void MeasureStart()
{
    string folder = Directory.CreateTempSubdirectory("orvel-start-").FullName;
    for (int start = 1; start <= 2; start++)
    {
        var clock = Stopwatch.StartNew();
        using Process process = Begin(["start", folder], redirect: true);
        string? line = process.StandardOutput.ReadLine();
        if (start == 2)
            Console.WriteLine(line == "ready" ? $"start_menu_s: {clock.Elapsed.TotalSeconds:0.00}" : "start_menu_s: failed");
        End(process);
    }
    Directory.Delete(folder, recursive: true);
}

static void Measure(string name)
{
    using Process process = Begin([name]);
    End(process);
}

// An invisible window, drawn by the processor through the same graphics interface that a card would use.
static Process Begin(string[] arguments, bool redirect = false)
{
    var start = new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardOutput = redirect };
    start.Environment["SDL_VIDEO_DRIVER"] = "offscreen";
    start.Environment["LIBGL_ALWAYS_SOFTWARE"] = "1";
    return Process.Start(start)!;
}

static void End(Process process)
{
    if (!process.WaitForExit(TimeSpan.FromMinutes(2)))
        process.Kill();
}
