// Plays Plinko, and expects each chip to pay what its slot shows.
using Orvel.Games.Plinko;

namespace Orvel.Game.Tests.Games.Plinko;

/// <summary>
/// Taps Play whenever the machine is ready, and keeps the book's expected gems in step with what
/// the falling chips will pay. Watch hears of played chips and of those added by a gate, and Follow
/// works out the payout of each and renews it when its slot's multiplier changes.
/// </summary>
public sealed class PlinkoPlayer : GamePlayer<PlinkoMainMenu>
{
    public override OrvelApp App => OrvelApp.Plinko;

    public override Move? Begin() => Menu.Machine.IsReadyToUse ? Tap("Play") : null;

    protected override void Watch()
    {
        Hear<PlinkoPlayEvent>(play =>
        {
            PlinkoChip[] chips = [.. Menu.Machine.ChipSpawner.Falling.TakeLast(play.ChipCount)];
            // The stored result is that of the latest draw, so only the last chip can be compared
            // with it.
            if (chips[^1].Target!.Index != LastResult(BasePlinkoMachine.GetDistributionKey(Menu.Machine.BoardIndex, Menu.SelectedRiskIndex)))
                throw new InvalidOperationException("A chip isn't bound for the slot that was drawn.");
            RecordRound(chips.Sum(chip => Follow(chip, Menu.RoundBet)));
        });
        // An added chip costs nothing, so its whole payout is extra, at the bet of the chip it
        // came from.
        Hear<ChipAddedEvent>(added => Book.Expected += Follow(added.Chip, added.Source.Wager!.Bet));
    }

    // Returns the chip's payout, and corrects the expected gems if a boost changes it.
    private long Follow(PlinkoChip chip, long bet)
    {
        Slot slot = chip.Target!;
        PlinkoChipArgs fall = chip.LatestArgs;
        long worth = Worth();
        slot.MultiplierChanged += Renew;
        return worth;

        long Worth() => (long)(bet * (decimal)slot.Multiplier);

        void Renew()
        {
            // A chip object can start another fall, so the same arguments show that this is still
            // the fall being followed.
            if (ReferenceEquals(chip.LatestArgs, fall) && chip is { IsCollected: false, Wager.IsOpen: true })
            {
                // Adds only the difference: at a bet of 10, a rise from 1 to 5 adds 40, and the
                // fall back takes 40 off.
                Book.Expected += Worth() - worth;
                worth = Worth();
            }
            else
            {
                // The chip is paid or has a new fall, so later changes of the slot no longer
                // concern it.
                slot.MultiplierChanged -= Renew;
            }
        }
    }
}
