// Knows how to play one game and what each draw is worth. Every game's test folder has such a player, in "<Game>Player.cs".
using Orvel.Play;
using Orvel.Play.Chance;

namespace Orvel.Players;

public abstract class GamePlayer : IAuditedGame
{
    /// <summary>Marks errors in the log that come from the test player, not from the game.</summary>
    public const string Complaint = "the player's watch over the draws";

    public abstract OrvelApp App { get; }

    /// <summary>Results in the game's shuffle bag. A whole bag returns exactly what was calculated. Null if wins also depend on other chance.</summary>
    public virtual int? BagSize => 1000;

    public virtual bool IsAtRest => true;

    protected IBook Book { get; private set; } = null!;

    /// <summary>Creates the player for the game that has just been built. It records each draw in the book from now on.</summary>
    public static GamePlayer Of(OrvelApp app, IBook book)
    {
        GamePlayer player = typeof(GamePlayer).Assembly.GetTypes()
            .Where(static type => type.IsSubclassOf(typeof(GamePlayer)) && !type.IsAbstract)
                .Select(static type => (GamePlayer)Activator.CreateInstance(type)!)
            .SingleOrDefault(candidate => candidate.App == app)
            ?? throw new InvalidOperationException(
                $"{app} has no test player: its folder under tests/Game.Tests/Games needs a \"{app}Player.cs\" with a {nameof(GamePlayer)}.");
        player.Book = book;
        player.Watch();
        return player;
    }

    /// <summary>The next move towards a new round, e.g. placing a chip or pressing play. Null while the player has to wait.</summary>
    public abstract Move? Begin();

    /// <summary>The next move in the running round, e.g. opening a cell or cashing out. Null if the round needs none.</summary>
    public virtual Move? Continue() => null;

    public virtual void Audit() { }

    public virtual bool MayLagBy(long gems) => false;

    void IAuditedGame.MakeNextMove() => Continue()?.Make();

    /// <summary>
    /// Subscribes to the game's events, and calls <c>Drawn</c> in the frame of each draw. Read the outcome from the bag or the board,
    /// and calculate the win here instead of asking the game, so that a mistake in the game's own calculation shows.
    /// </summary>
    protected abstract void Watch();

    protected static void Hear<T>(Action<T> handler) where T : IEvent =>
        Observer.Instance.Get<T>().SubscribePrimary(message => Guard.Run(() => handler(message), Complaint));

    /// <summary>The result last drawn from the stored shuffle bag with this key.</summary>
    protected static int LastResult(string key) => CachedRandomDistribution.Decode(PrefsUtils.Store.GetText(key), out int[] bag)
        ? bag[PrefsUtils.GetValue(key + "_index", 0)]
        : throw new InvalidOperationException($"No shuffle bag is stored under \"{key}\".");
}

/// <typeparam name="TMenu">The game's main screen.</typeparam>
public abstract class GamePlayer<TMenu> : GamePlayer where TMenu : BaseMainMenuWithoutType
{
    protected TMenu Menu => field is { IsAlive: true } ? field : field = (TMenu)Ui.MenuManager.Service.GetMenu(MenuType.Main)!;

    /// <summary>
    /// Records a new round: its bet is spent, unless the round is free, and it will pay this win. Later changes go to
    /// <see cref="IBook.Expected"/>.
    /// </summary>
    protected void Drawn(long win)
    {
        Book.Rounds++;
        Book.Expected += win - (Menu.IsPlayedWithRewardedAds ? 0 : Menu.RoundBet);
    }

    /// <summary>Taps the object with this name on the main screen. Null while it can't be reached.</summary>
    protected Move? Tap(string name) => Move.Tap(Menu.Object.Child(name));
}
