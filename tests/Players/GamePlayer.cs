// Plays one game for the tests, and records how much each result should pay.
using Orvel.Play;
using Orvel.Play.Chance;

namespace Orvel.Players;

public abstract class GamePlayer : IAuditedGame
{
    /// <summary>Marks errors in the log that come from the test player, not from the game.</summary>
    public const string Complaint = "the player's watch over the draws";

    public abstract OrvelApp App { get; }

    /// <summary>Rounds per shuffle bag, after which the average payout is exact. Null if it never is.</summary>
    public virtual int? BagSize => 1000;

    public virtual bool IsAtRest => true;

    protected IBook Book { get; private set; } = null!;

    /// <summary>Creates the simulated player for the running game.</summary>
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

    /// <summary>The next input to start a round, such as tapping a chip. Null to wait.</summary>
    public abstract Move? Begin();

    /// <summary>The next input in a running round, such as cashing out. Null for none.</summary>
    public virtual Move? Continue() => null;

    public virtual void Audit() { }

    public virtual bool MayLagBy(long gems) => false;

    void IAuditedGame.MakeNextMove() => Continue()?.Make();

    /// <summary>Subscribes to the game's results, and calls <c>RecordRound</c> with the win that each should pay, never with what was paid.</summary>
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

    /// <summary>Records a new round and its win. If the win changes later, correct <see cref="IBook.Expected"/>.</summary>
    protected void RecordRound(long win)
    {
        Book.Rounds++;
        Book.Expected += win - (Menu.IsPlayedWithRewardedAds ? 0 : Menu.RoundBet);
    }

    /// <summary>A tap on the main screen's object with this name, or null if it can't be reached.</summary>
    protected Move? Tap(string name) => Move.Tap(Menu.Object.Child(name));
}
