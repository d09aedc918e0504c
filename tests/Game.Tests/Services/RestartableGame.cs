// A game that a test can close and open again, on the same data and with the wall clock going on.
using Orvel.App;
using Orvel.Engine.Hosting;
using Orvel.Ui;

namespace Orvel.Game.Tests.Services;

public abstract class RestartableGame(Action build) : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("orvel-").FullName;
    private DateTime _now = new(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc);

    protected HeadlessHost Run { get; private set; } = null!;

    protected static long Gems => GameManager.Instance.Account.SoftCurrencyBalance;

    /// <summary>What the player is being told, or null.</summary>
    protected static string? Message => Scene.Root.Child("Notification") is { Active: true } banner ? banner.Find<Label>()!.Text : null;

    public void Dispose()
    {
        Run.Dispose();
        Directory.Delete(_folder, true);
        GC.SuppressFinalize(this);
    }

    protected void WriteFile(string name, string text) => File.WriteAllText(Path.Combine(_folder, name), text);

    /// <param name="wait">Seconds after the main menu stands.</param>
    protected void Start(double wait = 0)
    {
        Run = new HeadlessHost(build, new RuntimeSettings { DataFolder = _folder, Seed = 1, UtcStart = _now }) { FailOnErrors = true };
        Run.StepUntil(static () => MenuManager.Service is { CurrentMenu: MenuType.Main, IsNavigating: false }, 2);
        Run.Step(wait);
    }

    protected void Restart(double wait = 0)
    {
        _now = Time.UtcNow;
        Run.Dispose();
        Assert.Empty(Run.Errors);
        Start(wait);
    }
}
