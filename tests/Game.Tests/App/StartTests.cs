// The game starts even with damaged files, and no credited gem is lost.
using Newtonsoft.Json.Linq;
using Orvel.App.Cities;
using Orvel.App.RemoteConfig;
using Orvel.Platform;
using Orvel.Services.Analytics;
using Orvel.Services.Notifications;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Game.Tests.App;

/// <summary>
/// Runs the Plinko game against a data folder whose files the tests prepare, damage or lock, and
/// checks what the player then sees and owns. Launch begins loading and leaves the boot screen to
/// be stepped through, while Start brings the game up ready for use. Starting again in the same
/// test reopens `Folder`, which is how saved state is carried from one run to the next. Where
/// errors are expected, FailOnErrors is switched off before the game starts, and `Run.Errors` can
/// then be examined.
/// </summary>
public sealed class StartTests() : RestartableGame(OrvelApp.Plinko)
{
    [Fact]
    public void ANewPlayerSeesTheBootScreenThenTheMainMenuWithTheFirstGiftAndGetsItOnce()
    {
        Launch();
        Run.Step();
        Assert.Equal(MenuType.Boot, MenuManager.Service.CurrentMenu);
        Run.StepUntil(() => MenuManager.Service.CurrentMenu == MenuType.Main, 1);
        Assert.Equal(1000, Account.SoftCurrencyBalance);
        // The second start uses the same folder. A gift given again would raise the balance above
        // 1000.
        Start();
        Assert.Equal(1000, Account.SoftCurrencyBalance);
    }

    [Fact]
    public void KilledAfterAnyFrameTheGameComesBackWithWhatWasCreditedAndWhatTheFallingChipsHadWon()
    {
        // Holds the joined text of the JSON files, so a snapshot is taken just for frames that
        // changed a save. The file names are sorted first because the directory listing guarantees
        // no order.
        HashSet<string> seen = [];
        List<string> snapshots = [];
        Launch();
        for (int frame = 0; frame < 600; frame++)
        {
            // Three chips are dropped, the last two five frames apart, so that saves also happen
            // while more than one is falling. In these frames the tap takes the place of the step.
            if (frame is 120 or 180 or 185)
                Run.Tap("Play");
            else
                Run.Step();
            // Leave out the log: Windows lets nobody read it while the game writes it.
            string saved = string.Concat(Directory.GetFiles(Folder, "*.json").Order().Select(File.ReadAllText));
            if (seen.Add(saved))
                snapshots.Add(Snapshot());
        }
        // Nothing may still be owed after the 600 frames, or the final balance would lack a win
        // that a restarted game pays out.
        Assert.Equal(0, Account.OwedGems);
        long end = Account.SoftCurrencyBalance;
        // If the chips had won back exactly their bets, comparing first and last balances would
        // prove nothing.
        Assert.NotEqual(1000, end);
        List<long> balances = [];
        foreach (string folder in snapshots)
        {
            // Starting from a snapshot is the same as coming back after the game was killed in
            // that frame.
            Folder = folder;
            Start();
            balances.Add(Account.SoftCurrencyBalance);
        }
        Assert.Equal((1000, end), (balances[0], balances[^1]));
        // At most one new balance per chip: its bet and its win are saved together.
        Assert.InRange(balances.Distinct().Count(), 2, 4);
    }

    [Fact]
    public void AFailingServiceOrUnreadableFilesDoNotKeepThePlayerFromTheMainMenu()
    {
        WriteFile("remote-config.json", "{ no json");
        WriteFile("preferences.json", "{ cut of");
        FailOnErrors = false;
        Launch();
        // Registered after Launch but before the first step, so the exceptions hit the game on its
        // way through the boot screen.
        AnalyticFactory.RegisterEvents(new BrokenAnalytics());
        Run.StepUntil(() => MenuManager.Service.CurrentMenu == MenuType.Main, 1);
        Assert.Equal(1000, Account.SoftCurrencyBalance);
    }

