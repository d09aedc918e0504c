// Taps at random and quits at bad moments, to check that no gem is lost.
using Orvel.App;
using Orvel.App.Account;
using Orvel.App.Models;
using Orvel.Engine;
using Orvel.Engine.Interface;
using Orvel.Meta.DailyReward;
using Orvel.Meta.Wheels;
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Services.Purchases;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Screens;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Plays a game with random actions and keeps its own account of the gems, which Check compares
/// with the balance plus the owed gems after each action and frame. The constructor starts the game
/// and opens the account. Play then repeats Act until enough rounds have been played, and rests at
/// the end. The game and the Book methods change Expected, the latter from reward events. Restart
/// ends the runtime and starts another on the saved data, where Start builds the game and
/// subscribes the Book methods again. Dispose ends the last runtime and deletes the folders.
/// </summary>
public sealed class RandomPlayer : IBook, IDisposable
{
    private const long Riches = 1_000_000_000_000;
    private const double FrameSeconds = 0.05;

    private readonly Random _random;
    private readonly Action<RandomPlayer> _build;
    private readonly OrvelApp[] _apps;
    /// <summary>
    /// Accounts of the games that were left, by game. The current game is not in here, because
    /// ChangeGame removes its entry, so Dispose adds _folder separately.
    /// </summary>
    private readonly Dictionary<OrvelApp, (string Folder, long Expected, int PaidLevel)> _left = [];
    private readonly List<string> _errors = [];
    private readonly Queue<string> _last = new();
    private string _folder = NewFolder();
    /// <summary>
    /// True while a runtime is ended without quitting, so that errors logged during the abrupt end
    /// aren't collected.
    /// </summary>
    private bool _isPlugPulled;
    /// <summary>
    /// The extras are what a video adds to a reward that is already in Expected. _lag is the part
    /// of Expected that was in neither the balance nor the owed gems at the last Check.
    /// </summary>
    private long _dayExtraForVideo, _levelExtraForVideo, _wheelExtraForVideo, _lag;
    /// <summary>
    /// Rewards up to this level are already in Expected. BookLevels continues from here.
    /// </summary>
    private int _paidLevel = 1;
    /// <summary>
    /// The segment that was current when the daily reward menu opened. BookDay looks up the claimed
    /// day in it, not in the segment that is current after the claim.
    /// </summary>
    private DailyRewardSegmentModel? _calendar;

    // Gems and level to expect if a power failure loses the newest changes.
    private (long Expected, int PaidLevel) _saved;

    /// <param name="build">Builds the game, and has it report its results to this player.</param>
    /// <param name="apps">Games to choose from after each quit.</param>
    public RandomPlayer(int seed, Action<RandomPlayer> build, params OrvelApp[] apps)
    {
        // Choices, waiting times and the runtime's seeds come from this one generator, so an extra
        // call to it changes everything that follows for the same seed.
        _random = new Random(seed);
        _build = build;
        _apps = apps;
        // Without apps this stays at its default value. ChangeGame isn't called then, because
        // Restart first checks that there is more than one.
        App = apps.FirstOrDefault();
        Start();
        OpenBook();
    }

    /// <summary>The game that is being played.</summary>
    public OrvelApp App { get; private set; }

    /// <summary>The gems that the player should have, calculated separately from the payments.</summary>
    public long Expected { get; set; }

    /// <summary>
    /// The game sets this for its latest round. BookVideo adds it when a video for the round's
    /// reward popup succeeds.
    /// </summary>
    public long ExtraForVideo { get; set; }

    /// <summary>
    /// The amount that may stay owed when the game is at rest: Rest waits until the owed gems equal
    /// it, not until they are zero.
    /// </summary>
    public long Placed { get; set; }

    /// <summary>Cleared when the program restarts, so the constructor's <c>build</c> action must set it.</summary>
    public IAuditedGame? Game { get; set; }

    public int Rounds { get; set; }
    public int Crashes { get; private set; }
    public int Quits { get; private set; }
    public int Videos { get; private set; }

    public IReadOnlyList<string> Errors => _errors;

    private static AccountViewModel Account => GameManager.Instance.Account;
    private static GameConfigs Configs => GameConfigs.Instance;
    private static MenuType Menu => MenuManager.Service.CurrentMenu;
    private static bool IsAdOn => ReVedudu.Instance.IsAnyFullScreenAdOn;
    private static bool IsDayShown => MenuManager.Service.GetMenu(MenuType.RewardCollect)?.LatestParams is RewardArgs { Place: EconomyPlace.DailyReward };

