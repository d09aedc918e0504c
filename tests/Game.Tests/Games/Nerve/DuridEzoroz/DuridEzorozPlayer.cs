// Plays Durid Ezoroz, a stock market game, and calculates what each sale should pay.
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

    // The stock's price moves between two updates of the saved payout.
    public override bool MayLagBy(long gems) => Menu.CanTake && Math.Abs(gems) <= 2 * Menu.RoundBet;

    protected override void Watch() => Hear<ChartOpenedEvent>(_ =>
    {
        if (_watched == null)
            (_watched = Menu.Machine).PriceChanged += Follow;
        RecordRound(_worth = 0);
        // The stock can be sold immediately, so add its opening price to the expected gems.
        Follow();
        _takeAt = Time.Game + (Book.Rounds % 10) switch { 2 => 4, 5 => 0, _ => 0.7 };
    });

    private void Follow()
    {
        long worth = _watched!.CurrentPoint <= -100 ? 0 : (long)(Menu.RoundBet * (decimal)((_watched.CurrentPoint + 100) / 100));
        Book.Expected += worth - _worth;
        _worth = worth;
        Book.ExtraForVideo = worth > 0 ? worth : Menu.RoundBet / 2;
    }
}