    [Fact]
    public void AChangeOfThePlayersConfigurationFileShowsInTheRunningGame()
    {
        Start();
        int synced = 0;
        // Subscribed after Start, so a sync during loading isn't counted and the wait below ends
        // at the one the new file causes.
        Observer.Instance.Get<RemoteConfigSyncedEvent>().Subscribe(_ => synced++);
        JToken plinko = RemoteConfigSettings.ReadDefaults(OrvelApp.Plinko)[RemoteConfigKeys.PlinkoModel].DeepClone();
        // Every list of bets becomes [7], so the current bet must be 7 whichever balance segment
        // and risk are in use.
        foreach (JToken bets in plinko.SelectTokens("bets_by_risk_segments[*].bets_by_risk[*].bets"))
            bets.Replace(new JArray(7));
        WriteFile("remote-config.json", $$"""
            {"plinko_model_v3":{{plinko}},"ball_drop_experience":77,"city_list_model":{"cities":[{"remote_asset_key":"here","name":"Here"} ] } }
            """);
        Run.StepUntil(() => synced == 1, 3);
        Assert.Equal(7, Scene.Find<GameControlGroup>()!.CurrentBet);
        Assert.Equal(77, GameConfigs.Instance.BallDropExperience);
        Assert.Equal("Here", ServiceManager.Get<ICityService>().SelectedCity!.Name);
    }

    // Change the configuration shortly before and after the ad service reads it, at about 5.5 s.
    [Theory]
    [InlineData(5.2)]
    [InlineData(5.8)]
    public void AChangedConfigurationIsAppliedWhoeverHasFetchedIt(double moment)
    {
        Start(moment);
        WriteFile("remote-config.json", """{"ball_drop_experience":77}""");
        // From 5.2 these two seconds include the ad service's read, while from 5.8 it is already
        // past. The new value has to arrive either way.
        Run.Step(2);
        Assert.Equal(77, GameConfigs.Instance.BallDropExperience);
    }

    /// <summary>
    /// The values are incomplete, null or of the wrong kind. The game must drop them and still let
    /// a round be played to its end.
    /// </summary>
    [Theory]
    [InlineData("""{"plinko_model_v3":{"shape":1},"iap_products":{"products":null}}""")]
    [InlineData("""{"plinko_model_v3":null,"level_models":"x","starting_chip":[]}""")]
    public void ARemoteValueThatCantBePlayedWithIsLeftOut(string remote)
    {
        WriteFile("remote-config.json", remote);
        FailOnErrors = false;
        Launch();
        Run.Step(1);
        Run.Tap("Play");
        Run.Step(6);
        Assert.Equal(1, Account.TotalPlayCount);
        Assert.All(Run.Errors, error => Assert.StartsWith("the remote value", error));
    }

    /// <summary>
    /// Each case puts one bad value into an otherwise valid default model, for example a 0 for all
    /// chances in one row of the second board. The fault must be found while loading, not when the
    /// player gets to that board or balance.
    /// </summary>
    [Theory]
    [InlineData("$", "\" \"")]
    [InlineData("boards[1].win_percentages[0].probabilities[2][*]", "0")]
    [InlineData("bets_by_risk_segments[0].min_balance", "5000")]
    [InlineData("bets_by_risk_segments[3].bets_by_risk", """[{"bets":[10]}]""")]
    [InlineData("bets_by_risk_segments[*].bets_by_risk[*].bets", "[]")]
    public void AModelThatFailsOnlyOnAnotherBoardOrBalanceIsRefusedAtOnce(string path, string value)
    {
        // The model is placed inside an object because Replace needs a parent, and the path "$"
        // selects the model itself.
        var remote = new JObject { [RemoteConfigKeys.PlinkoModel] = RemoteConfigSettings.ReadDefaults(OrvelApp.Plinko)[RemoteConfigKeys.PlinkoModel] };
        // The matches are collected before the first one is replaced, since replacing changes the
        // tree that the search walks through.
        foreach (JToken field in remote[RemoteConfigKeys.PlinkoModel]!.SelectTokens(path).ToList())
            field.Replace(JToken.Parse(value));
        WriteFile("remote-config.json", remote.ToString());
        FailOnErrors = false;
        Start();
        PlayRound();
        // Assert.All also passes on an empty list, so this line demands that a refusal was
        // reported.
        Assert.NotEmpty(Run.Errors);
        Assert.All(Run.Errors, error => Assert.StartsWith("the remote value of \"plinko_model_v3\" is left out", error));
    }