    public bool Chance(double share) => _random.NextDouble() < share;

    public void Dispose()
    {
        End(quits: true);
        foreach (string folder in _left.Values.Select(static book => book.Folder).Append(_folder))
            Directory.Delete(folder, recursive: true);
    }

    public void Play(int rounds)
    {
        // Counts passes since the last new round. After 99 of them, and after each further
        // hundred, the player rests and gets rich again, in case a low balance or an open popup
        // prevents a round. After more than 1000 the run fails.
        for (int idle = 0; Rounds < rounds; idle++)
        {
            int before = Rounds;
            Act();
            Check();
            idle = Rounds > before ? 0 : idle;
            if (idle % 100 == 99)
            {
                Do("rest", Rest);
                SetBalance(Riches);
            }
            if (idle > 1000)
                Fail("no round begins any more");
        }
        Do("rest", Rest);
    }

    private void Act()
    {
        // Leave these menus: the shop pays untracked gems, and MoreApps starts another game.
        if (Menu is MenuType.Store or MenuType.MoreApps)
        {
            Do("come back", Escape);
            Step(0.3);
            return;
        }
        // Each number is about one percent of the actions. When a guard fails, the number falls
        // through to a later case that matches, usually the default: 68 while an ad is on just
        // waits.
        switch (_random.Next(100))
        {
            case < 35 when Game is GamePlayer player:
                // Goes on with a running round if there is a move to make, and begins a new one
                // otherwise. If neither gives a move, nothing happens.
                Do("play on", () => (player.Continue() ?? player.Begin())?.Make());
                break;
            case < 35:
                Do("tap play", () => Tap(Scene.Root.Child("Play")));
                break;
            case < 58:
                Do("tap anything", () => Tap(Pick(Scene.FindAll<Button>().Select(button => button.Object).Where(IsWithinReach))));
                break;
            case < 66:
                Do("escape", Escape);
                break;
            case < 70 when !IsAdOn:
                Do("watch a video", WatchVideo);
                break;
            case 70 when !IsAdOn:
                Do("open settings", () => MenuManager.Navigate(MenuType.Settings));
                break;
            case 71 when !IsAdOn && Chance(0.5):
                Do("open another screen", () => MenuManager.Navigate(Chance(0.7) ? MenuType.Boot : MenuType.Loading));
                break;
            case 72 when !IsAdOn:
                Do("go home", () => MenuManager.CloseAllMenusBeforeNavigate(MenuType.Main));
                break;
            case 73 when Chance(0.5):
                Do("win or lose a fortune", () => SetBalance(Chance(0.2) ? _random.Next(30) : Riches));
                break;
            case 74 when Chance(0.3):
                Do("rest", Rest);
                break;
            // With several games, a drawn 75 always quits, which is one action in 100. With one
            // game, it is 0.01 * 0.15, or about one in 670.
            case 75 when Chance(_apps.Length > 1 ? 1 : 0.15):
                Do("quit", () => Restart(quits: true));
                break;
            case 76 when Chance(0.15):
                Do("pull the plug", () => Restart(quits: false));
                break;
            case 77 when !IsAdOn:
                Do("replace the popup", () => MenuManager.Navigate(MenuType.Settings, closeCurrentMenu: true));
                break;
            case 78:
                Do("leave the window", LeaveWindow);
                break;
            default:
                Do("wait", () => Step(_random.NextDouble() * (Chance(0.2) ? 3 : 0.6)));
                break;
        }
    }

    private static void Escape() => Runtime.Current.Input.PressKey("Escape");

    private void LeaveWindow()
    {
        Runtime.Current.Scene.SetFocus(false);
        // The game keeps running, and is checked in each frame, while the window has no focus: up
        // to one second, or up to 20 in one case of five.
        Step(_random.NextDouble() * (Chance(0.2) ? 20 : 1));
        Runtime.Current.Scene.SetFocus(true);
    }

    // HitTest also finds objects outside the window, where a player can't tap.
    private static bool IsWithinReach(SceneObject target) =>
        target.InteractableInTree && Scene.Root.WorldRect.Contains(target.ToWorld(target.Rect.Center))
        && Input.HitTest(target.ToWorld(target.Rect.Center)) is { } hit && (hit == target || hit.FindAbove<Button>()?.Object == target);

