// Damages the save and the shipped configuration of every game, field by field: the game still starts, plays and keeps the gems.
using System.Reflection;
using Newtonsoft.Json.Linq;
using Orvel.App.Models;
using Orvel.Platform;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Xunit.Abstractions;
using static Orvel.Game.Tests.RestartableGame;

namespace Orvel.Game.Tests.Games;

/// <summary>
/// One start tries many damages that don't hide each other. Data that all games share is damaged only in the first game.
/// With DAMAGE=all, every game tries everything, one damage per start.
/// </summary>
public sealed class DamageTests : IDisposable
{
    private const string SaveFile = "preferences.json";

    private static readonly Dictionary<OrvelApp, Saved> s_saves = [];
    private static readonly string[] s_gems = [PrefsKeys.Inventory.OwnedProducts, "d", nameof(ProductType.Gem), "value"];
    private static readonly string[] s_spins = [PrefsKeys.Inventory.OwnedProducts, "d", nameof(ProductType.SpecialWheel), "value"];
    private static readonly string[] s_values = [PrefsKeys.Account.Properties, "d"];

    private readonly ITestOutputHelper _output;
    private readonly TextWriter _console = Console.Error;

    // Keeps the game's log out of the test output: the tests read its errors themselves.
    public DamageTests(ITestOutputHelper output)
    {
        _output = output;
        Console.SetError(TextWriter.Null);
    }

    public static TheoryData<OrvelApp> Apps => EveryGameTests.Apps;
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
        IEnumerable<string> unwritten = keys.Where(key => !damages.Exists(damage => damage.Field is [_, _, var name] && name == key));
        damages.AddRange([.. unwritten.SelectMany(static key => Damage.Of([.. s_values, key], 1))]);
        if (!TriesWhatAllShare(app))
        {
            JObject firstSave = SavedBy(GameStart.Apps.First()).File;
            damages.RemoveAll(damage => firstSave.ContainsKey(damage.Key) && !IsAccountValue(damage));
        }
        List<List<Damage>> starts = Damage.Pack(damages, static (_, _) => !IsExhaustive);