    [Fact]
    public void AScheduleEntryThatCantBeUsedDoesNotKeepBackTheLevelUpBehindIt()
    {
        WriteFile("remote-config.json", """{"recommended_version":"1.2-beta","auto_lb":[{"reason":1,"type":7},{"reason":5,"type":1},{"reason":6,"type":1}]}""");
        FailOnErrors = false;
        Start();
        // Level 2 with one pending level-up makes the level-up menu due. It has to appear although
        // an unusable entry stands first in the schedule.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.Level, 2).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.PendingLevelUpCount, 1).Raise();
        Run.StepUntil(static () => CurrentMenu == MenuType.LevelUp, 2);
        Run.Step();
        // The unreadable version is the one error reported; the schedule entry is passed over
        // without one.
        Assert.Contains("recommended_version", Assert.Single(Run.Errors));
    }

    [Fact]
    public void AGameThatEndsWhileItLoadsIsStillThereForTheWorkOnOtherThreads()
    {
        // Null means the work hasn't finished. Assert.True fails on null too, so Quit must wait
        // for the work as well as keep the runtime alive for it.
        bool? hadGame = null;
        Launch();
        // The sleep of 100 ms keeps the work going when Quit begins.
        Frame.Run(() => { Thread.Sleep(100); hadGame = Runtime.IsRunning; }).Forget();
        Quit();
        Assert.True(hadGame);
    }

    [Fact]
    public void APushTokenIsReportedOnceAndEveryAnswerAboutNoticesIsAnnounced()
    {
        Launch();
        PushMessaging.Current.IsAvailable = true;
        Run.Step(1);
        // The repeated "abc" must not be logged again, and the empty token must neither be logged
        // nor replace the one held.
        foreach (string token in (string[])["abc", "abc", ""])
            PushMessaging.Current.ReceiveToken(token);
        int answers = 0;
        Observer.Instance.Get<NotificationPermissionResponseEvent>().Subscribe(_ => answers++);
        foreach (PermissionAnswer answer in Enum.GetValues<PermissionAnswer>())
        {
            // The phone is set back before each request, so the previous answer doesn't settle the
            // next one.
            Phone.Current.SdkLevel = 33;
            Phone.Current.Notifications = Permission.ShouldAsk;
            Phone.Current.Answer = answer;
            PushNotificationHelper.Instance.RequestNotificationPermission().Forget();
            Run.Step(0.5);
        }
        Assert.Equal(("abc", 3), (PushNotificationHelper.Instance.PushToken, answers));
        Assert.Single(EventLog.Current.Lines, line => line.StartsWith("push_token"));
        // All three answers raise the event, but just the granted one writes this line to the log.
        Assert.Single(EventLog.Current.Lines, line => line.StartsWith("notification_permission_granted"));
    }

    [Fact]
    public void ASecondWindowOnTheSameFolderTouchesNothingAndGoesOnWithWhatTheFirstOneLeft()
    {
        // Holding the lock file open without sharing plays the part of the first window.
        using var other = new FileStream(PathOf("running.lock"), FileMode.Create, FileAccess.Write, FileShare.None);
        using var game = new RestartableGame(static () => GameStart.Open(OrvelApp.Plinko)) { Folder = Folder };
        game.Launch();
        game.Run.Step(2);
        game.Run.Find("Boot/Notice");
        Runtime.Current.Scene.SetFocus(false);
        // The lock file is still alone in the folder, so the waiting game has saved nothing, even
        // on losing focus.
        Assert.Single(Directory.GetFiles(Folder));

        // Written while the lock is still held, as the first window would leave it. If it came
        // after the release, the waiting game could load before the 77 gems are there.
        WriteFile("preferences.json", """{"user_properties":"{\"fs\":false}","owned_products":"{\"Gem\":{\"value\":77}}"}""");
        other.Dispose();
        game.Run.Step(1);
        Assert.Equal((MenuType.Main, 77), (MenuManager.Service.CurrentMenu, Account.SoftCurrencyBalance));
        // The waiting game has taken over the lock, so opening the file fails now.
        Assert.Throws<IOException>(() => File.OpenRead(other.Name));
    }

