// A test game in which each spin fills or empties a meter worth gems.
namespace Orvel.Game.Tests.Play.Kinds;

/// <summary>
/// Keeps a round open over several spins, each of which moves _meter up or down and may add an
/// instant reward. A step on the meter is worth one bet. BeginAsync pays the instant reward and
/// ends the round at an empty meter; CollectAsync cashes in steps, and ends it when none are left.
/// </summary>
public sealed class Spins : KindMenu
{
    private int _meter;
    private long _instantReward;

    protected override MenuType ClaimMenuType => MenuType.RewardCollect;
    protected override float RewardedClaimMultiplier => 0;
    protected override bool IsBetSpendPerTurn => true;
    protected override long Worth => _meter * Bet + _instantReward;

    public override void MakeNextMove() => ContinueRound(() => CollectAsync(_meter));

    protected override void OnCreated()
    {
        base.OnCreated();
        AddButton("All", MakeNextMove);
        AddButton("Part", () => ContinueRound(() => CollectAsync(1)));
    }

    // A round continues over several spins, until its winnings are collected or lost.
    protected override async Task BeginAsync()
    {
        Machine.IsRunning = true;
        _meter = Math.Max(0, _meter + (Book.Chance(0.7) ? 1 : -1));
        _instantReward = Book.Chance(0.15) ? 3 * RoundBet : 0;
        Promise(_meter * RoundBet + _instantReward);
        await ShowAsync(0.5);
        // Copied first, because the reward must leave Worth before it is paid, and PayPart still
        // needs the amount.
        long reward = _instantReward;
        KeepGemsDuring(() => _instantReward = 0);
        PayPart(reward, _meter * RoundBet);
        if (_meter == 0)
            Finish(0);
    }

    protected override void Clear()
    {
        _meter = 0;
        _instantReward = 0;
        Machine.IsRunning = false;
    }

    private Task CollectAsync(int steps)
    {
        // From a meter of 3, Part pays one step and leaves 2; from 1 it empties the meter and
        // finishes.
        if (steps == _meter)
        {
            Finish(steps * RoundBet);
        }
        else
        {
            KeepGemsDuring(() => _meter -= steps);
            PayPart(steps * RoundBet, _meter * RoundBet, steps);
        }
        return Task.CompletedTask;
    }
}