    // Taps like a real player: covered buttons don't react, and some taps are double.
    private void Tap(SceneObject? target)
    {
        if (target is not { ActiveInTree: true })
            return;
        // The point is kept for the second tap, which then hits whatever the first tap has opened
        // there.
        Vector2 point = target.ToWorld(target.Rect.Center);
        Runtime.Current.Input.PointerDown(point);
        Runtime.Current.Input.PointerUp(point);
        if (!Chance(0.3))
            return;
        Step(0.02);
        Runtime.Current.Input.PointerDown(point);
        Runtime.Current.Input.PointerUp(point);
    }

    // Ends a rewarded video immediately, instead of waiting until the ad has played.
    private void WatchVideo()
    {
        if (Menu == MenuType.RewardCollect)
            Step(1.3);
        // Checked after the wait above, because an ad can come on in the meantime.
        if (IsAdOn)
            return;
        // The store's button is left out, because BookVideo has no amount for its place and the
        // reward would look like a surplus.
        BaseRewardedVideoBtn? video = Pick(Scene.FindAll<BaseRewardedVideoBtn>().Where(static button =>
            button.AdPlace != AdPlaces.store_rewarded_video && button.RewardedVideoButton.Interactable && IsWithinReach(button.Object)));
        if (video == null)
            return;
        // The event below is raised without a request for an ad, so the button is first put into
        // the state it has during one.
        video.AdRequestInProgress = true;
        StatusCode status = Chance(0.8) ? StatusCode.Success : StatusCode.UserSkipped;
        new RewardedVideoCompleteEvent(new RewardedVideoShowCompleteArgs(status, video.AdPlace.ToString())).Raise();
    }

    private void SetBalance(long gems)
    {
        // Expected moves by the same amount, so the account stays balanced. The events carry
        // EconomyPlace.None, which BookBonus ignores; otherwise the gems would be counted twice.
        long change = gems - Account.SoftCurrencyBalance;
        Expected += change;
        if (change > 0)
            new GemPurchasedEvent(change, EconomyPlace.None).Raise();
        else if (change < 0)
            new GemSpentEvent(-change, EconomyPlace.None).Raise();
    }

    // Ends all rounds and popups, and checks that no gem stays owed.
    private void Rest()
    {
        for (int waited = 0; Account.OwedGems != Placed || Game is { IsAtRest: false } || Menu is MenuType.Boot or MenuType.Loading; waited++)
        {
            // 200 waits of 0.3 seconds are about a minute of game time.
            if (waited > 200)
                Fail($"{Account.OwedGems} gems stay owed, or a round never ends");
            // While an ad is on, these screens go to the Escape below instead, which closes the ad
            // first. The game's next move comes only when nothing covers Main.
            if (Menu is MenuType.Boot or MenuType.Loading && !IsAdOn)
                MenuManager.CloseAllMenusBeforeNavigate(MenuType.Main);
            else if (Menu != MenuType.Main || IsAdOn || SystemPanel.IsOpen || HeaderTray.IsAnyOpen || Visitor.IsInTutorial)
                Escape();
            else
                Game?.MakeNextMove();
            Step(0.3);
        }
    }

    private void BookVideo(RewardedVideoCompleteEvent video)
    {
        if (!video.Args.IsSuccess)
            return;
        Videos++;
        // Plain rewards are booked by other methods, so the reward, level and wheel places add
        // only the extra. The arm for the daily reward must stay before the general one for the
        // same place, because the first match wins.
        Expected += Enum.Parse<AdPlaces>(video.Args.Place) switch
        {
            // Not the round's extra: another round can begin before this popup opens.
            AdPlaces.reward_collect_rewarded when IsDayShown => _dayExtraForVideo,
            AdPlaces.reward_collect_rewarded or AdPlaces.result_rewarded => ExtraForVideo,
            AdPlaces.level_up_rewarded => _levelExtraForVideo,
            AdPlaces.fortune_wheel_rewarded => _wheelExtraForVideo,
            AdPlaces.lucky_chest_rewarded => Configs.LuckyChest.GetReward().Value,
            AdPlaces.main_lobby_rewarded_video => Configs.MainMenuRewardedVideoReward,
            AdPlaces.insufficient_balance => Configs.InsufficientBalance.RewardedVideoReward,
            _ => 0,
        };
    }

