// A damaged save or configuration stops no game, and only the damaged entry is lost.
using System.Reflection;
using Newtonsoft.Json.Linq;
using Orvel.App.Models;
using Orvel.Platform;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;
using Xunit.Abstractions;
using static Orvel.Game.Tests.RestartableGame;

namespace Orvel.Game.Tests.Games;

/// <summary>
/// Each test takes the save of a properly played game, plans its damages, packs them into starts
/// and hands these to TryAll, which plays every start in a new game. The save test damages the
/// stored file, while the configuration test keeps the save whole and damages the settings.
/// </summary>
public sealed class DamageTests : IDisposable
{
    private const string SaveFile = "preferences.json";

    /// <summary>
    /// Static because the test class is created anew for every case, while playing a game to get
    /// its save is slow. The saves are shared, so damage only a copy, as Damage.Apply does.
    /// </summary>
    private static readonly Dictionary<OrvelApp, Saved> s_saves = [];
    /// <summary>
    /// These paths are compared with Damage.Field by Touches, so they must spell out the same steps
    /// from the root of the save.
    /// </summary>
    private static readonly string[] s_gems = [PrefsKeys.Inventory.OwnedProducts, "d", nameof(ProductType.Gem), "value"];
    private static readonly string[] s_spins = [PrefsKeys.Inventory.OwnedProducts, "d", nameof(ProductType.SpecialWheel), "value"];
    private static readonly string[] s_values = [PrefsKeys.Account.Properties, "d"];

    private readonly ITestOutputHelper _output;
    /// <summary>
    /// Set before the constructor's body runs, so it holds the real error output that Dispose puts
    /// back.
    /// </summary>
    private readonly TextWriter _console = Console.Error;

    // Keeps the game's log out of the test output: the tests read its errors themselves.
    public DamageTests(ITestOutputHelper output)
    {
        _output = output;
        Console.SetError(TextWriter.Null);
    }

    public static TheoryData<OrvelApp> Apps => EveryGameTests.Apps;

    /// <summary>With DAMAGE=all, the game restarts for every single bad value: thorough, but slow.</summary>
    public static bool IsExhaustive { get; } = Environment.GetEnvironmentVariable("DAMAGE") == "all";

    public static Entries[] Places => IsExhaustive ? Enum.GetValues<Entries>() : [Entries.All];

    private static long Balance => Account.SoftCurrencyBalance;

    public void Dispose() => Console.SetError(_console);

    [Theory]
    [MemberData(nameof(Apps))]
    public void ADamagedSaveCostsAtMostTheDamagedEntryAndWithABackupNothing(OrvelApp app)
    {
        Saved saved = SavedBy(app);
        IEnumerable<string> keys = new[] { typeof(PlayerDataKeys), typeof(FeatureKeys) }
            .SelectMany(static type => type.GetFields())
            .Select(static field => (string)field.GetValue(null)!);
        List<Damage> damages = [.. Damage.AllOf(saved.File, Entries.All)];
        // Account values that this save never wrote have no field to damage, so they get damages
        // of their own with 1 as the original value. Damage.Apply adds such a field before it
        // damages it.
        IEnumerable<string> unwritten = keys.Where(key => !damages.Exists(damage => damage.Field is [_, _, var name] && name == key));
        // The query reads the damages while it runs, so its results are collected before the list
        // grows.
        damages.AddRange([.. unwritten.SelectMany(static key => Damage.Of([.. s_values, key], 1))]);
        if (!DamagesSharedData(app))
        {
            JObject firstSave = SavedBy(GameStart.Apps.First()).File;
            // In the other games, drop whatever the first game's save has under the same top key.
            // Single account values stay, since each game may read them differently.
            damages.RemoveAll(damage => firstSave.ContainsKey(damage.Key) && !IsAccountValue(damage));
        }
        // In an exhaustive run nothing fits together, so every damage gets its own start.
        List<List<Damage>> starts = Damage.Pack(damages, static (_, _) => !IsExhaustive);

        TryAll(starts, start => PlayDamagedSave(app, saved, start, hasBackup: false));
        if (DamagesSharedData(app))
            TryAll(starts, start => PlayDamagedSave(app, saved, start, hasBackup: true));

        static bool IsAccountValue(Damage damage) => damage.Touches(s_values) && damage.Field.Length > s_values.Length;
    }

