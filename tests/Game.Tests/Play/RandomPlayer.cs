// A player without manners: taps wildly, closes whatever opens, quits and pulls the plug, and counts every gem.
using Orvel.App;
using Orvel.App.Account;
using Orvel.App.Models;
using Orvel.Engine;
using Orvel.Engine.Interface;
using Orvel.Services.Ads;
using Orvel.Services.Purchases;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Keeps its own book of what the player should have: what was there, less the stakes, plus what was drawn. Balance and owed
/// gems together must match it after every single frame.
/// </summary>
public sealed class RandomPlayer : IDisposable
{
    private const long FirstGems = 1_000_000_000;

    private readonly Random _random;
    private readonly Action<RandomPlayer> _build;
    private readonly List<string> _errors = [];
    private readonly Queue<string> _last = new();
    private string _folder = NewFolder();
    private bool _isPlugPulled;
    private bool _hasWatched;
    private long _levelReward;
    private int _pendingLevels;

    /// <param name="build">Builds the game into a fresh runtime, and hooks up the book.</param>
    public RandomPlayer(int seed, Action<RandomPlayer> build)
    {
        _random = new Random(seed);
        _build = build;
        Start();
        new GemPurchasedEvent(FirstGems, EconomyPlace.None).Raise();
        Expected = Account.SoftCurrencyBalance;
    }

    /// <summary>What the player should have.</summary>
    public long Expected { get; set; }

    public int Rounds { get; private set; }
    public int Kills { get; private set; }
    public int Quits { get; private set; }

    public IReadOnlyList<string> Errors => _errors;

    private static AccountViewModel Account => GameManager.Instance.Account;

    /// <summary>True once behind each video that was watched to its end.</summary>
    public bool TakeVideo()
    {
        bool watched = _hasWatched;
        _hasWatched = false;
        return watched;
    }

    public bool Chance(double share) => _random.NextDouble() < share;

    public void Dispose()
    {
        End(quits: true);
        Directory.Delete(_folder, true);
    }

    public void Play(int rounds)
    {
        while (Rounds < rounds)
        {
            Act();
            Check();
        }
        Do("leave in peace", () => Step(8));
        Check();
    }

    private void Act()
    {
        // The shop has a book of its own.
        if (MenuManager.Service.CurrentMenu == MenuType.Store)
        {
            Do("leave the shop", () => Runtime.Current.Input.PressKey("Escape"));
            Step(0.3);
            return;
        }
        switch (_random.Next(100))
        {
            case < 40:
                Do("tap play", () => Tap(Scene.Root.Child("Play")));
                break;
            case < 60:
                Do("tap anything", () => Tap(Pick(Scene.FindAll<Button>().Select(button => button.Object))));
                break;
            case < 66:
                Do("escape", () => Runtime.Current.Input.PressKey("Escape"));
                break;
            case < 70:
                Do("watch a video", WatchVideo);
                break;
            case < 72:
                Do("open settings", () => MenuManager.Navigate(MenuType.Settings));
                break;
            case < 73:
                Do("open another screen", () => MenuManager.Navigate(MenuType.Loading));
                break;
            case < 76:
                Do("go home", () => MenuManager.CloseAllMenusBeforeNavigate(MenuType.Main));
                break;
            case 98 when Chance(0.4):
                Do("quit", () => Restart(quits: true));
                break;
            case 99 when Chance(0.4):
                Do("pull the plug", () => Restart(quits: false));
                break;
            default:
                Do("wait", () => Step(_random.NextDouble() * (Chance(0.2) ? 4 : 0.6)));
                break;
        }
    }

    // A tap goes through the scene as a finger's does, so what is covered or blocked isn't reached.
    private void Tap(SceneObject? target)
    {
        if (target is not { ActiveInTree: true })
            return;
        Vector2 point = target.ToWorld(target.Rect.Center);
        Runtime.Current.Input.PointerDown(point);
        Runtime.Current.Input.PointerUp(point);
        if (!Chance(0.3))
            return;
        Step(0.02);
        Runtime.Current.Input.PointerDown(point);
        Runtime.Current.Input.PointerUp(point);
    }

