// Runs a round of Roulette: picks the winning pocket, shows the spin, and pays.
using Orvel.Play.Popups;
using Orvel.Ui.Effects;

namespace Orvel.Games.Table.Roulette;

/// <summary>Raised when the winning pocket is decided, before anything is shown.</summary>
public readonly record struct RouletteDrawnEvent(int Pocket) : IEvent;

/// <summary>
/// The winning pocket is fixed in OnEnterRun, before the wheel moves. FinishGame and
/// CreateResultMenuArgs read it back from machine.WinningNumber, so the machine must not be reset
/// between the start of a round and its result popup.
/// </summary>
public sealed class RouletteMenu(RouletteMachine machine, WinBadge winGroup)
    : BaseMultiBetMenu<RouletteModel, RouletteSegmentModel, RouletteControlGroup, RouletteMachine>
{
    private const float ResultMenuDelaySeconds = 1;

    private RouletteOutcomeSampler _outcomeSampler = null!;

    public override RouletteMachine Machine => machine;

    protected override string BetWarningKey => "ROULETTE.PLAY_BET_WARNING";

    private BetTable Table => machine.Table;

    protected override List<long> LoadBets() => MachineModel!.SortedBets;

    protected override IEnumerable<BetsWithOption> CreateBetOptions() =>
        Table.Slots.Select(static slot => RouletteRules.CreateBet(slot.Type, slot.Anchor, slot.Label));

    protected override bool TryToUpdateSegment(bool force)
    {
        if (!base.TryToUpdateSegment(force))
            return false;
        // The sampler keeps the target return and the weight ratio it was built with, so a new
        // segment needs a new sampler.
        _outcomeSampler = new RouletteOutcomeSampler(CurrentSegment.RTP, CurrentSegment.MaxWeightRatio);
        return true;
    }

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        // Setup also resets the machine, which stops the spin sound and clears the winning number,
        // so it must not run during a round.
        machine.Setup(CurrentSegment.SpinTime);
    }

    protected override Task OnEnterRun()
    {
        Table.IsOpen = false;
        long[] payouts = RouletteRules.PayoutsByPocket(Bets);
        int pocket = _outcomeSampler.GetWinningNumber(payouts, TotalBet);
        // This is the same sum that FinishGame settles later, provided the bets stay unchanged
        // while the ball rolls.
        Promise(payouts[pocket]);
        new RouletteDrawnEvent(pocket).Raise();
        return machine.StartGame(pocket, RoundToken);
    }

    protected override async Task FinishGame()
    {
        int pocket = machine.WinningNumber;
        BetsWithOption[] won = [.. Bets.Where(option => option.GetReward(pocket) > 0)];
        long reward = won.Sum(option => option.GetReward(pocket));
        Table.ShowResult(pocket);
        Sounds.Play(RouletteSounds.Result, 0.9f, 0.4f);
        PlayResultSound(reward);
        // The croupier compares the reward with the whole stake, while the badge needs only some
        // reward: 36 back on a stake of 40 shows the badge, but the croupier regrets.
        machine.Croupier.Act(reward > TotalBet ? Croupier.Cheer : Croupier.Regret);
        if (reward > 0)
        {
            // The cast comes before the division, because dividing whole numbers would turn 36 /
            // 40 into 0 instead of 0.9.
            winGroup.Show(reward, WinShow.EffectFor((float)reward / TotalBet));
            await Frame.Delay(ResultMenuDelaySeconds, RoundToken);
        }
        winGroup.Hide();
        _ = machine.SetTableState(RouletteBetTableState.ResultMenu);
        // Multipliers of the winning bets are added without regard to their stakes: Red and Odd
        // both win on 7 and give 2 + 2 = 4.
        Settle(reward, won.Sum(static option => option.Multiplier));
    }

    // After a loss, makes the popup show the stake as a negative amount.
    protected override ResultMenuArgs CreateResultMenuArgs(List<ProductItem> rewards, float multiplier, bool isWin)
    {
        ResultMenuArgs plain = base.CreateResultMenuArgs(rewards, multiplier, isWin);
        // After a loss, the amounts are negated in new items, so the caller's list stays positive.
        RewardArgs shown = isWin
            ? plain.RewardArgs
            : new([.. rewards.Select(static item => new ProductItem(item.ProductType, -item.Value))], plain.RewardArgs.AdRewards, plain.RewardArgs.Place);
        return new RouletteResultMenu.Args(plain, shown, MachineModel!.TapToContinueDelay, machine.WinningNumber);
    }

    protected override void ResetGame(bool isImmediate)
    {
        winGroup.Hide();
        // This sets WinningNumber back to -1, so the popup's arguments must have been created by
        // now.
        machine.Reset();
        Table.IsOpen = true;
        base.ResetGame(isImmediate);
    }
}
