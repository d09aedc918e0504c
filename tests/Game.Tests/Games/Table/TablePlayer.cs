// Plays any table that takes several bets: puts a chip on each of some spots, then starts the round.
using Orvel.Games.Table;
using Orvel.Play;
using Orvel.Ui.Selection;

namespace Orvel.Game.Tests.Games.Table;

/// <summary>Chips on the table don't count as spent: their gems stay owed until the draw, when <c>Drawn</c> subtracts the whole bet.</summary>
public abstract class TablePlayer<TMenu> : GamePlayer<TMenu> where TMenu : BaseMainMenuWithoutType, IMultiBetTable
{
    public override bool IsAtRest => !Menu.IsGameRunning;

    /// <summary>The options that get a chip in the next round. They may change with <c>Book.Rounds</c>.</summary>
    protected abstract IEnumerable<int> Spots { get; }

    public override Move? Begin()
    {
        if (!Menu.CanMakeBet)
            return null;
        return PlaceChip() ?? (Menu.HasAnyBet ? Tap("Play") : null);
    }

    // The game counts as running from the first chip on.
    public override Move? Continue() => Menu.HasAnyBet ? Begin() ?? FollowTutorial() : null;

    // A tutorial can start when a chip is already on the table, and then asks for another one.
    private Move? FollowTutorial()
    {
        if (!Visitor.IsInTutorial || !Menu.CanMakeBet)
            return null;
        return Menu.Object.Find<CarouselBetController>()!.Items
            .Concat(Menu.BetButtons.Select(static spot => spot.Object))
            .Select(Move.Tap)
            .FirstOrDefault(static move => move != null);
    }

    // Null if the player can't afford another chip: the round then starts with the chips on the table.
    private Move? PlaceChip()
    {
        if (Menu.HasAnyBet && GameManager.Instance.Account.SoftCurrencyBalance < Menu.CurrentBet)
            return null;
        return Spots.Where(index => Menu.Bets[index].TotalBet == 0)
            .Select(index => Move.Tap(Menu.BetButtons[index].Object))
            .FirstOrDefault(static move => move != null);
    }
}
