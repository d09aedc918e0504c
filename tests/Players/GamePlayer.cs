// What a game's test folder supplies, in a file "<Game>Player.cs": how a round is played and what was drawn.
using Orvel.Play;
using Orvel.Play.Chance;

namespace Orvel.Players;

public abstract class GamePlayer : IAuditedGame
{
    /// <summary>Stands in the log before what a player, and not the game, has thrown.</summary>
    public const string Complaint = "the player's watch over the draws";

    public abstract OrvelApp App { get; }

    /// <summary>So many rounds of this player deal a deck to its end, and pay back exactly what was counted; none where luck remains.</summary>
    public virtual int? DeckSize => 1000;

    public virtual bool IsAtRest => true;

    protected IBook Book { get; private set; } = null!;

    /// <summary>The player of the game that has just been built; it writes the draws into a book from now on.</summary>
    public static GamePlayer Of(OrvelApp app, IBook book)
    {
        GamePlayer player = typeof(GamePlayer).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(GamePlayer)) && !type.IsAbstract)
            .Select(static type => (GamePlayer)Activator.CreateInstance(type)!).SingleOrDefault(one => one.App == app)
            ?? throw new InvalidOperationException($"Nobody knows how {app} is played: its folder under tests/Game.Tests/Games needs a \"{app}Player.cs\" with a {nameof(GamePlayer)}.");
        player.Book = book;
        player.Watch();
        return player;
    }

    /// <summary>The next move towards a new round (a chip onto the table, the play button), or none while the player must wait.</summary>
    public abstract Move? Begin();

    /// <summary>The next move of the running round (a cell, the cash-out). A game that runs by itself has none.</summary>
    public virtual Move? Continue() => null;

    public virtual void Audit() { }

    public virtual bool MayLagBy(long gems) => false;

    void IAuditedGame.GoOn() => Continue()?.Make();

    /// <summary>
    /// Listens to the game, and calls <c>Drawn</c> in the frame of each draw. It reads the outcome from the deck or the
    /// board and works the win out by itself, so that the game can't be wrong in the same way.
    /// </summary>
    protected abstract void Watch();

    protected static void Hear<T>(Action<T> handler) where T : IEvent => Observer.Instance.Get<T>().SubscribePrimary(message => Guard.Run(() => handler(message), Complaint));

    /// <summary>The card that the stored deck of this key has dealt last.</summary>
    protected static int LastCard(string key) => CachedRandomDistribution.Decode(PrefsUtils.Store.GetText(key), out int[] deck)
        ? deck[PrefsUtils.GetValue(key + "_index", 0)]
        : throw new InvalidOperationException($"No deck is stored under \"{key}\".");
}

/// <typeparam name="TMenu">The game's main screen.</typeparam>
public abstract class GamePlayer<TMenu> : GamePlayer where TMenu : BaseMainMenuWithoutType
{
    protected TMenu Menu => field is { IsAlive: true } ? field : field = (TMenu)Ui.MenuManager.Service.GetMenu(MenuType.Main)!;

    /// <summary>The round has cost its bet, unless it is a free one, and is sure to bring this. What changes later goes to <see cref="IBook.Expected"/>.</summary>
    protected void Drawn(long win)
    {
        Book.Rounds++;
        Book.Expected += win - (Menu.IsPlayedWithRewardedAds ? 0 : Menu.RoundBet);
    }

    /// <summary>Taps what has this name on the main screen; none while it can't be reached.</summary>
    protected Move? Tap(string name) => Move.Tap(Menu.Object.Child(name));
}