    // GemPurchasedEvent also reports free bonuses. Accept any amount: other tests check it.
    private void BookBonus(GemPurchasedEvent bonus)
    {
        if (bonus.Place is EconomyPlace.BonusBar or EconomyPlace.StreakReward or EconomyPlace.InsufficientBonusStore)
            Expected += bonus.Items.Sum(static item => item.Value);
    }

    /// <summary>
    /// Only gems count; other items of the product don't touch the balance.
    /// </summary>
    private void BookPurchase(PurchaseCompletedEvent purchase) => Expected += Configs.ProductList.GetProductById(purchase.ProductId)!.Items
        .Where(static item => item.ProductType == ProductType.Gem)
        .Sum(static item => item.Value);

    private void BookDay(DailyRewardClaimedEvent claimed)
    {
        // With 100 gems and a multiplier of 3, the claim books 100 now, and a video books the
        // other 200 later.
        long gems = _calendar!.Days[claimed.Item.DayIndex].Rewards.Sum(static item => item.Value);
        Expected += gems;
        _dayExtraForVideo = gems * ((long)Configs.DailyRewardModel.RewardedMultiplier - 1);
    }

    private void BookSpin(WheelDrawnEvent drawn)
    {
        Expected += drawn.Item.Reward!.Value;
        _wheelExtraForVideo = drawn.Item.Reward.Value * (drawn.Item.RewardedVideoMultiplier - 1);
    }

    private void BookChainStep(EndlessChainItemClaimEvent claimed) => Expected += claimed.Item.Step.Rewards.Sum(static item => item.Value);

    // Adds the level-up rewards when the popup pays them and resets the pending count.
    private void BookLevels(PlayerDataUpdateRequestEvent update)
    {
        if (update is not { Key: PlayerDataKeys.PendingLevelUpCount, Value: 0 })
            return;
        // Levels[n - 1] holds the reward for going from level n to n + 1. From paid level 3 to
        // level 5 the range is 2..4, which takes indexes 2 and 3.
        UserLevelModel[] levels = [.. Configs.Levels.Take((_paidLevel - 1)..(Account.Level - 1))];
        Expected += levels.Sum(static level => level.Reward!.Value);
        // A multiplier of 0 gives a negative share, because the video then replaces that level's
        // reward with nothing: 300 at 3 and 400 at 0 give 600 - 400 = 200.
        _levelExtraForVideo = levels.Sum(static level => level.Reward!.Value * (level.AdMultiplier - 1));
        _paidLevel = Account.Level;
    }

    private T? Pick<T>(IEnumerable<T> from) where T : class
    {
        T[] all = [.. from];
        return all.Length == 0 ? null : all[_random.Next(all.Length)];
    }

    private void Step(double seconds)
    {
        // Runs whole frames only, so the 0.02 seconds between two taps are still one frame of
        // 0.05.
        for (double time = 0; time < seconds; time += FrameSeconds)
        {
            Runtime.Current.Step(FrameSeconds);
            Runtime.Current.Loop.FinishWork();
            Check();
            // Expected - _lag is what the account really holds. It uses the _lag that Check has
            // just set, so this line must follow it.
            _saved = (Expected - _lag, _paidLevel);
        }
    }

    private void Do(string what, Action action)
    {
        // Recorded before the action runs, so that a failing action is the last one named in the
        // message.
        _last.Enqueue(what);
        if (_last.Count > 12)
            _last.Dequeue();
        action();
    }

    private void Check()
    {
        Game?.Audit();
        long balance = Account.SoftCurrencyBalance;
        long owed = Account.OwedGems;
        // With 1000 expected, 850 in the balance and 100 owed, the lag is 50, which passes only if
        // the game says that it may lag by 50. Without a game, only zero passes.
        _lag = Expected - balance - owed;
        if (_lag != 0 && Game?.MayLagBy(_lag) != true)
            Fail($"{balance} gems and {owed} owed are {balance + owed - Expected} more than there should be");
    }

    private void Fail(string what) => throw new InvalidOperationException($"Round {Rounds}, in {Menu}: {what}. Before: {string.Join(", ", _last)}.");