    [Theory]
    [MemberData(nameof(Apps))]
    public void ADamagedConfigurationIsPlayedOrRefusedByItsKey(OrvelApp app)
    {
        Saved saved = SavedBy(app);
        var configuration = new DamagedConfiguration(app);
        List<List<Damage>> starts;
        // The ad settings can only be read in a running game.
        using (var reader = new RestartableGame(static () => { }) { FailOnErrors = false, Tutorials = true })
        {
            // Plan needs the launched game, and this game is closed before the damaged ones start.
            reader.Launch();
            starts = configuration.Plan(except: DamagesSharedData(app) ? null : GameStart.Apps.First());
        }
        int videos = 0;
        TryAll(starts, start =>
        {
            using RestartableGame game = NewGame(app, saved.File, start);
            // Must come before Load, which launches the game and so reads the configuration.
            configuration.Prepare(game, start);
            Load(game);
            // The save itself is intact here, so bad settings must not change the balance. Check
            // it before the offers and the round move gems.
            Assert.Equal(saved.Gems, Balance);
            GameManager.Instance.ReveduduHelper.LoadAdSettingsAsync().Forget();
            videos += TakeOffers(game);
            // Only damage to the game's own model makes the payout unpredictable. With other
            // damage, the balance must still add up.
            PlayRound(game, hasShippedRules: !start.Exists(damage => damage.Key == GameStart.Find(app)!.Model.Key));
            configuration.CheckLog(game, start);
        });
        Assert.True(videos > 0, "No offer was taken, so what it configures was not tried.");
    }

    /// <summary>The errors that the game logged, without the expected ones about bad ad settings.</summary>
    public static IEnumerable<string> Errors(RestartableGame game, List<Damage> damages)
    {
        // A bad ad setting may be reported under its own name, the last part of the damaged path.
        // The same report about any other setting still counts as an error.
        return game.Run.Errors.Where(error => !error.Contains(GamePlayer.Complaint) && !damages.Exists(damage => IsDefaultedAdSetting(damage, error)));

        static bool IsDefaultedAdSetting(Damage damage, string error) =>
            damage.Key is RemoteConfigKeys.AdsConfig or PrefsKeys.ADSettingsKey && error.StartsWith($"converting \"{damage.Field[^1]}\"");
    }

    // Data that all games share is damaged only in the first game.
    private static bool DamagesSharedData(OrvelApp app) => IsExhaustive || app == GameStart.Apps.First();

    /// <summary>
    /// Plays each game at most once per test run and reuses the result in both tests.
    /// </summary>
    private static Saved SavedBy(OrvelApp app) => s_saves.GetValueOrDefault(app) ?? (s_saves[app] = PlayAndSave(app));