    private void WatchVideo()
    {
        if (Pick(Scene.FindAll<BaseRewardedVideoBtn>().Where(static video => video.Object.InteractableInTree)) is not { } video)
            return;
        video.AdRequestInProgress = true;
        StatusCode status = Chance(0.8) ? StatusCode.Success : StatusCode.UserSkipped;
        new RewardedVideoCompleteEvent(new RewardedVideoShowCompleteArgs(status, video.AdPlace.ToString())).Raise();
    }

    private void BookIncome(GemPurchasedEvent payment)
    {
        if (payment.Place == EconomyPlace.LevelUp && TakeVideo())
            Expected += _levelReward;
        else if (payment.Place == EconomyPlace.BonusBar)
            Expected += payment.Items.Sum(static item => item.Value);
    }

    private void BookPurchase(PurchaseCompletedEvent purchase) =>
        Expected += GameConfigs.Instance.ProductList.GetProductById(purchase.ProductId)!.Items.Where(static item => item.ProductType == ProductType.Gem).Sum(static item => item.Value);

    // Levels bring their reward when the popup takes them up; a video doubles it.
    private void BookLevels(PlayerDataUpdateRequestEvent update)
    {
        if (update.Key != PlayerDataKeys.PendingLevelUpCount)
            return;
        int pending = (int)update.Value!;
        if (pending == 0 && _pendingLevels > 0)
        {
            _levelReward = GameConfigs.Instance.Levels.Skip(Account.Level - _pendingLevels - 1).Take(_pendingLevels).Sum(static level => level.Reward!.Value);
            Expected += _levelReward;
        }
        _pendingLevels = pending;
    }

    private T? Pick<T>(IEnumerable<T> from) where T : class
    {
        T[] all = [.. from];
        return all.Length == 0 ? null : all[_random.Next(all.Length)];
    }

    private void Step(double seconds)
    {
        for (double time = 0; time < seconds; time += 0.05)
        {
            Runtime.Current.Step(0.05);
            Runtime.Current.Loop.FinishWork();
            Check();
        }
    }

    private void Do(string what, Action action)
    {
        _last.Enqueue(what);
        if (_last.Count > 12)
            _last.Dequeue();
        action();
    }

    private void Check()
    {
        _hasWatched = false;
        long has = Account.SoftCurrencyBalance, owed = Account.OwedGems;
        if (has + owed != Expected)
            throw new InvalidOperationException($"Round {Rounds}: {has} gems and {owed} owed are {has + owed - Expected} more than there should be. Before: {string.Join(", ", _last)}.");
    }

    private void Restart(bool quits)
    {
        // The frame goes on to its end; what it changed is on the disk then.
        Step(0.05);
        string copy = NewFolder();
        if (!quits)
            Copy(_folder, copy);
        End(quits);
        if (!quits)
        {
            Directory.Delete(_folder, true);
            _folder = copy;
            Kills++;
        }
        else
        {
            Quits++;
        }
        Start();
    }

    private void End(bool quits)
    {
        _isPlugPulled = !quits;
        if (quits)
            Runtime.Current.Quit();
        Runtime.Current.Dispose();
    }

    private void Start()
    {
        _isPlugPulled = false;
        Runtime.Start(new RuntimeSettings { DataFolder = _folder, Seed = _random.Next(), UtcStart = new DateTime(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc) });
        Log.Written += entry =>
        {
            if (entry.Level >= LogLevel.Error && !_isPlugPulled)
                _errors.Add($"{entry.Text} {entry.Error}");
        };
        _build(this);
        Observer.Instance.Get<PlayEvent>().Subscribe(_ => Rounds++);
        Observer.Instance.Get<RewardedVideoCompleteEvent>().SubscribePrimary(video => _hasWatched = video.Args.IsSuccess);
        Observer.Instance.Get<PlayerDataUpdateRequestEvent>().Subscribe(BookLevels);
        Observer.Instance.Get<GemPurchasedEvent>().Subscribe(BookIncome);
        Observer.Instance.Get<PurchaseCompletedEvent>().Subscribe(BookPurchase);
        for (double waited = 0; waited < 20 && !(GameManager.Instance.IsDataLoaded && MenuManager.Service.CurrentMenu == MenuType.Main); waited += 0.05)
        {
            Runtime.Current.Step(0.05);
            Runtime.Current.Loop.FinishWork();
        }
    }

    private static string NewFolder() => Path.Combine(Path.GetTempPath(), "orvel-player-" + Guid.NewGuid().ToString("N"));

    private static void Copy(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (string file in Directory.GetFiles(from))
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
    }
}
