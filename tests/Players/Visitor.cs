// A player with manners, for any game in any host: plays round after round, does what a tutorial shows, and declines every offer.
using Orvel.App.Models;
using Orvel.Engine.Hosting;
using Orvel.Play;
using Orvel.Services.Ads;
using Orvel.Ui;

namespace Orvel.Players;

/// <summary>He goes with the running game. His book begins at 0: it holds what the rounds have won or lost.</summary>
public sealed class Visitor : IBook
{
    private double _nextMove;

    public Visitor(OrvelApp app)
    {
        Player = GamePlayer.Of(app);
        Player.Keep(this);
    }

    public GamePlayer Player { get; }

    public long Expected { get; set; }
    public int Rounds { get; set; }
    public long Placed { get; set; }
    public long VideoBrings { get; set; }

    /// <summary>Seconds between two moves.</summary>
    public double Pause { get; set; } = 0.3;

    /// <summary>Tries to begin the next round while one runs, as chips in the air allow.</summary>
    public bool IsHasty { get; set; }

    public static bool IsInRound => MenuManager.Service.GetMenu(MenuType.Main) is BaseMainMenuWithoutType { IsGameRunning: true };

    /// <summary>The main screen stands, and no menu or ad lies over it.</summary>
    public static bool SeesTheGame => GameManager.Instance.IsDataLoaded
        && MenuManager.Service is { IsNavigating: false, CurrentMenu: MenuType.Main } && !ReVedudu.Instance.IsAnyFullScreenAdOn;

    /// <summary>All is paid, and a new round could begin with the next move.</summary>
    public bool IsAtRest => SeesTheGame && !IsInRound && GameManager.Instance.Account.OwedGems == 0 && Player.Begin() != null;

    /// <summary>Makes the player of the game that has just been built one who has been through every tutorial.</summary>
    public static void SkipTutorials()
    {
        bool isDone = false;
        Observer.Instance.Get<MenuChangedEvent>().SubscribePrimary(change =>
        {
            if (isDone || change.To != MenuType.Main)
                return;
            isDone = true;
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.TutorialProgression, new TutorialProgression([.. Enum.GetValues<TutorialType>()])).Raise();
        });
    }

    public static void GetRich() => new GemPurchasedEvent(1_000_000_000, EconomyPlace.None).Raise();

    /// <summary>What to do in this frame, if anything, until so many rounds have been played in all.</summary>
    public Move? NextMove(int rounds)
    {
        if (Time.Real < _nextMove || Choose(rounds) is not { } move)
            return null;
        _nextMove = Time.Real + Pause;
        return move;
    }

    /// <summary>Plays more rounds without a window, until the last one is paid and the game is at rest.</summary>
    public void Play(HeadlessHost host, int rounds = 1) => PlayUntil(host, Rounds + rounds, () => IsAtRest);

    /// <summary>Plays without a window until the next round is drawn.</summary>
    public void Begin(HeadlessHost host) => PlayUntil(host, Rounds + 1, static () => true);

    private void PlayUntil(HeadlessHost host, int rounds, Func<bool> isDone) => host.StepUntil(() =>
    {
        NextMove(rounds)?.Make();
        return Rounds >= rounds && isDone();
    }, 60 * Math.Max(1, rounds - Rounds));

    private Move? Choose(int rounds)
    {
        if (!GameManager.Instance.IsDataLoaded || MenuManager.Service.IsNavigating)
            return null;
        if (!SeesTheGame)
            return Move.Escape;
        if (IsInRound && Player.Continue() is { } move)
            return move;
        return Rounds < rounds && (IsHasty || !IsInRound) ? Player.Begin() : null;
    }
}
