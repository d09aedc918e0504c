// The one fixture: a game that a test can close, kill and open again, on the same data and with the wall clock going on.
using Orvel.Engine.Hosting;
using Orvel.Ui;

namespace Orvel.Game.Tests;

/// <summary>A test class derives from it; a theory over several games makes one for each.</summary>
public class RestartableGame(Action build) : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("orvel-").FullName;
    private readonly OrvelApp? _app;
    private DateTime _now = new(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc);
    private HeadlessHost? _run;
    private Visitor? _visitor;

    /// <summary>An empty scene, for what stands beneath every game; <see cref="Launch"/> starts it.</summary>
    public RestartableGame() : this(static () => { }) => (Tutorials, FailOnErrors) = (true, false);

    public RestartableGame(OrvelApp app) : this(() => GameStart.Build(app)) => _app = app;

    public static AccountViewModel Account => GameManager.Instance.Account;
    public static long Gems => Account.SoftCurrencyBalance;
    public static MenuType CurrentMenu => MenuManager.Service.CurrentMenu;

    /// <summary>What the player is being told, or null.</summary>
    public static string? Message => Scene.Root.Child("Notification") is { Active: true } banner ? banner.Find<Label>()!.Text : null;

    /// <summary>What the open result says beside its amount: the multiplier of a win.</summary>
    public static string ResultNote => MenuManager.Service.GetMenu(CurrentMenu)!.Object.Child("Note")!.Require<Label>().Text;

    /// <summary>The next start meets a player who is still to be taught; otherwise all tutorials count as done.</summary>
    public bool Tutorials { get; set; }

    /// <summary>An error in the log fails the test, from the next start on.</summary>
    public bool FailOnErrors { get; set; } = true;

    public int Seed { get; set; } = 1;

    /// <summary>The data of the next start: at first empty, and a <see cref="Snapshot"/> can take its place.</summary>
    public string Folder { get => field ??= NewFolder(); set; }

    public HeadlessHost Run => _run ?? throw new InvalidOperationException("The game isn't running.");

    /// <summary>Plays the running game with taps.</summary>
    public Visitor Visitor => _visitor ??= new Visitor(_app ?? throw new InvalidOperationException("Only a game of the program has a player."));

    public void Dispose()
    {
        _run?.Dispose();
        Directory.Delete(_home, true);
        GC.SuppressFinalize(this);
    }

    public string PathOf(string name) => Path.Combine(Folder, name);

    public void WriteFile(string name, string text) => File.WriteAllText(PathOf(name), text);

    /// <summary>Starts the game, after ending the running one, and returns before its first frame.</summary>
    public void Launch()
    {
        Quit();
        _run = new HeadlessHost(Build, new RuntimeSettings { DataFolder = Folder, Seed = Seed, UtcStart = _now }) { FailOnErrors = FailOnErrors };
    }

    /// <summary>Starts the game, after ending the running one, and waits for its main menu.</summary>
    /// <param name="wait">Seconds after the main menu stands.</param>
    public void Start(double wait = 0)
    {
        Launch();
        Run.StepUntil(static () => MenuManager.Service is { CurrentMenu: MenuType.Main, IsNavigating: false }, 2);
        Run.Step(wait);
    }

    /// <inheritdoc cref="Start"/>
    public void Restart(double wait = 0) => Start(wait);

    /// <summary>Ends the game as the window's close button does.</summary>
    public void Quit()
    {
        if (_run is not { } run)
            return;
        if (Runtime.IsRunning)
            _now = Time.UtcNow;
        int errors = run.Errors.Count;
        (_run, _visitor) = (null, null);
        run.Dispose();
        if (run.FailOnErrors)
            Assert.Empty(run.Errors.Skip(errors));
    }

    /// <summary>Pulls the plug, and starts again from what was on the disk.</summary>
    public void Kill(double wait = 0)
    {
        Folder = Snapshot();
        Start(wait);
    }

    /// <summary>A folder with what a process that ends at this moment leaves behind.</summary>
    public string Snapshot()
    {
        string copy = NewFolder();
        foreach (string file in Directory.GetFiles(Folder))
            File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        return copy;
    }

    /// <summary>Plays through tutorials and popups until the round is paid and the next could begin. Returns its win less its stake.</summary>
    public long PlayRound()
    {
        long before = Visitor.Expected;
        Visitor.Play(Run);
        return Visitor.Expected - before;
    }

    /// <summary>Taps the button of a rewarded video and watches it to its end.</summary>
    public void WatchVideo(string button)
    {
        Run.Tap(button);
        Run.Step(5);
        Run.Tap("SampleAd/Continue");
        Run.Step(0.5);
    }

    private void Build()
    {
        build();
        if (!Tutorials)
            Visitor.SkipTutorials();
    }

    private string NewFolder() => Directory.CreateDirectory(Path.Combine(_home, Guid.NewGuid().ToString("N"))).FullName;
}