    [Fact]
    public void ASavedGameThatCantBeOpenedIsLeftAloneAndThePlayerIsTold()
    {
        using var busy = new FileStream(PathOf("preferences.json"), FileMode.Create, FileAccess.Write, FileShare.None);
        FailOnErrors = false;
        Launch();
        Run.Step(1);
        Assert.Contains(Folder, Run.Find("Boot/Notice").Find<Label>()!.Text);
        Quit();
        // No backup or replacement may appear beside the file: the search takes in any name that
        // begins with "preferences".
        Assert.Equal([busy.Name], Directory.GetFiles(Folder, "preferences*"));
    }

    [Fact]
    public void AHomeThatCantBeMadeIsToldInTheWindowLikeAnyFolderThatCantBeOpened()
    {
        // An ordinary file takes the name "home", so no directory can be created beneath it.
        WriteFile("home", "");
        Folder = DataFolderIn(PathOf("home/data"));
        FailOnErrors = false;
        Launch();
        Run.Step(1);
        Assert.Contains(Folder, Run.Find("Boot/Notice").Find<Label>()!.Text);
    }

    [Fact]
    public void WithoutWhatAllGamesShareAGameIsPlayedAllTheSameAndNothingIsSavedOverIt()
    {
        Start();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.CountryCode, "NO").Raise();
        Quit();
        // Read before the file is locked and compared after the lock is released, since it can't
        // be opened in between.
        string saved = File.ReadAllText(PathOf("player.json"));
        using (new FileStream(PathOf("player.json"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Start(1.5);
            Assert.Equal(LocalizationUtils.GetLocalizedString("SAVE.SETTINGS_CLOSED"), Message);
            // Changes a shared setting so that there is something to save; the file must
            // nevertheless keep the text from the first run.
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.CountryCode, "SE").Raise();
            PlayRound();
            Assert.Equal(1, Account.TotalPlayCount);
            Quit();
        }
        Assert.Equal(saved, File.ReadAllText(PathOf("player.json")));
    }

    [Fact]
    public void APlayerWhoseDiskRefusesIsTold()
    {
        // A directory with this name keeps a file from being written there, which makes saving
        // fail on any system.
        Directory.CreateDirectory(PathOf("preferences.json.new"));
        FailOnErrors = false;
        TextWriter console = Console.Error;
        // Writing to standard error fails as well, so reporting the refused save must not itself
        // bring down the game.
        Console.SetError(new FullDisk());
        try
        {
            Launch();
            Run.Step(6);
            Assert.Equal(LocalizationUtils.GetLocalizedString("SAVE.REFUSED"), Message);
            // The player opens another window to make room, then closes the game.
            Runtime.Current.Scene.SetFocus(false);
            Quit();
        }
        finally
        {
            // Standard error belongs to the whole process, so it is put back even if an assertion
            // fails.
            Console.SetError(console);
        }
    }

    // Where the game saves if this folder is the place for all programs' data.
    private static string DataFolderIn(string home)
    {
        // Only Linux lets a program choose that place for itself.
        if (!OperatingSystem.IsLinux())
            return Path.Combine(home, "Orvel", "Plinko");
        const string Variable = "XDG_DATA_HOME";
        string? before = Environment.GetEnvironmentVariable(Variable);
        try
        {
            Environment.SetEnvironmentVariable(Variable, home);
            // The folder is worked out while the variable is set; the returned path stays valid
            // after the old value is restored.
            return GameStart.Settings(OrvelApp.Plinko).DataFolder;
        }
        finally
        {
            // If the variable wasn't set before, the null removes it again.
            Environment.SetEnvironmentVariable(Variable, before);
        }
    }

    // Standard error, if it's a file on the same disk as the game's data.
    private sealed class FullDisk : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }

    /// <summary>
    /// Throws straight into the caller, so a call that isn't guarded would stop the boot sequence.
    /// </summary>
    private sealed class BrokenAnalytics : IAnalytic
    {
        public void BootScreenOpened() => throw new TimeoutException();
        public void BalanceUpdate(int value) => throw new TimeoutException();
        public void BalanceChange(long changeAmount, string currencyType, string place) => throw new TimeoutException();
    }
}
