// Plays Horse Race: puts a chip on each of two horses, then starts the race.
using Orvel.Games.Table.HorseRace;

namespace Orvel.Game.Tests.Games.Table.HorseRace;

public sealed class HorseRacePlayer : GamePlayer<CarRaceMainMenu>
{
    public override OrvelApp App => OrvelApp.HorseRace;
    public override int? BagSize => null;

    public override bool IsAtRest => !Menu.IsGameRunning;

    public override Move? Begin()
    {
        if (!Menu.CanMakeBet)
            return null;
        return PlaceChip() ?? (Menu.TotalBet > 0 ? Tap("Play") ?? OneMoreChip() : null);
    }

    // The game counts as running from the first chip on, so continue betting here.
    public override Move? Continue() => Menu.TotalBet > 0 ? Begin() : null;

    protected override void Watch() => Hear<HorseRaceStartedEvent>(started =>
    {
        int first = started.Race.RunPaths.Index().MaxBy(static path => path.Item[^1]).Index;
        RecordRound((long)Math.Ceiling((decimal)started.Race.HorseOdds[first] * Menu.BetButtons[first].MyBet));
    });

    // The tutorial asks for another chip before it allows the play button.
    private Move? OneMoreChip() => Visitor.IsInTutorial ? Move.Tap(Menu.BetButtons[0].Object) : null;

    private Move? PlaceChip()
    {
        int backed = Menu.Bets.Count(static option => option.TotalBet > 0);
        bool isDone = backed >= Math.Min(2, Menu.Bets.Count) || backed > 0 && GameManager.Instance.Account.SoftCurrencyBalance < Menu.CurrentBet;
        return isDone ? null : Move.Tap(Menu.BetButtons.First(static button => button.MyBet == 0).Object);
    }
}
