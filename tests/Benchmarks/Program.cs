// Prints the game's speed and memory use. Each benchmark runs in a process of its own.
using System.Diagnostics;
using Orvel;
using Orvel.Benchmarks;

switch (args)
{
    case ["start", var folder]:
        return StartBench.Run(folder);
    case ["frames", var folder]:
        FrameBench.Run(folder);
        return 0;
    case ["rounds"]:
        RoundBench.Run();
        return 0;
    case ["game", var game]:
        GameBench.Run(Enum.Parse<OrvelApp>(game, ignoreCase: true));
        return 0;
    case ["tour", var folder, .. var games]:
        TourBench.Run(folder, Array.ConvertAll(games, static game => Enum.Parse<OrvelApp>(game, ignoreCase: true)));
        return 0;
}

string[] all = [.. GameStart.Apps.Select(static app => app.ToString())];
string[] chosen = args.Length > 0 ? args : all;
if (chosen.Except(all, StringComparer.OrdinalIgnoreCase).Any())
{
    Console.Error.WriteLine($"Pass names of games, or nothing for all: {string.Join(" ", all)}");
    return 1;
}
// Uses & instead of &&, or a failed benchmark would skip the ones after it.
bool allSucceeded = InFolder(MeasureStart)
    & InFolder(static folder => Succeeds("frames", folder))
    & Succeeds("rounds")
    & MeasureWorst(chosen)
    & InFolder(folder => Succeeds(["tour", folder, .. chosen]));
return allSucceeded ? 0 : 1;

// Runs the benchmark of each game, and prints the highest value of each measure.
static bool MeasureWorst(string[] games)
{
    List<string> lines = [];
    int failed = games.Count(game => !Run(["game", game], lines.Add));
    foreach (IGrouping<string, string> measure in lines.GroupBy(static line => line.Split(':')[0]))
        Console.WriteLine(measure.MaxBy(static line => double.Parse(line.Split(':')[1])));
    return failed == 0;
}

static bool InFolder(Func<string, bool> measure)
{
    DirectoryInfo folder = Directory.CreateTempSubdirectory("orvel-bench-");
    bool succeeded = measure(folder.FullName);
    folder.Delete(recursive: true);
    return succeeded;
}

// Measures the second start: like most starts, it finds existing data and cached files.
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

// Runs one benchmark without showing a window or playing sound.
static bool Run(string[] arguments, Action<string> printed)
{
    const int MostSeconds = 300;
    var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Benchmarks"), arguments) { RedirectStandardOutput = true };
    start.Environment["SDL_VIDEO_DRIVER"] = "offscreen";
    start.Environment["SDL_AUDIO_DRIVER"] = "dummy";
    // Draws without a graphics card, like the slowest computer a player may have.
    start.Environment["LIBGL_ALWAYS_SOFTWARE"] = "1";
    using Process process = Process.Start(start)!;
    using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(MostSeconds));
    using CancellationTokenRegistration ending = limit.Token.Register(process.Kill);
    while (process.StandardOutput.ReadLine() is { } line)
        printed(line);
    process.WaitForExit();
    if (process.ExitCode != 0)
    {
        string reason = limit.IsCancellationRequested ? $"had not ended after {MostSeconds} s" : $"failed with code {process.ExitCode}";
        Console.Error.WriteLine($"The benchmark \"{arguments[0]}\" {reason}.");
    }
    return process.ExitCode == 0;
}
