// Plays Durid Ezoroz: sells sooner or later, and expects the price on the chart.
using Orvel.Engine;
using Orvel.Games.Nerve.DuridEzoroz;

namespace Orvel.Game.Tests.Games.Nerve.DuridEzoroz;

public sealed class DuridEzorozPlayer : GamePlayer<StockTraderMainMenu>
{
    private StockTraderMachine? _watched;
    private long _worth;
    private double _takeAt;

    public override OrvelApp App => OrvelApp.DuridEzoroz;
    public override int? BagSize => null;

    public override Move? Begin() => Tap("Play");

    public override Move? Continue() => Menu.CanTake && Time.Game >= _takeAt ? Tap("Payout") : null;

    // The owed gems are updated at intervals, and the price moves up or down in between.
    public override bool MayLagBy(long gems) => Menu.CanTake && Math.Abs(gems) <= 2 * Menu.RoundBet;

    protected override void Watch() => Hear<ChartOpenedEvent>(_ =>
    {
        if (_watched == null)
            (_watched = Menu.Machine).PriceChanged += Follow;
        // The chart opens at its second point, so the bet is worth that price at once.
        Drawn(_worth = 0);
        Follow();
        // Sells early in most rounds, sometimes at once while the bell still rings, and sometimes only after 4 seconds.
        _takeAt = Time.Game + (Book.Rounds % 10) switch { 2 => 4, 5 => 0, _ => 0.7 };
    });

    private void Follow()
    {
        long worth = _watched!.CurrentPoint <= -100 ? 0 : (long)(Menu.RoundBet * (decimal)((_watched.CurrentPoint + 100) / 100));
        Book.Expected += worth - _worth;
        _worth = worth;
        Book.VideoBrings = worth > 0 ? worth : Menu.RoundBet / 2;
    }
}