    // Fills every part of the save, and unlocks every offer.
    private static Saved PlayAndSave(OrvelApp app)
    {
        using var game = new RestartableGame(app) { Tutorials = true };
        game.Start(7);
        for (int round = 0; round < 4; round++)
            game.PlayRound();
        // The 2 wheel spins here, and the 300 plays and level 6 below, are the numbers that
        // PlayDamagedSave expects to find again. Change them together.
        new GemPurchasedEvent([new ProductItem(ProductType.Gem, 50_000), new ProductItem(ProductType.SpecialWheel, 2)], EconomyPlace.Purchase).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, 300L).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.Level, 6).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.PendingLevelUpCount, 1).Raise();
        new AdPlace(nameof(AdPlaces.main_lobby_rewarded_video), AD_UNIT_TYPES.REWARDED_VIDEO) { CooldownSteps = [new(1000, 1000)] }.StartCooldown();
        TestStore.Current.Ask = static _ => Task.FromResult(StoreAnswer.Bought);
        TestStore.Current.PurchaseAsync(new StoreProduct("of_a_later_version", "Later", 1, "USD")).Forget();
        // The balance is read from the running game, so take it before Quit. The file is read only
        // afterwards.
        long gems = Balance;
        game.Quit();
        return new Saved(ObjectUtils.FromJson<JObject>(File.ReadAllText(game.PathOf(SaveFile))), gems);
    }

    // Tutorials are slow, so they run only if their own data is damaged.
    private static RestartableGame NewGame(OrvelApp app, JObject save, List<Damage> damages)
    {
        // Touches also matches a parent, so damage to the account values as a whole turns the
        // tutorials on too.
        bool tutorials = damages.Exists(static damage =>
            damage.Touches(RemoteConfigKeys.Tutorials) || damage.Touches([.. s_values, PlayerDataKeys.TutorialProgression]));
        // Damage is expected to be logged, so errors must not stop the run. The tests judge them
        // through Errors instead.
        var game = new RestartableGame(app) { Tutorials = tutorials, FailOnErrors = false };
        game.WriteFile(SaveFile, save.ToString());
        return game;
    }

    private static void Load(RestartableGame game)
    {
        // The save has to be written by now. The watch over stalled tutorials isn't awaited: it
        // goes on beside the test as the game is stepped.
        game.Launch();
        game.Run.StepUntil(static () => GameManager.Instance.IsDataLoaded, 2);
        LeaveTutorialsThatStall().Forget();
    }

    private static void PlayDamagedSave(OrvelApp app, Saved saved, List<Damage> damages, bool hasBackup)
    {
        using RestartableGame game = NewGame(app, Damage.Apply(saved.File, damages), damages);
        if (hasBackup)
            game.WriteFile(SaveFile + ".old", saved.File.ToString());
        Load(game);
        // Compare right after loading, before offers and the round change these values.
        Keeps(s_spins, 2, Account.GetProductValue(ProductType.SpecialWheel));
        Keeps([.. s_values, PlayerDataKeys.Level], 6, Account.Level);
        Keeps([.. s_values, PlayerDataKeys.TotalPlayCount], 300, Account.TotalPlayCount);
        // A believable number of owed gems can change the balance without anything being lost, so
        // the balance proves nothing then.
        if (!damages.Exists(static damage => damage.Touches([.. s_values, PlayerDataKeys.OwedGems]) && damage.IsPlausible))
            Keeps(s_gems, saved.Gems, Balance);

        game.Run.Step(1.6);
        // Implausible gems or an implausible level must bring the backup into use, and the player
        // must be told so, even if no error says that something was set aside.
        bool isRestored = hasBackup && damages.Exists(static damage =>
            !damage.IsPlausible && (damage.Touches(s_gems) || damage.Touches([.. s_values, PlayerDataKeys.Level])));
        if (isRestored || game.Run.Errors.Any(static error => error.Contains("set aside")))
        {
            game.Run.StepUntil(static () => Message != null, 1.1);
            Assert.Equal(LocalizationUtils.GetLocalizedString("SAVE.DAMAGED"), Message);
        }
        // With a backup, the save is intact again, so the offers need no test.
        if (!hasBackup)
            TakeOffers(game);
        PlayRound(game, hasShippedRules: true);
        // Only complaints about damaged saved entries may remain. Any other error means that the
        // damage spread.
        Assert.All(
            Errors(game, damages),
            static error => Assert.True(error.StartsWith("the saved \"") || error.StartsWith("reading the saved popup schedule"), error));

        // Damage to a field excuses its change, but with a backup only if the damage is plausible.
        // A level of -7 must come back as 6, while a level of 0 looks real and is accepted.
        void Keeps(string[] field, long before, long now)
        {
            if (!damages.Exists(damage => damage.Touches(field) && (!hasBackup || damage.IsPlausible)))
                Assert.True(before == now, $"{string.Join('.', field)} was {before} and is {now}");
        }
    }

    private static void AffordARound()
    {
        // In some games, a round takes several bets.
        long needed = 50 * Math.Max(20, Scene.Find<BetControllerBase>()?.CurrentBet ?? 0);
        // Asks for 50 bets of at least 20, so 1000 gems even if there is no bet control. It adds
        // the full amount, which is enough from any balance that isn't negative.
        if (Balance < needed)
            new GemPurchasedEvent(needed, EconomyPlace.Rewarded).Raise();
    }

    // Opens the store and every offer, and watches their videos. Returns how many videos.
    private static int TakeOffers(RestartableGame game)
    {
        AffordARound();
        game.Visitor.Play(game.Run, 0);
        BaseMenu main = MenuManager.Service.GetMenu(MenuType.Main)!;
        // The method isn't public and is found by its name, so renaming it breaks this test only
        // when it runs.
        MethodInfo offer = main.GetType().GetMethod("TryToOffer", BindingFlags.Instance | BindingFlags.NonPublic)!;
        // The store is no answer to any reason below, so it is listed from the start and visited
        // in the second pass.
        List<MenuType> offered = [MenuType.Store];
        int videos = 0;
        // Open the offers directly: waiting for them would take hours.
        foreach (AutoLBReason reason in Enum.GetValues<AutoLBReason>())
        {
            // False means that this reason leads to no offer now, so there is nothing to watch or
            // close.
            if (!(bool)offer.Invoke(main, [reason])!)
                continue;
            // Watch the offer's video at the end, except a level-up's, which is offered only once.
            if (FindVideo() != null && reason != AutoLBReason.LevelUp)
                offered.Add(CurrentMenu);
            else
                Watch();
            game.Visitor.Play(game.Run, 0);
        }
        // Watch the postponed videos now: the boosters they start would have blocked other offers.
        foreach (MenuType menu in offered)
        {
            MenuManager.Navigate(menu);
            Watch();
            game.Visitor.Play(game.Run, 0);
        }
        return videos;

        SceneObject? FindVideo()
        {
            // Navigation may start only with the next frame, so step once before waiting for its
            // end. Otherwise the old menu could be searched.
            game.Run.Step();
            game.Run.StepUntil(static () => !MenuManager.Service.IsNavigating);
            if (CurrentMenu == MenuType.Main)
                return null;
            return MenuManager.Service.GetMenu(CurrentMenu)!.Object.FindAll<BaseRewardedVideoBtn>()
                .FirstOrDefault(static button => button.Object.ActiveInTree)?.Object;
        }

        void Watch()
        {
            if (FindVideo() is not { } button)
                return;
            game.Run.Step(1);
            Move.Tap(button)?.Make();
            game.Run.Step(1);
            // A tap that starts no video isn't counted, so the configuration test's check for
            // videos can't pass on taps alone.
            if (!ReVedudu.Instance.IsAnyFullScreenAdOn)
                return;
            game.Run.Step(3.2);
            videos++;
        }
    }

    // With damaged rules, the payout can't be predicted, but the round must finish.
    private static void PlayRound(RestartableGame game, bool hasShippedRules)
    {
        AffordARound();
        game.Visitor.Play(game.Run, 0);
        // Holds everything that the visitor's forecast doesn't cover. With 1000 gems and 100
        // expected it starts at 900, and a gift of 50 makes it 950, to which the forecast is added
        // again at the end.
        long others = Balance - game.Visitor.Expected;
        bool isFinished = false;
        // Listen before the first move, or gems moved early in the round would be missed. Moves
        // with the places Play and None are left out, so that the round isn't counted twice.
        Observer.Instance.Get<GemsMovedEvent>().Subscribe(moved =>
            others += moved.Place is EconomyPlace.Play or EconomyPlace.None ? 0 : moved.Amount);
        Observer.Instance.Get<FinishEvent>().Subscribe(_ => isFinished = true);
        game.Run.StepUntil(() =>
        {
            // Once the round is finished, ask for no further one, but keep moving until the
            // visitor is at rest, so that the balance is settled when it is compared.
            game.Visitor.NextMove(isFinished ? 0 : int.MaxValue)?.Make();
            return isFinished && game.Visitor.IsAtRest;
        }, 60);
        if (hasShippedRules)
            Assert.Equal(others + game.Visitor.Expected, Balance);
    }

    // With damaged data, a tutorial may be impossible to finish: close it after 12 seconds.
    private static async Task LeaveTutorialsThatStall()
    {
        while (true)
        {
            await Frame.Until(static () => Players.Visitor.IsInTutorial);
            double began = Time.Real;
            // Ends when the tutorial is over or the time is up, so the next line has to check
            // which of the two happened.
            await Frame.Until(() => !Players.Visitor.IsInTutorial || Time.Real > began + 12);
            if (Players.Visitor.IsInTutorial)
                Move.Escape.Make();
        }
    }

    // If the game fails with several bad values, tries each alone to name the culprit.
    private void TryAll(List<List<Damage>> starts, Action<List<Damage>> play)
    {
        List<string> failures = [];
        foreach (List<Damage> start in starts)
        {
            if (Fault(start) is not { } fault)
                continue;
            // A start with one damage has its culprit already and isn't repeated. Each retry plays
            // a new game, so damages can't influence each other.
            List<string> alone = start.Count > 1 ? [.. start.Select(damage => Fault([damage])).OfType<string>()] : [];
            // If no damage fails alone, only their combination does, so the fault of the whole
            // start is reported.
            failures.AddRange(alone.Count > 0 ? alone.Take(10) : [fault]);
            // Stops early, because one broken rule can fail many starts and each retry costs a
            // full game.
            if (failures.Count >= (IsExhaustive ? 200 : 10))
                break;
        }
        _output.WriteLine($"{starts.Sum(static start => start.Count)} damages in {starts.Count} starts");
        Assert.True(failures.Count == 0, string.Join("\n\n", failures));

        // Catches failed assertions as well as crashes, so one bad start doesn't end the run. The
        // base exception matters because calls by reflection, as in TakeOffers, wrap the real
        // error.
        string? Fault(List<Damage> start) => Record.Exception(() => play(start)) is { } error
            ? $"{string.Join(", ", start)}\n{StringUtils.TruncateLongString(error.GetBaseException().Message, 800)}"
            : null;
    }

    private sealed record Saved(JObject File, long Gems);
}
