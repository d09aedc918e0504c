// A simulated player for any game: plays rounds, follows tutorials and declines every offer.
using Orvel.App.Models;
using Orvel.Engine.Hosting;
using Orvel.Play;
using Orvel.Services.Ads;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Players;

/// <summary>Works only for the running game: create a new one after switching games.</summary>
public sealed class Visitor : IBook
{
    // Seconds until the first move: long enough for the first tutorial to appear.
    private const double FirstLook = 0.5;

    private double _nextMove;
    private double? _firstSight;

    public Visitor(OrvelApp app)
    {
        Player = GamePlayer.Of(app, this);
        Observer.Instance.Get<GemPurchasedEvent>().Subscribe(credit => Gifts += IsGift(credit) ? GemsOf(credit.Items) : 0);
    }

    /// <summary>True while the main screen is open and no menu or ad covers it.</summary>
    public static bool SeesTheGame =>
        IsAwake && MenuManager.Service.CurrentMenu == MenuType.Main && !ReVedudu.Instance.IsAnyFullScreenAdOn;

    public static bool IsInRound => MenuManager.Service.GetMenu(MenuType.Main) is BaseMainMenuWithoutType { IsGameRunning: true };

    public GamePlayer Player { get; }

    /// <summary>Gems that the rounds so far should have won, minus their bets.</summary>
    public long Expected { get; set; }

    public int Rounds { get; set; }
    public long Placed { get; set; }
    public long ExtraForVideo { get; set; }

    /// <summary>Gems that didn't come from a round, e.g. for a new level.</summary>
    public long Gifts { get; private set; }

    /// <summary>Seconds between two moves.</summary>
    public double Pause { get; set; } = 0.3;

    /// <summary>Starts the next round while others are still running, if the game allows it.</summary>
    public bool IsHasty { get; set; }

    /// <summary>True if the player could start a round now, or a tutorial is showing how.</summary>
    public bool CanPlay => SeesTheGame && (IsInTutorial || Player.Begin() != null);

    /// <summary>True once everything is paid and the next move could start a round.</summary>
    public bool IsAtRest => SeesTheGame && !IsInTutorial && !IsInRound
        && GameManager.Instance.Account.OwedGems == 0
        && Player.IsAtRest
        && Player.Begin() != null;

    // True if the player can tap: when no menu is opening, or to close an ad.
    private static bool IsAwake =>
        GameManager.Instance.IsDataLoaded && (!MenuManager.Service.IsNavigating || ReVedudu.Instance.IsAnyFullScreenAdOn);

    public static bool IsInTutorial => ServiceManager.TryGet(out ITutorialService? tutorials) && tutorials.IsTutorialActive;

    /// <summary>Marks every tutorial as done: now, or as soon as the game has loaded the player's data.</summary>
    public static void SkipTutorials()
    {
        bool isDone = false;
        Observer.Instance.Get<MenuChangedEvent>().SubscribePrimary(_ => Skip());
        Skip();

        void Skip()
        {
            if (isDone || !GameManager.IsInitialized || !GameManager.Instance.IsDataLoaded)
                return;
            isDone = true;
            var allDone = new TutorialProgression([.. Enum.GetValues<TutorialType>()]);
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.TutorialProgression, allDone).Raise();
        }
    }

    public static void GetRich() => new GemPurchasedEvent(1_000_000_000, EconomyPlace.Purchase).Raise();

    /// <summary>The input to make in this frame, if any.</summary>
    /// <param name="rounds">Starts no new round once this many have been played.</param>
    public Move? NextMove(int rounds) => IsReadyToMove() ? Paced(ChooseMove(rounds)) : null;

    /// <summary>The input to make in this frame, if any, to switch to another game.</summary>
    public Move? NextMoveTo(OrvelApp other) => IsReadyToMove() ? Paced(ChooseMoveTo(other)) : null;

    /// <summary>Plays this many more rounds, until the last one is paid and the game is idle.</summary>
    public void Play(HeadlessHost host, int rounds = 1) => PlayUntil(host, Rounds + rounds, () => IsAtRest);

    /// <summary>Plays until the next round has started and its result is decided.</summary>
    public void Begin(HeadlessHost host) => PlayUntil(host, Rounds + 1, static () => true);

    internal static bool IsGift(GemPurchasedEvent credit) => credit.Place is not (EconomyPlace.None or EconomyPlace.Play);

    internal static long GemsOf(IEnumerable<IProductModel> items) =>
        items.Where(static item => item.ProductType == ProductType.Gem).Sum(static item => item.Value);

    private void PlayUntil(HeadlessHost host, int rounds, Func<bool> isDone) => host.StepUntil(() =>
    {
        NextMove(rounds)?.Make();
        return Rounds >= rounds && isDone();
    }, 60 * Math.Max(1, rounds - Rounds));

    private bool IsReadyToMove()
    {
        if (!IsAwake)
            return false;
        Player.Audit();
        if (Time.Real < _nextMove)
            return false;
        _firstSight ??= Time.Game;
        return Time.Game >= _firstSight + FirstLook || Time.Frozen;
    }

    private Move? Paced(Move? move)
    {
        if (move != null)
            _nextMove = Time.Real + Pause;
        return move;
    }

    // Never dismisses a tutorial: if its instructions lead nowhere, the player is stuck and the test fails.
    private Move? ChooseMove(int rounds)
    {
        if (!IsInTutorial)
            return SeesTheGame ? ChooseRoundMove(Rounds < rounds) : Move.Escape;
        if (ReVedudu.Instance.IsAnyFullScreenAdOn)
            return Move.Tap(Scene.Root.Child("SampleAd")?.Child("Continue"));
        Move? shown = Scene.FindAll<BaseTutorialPointer>().Select(Follow).FirstOrDefault(static move => move != null);
        return shown
            ?? ChooseRoundMove(wantsAnother: true)
            ?? Move.Tap(Scene.Root.Child("TutorialDim"))
            ?? (SeesTheGame ? null : Move.Escape);
    }

    private Move? ChooseRoundMove(bool wantsAnother)
    {
        if (IsInRound && Player.Continue() is { } move)
            return move;
        return wantsAnother && (IsHasty || !IsInRound) ? Player.Begin() : null;
    }

    private static Move? Follow(BaseTutorialPointer pointer)
    {
        if (Move.Tap(pointer.Target) is not { } tap)
            return null;
        // If the tutorial's hand shows a swipe, swipe too, unless the target is a button.
        if (pointer is TutorialSwipePointer swipe && swipe.Target!.Get<Button>() == null)
            return new Move(swipe.From, swipe.To);
        return tap;
    }

    private Move? ChooseMoveTo(OrvelApp other)
    {
        // Tap the game's poster to start the game, or first the emblem that scrolls there.
        if (MenuManager.Service.CurrentMenu == MenuType.MoreApps)
            return Move.Tap(Find(MenuType.MoreApps, other.ToString())) ?? Move.Tap(Find(MenuType.MoreApps, $"{other}Emblem"));
        return IsAtRest ? Move.Tap(Find(MenuType.Main, "OtherGames")) : ChooseMove(0);

        static SceneObject? Find(MenuType menu, string name) => MenuManager.Service.GetMenu(menu)!.Object.Child(name);
    }
}
