// How Horse Race is played: a chip on two horses, then play.
using Orvel.Games.Table.HorseRace;

namespace Orvel.Game.Tests.Games.Table.HorseRace;

public sealed class HorseRacePlayer : GamePlayer<CarRaceMainMenu>
{
    public override OrvelApp App => OrvelApp.HorseRace;

    // Each race has a deck of its own.
    public override int? DeckSize => null;

    public override bool IsAtRest => !Menu.IsGameRunning;

    public override Move? Begin() => Menu.CanMakeBet ? PlaceChip() ?? (Menu.TotalBet > 0 ? Tap("Play") ?? OneMoreChip() : null) : null;

    // The game runs from the first chip on.
    public override Move? Continue() => Menu.TotalBet > 0 ? Begin() : null;

    protected override void Watch() => Hear<HorseRaceStartedEvent>(started =>
    {
        int first = started.Race.RunPaths.Index().MaxBy(static path => path.Item[^1]).Index;
        Drawn((long)Math.Ceiling((decimal)started.Race.HorseOdds[first] * Menu.BetButtons[first].MyBet));
    });

    // The lesson asks for it before it lets him play.
    private Move? OneMoreChip() => Visitor.IsTaught ? Move.Tap(Menu.BetButtons[0].Object) : null;

    private Move? PlaceChip()
    {
        int backed = Menu.Bets.Count(static option => option.TotalBet > 0);
        bool isDone = backed >= Math.Min(2, Menu.Bets.Count) || backed > 0 && GameManager.Instance.Account.SoftCurrencyBalance < Menu.CurrentBet;
        return isDone ? null : Move.Tap(Menu.BetButtons.First(static button => button.MyBet == 0).Object);
    }
}
