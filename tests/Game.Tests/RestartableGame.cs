// A game that a test can close, crash and reopen with the same data.
using Orvel.Engine.Hosting;
using Orvel.Ui;

namespace Orvel.Game.Tests;

/// <summary>Base class for tests of one game. Tests of several games create an instance for each.</summary>
public class RestartableGame(Action build) : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("orvel-").FullName;
    private readonly OrvelApp? _app;
    // Where the wall clock continues at the next start.
    private DateTime _now = new(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc);
    private HeadlessHost? _run;
    private Visitor? _visitor;

    /// <summary>An empty scene, for code that needs no game. Start it with <see cref="Launch"/>.</summary>
    public RestartableGame() : this(static () => { })
    {
        Tutorials = true;
        FailOnErrors = false;
    }

    public RestartableGame(OrvelApp app) : this(() => GameStart.Build(app)) => _app = app;

    public static AccountViewModel Account => GameManager.Instance.Account;
    public static long Gems => Account.SoftCurrencyBalance;
    public static MenuType CurrentMenu => MenuManager.Service.CurrentMenu;

    /// <summary>The text of the notification on the screen, or null.</summary>
    public static string? Message => Scene.Root.Child("Notification") is { Active: true } banner ? banner.Find<Label>()!.Text : null;

    /// <summary>The text beside the amount in the open result popup: the multiplier of a win.</summary>
    public static string ResultNote => MenuManager.Service.GetMenu(CurrentMenu)!.Object.Child("Note")!.Require<Label>().Text;

    /// <summary>Whether the next start shows tutorials. By default, they all count as done.</summary>
    public bool Tutorials { get; set; }

    /// <summary>Whether logged errors fail the test. Applies from the next start.</summary>
    public bool FailOnErrors { get; set; } = true;

    public int Seed { get; set; } = 1;

    /// <summary>The data folder for the next start. Empty at first; assign a <see cref="Snapshot"/> to continue from there.</summary>
    public string Folder { get => field ??= NewFolder(); set; }

    public HeadlessHost Run => _run ?? throw new InvalidOperationException("The game isn't running.");

    /// <summary>Plays the running game by tapping.</summary>
    public Visitor Visitor => _visitor ??= new Visitor(_app ?? throw new InvalidOperationException("Only a game of the program has a player."));

    public void Dispose()
    {
        _run?.Dispose();
        Directory.Delete(_home, recursive: true);
        GC.SuppressFinalize(this);
    }

    public string PathOf(string name) => Path.Combine(Folder, name);

    public void WriteFile(string name, string text) => File.WriteAllText(PathOf(name), text);

    /// <summary>Starts the game, after ending the running one, and returns before its first frame.</summary>
    public void Launch()
    {
        Quit();
        var settings = new RuntimeSettings { DataFolder = Folder, Seed = Seed, UtcStart = _now };
        _run = new HeadlessHost(Build, settings) { FailOnErrors = FailOnErrors };
    }

    /// <summary>Starts the game, after ending the running one, and waits for its main menu.</summary>
    /// <param name="wait">Seconds to wait after the main menu has opened.</param>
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
        _run = null;
        _visitor = null;
        run.Dispose();
        if (run.FailOnErrors)
            Assert.Empty(run.Errors.Skip(errors));
    }

    /// <summary>Ends the game without letting it save, like a power cut, and starts it again.</summary>
    public void CrashAndRestart(double wait = 0)
    {
        Folder = Snapshot();
        Start(wait);
    }

    /// <summary>Copies the saved data as it is now. Returns the copy's path.</summary>
    public string Snapshot()
    {
        string copy = NewFolder();
        foreach (string file in Directory.GetFiles(Folder))
            File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        return copy;
    }

    /// <summary>Plays one round to its end. Returns the win minus the bet.</summary>
    public long PlayRound()
    {
        long before = Visitor.Expected;
        Visitor.Play(Run);
        return Visitor.Expected - before;
    }

    /// <summary>Taps the button of a rewarded video and watches the whole video.</summary>
    public void WatchVideo(string button)
    {
        Run.Tap(button);
        Run.Step(5);
        Run.Tap("SampleAd/Continue");
        Run.Step(0.5);
    }

    /// <summary>Opens the leaderboard, which hides the game, and returns after some seconds.</summary>
    public void VisitLeaderboard(double seconds)
    {
        MenuManager.Navigate(MenuType.Leaderboard);
        Run.Step(seconds);
        MenuManager.ReturnPreviousMenu();
        Run.Step(1);
    }

    private void Build()
    {
        build();
        if (!Tutorials)
            Visitor.SkipTutorials();
    }

    private string NewFolder() => Directory.CreateDirectory(Path.Combine(_home, Guid.NewGuid().ToString("N"))).FullName;
}