    // Restarts after quitting normally, or else as after a power failure.
    private void Restart(bool quits)
    {
        // The files are copied before the runtime ends, so nothing it writes while it is disposed
        // reaches the next start. After a normal quit this stays an unused name, because NewFolder
        // creates no folder.
        string copy = NewFolder();
        if (!quits)
            Copy(_folder, copy);
        (long Expected, int PaidLevel) latest = (Expected - _lag, _paidLevel);
        End(quits);
        bool isNew = false;
        if (quits)
        {
            Quits++;
            isNew = _apps.Length > 1 && !ChangeGame();
        }
        else
        {
            Directory.Delete(_folder, recursive: true);
            _folder = copy;
            Crashes++;
        }
        Start();
        // A power failure loses the last frame's changes completely or not at all.
        if (!quits)
            (Expected, _paidLevel) = Account.SoftCurrencyBalance == latest.Expected ? latest : _saved;
        // Unfinished rounds and rewards must be settled during the start, so nothing may be owed
        // here.
        if (Account.OwedGems != 0)
            Fail($"the start left {Account.OwedGems} gems owed");
        // A game played for the first time has 0 in Expected until its real balance is taken over
        // here.
        if (isNew)
            OpenBook();
        Step(FrameSeconds);
    }

    // Switches to a random game. Returns false if its balance hasn't been recorded yet.
    private bool ChangeGame()
    {
        // Stored before the choice, because the same game can be chosen again. It is then found at
        // once and goes on with its own folder.
        _left[App] = (_folder, Expected, _paidLevel);
        App = _apps[_random.Next(_apps.Length)];
        bool isKnown = _left.Remove(App, out (string, long, int) book);
        (_folder, Expected, _paidLevel) = isKnown ? book : (NewFolder(), 0, 1);
        return isKnown;
    }

    private void OpenBook()
    {
        // The starting balance is accepted as it is. SetBalance then adds only the difference:
        // from 500 gems, Expected reaches Riches, not Riches + 500.
        Expected = Account.SoftCurrencyBalance;
        SetBalance(Riches);
        Step(FrameSeconds);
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
        Placed = 0;
        // Cleared before _build runs, which has to set it again.
        Game = null;
        // Each restart moves the clock five hours on from noon, so the third begins at 03:00 of
        // the next day and daily rewards come up during a run.
        DateTime start = new DateTime(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc).AddHours(5 * (Crashes + Quits));
        Runtime.Start(new RuntimeSettings { DataFolder = _folder, Seed = _random.Next(), UtcStart = start });
        Log.Written += entry =>
        {
            if (entry.Level >= LogLevel.Error && !_isPlugPulled)
                _errors.Add($"{entry.Text} {entry.Error}");
        };
        _build(this);
        Observer.Instance.Get<RewardedVideoCompleteEvent>().SubscribePrimary(BookVideo);
        Observer.Instance.Get<PlayerDataUpdateRequestEvent>().Subscribe(BookLevels);
        Observer.Instance.Get<GemPurchasedEvent>().Subscribe(BookBonus);
        Observer.Instance.Get<WheelDrawnEvent>().Subscribe(BookSpin);
        Observer.Instance.Get<EndlessChainItemClaimEvent>().Subscribe(BookChainStep);
        Observer.Instance.Get<PurchaseCompletedEvent>().Subscribe(BookPurchase);
        Observer.Instance.Get<DailyRewardClaimedEvent>().Subscribe(BookDay);
        Observer.Instance.Get<MenuChangedEvent>().Subscribe(change =>
        {
            if (change.To == MenuType.DailyReward)
                _calendar = Configs.DailyRewardModel.GetCurrentSegment().Segment;
        });
        // Waits up to 20 seconds of game time for the data and the main menu. There is no Check
        // here, because after a power failure Restart corrects Expected only when this method has
        // returned.
        for (double waited = 0; waited < 20 && !(GameManager.Instance.IsDataLoaded && Menu == MenuType.Main); waited += FrameSeconds)
        {
            Runtime.Current.Step(FrameSeconds);
            Runtime.Current.Loop.FinishWork();
        }
    }

    private static string NewFolder() => Path.Combine(Path.GetTempPath(), "orvel-player-" + Guid.NewGuid().ToString("N"));

    private static void Copy(string from, string to)
    {
        // The target must be new, because File.Copy throws if a file exists. Only files directly
        // in the folder are copied.
        Directory.CreateDirectory(to);
        foreach (string file in Directory.GetFiles(from))
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
    }
}
