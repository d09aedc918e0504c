// Plays tables with several bets: places some chips, then starts the round.
using Orvel.Games.Table;
using Orvel.Play;
using Orvel.Ui.Selection;

namespace Orvel.Game.Tests.Games.Table;

public abstract class TablePlayer<TMenu> : GamePlayer<TMenu> where TMenu : BaseMainMenuWithoutType, IMultiBetTable
{
    public override bool IsAtRest => !Menu.IsGameRunning;

    /// <summary>Indexes of the bets that get a chip in the next round.</summary>
    protected abstract IEnumerable<int> Spots { get; }

    public override Move? Begin()
    {
        if (!Menu.CanMakeBet)
            return null;
        return PlaceChip() ?? (Menu.HasAnyBet ? Tap("Play") : null);
    }

    // The game counts as running from the first chip on, so continue betting here.
    public override Move? Continue() => Menu.HasAnyBet ? Begin() ?? FollowTutorial() : null;

    // A tutorial may ask for another chip, although one is already on the table.
    private Move? FollowTutorial()
    {
        if (!Visitor.IsInTutorial || !Menu.CanMakeBet)
            return null;
        return Menu.Object.Find<CarouselBetController>()!.Items
            .Concat(Menu.BetButtons.Select(static spot => spot.Object))
            .Select(Move.Tap)
            .FirstOrDefault(static move => move != null);
    }

    // Null if all chips are placed, or the player can't afford another.
    private Move? PlaceChip()
    {
        if (Menu.HasAnyBet && GameManager.Instance.Account.SoftCurrencyBalance < Menu.CurrentBet)
            return null;
        return Spots.Where(index => Menu.Bets[index].TotalBet == 0)
            .Select(index => Move.Tap(Menu.BetButtons[index].Object))
            .FirstOrDefault(static move => move != null);
    }
}
