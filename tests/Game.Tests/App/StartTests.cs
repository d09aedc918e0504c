// The whole program from its start: what a player sees first, and that nothing credited is ever lost.
using Newtonsoft.Json.Linq;
using Orvel.App;
using Orvel.App.Account;
using Orvel.App.Cities;
using Orvel.App.RemoteConfig;
using Orvel.Engine.Drawing;
using Orvel.Engine.Hosting;
using Orvel.Platform;
using Orvel.Services.Analytics;
using Orvel.Services.Notifications;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Game.Tests.App;

public sealed class StartTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("orvel-start-").FullName;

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

    [Fact]
    public void KilledAfterAnyFrameTheGameComesBackWithWhatWasCreditedAndWhatTheFallingChipsHadWon()
    {
        HashSet<string> seen = [];
        List<string> snapshots = [];
        long end;
        using (HeadlessHost host = Start())
        {
            for (int frame = 0; frame < 600; frame++)
            {
                if (frame is 120 or 180 or 185)
                    host.Tap("Play");
                else
                    host.Step();
                string saved = string.Concat(Directory.GetFiles(_folder).Order().Select(File.ReadAllText));
                if (seen.Add(saved))
                    snapshots.Add(CopyFolder($"{_folder}/killed-{frame}"));
            }
            Assert.Equal(0, Account.OwedGems);
            end = Account.SoftCurrencyBalance;
            Assert.NotEqual(1000, end);
        }
        List<long> balances = [];
        foreach (string folder in snapshots)
        {
            using HeadlessHost host = Start(folder);
            host.StepUntil(() => MenuManager.Service.CurrentMenu == MenuType.Main, 1);
            balances.Add(Account.SoftCurrencyBalance);
        }
        Assert.Equal((1000, end), (balances[0], balances[^1]));
        // One for the start and one for each of the three chips: what a chip wins is certain when it is paid for.
        Assert.InRange(balances.Distinct().Count(), 2, 4);
    }

    [Fact]
    public void NothingStandsBetweenAReturningPlayerAndTheFirstRounds()
    {
        using (HeadlessHost host = Start())
        {
            host.StepUntil(() => MenuManager.Service.CurrentMenu == MenuType.Main, 1);
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, 500L).Raise();
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.Level, 9).Raise();
        }
        using (HeadlessHost host = Start())
        {
            host.StepUntil(() => MenuManager.Service.CurrentMenu == MenuType.Main, 1);
            for (int round = 0; round < 5; round++)
            {
                host.Step(1);
                host.Tap("Play");
                host.Step(5);
                Assert.Equal(MenuType.Main, MenuManager.Service.CurrentMenu);
            }
        }
    }

    [Fact]
    public void AFailingServiceOrUnreadableFilesDoNotKeepThePlayerFromTheMainMenu()
    {
        File.WriteAllText(Path.Combine(_folder, "remote-config.json"), "{ no json");
        File.WriteAllText(Path.Combine(_folder, "preferences.json"), "{ cut of");
        using HeadlessHost host = Start();
        AnalyticFactory.RegisterEvents(new BrokenAnalytics());
        host.StepUntil(() => MenuManager.Service.CurrentMenu == MenuType.Main, 1);
        Assert.Equal(1000, Account.SoftCurrencyBalance);
    }

    [Fact]
    public void AChangeOfThePlayersConfigurationFileShowsInTheRunningGame()
    {
        using HeadlessHost host = Start();
        host.StepUntil(() => MenuManager.Service.CurrentMenu == MenuType.Main, 1);
        int synced = 0;
        Observer.Instance.Get<RemoteConfigSyncedEvent>().Subscribe(_ => synced++);
        JToken plinko = RemoteConfigSettings.ReadDefaults(OrvelApp.Plinko)[RemoteConfigKeys.PlinkoModel].DeepClone();
        foreach (JToken bets in plinko.SelectTokens("bets_by_risk_segments[*].bets_by_risk[*].bets"))
            bets.Replace(new JArray(7));
        File.WriteAllText(Path.Combine(_folder, "remote-config.json"), $$"""
            {"plinko_model_v3":{{plinko}},"ball_drop_experience":77,"city_list_model":{"cities":[{"remote_asset_key":"here","name":"Here"} ] } }
            """);
        host.StepUntil(() => synced == 1, 3);
        Assert.Equal(7, Scene.Find<GameControlGroup>()!.CurrentBet);
        Assert.Equal(77, GameConfigs.Instance.BallDropExperience);
        Assert.Equal("Here", ServiceManager.Get<ICityService>().SelectedCity!.Name);
    }

    [Theory]
    [InlineData("""{"plinko_model_v3":{"shape":1},"iap_products":{"products":null}}""")]
    [InlineData("""{"plinko_model_v3":null,"level_models":"x","starting_chip":[]}""")]
    public void ARemoteValueThatCantBePlayedWithIsLeftOut(string remote)
    {
        File.WriteAllText(Path.Combine(_folder, "remote-config.json"), remote);
        using HeadlessHost host = Start();
        host.Step(1);
        host.Tap("Play");
        host.Step(6);
        Assert.Equal(1, Account.TotalPlayCount);
        Assert.All(host.Errors, error => Assert.StartsWith("the remote value", error));
    }

    [Fact]
    public void AGameThatEndsWhileItLoadsIsStillThereForTheWorkOnOtherThreads()
    {
        bool? hadGame = null;
        using (Start())
            Frame.Run(() => { Thread.Sleep(100); hadGame = Runtime.IsRunning; }).Forget();
        Assert.True(hadGame);
    }

    [Fact]
    public void APushTokenIsReportedOnceAndEveryAnswerAboutNoticesIsAnnounced()
    {
        using HeadlessHost host = Start();
        PushMessaging.Current.IsAvailable = true;
        host.Step(1);
        foreach (string token in (string[])["abc", "abc", ""])
            PushMessaging.Current.GiveToken(token);
        int answers = 0;
        Observer.Instance.Get<NotificationPermissionResponseEvent>().Subscribe(_ => answers++);
        foreach (NotificationPermission permission in Enum.GetValues<NotificationPermission>())
        {
            PushMessaging.Current.Permission = permission;
            PushNotificationHelper.Instance.RequestNotificationPermission().Forget();
            host.Step(0.5);
        }
        Assert.Equal(("abc", 3), (PushNotificationHelper.Instance.PushToken, answers));
        Assert.Single(EventLog.Current.Lines, line => line.StartsWith("push_token"));
        Assert.Single(EventLog.Current.Lines, line => line.StartsWith("notification_permission_granted"));
    }

    [Fact]
    public void ASecondWindowOnTheSameFolderTouchesNothingAndGoesOnWithWhatTheFirstOneLeft()
    {
        using var other = new FileStream(Path.Combine(_folder, "running.lock"), FileMode.Create, FileAccess.Write, FileShare.None);
        using var host = new HeadlessHost(() => GameStart.Open(OrvelApp.Plinko), new RuntimeSettings { DataFolder = _folder }) { FailOnErrors = true };
        host.Step(2);
        host.Find("Boot/Notice");
        Runtime.Current.Scene.SetFocus(false);
        Assert.Single(Directory.GetFiles(_folder));

        File.WriteAllText(Path.Combine(_folder, "preferences.json"), """{"user_properties":"{\"fs\":false}","owned_products":"{\"Gem\":{\"value\":77}}"}""");
        other.Dispose();
        host.Step(1);
        Assert.Equal((MenuType.Main, 77), (MenuManager.Service.CurrentMenu, Account.SoftCurrencyBalance));
        Assert.Throws<IOException>(() => File.OpenRead(other.Name));
    }

    [Fact]
    public void ASavedGameThatCantBeOpenedIsLeftAloneAndThePlayerIsTold()
    {
        using var busy = new FileStream(Path.Combine(_folder, "preferences.json"), FileMode.Create, FileAccess.Write, FileShare.None);
        using (HeadlessHost host = Start())
        {
            host.Step(1);
            Assert.Contains(_folder, host.Find("Boot/Notice").Find<Label>()!.Text);
        }
        Assert.Equal([busy.Name], Directory.GetFiles(_folder, "preferences*"));
    }

    [Fact]
    public void APlayerWhoseDiskRefusesIsTold()
    {
        Directory.CreateDirectory(Path.Combine(_folder, "preferences.json.new"));
        using HeadlessHost host = Start();
        host.Step(6);
        Assert.Contains(Scene.FindAll<Label>(), label => label.Object.ActiveInTree && label.Text == LocalizationUtils.GetLocalizedString("SAVE.REFUSED"));
    }

    private string CopyFolder(string to)
    {
        Directory.CreateDirectory(to);
        foreach (string file in Directory.GetFiles(_folder))
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
        return to;
    }

    private static HeadlessHost Start(string folder) => new(() => GameStart.Build(OrvelApp.Plinko), new RuntimeSettings { DataFolder = folder, Seed = 1 });

    private HeadlessHost Start() => Start(_folder);

    private sealed class BrokenAnalytics : IAnalytic
    {
        public void BootScreenOpened() => throw new TimeoutException();
        public void BalanceUpdate(int value) => throw new TimeoutException();
        public void BalanceChange(long changeAmount, string currencyType, string place) => throw new TimeoutException();
    }
}