        TryAll(starts, start => VisitDamagedSave(app, saved, start, hasBackup: false));
        if (TriesWhatAllShare(app))
            TryAll(starts, start => VisitDamagedSave(app, saved, start, hasBackup: true));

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
            reader.Launch();
            starts = configuration.Plan(except: TriesWhatAllShare(app) ? null : GameStart.Apps.First());
        }
        int videos = 0;
        TryAll(starts, start =>
        {
            using RestartableGame game = NewGame(app, saved.File, start);
            configuration.Prepare(game, start);
            Load(game);
            Assert.Equal(saved.Gems, Balance);
            GameManager.Instance.ReveduduHelper.LoadAdSettingsAsync().Forget();
            videos += TakeOffers(game);
            PlayRound(game, hasItsRules: !start.Exists(damage => damage.Key == GameStart.Find(app)!.Model.Key));
            configuration.CheckLog(game, start);
        });
        Assert.True(videos > 0, "No offer was taken, so what it configures was not tried.");
    }

    /// <summary>The logged errors, without the simulated player's own and those of ad settings that fell back to their defaults.</summary>
    public static IEnumerable<string> Errors(RestartableGame game, List<Damage> damages)
    {
        return game.Run.Errors.Where(error => !error.Contains(GamePlayer.Complaint) && !damages.Exists(damage => IsDefaultedAdSetting(damage, error)));

        static bool IsDefaultedAdSetting(Damage damage, string error) =>
            damage.Key is RemoteConfigKeys.AdsConfig or PrefsKeys.ADSettingsKey && error.StartsWith($"converting \"{damage.Field[^1]}\"");
    }

    private static bool TriesWhatAllShare(OrvelApp app) => IsExhaustive || app == GameStart.Apps.First();

    private static Saved SavedBy(OrvelApp app) => s_saves.GetValueOrDefault(app) ?? (s_saves[app] = PlayAndSave(app));

    // Plays some real rounds, then makes the player a veteran, so that every offer opens and the save holds every kind of entry.
    private static Saved PlayAndSave(OrvelApp app)
    {
        using var game = new RestartableGame(app) { Tutorials = true };
        game.Start(7);
        for (int round = 0; round < 4; round++)
            game.PlayRound();
        new GemPurchasedEvent([new ProductItem(ProductType.Gem, 50_000), new ProductItem(ProductType.SpecialWheel, 2)], EconomyPlace.Purchase).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, 300L).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.Level, 6).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.PendingLevelUpCount, 1).Raise();
        new AdPlace(nameof(AdPlaces.main_lobby_rewarded_video), AD_UNIT_TYPES.REWARDED_VIDEO) { CooldownSteps = [new(1000, 1000)] }.StartCooldown();
        TestStore.Current.Ask = static _ => Task.FromResult(StoreAnswer.Bought);
        TestStore.Current.PurchaseAsync(new StoreProduct("of_a_later_version", "Later", 1, "USD")).Forget();
        long gems = Balance;
        game.Quit();
        return new Saved(ObjectUtils.FromJson<JObject>(File.ReadAllText(game.PathOf(SaveFile))), gems);
    }

    // Tutorials are slow, so they run only if their own data is damaged.
    private static RestartableGame NewGame(OrvelApp app, JObject save, List<Damage> damages)
    {
        bool tutorials = damages.Exists(static damage =>
            damage.Touches(RemoteConfigKeys.Tutorials) || damage.Touches([.. s_values, PlayerDataKeys.TutorialProgression]));
        var game = new RestartableGame(app) { Tutorials = tutorials, FailOnErrors = false };
        game.WriteFile(SaveFile, save.ToString());
        return game;
    }

    private static void Load(RestartableGame game)
    {
        game.Launch();
        game.Run.StepUntil(static () => GameManager.Instance.IsDataLoaded, 2);
        LeaveTutorialsThatStall().Forget();
    }

    private static void VisitDamagedSave(OrvelApp app, Saved saved, List<Damage> damages, bool hasBackup)
    {
        using RestartableGame game = NewGame(app, Damage.Apply(saved.File, damages), damages);
        if (hasBackup)
            game.WriteFile(SaveFile + ".old", saved.File.ToString());
        Load(game);
        Keeps(s_spins, 2, Account.GetProductValue(ProductType.SpecialWheel));
        Keeps([.. s_values, PlayerDataKeys.Level], 6, Account.Level);
        Keeps([.. s_values, PlayerDataKeys.TotalPlayCount], 300, Account.TotalPlayCount);
        if (!damages.Exists(static damage => damage.Touches([.. s_values, PlayerDataKeys.OwedGems]) && damage.LooksSound))
            Keeps(s_gems, saved.Gems, Balance);

        game.Run.Step(1.6);
        bool isRestored = hasBackup && damages.Exists(static damage =>
            !damage.LooksSound && (damage.Touches(s_gems) || damage.Touches([.. s_values, PlayerDataKeys.Level])));
        if (isRestored || game.Run.Errors.Any(static error => error.Contains("set aside")))
        {
            game.Run.StepUntil(static () => Message != null, 1.1);
            Assert.Equal(LocalizationUtils.GetLocalizedString("SAVE.DAMAGED"), Message);
        }
        // The backup brings back a sound save, so its offers need no test.
        if (!hasBackup)
            TakeOffers(game);
        PlayRound(game, hasItsRules: true);
        Assert.All(
            Errors(game, damages),
            static error => Assert.True(error.StartsWith("the saved \"") || error.StartsWith("reading the saved popup schedule"), error));

        void Keeps(string[] field, long before, long now)
        {
            if (!damages.Exists(damage => damage.Touches(field) && (!hasBackup || damage.LooksSound)))
                Assert.True(before == now, $"{string.Join('.', field)} was {before} and is {now}");
        }
    }

    // Opens the store and each offer that the game is willing to make, and watches their videos. Returns the number of videos.
    // Raises the offers directly, as their schedule would take hours. Declines them all first: while a booster runs, the game makes no offers.
    private static int TakeOffers(RestartableGame game)
    {
        game.Visitor.Play(game.Run, 0);
        BaseMenu main = MenuManager.Service.GetMenu(MenuType.Main)!;
        MethodInfo offer = main.GetType().GetMethod("TryToOffer", BindingFlags.Instance | BindingFlags.NonPublic)!;
        List<MenuType> offered = [MenuType.Store];
        int videos = 0;
        foreach (AutoLBReason reason in Enum.GetValues<AutoLBReason>())
        {
            if (!(bool)offer.Invoke(main, [reason])!)
                continue;
            // A level-up offers its video only once, so watch it now.
            if (FindVideo() != null && reason != AutoLBReason.LevelUp)
                offered.Add(CurrentMenu);
            else
                Watch();
            game.Visitor.Play(game.Run, 0);
        }
        foreach (MenuType menu in offered)
        {
            MenuManager.Navigate(menu);
            Watch();
            game.Visitor.Play(game.Run, 0);
        }
        return videos;

        SceneObject? FindVideo()
        {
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
            if (!ReVedudu.Instance.IsAnyFullScreenAdOn)
                return;
            game.Run.Step(3.2);
            videos++;
        }
    }

    // The simulated player can predict payouts only for the shipped model. With a damaged one, the round must still finish.
    private static void PlayRound(RestartableGame game, bool hasItsRules)
    {
        if (Balance < 1000)
            new GemPurchasedEvent(1000, EconomyPlace.Rewarded).Raise();
        game.Visitor.Play(game.Run, 0);
        long others = Balance - game.Visitor.Expected;
        bool isFinished = false;
        Observer.Instance.Get<GemsMovedEvent>().Subscribe(moved =>
            others += moved.Place is EconomyPlace.Play or EconomyPlace.None ? 0 : moved.Amount);
        Observer.Instance.Get<FinishEvent>().Subscribe(_ => isFinished = true);
        game.Run.StepUntil(() =>
        {
            game.Visitor.NextMove(isFinished ? 0 : int.MaxValue)?.Make();
            return isFinished && game.Visitor.IsAtRest;
        }, 60);
        if (hasItsRules)
            Assert.Equal(others + game.Visitor.Expected, Balance);
    }

    // Closes a tutorial after 12 seconds: some damages make it impossible to finish, e.g. if there are no videos.
    private static async Task LeaveTutorialsThatStall()
    {
        while (true)
        {
            await Frame.Until(static () => Players.Visitor.IsInTutorial);
            double began = Time.Real;
            await Frame.Until(() => !Players.Visitor.IsInTutorial || Time.Real > began + 12);
            if (Players.Visitor.IsInTutorial)
                Move.Escape.Make();
        }
    }

    // If a start fails, tries its damages one by one to name the culprit.
    private void TryAll(List<List<Damage>> starts, Action<List<Damage>> visit)
    {
        List<string> failures = [];
        foreach (List<Damage> start in starts)
        {
            if (Fault(start) is not { } fault)
                continue;
            List<string> alone = start.Count > 1 ? [.. start.Select(damage => Fault([damage])).OfType<string>()] : [];
            failures.AddRange(alone.Count > 0 ? alone.Take(10) : [fault]);
            if (failures.Count >= (IsExhaustive ? 200 : 10))
                break;
        }
        _output.WriteLine($"{starts.Sum(static start => start.Count)} damages in {starts.Count} starts");
        Assert.True(failures.Count == 0, string.Join("\n\n", failures));

        string? Fault(List<Damage> start) => Record.Exception(() => visit(start)) is { } error
            ? $"{string.Join(", ", start)}\n{StringUtils.TruncateLongString(error.GetBaseException().Message, 800)}"
            : null;
    }

    private sealed record Saved(JObject File, long Gems);
}
