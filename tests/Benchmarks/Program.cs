// Prints how fast the game is, a line "name: value" for each measure. Every measure runs in a process of its own;
// one that fails or takes too long says so on standard error, and the program ends with code 1.
using System.Diagnostics;
using Orvel.Benchmarks;

switch (args)
{
    case []:
        return InFolder(MeasureStart) & InFolder(static folder => Succeeds("frames", folder)) & Succeeds("rounds") ? 0 : 1;
    case ["start", var folder]:
        return StartBench.Run(folder);
    case ["frames", var folder]:
        FrameBench.Run(folder);
        return 0;
    case ["rounds"]:
        RoundBench.Run();
        return 0;
    default:
        Console.Error.WriteLine("The benchmarks take no arguments.");
        return 1;
}

static bool InFolder(Func<string, bool> measure)
{
    DirectoryInfo folder = Directory.CreateTempSubdirectory("orvel-bench-");
    bool succeeded = measure(folder.FullName);
    folder.Delete(recursive: true);
    return succeeded;
}

// The second start is what players know: the data is there and the system has the files at hand.
static bool MeasureStart(string folder)
{
    double? seconds = null;
    for (int start = 0; start < 2; start++)
    {
        seconds = null;
        var clock = Stopwatch.StartNew();
        if (!Run(["start", folder], _ => seconds ??= clock.Elapsed.TotalSeconds) || seconds == null)
            return false;
    }
    Console.WriteLine($"start_menu_s: {seconds:0.00}");
    return true;
}

static bool Succeeds(params string[] arguments) => Run(arguments, Console.WriteLine);

// In an invisible window and without a graphics card, as on the slowest machine that a player may have.
static bool Run(string[] arguments, Action<string> printed)
{
    const int MostSeconds = 150;
    var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Benchmarks"), arguments) { RedirectStandardOutput = true };
    start.Environment["SDL_VIDEO_DRIVER"] = "offscreen";
    start.Environment["SDL_AUDIO_DRIVER"] = "dummy";
    start.Environment["LIBGL_ALWAYS_SOFTWARE"] = "1";
    using Process process = Process.Start(start)!;
    using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(MostSeconds));
    using CancellationTokenRegistration ending = limit.Token.Register(process.Kill);
    while (process.StandardOutput.ReadLine() is { } line)
        printed(line);
    process.WaitForExit();
    if (process.ExitCode != 0)
        Console.Error.WriteLine($"The measure \"{arguments[0]}\" " + (limit.IsCancellationRequested ? $"had not ended after {MostSeconds} s." : $"failed with code {process.ExitCode}."));
    return process.ExitCode == 0;
}
