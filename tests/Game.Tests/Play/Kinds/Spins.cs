// A test game in which each spin costs a bet and moves a ring up or down. Some spins pay at once; the ring is collected whole or in steps.
namespace Orvel.Game.Tests.Play.Kinds;

public sealed class Spins : KindMenu
{
    private int _ring;
    private long _instantReward;

    protected override MenuType ClaimMenuType => MenuType.RewardCollect;
    protected override float RewardedClaimMultiplier => 0;
    protected override bool IsBetSpendPerTurn => true;
    protected override long Worth => _ring * Bet + _instantReward;

    public override void MakeNextMove() => ContinueRound(() => CollectAsync(_ring));

    protected override void OnCreated()
    {
        base.OnCreated();
        AddButton("All", MakeNextMove);
        AddButton("Part", () => ContinueRound(() => CollectAsync(1)));
    }

    // The machine keeps running while the ring is above 0.
    protected override async Task BeginAsync()
    {
        Machine.IsRunning = true;
        _ring = Math.Max(0, _ring + (Book.Chance(0.7) ? 1 : -1));
        _instantReward = Book.Chance(0.15) ? 3 * RoundBet : 0;
        Promise(_ring * RoundBet + _instantReward);
        await ShowAsync(0.5);
        long reward = _instantReward;
        KeepGemsDuring(() => _instantReward = 0);
        PayPart(reward, _ring * RoundBet);
        if (_ring == 0)
            Finish(0);
    }

    protected override void Clear()
    {
        _ring = 0;
        _instantReward = 0;
        Machine.IsRunning = false;
    }

    private Task CollectAsync(int steps)
    {
        if (steps == _ring)
        {
            Finish(steps * RoundBet);
        }
        else
        {
            KeepGemsDuring(() => _ring -= steps);
            PayPart(steps * RoundBet, _ring * RoundBet, steps);
        }
        return Task.CompletedTask;
    }
}
