// Runs a round of Sic Bo: decides the roll, shows the dice, and pays the bets.
using Orvel.Ui.Effects;

namespace Orvel.Games.Table.SicBo;

/// <summary>Raised when the roll is decided, before any die is shown.</summary>
public readonly record struct SicBoRolledEvent(IReadOnlyList<int> Dice) : IEvent;

/// <summary>
/// OnEnterRun samples the dice and waits for the machine to show them; FinishGame judges the same
/// dice again from the machine and pays. Bets, buttons, spots and results all share the index order
/// of SicBoRules.BetTypes.
/// </summary>
public sealed class SicBoMenu(SicBoMachine machine, Stall stall) : BaseMultiBetMenu<SicBoModel, SicBoSegmentModel, BetGameControlGroup, SicBoMachine>
{
    private const float ResultSeconds = 2;

    private SicBoOutcomeSampler _outcomeSampler = null!;

    public override SicBoMachine Machine => machine;

    protected override string BetWarningKey => "SIC_BO.PLAY_BET_WARNING";

    protected override List<long> LoadBets() => MachineModel!.Bets;

    protected override IEnumerable<BetsWithOption> CreateBetOptions() => SicBoRules.BetTypes.Select(type => new BetsWithOption(
        CurrentSegment.GetMultiplier(type),
        SicBoRules.CreateDetail(type, SicBoRules.NameKeyOf(type) is { } key ? Text(key) : "")));

    protected override bool TryToUpdateSegment(bool force)
    {
        if (!base.TryToUpdateSegment(force))
            return false;
        // The sampler holds the segment's dice chances, so it's replaced whenever the segment
        // changes.
        _outcomeSampler = new SicBoOutcomeSampler(CurrentSegment.DiceChanceItems, SegmentIndex);
        UpdateBetLocks();
        return true;
    }

    // Locks the spots that the player hasn't unlocked with a rewarded video yet.
    protected override void UpdateBetLocks()
    {
        foreach ((int index, SicBoBetType type) in SicBoRules.BetTypes.Index())
            BetButtons[index].SetLocked(SicBoRules.CanBeLocked(type) && index >= CurrentSegment.FreeBetCount && !IsUnlocked(index));
    }

    protected override void OnBetUnlockRequested(int betIndex)
    {
        Unlock(betIndex);
        stall.Spots[betIndex].Celebrate();
    }

    protected override Task OnEnterRun()
    {
        int[] dice = _outcomeSampler.Roll();
        // The reward is known before the roll is shown, as the dice are already final.
        Promise(Judge(dice).Sum(static spot => spot.Reward));
        new SicBoRolledEvent(dice).Raise();
        machine.StartGame(dice);
        return Frame.Until(() => machine.CurrentState == SicBoMachineState.Completed, RoundToken);
    }

    protected override async Task FinishGame()
    {
        SpotResult[] spots = Judge(machine.DiceValues);
        long reward = spots.Sum(static spot => spot.Reward);
        // The cast keeps the fraction: 150 won on 100 gives 1.5, where whole numbers would give 1.
        stall.ShowResult(machine.DiceValues, spots, WinShow.EffectFor((float)reward / TotalBet));
        PlayResultSound(reward);
        await Frame.Delay(ResultSeconds, RoundToken);
        // Adds up the multipliers of the winning bets only.
        Settle(reward, Bets.Where((_, index) => spots[index].Reward > 0).Sum(static option => option.Multiplier));
    }

    protected override void ResetGame(bool isImmediate)
    {
        // Setup also returns the machine to Idle, which makes the stall clear the last result.
        machine.Setup(CurrentSegment.RollTime, CurrentSegment.GapBetweenDices);
        base.ResetGame(isImmediate);
    }

    private SpotResult[] Judge(IReadOnlyList<int> dice) => [.. Bets.Select((option, index) => SicBoRules.Judge(SicBoRules.BetTypes[index], option, dice))];
}
