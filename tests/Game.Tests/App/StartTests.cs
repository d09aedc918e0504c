// The whole program from its start: what a player sees first, and that nothing credited is ever lost.
using Orvel.App;
using Orvel.App.Account;
using Orvel.Engine.Hosting;
using Orvel.Ui;

namespace Orvel.Game.Tests.App;

public sealed class StartTests : IDisposable
{
    private readonly string _folder = Path.Combine(Path.GetTempPath(), "orvel-start-" + Guid.NewGuid().ToString("N"));

    private static AccountViewModel Account => GameManager.Instance.Account;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void ANewPlayerSeesTheBootScreenThenTheMainMenuWithTheFirstGiftAndGetsItOnce()
    {
        using (HeadlessHost host = Start())
        {
            host.Step();
            Assert.Equal(MenuType.Boot, MenuManager.Service.CurrentMenu);
            host.StepUntil(() => MenuManager.Service.CurrentMenu == MenuType.Main, 1);
            Assert.Equal(1000, Account.SoftCurrencyBalance);
        }
        using (HeadlessHost host = Start())
        {
            host.StepUntil(() => MenuManager.Service.CurrentMenu == MenuType.Main, 1);
            Assert.Equal(1000, Account.SoftCurrencyBalance);
        }
    }

    private HeadlessHost Start() => new(() => GameStart.Build(OrvelApp.Plinko), new RuntimeSettings { DataFolder = _folder, Seed = 1 });
}
