// How any multi-bet table is played: a chip on each of some spots, then play.
using Orvel.Games.Table;
using Orvel.Play;
using Orvel.Ui.Selection;

namespace Orvel.Game.Tests.Games.Table;

/// <summary>Chips on the table need no booking: they are owed until the draw, where <c>Drawn</c> takes off their sum.</summary>
public abstract class TablePlayer<TMenu> : GamePlayer<TMenu> where TMenu : BaseMainMenuWithoutType, IMultiBetTable
{
    public override bool IsAtRest => !Menu.IsGameRunning;

    /// <summary>The options that get a chip in the next round. They may change with <c>Book.Rounds</c>.</summary>
    protected abstract IEnumerable<int> Spots { get; }

    public override Move? Begin() => Menu.CanMakeBet ? PlaceChip() ?? (Menu.HasAnyBet ? Tap("Play") : null) : null;

    // The game runs from the first chip on.
    public override Move? Continue() => Menu.HasAnyBet ? Begin() ?? FollowTheLesson() : null;

    // A lesson can begin over a chip that lies there already, and then asks for another.
    private Move? FollowTheLesson() => Visitor.IsTaught && Menu.CanMakeBet
        ? Menu.Object.Find<CarouselBetController>()!.Items.Concat(Menu.BetButtons.Select(static spot => spot.Object)).Select(Move.Tap).FirstOrDefault(static move => move != null)
        : null;

    // One who has a chip down and no gems for another plays with that.
    private Move? PlaceChip() => Menu.HasAnyBet && GameManager.Instance.Account.SoftCurrencyBalance < Menu.CurrentBet
        ? null
        : Spots.Where(index => Menu.Bets[index].TotalBet == 0).Select(index => Move.Tap(Menu.BetButtons[index].Object)).FirstOrDefault(static move => move != null);
}
