// Plays games in real windows, each on its own virtual screen, and prints how loud they are.
using System.Diagnostics;
using Orvel;
using Orvel.Engine.Hosting;
using Orvel.Engine.Sound;
using Orvel.Loudness;

// Measures games in one of three modes. By default it starts itself again with "--play" for each
// game, on a separate virtual screen, and gathers the reports into a table. The child process
// records its game and writes the report to standard output, whose first line becomes the table
// row, so nothing may be printed before it. With "--clips", the games run in this process without
// a window.
const int MostScreens = 3;

if (args is ["--play", var name, var file])
{
    var recording = new Recording(Enum.Parse<OrvelApp>(name), file);
    // Play runs before the constructor of Report, which needs the list of sounds that Play fills.
    Console.Write(new Report(Enum.Parse<OrvelApp>(name), recording, recording.Play()));
    return 0;
}
bool isQuick = args.Contains("--clips");
// Except also drops repeated names, so naming a game twice doesn't look like an unknown name
// below.
args = [.. args.Except(["--clips"])];
OrvelApp[] apps = [.. GameStart.Apps.Where(app => args.Length == 0 || args.Contains(app.ToString(), StringComparer.OrdinalIgnoreCase))];
if (apps.Length < args.Length)
{
    Console.Error.WriteLine($"""
        dotnet run -c Release --project tools/Loudness -- [GAME ...] [--clips]
          Takes over two minutes for each game, and runs three at a time. Prints a table at the end, and a line for each clip to standard error.
          --clips    only prints how loud each clip is on its own, at the game's volume: takes seconds
        Games: {string.Join(" ", GameStart.Apps)}
        """);
    return 1;
}

if (isQuick)
{
    foreach (OrvelApp app in apps)
        ListClips(app);
    return 0;
}

string[] rows = new string[apps.Length];
await Parallel.ForAsync(0, apps.Length, new ParallelOptions { MaxDegreeOfParallelism = MostScreens }, async (i, _) =>
{
    string report = await PlayAsync(apps[i]);
    Console.Error.WriteLine(report);
    // Stored by index, so the table keeps the order of the games, whichever finishes first.
    rows[i] = report.Split('\n')[0];
});
Console.WriteLine($"{Report.Head}\n{string.Join('\n', rows)}");
return 0;

// Plays some rounds without a window, to learn how loudly the game plays each clip.
static void ListClips(OrvelApp app)
{
    using var host = new HeadlessHost(() => GameStart.Build(app));
    Visitor.SkipTutorials();
    var visitor = new Visitor(app);
    visitor.Play(host, 0);
    Visitor.GetRich();
    // The clock can stand still, because this list uses the clips and volumes but no times.
    var ear = Ear.Listen(static () => 0);
    visitor.Play(host, 30);
    Console.WriteLine($"{app}\n{Report.ClipHead}");
    foreach (Clip clip in ear.Plays.Select(static play => play.Clip).Union(GameStart.Find(app)!.Sounds).OrderBy(static clip => clip.Name))
        Console.WriteLine(Report.Describe(clip, ear.Plays.Where(play => play.Clip == clip)));
}

static async Task<string> PlayAsync(OrvelApp app)
{
    string folder = Directory.CreateTempSubdirectory("loudness").FullName;
    string sound = Path.Combine(folder, "sound");
    using Process screen = Start("Xvfb", "-noreset -displayfd 1 -screen 0 1280x1100x24");
    // Xvfb picks a free display and writes its number once it is ready, so this line also waits
    // for the screen.
    string? display = await screen.StandardOutput.ReadLineAsync();
    using Process game = Start(Environment.ProcessPath!, $"--play {app} {sound}",
        ("DISPLAY", $":{display}"),
        ("XDG_DATA_HOME", folder),
        ("SDL_AUDIO_DRIVER", "disk"),
        ("SDL_AUDIO_DISK_OUTPUT_FILE", sound),
        ("SDL_LOGGING", "quiet"));
    string report = await game.StandardOutput.ReadToEndAsync();
    await game.WaitForExitAsync();
    // Disposing a Process doesn't end it, so the screen has to be killed, after the game has left
    // it.
    screen.Kill();
    Directory.Delete(folder, recursive: true);
    // A game that ends without a report still gets a row.
    return report.Length > 0 ? report : $"| {app} | failed |";
}

static Process Start(string program, string arguments, params (string Name, string Value)[] environment)
{
    var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = program == "Xvfb" };
    foreach ((string name, string value) in environment)
        start.Environment[name] = value;
    return Process.Start(start)!;
}
