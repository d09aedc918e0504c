// A test game with a side bet, and a main bet that can be doubled.
namespace Orvel.Game.Tests.Play.Kinds;

/// <summary>
/// Settles a fixed side bet at the start and plays the rest as the main bet, unless the round is
/// refunded first. Stand draws a multiplier and finishes; Double adds another main bet and leaves
/// the round open. Until SettleAsync sets _settlement, Worth is 0.
/// </summary>
public sealed class Blackjack : KindMenu
{
    private const long SideBet = 3;

    private int _doubles;
    private float? _settlement;

    protected override long Worth => Gems.Win((Bet - SideBet) * (1 + _doubles), _settlement ?? 0);

    private long MainBet => RoundBet - SideBet;

    public override void MakeNextMove() => ContinueRound(() => SettleAsync(Draw()));

    protected override void OnCreated()
    {
        base.OnCreated();
        AddButton("Stand", MakeNextMove);
        AddButton("Double", () => ContinueRound(DoubleAsync));
    }

    protected override async Task BeginAsync()
    {
        Promise(0);
        if (Book.Chance(0.05))
        {
            Refund();
            return;
        }
        long sideWin = Book.Chance(0.3) ? 5 * SideBet : 0;
        // Worth covers the main bet alone, so the side win is booked here by hand.
        Book.Expected += sideWin;
        SettleStake(SideBet, sideWin);
        await (Book.Chance(0.15) ? SettleAsync(2.5f) : ShowAsync(0.5));
    }

    protected override void Clear()
    {
        _doubles = 0;
        _settlement = null;
    }

    private Task DoubleAsync()
    {
        if (!TrySpendExtraBet(MainBet))
            return Task.CompletedTask;
        // Reached only once the extra bet is spent. With Bet 50 the main bet is 47, and two
        // doublings make Worth count 141.
        AddStake(Bet - SideBet);
        _doubles++;
        return ShowAsync(0.3);
    }

    private async Task SettleAsync(float multiplier)
    {
        _settlement = multiplier;
        long win = Gems.Win(MainBet * (1 + _doubles), multiplier);
        Promise(win);
        await ShowAsync(0.8);
        Finish(win);
    }
}
