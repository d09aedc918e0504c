// A player with manners, for any game in any host: plays round after round, does what a tutorial shows, and declines every offer.
using Orvel.App.Models;
using Orvel.Engine.Hosting;
using Orvel.Play;
using Orvel.Services.Ads;
using Orvel.Tutorial;
using Orvel.Ui;

namespace Orvel.Players;

/// <summary>He goes with the running game. His book begins at 0: it holds what the rounds have won or lost.</summary>
public sealed class Visitor : IBook
{
    // Long enough for the first tutorial to come.
    private const double FirstLook = 0.5;

    private double _nextMove;
    private double? _firstSight;

    public Visitor(OrvelApp app)
    {
        Player = GamePlayer.Of(app, this);
        Observer.Instance.Get<GemPurchasedEvent>().Subscribe(credit => Gifts += IsGift(credit) ? GemsOf(credit.Items) : 0);
    }

    /// <summary>The main screen stands, and no menu or ad lies over it.</summary>
    public static bool SeesTheGame => IsAwake && MenuManager.Service.CurrentMenu == MenuType.Main && !ReVedudu.Instance.IsAnyFullScreenAdOn;

    public static bool IsInRound => MenuManager.Service.GetMenu(MenuType.Main) is BaseMainMenuWithoutType { IsGameRunning: true };

    public GamePlayer Player { get; }

    public long Expected { get; set; }
    public int Rounds { get; set; }
    public long Placed { get; set; }
    public long VideoBrings { get; set; }

    /// <summary>Gems that came from elsewhere than a round, such as a new level.</summary>
    public long Gifts { get; private set; }

    /// <summary>Seconds between two moves.</summary>
    public double Pause { get; set; } = 0.3;

    /// <summary>Tries to begin the next round while one runs, as chips in the air allow.</summary>
    public bool IsHasty { get; set; }

    /// <summary>The game takes the first move of a round, or teaches it.</summary>
    public bool CanPlay => SeesTheGame && (IsTaught || Player.Begin() != null);

    /// <summary>All is paid, and a new round could begin with the next move.</summary>
    public bool IsAtRest => SeesTheGame && !IsTaught && !IsInRound && GameManager.Instance.Account.OwedGems == 0 && Player.IsAtRest && Player.Begin() != null;

    // A popup that was closing as a video came waits for its end.
    private static bool IsAwake => GameManager.Instance.IsDataLoaded && (!MenuManager.Service.IsNavigating || ReVedudu.Instance.IsAnyFullScreenAdOn);
    public static bool IsTaught => ServiceManager.TryGet(out ITutorialService? tutorials) && tutorials.IsTutorialActive;

    /// <summary>Makes the player one who has been through every tutorial: at once, or as soon as the game has loaded him.</summary>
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
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.TutorialProgression, new TutorialProgression([.. Enum.GetValues<TutorialType>()])).Raise();
        }
    }

    public static void GetRich() => new GemPurchasedEvent(1_000_000_000, EconomyPlace.Purchase).Raise();

    /// <summary>What to do in this frame, if anything, until so many rounds have been played in all.</summary>
    public Move? NextMove(int rounds) => IsReadyToMove() ? Paced(ChooseMove(rounds)) : null;

    /// <summary>What to do in this frame, if anything, on the way to another game.</summary>
    public Move? NextMoveTo(OrvelApp other) => IsReadyToMove() ? Paced(ChooseMoveTo(other)) : null;

    /// <summary>Plays more rounds without a window, until the last one is paid and the game is at rest.</summary>
    public void Play(HeadlessHost host, int rounds = 1) => PlayUntil(host, Rounds + rounds, () => IsAtRest);

    /// <summary>Plays without a window until the next round is drawn.</summary>
    public void Begin(HeadlessHost host) => PlayUntil(host, Rounds + 1, static () => true);

    internal static bool IsGift(GemPurchasedEvent credit) => credit.Place is not (EconomyPlace.None or EconomyPlace.Play);

    internal static long GemsOf(IEnumerable<IProductModel> items) => items.Where(static item => item.ProductType == ProductType.Gem).Sum(static item => item.Value);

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

    // He never closes a tutorial: one that can't be followed to its end keeps him, and fails the test.
    private Move? ChooseMove(int rounds)
    {
        if (!IsTaught)
            return SeesTheGame ? ChooseRoundMove(Rounds < rounds) : Move.Escape;
        if (ReVedudu.Instance.IsAnyFullScreenAdOn)
            return Move.Tap(Scene.Root.Child("SampleAd")?.Child("Continue"));
        return Scene.FindAll<BaseTutorialPointer>().Select(Follow).FirstOrDefault(static move => move != null)
            ?? ChooseRoundMove(true) ?? Move.Tap(Scene.Root.Child("TutorialDim")) ?? (SeesTheGame ? null : Move.Escape);
    }

    private Move? ChooseRoundMove(bool wantsAnother)
    {
        if (IsInRound && Player.Continue() is { } move)
            return move;
        return wantsAnother && (IsHasty || !IsInRound) ? Player.Begin() : null;
    }

    // A hand that sweeps along buttons only shows the choice: a drag would press none of them.
    private static Move? Follow(BaseTutorialPointer pointer) =>
        Move.Tap(pointer.Target) is not { } tap ? null : pointer is TutorialSwipePointer swipe && swipe.Target!.Get<Button>() == null ? new Move(swipe.From, swipe.To) : tap;

    // The game's emblem turns to its page, and a tap on the page opens it.
    private Move? ChooseMoveTo(OrvelApp other)
    {
        if (MenuManager.Service.CurrentMenu == MenuType.MoreApps)
            return Move.Tap(Find(MenuType.MoreApps, other.ToString())) ?? Move.Tap(Find(MenuType.MoreApps, $"{other}Emblem"));
        return IsAtRest ? Move.Tap(Find(MenuType.Main, "OtherGames")) : ChooseMove(0);

        static SceneObject? Find(MenuType menu, string name) => MenuManager.Service.GetMenu(menu)!.Object.Child(name);
    }
}
